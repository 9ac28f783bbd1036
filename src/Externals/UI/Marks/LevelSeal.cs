/*
 * Draws a number on a star made of two rounded squares, one turned by 45 degrees against the
 * other. The static Paint does all the work for any canvas and place; the instance only centres it
 * in its rectangle and takes half the shorter side as radius.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A player's level on the eight-pointed star.</summary>
public sealed class LevelSeal : Graphic
{
    private int level = 1;

    public int Level { get => level; set => ChangeContent(ref level, value); }

    protected override object? Likeness => level;

    protected override float Overhang => 8;

    /// <summary>As part of something else; the radius is that of the whole star.</summary>
    public static void Paint(SKCanvas canvas, float x, float y, float radius, int level)
    {
        // The rounding keeps the points just inside the radius: at 50, half is 38 and the corner
        // radius 13, so a point reaches (38 - 13) * 1.414 + 13, about 48.
        float half = radius * 0.76f;
        using var square = Shape.Round(Shape.Box(-half, -half, half * 2, half * 2), radius * 0.26f);
        using var seal = Shape.Build(path =>
        {
            for (int i = 0; i < 2; i++)
            {
                // The rotation acts first and the shift second, which is why the square is built
                // round the origin.
                var turned = SKMatrix.CreateTranslation(x, y).PreConcat(SKMatrix.CreateRotationDegrees(45 * i));
                path.AddPath(square, in turned);
            }
        });
        canvas.Drop(seal, 2, 2, Theme.Shadow.Alpha(0.35f));
        canvas.Line(seal, 4, SKColors.White);
        canvas.Fill(seal, Theme.Bloom.Tint(0.12f), Theme.Bloom);
        canvas.Write(level.ToString(), x, y, Theme.Round(MathF.Max(15, radius * 0.8f), SKColors.White), max: radius * 1.5f);
    }

    protected override void Paint(SKCanvas canvas, SKSize size) =>
        Paint(canvas, size.Width / 2, size.Height / 2, MathF.Min(size.Width, size.Height) / 2, level);
}
