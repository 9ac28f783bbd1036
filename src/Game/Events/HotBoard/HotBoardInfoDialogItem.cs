using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>One rung of the hot board's ladder.</summary>
public sealed partial class HotBoardInfoDialogItem : Component
{
    private const float Step = 0.25f, SlideWay = 200;

    [Inject] private readonly BattlePassHelper battlePass = null!;
    [Inject] private readonly HotBoard hotBoard = null!;

    /// <summary>The wins in a row that it stands for.</summary>
    public required int Wins { get; init; }

    public required Price CoinsText { get; init; }

    public required Price BattlePassPointsText { get; init; }

    public required Label PercentageOfPlayersText { get; init; }

    public required RectTransform LevelSmallerOrEqualToCurrentIndicator { get; init; }

    public required RectTransform LevelAboveCurrentButSmallerOrEqualToTopReachedIndicator { get; init; }

    public required GroupAlpha CurrentLevelIndicator { get; init; }

    public required GroupAlpha TopReachedLevelIndicator { get; init; }

    public required UserView YourProfile { get; init; }

    public required HotBoardRecentClaims RecentClaims { get; init; }

    /// <summary>The flames climb from the bottom to the present run; those up to the best run flare and die down.</summary>
    public void Climb(int current, int top)
    {
        bool isFormer = current < Wins && Wins <= top;
        float pause = isFormer && current >= 1 ? 1 : 0, delay = (Wins * Step) + pause;
        if (Wins == current) FadeIn(CurrentLevelIndicator, delay).Ease(Ease.Linear);
        if (Wins == top)
        {
            // Seen, it has the place that is its own in this window.
            FadeIn(TopReachedLevelIndicator, delay + 0.5f).Ease(Ease.InSine);
            var tag = TopReachedLevelIndicator.Rect;
            var place = tag.AnchoredPosition;
            tag.AnchoredPosition -= new Vector2(Reading.IsFromRight ? -SlideWay : SlideWay, 0);
            tag.AnchorTo(place, Step).Ease(Ease.InSine).Delay(delay + 0.5f);
        }
        if (Wins > Math.Max(current, top)) return;

        var marker = isFormer ? LevelAboveCurrentButSmallerOrEqualToTopReachedIndicator : LevelSmallerOrEqualToCurrentIndicator;
        (marker.LocalScale, marker.SceneObject.Active) = (Vector3.Zero, true);
        var line = Tweens.Sequence().For(this).Interval(delay).Append(marker.ScaleTo(1, Step).Ease(Ease.Linear));
        if (!isFormer) return;
        float dyingDown = (Wins * 0.15f) + (top * Step) + pause + 1.5f;
        line.Interval(dyingDown - delay - Step).Append(marker.ScaleTo(0, Step).Ease(Ease.Linear));
    }

    protected override void OnStarted() => (BattlePassPointsText.SceneObject.Active, BattlePassPointsText.Amount) =
        (battlePass.GetEventEndTime() > TimeGetter.UtcNow, $"{hotBoard.GetBattlePassPoints(Wins)}");

    private static Tween<float> FadeIn(GroupAlpha indicator, float delay)
    {
        (indicator.Alpha, indicator.SceneObject.Active) = (0, true);
        return indicator.FadeTo(1, Step).Delay(delay);
    }
}
