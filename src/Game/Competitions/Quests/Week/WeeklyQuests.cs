/*
 * Keeps the weekly track in step with the server and shows rewards that were granted but not yet
 * seen. A state arrives by request, by the quest manager's progress event or by a debug call, and
 * ends in SetState, which redraws the course, the counter, the timers and the tiles. A reward that
 * comes with progress is parked in earnedButNotYetAnimated until its claim button is clicked or
 * the dialog is dismissed. Both ways go through HandleRewardClaimClick, which flies the coins and
 * may open a giftbox. After the weekly reset the state is asked for again.
 */
using DataMainServer.ClaimableReward;
using DataMainServer.Giftboxes;
using DataMainServer.WeeklyQuestsProgression;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>
/// The week's track of claimed quests. The server grants a step with the claim that reaches it; here it only waits to be shown, at
/// the latest when the dialog closes.
/// </summary>
public sealed partial class WeeklyQuests : ZuvoBehaviour, IGiftboxTicketHandler
{
    private const int GiftboxPriority = 5;
    /// <summary>
    /// The closing pause is longer than the giftbox's, so a giftbox raised while closing opens
    /// before the dialog leaves.
    /// </summary>
    private const float UntilGiftboxOpens = 0.6f, LookBeforeClosing = 1.5f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly QuestManager questManager = null!;
    [Inject] private readonly GiftboxManager giftboxManager = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly EarningAnimations animations = null!;

    /// <summary>Each with the pause that keeps its coins out of the counter until they fly.</summary>
    private readonly Dictionary<WeeklyQuestRewardItem, (Reward Reward, RewardClaim Claim)> earnedButNotYetAnimated = [];

    /// <summary>
    /// isLoaded tells that a state has been taken over since the last reset, and makes a late
    /// answer to AskForState be ignored. isClosing is set once and not taken back.
    /// </summary>
    private bool isLoaded, isClosing;
    private Renewal renewal = null!;

    public required ClaimingDialog Dialog { get; init; }

    /// <summary>While the track is there, no other screen opens a giftbox.</summary>
    public bool OnTicketReceived() => giftboxManager.HasTicket;

    /// <summary>
    /// The answer goes straight to Load, whatever isLoaded says, so the new points replace the ones
    /// on show.
    /// </summary>
    public void DEBUG_SET(int points) => mainServer.WeeklyQuestsProgressionService
        .DEBUG_SetQuestWeeklyPoints(new() { PointsToSet = points }).SetTarget(this).OnComplete(answer => Load(answer.State));

    /// <summary>
    /// Reads the server's points first and then sets the sum: 12 points and +5 send 17. A missing
    /// state counts as 0.
    /// </summary>
    public void DEBUG_INCREMENT(int points) => mainServer.WeeklyQuestsProgressionService
        .GetWeeklyQuestsState(new()).SetTarget(this).OnComplete(answer => DEBUG_SET((answer.State?.PointsUserHas ?? 0) + points));

    protected override void OnStarted()
    {
        Dialog.Dismissed += Close;
        foreach (var item in rewardViews) item.ClaimButton.Clicked += () => HandleRewardClaimClick(item);
        giftboxManager.AddHandler(this, GiftboxPriority);
        questManager.OnWeeklyQuestProgress += ShowProgress;
        debugButtons.Active = ZuvoDebugCheck.IsDebugWeakCheck();
        // Runs at the reset time that SetState passes to At. If nothing is loaded, a request is
        // already on its way and a second one is not needed.
        renewal = SceneObject.AddComponent(new Renewal(() =>
        {
            if (!isLoaded) return;
            // Must be cleared before asking, or the answer would be dropped as too late. The old
            // track stays visible meanwhile.
            isLoaded = false;
            AskForState();
        }));
        AskForState();
    }

    protected override void OnDestroyed()
    {
        // Both managers are injected and know this object through OnStarted, so it has to withdraw
        // from them or they would go on calling a destroyed track.
        questManager.OnWeeklyQuestProgress -= ShowProgress;
        giftboxManager.RemoveHandler(this);
    }

    private void AskForState() => mainServer.WeeklyQuestsProgressionService.GetWeeklyQuestsState(new())
        .SetTarget(this).DelayUntilAuthenticated().RetryUponFailure(TimeSpan.FromSeconds(1))
        .OnComplete(answer =>
        {
            // The answer to a claim may have come first, and is no older.
            if (!isLoaded) Load(answer.State);
        })
        .OnFailed(AskForState);

    private void Load(WeeklyQuestsState? state)
    {
        // Without a state isLoaded stays as it was and, on the first load, the spinner stays too.
        if (state is null) return;
        isLoaded = true;
        content.FadeIn(0.15f);
        loading.FadeOut(0.15f);
        SetState(state);
    }

