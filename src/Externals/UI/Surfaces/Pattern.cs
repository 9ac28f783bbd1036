using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>An ornament in one colour that covers whatever it is laid on.</summary>
/// <param name="Outline">Path data of an SVG file.</param>
/// <param name="Tile">The side of the square in which the outline is drawn, and after which it repeats.</param>
/// <param name="Line">The width of its lines; 0 fills the outline.</param>
public sealed record Pattern(string Outline, float Tile, float Line = 0)
{
    /// <summary>One tile lies in the middle of the area. Tiles reach beyond it: clip before.</summary>
    public void Paint(SKCanvas canvas, SKRect area, SKColor color, float scale = 1)
    {
        float step = Tile * scale;
        int columns = (int)MathF.Ceiling(area.Width / 2 / step), rows = (int)MathF.Ceiling(area.Height / 2 / step);
        using var tile = Shape.Svg(Outline);
        using var all = Shape.Build(path =>
        {
            for (int row = -rows; row <= rows; row++)
            {
                for (int column = -columns; column <= columns; column++)
                {
                    float x = area.MidX + (step * (column - 0.5f)), y = area.MidY + (step * (row - 0.5f));
                    path.AddPath(tile, SKMatrix.CreateScaleTranslation(scale, scale, x, y));
                }
            }
        });
        if (Line > 0) canvas.Line(all, Line * scale, color);
        else canvas.Fill(all, color);
    }
}
