using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// A message may come on any screen. It stands as high at the screen's side as it can without covering what can be pressed; where
/// there is no such place, it covers as little as possible. When a dialog comes or goes, it looks for another.
/// </summary>
internal sealed class ToastPlace : ZuvoBehaviour
{
    private const float Step = 8, GlideSeconds = 0.3f;

    private DialogManager? dialogs;
    private IDialog? foremost;

    /// <summary>A child, which slides in and out.</summary>
    public required RectTransform Panel { get; init; }

    private IDialog? Foremost => dialogs.OrNull()?.ForemostDialog;

    public void Settle()
    {
        dialogs = World.Find<DialogManager>();
        foremost = Foremost;
        Tweens.Kill(Rect);
        Rect.AnchoredPosition = new(0, -FindTop());
    }

    protected override void OnUpdated()
    {
        if (Foremost == foremost) return;
        foremost = Foremost;
        RunAfter(DialogSimple.FadeInTime, () => Rect.AnchorYTo(-FindTop(), GlideSeconds).Ease(Ease.OutCubic).Unscaled());
    }

    private float FindTop()
    {
        var screen = (RectTransform)Transform.Parent!;
        var (from, to) = screen.Bounds;
        float left = Panel.AnchorMin.X > 0 ? to.X - Theme.ScreenMargin - Panel.Width : from.X + Theme.ScreenMargin;
        var taken = Pressable(screen, left, left + Panel.Width);
        float highest = Theme.BetweenPanels, lowest = to.Y - from.Y - Panel.Height - Theme.BetweenPanels;
        // Nothing of an open board is free, but its middle holds the fewest checkers.
        float best = World.Find<BoardModel>() is null || World.Find<Backdrop>() is not null ? highest : (highest + lowest) / 2;
        float least = Covered(best);
        for (float top = highest; least > 0 && top <= lowest; top += Step)
        {
            if (Covered(top) is var covered && covered < least) (best, least) = (top, covered);
        }
        return best;

        float Covered(float top) => taken.Sum(area =>
            MathF.Max(0, MathF.Min(to.Y - top, area.Top) - MathF.Max(to.Y - top - Panel.Height, area.Bottom)) * area.Width);
    }

    /// <summary>What of all buttons can be reached now, and lies between these two.</summary>
    private List<(float Bottom, float Top, float Width)> Pressable(RectTransform screen, float left, float right)
    {
        List<(float, float, float)> found = [];
        foreach (var control in World.FindAll<Selectable>())
        {
            if (!control.TakesFocus || !control.IsUsable || !World.Input.TryLocate(control.SceneObject, out var area)) continue;
            Vector2 min = screen.FromScreen(area.Min), max = screen.FromScreen(area.Max);
            float width = MathF.Min(right, max.X) - MathF.Max(left, min.X);
            if (width > 0 && IsFree(control, area)) found.Add((min.Y, max.Y, width));
        }
        return found;
    }

    /// <summary>Nothing lies over its middle but this message.</summary>
    private bool IsFree(Selectable control, (Vector2 Min, Vector2 Max) area) =>
        World.Input.TryHit((area.Min + area.Max) / 2, out var hit)
        && (hit.Object.Transform.IsWithin(control.Transform) || (hit.Object.Transform.IsWithin(Transform) && Foremost is null));
}
