using System.Numerics;

namespace Engine;

public enum FitMode { None, Min, Preferred }

/// <summary>Makes a rectangle as large as its own content asks. A row, column or grid that sizes its children does that itself.</summary>
public sealed class SizeFitter : LayoutController
{
    private FitMode width, height;
    private Vector2 minSize;

    public FitMode Width { get => width; set => Set(ref width, value); }

    public FitMode Height { get => height; set => Set(ref height, value); }

    /// <summary>It stays at least as large as this.</summary>
    public Vector2 MinSize { get => minSize; set => Set(ref minSize, value); }

    /// <summary>Its height was set: tells the one that the content asked for.</summary>
    public event Action<float>? HeightFitted;

    internal override void Arrange(Axis axis)
    {
        var mode = axis == Axis.X ? width : height;
        if (mode == FitMode.None) return;
        if (Rect.Parent is RectTransform { LayoutGroup: { } group } && group.Sizes(Rect, axis)) return;
        var wanted = LayoutSize.Of(Rect, axis);
        float asked = mode == FitMode.Min ? wanted.Min : wanted.Preferred;
        Rect.Size = Rect.Size.With(axis, MathF.Max(minSize.Along(axis), asked));
        if (axis == Axis.Y) HeightFitted?.Invoke(asked);
    }
}
