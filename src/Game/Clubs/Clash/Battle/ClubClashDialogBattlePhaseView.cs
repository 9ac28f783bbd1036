/*
 * Runs a battle on screen. Show draws the given state at once and, if allowed, subscribes to new
 * contributions, which go to HandleNewLogEvt. This updates the log and the news, then starts a
 * flight whose hit sets off the score's count and a swing of the bar. Count and swing both end in
 * Push, which moves bar and race. StopFollowing clears the subscription, timers and flights before
 * each new Show and when the view is disabled.
 */
using DataMainServer.ClubClashService;
using Engine;
using Externals;

namespace Game;

/// <summary>A running battle, followed live. The player's own club is always the left one, whichever the server calls the first.</summary>
public sealed partial class ClubClashDialogBattlePhaseView : ZuvoBehaviour
{
    private const float CountSeconds = 0.5f, HitSeconds = 1, HitPush = 0.04f, NewsSeconds = 2.5f;

    /// <summary>
    /// Names for two tweens, so that the count and the swing can be killed apart from each other.
    /// </summary>
    private readonly object counting = new(), hitting = new();
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly ClubClashGeneralFeatureInfoRepStorage general = null!;
    [Inject] private readonly EventBroadcastSubscriber broadcasts = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly FakeUserRep fakeUserRep = null!;
    [Inject] private readonly GameController? game = null;
    private EventBroadcastSubscriber.Subscription? subscription;
    private ClashBattleState currentClashBattleState = new();
    private string? opponentClubId;
    /// <summary>
    /// The scores on display, with fractions while they count; Score already holds the goal.
    /// </summary>
    private (float Left, float Right) shown;
    /// <summary>
    /// The swing's present part of the bar's share, added to the true share and 0 at rest.
    /// </summary>
    private float hitOffset;

    /// <summary>False where only the player's own contribution is played.</summary>
    public bool AllowSubscribingForLogEvts { get; init; } = true;

    public bool LeftClubIsClub1 { get; private set; }

    public int KnockoutPoints => general.KnockoutPoints;

    /// <summary>As last set; the numbers may still be counting up to it.</summary>
    public (int Left, int Right) Score { get; private set; }

    /// <summary>
    /// The medium info and its battle state must not be null. The side has to be settled before the
    /// clubs, score and logs, which all depend on it.
    /// </summary>
    public void Show(ClubClashStateOfClub_FullInfo info)
    {
        StopFollowing();
        currentClashBattleState = info.MediumInfo!.CurrentClashBattleState!;
        fade.FadeIn();
        // Club 2 goes left only if it is the own club. With no own club, or with no club 2, club 1
        // stays left.
        LeftClubIsClub1 = model.SelfClubId is not { } own || info.Club2?.Id != own;
        var (left, right) = LeftClubIsClub1 ? (info.Club1, info.Club2) : (info.Club2, info.Club1);
        opponentClubId = right?.Id;
        leftClub.Set(left);
        rightClub.Set(right);
        regatta?.Hoist(left?.EmblemData ?? 0, right?.EmblemData ?? 0);
        DisplayScoreAndRelatedUI(ScoreOf(currentClashBattleState), animate: false);
        logs?.Set(LeftClubIsClub1, info.ClubClashBattleContributionLogs ?? []);
        // An inactive view does not subscribe, as it is OnDisabled that ends the subscription.
        if (!AllowSubscribingForLogEvts || !IsActive) return;
        subscription = broadcasts.Subscribe<NewClashBattleLogAppearedEvt>(
            $"ClubClashBattleContributions_{currentClashBattleState.ClashId}", recentItemCount: 0, items => items.ForEach(Follow), Follow,
            CancellationTarget.Create(this));
        if (MockClubData.ShouldShowMockData) MakeUpContributions();

        void Follow(NewClashBattleLogAppearedEvt news) => HandleNewLogEvt(news, animateFlyingParticles: true);
    }

    public void Hide() => fade.FadeOut();

    public void ShowLog(bool isShown) => logPage?.Active = isShown;

