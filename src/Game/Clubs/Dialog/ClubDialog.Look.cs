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

    private ClubDialog() => clashPage = ClubClashDialogView.BuildPage(onFindClub: OpenSearchPanel);

    public static ScreenObject Build()
    {
        var club = new ClubDialog();
        var chat = club.chatButton.Build();
        chat.Rect.Box(944, 24, 156, 48);
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("ClubDialog")
        {
            Place = (At.Center, 0, -4, ClubLook.PageWidth + 64, ClubLook.PageHeight + 120),
            Components = [new DialogFrame { Title = LocText.CLUBS_BUTTON, Thing = Things.House, TitleRoom = 804 }, club, club.joining],
            Children =
            [
                new ScreenObject("Tabs") { Box = (310, 24, 452, 48), Components = [club.tabs] },
                new ScreenObject("ClubRankings") { Box = (778, 24, 154, 48), Components = [club.leaderboardButton] },
                chat,
                new ScreenObject("Pages")
                {
                    Fill = new(32, 96, 32, 24),
                    Children = [club.searchPage.Build(), club.createPage.Build(), club.clubPanel.Build(), club.clashPage.SceneObject],
                },
            ],
        });
    }
}
