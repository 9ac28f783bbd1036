using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// Paints a board without anything that moves. Slow and rich: keep the result as a picture, and have the
/// <see cref="Materials"/> prepared before.
/// </summary>
public static class BoardPainter
{
    /// <summary>How far the shadow of the board reaches.</summary>
    public const float Overhang = 70;

    private static readonly SKColor
        Deep = SKColor.Parse("#3A1F10"), Vein = SKColor.Parse("#A9743C"), Bed = SKColor.Parse("#14475A"), Brass = SKColor.Parse("#F2D9A6"),
        Sun = SKColor.Parse("#FFF6DC"), Ivory = SKColor.Parse("#FFF8EA"), ShadeOnWood = SKColor.Parse("#5A3340"), Edge = SKColor.Parse("#FFF0CF");

    public static void Paint(SKCanvas canvas, BoardSkin skin)
    {
        var outer = Shape.Box(0, 0, BoardPlan.Width, BoardPlan.Height);
        using var body = Shape.Round(outer, 24);
        PaintStand(canvas, skin, outer, body);
        PaintField(canvas, skin, BoardPlan.LeftField, 1);
        PaintField(canvas, skin, BoardPlan.RightField, 2);
        PaintFrame(canvas, skin, body);
        PaintTrays(canvas, skin);

        // The sun stands upper left.
        using var sun = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(BoardPlan.Width, BoardPlan.Height),
            [Sun.Alpha(0.24f), SKColors.White.Alpha(0), Theme.Shadow.Alpha(0.20f)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(body, sun, SKBlendMode.SoftLight);
    }

    /// <summary>The olive tree shades the board as it shades the table. Never over pieces.</summary>
    public static void PaintLeafShade(SKCanvas canvas)
    {
        using var board = Shape.Round(Shape.Box(0, 0, BoardPlan.Width, BoardPlan.Height), 24);
        canvas.Save();
        canvas.ClipPath(board, antialias: true);
        Olive.Shade(canvas, 980, -60, 140, 420, 0.17f, 8, ShadeOnWood);
        Olive.Shade(canvas, -90, 640, -22, 420, 0.17f, 4, ShadeOnWood);
        canvas.Restore();
    }

    /// <summary>The far, the near and the contact shadow on the table, and the front edge that can be seen.</summary>
    private static void PaintStand(SKCanvas canvas, BoardSkin skin, SKRect outer, SKPath body)
    {
        canvas.Drop(body, 26, 22, Theme.Shadow.Alpha(0.32f), 6);
        canvas.Drop(body, 12, 7, Theme.Shadow.Alpha(0.38f), 2);
        using var front = Shape.Round(outer.Move(0, 8), 24);
        using var wood = skin.Frame.Paint(0, 40, 90, 0.7f);
        canvas.Fill(front, wood);
        canvas.Fill(front, Deep.Alpha(0.50f));
    }

    private static void PaintField(SKCanvas canvas, BoardSkin skin, float left, int seed)
    {
        var r = Shape.Box(left, BoardPlan.Top, BoardPlan.Half, BoardPlan.Bottom - BoardPlan.Top);
        using var field = Shape.Round(r, 5);
        using (var wood = Materials.Lemonwood.Paint(90, seed * 210)) canvas.Fill(field, wood);
        if (skin.Stain is { } stain)
        {
            using var color = SKShader.CreateColor(stain);
            canvas.Fill(field, color, SKBlendMode.Multiply);
        }
        for (int i = 0; i < 6; i++)
        {
            float x = r.Left + (BoardPlan.Pitch * (i + 0.5f));
            PaintPoint(canvas, x, r.Top, 1, i % 2 == 0 ? skin.PointA : skin.PointB, (seed * 10) + i);
            PaintPoint(canvas, x, r.Bottom, -1, i % 2 == 0 ? skin.PointB : skin.PointA, (seed * 20) + i);
        }
        PaintRose(canvas, r.MidX, r.MidY, 33);
        canvas.Hollow(field, 12, 9, Theme.Shadow.Alpha(0.50f), 4);
        canvas.Hollow(field, 3, 2, Deep.Alpha(0.45f), 1);
    }

    /// <summary>Stained veneer, one half lit and one in shade, edged with pearl.</summary>
    private static void PaintPoint(SKCanvas canvas, float x, float from, float down, SKColor color, float seed)
    {
        const float half = (BoardPlan.Pitch / 2) - 3;
        float tip = from + (BoardPlan.Reach * down);
        using var ray = Shape.Polygon(new(x - half, from), new(x + half, from), new(x, tip));
        using var shade = Shape.Polygon(new(x, from), new(x + half, from), new(x, tip));
        canvas.Fill(ray, color.Tint(0.05f));
        canvas.Fill(shade, color.Shade(0.12f));
        using (var veneer = Materials.Grain.Paint(90, seed * 37, seed * 61, 0.6f)) canvas.Fill(ray, veneer, SKBlendMode.Multiply);

        using var pearl = Materials.Pearl.Paint(0, seed * 31, seed * 17);
        using var pen = ShapeLayers.Pen(2.2f, SKColors.White);
        pen.Shader = pearl;
        canvas.DrawPath(ray, pen);
        using var jewel = Shape.Polygon(new(x, tip - (9 * down)), new(x + 5.5f, tip), new(x, tip + (9 * down)), new(x - 5.5f, tip));
        canvas.Drop(jewel, 1, 0.8f, Deep.Alpha(0.5f));
        canvas.Fill(jewel, pearl);
    }

    private static void PaintFrame(SKCanvas canvas, BoardSkin skin, SKPath body)
    {
        const float w = BoardPlan.Width, h = BoardPlan.Height, k = BoardPlan.Rail, m = k / 2;
        // Four rails, mitred at the corners, the grain always along the rail.
        canvas.Save();
        canvas.ClipPath(body, antialias: true);
        PaintPlank(canvas, skin, 3, new(0, 0), new(w, 0), new(w - k, k), new(k, k));
        PaintPlank(canvas, skin, 4, new(0, h), new(w, h), new(w - k, h - k), new(k, h - k));
        PaintPlank(canvas, skin, 5, new(0, 0), new(k, k), new(k, h - k), new(0, h));
        PaintPlank(canvas, skin, 6, new(w, 0), new(w - k, k), new(w - k, h - k), new(w, h));
        canvas.Restore();
        PaintBeam(canvas, skin, 7, Shape.Box(BoardPlan.BarLeft, k, BoardPlan.Bar, h - (2 * k)));
        PaintBeam(canvas, skin, 8, Shape.Box(BoardPlan.RibLeft, k, BoardPlan.Rib, h - (2 * k)));
        using (var seat = Shape.Circle(BoardPlan.BarLeft + (BoardPlan.Bar / 2), h / 2, 17)) canvas.Fill(seat, Bed);
        PaintStar(canvas, BoardPlan.BarLeft + (BoardPlan.Bar / 2), h / 2, 15);
        canvas.Rim(body, 2.5f, Edge.Alpha(0.9f), Deep.Alpha(0.35f));

        PaintInlay(canvas, new(m + 12, m), new(w - m - 12, m), 1);
        PaintInlay(canvas, new(m + 12, h - m), new(w - m - 12, h - m), 2);
        PaintInlay(canvas, new(m, m + 12), new(m, h - m - 12), 3);
        PaintInlay(canvas, new(w - m, m + 12), new(w - m, h - m - 12), 4);
        PaintStar(canvas, m, m, 10);
        PaintStar(canvas, w - m, m, 10);
        PaintStar(canvas, m, h - m, 10);
        PaintStar(canvas, w - m, h - m, 10);
    }

    private static void PaintPlank(SKCanvas canvas, BoardSkin skin, float seed, params ReadOnlySpan<SKPoint> corners)
    {
        using var plank = Shape.Polygon(corners);
        using var wood = skin.Frame.Plank(plank.Bounds, seed);
        canvas.Fill(plank, wood);
        canvas.Line(plank, 1, Deep.Alpha(0.35f));
    }

    private static void PaintPlank(SKCanvas canvas, BoardSkin skin, float seed, SKRect r) =>
        PaintPlank(canvas, skin, seed, new(r.Left, r.Top), new(r.Right, r.Top), new(r.Right, r.Bottom), new(r.Left, r.Bottom));

    /// <summary>A plank that stands above the field: lit on its left edge, in shade on its right.</summary>
    private static void PaintBeam(SKCanvas canvas, BoardSkin skin, float seed, SKRect r)
    {
        PaintPlank(canvas, skin, seed, r);
        using var edges = SKShader.CreateLinearGradient(new SKPoint(r.Left, 0), new SKPoint(r.Right, 0),
            [SKColors.White.Alpha(0.75f), SKColors.White.Alpha(0), Deep.Alpha(0), Deep.Alpha(0.55f)],
            [0, 4 / r.Width, 1 - (6 / r.Width), 1], SKShaderTileMode.Clamp);
        using var beam = Shape.Rectangle(r);
        canvas.Fill(beam, edges);
    }

    /// <summary>The compass rose in the middle of each half: the rays of the board in small.</summary>
    private static void PaintRose(SKCanvas canvas, float x, float y, float radius)
    {
        using var ring = Shape.Circle(x, y, radius * 0.66f);
        canvas.Line(ring, 1.5f, Vein.Alpha(0.55f));
        for (int i = 0; i < 16; i++)
        {
            // Air beside the long rays.
            if (i % 4 == 2) continue;
            float length = i % 4 == 0 ? radius : radius * 0.62f;
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees(i * 22.5f);
            using var lit = Shape.Polygon(new(0, 0), new(-radius * 0.13f, -radius * 0.32f), new(0, -length));
            using var dark = Shape.Polygon(new(0, 0), new(radius * 0.13f, -radius * 0.32f), new(0, -length));
            canvas.Fill(lit, Ivory);
            canvas.Fill(dark, Vein.Alpha(0.8f));
            canvas.Restore();
        }
    }

    /// <summary>Pearl lozenges in a dark bed between two fine lines, along the frame.</summary>
    private static void PaintInlay(SKCanvas canvas, SKPoint from, SKPoint to, float seed)
    {
        bool isLevel = from.Y == to.Y;
        float length = isLevel ? to.X - from.X : to.Y - from.Y;
        canvas.Save();
        canvas.Translate(from.X, from.Y);
        if (!isLevel) canvas.RotateDegrees(90);
        using var bed = Shape.Round(Shape.Box(0, -5, length, 10), 2);
        canvas.Fill(bed, Bed);
        canvas.Line(bed, 1, Brass);
        int count = (int)(length / 15);
        float step = length / count;
        using var pearl = Materials.Pearl.Paint(0, seed * 31, seed * 17);
        using var lozenges = Shape.Build(path =>
        {
            for (int i = 0; i < count; i++)
            {
                float x = step * (i + 0.5f);
                path.AddPoly([new(x - 5.6f, 0), new(x, -3.6f), new(x + 5.6f, 0), new(x, 3.6f)], true);
            }
        });
        canvas.Fill(lozenges, pearl);
        canvas.Restore();
    }

    /// <summary>The star of the house, in pearl.</summary>
    private static void PaintStar(SKCanvas canvas, float x, float y, float radius)
    {
        using var star = Shape.Star(x, y, radius, radius / 2);
        canvas.Drop(star, 1, 0.8f, Deep.Alpha(0.6f));
        using var pearl = Materials.Pearl.Paint(0, x, y);
        canvas.Fill(star, pearl);
    }

    /// <summary>Two troughs lined with felt, and the plank between them on which the cube lies.</summary>
    private static void PaintTrays(SKCanvas canvas, BoardSkin skin)
    {
        const float height = BoardPlan.TrayHeight;
        PaintTray(canvas, skin, BoardPlan.Top, height);
        PaintTray(canvas, skin, BoardPlan.Bottom - height, height);
        PaintPlank(canvas, skin, 9, Shape.Box(BoardPlan.TrayLeft, BoardPlan.Top + height, BoardPlan.Tray, BoardPlan.TrayGap));
    }

    private static void PaintTray(SKCanvas canvas, BoardSkin skin, float top, float height)
    {
        var r = Shape.Box(BoardPlan.TrayLeft, top, BoardPlan.Tray, height);
        using var trough = Shape.Round(r, 8);
        canvas.Fill(trough, skin.Felt.Tint(-0.25f), skin.Felt);
        using var mark = Shape.Star(r.MidX, r.MidY, 20, 10);
        canvas.Fill(mark, SKColors.White.Alpha(0.10f));
        canvas.Hollow(trough, 12, 8, Theme.Shadow.Alpha(0.6f), 3);
    }
}
