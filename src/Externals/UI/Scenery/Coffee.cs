/*
 * Paints saucer, cup, coffee and gleam in layers, each over the one before. Paint first moves the
 * origin to the middle and makes the saucer's radius the unit, so every measure in the other two
 * methods, line widths and shadows included, is a fraction of that radius.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A cup of coffee on the table, seen from above: somebody is at home here.</summary>
public sealed class Coffee : Graphic
{
    private static readonly SKColor
        SaucerLow = SKColor.Parse("#DCE6E8"), HandleLow = SKColor.Parse("#CFDCE0"), CupLow = SKColor.Parse("#E3EAEA"),
        Dark = SKColor.Parse("#6B3B1E"), Brown = SKColor.Parse("#7D4825"), Crema = SKColor.Parse("#C08A50"), Depth = SKColor.Parse("#2A1208");

    /// <summary>
    /// Nothing but the size changes the picture, so a constant will do.
    /// </summary>
    protected override object? Likeness => true;

    protected override float Overhang => 24;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        // Drawn about the middle, on a saucer of radius 1.
        float radius = MathF.Min(size.Width, size.Height) / 2;
        // Moved before scaled, or the way to the middle would be multiplied too. In 120 × 100 the
        // origin is 60, 50 and the cup's 0.56 becomes 28.
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.Scale(radius);
        PaintSaucer(canvas);
        PaintCup(canvas);
    }

    private static void PaintSaucer(SKCanvas canvas)
    {
        using var saucer = Shape.Circle(0, 0, 1);
        canvas.Drop(saucer, 0.20f, 0.16f, Theme.Shadow.Alpha(0.40f), 0.10f);
        canvas.Fill(saucer, SKColors.White, SaucerLow);
        using var band = Shape.Circle(0, 0, 0.90f);
        canvas.Line(band, 0.05f, Theme.Sea);
        using var well = Shape.Circle(0, 0, 0.70f);
        canvas.Line(well, 0.03f, Theme.Shadow.Alpha(0.25f), SKColors.White);
    }

    private static void PaintCup(SKCanvas canvas)
    {
        using var handle = Shape.Oval(Shape.Box(0.44f, 0.10f, 0.34f, 0.26f));
        using var cup = Shape.Circle(0, 0, 0.56f);
        // One shadow for both, so that it isn't doubled where they overlap and the handle casts
        // none on the cup.
        using var both = Shape.Build(path =>
        {
            path.AddPath(cup);
            path.AddPath(handle);
        });
        canvas.Drop(both, 0.16f, 0.09f, Theme.Shadow.Alpha(0.45f), 0.10f);
        canvas.Line(handle, 0.12f, SKColors.White, HandleLow);
        canvas.Fill(cup, SKColors.White, CupLow);

        using var coffee = Shape.Circle(0, 0, 0.47f);
        // The centre lies a little to the lower right, so the rim of crema is broader at the upper
        // left, where the coffee reaches past the gradient's 0.5 and the last colour goes on.
        using var foam = SKShader.CreateRadialGradient(new SKPoint(0.06f, 0.08f), 0.5f, [Dark, Brown, Crema], [0, 0.66f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(coffee, foam);
        canvas.Hollow(coffee, 0.10f, 0.05f, Depth.Alpha(0.6f), 0.04f);
        using var gleam = Shape.Arc(0, 0, 0.33f, 50, 60);
        canvas.Line(gleam, 0.05f, SKColors.White.Alpha(0.5f));
    }
}
