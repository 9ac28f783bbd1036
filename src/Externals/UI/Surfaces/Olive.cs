using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The olive tree of the terrace: its twigs crown winners, and its shadow lies on the walls.</summary>
public static class Olive
{
    private static readonly SKColor[] Greens = [SKColor.Parse("#7FA85E"), SKColor.Parse("#5F9150"), SKColor.Parse("#48804B")];

    /// <summary>Two twigs, tied below, round a circle of this radius.</summary>
    public static void Wreath(SKCanvas canvas, float x, float y, float radius)
    {
        // One outline for all leaves of a colour: a crown is painted in a dozen strokes.
        using var shadow = new SKPathBuilder();
        SKPathBuilder[] leaves = [new(), new(), new()], litHalves = [new(), new(), new()];
        for (int i = 0; i < 22; i++)
        {
            int side = i < 11 ? -1 : 1, step = i % 11;
            var place = SKMatrix.CreateTranslation(x, y)
                .PreConcat(SKMatrix.CreateRotationDegrees(side * (168 - (step * 14.2f))))
                .PreConcat(SKMatrix.CreateTranslation(0, -radius))
                .PreConcat(SKMatrix.CreateRotationDegrees((side * (step % 2 == 0 ? 30 : -22)) + (side > 0 ? 180 : 0)));
            float length = radius * (0.47f - (step * 0.01f));
            using var leaf = Shape.Leaf(length, length * 0.20f);
            using var lit = Shape.Leaf(length, length * 0.20f, upperHalf: true);
            shadow.AddPath(leaf, in place);
            leaves[step % 3].AddPath(leaf, in place);
            litHalves[step % 3].AddPath(lit, in place);
        }
        using (var all = shadow.Detach()) PaintLeafShadow(canvas, all);
        for (int i = 0; i < Greens.Length; i++)
        {
            using var whole = leaves[i].Detach();
            using var lit = litHalves[i].Detach();
            canvas.Fill(whole, Greens[i]);
            canvas.Fill(lit, Greens[i].Tint(0.30f));
            leaves[i].Dispose();
            litHalves[i].Dispose();
        }
    }

    /// <summary>Dappled shade: several twigs, far ones softer. It is light itself, so nothing below may look grey.</summary>
    public static void Shade(SKCanvas canvas, float x, float y, float degrees, float size,
        float strength = 0.16f, int seed = 1, SKColor? tint = null)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        for (int i = 0; i < 4; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(-34 + (i * 23));
            canvas.Translate(size * 0.10f * i, size * 0.05f * (i % 2));
            using var twig = Twig(size * (0.8f + (0.13f * (i % 3))), size * 0.27f, 6, 0.16f - (0.10f * i), (seed * 7) + i);
            canvas.Drop(twig, 0, 2.5f + (size * 0.008f * (i % 3)), (tint ?? Theme.Shadow).Alpha(strength));
            canvas.Restore();
        }
        canvas.Restore();
    }

    /// <summary>A twig with leaves on both sides, as one outline; it grows from (0, 0) to the right.</summary>
    public static SKPath Twig(float length, float leaf, int pairs, float bend, int seed) => Shape.Build(path =>
    {
        var random = new Random(seed);
        int last = pairs * 2;
        for (int i = 0; i <= last; i++)
        {
            float t = (i + 1f) / (last + 1), side = i == last ? 0 : i % 2 == 0 ? -1 : 1;
            float turn = (MathF.Atan(2 * bend * t) * 57.3f) + (side * (38 + random.Next(22)));
            float size = leaf * (0.75f + (0.4f * random.NextSingle())) * (1.1f - (0.35f * t));
            using var one = Shape.Leaf(size, size * 0.13f);
            var place = SKMatrix.CreateTranslation(length * t, bend * length * t * t).PreConcat(SKMatrix.CreateRotationDegrees(turn));
            path.AddPath(one, in place);
        }
        path.MoveTo(0, -2.2f);
        path.QuadTo(length * 0.5f, -1, length, (bend * length) - 0.5f);
        path.LineTo(length, (bend * length) + 0.5f);
        path.QuadTo(length * 0.5f, 2, 0, 2.2f);
        path.Close();
    });

    /// <summary>So small a shadow needs no blur: a faint line round a faint shape looks the same.</summary>
    private static void PaintLeafShadow(SKCanvas canvas, SKPath leaves)
    {
        canvas.Save();
        canvas.Translate(0, 1.8f);
        canvas.Fill(leaves, Theme.Shadow.Alpha(0.16f));
        canvas.Line(leaves, 2, Theme.Shadow.Alpha(0.09f));
        canvas.Restore();
    }
}
