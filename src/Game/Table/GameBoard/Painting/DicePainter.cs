using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Paints dice and the doubling cube with their middle at (0, 0). Keep the pictures: a frame only copies them.</summary>
public static partial class DicePainter
{
    /// <summary>All of a die or cube with its shadow lies within this square.</summary>
    public const float Sheet = 100;

    private const float DieSize = 49, CubeSize = 52;
    private static readonly SKColor
        DieSide = SKColor.Parse("#BCC5C4"), DieLow = SKColor.Parse("#EDEFE9"), DieRim = SKColor.Parse("#C2CDCF");

    /// <summary>The ground of a die's and of the cube's faces, and their edges.</summary>
    public static SKColor DieGround => SKColors.White;

    public static SKColor CubeGround => Theme.Terracotta.Tint(0.12f);

    /// <summary>A die as it fell: its top turns, but side and shadow stay below it.</summary>
    public static void PaintDie(SKCanvas canvas, int value, float degrees)
    {
        var turned = SKMatrix.CreateRotationDegrees(degrees);
        using var flat = Shape.Round(Shape.Box(-DieSize / 2, -DieSize / 2, DieSize, DieSize), DieSize * 0.25f);
        using var top = Shape.Build(path => path.AddPath(flat, in turned));
        PaintBlock(canvas, top, 5, DieSide, SKColors.White, DieLow, DieRim);
        canvas.Save();
        canvas.Concat(in turned);
        foreach (var (column, row) in Pips(value))
        {
            using var pip = Shape.Circle(column * DieSize * 0.265f, row * DieSize * 0.265f, DieSize * 0.10f);
            canvas.Fill(pip, Theme.Ink.Tint(-0.3f), Theme.Aegean);
            canvas.Line(pip, 1, Theme.Shadow.Alpha(0.6f), SKColors.White);
        }
        canvas.Restore();
    }

    /// <summary>The doubling cube: glazed terracotta.</summary>
    public static void PaintCube(SKCanvas canvas, int value)
    {
        using var top = Shape.Round(Shape.Box(-CubeSize / 2, -CubeSize / 2, CubeSize, CubeSize), 13);
        PaintBlock(canvas, top, 6, Theme.TerracottaDeep, Theme.Terracotta.Tint(0.22f), Theme.Terracotta, SKColors.White.Alpha(0.05f));
        canvas.Write(value.ToString(), 0, 0, Theme.Round(value > 9 ? 28 : 32, SKColors.White), max: CubeSize - 10);
    }

    /// <summary>One face of a die in space, in hundredths of a unit.</summary>
    public static void PaintFace(SKCanvas canvas, SKSize size, int value)
    {
        PaintGround(canvas, size, DieGround);
        canvas.Translate(size.Width / 2, size.Height / 2);
        foreach (var (column, row) in Pips(value))
        {
            using var pip = Shape.Circle(column * size.Width * 0.335f, row * size.Width * 0.335f, size.Width * 0.128f);
            using var rim = pip.Moved(0, 1.2f);
            canvas.Line(rim, 2, Theme.Shadow.Alpha(0.10f));
            canvas.Fill(pip, Theme.Ink.Tint(-0.3f), Theme.Aegean);
            canvas.Hollow(pip, 3, 2, SKColors.Black.Alpha(0.35f));
        }
    }

    /// <summary>One face of the doubling cube in space, in hundredths of a unit.</summary>
    public static void PaintCubeFace(SKCanvas canvas, SKSize size, int value)
    {
        PaintGround(canvas, size, CubeGround);
        canvas.Write(value.ToString(), size.Width / 2, size.Height / 2, Theme.Round(value > 9 ? 56 : 66, SKColors.White), max: size.Width - 2);
    }

    private static void PaintGround(SKCanvas canvas, SKSize size, SKColor color)
    {
        using var ground = Shape.Rectangle(SKRect.Create(size));
        canvas.Fill(ground, color);
    }

    /// <summary>A thick slab seen from above: shadow, side, top, rim.</summary>
    private static void PaintBlock(SKCanvas canvas, SKPath top, float thick, SKColor side, SKColor light, SKColor low, SKColor rim)
    {
        using var foot = top.Moved(0, thick);
        canvas.Drop(foot, 8, 6, Theme.Shadow.Alpha(0.52f), 3);
        canvas.Drop(foot, 1.5f, 1.6f, CheckerPainter.Contact.Alpha(0.45f));
        for (float depth = thick; depth > 0; depth--)
        {
            using var layer = top.Moved(0, depth);
            canvas.Fill(layer, side);
        }
        canvas.Fill(top, light, low);
        canvas.Rim(top, 2, SKColors.White, rim);
    }

    private static (int Column, int Row)[] Pips(int value) => value switch
    {
        1 => [(0, 0)],
        2 => [(-1, -1), (1, 1)],
        3 => [(-1, -1), (0, 0), (1, 1)],
        4 => [(-1, -1), (1, -1), (-1, 1), (1, 1)],
        5 => [(-1, -1), (1, -1), (0, 0), (-1, 1), (1, 1)],
        6 => [(-1, -1), (1, -1), (-1, 0), (1, 0), (-1, 1), (1, 1)],
        _ => throw new ArgumentOutOfRangeException(nameof(value), value, "A die shows 1 to 6."),
    };
}
