/*
 * Composes plants from twigs, fruit and flowers at fixed places, as painters that fit the Garden
 * property of ArchedWindow. Both public methods lay twigs with PaintBranch first and put lemons or
 * flowers over them. Chance comes from fixed seeds, so each repaint gives the same plant; adding,
 * dropping or reordering a draw changes everything drawn after it.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// What grows round the windows of the terrace. Each hangs into a window of 214 from above; x, y is its upper left corner.
/// </summary>
public static class Garden
{
    private static readonly SKColor[] Greens = [SKColor.Parse("#8FB07A"), SKColor.Parse("#5F8F55"), SKColor.Parse("#3F7A52")];
    private static readonly SKColor Bark = SKColor.Parse("#7B6648"), Pollen = SKColor.Parse("#FFF3C4");

    public static void PaintLemons(SKCanvas canvas, float x, float y)
    {
        PaintBranch(canvas, x + 6, y + 18, 12, 150, 46, 5, 0.05f, 4);
        // Starts 12 beyond the right edge of the window and, at 150 degrees, runs left and down
        // into it.
        PaintBranch(canvas, x + 226, y + 30, 150, 120, 42, 4, -0.1f, 9);
        Things.Lemon.Paint(canvas, x + 74, y + 74, 54);
        Things.Lemon.Paint(canvas, x + 122, y + 62, 44);
        Things.Lemon.Paint(canvas, x + 170, y + 84, 50);
    }

    /// <summary>Paper flowers in three tones.</summary>
    public static void PaintBougainvillea(SKCanvas canvas, float x, float y)
    {
        var random = new Random(12);
        PaintBranch(canvas, x + 226, y + 14, 172, 150, 32, 5, -0.10f, 3);
        PaintBranch(canvas, x + 220, y + 40, 115, 120, 32, 4, 0.1f, 6);
        for (int i = 0; i < 46; i++)
        {
            float t = random.NextSingle(), spread = 13 + (20 * (1 - t));
            // Odd flowers follow the upper twig, even ones the hanging one. From 212, 20 at t = 0
            // they get to 84, 32 or 202, 128 at t = 1, while spread falls from 33 to 13 and thins
            // the cluster towards the tips.
            float middleX = x + 212 - (118 * t * (i % 2)) - (10 * t), middleY = y + 20 + (12 * t) + (96 * t * ((i + 1) % 2));
            float flowerX = middleX + ((random.NextSingle() - 0.5f) * spread), flowerY = middleY + ((random.NextSingle() - 0.5f) * spread);
            // Three petals look the same again after 120 degrees, so no larger turn is drawn.
            PaintFlower(canvas, flowerX, flowerY, 8.5f - (3 * t), random.Next(120), Theme.Bloom.Tint(random.Next(3) * 0.16f));
        }
    }

    /// <summary>A twig, leaf by leaf, each with its noon edge along the rib.</summary>
    private static void PaintBranch(SKCanvas canvas, float x, float y, float degrees, float length,
        float leaf, int pairs, float bend, int seed)
    {
        var random = new Random(seed);
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        using (var wood = Shape.Build(path =>
        {
            path.MoveTo(0, 0);
            // With the control point halfway along and at height 0, the curve at t is exactly
            // (length · t, bend · length · t²). The leaves below use that formula to sit on the
            // wood, so both must change together.
            path.QuadTo(length * 0.5f, 0, length, bend * length);
        })) canvas.Line(wood, 3.5f, Bark);
        int last = pairs * 2;
        for (int i = 0; i <= last; i++)
        {
            // Five pairs make 11 leaves: ten in turn on either side, and the last, with side 0, at
            // the very tip.
            float t = (i + 1f) / (last + 1), side = i == last ? 0 : i % 2 == 0 ? -1 : 1;
            // The slope of the curve at t is 2 · bend · t; 57.3 turns radians into degrees. Side
            // leaves stand off from it by 36 to 57 degrees.
            float turn = (MathF.Atan(2 * bend * t) * 57.3f) + (side * (36 + random.Next(22)));
            // Chance gives 0.8 to 1.15 of the leaf's length, and the last factor falls to 0.8 at
            // the tip.
            float size = leaf * (0.8f + (0.35f * random.NextSingle())) * (1.1f - (0.3f * t));
            var green = Greens[random.Next(3)];
            canvas.Save();
            canvas.Translate(length * t, bend * length * t * t);
            canvas.RotateDegrees(turn);
            using var whole = Shape.Leaf(size, size * 0.14f);
            using var lit = Shape.Leaf(size, size * 0.14f, upperHalf: true);
            canvas.Drop(whole, 3, 2, Theme.Shadow.Alpha(0.25f));
            canvas.Fill(whole, green);
            canvas.Fill(lit, green.Tint(0.28f));
            canvas.Restore();
        }
        canvas.Restore();
    }

    private static void PaintFlower(SKCanvas canvas, float x, float y, float radius, float degrees, SKColor color)
    {
        canvas.Save();
        canvas.Translate(x, y);
        using var petal = Shape.Leaf(radius * 1.5f, radius * 0.62f);
        using var lit = Shape.Leaf(radius * 1.5f, radius * 0.62f, upperHalf: true);
        canvas.RotateDegrees(degrees);
        for (int i = 0; i < 3; i++)
        {
            // Turns add up, so the three petals go once round; the eye then covers the point where
            // they meet.
            canvas.RotateDegrees(120);
            canvas.Fill(petal, color.Tint(-0.14f));
            canvas.Fill(lit, color);
        }
        using var eye = Shape.Circle(0, 0, radius * 0.2f);
        canvas.Fill(eye, Pollen);
        canvas.Restore();
    }
}
