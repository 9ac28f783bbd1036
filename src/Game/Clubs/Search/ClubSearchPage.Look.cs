/*
 * Lays out the search page: the text field, its buttons, and the results with two pinned copies of
 * a row. Build creates the sticky row that Show later points at a list row, so Build has to run
 * before any results are shown. The page starts inactive, and Refresh does nothing until it is
 * active.
 */
using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubSearchPage
{
    /// <summary>
    /// ListHeight holds for the wide layout, where it places the lower pinned copy. The tall layout
    /// anchors that copy to the bottom instead.
    /// </summary>
    private const float ListTop = 64, ListHeight = ClubLook.PageHeight - ListTop;

    /// <summary>In a tall window the buttons stand below the field.</summary>
    private const float TallWidth = TallSheet.Width - 48, TallListTop = 124;

    /// <summary>
    /// The Clear button lies over the end of the field: it is 36 wide, like FreeEnd, and ends at
    /// 616 + 36 = 652 of 660.
    /// </summary>
    private readonly TextBox searchField = new() { Hint = LocText.CLUB_NAME, CharacterLimit = 20, FreeEnd = 36 };

    private readonly GlazedButton
        clearButton = new() { Sign = Signs.Close }, refreshButton = new() { Sign = Signs.Again },
        searchButton = new() { Text = LocText.SEARCH, Sign = Signs.Search },
        filterButton = new() { Text = LocText.FILTERS, Sign = Signs.Menu };

    /// <summary>
    /// Show turns on nothingFound for an empty answer and failure for a missing one, so at most one
    /// of them is seen.
    /// </summary>
    private readonly ScreenObject
        nothingFound = ClubLook.Empty(Things.MagnifyingGlass, LocText.CLUB_SEARCH_NOTHING_FOUND),
        failure = ClubLook.Empty(Things.Boat, LocText.UNKNOWN_ERROR);

    /// <summary>
    /// One for the top and one for the bottom. Show fills both with the result whose row is sticky,
    /// so they must be handled like real rows.
    /// </summary>
    private readonly ClubSearchGetItem[] stickyCopies = [new(), new()];
    private readonly ScrollList list = new();
    private readonly FadeInOut cover = new();
    private StickyRow sticky = null!;

    /// <summary>
    /// In a wide window the controls stand in one line with gaps of 12: the field ends at 660, Find
    /// takes 672 to 858, Filter 870 to 1056, and Refresh starts at 1068. In a tall window the
    /// buttons end at 62 + 50 = 112, which leaves 12 above TallListTop.
    /// </summary>
    public ScreenObject Build()
    {
        sticky = new StickyRow
        {
            Top = Pinned(stickyCopies[0], 0, At.TopLeft), Bottom = Pinned(stickyCopies[1], ListHeight - ClubSearchGetItem.Height, At.BottomLeft),
        };
        return new ScreenObject("SearchPage")
        {
            Active = false, Fill = new(0), Components = [this],
            Children =
            [
                new ScreenObject("SearchField") { Box = (0, 2, 660, 48), Components = [searchField] }.InTallDialog(0, 0, TallWidth, 52),
                new ScreenObject("Clear") { Box = (616, 7, 36, 36), Components = [clearButton], Children = [FingerRoom.Around(36, 36)] }
                    .InTallDialog(TallWidth - 44, 8, 36, 36),
                new ScreenObject("Find") { Box = (672, 0, 186, 48), Components = [searchButton] }.InTallDialog(0, 62, 236, 50),
                new ScreenObject("Filter") { Box = (870, 0, 186, 48), Components = [filterButton] }.InTallDialog(248, 62, 240, 50),
                new ScreenObject("Refresh") { Box = (1068, 0, 48, 48), Components = [refreshButton] }.InTallDialog(TallWidth - 52, 62, 50, 50),
                new ScreenObject("Results")
                {
                    Fill = new(0, ListTop, 0, 0), Components = [sticky],
                    Children =
                    [
                        new ScreenObject("List") { Fill = new(0), Components = [list] },
                        sticky.Top, sticky.Bottom, nothingFound, failure, ClubLook.Cover(cover),
                    ],
                }.InTallDialog(static place => place.Stretch(0, TallListTop, 0, 0)),
            ],
        };
    }

    /// <summary>
    /// Wraps a copy in an inactive holder of one row's height, narrower than the list by the scroll
    /// lane.
    /// </summary>
    private static ScreenObject Pinned(ClubSearchGetItem copy, float y, Vector2 tallCorner)
    {
        var row = copy.Build();
        // The row fills its holder, so only the holder has to be placed anew when the window
        // changes shape.
        row.Rect.Stretch();
        return new ScreenObject("Pinned")
        {
            Active = false, Box = (0, y, ClubLook.PageWidth - ScrollList.Lane, ClubSearchGetItem.Height), Children = [row],
        }.InTallDialog(place => place.Place(tallCorner, 0, 0, TallWidth - ScrollList.Lane, ClubSearchGetItem.Height));
    }
}
