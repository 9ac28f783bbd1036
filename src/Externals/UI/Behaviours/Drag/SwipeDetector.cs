using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Tells of quick drags to the side.</summary>
public class SwipeDetector : Component, IBeginDrag, IDrag, IEndDrag
{
    private const float SwipeThreshold = 50, SwipeTimeThreshold = 0.4f;

    private (Vector2 Position, double Time) start;

    public event Action? OnRightSwipe;

    public event Action? OnLeftSwipe;

    public void OnBeginDrag(PointerEvent e) => start = (e.Position, World.Time.Now);

    public void OnDrag(PointerEvent e) { }

    public void OnEndDrag(PointerEvent e)
    {
        var way = e.Position - start.Position;
        // A list that is flung up or down drifts to the side too.
        if (MathF.Abs(way.X) < MathF.Max(SwipeThreshold, MathF.Abs(way.Y)) || World.Time.Now - start.Time > SwipeTimeThreshold) return;
        (way.X > 0 ? OnRightSwipe : OnLeftSwipe)?.Invoke();
    }
}
