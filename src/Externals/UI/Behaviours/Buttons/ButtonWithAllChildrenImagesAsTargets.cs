using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A button that tints everything drawn on it, not just its face. Texts keep their colour.</summary>
public sealed class ButtonWithAllChildrenImagesAsTargets : Button
{
    private readonly List<Graphic> targetImgs = [];
    private Routine? tinting;

    /// <summary>At rest, and also when it is selected or disabled.</summary>
    public SKColor NormalColor { get; set; } = SKColors.White;

    public SKColor HighlightedColor { get; set; } = SKColors.White;

    public SKColor PressedColor { get; set; } = Theme.Well;

    /// <summary>Seconds.</summary>
    public float FadeDuration { get; set; } = 0.1f;

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        // Once only: what is added or switched on later keeps its own colour.
        if (targetImgs.Count == 0)
            targetImgs.AddRange(SceneObject.GetComponentsInChildren<Graphic>().Where(static graphic => graphic is not Label));
        tinting?.Stop();
        if (!IsActive) return;
        tinting = StartRoutine(TweenColorFromCurrent(State switch
        {
            ControlState.Hover => HighlightedColor,
            ControlState.Pressed => PressedColor,
            _ => NormalColor,
        }, FadeDuration));
    }

    /// <summary>Each step goes a part of what is left, larger from frame to frame; the last one reaches the colour.</summary>
    private IEnumerator<Wait> TweenColorFromCurrent(SKColor color, float duration)
    {
        for (float elapsed = 0; elapsed <= duration; elapsed += World.Time.Delta)
        {
            Tint(color, Math.Clamp(elapsed, 0, 1));
            yield return Wait.Frame;
        }
        Tint(color, 1);
    }

    private void Tint(SKColor color, float share)
    {
        foreach (var image in targetImgs)
        {
            if (image.Exists()) image.Color = Blend<SKColor>.Usual.Between(image.Color, color, share);
        }
    }
}
