/*
 * Draws the sky and weather pictures and holds the tools that other pictures in this partial class
 * lean on. Each picture is a lambda given to Lit, which hands it to Thing.Sunlit. The helpers take
 * a pen, add their shapes and return the same kind of pen, so they can wrap the start of a chain
 * or be continued with further calls. The path constants are drawn at full size on the sheet and
 * are either used as they stand or fitted into a smaller place with Small.
 */
using Externals;
using SkiaSharp;
using static Game.Paints;

namespace Game;

/// <summary>The small pictures on dice and boards. This file has sky and weather, and the shapes that several share.</summary>
public static partial class Emblems
{
    /// <summary>
    /// Closed SVG paths, meant for Flat. Being const, they are compiled into the places that use
    /// them, so pictures declared elsewhere in the partial class do not depend on which static
    /// fields are initialised first. The heart and the drop mirror themselves about x = 32, which
    /// keeps them centred when scaled: the heart's control points -12 and 76 add up to 64, as do 12
    /// and 52. Control points may lie off the sheet because the curve only leans towards them; the
    /// heart's left side reaches about x = 7. A change here alters each picture that uses the path.
    /// </summary>
    private const string
        HeartShape = "M32 58C-12 28 12 -6 32 17C52 -6 76 28 32 58Z",
        DropShape = "M32 3C44 22 51 30 51 42A19 19 0 0 1 13 42C13 30 20 22 32 3Z",
        CloudShape = "M15 40A11 11 0 0 1 15 18A15 15 0 0 1 43 14A13 13 0 0 1 49 40Z",
        CrescentShape = "M38 4A28 28 0 1 0 60 42A23 23 0 0 1 38 4Z";