    /// <param name="justEarned">Its step stays open until it has been shown.</param>
    private void SetState(WeeklyQuestsState state, Reward? justEarned = null)
    {
        var steps = state.QuestRewards ?? [];
        if (steps.Count != rewardViews.Length && ZuvoDebugCheck.IsDebugWeakCheck())
            LogUtil.LogError(
                $"_rewardViews.Count({rewardViews.Length}) != state.QuestRewards.Count({steps.Count}) FAIL. Should be the same.");
        // The appended 1 keeps Max from throwing on an empty list and the divisions below from
        // dividing by 0. It is a float so that those divisions keep their fraction.
        float most = steps.Select(static step => step.QuestCountRequired).Append(1).Max();
        // Places are shares of the largest step: steps of 5, 10, 20 and 30 lie at 1/6, 1/3, 2/3
        // and 1. With 15 points the fill goes to 0.5 and the text reads "15 / 30"; with 40 the
        // text stops at "30 / 30".
        course.Harbours = [.. steps.Select(step => step.QuestCountRequired / most)];
        fillImage.Set(state.PointsUserHas / most, 0.2f);
        pointsText.Text = $"{Math.Min(state.PointsUserHas, most)} / {most}";
        timeRemainingTimer.SetTimestampUTC(state.NextResetTimeTicksUtc);
        renewal.At(state.NextResetTimeTicksUtc);
        // Zip ends with the shorter list, so surplus steps or tiles are passed over without an
        // exception.
        foreach (var (item, step) in rewardViews.Zip(steps)) item.Set(step, QuestCourse.PlaceAt(step.QuestCountRequired / most));

        // Takes the last tile that the points reach, so with steps of 5, 10, 20 and 30 a reward at
        // 10 points belongs to the second. The tiles must have been Set before this, as
        // IsReachedWith reads their numbers.
        if (justEarned is not null && rewardViews.LastOrDefault(item => item.IsReachedWith(state.PointsUserHas)) is { } reached)
        {
            // A reward without coins has nothing to hold back from the counter.
            var counters = justEarned.CoinReward is null ? Counters.None : Counters.Coins;
            earnedButNotYetAnimated.TryAdd(reached, (justEarned, claims.Begin(this, counters)));
            GameSounds.Named("PointWon").Play();
        }
        // Comes after the reward has been parked, so that its tile gets the claim button and not
        // the tick.
        foreach (var item in rewardViews)
            item.ShowState(item.IsReachedWith(state.PointsUserHas), isWaiting: earnedButNotYetAnimated.ContainsKey(item));
    }

    private void ShowProgress(WeeklyQuestsState state, Reward? reward)
    {
        // Progress may arrive before the first answer. Load then does the fading and a first
        // SetState without the reward; the call below adds it.
        if (!isLoaded) Load(state);
        SetState(state, reward);
    }

    private void HandleRewardClaimClick(WeeklyQuestRewardItem item)
    {
        // Remove both tests and takes the entry, so a second call for the same tile does nothing.
        if (!earnedButNotYetAnimated.Remove(item, out var earned)) return;
        var (reward, claim) = earned;
        // The claim is disposed once Fly has returned, and also if it throws.
        using (claim) claim.Fly(reward, item.Rect, animations.SmallCircleCoinsAnimation);
        item.ShowState(isReached: true, isWaiting: false);
        // Coins and a giftbox may come together. The error is logged when there are no coins and
        // no giftbox could be opened, which leaves the player with nothing to see.
        if (reward.GiftboxTier2TicketsReward > 0 && giftboxManager.GetAnyTicket(out var type)) OpenGiftbox(type);
        else if (reward.CoinReward is null) LogUtil.LogError($"anyRewardPlayed was false: {reward} -- {item.QuestNumber}");
    }

    private void OpenGiftbox(GiftboxType type)
    {
        clickBlocker.Active = true;
        RaiseGiftbox(after: 0.1f);
        // While closing, the blocker stays on after the casket is gone, so no click gets through
        // before the dialog leaves.
        RunAfter(UntilGiftboxOpens, () =>
        {
            (clickBlocker.Active, giftbox.Active) = (isClosing, false);
            GiftboxOpeningDialog.Open(dialogManager, type, showPostOpeningDialogs: true);
        });
    }

    private void Close()
    {
        if (isClosing) return;
        isClosing = clickBlocker.Active = true;
        // Has to be read before the loop, which empties the dictionary. An active casket counts
        // too, since its giftbox has yet to open.
        bool hasSomethingToShow = earnedButNotYetAnimated.Count > 0 || giftbox.Active;
        // The keys are copied because each call removes its own entry.
        foreach (var item in earnedButNotYetAnimated.Keys.ToList()) HandleRewardClaimClick(item);
        if (hasSomethingToShow) RunAfter(LookBeforeClosing, Dialog.Leave);
        else Dialog.Leave();
    }
}
