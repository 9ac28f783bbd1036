/*
 * Builds the look of the club dialog: the frame, the tabs, the two buttons beside them and the
 * four pages that share one area. Build makes the component and arranges the scene around it.
 * Follow is told when the window turns tall or wide, and Fold then fits the area of the pages,
 * which ShowPage also asks for when the tabs come or go.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubDialog
{
    private readonly Tabs tabs = new();
    private readonly GlazedButton leaderboardButton = new() { Text = LocText.LEADERBOARDS_BUTTON };
    private readonly ClubChatButton chatButton = new();
    private readonly ClubSearchPage searchPage = new();
    private readonly ClubCreatePage createPage = new();
    private readonly ClubPanel clubPanel = new();
    private readonly ClubJoining joining = new();
    private readonly ClubClashDialogView clashPage;
    private readonly OtherPlace pagesPlace;
    private readonly ScreenObject pages;
    /// <summary>
    /// Kept so that Fold can also be called from ShowPage, which does not know the window's form.
    /// </summary>
    private bool isTall;

    private ClubDialog()
    {
        // Made here and not in a field initializer, because it needs the instance method
        // OpenSearchPanel. It has to come before the list of pages, which takes its scene object.
        clashPage = ClubClashDialogView.BuildPage(onFindClub: OpenSearchPanel);
        pages = new ScreenObject("Pages")
        {
            Fill = new(32, 96, 32, 24),
            Children = [searchPage.Build(), createPage.Build(), clubPanel.Build(), clashPage.SceneObject],
        };
        pagesPlace = new(pages.Rect);
    }

    public static ScreenObject Build()
    {
        var club = new ClubDialog();
        var chat = club.chatButton.Build();
        chat.Rect.Box(944, 24, 156, 48);
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("ClubDialog")
        {
            Place = (At.Center, 0, -4, ClubLook.PageWidth + 64, ClubLook.PageHeight + 120),
            Components =
            [
                new DialogFrame { Title = LocText.CLUBS_BUTTON, Thing = Things.House, TitleRoom = 804, TallTitleRoom = 180 },
                club, club.joining, new TallSheet(TallSheet.Width, 660, 900), new TallDialog(club.Follow),
            ],
            Children =
            [
                new ScreenObject("Tabs") { Box = (310, 24, 452, 48), Components = [club.tabs] }.InTallDialog(24, 94, 376, 54),
                new ScreenObject("ClubRankings") { Box = (778, 24, 154, 48), Components = [club.leaderboardButton] }
                    .InTallDialog(412, 94, 164, 54),
                chat.InTallDialog(360, 22, 156, 54), club.pages,
            ],
        });
    }

    private void Follow(bool tall)
    {
        isTall = tall;
        Fold();
    }

    /// <summary>In a tall window the tabs have a row of their own. Another's club, which has none, takes its room.</summary>
    private void Fold()
    {
        // In a tall window the tabs reach down to 94 + 54 = 148, so the pages start at 160 below
        // them, or at 104 when the tabs are hidden. The tabs must therefore be switched on or off
        // before this runs.
        if (isTall) pagesPlace.Take(place => place.Stretch(24, tabs.SceneObject.Active ? 160 : 104, 24, 20));
        else pagesPlace.Leave();
    }
}
