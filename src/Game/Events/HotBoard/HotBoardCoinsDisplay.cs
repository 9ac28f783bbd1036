using DataMainServer.HotBoard;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>After a win on the hot board: the coins that come on top, which then fly into the end dialog's counter.</summary>
public sealed class HotBoardCoinsDisplay : GamePointsDisplay
{
    private const float ExtraStay = 3, FlightDelay = 2.2f;

    [Inject] private readonly HotBoardRewardClaimer claimer = null!;

    public required Label CoinsText { get; init; }

    public static (Component, ScreenObject) Build() => TablePopouts.Points(new(EventEmblems.BurningBoard, LocText.HOT_BOARD), static look =>
    {
        // The coins stand where others count their points.
        var unseen = new ScreenObject("Wins") { Active = false, Components = [new Label()] };
        unseen.Transform.SetParent(look.Panel, keepWorldPlace: false);
        look.FullPointsText.Rect.SizeDelta += new System.Numerics.Vector2(56, 0);
        return new HotBoardCoinsDisplay
        {
            Panel = look.Panel, CoinsText = look.FullPointsText, FullPointsText = unseen.GetComponent<Label>()!,
            NewPointsText = look.NewPointsText,
        };
    });

    protected override void PostStart() => claimer.OnClaimed += Display;

    protected override void PostDestroy() => claimer.OnClaimed -= Display;

    private void Display(ClaimWinRes claim)
    {
        CoinsText.Text = "+" + GameUtil.FormatChips(claim.CoinsEarned);
        ScheduleDisplay(new(claim.HotBoardState?.SelfCurrentWins ?? 0, OffsetPoints: 1)
        {
            AddPlusSignToPoints = true, PlayStandardPointsEarningAnimation = false, DisableSelfInsteadOfParent = true,
            AdditonalStayShownTime = ExtraStay, RunAtStart = () => RunAfter(FlightDelay, FlyCoins),
        });
    }

    private void FlyCoins()
    {
        if (World.Find<MatchWinRewardsDisplay>() is { IsActive: true } rewards) rewards.AnimateCoinsToActualValue(CoinsText.Transform);
    }
}
