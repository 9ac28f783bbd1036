using DataMainServer.CollectForRewardsEvent;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the dialogs of all collecting events do: they ask for the progress, show it on their tiers, and claim.</summary>
public abstract partial class UniversalEventDialog(EventTheme theme, UniversalEventManager.ConstructorArg declared) : ZuvoBehaviour
{
    private const float FillSeconds = 0.35f;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly EarningAnimations animations = null!;
    private bool isClaiming;

    [Inject] protected IDialog Dialog { get; private set; } = null!;

    protected UniversalEventManager Manager => field ??= container.Resolve<UniversalEventManager>(Kind);

    protected GameEventId Kind => declared.GameEventId;

    /// <summary>Of several rewards that are reached, only the first can be claimed.</summary>
    protected virtual bool ClaimsInOrder => false;

    /// <summary>Otherwise it closes with its event: no stake is to be played for an item that can't be had any more.</summary>
    protected virtual bool IsShownOutOfSeason => false;

    protected override void OnStarted()
    {
        collectButton.Clicked += () => Claim(ReadyPanels(Manager.CachedState).FirstOrDefault());
        Manager.OnStateReceived += Redraw;
        Redraw(Manager.CachedState ?? new());
        if (Manager.CachedState is null) loadingPanel.FadeIn(0);
        Manager.ReceiveEventProgressRequest(_ => SafeClosure(() => loadingPanel.FadeOut())(), SafeClosure(GiveUp));
    }

    protected override void OnDestroyed() => Manager.OnStateReceived -= Redraw;

    protected virtual void Redraw(EventUserState state)
    {
        totalText.Text = $"{state.TotalCollectedItems}/{Manager.TotalLimit}";
        totalFill.Set((float)state.TotalCollectedItems / Manager.TotalLimit, FillSeconds);
        var ready = ReadyPanels(state).ToList();
        foreach (var panel in panels)
        {
            if (state.HasClaimed(panel.RewardId)) panel.SetClaimed();
            else if (ready.Contains(panel)) panel.SetClaimable(() => Claim(panel));
            else panel.SetLocked();
        }
        (collectButton.SceneObject.Active, PlayButton.SceneObject.Active) = (ready.Count > 0, ready.Count == 0);
    }

    /// <summary>For rewards that have dialogs of their own. Also told when this dialog has gone meanwhile.</summary>
    protected virtual void HandOver(UniversalEventTier tier, ExtraEventRewards? extra) { }

    private IEnumerable<EventClaimPanel> ReadyPanels(EventUserState? state) => panels
        .Where(panel => state?.TotalCollectedItems >= panel.EventTier.Threshold && !state.HasClaimed(panel.RewardId))
        .Take(ClaimsInOrder ? 1 : panels.Count);

    private void Claim(EventClaimPanel? panel)
    {
        if (isClaiming || panel is null) return;
        isClaiming = true;
        loadingPanel.FadeIn();
        var claim = claims.Begin(this, Counters.Coins);
        Manager.ClaimRequest(panel.RewardId, OnGranted, OnFailed);

        void OnGranted(EventUserState state, UniversalEventTier tier, ExtraEventRewards? extra)
        {
            if (this.Exists())
            {
                GameSounds.Named("Success").Play();
                claim.FlyCoins(tier.CoinsEarned, panel.Rect, animations.SmallCircleCoinsAnimation);
                claim.FlyTrophy(tier.TrophyId, panel.Rect);
            }
            EndWait();
            HandOver(tier, extra);
        }

        void OnFailed()
        {
            EndWait();
            if (!this.Exists() || Manager.CachedState?.HasClaimed(panel.RewardId) == true) return;
            InGameNotificationManagerSingleton.DisplayNotification(
                Manager.IsEventActive ? LocText.NOTIFICATION_ERROR_COMMON : LocText.EVENT_IS_OVER);
        }

        void EndWait()
        {
            claim.Release();
            isClaiming = false;
            if (this.Exists()) loadingPanel.FadeOut();
        }
    }

    private void GiveUp()
    {
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        Dialog.CloseDialog();
    }
}