    public void HandleNewLogEvt(NewClashBattleLogAppearedEvt news, bool animateFlyingParticles)
    {
        // News without a log or a state, or for an inactive view, is dropped whole.
        if (!IsActive || news is not { ContributionLog: { } log, BattleStateAfterContribution: { } after }) return;
        logs?.AddSortedByTime(LeftClubIsClub1, log);
        ShowNews(log);
        currentClashBattleState = after;
        // The hit of a flight cut off here never comes. Its points are not lost, because the new
        // state holds the full score.
        StopFlights();
        if (!animateFlyingParticles)
        {
            DisplayScoreAndRelatedUI(ScoreOf(after), animate: false);
            return;
        }
        bool isOwn = log.ContributedToClub1 == LeftClubIsClub1;
        (isOwn ? animLeft : animRight).Play(log.ContributorUserRep, onHit: () =>
        {
            // Three half waves that die away: a sixth of the way in, the offset is 0.04 * 5/6,
            // about 0.033, and at the end it is 0. Own points push the share up, the rival's push
            // it down.
            Tweens.Value(0f, 1f, HitSeconds, part => Push((isOwn ? HitPush : -HitPush) * (1 - part) * MathF.Sin(part * 3 * MathF.PI)))
                .Named(hitting);
            DisplayScoreAndRelatedUI(ScoreOf(after), animate: true);
        });
    }

    protected override void OnCreated() => opponentButton.Clicked += () =>
    {
        // Opens the rival's club only where no game controller is injected and the club has an id.
        if (game is null && !string.IsNullOrEmpty(opponentClubId)) ClubDialog.Open(dialogManager).OpenClubPanel(opponentClubId);
    };

    protected override void OnDisabled()
    {
        StopFollowing();
        Tweens.Kill(counting);
    }

    private (int Left, int Right) ScoreOf(ClashBattleState state) =>
        LeftClubIsClub1 ? (state.ScoreClub1, state.ScoreClub2) : (state.ScoreClub2, state.ScoreClub1);

    /// <summary>It counts only when one side alone has scored.</summary>
    private void DisplayScoreAndRelatedUI((int Left, int Right) score, bool animate)
    {
        Tweens.Kill(counting);
        // Counting starts from the last goal, not from the number on display, so a count broken
        // off midway first jumps to its end.
        var from = Score;
        Score = score;
        // After a flight that was cut off both sides may differ, as from 10:7 to 12:8; such a
        // score appears at once.
        if (animate && (from.Left == score.Left || from.Right == score.Right)) Tweens.Value(0f, 1f, CountSeconds, Count).Named(counting);
        else Count(1);

        void Count(float part)
        {
            shown = (float.Lerp(from.Left, score.Left, part), float.Lerp(from.Right, score.Right, part));
            // The cast cuts off fractions: from 10 to 12, 11.2 shows 11, and 12 appears only at
            // the end.
            DisplayScoreTexts((int)shown.Left, (int)shown.Right);
            // Passes on the present offset, so that counting does not undo the swing.
            Push(hitOffset);
        }
    }

    private void Push(float offset)
    {
        hitOffset = offset;
        float lead = shown.Left - shown.Right, share = general.ShareOf(lead);
        bar.IsKnockout = MathF.Abs(lead) >= KnockoutPoints;
        // A knockout ignores the offset, so the bar rests at its end. Otherwise the bar's setter
        // clamps the sum, and the race reads that clamped value.
        bar.Share = bar.IsKnockout ? share : share + hitOffset;
        regatta?.Show(bar.Share);
    }

    private void ShowNews(ClubClashBattleContributionLog log)
    {
        if (recentLogView is null) return;
        recentLogFade.FadeOut(0);
        recentLogView.SetState(new(LeftClubIsClub1, log));
        recentLogFade.FadeIn();
        RunAfter(NewsSeconds, () =>
        {
            // If later news has taken the row meanwhile, this older timer leaves it alone.
            if (recentLogView.Data?.Log == log) recentLogFade.FadeOut();
        });
    }

    private void StopFlights()
    {
        animLeft.Stop();
        animRight.Stop();
        Tweens.Kill(hitting);
        hitOffset = 0;
    }

    private void StopFollowing()
    {
        subscription?.Unsubscribe();
        subscription = null;
        StopAllRoutines();
        if (animLeft.Exists()) StopFlights();
        // The timer that would have faded the news was just stopped, so it is hidden here.
        if (recentLogView.Exists()) recentLogFade.FadeOut(0);
    }

    /// <summary>
    /// Each call plans the next, until StopFollowing stops the routines.
    /// </summary>
    private void MakeUpContributions() => RunAfter(SharedRandom.Range(2, 6), () =>
    {
        HandleNewLogEvt(MockClubData.MockBattleLog(fakeUserRep, currentClashBattleState), animateFlyingParticles: true);
        MakeUpContributions();
    });
}
