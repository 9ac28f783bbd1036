using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A scroll view that follows a drag only after some way, and then catches up with it.</summary>
public sealed class ScrollRectWithMinFingerDist : ScrollView
{
    private Vector2 initialPosition;
    private bool hasExceededMinDistance;

    /// <summary>In pixels.</summary>
    public float MinimumScrollDistance { get; set => field = MathF.Max(0, value); } = 5;

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        (initialPosition, hasExceededMinDistance) = (e.Position, false);
    }

    public override void OnDrag(PointerEvent e)
    {
        hasExceededMinDistance |= Vector2.Distance(initialPosition, e.Position) >= MinimumScrollDistance;
        if (hasExceededMinDistance) base.OnDrag(e);
        else Velocity = Vector2.Zero;
    }
}
