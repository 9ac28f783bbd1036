using System.Numerics;

namespace Engine;

public enum AspectMode
{
    WidthControlsHeight,
    HeightControlsWidth,

    /// <summary>As large as fits into the parent.</summary>
    FitInParent,

    /// <summary>Just large enough to cover the parent.</summary>
    CoverParent,
}

/// <summary>Keeps the shape of a rectangle while its size changes.</summary>
public sealed class AspectFitter : LayoutController
{
    private AspectMode mode;
    private float ratio = 1;

    public AspectMode Mode { get => mode; set => Set(ref mode, value); }

    /// <summary>Width divided by height.</summary>
    public float Ratio { get => ratio; set => Set(ref ratio, MathF.Max(0.001f, value)); }

    internal override void Arrange(Axis axis)
    {
        switch (mode)
        {
            case AspectMode.WidthControlsHeight:
                if (axis == Axis.Y) Rect.Height = Rect.Width / ratio;
                break;
            case AspectMode.HeightControlsWidth:
                Rect.Width = Rect.Height * ratio;
                break;
            default:
                FitParent();
                break;
        }
    }

    private void FitParent()
    {
        if (Rect.Parent is not RectTransform outer) return;
        // Hung on all of the parent, the rectangle hears of every change of its size.
        Rect.AnchorMin = Vector2.Zero;
        Rect.AnchorMax = Vector2.One;
        Rect.AnchoredPosition = Vector2.Zero;
        var room = outer.Size;
        bool isBoundByWidth = (room.X / ratio <= room.Y) == (mode == AspectMode.FitInParent);
        Rect.Size = isBoundByWidth ? new Vector2(room.X, room.X / ratio) : new Vector2(room.Y * ratio, room.Y);
    }
}
