using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>The login window of the test network, in which one makes or enters a profile.</summary>
public sealed class TestNetworkDialog : ZuvoBehaviour
{
    public const string Path = "UI/TestNetworkDialog";

    private const int PictureSide = 256, Accepted = 200, WrongPassword = 401;

    private readonly TextBox name = new() { Hint = LocText.TEST_NETWORK_NAME, CharacterLimit = 40 };
    private readonly TextBox password = new() { Hint = LocText.TEST_NETWORK_PASSWORD, CharacterLimit = 128, IsPassword = true };
    private readonly GlazedButton pictureButton = new() { Text = LocText.CHOOSE_A_PHOTO_BUTTON, Sign = Signs.Picture };
    private readonly GlazedButton enterButton = new() { Text = LocText.LOGIN_BUTTON, Kind = ButtonKind.Lemon };
    [Inject] private readonly TestSocialNetwork network = null!;
    [Inject] private readonly IDialog dialog = null!;
    private byte[]? picture;

    public Action? OnCancelled { get; set; }

    public static ScreenObject Build()
    {
        var (dialog, window) = (new DialogSimple(), new TestNetworkDialog());
        var panel = Notice.Panel(
            "TestNetwork",
            Notice.Crest(Things.Key),
            Notice.Row(Notice.Title(LocText.TEST_NETWORK)),
            Notice.Row(Notice.Text(LocText.TEST_NETWORK_TEXT)),
            Field("ProfileName", window.name), Field("Password", window.password),
            Notice.Buttons(window.pictureButton, window.enterButton),
            Notice.Close(dialog));
        window.enterButton.SceneObject.Name = "EnterProfile";
        panel.AddComponent(window);
        return DialogScreen.Around(dialog, panel);
    }

    protected override void OnStarted()
    {
        enterButton.Interactable = false;
        enterButton.Clicked += Enter;
        password.Submitted += _ => Enter();
        foreach (var field in new[] { name, password })
            field.TextChanged += _ => enterButton.Interactable = !string.IsNullOrWhiteSpace(name.Text) && password.Text != "";
        pictureButton.Clicked += () => ZuvoCamera.PickFromGallery(
            TakePicture, static why => InGameNotificationManagerSingleton.DisplayNotification(why));
        name.Select();
    }

    protected override void OnDestroyed()
    {
        if (network.AccessToken is null) OnCancelled?.Invoke();
    }

    private static ScreenObject Field(string name, TextBox box) =>
        Notice.Room("Field", 56, new ScreenObject(name) { Place = (At.Center, 0, 0, 400, 56), Components = [box] });

    /// <summary>Its middle square.</summary>
    private void TakePicture(Picture? chosen)
    {
        using (chosen)
        {
            if (chosen is not { Image: var image } || !this.Exists()) return;
            float side = Math.Min(image.Width, image.Height);
            using var square = PictureComposer.Compose(new Vector2(PictureSide), 1, canvas => canvas.DrawImage(
                image, SKRect.Create((image.Width - side) / 2, (image.Height - side) / 2, side, side),
                SKRect.Create(PictureSide, PictureSide), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)));
            (picture, pictureButton.Sign) = (PictureComposer.ToJpeg(square), Signs.Done);
        }
    }

    private void Enter()
    {
        if (!enterButton.Interactable || enterButton.IsWaiting) return;
        enterButton.IsWaiting = true;
        network.Enter(name.Text, password.Text, picture, status =>
        {
            if (!this.Exists()) return;
            enterButton.IsWaiting = false;
            if (status == Accepted) dialog.CloseDialog();
            else
            {
                InGameNotificationManagerSingleton.DisplayNotification(status switch
                {
                    WrongPassword => LocText.TEST_NETWORK_WRONG_PASSWORD,
                    _ => LocText.NOTIFICATION_ERROR_COMMON,
                });
            }
        });
    }
}
