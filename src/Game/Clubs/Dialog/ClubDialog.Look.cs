using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubDialog
{
    private const float Headroom = 804, TallHeadroom = 180;

    private readonly Tabs tabs = new();
    private readonly GlazedButton leaderboardButton = new() { Text = LocText.LEADERBOARDS_BUTTON };
    private readonly ClubChatButton chatButton = new();
    private readonly ClubSearchPage searchPage = new();
    private readonly ClubCreatePage createPage = new();
    private readonly ClubPanel clubPanel = new();
    private readonly ClubJoining joining = new();
    private readonly ClubClashDialogView clashPage;
    private readonly DialogFrame frame = new() { Title = LocText.CLUBS_BUTTON, Thing = Things.House, TitleRoom = Headroom };
    private readonly TallSheet sheet = new(TallSheet.Width, 660, 900) { Enabled = false };
    private readonly List<(OtherPlace Place, Action<RectTransform> Put)> folding = [];
    private bool isTall;

    private ClubDialog() => clashPage = ClubClashDialogView.BuildPage(onFindClub: OpenSearchPanel);

    public static ScreenObject Build()
    {
        var club = new ClubDialog();
        var chat = club.chatButton.Build();
        chat.Rect.Box(944, 24, 156, 48);
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("ClubDialog")
        {
            Place = (At.Center, 0, -4, ClubLook.PageWidth + 64, ClubLook.PageHeight + 120),
            Components = [club.frame, club, club.joining, club.sheet, new TallDialog(club.Follow)],
            Children =
            [
                club.Folds(
                    new ScreenObject("Tabs") { Box = (310, 24, 452, 48), Components = [club.tabs] }, static place => place.Box(24, 94, 376, 54)),
                club.Folds(
                    new ScreenObject("ClubRankings") { Box = (778, 24, 154, 48), Components = [club.leaderboardButton] },
                    static place => place.Box(412, 94, 164, 54)),
                club.Folds(chat, static place => place.Box(360, 22, 156, 54)),
                club.Folds(
                    new ScreenObject("Pages")
                    {
                        Fill = new(32, 96, 32, 24),
                        Children = [club.searchPage.Build(), club.createPage.Build(), club.clubPanel.Build(), club.clashPage.SceneObject],
                    },
                    place => place.Stretch(24, club.tabs.SceneObject.Active ? 160 : 104, 24, 20)),
            ],
        });
    }

    private ScreenObject Folds(ScreenObject part, Action<RectTransform> put)
    {
        folding.Add((new OtherPlace(part.Rect), put));
        return part;
    }

    private void Follow(bool tall)
    {
        isTall = tall;
        Fold();
    }

    /// <summary>In a tall window the pages are narrow and large. Only the clash needs its width.</summary>
    private void Fold()
    {
        bool folds = isTall && !clashPage.SceneObject.Active;
        (sheet.Enabled, frame.TitleRoom) = (folds, folds ? TallHeadroom : Headroom);
        foreach (var (place, put) in folding)
        {
            if (folds) place.Take(put);
            else place.Leave();
        }
    }
}
