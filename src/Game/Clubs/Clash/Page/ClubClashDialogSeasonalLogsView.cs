/*
 * Asks the server for a club's clashes of the season and lists them, or shows a picture with a
 * note when there are none. SetSeasonLogs starts the request; its answer goes through Set and a
 * failure goes straight to Show, so both end in the same place. Show ends the loading sign and
 * rebuilds the list from scratch. Build must come first, as it creates the object for the empty
 * state that Show switches.
 */
using DataMainServer.ClubClashService;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The club's clashes of this season, the newest on top.</summary>
public sealed class ClubClashDialogSeasonalLogsView : Component
{
    private readonly ScrollList list = new();
    private readonly Label note = ClubLook.Words("", At.Center, Theme.Note);
    private readonly FadeInOut loading = new();
    /// <summary>
    /// Assigned within Build's initializer, while the tree is being put together.
    /// </summary>
    private ScreenObject nothing = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly Container container = null!;

    public ScreenObject Build(float x, float y, float width, float height) => new ScreenObject("RecentClashes")
    {
        Box = (x, y, width, height), Components = [this],
        Children =
        [
            new ScreenObject("Title")
            {
                Box = (4, 0, width, 26), Components = [Writing.Line(LocText.CLUB_CLASH_RECENT_CLASHES_TITLE, Theme.Heading)],
            }.InTallDialog(4, 0, TallClash.Column - 4, 26),
            new ScreenObject("Clashes") { Fill = new(0, 36, 0, 0), Components = [list] },
            nothing = new ScreenObject("Nothing")
            {
                Active = false, Place = (At.Center, 0, 0, width - 40, 150),
                Children =
                [
                    new ScreenObject("Picture")
                    {
                        Place = (At.Top, 0, 0, 96, 96), Components = [new ThingGraphic { Thing = ClashThings.Regatta }],
                    },
                    new ScreenObject("Note") { Fill = new(0, 100, 0, 0), Components = [note] },
                ],
            }.InTallDialog(static place => place.Place(At.Center, 0, -10, TallClash.Column - 20, 150)),
            new ScreenObject("Loading")
            {
                Active = false, Place = (At.Center, 0, 0, 48, 48), Components = [new GroupAlpha(), loading, new Spinner()],
            },
        ],
    }.InTallDialog(static place => place.Stretch(TallClash.Width - TallClash.Column, TallClash.PagesTop, 0, 0));

    /// <summary>
    /// The earlier rows stay until the answer comes, since only Show removes them. A failure also
    /// clears them, and puts the error in the note.
    /// </summary>
    public void SetSeasonLogs(string? clubId)
    {
        loading.FadeIn();
        mainServer.ClubClashService.GetClashSeasonLogs(new() { ClubId = clubId }).SetTarget(this).DelayUntilAuthenticated()
            .OnComplete(Set).OnFailed(() => Show([], LocText.UNKNOWN_ERROR));
    }

    /// <summary>
    /// A missing list is treated like an empty one, with the note that there are no clashes yet.
    /// </summary>
    public void Set(GetClashSeasonLogsRes data)
    {
        // With mock data on, the answer is replaced; holding S chooses the other set.
        if (MockClubData.ShouldShowMockData)
            data = MockClubData.IsHeld(Key.S) ? MockClubData.SeasonContributionLogsSpam : MockClubData.SeasonContributionLogs;
        Show(data.Logs ?? [], LocText.CLUB_CLASH_NO_CLASHES_YET);
    }

    private void Show(List<ClubClashSeasonContributionLog> logs, string whileEmpty)
    {
        // Runs for success and failure alike, so the loading sign does not outlast the request.
        loading.FadeOut();
        (nothing.Active, note.Text) = (logs.Count == 0, whileEmpty);
        // Without this, each reload would add the same clashes once more.
        list.Content.SceneObject.DestroyChildren();
        // Sorted by time and then turned round: ticks 10, 30, 20 become 30, 20, 10. Rows are
        // created in that order, which puts the newest first.
        foreach (var log in logs.OrderBy(static log => log.TimeTicksUtc).Reverse())
            container.Create(ClubClashSeasonLogView.Template, list.Content).Set(log);
    }
}
