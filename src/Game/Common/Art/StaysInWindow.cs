using Engine;

namespace Game;

/// <summary>
/// On a bubble that points at something near the window's edge: it moves aside until all of it is seen, and its tip stays where it was.
/// </summary>
public sealed class StaysInWindow(SpeechBubbleGraphic bubble) : Component
{
    private const float Margin = 8;

    private (float Place, float Width, float Window) seen;
    private ScreenCanvas? canvas;

    protected override void OnEnabled() => canvas = SceneObject.GetComponentInParent<ScreenCanvas>();

    protected override void OnLateUpdated()
    {
        var now = (Rect.Parent!.Position.X, Rect.Width, canvas?.Rect.Width ?? float.MaxValue);
        if (now == seen) return;
        seen = now;
        float reach = MathF.Max(0, ((seen.Window - seen.Width) / 2) - Margin), aside = Math.Clamp(seen.Place, -reach, reach) - seen.Place;
        Rect.AnchoredPosition = Rect.AnchoredPosition with { X = aside };
        bubble.TipShift = -aside;
    }
}
