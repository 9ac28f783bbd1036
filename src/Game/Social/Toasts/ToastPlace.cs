using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// A message may come on any screen. It stands as high at the screen's side as it can without covering what can be pressed; where
/// there is no such place, it covers as little as possible.
/// </summary>
internal static class ToastPlace
{
    private const float Step = 8;

    public static void Settle(RectTransform panel)
    {
        var screen = (RectTransform)panel.Parent!;
        var (from, to) = screen.Bounds;
        float left = panel.AnchorMin.X > 0 ? to.X - Theme.ScreenMargin - panel.Width : from.X + Theme.ScreenMargin;
        // Aside, or it would be found above everything else.
        var place = panel.AnchoredPosition;
        panel.AnchoredPosition += new Vector2(0, 2 * screen.Height);
        var taken = Pressable(panel.World, screen, left, left + panel.Width);
        float highest = Theme.BetweenPanels, lowest = to.Y - from.Y - panel.Height - Theme.BetweenPanels;
        // Nothing of an open board is free, but its middle holds the fewest checkers.
        float wanted = panel.World.Find<BoardModel>() is null || panel.World.Find<Backdrop>() is not null ? highest : (highest + lowest) / 2;
        float best = wanted, least = Covered(wanted);
        for (float top = highest; least > 0 && top <= lowest; top += Step)
        {
            if (Covered(top) is var covered && covered < least) (best, least) = (top, covered);
        }
        panel.AnchoredPosition = place with { Y = -best };

        float Covered(float top) => taken.Sum(area =>
            MathF.Max(0, MathF.Min(to.Y - top, area.Top) - MathF.Max(to.Y - top - panel.Height, area.Bottom)) * area.Width);
    }

    /// <summary>What of all buttons can be reached now, and lies between these two.</summary>
    private static List<(float Bottom, float Top, float Width)> Pressable(World world, RectTransform screen, float left, float right)
    {
        List<(float, float, float)> found = [];
        foreach (var control in world.FindAll<Selectable>())
        {
            if (!control.TakesFocus || !control.IsUsable || !world.Input.TryLocate(control.SceneObject, out var area)) continue;
            Vector2 min = screen.FromScreen(area.Min), max = screen.FromScreen(area.Max);
            float width = MathF.Min(right, max.X) - MathF.Max(left, min.X);
            if (width <= 0 || !world.Input.TryHit((area.Min + area.Max) / 2, out var hit) || !hit.Object.Transform.IsWithin(control.Transform)) continue;
            found.Add((min.Y, max.Y, width));
        }
        return found;
    }
}
