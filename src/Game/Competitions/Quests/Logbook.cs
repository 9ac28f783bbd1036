/*
 * Paints the background of the quest screen: a cover with paper pages on it, and separate slips
 * for laying on top. Paint chooses by the shape of the window between an open double page and a
 * single one. In both cases the leaves are drawn from the lowest to the topmost, each a little
 * smaller and lighter than the one below, so their edges look like a stack.
 */
using Engine;
using Externals;
using SkiaSharp;
using static System.FormattableString;

namespace Game;

/// <summary>The open book in which the quests are written.</summary>
internal static class Logbook
{
    public static readonly SKColor Paper = SKColor.Parse("#FBF0D9");

    private const float Cover = 12;

    public static void Paint(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2, foot = size.Height - Cover - 4;
        using var cover = Shape.Round(SKRect.Create(size), Theme.PanelRadius);
        canvas.Drop(cover, 4, 5, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(cover, Theme.SeaDeep.Tint(0.08f), Theme.SeaDeep.Shade(0.25f));
        // At a height of 400 the limit is 600: a width of 599 gets a single page, 600 gets two.
        if (size.Width < size.Height * 1.5f)
        {
            PaintSinglePage(canvas, size);
            return;
        }
        foreach (int side in (int[])[-1, 1])
        {
            // For a width of 600 the middle is 300 and the top leaves end at 18 and 582. The
            // lowest leaf reaches 6 further, to 12 and 588, which leaves exactly Cover on each
            // side.
            float edge = middle + (side * (middle - Cover - 6));
            // Counts down because later fills cover earlier ones; the other way round the darkest
            // leaf would hide the rest.
            for (int leaf = 2; leaf >= 0; leaf--)
            {
                using var page = Page(middle, edge + (side * leaf * 3), side, top: Cover + leaf, foot + (leaf * 2.5f));
                canvas.Fill(page, Paper.Mix(Paints.Tan, leaf * 0.2f));
                // The shadow along the spine belongs on the top leaf only. It fades out over 46
                // units, and Clamp keeps the rest of the page at the transparent end colour.
                if (leaf > 0) continue;
                using var gutter = SKShader.CreateLinearGradient(
                    new(middle, 0), new(middle + (side * 46), 0), [Paints.Brown.Alpha(side > 0 ? 0.34f : 0.2f), Paints.Brown.Alpha(0)],
                    SKShaderTileMode.Clamp);
                canvas.Fill(page, gutter);
            }
        }
        // A ribbon 14 wide, drawn last to lie over both pages; it hangs 14 below the book and ends
        // in a notch. Invariant keeps a decimal point in the path, where a culture with decimal
        // commas would spoil the numbers.
        canvas.Lit(Invariant($"M{middle - 7} 6 h14 V{size.Height + 14} l-7 -8 l-7 8 Z"), Theme.Terracotta, middle);
    }

    /// <summary>A slip of lighter paper, laid into the book.</summary>
    public static void PaintSlip(SKCanvas canvas, SKSize size)
    {
        using var slip = Shape.Round(SKRect.Create(size), 16);
        canvas.Drop(slip, 2, 3, Paints.Brown.Alpha(0.3f));
        canvas.Fill(slip, Theme.Plaster);
    }

    /// <summary>In a tall window the other page is folded back.</summary>
    private static void PaintSinglePage(SKCanvas canvas, SKSize size)
    {
        for (int leaf = 2; leaf >= 0; leaf--)
        {
            // All leaves share the upper left corner and grow to the right and downwards. The
            // lowest ends 12 from the right edge and 13 from the bottom, still on the cover.
            using var page = Shape.Round(new(Cover + 2, Cover, size.Width - Cover - 6 + (leaf * 3), size.Height - Cover - 6 + (leaf * 2.5f)), 14);
            canvas.Fill(page, Paper.Mix(Paints.Tan, leaf * 0.2f));
        }
    }

    /// <summary>It rises out of the spine, as the leaves of a thick book do.</summary>
    private static SKPath Page(float spine, float edge, int side, float top, float foot) => Shape.Svg(Invariant($"""
        M{spine} {top + 8} Q{spine + (side * 30)} {top - 4} {spine + (side * 130)} {top - 2} L{edge - (side * 14)} {top}
        Q{edge} {top} {edge} {top + 14} V{foot - 14} Q{edge} {foot} {edge - (side * 14)} {foot} L{spine + (side * 130)} {foot - 2}
        Q{spine + (side * 30)} {foot - 4} {spine} {foot + 6} Z
        """));
}
