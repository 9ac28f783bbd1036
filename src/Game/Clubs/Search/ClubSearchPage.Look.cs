using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubSearchPage
{
    private const float ListTop = 64, ListHeight = ClubLook.PageHeight - ListTop;

    private readonly TextBox searchField = new() { Hint = LocText.CLUB_NAME, CharacterLimit = 20 };

    private readonly GlazedButton
        clearButton = new() { Sign = Signs.Close }, refreshButton = new() { Sign = Signs.Again },
        searchButton = new() { Text = LocText.SEARCH, Sign = Signs.Search },
        filterButton = new() { Text = LocText.FILTERS, Sign = Signs.Menu };

    private readonly ScreenObject
        nothingFound = ClubLook.Empty(Things.MagnifyingGlass, LocText.CLUB_SEARCH_NOTHING_FOUND),
        failure = ClubLook.Empty(Things.Boat, LocText.UNKNOWN_ERROR);

    private readonly ClubSearchGetItem[] stickyCopies = [new(), new()];
    private readonly ScrollList list = new();
    private readonly FadeInOut cover = new();
    private StickyRow sticky = null!;

    public ScreenObject Build()
    {
        sticky = new StickyRow
        {
            Top = Pinned(stickyCopies[0], 0), Bottom = Pinned(stickyCopies[1], ListHeight - ClubSearchGetItem.Height),
        };
        return new ScreenObject("SearchPage")
        {
            Active = false, Fill = new(0), Components = [this],
            Children =
            [
                new ScreenObject("SearchField") { Box = (0, 2, 660, 48), Components = [searchField] },
                new ScreenObject("Clear") { Box = (616, 7, 36, 36), Components = [clearButton] },
                new ScreenObject("Find") { Box = (672, 0, 186, 48), Components = [searchButton] },
                new ScreenObject("Filter") { Box = (870, 0, 186, 48), Components = [filterButton] },
                new ScreenObject("Refresh") { Box = (1068, 0, 48, 48), Components = [refreshButton] },
                new ScreenObject("Results")
                {
                    Fill = new(0, ListTop, 0, 0), Components = [sticky],
                    Children =
                    [
                        new ScreenObject("List") { Fill = new(0), Components = [list] },
                        sticky.Top, sticky.Bottom, nothingFound, failure, ClubLook.Cover(cover),
                    ],
                },
            ],
        };
    }

    private static ScreenObject Pinned(ClubSearchGetItem copy, float y)
    {
        var row = copy.Build();
        row.Rect.Stretch();
        return new ScreenObject("Pinned")
        {
            Active = false, Box = (0, y, ClubLook.PageWidth - ScrollList.Lane, ClubSearchGetItem.Height), Children = [row],
        };
    }
}
