/*
 * Paints a bar divided between the own and the rival club. Paint turns the share into a border,
 * fills the whole bar in the right colour, fills it again in the left one clipped at the border,
 * and then adds three marks and a knot.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The tug of war between two clubs. Its two ends fall only to a knockout.</summary>
public sealed class ClashScoreBar : Graphic
{
    private const float End = 15;

    private float share = 0.5f;
    private bool isKnockout;

    /// <summary>Of the own club, from 0 to 1.</summary>
    public float Share { get => share; set => Change(ref share, Math.Clamp(value, 0, 1)); }

    public bool IsKnockout { get => isKnockout; set => Change(ref isKnockout, value); }

    protected override bool IsCached => false;

    /// <summary>
    /// Room for the knot, which stands out 3 above and below the bar, and for its outline.
    /// </summary>
    protected override float Overhang => 4;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        // At a width of 230, a share of 0.25 gives 15 + 200 * 0.25 = 65, and a share of 0 still
        // leaves 15. In a knockout the ends are not held back, so 0 gives 0 and 1 gives 230.
        float own = isKnockout ? share * size.Width : End + ((size.Width - (2 * End)) * share), middle = size.Height / 2;
        var (left, right, edge) =
            Reading.IsFromRight ? (ClashThings.Rival, ClashThings.Own, size.Width - own) : (ClashThings.Own, ClashThings.Rival, own);
        using var bar = Shape.Round(SKRect.Create(size), middle);
        canvas.Fill(bar, right.Tint(0.15f), right.Shade(0.12f));
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, edge, size.Height), antialias: true);
        canvas.Fill(bar, left.Tint(0.15f), left.Shade(0.12f));
        canvas.Restore();
        using var mark = ShapeLayers.Pen(2, SKColors.White.Alpha(0.65f));
        foreach (float x in (ReadOnlySpan<float>)[End, size.Width / 2, size.Width - End]) canvas.DrawLine(x, 3, x, size.Height - 3, mark);
        // When one colour fills the bar there is no border for a knot to mark.
        if (edge <= 0 || edge >= size.Width) return;
        using var knot = Shape.Round(Shape.Box(edge - 4, -3, 8, size.Height + 6), 4);
        canvas.Fill(knot, SKColors.White);
        canvas.Line(knot, 1, Theme.Shadow.Alpha(0.35f));
    }
}
