using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The account that the device would leave, beside the one it would go to, and a warning that there may be no way back.</summary>
public sealed class AccountPair : Component
{
    [Inject] private readonly IFacebookManager facebook = null!;
    private readonly UserView from = NewView(), to = NewView();
    private readonly Label warning = Notice.Text(LocText.TRANSFER_CODE_WARNING);

    public ScreenObject Build() => new("Accounts")
    {
        Components = [this, new ColumnLayout { Spacing = 12, ExpandWidth = true }],
        Children =
        [
            Notice.Room(
                "Pair", 168,
                Card("Old", -140, from),
                new ScreenObject("Arrow") { Place = (At.Center, 0, 30, 36, 36), Components = [new SignGraphic { Sign = Signs.Right }] },
                Card("New", 140, to)).InReadingOrder(),
            Notice.Row(warning),
        ],
    };

    public void Set(UserRep? left, UserRep? reached)
    {
        from.Set(left, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        to.Set(reached, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        warning.SceneObject.Active = !facebook.IsLoggedIn;
    }

    private static UserView NewView() => new()
    {
        OpensProfile = false, AvatarImage = new PlayerPicture(), UsernameText = Writing.Line("", Theme.Name, At.Center),
        LevelText = Writing.Line("", Theme.Plain(16), At.Center), CoinsText = Writing.Line("", Theme.Round(19)),
    };

    private static ScreenObject Card(string name, float x, UserView view) => new(name)
    {
        Place = (At.Center, x, 0, 208, 168),
        Components = [view],
        Children =
        [
            new ScreenObject("Face") { Box = (62, 0, 84, 84), Components = [view.AvatarImage!] },
            new ScreenObject("Name") { Box = (0, 88, 208, 28), Components = [view.UsernameText!] },
            new ScreenObject("Level") { Box = (0, 116, 208, 22), Components = [view.LevelText!] },
            new ScreenObject("Coin") { Box = (56, 142, 24, 24), Components = [new ThingGraphic { HasShadow = false }] },
            new ScreenObject("Coins") { Box = (86, 140, 122, 28), Components = [view.CoinsText!] },
        ],
    };
}
