/*
 * Builds the pictures that stand for events, from path strings and simple shapes in a square of
 * about 64 with its middle at 32, 32. Fixed emblems are made once and shared, while the hearts,
 * checkers and dice also come from methods that take colours, so that themes and sceneries can
 * have their own. Shapes are laid down from back to front, and pictures are put into one another,
 * as the dice are into the blast.
 */
using Engine;
using Externals;
using SkiaSharp;
using static Game.Paints;

namespace Game;

/// <summary>The things that stand for the events.</summary>
public static class EventEmblems
{
    /// <summary>
    /// Some control points lie outside 0 to 64; they pull the curve without being touched by it.
    /// </summary>
    private const string
        HeartShape = "M32 58C-12 28 12 -6 32 17C52 -6 76 28 32 58Z",
        EggShape = "M32 2C52 2 68 61 32 61C-4 61 12 2 32 2Z",
        FlameShape = "M33 2Q50 18 46 30L52 22Q64 58 32 61Q2 58 12 27L19 34Q15 15 33 2Z";

    /// <summary>
    /// Order is depth here: what comes later covers what came before. The seven's white line of 17
    /// under a gold one of 11.5 leaves a rim of 2.75 on either side.
    /// </summary>
    public static readonly Thing
        Heart = HeartOf(Red),
        Flame = Thing.Sunlit(static pen => pen.Flat(FlameShape, Clay)
            .Small(32, 40, 0.66f, static inner => inner.Flat(FlameShape, Orange))
            .Small(32, 48, 0.38f, static core => core.Flat(FlameShape, Yellow))),
        TumblingDice = new(static pen => pen
            .Put(Die(2, Lilac, White, -24), 46, 15, 30).Put(Die(5, Magenta, White, 18), 46, 45, 36)
            .Put(Die(3, White, Purple, -14), 21, 34, 46)),
        Seven = new(static pen => pen
            .Put(Emblems.Clover, 46, 45, 34)
            .Line("M14 11H49Q31 28 27 54", 17, White).Line("M14 11H49Q31 28 27 54", 11.5f, Gold).Line("M14 9H46", 3, Yellow.Tint(0.5f))),
        Blast = new(static pen => pen
            .Rays(32, 32, 32, 19, 12, Orange).Rays(32, 32, 25, 16, 12, Yellow)
            .Put(Die(4, White, Navy, -14), 20, 29, 33).Put(Die(4, White, Navy, 14), 44, 36, 33)),
        BurningBoard = new(static pen => pen
            .Put(Flame, 14, 27, 26).Put(Flame, 50, 27, 26).Put(Flame, 32, 21, 42)
            .Put(Thing.Sunlit(static board => board.Box(2, 33, 60, 28, Brown, 3).Both(static half => half
                .Box(5, 36, 25.5f, 22, Cream, 1)
                .Flat("M6 36h6l-3 10Z M18 36h6l-3 10Z M12 58h6l-3 -10Z M24 58h6l-3 -10Z", Clay)
                .Flat("M12 36h6l-3 10Z M24 36h6l-3 10Z M6 58h6l-3 -10Z M18 58h6l-3 -10Z", Navy))), 32, 32, 64)),
        Brawl = new(static pen => pen.Put(Emblems.Swords, 32, 31, 62).Put(Checker(Blue), 32, 36, 36)),
        Peace = new(static pen => pen.Put(Die(5, Theme.SeaDeep, White), 32, 49, 34).Put(Emblems.Dove, 32, 22, 48)),
        Fragment = Thing.Sunlit(static pen => pen.Box(11, 3, 42, 58, Gold, 7).Box(15, 7, 34, 50, Yellow, 4).Rays(32, 32, 14, 7, 8, White));

    /// <summary>
    /// The order matters: the theme of the egg event takes the egg at index 1 for its company.
    /// </summary>
    public static readonly Thing[] Eggs =
        [Emblems.Egg, EggOf(Pink, White), EggOf(Sky, Yellow), EggOf(Yellow, Clay), EggOf(Mint, Purple)];

    public static Thing HeartOf(SKColor color) =>
        Thing.Sunlit(pen => pen.Flat(HeartShape, color).Line("M14 24Q15 15 23 16", 3.5f, White.Alpha(0.75f)));

    public static Thing Checker(SKColor color) => Thing.Sunlit(pen => pen
        .Disc(32, 34, 28, color.Shade(0.4f)).Disc(32, 31, 28, color).Ring(32, 31, 19, 3.5f, White).Disc(32, 31, 13, color.Shade(0.2f)));

    /// <summary>
    /// Pips add up by three rules: odd numbers get the middle one, from two on a diagonal, from
    /// four on the other. Five is thus 1 + 2 + 2, and six is 2 + 2 and the middle row. This holds
    /// for values from 1 to 6.
    /// </summary>
    public static Thing Die(int value, SKColor body, SKColor pips, float degrees = 0) => new(sheet => sheet.Turned(degrees, pen =>
    {
        // The darker box lies 5 lower and is drawn first, so that it shows as an edge beneath the
        // face. The face's middle is 32, 30, which the pips are placed around.
        pen.Box(9, 12, 46, 46, body.Shade(0.25f), 11).Box(9, 7, 46, 46, body, 11);
        if (value % 2 == 1) pen.Disc(32, 30, 4.6f, pips);
        if (value >= 2) pen.Dots(4.6f, pips, 21, 19, 43, 41);
        if (value >= 4) pen.Dots(4.6f, pips, 43, 19, 21, 41);
        if (value == 6) pen.Dots(4.6f, pips, 21, 30, 43, 30);
    }));

    private static Thing EggOf(SKColor shell, SKColor paint) => Thing.Sunlit(pen => pen
        .Flat(EggShape, shell).Line("M18 20Q32 26 46 20M12 45Q32 54 52 45", 4, paint).Dots(3.2f, paint, 18, 33, 32, 36, 46, 33));
}
