using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Coins that lie on one another, never quite straight.</summary>
public static class CoinPiles
{
    private static readonly Thing Lying = Thing.Sunlit(static pen => pen
        .Oval(32, 36, 28, 10, Theme.LemonDeep).Box(4, 28, 56, 8, Theme.LemonDeep, corner: 0)
        .Oval(32, 28, 28, 10, Theme.Lemon).Oval(32, 28, 20, 6.5f, Theme.Lemon.Shade(0.14f))
        .Oval(32, 28.6f, 18.5f, 5.4f, Theme.Lemon.Tint(0.3f)));

    public static void Paint(SKCanvas canvas, float x, float floor, float width, int coins)
    {
        for (int i = 0; i < coins; i++) Lying.Paint(canvas, x + Aside(i, width), floor - Up(i, width), width, shadow: i == 0);
    }

    public static ThingPen Pile(this ThingPen pen, float x, float floor, float width, int coins)
    {
        for (int i = 0; i < coins; i++) pen.Put(Lying, x + Aside(i, width), floor - Up(i, width), width);
        return pen;
    }

    private static float Aside(int index, float width) => MathF.Sin(index * 2.1f) * width * 0.04f;

    private static float Up(int index, float width) => width * (0.22f + (index * 0.17f));
}
