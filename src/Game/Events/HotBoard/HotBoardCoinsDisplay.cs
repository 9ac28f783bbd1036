/*
 * Shows what a win on the hot board has earned and sends it on to other displays. The claimer's
 * OnClaimed leads to Display, which fills in the coins and the season pass points and schedules
 * the popout. Once that starts, two timers let first the points and then the coins fly, each to a
 * display that is looked up at that moment.
 */
using DataMainServer.HotBoard;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>After a win on the hot board: the coins that come on top, which then fly into the end dialog's counter.</summary>
public sealed class HotBoardCoinsDisplay : GamePointsDisplay
{
    /// <summary>
    /// The longer stay of 3 seconds outlasts the coins' delay of 2.2, so their source is still
    /// shown when they leave.
    /// </summary>
    private const float ExtraStay = 3, FlightDelay = 2.2f, PointDelay = 1;

    [Inject] private readonly HotBoardRewardClaimer claimer = null!;
    [Inject] private readonly HotBoard hotBoard = null!;
    [Inject] private readonly BattlePassHelper battlePass = null!;

    public required Label CoinsText { get; init; }

    public required Price SeasonPassPoints { get; init; }

    public static (Component, ScreenObject) Build() => TablePopouts.Points(new(EventEmblems.BurningBoard, LocText.HOT_BOARD), static look =>
    {
        // The coins stand where others count their points.
        var unseen = new ScreenObject("Wins") { Active = false, Components = [new Label()] };
        // FullPointsText gets this inactive label, so a count written there isn't seen, while
        // CoinsText takes the visible one.
        unseen.Transform.SetParent(look.Panel, keepWorldPlace: false);
        var points = new Price { Thing = SeaChart.Point, Style = Theme.Round(17), IsCentred = true };
        new ScreenObject("PassPoints")
        {
            Place = (At.Right, -10, 0, GamePointsLook.NewsWidth - 12, 34), Components = [new Well { Tone = Theme.Aegean, Radius = 17 }, points],
        }
            .Transform.SetParent(look.Panel, keepWorldPlace: false);
        return new HotBoardCoinsDisplay
        {
            Panel = look.Panel, CoinsText = look.FullPointsText, FullPointsText = unseen.GetComponent<Label>()!,
            NewPointsText = look.NewPointsText, SeasonPassPoints = points,
        };
    });

    protected override void PostStart() => claimer.OnClaimed += Display;

    protected override void PostDestroy() => claimer.OnClaimed -= Display;

    private void Display(ClaimWinRes claim)
    {
        CoinsText.Text = "+" + GameUtil.FormatChips(claim.CoinsEarned);
        // Without a running battle pass the points are hidden, and FlyPoint then does nothing.
        SeasonPassPoints.SceneObject.Active = battlePass.GetEventEndTime() > TimeGetter.UtcNow;
        // With the default of 50 per win, 3 wins give +150, and 7 wins count as 5 and give +250. A
        // claim without a state counts as 0 wins.
        SeasonPassPoints.Amount = $"+{hotBoard.GetBattlePassPoints(claim.HotBoardState?.SelfCurrentWins ?? 0)}";
        ScheduleDisplay(new(claim.HotBoardState?.SelfCurrentWins ?? 0, OffsetPoints: 1)
        {
            AddPlusSignToPoints = true, PlayStandardPointsEarningAnimation = false, DisableSelfInsteadOfParent = true,
            AdditonalStayShownTime = ExtraStay, RunAtStart = () =>
            {
                RunAfter(PointDelay, FlyPoint);
                RunAfter(FlightDelay, FlyCoins);
            },
        });
    }

    private void FlyPoint()
    {
        // If no battle pass display is found, the points stay where they are.
        if (SeasonPassPoints.IsActive) World.Find<BattlePassPointsDisplay>()?.Catch(SeasonPassPoints.Rect);
    }

    private void FlyCoins()
    {
        // The end dialog's counter may be missing or inactive, and then no coins fly.
        if (World.Find<MatchWinRewardsDisplay>() is { IsActive: true } rewards) rewards.AnimateCoinsToActualValue(CoinsText.Transform);
    }
}
