/*
 * Runs the hypergammon dialog: it shows the wins towards the next giftbox, lets the player claim
 * it, and covers the rooms when a new game wouldn't count. States come from the event manager
 * through OnStateReceived into ShowProgress, which records whether a giftbox waits and calls
 * CoverRooms. CoverRooms also runs twice a second, because the last hour can begin while the
 * dialog is open.
 */
using DataMainServer.CollectForRewardsEvent;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The rooms of the game with three checkers, and the giftbox that every ten wins there bring.</summary>
public sealed partial class HypergammonDialog : EventOfferDialog
{
    public const string Path = "UI/HypergammonDialog";

    public const int WinsPerReward = 10;

    [Inject(GameEventId.HYPERGAMMON)] private readonly UniversalEventManager manager = null!;
    [Inject] private readonly HypergammonTimer timer = null!;
    [Inject] private readonly IDialog dialog = null!;
    private bool isClaimable;

    /// <summary>Towards the next giftbox.</summary>
    public static int WinsOfRound(UniversalEventManager manager) => manager.GetFirstUnclaimedTier(out _) is { } tier
        ? Math.Clamp(manager.CachedState!.TotalCollectedItems - tier.Threshold + WinsPerReward, 0, WinsPerReward)
        : manager.CachedState is null ? 0 : WinsPerReward;

    protected override void OnStarted()
    {
        claimButton.Clicked += Claim;
        manager.OnStateReceived += ShowProgress;
        // A cached state shows at once while a fresh one is requested. The veil is needed only
        // when there is nothing to show.
        if (manager.CachedState is { } known) ShowProgress(known);
        else loadingPanel.FadeIn();
        manager.ReceiveEventProgressRequest(failCallback: SafeClosure(() =>
        {
            // A failed request closes the dialog only if there is no older state to go on with.
            if (manager.CachedState is null) GiveUp();
        }));
        WatchLastHour();
    }

    protected override void OnDestroyed() => manager.OnStateReceived -= ShowProgress;

    private void WatchLastHour()
    {
        CoverRooms();
        RunAfter(0.5f, WatchLastHour);
    }

    private void ShowProgress(EventUserState state)
    {
        var tier = manager.GetFirstUnclaimedTier(out _);
        int wins = WinsOfRound(manager);
        loadingPanel.FadeOut();
        // With all tiers claimed the threshold is null, the comparison false, and nothing is
        // claimable. CoverRooms reads isClaimable, so it must come after this.
        claimButton.Interactable = isClaimable = state.TotalCollectedItems >= tier?.Threshold;
        (allClaimed.Active, claimButton.SceneObject.Active) = (tier is null, tier is not null);
        progressBar.Set((float)wins / WinsPerReward, 0.35f);
        wonGamesText.Text = Translator.T(LocKey.WON_GAMES_X, $"{wins}/{WinsPerReward}");
        CoverRooms();
    }

    /// <summary>A win would not count while a giftbox waits, either.</summary>
    private void CoverRooms()
    {
        // This is the remaining time less an hour: 50 minutes left give -10 and shut the rooms.
        // While the event doesn't run it is -1 hour, which shuts them too.
        bool isTooLate = timer.RemainingTimeWhenCanStartGame < TimeSpan.Zero;
        (claimableOverlay.Active, cantStartOverlay.Active) = (isClaimable, isTooLate && !isClaimable);
        rooms.Interactable = !isClaimable && !isTooLate;
        rooms.Alpha = rooms.Interactable ? 1 : 0;
    }

    private void Claim()
    {
        if (manager.GetFirstUnclaimedTier(out int stage) is null) return;
        // Stops a second click while the request runs. The veil lifts again in ShowProgress, when
        // the next state arrives.
        claimButton.Interactable = false;
        loadingPanel.FadeIn();
        manager.ClaimRequest(stage, failCallback: SafeClosure(GiveUp));
    }

    private void GiveUp()
    {
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        dialog.CloseDialog();
    }
}
