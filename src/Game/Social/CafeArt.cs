/*
 * Draws the café from vector shapes: chair, cup and table as small Things, the sign of two cups,
 * and the terrace that puts them together. Terrace lays a painted layer over a view of the
 * harbour. PaintTerrace works from back to front, with floor, wall, shade, chairs, table and then
 * the awning, since each covers part of what came before. Its measures are hundredths of the
 * height, so the group keeps its proportions on any panel.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The café at the harbour, where friends meet.</summary>
public static class CafeArt
{
    /// <summary>
    /// These stand before the drawings that use them, for static fields are set in the order of the
    /// text; further down, they could be read while still empty.
    /// </summary>
    private static readonly SKColor Rush = SKColor.Parse("#E8C27A"), Marble = SKColor.Parse("#EDF4F6"), Wood = SKColor.Parse("#C58A48");

    /// <summary>Seen from the side, facing right.</summary>
    private static readonly Thing Chair = new(static pen => pen
        .Line("M17 6 L20 38 L18 62 M44 38 L46 62 M20 51 H45", 3.4f, Theme.Aegean)
        .Line("M17.6 12 L11.5 13 M18.6 23 L12.5 24 M11 8 L14 37 L12 59 M38 38 L39.5 59", 2.6f, Theme.Aegean.Shade(0.3f))
        .Part("M14 34 H45 Q48 34 48 37 Q48 40 45 40 H14 Q11 40 11 37 Q11 34 14 34 Z", Rush));

    private static readonly Thing Cup = new(static pen => pen
        .Ring(50, 36, 7.5f, 4, SKColors.White.Shade(0.25f))
        .Part("M12 22 H48 V36 Q48 54 30 54 Q12 54 12 36 Z", SKColors.White, 30)
        .Flat("M12 27 H48 V32 H12 Z", Theme.Sea)
        .Part("M4 53 H56 Q54 60 46 60 H14 Q6 60 4 53 Z", Marble, 30));

    /// <summary>
    /// The cups are the Thing above, put in twice at a small size, so a change to Cup shows on the
    /// table too. Cup must stay declared before this field.
    /// </summary>
    private static readonly Thing RoundTable = new(static pen => pen
        .Line("M32 26 V50 M32 48 Q24 52 21 62 M32 48 Q40 52 43 62", 2.8f, Theme.Ink)
        .Part("M7 21 H57 Q60 21 60 23.5 Q60 26.5 57 26.5 H7 Q4 26.5 4 23.5 Q4 21 7 21 Z", Theme.Terracotta)
        .Part("M21 17 H43 V21 H21 Z", Wood).Flat("M21 18.7 H43 V19.3 H21 Z", Wood.Shade(0.4f))
        .Box(27, 13.2f, 3.8f, 3.8f, SKColors.White, 0.8f).Box(33, 13.2f, 3.8f, 3.8f, SKColors.White, 0.8f)
        .Dots(0.5f, Theme.Aegean, 28.9f, 15.1f, 34, 14.2f, 35.8f, 16)
        .Put(Cup, 13, 16, 11.5f).Put(Cup, 51.5f, 16, 11.5f));

    /// <summary>Two who talk: the sign of friends.</summary>
    public static readonly Thing TwoCups = new(static pen => pen
        .Part("M12 3 H30 Q37 3 37 10 V14 Q37 21 30 21 H22 L15 27 V21 H12 Q5 21 5 14 V10 Q5 3 12 3 Z", Theme.Sea, 21)
        .Dots(2, SKColors.White, 14, 12, 21, 12, 28, 12)
        .Part("M49 27 C37 19 41 9 46 10 Q48 10.5 49 13 Q50 10.5 52 10 C57 9 61 19 49 27 Z", Theme.Bloom, 49)
        .Ring(6.5f, 41, 4.5f, 2.6f, Theme.Terracotta).Ring(57.5f, 41, 4.5f, 2.6f, Theme.Lemon.Shade())
        .Part("M8 32 H31 V42 Q31 55 19.5 55 Q8 55 8 42 Z", Theme.Terracotta, 19.5f)
        .Part("M33 32 H56 V42 Q56 55 44.5 55 Q33 55 33 42 Z", Theme.Lemon, 44.5f)
        .Flat("M8 36 H31 V39 H8 Z M33 36 H56 V39 H33 Z", SKColors.White.Alpha(0.85f))
        .Part("M2 55 H62 Q61 61 54 61 H10 Q3 61 2 55 Z", Theme.SeaDeep));

    /// <summary>A table for two before the harbour. It fills its parent.</summary>
    public static ScreenObject Terrace() => new("Terrace")
    {
        Fill = new(0),
        Components = [new Harbour { Seen = Shape.Box(390, 206, 720, 440), Radius = Theme.PanelRadius, HasNearBoats = false }],
        Children = [new ScreenObject("Table") { Fill = new(0), Components = [new Painted { Draw = PaintTerrace }] }],
    };

    private static void PaintTerrace(SKCanvas canvas, SKSize size)
    {
        // All that follows is clipped to this frame, which lets the wall and the awning run past
        // the edges without showing there.
        using var frame = Shape.Round(SKRect.Create(size), Theme.PanelRadius);
        canvas.ClipPath(frame, antialias: true);
        // At a height of 200 a unit is 2, so the floor begins at 168 and the wall spans 144 to
        // 170. The width only moves the middle and stretches floor, wall and awning.
        float unit = size.Height / 100, middle = size.Width / 2;
        using var floor = Shape.Rectangle(new SKRect(0, 84 * unit, size.Width, size.Height));
        canvas.Fill(floor, Theme.Well.Tint(-0.12f), Theme.Well.Tint(0.4f));
        // It reaches one unit below the top of the floor, so no gap can show between them, and 20
        // past each side, so that its rounded ends are cut off.
        using var wall = Shape.Round(new SKRect(-20, 72 * unit, size.Width + 20, 85 * unit), 2 * unit);
        canvas.Drop(wall, 3, 3, Theme.Shadow.Alpha(0.25f));
        canvas.Fill(wall, SKColors.White, Theme.PlasterLow);
        using var shade = Shape.Oval(Shape.Box(middle - (52 * unit), 92 * unit, 104 * unit, 6 * unit));
        canvas.Fill(shade, Theme.Shadow.Alpha(0.13f));

        Chair.Paint(canvas, middle - (33 * unit), 73 * unit, 48 * unit, shadow: false);
        canvas.Save();
        // Mirrors about the middle, so the same call paints a second chair that faces the first:
        // with a middle of 200 and a unit of 2, x = 134 lands at 266. Restore must come before the
        // table, or all the rest would be mirrored as well.
        canvas.Scale(-1, 1, middle, 0);
        Chair.Paint(canvas, middle - (33 * unit), 73 * unit, 48 * unit, shadow: false);
        canvas.Restore();
        RoundTable.Paint(canvas, middle, 72 * unit, 52 * unit, shadow: false);
        PaintAwning(canvas, size.Width, unit);
        canvas.Hollow(frame, 2, 3, Theme.Shadow.Alpha(0.3f));
    }

    private static void PaintAwning(SKCanvas canvas, float width, float unit)
    {
        // An odd number, so that the first and the last stripe, 0 and 12, both have the colour of
        // the sea.
        const int Stripes = 13;
        float stripe = width / Stripes;
        // All the shadows come first and the flaps after them; in a single pass each shadow would
        // fall on the neighbour already painted.
        foreach (bool isShadow in (bool[])[true, false])
        {
            for (int i = 0; i < Stripes; i++)
            {
                // Each flap begins one stripe above the top edge, which hides its upper corners,
                // and hangs down to 12 units. The radius of half a stripe makes the lower end
                // round, and the extra 0.5 in width covers the seam to the next.
                using var flap = Shape.Round(Shape.Box(i * stripe, -stripe, stripe + 0.5f, stripe + (12 * unit)), stripe / 2);
                var color = i % 2 == 0 ? Theme.Sea : Theme.Plaster;
                if (isShadow) canvas.Drop(flap, 4, 3, Theme.Shadow.Alpha(0.25f));
                else canvas.Fill(flap, color.Shade(0.25f), color);
            }
        }
    }
}
