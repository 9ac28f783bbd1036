using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Scales what was drawn for one size so that it fits the rectangle it finds itself in.</summary>
public sealed class ModifyLocalScaleToMatchTargetRTWidth : Component
{
    /// <summary>The room there is; the own rectangle unless another one is given.</summary>
    public RectTransform? ReferenceRect { get; set; }

    /// <summary>What is scaled; the own rectangle unless another one is given.</summary>
    public RectTransform? TargetRect { get; set; }

    /// <summary>The size for which it was drawn; the room there is at the start unless given.</summary>
    public Vector2 TargetSize { get; set; }

    public bool PreserveAspect { get; set; }

    public void SetTargetSize(Vector2 size) => TargetSize = size;

    public void Rescale()
    {
        EnsureReferencesGood();
        var scale = ReferenceRect!.Size / TargetSize;
        if (PreserveAspect) scale = new Vector2(MathF.Min(scale.X, scale.Y));
        TargetRect!.LocalScale = new Vector3(scale, 1);
    }

    protected override void OnLateUpdated() => Rescale();

    private void EnsureReferencesGood()
    {
        ReferenceRect ??= Rect;
        TargetRect ??= Rect;
        if (TargetSize.X < 1 || TargetSize.Y < 1) TargetSize = Vector2.Max(ReferenceRect.Size, Vector2.One);
    }
}
