/*
 * Builds one lap of a looped animation: the arrow rests, dips by a tenth of its height and returns
 * to where it stood.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>An arrow that bobs once in a while.</summary>
public sealed class HighlightingArrowAnimation : LoopedEffect
{
    private const float GoDownPercentage = 0.1f, StrokeSeconds = 0.1f, Interval = 5;

    protected override void Compose(Sequence lap)
    {
        float place = Rect.AnchoredPosition.Y;
        // The rest lasts 5.2 seconds and the whole lap 5.4.
        lap.Interval(Interval + (2 * StrokeSeconds))
            .Append(Rect.AnchorYTo(place - (GoDownPercentage * Rect.Height), StrokeSeconds).Ease(Ease.OutSine))
            .Append(Rect.AnchorYTo(place, StrokeSeconds).Ease(Ease.OutSine));
    }
}
