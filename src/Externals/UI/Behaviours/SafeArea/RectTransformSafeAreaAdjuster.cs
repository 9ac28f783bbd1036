using System.Numerics;
using SkiaSharp;

namespace Externals;

/// <summary>Hangs a rectangle on the part of the screen that is clear of the notch.</summary>
public sealed class RectTransformSafeAreaAdjuster : SafeAreaAdjuster
{
    /// <summary>Keeps as much room on the side without a notch, so that the middle stays in the middle.</summary>
    public bool BothSides { get; set; }

    protected override void UpdateSafeArea()
    {
        var screen = World.Display.Size;
        var all = new SKRect(0, 0, screen.Width, screen.Height);
        var safe = BothSides ? SafeAreaHelper.CalculateBoundsRectBothSides(all) : SafeAreaHelper.CalculateBoundsRect(all);
        Rect.AnchorMin = new Vector2(safe.Left / all.Width, 1 - (safe.Bottom / all.Height));
        Rect.AnchorMax = new Vector2(safe.Right / all.Width, 1 - (safe.Top / all.Height));
    }
}
