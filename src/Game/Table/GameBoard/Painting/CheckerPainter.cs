using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The material of one side's checkers.</summary>
/// <param name="Face">Their colour in the light.</param>
/// <param name="Edge">Their colour in the shade.</param>
/// <param name="Inlay">The ring let into the face, and the line round the edge.</param>
/// <param name="Shell">Mother of pearl lies in the dish.</param>
public sealed record CheckerSkin(SKColor Face, SKColor Edge, SKColor Inlay, bool Shell = false)
{
    public static readonly CheckerSkin Pearl =
        new(SKColor.Parse("#FFF9EE"), SKColor.Parse("#B5A68F"), SKColor.Parse("#0F8E99"), Shell: true);
    public static readonly CheckerSkin Aegean =
        new(SKColor.Parse("#2259AE"), SKColor.Parse("#0A2350"), SKColor.Parse("#F6E6C6"));

    /// <summary>A ring of light round the checker asks to be taken.</summary>
    public bool IsFlashing { get; init; }

    /// <summary>A round edge with the inlaid line in its middle.</summary>
    public IReadOnlyList<DiscLayer> Side =>
    [
        new(0, 0.93f, Edge), new(0.14f, 0.985f, Face.Mix(Edge, 0.6f)), new(0.28f, 1, Face.Mix(Edge, 0.35f)), new(0.42f, 0.99f, Inlay),
        new(0.58f, 1, Face.Mix(Edge, 0.35f)), new(0.80f, 0.99f, Face.Mix(Edge, 0.2f)), new(1, 0.955f, Face),
    ];
}

/// <summary>Paints checkers with their middle at (0, 0). Keep the pictures: a frame only copies them.</summary>
public static class CheckerPainter
{
    private const float Radius = BoardPlan.CheckerRadius;

    /// <summary>Where two things touch.</summary>
    internal static readonly SKColor Contact = SKColor.Parse("#2A1508");

    /// <param name="canvas">Where to paint.</param>
    /// <param name="skin">Whose checker.</param>
    /// <param name="lift">0 lies on the board; 1 is in the hand, larger, with a ring of lemon.</param>
    public static void Paint(SKCanvas canvas, CheckerSkin skin, float lift = 0)
    {
        using (var ground = Shape.Circle(0, 0, Radius - 1))
        {
            canvas.Drop(ground, 7 + (lift * 9), 4 + (lift * 3), Theme.Shadow.Alpha(0.50f), 1.5f + (lift * 4));
            canvas.Drop(ground, 2.5f, 1.6f, Contact.Alpha(0.45f * (1 - lift)));
        }
        canvas.Save();
        canvas.Translate(0, -4 * lift);
        canvas.Scale(1 + (lift * 0.08f));
        using (var disc = Shape.Circle(0, 1.6f, Radius - 0.3f)) canvas.Fill(disc, skin.Edge.Tint(0.1f), skin.Edge);
        PaintDisc(canvas, skin, 20);
        using var halo = Shape.Circle(0, 0, Radius + 2);
        if (lift > 0) canvas.Line(halo, 4, Theme.Lemon.Alpha(lift));
        canvas.Restore();
    }

    /// <summary>The face of a checker in space, in hundredths of a unit. Its grain is turned; the light on it isn't.</summary>
    public static void PaintFace(SKCanvas canvas, CheckerSkin skin, float degrees)
    {
        canvas.Scale(SpaceSheet.Density / BoardPlan.Unit);
        PaintDisc(canvas, skin, degrees);
    }

    /// <summary>The ring of light round a checker that may be taken, in hundredths of a unit from its sheet's upper left corner.</summary>
    public static void PaintRing(SKCanvas canvas, SKSize size)
    {
        using var ring = Shape.Circle(size.Width / 2, size.Height / 2, (size.Width / 2) + 4);
        canvas.Line(ring, 8, Theme.Lemon);
    }

    /// <summary>Turned wood: rounded rim, inlaid ring, shallow dish, and the sky mirrored in the glaze.</summary>
    private static void PaintDisc(SKCanvas canvas, CheckerSkin skin, float degrees)
    {
        using var face = Shape.Circle(0, 0, Radius - 1.6f);
        canvas.Fill(face, skin.Face.Tint(0.28f), skin.Face.Mix(skin.Edge, 0.34f));
        canvas.Rim(face, 1.5f, SKColors.White, SKColors.White.Alpha(0));
        using var ring = Shape.Circle(0, 0, Radius * 0.69f);
        canvas.Line(ring, 3, skin.Inlay);

        using var dish = Shape.Circle(0, 0, Radius * 0.625f);
        canvas.Fill(dish, skin.Face.Mix(skin.Edge, skin.Shell ? 0.10f : 0.45f), skin.Face.Tint(0.20f));
        if (skin.Shell)
        {
            using var shell = Materials.Pearl.Paint(degrees, 60, 40, 0.42f);
            canvas.Fill(dish, shell, SKBlendMode.Multiply);
        }
        canvas.Hollow(dish, 2, 1.6f, skin.Edge.Alpha(0.75f));
        canvas.Line(dish, 0.9f, skin.Edge.Alpha(0.8f), SKColors.White.Alpha(0.9f));

        using var gleam = Shape.Arc(0, 0, Radius * 0.82f, 205, 70);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.9f);
        using var pen = ShapeLayers.Pen(3, SKColors.White.Alpha(0.75f));
        pen.MaskFilter = soft;
        canvas.DrawPath(gleam, pen);
    }
}
