/*
 * Pads the top of a column so that its content is centred in the viewport. The paddings and
 * spacing read at the start are the base for each later sum, so padding set here never feeds back
 * into it. Each late update compares the column's height with the last one handled and recomputes
 * only after a change of at least 1.
 */
using Engine;

namespace Externals;

/// <summary>Counts in a <see cref="VerticalCenterAndThenDown"/> only by the gap beside it.</summary>
public sealed class VerticalCenterAndThenDown_IgnoreMark : Component;

/// <summary>A short list stands in the middle of its viewport; one that is too long for it begins at the top.</summary>
public sealed class VerticalCenterAndThenDown : ZuvoBehaviour
{
    private float initialPaddingTop, initialPaddingBottom, initialSpacing;
    /// <summary>
    /// Below any real height by at least 1, so the first late update gets past the threshold.
    /// </summary>
    private float previousHeight = -1;

    public RectTransform Viewport { get; set; } = null!;

    public ColumnLayout Vertical { get; set; } = null!;

    protected override void OnStarted()
    {
        initialPaddingTop = Vertical.Padding.Top;
        initialPaddingBottom = Vertical.Padding.Bottom;
        initialSpacing = Vertical.Spacing;
    }

    protected override void OnLateUpdated()
    {
        float height = Vertical.Rect.Height;
        if (MathF.Abs(height - previousHeight) < 1) return;
        previousHeight = height;
        float left = Viewport.Height - DesiredHeight();
        // With 400 of viewport, 300 desired and 10 of initial top padding, this gives 60.
        float top = left < 0 ? initialPaddingTop : MathF.Truncate((left / 2) + initialPaddingTop);
        Vertical.Padding = Vertical.Padding with { Top = top, Bottom = left < 0 ? initialPaddingBottom : Vertical.Padding.Bottom };
    }

    private float DesiredHeight()
    {
        float height = initialPaddingTop + initialPaddingBottom;
        foreach (var child in Vertical.SceneObject.Children)
        {
            if (child.Transform is not RectTransform rect || child.GetComponent<LayoutElement>() is { Ignore: true }) continue;
            // A marked child adds its gap even while inactive, and never its height.
            if (child.GetComponent<VerticalCenterAndThenDown_IgnoreMark>() is not null) height += initialSpacing;
            else if (child.Active) height += rect.Height + initialSpacing;
        }
        return height;
    }
}
