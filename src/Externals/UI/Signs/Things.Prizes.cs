/*
 * Defines cards, a die and other prize pictures as lambdas that draw with a pen on the 64-unit
 * sheet. A lambda runs when its picture is first painted, and the recording is replayed after
 * that. Parts are painted in the order of the calls, so later ones cover earlier ones.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>What rewards are made of, beside coins and charges.</summary>
public static partial class Things
{
    private static readonly SKColor Sand = SKColor.Parse("#EED9A6");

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
        // Covers the point 32, 32 where the four fields meet.
        pen.Star(32, 32, 16, 8, SKColors.White);
    });

    public static readonly Thing Die = new(pen =>
    {
        // The same outline as the white face, 5 lower: the strip left uncovered below the face is
        // the die's thickness.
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
        // Centred on 27, 27, hence the edge at 27 instead of the sheet's middle. The two discs
        // come after the handle to hide its upper end.
        pen.Part("M27 3 A24 24 0 1 1 26.99 3 Z", Theme.Sea, edge: 27);
        pen.Part("M27 10 A17 17 0 1 1 26.99 10 Z", SKColors.White, edge: 27);
    });

    private static Thing Mosaic(SKColor tiles, SKColor frame) => new(pen =>
    {
        pen.Part("M8 10 H56 Q61 10 61 15 V49 Q61 54 56 54 H8 Q3 54 3 49 V15 Q3 10 8 10 Z", frame);
        pen.Part("M7 14 H57 V50 H7 Z", tiles);
        // The upright lines end at 39, since one at 47 would be under the sand from about y = 15
        // down.
        pen.Line("M15 14 V50 M23 14 V50 M31 14 V50 M39 14 V50 M7 23 H57 M7 32 H57 M7 41 H57", 0.9f, SKColors.White.Alpha(0.5f));
        pen.Star(25, 30, 13, 6.6f, Theme.Lemon);
        // Must follow tiles, lines and star, which it buries on the right.
        pen.Flat("M57 14 V50 H19 Q22 45 29 45 Q28 39 37 37 Q35 30 43 27 Q41 19 48 14 Z", Sand);
        pen.Line("M49 27 H49.1 M44 38 H44.1 M52 43 H52.1 M36 46 H36.1", 2, Sand.Shade(0.4f));
    });
}