    /// <summary>
    /// Some numbers depend on each other. Rainbow's arcs have radii 27, 22, 17 and 12 about one
    /// centre, and their lines are wide enough to overlap: red and yellow reach 3 + 2.75 = 5.75
    /// across a step of 5, so no gap shows. Eclipse sets a dark disc of 20, shifted by 1, 1, over a
    /// yellow one of 23, leaving a rim about 4.4 wide at the upper left, where the glint sits, and
    /// 1.6 opposite. IceCrystal needs only three turns for six points, since its shape is pointed
    /// at both ends. In Haze each t13 0 mirrors the bend before it, making a wave.
    /// </summary>
    public static readonly Thing
        Sun = Lit(p => p.Rays(32, 32, 31, 20, 12, Orange).Disc(32, 32, 18, Yellow).Dots(1.9f, Cocoa, 25, 29, 39, 29)
            .Line("M25 37Q32 44 39 37", 2, Cocoa)),
        Sunset = Lit(p => p.Disc(32, 32, 24, Orange).Disc(32, 32, 17, Yellow).Box(6, 38, 52, 20, Magenta, 6)
            .Line("M16 43H48M22 49H42M28 54H36", 2.6f, Yellow)),
        Haze = Lit(p => p.Disc(32, 23, 19, Yellow).Line("M6 38q6 -7 13 0t13 0t13 0t13 0M6 48q6 -7 13 0t13 0t13 0t13 0", 4.5f, Clay)
            .Line("M19 58q6 -7 13 0t13 0", 4, Orange)),
        Crescent = Lit(p => p.Flat(CrescentShape, Yellow).Rays(48, 20, 10, 4.4f, 5, Gold)),
        SleepingMoon = Lit(p => p.Flat(CrescentShape, Yellow).Line("M15 33q4 4 8 0M22 46q5 3 9 0", 2, Cocoa).Disc(15, 41, 3, Pink)
            .Line("M42 18H50L42 27H50M53 7H59L53 14H59", 2.6f, Blue)),
        HalfMoon = Lit(p => p.Disc(32, 32, 27, Slate).Flat("M34 5A27 27 0 1 0 34 59Z", Cream).Disc(21, 22, 5, Sand)
            .Dots(3.2f, Sand, 14, 37, 26, 45)),
        FullMoon = Lit(p => p.Disc(32, 30, 26, Cream).Disc(23, 20, 6, Sand).Dots(3.6f, Sand, 42, 16, 45, 31, 17, 35)
            .Line("M6 48H36M28 55H58", 6, Purple)),
        Eclipse = Lit(p => p.Rays(32, 32, 31, 23, 20, Orange).Disc(32, 32, 23, Yellow).Disc(33, 33, 20, Coal)
            .Rays(16, 16, 12, 3, 4, White)),
        Comet = Lit(p => p.Flat("M10 34L54 3L42 21L61 12L44 33L60 29L29 55Z", Sky).Flat("M14 37L44 19L27 50Z", Ice).Disc(19, 45, 14, Ice)
            .Disc(18, 46, 9, White)),
        ShootingStar = Lit(p => p.Line("M5 58Q10 34 34 24", 4, Pink).Line("M15 59Q20 40 38 32", 4, Sky).Line("M4 42Q10 24 28 17", 3, Lilac)
            .Rays(42, 22, 21, 10, 5, Yellow)),
        EveningStar = Lit(p => p.Turned(45, t => t.Rays(32, 32, 22, 7, 4, Gold)).Rays(32, 32, 32, 8, 4, Yellow).Disc(32, 32, 4.5f, White)),
        Galaxy = Lit(p => p.Disc(32, 32, 20, Purple).Around(3, a => a.Flat("M32 26C46 18 60 30 55 52C52 36 44 32 34 38Z", Lilac)
            .Disc(50, 14, 2, Pink))
            .Disc(32, 32, 8, Blush).Disc(32, 32, 4.5f, White)),
        Aurora = Lit(p => p.Disc(32, 32, 28, Navy).Line("M11 33Q18 14 30 24T52 17", 8, Mint).Line("M12 40Q22 27 33 33T54 28", 4, Pink)
            .Flat("M10 49L22 38L30 46L40 35L54 49A28 28 0 0 1 10 49Z", White)),
        Planet = Lit(p => p.Disc(32, 32, 20, Orange).Line("M17 24H44M14 32H34", 3, Sand)
            .Line("M14 33C-14 58 78 28 55 19Q52 18 48 20", 4, Lilac)),
        Cloud = Lit(p => p.Small(32, 38, 1, s => s.Flat(CloudShape, White)).Line("M15 42H47", 3, Ice)),
        Heaven = Lit(p => p.Rays(32, 26, 26, 15, 14, Yellow).Small(32, 50, 0.95f, s => s.Flat(CloudShape, White))
            .Line("M23 16H41Q31 28 30 45", 6, Magenta)),
        Thunder = Lit(p => p.Flat(CloudShape, Slate).Flat("M33 24L20 46H30L26 63L46 38H35L41 24Z", Yellow)),
        Hail = Lit(p => p.Flat(CloudShape, Steel).Dots(5.5f, Ice, 15, 50, 32, 56, 49, 49).Dots(2, White, 13, 48, 30, 54, 47, 47)),
        Mist = Lit(p => p.Disc(38, 22, 16, Blush).Line("M8 28H40M18 39H57M7 50H30M40 50H52", 8, Silver)),
        Raindrop = Lit(p => p.Flat(DropShape, Sky).Line("M21 42Q22 51 30 53", 3.5f, White)),
        Umbrella = Lit(p => p.Line("M32 4V53Q32 60 25 59Q21 58 21 53", 3.5f, Cocoa)
            .Flat("M3 35A29 28 0 0 1 61 35Q52 28 43 35Q32 28 21 35Q12 28 3 35Z", Red)
            .Flat("M32 7Q44 16 43 35Q32 28 21 35Q20 16 32 7Z", Yellow)),
        Gust = Lit(p => p.Line("M6 24H34A8 8 0 1 0 26 15", 5.5f, Blue).Line("M4 35H50A8 8 0 1 0 43 24", 5.5f, Teal)
            .Line("M12 46H36A7 7 0 1 1 30 55", 5.5f, Sky)),
        Rainbow = Lit(p => p.Line("M5 42A27 27 0 0 1 59 42", 6, Red).Line("M10 42A22 22 0 0 1 54 42", 5.5f, Yellow)
            .Line("M15 42A17 17 0 0 1 49 42", 5.5f, Green)
            .Line("M20 42A12 12 0 0 1 44 42", 5, Blue).Small(13, 49, 0.42f, s => s.Flat(CloudShape, White))
            .Dots(4, Yellow, 46, 42, 52, 40, 57, 43)
            .Flat("M40 44H62Q64 58 51 58Q38 58 40 44Z", Coal)),
        Snowflake = Lit(p => p.Around(6, a => a.Line("M32 32V4M24 9L32 16L40 9", 4, Sky)).Rays(32, 32, 10, 6, 6, White)),
        Icicle = Lit(p => p.Flat("M5 10H59L53 40L46 20L39 48L35 24L28 63L19 22L12 44Z", Ice).Line("M27 18L28 42M12 17V28", 2, White)
            .Line("M8 9H56", 9, White)),
        Wave = Lit(p => p.Flat("M3 56C10 46 10 10 36 8Q54 8 56 24C40 16 34 46 61 46V56Z", Blue)
            .Line("M20 22Q27 8 40 9Q52 11 54 22", 6, White)
            .Line("M17 48Q22 30 30 24", 3, Sky)),
        Fire = Lit(p => Flame(p.Line("M10 58L54 50M10 50L54 58", 7, Brown).Small(32, 27, 0.88f, s => s.Flat(
            "M32 2Q50 18 46 30L52 23Q62 58 32 60Q4 58 13 28L19 34Q16 16 32 2Z", Clay)), 32, 39, 0.45f)),
        Mountain = Lit(p => p.Flat("M2 56L26 7L39 32L46 22L62 56Z", Steel).Flat("M26 7L36 26L30 23L26 30L21 23L16 27Z", White)
            .Flat("M46 22L51 33L41 30Z", White)),
        Waterfall = Lit(p => p.Box(6, 8, 52, 46, Slate, 8).Line("M10 10H54", 8, Green).Box(20, 5, 24, 50, Sky)
            .Line("M26 10V34M33 20V46M39 9V28", 2.2f, White)
            .Oval(32, 55, 28, 6, Blue).Dots(5, White, 21, 51, 29, 49, 37, 51, 44, 51)),
        Canyon = Lit(p => p.Flat("M2 58L9 44L11 14H26L28 34H33V8H39L41 34H44V22H55L57 46L62 58Z", Clay)
            .Line("M12 23H25M11 44H55", 3, Orange)),
        Crystal = Lit(p => p.Flat("M22 58L6 34L7 22L18 26L30 52ZM40 58L58 36L58 22L45 27Z", Purple)
            .Flat("M23 58L20 17L32 2L44 17L41 58Z", Lilac)
            .Line("M21 17L32 23L43 17M32 23V56", 1.4f, White)),
        IceCrystal = Lit(p => p.Around(3, a => a.Flat("M32 1L39 14V50L32 63L25 50V14Z", Sky)).Rays(32, 32, 16, 11, 6, Ice)
            .Rays(32, 32, 9, 3, 4, White));

