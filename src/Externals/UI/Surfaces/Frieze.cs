using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The lozenges of the board, painted along a wall. It is 14 high.</summary>
public sealed class Frieze : Graphic
{
    private const float Step = 20;

    protected override object? Likeness => true;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.Clear(Theme.SeaDeep);
        float middle = size.Height / 2;
        using var lozenges = Shape.Build(path =>
        {
            // Counted from the middle, so that both ends look alike.
            float start = (size.Width / 2) - (MathF.Ceiling(size.Width / 2 / Step) * Step);
            for (float x = start; x < size.Width + Step; x += Step)
                path.AddPoly([new(x - 7.5f, middle), new(x, middle - 4), new(x + 7.5f, middle), new(x, middle + 4)], true);
        });
        canvas.Fill(lozenges, Theme.Plaster);
    }
}
