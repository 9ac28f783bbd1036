using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>What rewards are made of, beside coins and charges.</summary>
public static partial class Things
{
    private static readonly SKColor Reed = SKColor.Parse("#E5BC6E"), Sand = SKColor.Parse("#EED9A6");

    /// <summary>The plainest giftbox.</summary>
    public static readonly Thing Basket = new(pen =>
    {
        pen.Line("M14 31 C12 -2 52 -2 50 31", 4, Reed.Shade(0.3f));
        pen.Part("M12 30 C14 19 24 19 32 21 C40 19 50 19 52 30 Z", Paper);
        pen.Part("M32 23 C20 26 18 13 25 14 Q30 16 32 21 Q34 16 39 14 C46 13 44 26 32 23 Z", Theme.Leaf);
        pen.Part("M8 32 H56 L51 55 Q50 59 46 59 H18 Q14 59 13 55 Z", Reed);
        pen.Line("M12 41 H52 M14 50 H50 M20 35 L22.5 57 M32 35 V57 M44 35 L41.5 57", 1.8f, Reed.Shade(0.5f));
        pen.Part("M8 27 H56 A4 4 0 0 1 56 35 H8 A4 4 0 0 1 8 27 Z", Reed.Tint(0.25f));
    });

    /// <summary>The better one, of olive wood.</summary>
    public static readonly Thing Casket = new(pen =>
    {
        pen.Part("M10 53 H18 V59 H10 Z M46 53 H54 V59 H46 Z", Wood.Shade(0.45f));
        pen.Part("M7 30 H57 V52 Q57 55 54 55 H10 Q7 55 7 52 Z", Wood);
        pen.Part("M14 12 H50 Q52 12 53 14 L59 27 Q60 31 56 31 H8 Q4 31 5 27 L11 14 Q12 12 14 12 Z", Wood.Tint(0.22f));
        pen.Line("M12 44 Q18 40 23 44 M41 47 Q47 43 52 46 M14 22 Q19 19 23 21 M42 19 Q47 22 51 21", 1.3f, Wood.Shade(0.4f));
        pen.Part("M7 31 H57 V35 H7 Z M27 12 H37 V55 H27 Z", Theme.Aegean);
        pen.Part("M32 24 L40 33 L32 42 L24 33 Z", Glass);
    });

    /// <summary>The best, inlaid with pearl.</summary>
    public static readonly Thing PearlChest = new(pen =>
    {
        pen.Part("M4 31 V24 C4 12 12 6 24 6 H40 C52 6 60 12 60 24 V31 V55 Q60 59 56 59 H8 Q4 59 4 55 Z", Theme.Lemon);
        pen.Part("M8.5 28 V24 C8.5 15 14 10.5 24 10.5 H40 C50 10.5 55.5 15 55.5 24 V28 Z M8.5 35 H55.5 V54.5 H8.5 Z", Theme.Bloom);
        pen.Part("M19 14 L23 20 L19 26 L15 20 Z M32 12 L36 18 L32 24 L28 18 Z M45 14 L49 20 L45 26 L41 20 Z", SKColors.White);
        pen.Part("M17 38 L22 45 L17 52 L12 45 Z M47 38 L52 45 L47 52 L42 45 Z", SKColors.White);
        pen.Part("M25 27 H39 V39 C39 43 36 46 32 47.5 C28 46 25 43 25 39 Z", Theme.LemonDeep);
        pen.Part("M32 31 A4.6 4.6 0 1 1 31.99 31 Z", SKColors.White);
    });

    /// <summary>A mosaic, half freed from the sand.</summary>
    public static readonly Thing ScratchCard = Mosaic(Theme.Sea, SKColors.White);

    public static readonly Thing GoldenScratchCard = Mosaic(Theme.Bloom, Theme.Lemon);

    /// <summary>A card that stands for any other.</summary>
    public static readonly Thing WildCard = new(pen =>
    {
        pen.Part("M16 4 H48 Q53 4 53 9 V55 Q53 60 48 60 H16 Q11 60 11 55 V9 Q11 4 16 4 Z", Theme.Lemon);
        pen.Flat("M15 8 H32 V32 H15 Z", Theme.Sea);
        pen.Flat("M32 8 H49 V32 H32 Z", Theme.Bloom.Shade(0.1f));
        pen.Flat("M15 32 H32 V56 H15 Z", Theme.Leaf);
        pen.Flat("M32 32 H49 V56 H32 Z", Theme.Aegean);
        pen.Star(32, 32, 16, 8, SKColors.White);
    });

    public static readonly Thing Die = new(pen =>
    {
        pen.Part("M19 11 H45 Q56 11 56 22 V48 Q56 59 45 59 H19 Q8 59 8 48 V22 Q8 11 19 11 Z", Theme.Well.Tint(-0.15f));
        pen.Flat("M19 6 H45 Q56 6 56 17 V43 Q56 54 45 54 H19 Q8 54 8 43 V17 Q8 6 19 6 Z", SKColors.White);
        pen.Line("M20 18 H20.1 M44 18 H44.1 M32 30 H32.1 M20 42 H20.1 M44 42 H44.1", 9, Theme.Aegean);
    });

    /// <summary>Stands in for what nobody knows yet.</summary>
    public static readonly Thing Mystery = new(pen =>
    {
        pen.Part("M10 28 A22 22 0 0 1 54 28 V55 Q54 59 50 59 H14 Q10 59 10 55 Z", Theme.Aegean);
        pen.Line("M24 26 C24 15 41 15 40 26 C39 32 32 32 32 39 M32 49 V49.1", 5.5f, SKColors.White);
    });

    public static readonly Thing MagnifyingGlass = new(pen =>
    {
        // It lies on other things, and some of them are as dark as its handle.
        pen.Line("M40 40 L55 55", 17, SKColors.White);
        pen.Line("M40 40 L55 55", 11, Theme.SeaDeep);
        pen.Part("M27 3 A24 24 0 1 1 26.99 3 Z", Theme.Sea, edge: 27);
        pen.Part("M27 10 A17 17 0 1 1 26.99 10 Z", SKColors.White, edge: 27);
    });

    /// <summary>From the plainest to the best.</summary>
    public static IReadOnlyList<Thing> Giftboxes => [Basket, Casket, PearlChest];

    private static Thing Mosaic(SKColor tiles, SKColor frame) => new(pen =>
    {
        pen.Part("M8 10 H56 Q61 10 61 15 V49 Q61 54 56 54 H8 Q3 54 3 49 V15 Q3 10 8 10 Z", frame);
        pen.Part("M7 14 H57 V50 H7 Z", tiles);
        pen.Line("M15 14 V50 M23 14 V50 M31 14 V50 M39 14 V50 M7 23 H57 M7 32 H57 M7 41 H57", 0.9f, SKColors.White.Alpha(0.5f));
        pen.Star(25, 30, 13, 6.6f, Theme.Lemon);
        pen.Flat("M57 14 V50 H19 Q22 45 29 45 Q28 39 37 37 Q35 30 43 27 Q41 19 48 14 Z", Sand);
        pen.Line("M49 27 H49.1 M44 38 H44.1 M52 43 H52.1 M36 46 H36.1", 2, Sand.Shade(0.4f));
    });
}
