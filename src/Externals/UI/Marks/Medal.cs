/*
 * Draws a ranking number in the middle of its rectangle, over a metal disc for places 1 to 3 and
 * bare otherwise. The disc has a fixed size, whatever the rectangle measures.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The place in a ranking: lemon, silver and terracotta for the first three, a plain number for all others.</summary>
public sealed class Medal : Graphic
{
    private const float Radius = 18;
    private static readonly SKColor Silver = SKColor.Parse("#C4D3DB"), Clay = SKColor.Parse("#E8946B");
    private int place = 1;
    private SKColor ink = Theme.Ink;

    public int Place { get => place; set => ChangeContent(ref place, value); }

    /// <summary>Of the number.</summary>
    public SKColor Ink { get => ink; set => ChangeContent(ref ink, value); }

    protected override object? Likeness => (place, ink);

    protected override float Overhang => 8;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float x = size.Width / 2, y = size.Height / 2;
        // True for the first three places, not just for the winner. Zero and negative places fall
        // outside and get the plain number.
        bool isFirst = place is >= 1 and <= 3;
        if (isFirst)
        {
            // The last case can only be 3, as the condition above lets nothing else through.
            var metal = place switch { 1 => Theme.Lemon, 2 => Silver, _ => Clay };
            using var disc = Shape.Circle(x, y, Radius);
            canvas.Drop(disc, 3, 2.5f, Theme.Shadow.Alpha(0.30f));
            canvas.Fill(disc, metal.Tint(0.35f), metal);
            canvas.Rim(disc, 2, SKColors.White, metal.Shade(0.35f));
        }
        // The colour set through Ink counts only without a disc; on metal the number keeps the
        // theme's ink.
        canvas.Write(place.ToString(), x, y, Theme.Round(20, isFirst ? Theme.Ink : ink), max: size.Width);
    }
}
