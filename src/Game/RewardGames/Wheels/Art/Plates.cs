using Externals;
using SkiaSharp;
using static Game.Paints;

namespace Game;

/// <summary>The potter's shelf: the free wheel in blue and white, and six gilded ones, each richer than the last.</summary>
public static class Plates
{
    /// <summary>An olive leaf that points to the left, pinned at its stalk.</summary>
    public static readonly Thing Pointer = new(static pen => pen
        .Line("M3 32 Q24 12 55 32 Q24 52 3 32 Z", 4, White)
        .Flat("M3 32 Q24 12 55 32 Z", Theme.Leaf.Tint(0.12f)).Flat("M3 32 Q24 52 55 32 Z", Theme.LeafDeep)
        .Line("M12 32 H52", 1, Lime.Tint(0.5f))
        .Disc(54, 32, 8, White).Disc(54, 32, 6, Gold).Disc(52.6f, 30.4f, 2, Cream));

    public static readonly Thing Seal = Thing.Sunlit(static pen => pen
        .Around(14, static scallop => scallop.Disc(32, 8, 7, White)).Disc(32, 32, 25, White)
        .Around(14, static scallop => scallop.Disc(32, 8.4f, 5.6f, Theme.Bloom)).Disc(32, 32, 25, Theme.Bloom));

    public static readonly Thing Bolt = new(static pen => pen.Part("M38 3 L12 36 H28 L24 61 L52 25 H35 Z", Theme.Lemon));

    public static readonly Thing Spark = new(static pen => pen.Disc(32, 32, 12, White.WithAlpha(90)).Rays(32, 32, 31, 5, 4, White));

    public static readonly Plate Free = new([Theme.Aegean, Theme.SeaDeep.Tint(0.1f)], Theme.Terracotta, Theme.Plaster, static pen => pen
        .Ring(32, 32, 30.7f, 0.35f, Theme.Aegean)
        .Around(24, static wave => wave
            .Flat("M28.6 5.6 Q29 2.2 32 2.2 Q34 2.2 34 3.8 Q32.2 3.2 32.2 4.4 Q32.4 5.6 35.6 5.7 Z", Theme.Aegean)))
    {
        Emblem = Things.Lemon,
    };

    private static readonly Plate[] Gilded =
    [
        new([Theme.SeaDeep, Teal.Shade(0.12f)], Theme.Bloom, Yellow, static pen => pen
            .Around(24, static dot =>
                dot.Disc(32, 3.2f, 1.3f, Theme.SeaDeep).Disc(32, 3.2f, 0.55f, Cream).Disc(35.75f, 3.45f, 0.45f, Clay)))
        {
            Emblem = Things.Coin, Splendour = 1,
        },
        new([Pine, Green.Shade(0.1f)], Theme.Bloom, Yellow, static pen => pen
            .Ring(32, 32, 28.8f, 0.3f, Pine)
            .Around(24, static twig => twig
                .Flat("M29 3.4 Q30.6 0.6 34 1.2 Q32.4 3.4 29 3.4 Z M29 3.4 Q31 6 34 5.2 Q32.4 3.2 29 3.4 Z", Pine)
                .Disc(34.8f, 3.3f, 0.6f, Wine)))
        {
            Emblem = Things.Amphora, Splendour = 2,
        },
        new([Theme.TerracottaDeep, Clay], Theme.Aegean, Cocoa, static pen => pen
            .Ring(32, 32, 31.1f, 0.8f, Yellow)
            .Around(30, static key => key.Line("M29.2 5 L29 1.9 H33.4 V3.9 H31.9 V3.1 M30.6 3.1 V5 H34.9", 0.55f, Yellow)))
        {
            Emblem = Things.Helmet, Splendour = 3,
        },
        new([Navy, Blue], Theme.Bloom, Gold, static pen => pen
            .Ring(32, 32, 28.8f, 3.6f, Navy)
            .Around(24, static pearl =>
                pearl.Disc(32, 3.2f, 1.35f, Ice).Disc(31.7f, 2.9f, 0.7f, White).Rays(35.75f, 3.45f, 1.4f, 0.5f, 4, Yellow)))
        {
            Emblem = Emblems.Oyster, Splendour = 4,
        },
        new([Rgb(0x4B2585), Purple], Magenta, Gold, static pen => pen
            .Around(24, static arch => arch.Flat("M28.7 6 Q28.7 1 32 1 Q35.3 1 35.3 6 Z", Yellow.Tint(0.4f)))
            .Around(12, static gems => Gem(gems, Magenta).Turned(15, static next => Gem(next, Teal))))
        {
            Emblem = Emblems.Diamond, Splendour = 5,
        },
        new([Coal, Wine], Theme.LemonDeep, Yellow, static pen => pen
            .Rays(32, 32, 31.2f, 26, 48, Theme.LemonDeep)
            .Around(12, static gems => Gem(gems.Disc(32, 3.4f, 2.7f, Cream), Red)
                .Turned(15, static next => next.Disc(32, 3.3f, 1.7f, Cream).Disc(32, 3.3f, 1.15f, Blue))))
        {
            Emblem = Things.Crown, Splendour = 6,
        },
    ];

    public static int PaidCount => Gilded.Length;

    public static Plate Paid(int tier) => Gilded[Math.Clamp(tier, 0, Gilded.Length - 1)];

    private static ThingPen Gem(ThingPen pen, SKColor color) =>
        pen.Flat("M32 1.4 L33.6 3.4 L32 5.4 L30.4 3.4 Z", color).Flat("M32 1.4 V3.4 H30.4 Z", color.Tint(0.55f));
}
