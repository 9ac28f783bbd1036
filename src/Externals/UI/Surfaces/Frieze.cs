using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The lozenges of the board, painted along a wall. It is 14 high.</summary>
public sealed class Frieze : Graphic
{
    public const float Height = 14;

    private const float Step = 20;

    protected override object? Likeness => true;

    public static void Paint(SKCanvas canvas, float width)
    {
        using var band = Shape.Rectangle(SKRect.Create(width, Height));
        canvas.Fill(band, Theme.SeaDeep);
        using var lozenges = Shape.Build(path =>
        {
            // Counted from the middle, so that both ends look alike.
            const float y = Height / 2;
            float start = (width / 2) - (MathF.Ceiling(width / 2 / Step) * Step);
            for (float x = start; x < width + Step; x += Step)
                path.AddPoly([new(x - 7.5f, y), new(x, y - 4), new(x + 7.5f, y), new(x, y + 4)], true);
        });
        canvas.Save();
        canvas.ClipPath(band);
        canvas.Fill(lozenges, Theme.Plaster);
        canvas.Restore();
    }

    protected override void Paint(SKCanvas canvas, SKSize size) => Paint(canvas, size.Width);
}