    /// <summary>
    /// The one way from a drawing lambda to a Thing for these pictures, so a change here reaches
    /// them all. The parameter is an Action, so the pen that a chain returns at its end is dropped;
    /// only what was drawn on it along the way counts.
    /// </summary>
    private static Thing Lit(Action<ThingPen> draw) => Thing.Sunlit(draw);

    /// <summary>
    /// Draws an orange drop with a yellow core, over whatever the pen argument has already drawn,
    /// and returns the pen for more calls. The core is nested in the outer Small, so its place and
    /// size are in the drop's own coordinates and the scales multiply. For Fire, at 32, 39 with
    /// 0.45, the core is 0.45 * 0.55, about 0.25 of full size, and its middle lies (42 - 32) * 0.45
    /// = 4.5 below the drop's, at 43.5. Moving or resizing the flame therefore keeps the core in
    /// proportion.
    /// </summary>
    private static ThingPen Flame(ThingPen pen, float x, float y, float scale) =>
        pen.Small(x, y, scale, s => s.Flat(DropShape, Orange).Small(32, 42, 0.55f, core => core.Flat(DropShape, Yellow)));

    /// <summary>
    /// Fits the shared heart around x, y at the given scale. C# evaluates the pen argument first,
    /// so a chain passed there lies under the heart and calls made on the result lie over it. Arrow
    /// uses both: one half of the shaft goes in before the heart and is partly hidden, the other
    /// half follows on top, and the arrow seems to pierce it. GoldHeart nests two calls, the inner
    /// one being the larger gold heart that shows as a border.
    /// </summary>
    private static ThingPen Heart(ThingPen pen, float x, float y, float scale, SKColor color) =>
        pen.Small(x, y, scale, s => s.Flat(HeartShape, color));

    /// <summary>Seen from above, over the whole sheet.</summary>
    private static ThingPen Flower(ThingPen pen, int petals, float width, SKColor color, float heart, SKColor heartColor) =>
        pen.Around(petals, a => a.Oval(32, 17, width, 14.5f, color)).Disc(32, 32, heart, heartColor);

    /// <summary>
    /// Sets two equal dots on either side of x = 32, so it suits a face centred on the sheet. The
    /// distance given is from the middle to one eye, not between the eyes: 7 puts them at 25 and
    /// 39, 14 apart, and 0 puts one on top of the other.
    /// </summary>
    private static ThingPen Eyes(ThingPen pen, float apart, float y, float radius = 2.2f) =>
        pen.Dots(radius, Coal, 32 - apart, y, 32 + apart, y);

    /// <summary>
    /// Goes from back to front: saucer, handle, bowl, rim, drink. The handle comes before the bowl
    /// so that the bowl, whose edge is at x = 49, hides the inner part of the ring centred at 50.
    /// The drink's oval is smaller than the china one beneath it, 17 against 20 across, which
    /// leaves a rim of 3 at the sides. Its centre is half a unit lower, so the rim shows 2.2 at the
    /// back and 1.2 at the front. The bowl sits left of the sheet's middle to leave room for the
    /// handle.
    /// </summary>
    private static ThingPen Cup(ThingPen pen, SKColor china, SKColor drink) =>
        pen.Oval(30, 55, 27, 5, china.Shade(0.12f)).Ring(50, 37, 7, 4, china)
        .Flat("M9 26H49Q50 54 29 54Q8 54 9 26Z", china).Oval(29, 26, 20, 6, china).Oval(29, 26.5f, 17, 4.3f, drink);
}
