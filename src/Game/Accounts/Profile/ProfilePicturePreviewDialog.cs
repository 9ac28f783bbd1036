/*
 * Shows one player's picture and name in a simple dialog. Build makes the panel and puts this
 * component on it, and the opener must then call Set, as PlayerProfileUI does, to fill in the
 * player.
 */
using DataMainServer;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A player's photo, large.</summary>
public sealed class ProfilePicturePreviewDialog : Component
{
    public const string Path = "UI/ProfilePicturePreviewDialog";

    [Inject] private readonly IDialog dialog = null!;

    public required UserView UserView { get; init; }

    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        // Image and name label belong to one UserView, so a single Show fills both. OpensProfile
        // is turned off for this portrait.
        var user = new UserView
        {
            AvatarImage = new PlayerPicture { Ring = SKColors.White }, UsernameText = Notice.Title(), OpensProfile = false,
        };
        var panel = Notice.Panel(
            "PicturePreview", 500,
            Notice.Room(
                "Photo", 416, new ScreenObject("Picture") { Place = (At.Bottom, 0, 0, 400, 400), Components = [user.AvatarImage, user] }),
            Notice.Row(user.UsernameText), Notice.Close(dialog));
        panel.AddComponent(new ProfilePicturePreviewDialog { UserView = user });
        return DialogScreen.Around(dialog, panel);
    }

    public void Set(UserRep user) => UserView.Show(user);

    public void ClosePanel() => dialog.CloseDialog();
}
