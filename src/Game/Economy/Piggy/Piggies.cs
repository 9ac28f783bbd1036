/*
 * Draws the pigs shown in the piggy dialogs, buttons and adverts. Every pig field calls Glazed
 * with a glaze, a paint, a flank motif and a drawing for the slot. Glazed makes the body they
 * share in shape and lays the slot's drawing over it. The motif methods have the signature Glazed
 * expects and draw round (32, 32), so they can be swapped freely.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>One pig of pottery, in seven glazes.</summary>
public static class Piggies
{
    /// <summary>
    /// Static fields are set in the order of the text, so these colours must stay above the pigs.
    /// Moved below, they would still be transparent defaults when Glazed reads them.
    /// </summary>
    private static readonly SKColor Cream = SKColor.Parse("#FFF3DC"), Ice = SKColor.Parse("#BFE9F5"), Night = SKColor.Parse("#27405E");

    public static readonly Thing Plain =
        Glazed(Theme.Terracotta.Tint(0.12f), Cream, Rosette, static pen => pen.Put(Things.Coin, 36, 11, 15));

    /// <summary>
    /// The coins overlap and are drawn in this order, so the last one, at (37.5, 14.5), lies in
    /// front.
    /// </summary>
    public static readonly Thing Full = Glazed(Theme.Terracotta.Tint(0.12f), Cream, Rosette, static pen => pen
        .Put(Things.Coin, 37, 7, 12).Put(Things.Coin, 31, 13, 13).Put(Things.Coin, 44, 14, 13).Put(Things.Coin, 37.5f, 14.5f, 14));

    public static readonly Thing Golden = Glazed(Theme.Lemon, Theme.LemonDeep, Rosette, static pen => pen.Put(Things.Coin, 36, 11, 15));

    /// <summary>
    /// Gem is drawn twice: on the flank in the paint colour, and in the slot in a lighter role of
    /// its own, with Theme.Sea.
    /// </summary>
    public static readonly Thing Diamond =
        Glazed(Ice, Theme.SeaDeep, Gem, static pen => pen.Small(36, 11, 0.8f, small => Gem(small, Theme.Sea)));

    public static readonly Thing Royal =
        Glazed(Theme.Aegean.Tint(0.18f), Theme.Lemon, Rosette, static pen => pen.Put(Things.Crown, 36, 11, 20));

    public static readonly Thing Elite = Glazed(Night, Theme.Lemon, Star, static pen => pen.Star(36, 10, 9, 4.6f, Theme.Lemon));

    public static readonly Thing Secret = Glazed(Theme.Bloom.Tint(0.15f), Cream, Riddle, static pen => pen.Put(Things.Key, 37, 11, 20));

    /// <param name="motif">Painted on its flank, round the middle of a sheet.</param>
    /// <param name="top">What stands in its slot.</param>
    private static Thing Glazed(SKColor glaze, SKColor paint, Action<ThingPen, SKColor> motif, Action<ThingPen> top)
    {
        // Later calls cover earlier ones, so their order is the depth: tail, far legs and far ear
        // come before the big oval of the belly, and snout, near ear and eye after it. The motif
        // has to follow the belly too, or the glaze would hide it.
        var body = Thing.Sunlit(pen => pen
            .Line("M56 33 C61 34 63 28 60 26.5 C57.5 25.5 56.5 29 59.5 30", 2, glaze.Shade(0.2f))
            .Box(25, 48, 8, 10.5f, glaze.Shade(0.3f), 3).Box(46, 46, 7, 12.5f, glaze.Shade(0.3f), 3)
            .Flat("M14 27 C10.5 22 10.5 17 12 14.5 C16 15 21 18.5 22 22 Z", glaze.Shade(0.25f))
            .Box(17, 46, 9, 14, glaze, 3.5f).Box(39, 46, 9, 14, glaze, 3.5f)
            .Line("M19 57.4 H24 M41 57.4 H46", 1.2f, paint)
            .Oval(33, 36.5f, 24.5f, 18.5f, glaze)
            .Line("M15.5 46.5 C24 54 42 54.5 52 45", 0.9f, paint)
            .Dots(0.8f, paint, 20, 46.6f, 24.5f, 48.5f, 29.2f, 49.5f, 34, 49.8f, 38.8f, 49.3f, 43.4f, 47.9f, 47.6f, 45.6f)
            .Small(40, 35, 0.95f, flank => motif(flank, paint))
            .Box(4.5f, 31, 11, 12.5f, glaze, 4).Oval(6.5f, 37.2f, 3.8f, 6.3f, glaze.Tint(0.35f))
            .Oval(5.2f, 37.2f, 0.7f, 1.5f, glaze.Shade(0.6f)).Oval(8, 37.2f, 0.7f, 1.5f, glaze.Shade(0.6f))
            .Flat("M20 24 C18 19 19 14.5 21 12.5 C25.5 14 29 18 29.5 22 Z", glaze)
            .Flat("M22.3 22 C21.3 19 21.5 17 22.2 15.6 C24.5 17 26.3 19 26.8 21.3 Z", glaze.Shade(0.3f))
            .Disc(22.5f, 37.5f, 3, Theme.Bloom.Alpha(0.3f))
            .Disc(18, 31.5f, 2.9f, SKColors.White).Disc(17.6f, 31.7f, 2, Theme.Ink).Disc(17, 30.9f, 0.7f, SKColors.White)
            .Line("M13 41.5 C14.5 43 17 42.8 18.4 41", 0.8f, glaze.Shade(0.6f))
            .Line("M31.5 21 C35 20.4 39 20.9 42 22", 1.8f, glaze.Shade(0.65f))
            .Line("M12.6 28.5 C13.6 26.8 15 25.4 16.8 24.3", 1.1f, SKColors.White.Alpha(0.55f)));
        // The body is put at the middle in size 64, so its coordinates and those of the slot's
        // drawing line up. The slot's drawing goes on last and is not hidden by the pig.
        return new Thing(pen => top(pen.Put(body, 32, 32, 64)));
    }

    /// <summary>
    /// One oval, six units above the middle, is repeated eight times round it; the dot comes last
    /// and covers the inner ends.
    /// </summary>
    private static void Rosette(ThingPen pen, SKColor paint) =>
        pen.Around(8, petal => petal.Oval(32, 26, 1.7f, 3.4f, paint)).Disc(32, 32, 1.7f, paint);

    private static void Star(ThingPen pen, SKColor paint) => pen.Ring(32, 32, 9, 0.8f, paint).Rays(32, 32, 7.4f, 3.4f, 8, paint);

    /// <summary>
    /// The paint colours only the stone. The facet lines are white whatever the glaze, so they must
    /// follow the filled shape.
    /// </summary>
    private static void Gem(ThingPen pen, SKColor paint) => pen
        .Flat("M26.5 25 H37.5 L42 30.5 L32 41 L22 30.5 Z", paint)
        .Line("M23 30.5 H41 M27.5 30.5 L32 39.5 L36.5 30.5 L32 25.6 Z", 0.7f, SKColors.White.Alpha(0.8f));

    /// <summary>
    /// The hook ends at y 35 and the dot's upper edge is at 40 - 1.7 = 38.3, which leaves the gap
    /// of a question mark.
    /// </summary>
    private static void Riddle(ThingPen pen, SKColor paint) =>
        pen.Line("M27.5 27.5 C27.5 21.5 37 21.5 37 27.5 C37 31 32 31 32 35", 2.8f, paint).Disc(32, 40, 1.7f, paint);
}
