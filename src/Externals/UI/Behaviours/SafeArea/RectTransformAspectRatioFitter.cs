using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Keeps a rectangle at the proportion of a size, as large as fits into its parent.</summary>
public sealed class RectTransformAspectRatioFitter : Component
{
    /// <summary>What is sized; the own rectangle unless another one is given.</summary>
    public RectTransform? Target { get; set; }

    /// <summary>Only its proportion counts. 0 leaves the rectangle as it is.</summary>
    public Vector2 TargetAspectRatio { get; set; } = Vector2.One;

    public void SetTargetSize(Vector2 size) => TargetAspectRatio = size;

    public void Rescale()
    {
        var rect = Target ?? Rect;
        if (TargetAspectRatio.X == 0 || TargetAspectRatio.Y == 0 || rect.Parent is not RectTransform outer) return;
        var room = outer.Size;
        float target = TargetAspectRatio.X / MathF.Max(TargetAspectRatio.Y, 1);
        float parent = room.X / MathF.Max(room.Y, 1);
        float ratio = Math.Clamp(target / parent, 0.1f, 10);
        rect.Size = parent <= target ? new Vector2(room.X, room.Y / ratio) : new Vector2(room.X * ratio, room.Y);
    }

    protected override void OnLateUpdated() => Rescale();
}
