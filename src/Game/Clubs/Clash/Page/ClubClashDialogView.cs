using DataMainServer.ClubClashService;
using DataMainServer.InAppPurchase;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>
/// The own club in the clash: its battle or its wait, and its season. It stands as a page of the club dialog, at the head of the
/// club's chat and at the table, and each of these has only some of its views.
/// </summary>
public sealed partial class ClubClashDialogView : ZuvoBehaviour
{
    private const float BeforeForwardedFlight = 0.5f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly ClubClashMediumInfoRepStorage storage = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly FakeUserRep fakeUserRep = null!;
    [Inject] private readonly IDialog? dialog = null;
    private ClashBattleContributionEvt? toForward;
    private int lastRequest;
    private bool isLoading;

    public required ClubClashDialogBattlePhaseView BattleView { get; init; }

    private ClubClashDialogSeasonInfoView? SeasonInfoView { get; init; }

    private ClubClashDialogWaitingPhaseView? WaitingView { get; init; }

    private ClubClashDialogSeasonalLogsView? SeasonLogsView { get; init; }

    private ClashRoomsView? RoomsView { get; init; }

    /// <summary>Of a battle: the rooms, and what has happened.</summary>
    private Tabs? PageTabs { get; init; }

    private SceneObject? NotInClub { get; init; }

    private FadeInOut? Loading { get; init; }

    /// <summary>Loads it anew.</summary>
    public void Set()
    {
        NotInClub?.Active = model.SelfClubId is null;
        SeasonInfoView?.Hide();
        WaitingView?.Hide();
        BattleView.Hide();
        Loading?.FadeIn();
        Load();
    }

    /// <summary>Plays what the player has just scored, once: now, or when the running load has ended.</summary>
    public void ForwardLog(ClashBattleContributionEvt showData)
    {
        toForward = showData;
        if (!isLoading && lastRequest > 0) PlayForwarded();
    }

    protected override void OnCreated() => PageTabs?.Changed += _ => ShowChosenPage();

    protected override void OnEnabled()
    {
        store.OnPurchaseSuccess += FollowPurchase;
        notifications.OnNotificationReceived += FollowNews;
        storage.OnChanged += Reload;
    }

    protected override void OnDisabled()
    {
        store.OnPurchaseSuccess -= FollowPurchase;
        notifications.OnNotificationReceived -= FollowNews;
        storage.OnChanged -= Reload;
    }

    private void FollowPurchase(string productId, ProcessPurchaseRes result) => Reload();

    private void FollowNews(PersistentNotification news)
    {
        if (news.Type is PersistentNotificationType.ClashBattleEnded or PersistentNotificationType.ClashSeasonEnded
            or PersistentNotificationType.ClashBattleFound) Reload();
    }

    /// <summary>
    /// Without hiding anything meanwhile. Not every member is notified of a battle's end, nor of what he missed while offline.
    /// </summary>
    private void Reload()
    {
        if (lastRequest > 0) Load();
    }

    private void Load()
    {
        int request = ++lastRequest;
        isLoading = true;
        SeasonLogsView?.SetSeasonLogs(model.SelfClubId);
        mainServer.ClubClashService.GetFullClashInfo(new() { ClubId = model.SelfClubId }).SetTarget(this).DelayUntilAuthenticated()
            .OnComplete(answer =>
            {
                if (request != lastRequest) return;
                EndLoad();
                Refresh(MockClubData.ShouldShowMockData ? MockClubData.FullInfo1(fakeUserRep) : answer.ClubClashStateOfClub_FullInfo);
                PlayForwarded();
            })
            .OnFailed(() =>
            {
                if (request != lastRequest) return;
                EndLoad();
                if (Loading is not null) dialog?.CloseDialog();
            });
    }

    private void EndLoad()
    {
        isLoading = false;
        Loading?.FadeOut();
    }

    private void Refresh(ClubClashStateOfClub_FullInfo? info)
    {
        NotInClub?.Active = info?.MediumInfo?.LowInfo is null;
        if (info?.MediumInfo is not { LowInfo: not null } state) return;
        ZuvoRun.TryRun("_seasonInfoView.Show", () => SeasonInfoView?.Show(state));
        PageTabs?.SceneObject.Active = state.CurrentClashBattleState is not null;
        ShowChosenPage();
        if (state.CurrentClashBattleState is null)
        {
            ZuvoRun.TryRun("_waitingPhaseView.Show", () => WaitingView?.Show(state.CurrentClashWaitingState, model.SelfClubInfo));
            BattleView.Hide();
            return;
        }
        ZuvoRun.TryRun("_battlePhaseView.Show", () => BattleView.Show(info));
        WaitingView?.Hide();
        ZuvoRun.TryRun("_clashRoomsView.Set", () => RoomsView?.Set(state.ClashRoomsPointsInfo));
    }

    /// <summary>The season's clashes stand beside the battle's wins. A club that waits has nothing else to show there.</summary>
    private void ShowChosenPage()
    {
        bool showsRooms = PageTabs is { SceneObject.Active: true, Value: 0 };
        RoomsView?.SceneObject.Active = showsRooms;
        SeasonLogsView?.SceneObject.Active = !showsRooms;
        BattleView.ShowLog(!showsRooms);
    }

    /// <summary>First the score before the game, then the flight that raises it.</summary>
    private void PlayForwarded()
    {
        if (Interlocked.Exchange(ref toForward, null) is not { } won) return;
        bool isClub1 = BattleView.LeftClubIsClub1;
        var log = new ClubClashBattleContributionLog
        {
            ContributedToClub1 = isClub1, ContributorUserRep = userRepStorage.UserRepData, ContributedPoints = won.ContributedPoints,
        };
        BattleView.HandleNewLogEvt(With(won.PointsBeforeContributorsClub), animateFlyingParticles: false);
        RunAfter(BeforeForwardedFlight, () =>
            BattleView.HandleNewLogEvt(With(won.PointsBeforeContributorsClub + won.ContributedPoints), animateFlyingParticles: true));

        NewClashBattleLogAppearedEvt With(int own) => new()
        {
            ContributionLog = log,
            BattleStateAfterContribution = new()
            {
                ScoreClub1 = isClub1 ? own : won.PointsOpponentClub, ScoreClub2 = isClub1 ? won.PointsOpponentClub : own,
            },
        };
    }
}
