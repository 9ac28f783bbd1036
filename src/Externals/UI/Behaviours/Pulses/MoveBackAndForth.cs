using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Nudges an object to one side and back, like a hand that points.</summary>
public sealed class MoveBackAndForth : LoopedEffect
{
    public Vector2 PositionOffset { get; set; }

    /// <summary>Seconds for each way.</summary>
    public float MoveDuration { get; set; } = 0.35f;

    /// <summary>Seconds of rest away from its place.</summary>
    public float DelayAfterMove1 { get; set; } = 0.1f;

    /// <summary>Seconds of rest at its place.</summary>
    public float DelayAfterMove2 { get; set; } = 1;

    public Ease MoveEase { get; set; } = Ease.InOutSine;

    protected override void Compose(Sequence lap)
    {
        var position1 = Rect.AnchoredPosition;
        var position2 = position1 + PositionOffset;
        lap.Interval(DelayAfterMove2).Append(Rect.AnchorTo(position2, MoveDuration).Ease(MoveEase))
            .Interval(DelayAfterMove1).Append(Rect.AnchorTo(position1, MoveDuration).Ease(MoveEase));
    }
}
