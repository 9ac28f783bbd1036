using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Places won or lost since yesterday; nothing when there are none.</summary>
public sealed class RankChange : Graphic
{
    private int places;
    private SKColor? ink;

    /// <summary>Lost when negative.</summary>
    public int Places { get => places; set => ChangeContent(ref places, value); }

    /// <summary>On colours; otherwise leaf for what was won, terracotta for what was lost.</summary>
    public SKColor? Ink { get => ink; set => ChangeContent(ref ink, value); }

    protected override object? Likeness => (places, ink);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (places == 0) return;
        float up = places > 0 ? -1 : 1, x = size.Width / 2, y = size.Height / 2;
        var color = ink ?? (places > 0 ? Theme.LeafDeep : Theme.TerracottaDeep);
        using var arrow = Shape.Polygon(new(x - 14, y - (4 * up)), new(x - 4, y - (4 * up)), new(x - 9, y + (4 * up)));
        canvas.Fill(arrow, color);
        canvas.Line(arrow, 2, color);
        canvas.Write(Math.Abs(places).ToString(), x + 2, y, Theme.Strong(16, color), SKTextAlign.Left, 22);
    }
}
