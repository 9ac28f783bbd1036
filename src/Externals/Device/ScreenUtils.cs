using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// Sizes as the player sees them, in pixels of the window: what is too small a move to count is so on every display.
/// </summary>
public static class ScreenUtils
{
    /// <summary>Pixels to an inch on a display on which the desktop enlarges nothing.</summary>
    private const float PlainDPI = 96;
    private const float LeastDPI = 25, MostDPI = 1000, LikelyDPI = 150;
    private const float InchesPerCentimeter = 0.393701f;

    public static Vector2 ScreenSizeInInches
    {
        get
        {
            var size = World.Current.Display.Size;
            return new Vector2(PixelsToInches(size.Width), PixelsToInches(size.Height));
        }
    }

    /// <summary>Of the display on which the window stands at present.</summary>
    public static float GetDPI()
    {
        float dpi = World.Current.Display.Density * PlainDPI;
        return dpi is >= LeastDPI and <= MostDPI ? dpi : LikelyDPI;
    }

    public static float PixelsToInches(float pixels) => pixels / GetDPI();

    public static float InchesToPixels(float inches) => inches * GetDPI();

    public static float CentimetersToPixels(float centimeters) => InchesToPixels(centimeters * InchesPerCentimeter);

    public static Vector2 CentimetersToPixels(Vector2 centimeters) => centimeters * CentimetersToPixels(1);
}
