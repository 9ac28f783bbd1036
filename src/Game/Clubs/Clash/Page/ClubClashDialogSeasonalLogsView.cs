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
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly Container container = null!;

    public ScreenObject Build(float width) => new("RecentClashes")
    {
        Components = [this],
        Children =
        [
            new ScreenObject("Title")
            {
                Box = (4, 0, width, 26), Components = [Writing.Line(LocText.CLUB_CLASH_RECENT_CLASHES_TITLE, Theme.Caption)],
            },
            new ScreenObject("Clashes") { Fill = new(0, 30, 0, 0), Components = [list] },
            new ScreenObject("Note") { Place = (At.Center, 0, 0, width - 40, 80), Components = [note] },
            new ScreenObject("Loading")
            {
                Active = false, Place = (At.Center, 0, 0, 48, 48), Components = [new GroupAlpha(), loading, new Spinner()],
            },
        ],
    };

    public void SetSeasonLogs(string? clubId)
    {
        loading.FadeIn();
        mainServer.ClubClashService.GetClashSeasonLogs(new() { ClubId = clubId }).SetTarget(this).DelayUntilAuthenticated()
            .OnComplete(Set).OnFailed(() => Show([], LocText.UNKNOWN_ERROR));
    }

    public void Set(GetClashSeasonLogsRes data)
    {
        if (MockClubData.ShouldShowMockData)
            data = MockClubData.IsHeld(Key.S) ? MockClubData.SeasonContributionLogsSpam : MockClubData.SeasonContributionLogs;
        Show(data.Logs ?? [], LocText.CLUB_CLASH_NO_CLASHES_YET);
    }

    private void Show(List<ClubClashSeasonContributionLog> logs, string whileEmpty)
    {
        loading.FadeOut();
        note.Text = logs.Count == 0 ? whileEmpty : "";
        list.Content.SceneObject.DestroyChildren();
        foreach (var log in logs.OrderBy(static log => log.TimeTicksUtc).Reverse())
            container.Create(ClubClashSeasonLogView.Template, list.Content).Set(log);
    }
}
