using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class GameSpectatorListDialog
{
    private const float Width = 560, Height = 440, WhileEmpty = 320, Side = 32;

    public static ScreenObject Build()
    {
        var list = new ScrollList();
        var spinner = new ScreenObject("Loading") { Place = (At.Center, 0, -30, 64, 64), Components = [new Spinner()] };
        var nobody = new ScreenObject("Nobody")
        {
            Active = false, Place = (At.Center, 0, -30, Width - (2 * Side), 160),
            Children =
            [
                new ScreenObject("Cup") { Place = (At.Top, 0, 0, 104, 104), Components = [new Coffee()] },
                new ScreenObject("Text")
                {
                    Place = (At.Bottom, 0, 0, 440, 32), Components = [TableDialogLook.Paragraph(LocText.SPECTATOR_LIST_EMPTY)],
                },
            ],
        };
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("Spectators")
        {
            Place = (At.Center, 0, 0, Width, Height),
            Components =
            [
                new DialogFrame { Title = LocText.SPECTATOR_LIST_TITLE, Thing = ReactionArt.Horn },
                new GameSpectatorListDialog
                {
                    LoadingSpinner = spinner, Nobody = nobody, ContentParent = list.Content, ItemTemplate = new(Row),
                },
                new GrowsWithList(list, WhileEmpty),
            ],
            Children =
            [
                new ScreenObject("List") { Fill = new(Side, 96, Side - ScrollList.Lane + 4, 24), Components = [list] }, spinner, nobody,
            ],
        });
    }

    private static ScreenObject Row()
    {
        var user = new UserView
        {
            AvatarImage = new PlayerPicture(), UsernameText = Writing.Line("", Theme.Name),
            CoinsText = Writing.Line("", Theme.Round(18), At.Right),
        };
        return new ScreenObject("Spectator")
        {
            Components = [new RowGround { Margins = (64, 0) }, user, new LayoutElement { PreferredHeight = 64 }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Portrait") { Place = (At.Left, 0, 0, 52, 52), Components = [user.AvatarImage] },
                new ScreenObject("Name") { Place = (At.Left, 64, 0, 260, 32), Components = [user.UsernameText] },
                new ScreenObject("Coins") { Place = (At.Right, -32, 0, 124, 32), Components = [user.CoinsText] },
                new ScreenObject("Coin") { Place = (At.Right, 0, 0, 24, 24), Components = [new ThingGraphic { HasShadow = false }] },
            ],
        };
    }
}
