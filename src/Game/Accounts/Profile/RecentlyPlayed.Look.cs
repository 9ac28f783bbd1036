/*
 * Builds the dialog of recent opponents: a frame with a title, a grid for the opponents, and a cup
 * with a few words for an empty list. The grid starts without cards. The RecentlyPlayed component
 * receives it together with the empty picture and a template made from Opponent, which builds one
 * card with portrait, flag, name and level.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class RecentlyPlayed
{
    public static ScreenObject Build()
    {
        // Five cards of 148 with four gaps of 12 make 788, exactly the panel's 860 less 36 on each
        // side. Two rows need 396 of the 400 left in height, so a third would not fit.
        var items = new ScreenObject("Opponents")
        {
            Fill = new(36, 100, 36, 24),
            Components = [new GridLayout { Columns = 5, CellSize = new(148, 192), Spacing = new(12, 12), Alignment = At.Center }],
        };
        // Lies in the same panel as the grid and is handed over as EmptyList, so the component can
        // switch it apart from the cards.
        var empty = new ScreenObject("Nobody")
        {
            Place = (At.Center, 0, -24, 600, 240),
            Children =
            [
                new ScreenObject("Cup") { Place = (At.Top, 0, 0, 168, 168), Components = [new Coffee()] },
                new ScreenObject("Words") { Place = (At.Bottom, 0, 0, 600, 56), Components = [Notice.Text(LocText.RECENTLY_PLAYED_EMPTY)] },
            ],
        };
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("RecentlyPlayed")
        {
            Place = (At.Center, 0, 0, 860, 524),
            Components =
            [
                new DialogFrame { Title = LocText.RECENTLY_PLAYED_HEADER, Thing = Things.Helmet },
                new RecentlyPlayed { ItemTemplate = new(Opponent), Items = items.Rect, EmptyList = empty },
            ],
            Children = [items, empty],
        });
    }

    /// <summary>
    /// Used as the template's factory, so the view, labels and button have to be made anew inside
    /// it; shared ones would end up in several cards.
    /// </summary>
    private static ScreenObject Opponent()
    {
        var user = new UserView
        {
            AvatarImage = new PlayerPicture { Ring = SKColors.White }, FlagImage = Writing.Line("", Theme.Plain(22), At.Center),
            UsernameText = Writing.Line("", Theme.Name, At.Center), LevelText = Writing.Line("", Theme.Note, At.Center),
        };
        // The item refers to the same view, button and group that are put on the card's root
        // below. The button's focus mark is an object of its own and must be listed among the
        // children too.
        var item = new RecentlyPlayedItem
        {
            UserView = user, ProfileButton = new Button { FocusMark = FocusRing.Around(Theme.WellRadius) }, Group = new GroupAlpha(),
        };
        // The flag overlaps the portrait's lower right corner: the portrait reaches 44 to the
        // right and down to 116, and the flag starts at 24 and 98. The level line ends at 190,
        // just inside the cell's 192.
        return new ScreenObject("Opponent")
        {
            Components = [item, user, item.ProfileButton, item.Group],
            Children =
            [
                item.ProfileButton.FocusMark,
                new ScreenObject("Niche") { Place = (At.Top, 0, 0, 132, 136), Components = [new Niche()] },
                new ScreenObject("Portrait")
                {
                    Place = (At.Top, 0, -28, 88, 88), Components = [user.AvatarImage, new SetFrameWhenChangingAvatar()],
                },
                new ScreenObject("Flag") { Place = (At.Top, 42, -98, 36, 36), Components = [user.FlagImage] },
                new ScreenObject("Name") { Place = (At.Top, 0, -140, 148, 28), Components = [user.UsernameText] },
                new ScreenObject("Level") { Place = (At.Top, 0, -166, 148, 24), Components = [user.LevelText] },
            ],
        };
    }
}
