using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Small stones of one colour, no two quite alike; they may show a thing.</summary>
public sealed class MosaicGraphic(SKColor ground, float radius, Thing? subject = null, float stone = 16) : Graphic
{
    protected override object? Likeness => (ground, radius, subject, stone);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        int columns = (int)MathF.Round(size.Width / stone), rows = (int)MathF.Round(size.Height / stone);
        using var design = new SKBitmap(columns, rows);
        using (var sketch = new SKCanvas(design))
        {
            sketch.Clear(ground);
            subject?.Paint(sketch, columns / 2f, rows / 2f, Math.Min(columns, rows) * 0.86f, shadow: false);
        }
        using var floor = Shape.Round(SKRect.Create(size), radius);
        canvas.Fill(floor, ground);
        canvas.ClipPath(floor, antialias: true);
        var hand = new Random(5);
        using var paint = new SKPaint { IsAntialias = true };
        float width = size.Width / columns, height = size.Height / rows;
        for (int i = 0; i < columns * rows; i++)
        {
            var (row, column) = Math.DivRem(i, columns);
            var (place, color) = (Shape.Box(column * width, row * height, width, height), design.GetPixel(column, row));
            paint.Color = subject is null ? color.Tint(0.5f) : color.Shade(0.2f);
            canvas.DrawRect(place, paint);
            paint.Color = color.Tint(hand.NextSingle() * 0.16f);
            canvas.DrawRoundRect(place.Grow(-0.4f - (hand.NextSingle() * 0.4f)), 1.5f, 1.5f, paint);
        }
    }
}
