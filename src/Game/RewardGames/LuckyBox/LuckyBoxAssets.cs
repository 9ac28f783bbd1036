/*
 * Draws the lucky box pots as vector pictures, a lid and a body for each tier. Tiers holds them in
 * tier order, and Of clamps its index, so tier 9 yields the last pot, at index 6. Pot draws the
 * shape that the pots share and lets an ornament callback paint on the glaze. The helpers below it
 * return the pen they were given, so that ornaments can be nested and chained.
 */
using Engine;
using Externals;
using SkiaSharp;
using static System.FormattableString;

namespace Game;

/// <summary>The pot of one tier. Its two parts lie on the same sheet.</summary>
public sealed record BoxTierAssets(Thing Lid, Thing BottomPart)
{
    /// <summary>
    /// Built at the first reading and kept. The body is put first, so that the lid lies over its
    /// neck.
    /// </summary>
    public Thing Closed => field ??= new(pen => pen.Put(BottomPart, 32, 32, 64).Put(Lid, 32, 32, 64));
}

/// <summary>Seven pots, from the potter's plainest to one of gold.</summary>
public static class LuckyBoxAssets
{
    /// <summary>
    /// These must stand above Tiers: static fields are set in the order of the text, and Tiers
    /// reads these colours while it is built.
    /// </summary>
    private static readonly SKColor
        Clay = SKColor.Parse("#D9814F"), Black = SKColor.Parse("#3A2A2A"), White = SKColor.Parse("#FFFBF2"), Gold = Theme.Lemon;

    private static readonly BoxTierAssets[] Tiers =
    [
        Pot(Clay, Clay.Tint(0.25f), hasHandles: false, static pen => Wave(pen, 40, White).Line("M12.5 47 Q32 50 51.5 47", 1, White)),
        Pot(Theme.Terracotta, Black, hasHandles: false, static pen => Each(Band(pen, Black), 13.2f, 7.7f, 5,
            x => pen.Line(Invariant($"M{x} 45.5 v-7.4 h5.6 v5 h-3 v-2.4 M{x} 45.5 h7"), 1, Clay.Tint(0.3f)))),
        Pot(White, Theme.Aegean, hasHandles: true, static pen => Each(Wave(pen, 50.5f, Theme.Aegean), 18, 14, 3,
            x => pen.Put(Emblems.Anchor, x, 39.5f, 13))),
        Pot(Theme.Sea, White, hasHandles: true, static pen => Each(Wave(Wave(pen, 31.5f, White), 51.5f, White), 18.5f, 13.5f, 3, x => pen
            .Flat(Invariant($"M{x - 6} 41.5 q4 -5.4 9 -.8 l3 -2.6 v6.8 l-3 -2.6 q-5 4.6 -9 -.8 Z"), Gold)
            .Disc(x - 3.2f, 40.9f, 0.7f, Theme.Ink))),
        Pot(Theme.Aegean, Gold, hasHandles: true, static pen => pen.Rays(32, 42, 10, 5, 8, Gold).Both(static half => half
            .Rays(17, 38, 4, 1.6f, 4, White).Rays(20.5f, 49, 3, 1.2f, 4, White).Dots(0.9f, Gold, 23, 33, 14, 45, 27, 54))),
        Pot(Theme.Bloom, Gold, hasHandles: true, static pen => Each(Pearls(Pearls(pen, 32), 52), 18, 14, 3, x => pen
            .Around(8, petal => petal.Oval(x, 38.4f, 1.1f, 2.3f, White), x, 42).Disc(x, 42, 1.5f, Gold)), knob: White),
        Pot(Gold, Theme.LemonDeep, hasHandles: true, static pen => Pearls(Pearls(Band(pen, Theme.Aegean), 32), 52)
            .Rays(32, 42, 8.6f, 6, 12, White).Flat("M32 36.6 L36.6 42 L32 47.4 L27.4 42 Z", Theme.Bloom)
            .Both(static half => half.Flat("M17.5 38 L21 42 L17.5 46 L14 42 Z", Theme.Sea.Tint(0.3f))), knob: Theme.Bloom),
    ];

    /// <summary>A tier that only the server knows gets the best.</summary>
    public static BoxTierAssets Of(int tier) => Tiers[Math.Clamp(tier, 0, Tiers.Length - 1)];

    /// <summary>
    /// Lid and body use the same coordinates around x = 32, so they fit when both are put at the
    /// same spot. Without a knob colour the knob takes the trim's.
    /// </summary>
    private static BoxTierAssets Pot(SKColor glaze, SKColor trim, bool hasHandles, Action<ThingPen> ornament, SKColor? knob = null) => new(
        Thing.Sunlit(pen => pen
            .Box(30, 9, 4, 6, trim, 1).Disc(32, 8, 3.8f, knob ?? trim)
            .Flat("M17 20 C19 14 26 12.4 32 12.4 C38 12.4 45 14 47 20 Z", glaze).Box(15, 18.6f, 34, 3.2f, trim, 1.6f)),
        Thing.Sunlit(pen =>
        {
            // Drawn before the belly, so that the glaze covers the inner ends of the handles.
            if (hasHandles) pen.Both(half => half.Line("M17 29.5 C4 24 1 38 11 42", 2.8f, trim));
            pen.Flat("M21 23 H43 C43 28.5 54.5 30 54.5 41.5 C54.5 51 47 56 42 59 H22 C17 56 9.5 51 9.5 41.5 C9.5 30 21 28.5 21 23 Z",
                glaze);
            ornament(pen);
            // Neck and foot come after the ornament and hide the raw edges of the belly at y 23
            // and 59.
            pen.Box(20, 57.6f, 24, 3.6f, trim, 1.6f).Box(17, 21.4f, 30, 3.6f, trim, 1.8f);
            pen.Line("M15.4 34 Q17.4 31.4 21 29.4", 1.3f, SKColors.White.Alpha(0.55f));
        }));

    /// <summary>
    /// The curved sides follow the belly: the right one reaches (53.3 + 2 * 55.7 + 53.3) / 4 =
    /// 54.5, the belly's own widest x.
    /// </summary>
    private static ThingPen Band(ThingPen pen, SKColor color) =>
        pen.Flat("M10.7 36 H53.3 Q55.7 41.8 53.3 47.6 H10.7 Q8.3 41.8 10.7 36 Z", color);

    /// <summary>
    /// Each t mirrors the curve before it, so crests and troughs alternate. Invariant keeps the
    /// decimal point: in some cultures 50.5 would become 50,5, which a path reads as two numbers.
    /// </summary>
    private static ThingPen Wave(ThingPen pen, float y, SKColor color) =>
        pen.Line(Invariant($"M17 {y} q2.5 -2.8 5 0 t5 0 t5 0 t5 0 t5 0 t5 0"), 1.5f, color);

    /// <summary>
    /// Nine pearls from x = 18 to 18 + 8 * 3.5 = 46, so the row is centred on 32.
    /// </summary>
    private static ThingPen Pearls(ThingPen pen, float y) => Each(pen, 18, 3.5f, 9, x => pen.Disc(x, y, 1.1f, White));

    private static ThingPen Each(ThingPen pen, float first, float step, int count, Action<float> at)
    {
        for (int i = 0; i < count; i++) at(first + (i * step));
        return pen;
    }
}
