/*
 * Builds small vector pictures of plants, fruit, food and drink as shared read-only values. Each
 * field hands Lit a lambda that chains drawing calls on a pen, and later calls paint over earlier
 * ones, so a chain reads from back to front. Shapes sit on a grid about 64 units wide with its
 * centre at (32, 32) and y growing downwards, and outlines are SVG path text. Shared motifs take
 * the pen and draw on it: Sprig returns it so that calls can nest, while Fronds returns nothing
 * and is passed to Small as a callback. The fields are static initialisers and run in textual
 * order.
 */
using Externals;
using static Game.Paints;

namespace Game;

// What grows, and what is made of it.
public static partial class Emblems
{
    /// <summary>
    /// Repeated parts are drawn once, pointing up, and spun by Around about (32, 32) unless a
    /// centre follows, as with 30, 24 in Dandelion. Wrapping it in Turned shifts the start angle:
    /// Jasmine has 5 petals 72 degrees apart, so its green leaves are turned 36 to show in the
    /// gaps, and Clover's 45 leaves the space below free for the stalk. Both adds the mirror image
    /// about x = 32, so only the left half is written. Dots takes its centres as x, y pairs. Where
    /// a path is split over two strings, the second must start with a command letter, or the
    /// numbers would fuse.
    /// </summary>
    public static readonly Thing
        LemonSlice = Lit(p => p.Disc(32, 32, 29, Yellow).Disc(32, 32, 25, Cream)
            .Around(8, a => a.Flat("M32 28L25 11Q32 8 39 11Z", Yellow))),
        Olives = Lit(p => p.Line("M5 22Q30 10 58 14M22 17V32M40 14L42 30", 2.6f, Brown)
            .Flat("M24 16Q28 1 46 3Q40 15 24 16ZM44 14Q60 18 61 33Q48 28 44 14Z", Green)
            .Oval(20, 43, 10, 14, Lime).Oval(42, 42, 10, 14, Rgb(0x4A3550)).Line("M15 42Q15 36 18 34M38 40Q38 35 40 33", 2.2f, White)),
        Bougainvillea = Lit(p => p.Turned(60, t => t.Around(3, a => a.Flat("M32 32Q20 16 32 5Q44 16 32 32Z", Green)))
            .Around(3, a => a.Flat("M32 34Q2 18 32 1Q62 18 32 34Z", Magenta).Line("M32 26V10", 1.6f, Pink))
            .Dots(3, Cream, 32, 27, 28, 35, 36, 35)),
        Jasmine = Lit(p => p.Turned(36, t => t.Around(5, a => a.Oval(32, 16, 5, 11, Green)))
            .Around(5, a => a.Flat("M32 32Q14 16 34 1Q46 18 32 32Z", White))
            .Disc(32, 32, 5, Yellow)),
        Thistle = Lit(p => p.Line("M32 44V61", 4, Pine).Both(h => h.Flat("M32 59L16 57L18 53L8 48L14 46L9 38L24 46Z", Pine))
            .Oval(32, 36, 12, 12, Green)
            .Flat("M24 28L12 10L22 14L23 3L29 11L32 1L35 11L41 3L42 14L52 10L40 28Z", Purple)
            .Line("M25 33L36 45M39 33L28 45M32 30L42 39M32 30L22 39", 1.2f, Lime)),
        Poppy = Lit(p => Flower(p, 4, 18, Red, 11, Wine).Disc(32, 32, 7, Coal).Around(10, a => a.Disc(32, 21, 1.5f, Coal))
            .Disc(32, 32, 3, Lime)),
        Lavender = Lit(p => Sprig(Sprig(Sprig(p, -24), 24), 0).Line("M27 46H37", 4, Pink)),
        Sunflower = Lit(p => Flower(p, 14, 5, Yellow, 14, Cocoa).Around(8, a => a.Disc(32, 23, 1.5f, Tan)).Disc(32, 32, 3, Tan)),
        Clover = Lit(p => p.Line("M32 32Q34 52 44 61", 3.5f, Pine)
            .Turned(45, t => t.Around(4, a => Heart(Heart(a, 32, 17, 0.58f, Green), 32, 23, 0.25f, Lime)))),
        Ivy = Lit(p => p.Flat("M32 2L43 22L60 19L51 37L58 51L38 49L32 44L26 49L6 51L13 37L4 19L21 22Z", Green)
            .Line("M32 12V61M32 42L13 25M32 42L51 25M32 42L15 46M32 42L49 46", 2, Lime)),
        Dandelion = Lit(p => p.Line("M30 26Q26 46 32 62", 3, Green).Disc(30, 24, 19, Ice)
            .Around(14, a => a.Line("M30 24V7M27 4L30 7L33 4", 1.3f, White), 30, 24)
            .Disc(30, 24, 4, Tan).Line("M52 46L57 38M53 36L57 38L61 39", 1.6f, Steel)),
        Daffodil = Lit(p => p.Around(6, a => a.Flat("M32 32Q12 18 32 1Q52 18 32 32Z", Yellow)).Rays(32, 32, 14, 11.5f, 10, Orange)
            .Disc(32, 32, 7, Clay).Disc(32, 32, 3, Cream)),
        Blossom = Lit(p => p.Around(5, a => Heart(a, 32, 17, 0.56f, Blush).Line("M32 30V21", 1.5f, Magenta).Disc(32, 20, 1.8f, Magenta))
            .Disc(32, 32, 4.5f, Pink)),
        Tulip = Lit(p => p.Line("M32 34V61", 4, Green).Both(h => h.Flat("M32 61Q10 58 9 35Q27 42 32 61Z", Green)).Oval(32, 18, 9, 15, Wine)
            .Flat("M15 6Q27 9 32 22Q37 9 49 6Q54 39 32 39Q10 39 15 6Z", Red)),
        Rose = Lit(p => p.Both(h => h.Flat("M30 44Q14 64 2 54Q8 36 30 44Z", Green)).Around(5, a => a.Disc(32, 16, 13, Red), 32, 29)
            .Disc(32, 29, 15, Red)
            .Line("M32 29a3 3 0 0 1 5 2a7 7 0 0 1 -13 -3a10 10 0 0 1 20 -1M19 36Q32 50 46 35M17 24Q20 12 32 13", 2, Wine)),
        Rosebud = Lit(p => p.Line("M32 34V61", 3.4f, Green).Flat("M32 54Q40 40 54 43Q48 57 32 54ZM32 48Q20 50 13 40Q26 36 32 48Z", Green)
            .Flat("M22 6Q32 -1 42 6Q50 34 32 36Q14 34 22 6Z", Pink).Flat("M20 9Q38 14 40 33Q16 40 20 9Z", Magenta)
            .Flat("M19 27L32 32L45 27Q42 40 32 39Q22 40 19 27Z", Green)),
        Lily = Lit(p => p.Oval(32, 49, 30, 10, Green).Both(h => h.Flat("M32 49Q8 50 3 30Q22 30 32 49Z", Pink)
            .Flat("M32 49Q10 38 14 14Q32 24 32 49Z", Blush))
            .Flat("M32 49Q14 28 32 6Q50 28 32 49Z", White).Oval(32, 46, 7, 3.5f, Yellow)),
        Bouquet = Lit(p => p.Flat("M10 28H54L35 62H29Z", Sand).Dots(8, Green, 10, 25, 54, 25, 32, 28)
            .Small(32, 13, 0.4f, s => Flower(s, 6, 10, Yellow, 8, Clay))
            .Small(19, 25, 0.42f, s => Flower(s, 5, 12, Pink, 8, Yellow)).Small(45, 25, 0.42f, s => Flower(s, 5, 12, Purple, 8, White))
            .Line("M25 49H39", 4, Red)),
        Mistletoe = Lit(p => p.Both(h => h.Line("M32 12L24 30", 2.6f, Green)
            .Flat("M25 28Q4 24 3 44Q22 46 25 28ZM26 30Q12 50 24 61Q36 50 26 30Z", Green)
            .Flat("M32 12Q14 -4 15 12Q16 22 32 12Z", Red)).Disc(32, 12, 4, Wine).Dots(5, Cream, 27, 31, 37, 31, 32, 39)),
        Maple = Lit(p =>
            p.Flat("M32 1L39 14L45 11L43 28L53 19L55 25L62 25L57 36L60 40L45 47L46 53L32 50L18 53L19 47L4 40L7 36L2 25L9 25L11 19L21 28"
            + "L19 11L25 14Z", Clay)
            .Line("M32 14V62M32 46L14 31M32 46L50 31", 2, Yellow)),
        Fir = Lit(p => p.Box(28, 50, 8, 12, Brown).Flat("M32 1L46 21H40L53 37H45L59 54H5L19 37H11L24 21H18Z", Pine)
            .Flat("M32 1L41 14L34 12L31 16L28 12L23 14Z", White)),
        Tree = Lit(p => p.Line("M32 60V34M32 46L42 36", 7, Brown).Dots(14, Green, 17, 28, 47, 28, 32, 16, 32, 28)
            .Dots(3.4f, Orange, 16, 25, 30, 12, 44, 22, 33, 29, 51, 32)),
        Palm = Lit(p => p.Oval(32, 58, 22, 5, Sand).Line("M28 57Q26 36 32 20", 6, Brown).Small(32, 20, 1, Fronds)
            .Dots(3.6f, Cocoa, 29, 24, 36, 24)),
        Oasis = Lit(p => p.Oval(32, 50, 31, 12, Sand).Oval(35, 52, 21, 7, Teal).Line("M16 46Q14 32 20 18M48 42Q50 34 47 26", 4, Brown)
            .Small(20, 18, 0.62f, Fronds).Small(47, 27, 0.46f, Fronds)),
        Bamboo = Lit(p => p.Line("M22 6V58M40 12V58", 9, Lime).Line("M17 20H27M17 40H27M35 28H45M35 47H45", 2.6f, Pine)
            .Flat("M43 28Q48 12 62 12Q56 26 43 28ZM19 40Q4 38 2 24Q15 27 19 40Z", Green)),
        Cactus = Lit(p => p.Oval(32, 58, 22, 4, Sand).Line("M32 12V53", 14, Green)
            .Line("M12 22V32Q12 39 26 39M52 16V26Q52 33 38 33", 9, Green).Line("M32 14V52", 1.4f, Lime).Disc(32, 5, 4, Pink)),
        Mushroom = Lit(p => p.Flat("M24 32H40L44 58Q32 63 20 58Z", Cream).Flat("M3 33C6 -4 58 -4 61 33Q32 43 3 33Z", Red)
            .Dots(4.6f, White, 17, 25, 31, 14, 46, 24).Disc(31, 30, 3, White)),
        Wheat = Lit(p => p.Line("M32 14V62", 2.6f, Tan).Oval(32, 10, 4.5f, 9, Yellow)
            .Both(h => h.Flat("M32 28Q17 26 16 12Q30 14 32 28ZM32 40Q16 38 15 24Q30 26 32 40Z"
            + "M32 52Q16 50 15 36Q30 38 32 52Z", Gold))),
        Grapes = Lit(p => p.Line("M32 18Q32 8 26 3", 3, Brown).Rays(45, 12, 12, 8, 5, Green)
            .Dots(7.5f, Purple, 17, 24, 32, 24, 47, 25, 24, 38, 40, 38, 32, 52)
            .Dots(2, Lilac, 14, 21, 29, 21, 44, 22, 21, 35, 37, 35, 29, 49)),
        Apple = Lit(p => p.Line("M32 20Q31 10 27 5", 3, Brown).Flat("M32 14Q36 1 50 4Q46 16 32 14Z", Green)
            .Flat("M32 19C4 4 -2 46 22 60Q32 57 42 60C66 46 60 4 32 19Z", Red)
            .Line("M15 33Q15 25 22 24", 3, Blush)),
        Fig = Lit(p => p.Flat(DropShape, Rgb(0x64306E)).Line("M32 8L35 2", 4, Green).Small(32, 37, 0.74f, s => s.Flat(DropShape, Cream))
            .Small(32, 39, 0.58f, s => s.Flat(DropShape, Magenta))
            .Dots(1.1f, Yellow, 28, 40, 35, 37, 32, 45, 27, 48, 38, 46, 32, 32, 33, 51)),
        Melon = Lit(p => p.Flat("M2 20H62A30 32 0 0 1 2 20Z", Green).Flat("M6 20H58A26 27 0 0 1 6 20Z", Cream)
            .Flat("M9 20H55A23 24 0 0 1 9 20Z", Red)
            .Line("M19 27v2M32 26v2M45 27v2M25 35v2M39 35v2", 2.8f, Coal)),
        Pumpkin = Lit(p => p.Line("M32 16Q31 8 37 5", 5, Pine).Both(h => h.Oval(19, 37, 17, 22, Clay)).Oval(32, 37, 19, 23, Orange)
            .Flat("M16 34L22 24L28 34ZM36 34L42 24L48 34ZM14 41L24 44L28 41L32 45L36 41L40 44L50 41Q32 64 14 41Z", Cocoa)),
        Chili = Lit(p => p.Flat("M40 14Q60 16 53 36Q42 62 5 56Q34 44 40 14Z", Red).Line("M41 16L52 19M47 16Q46 6 55 4", 5, Green)
            .Line("M43 27Q40 37 33 43", 2.4f, Blush)),
        Hive = Lit(p => p.Flat("M8 58C4 -10 60 -10 56 58Z", Gold).Line("M17 19H47M11 31H53M9 44H55", 2, Brown)
            .Flat("M25 58V52A7 7 0 0 1 39 52V58Z", Cocoa)),
        Espresso = Lit(p => Cup(p, White, Cocoa).Line("M13 38H45", 3, Teal)
            .Line("M22 16q-4 -4 0 -7t0 -6M35 16q-4 -4 0 -7t0 -6", 2.6f, Tan)),
        MintTea = Lit(p => Cup(p, Ice, Gold).Flat("M29 26Q8 24 10 6Q28 6 29 26Z", Green).Flat("M29 26Q30 6 48 8Q48 24 29 26Z", Lime)),
        HotCocoa = Lit(p => p.Ring(50, 40, 8, 5, Red).Dots(8, Cream, 19, 22, 29, 15, 39, 22).Line("M38 18L47 3", 4, Brown)
            .Box(9, 24, 40, 36, Red, 7).Rays(29, 42, 11, 5, 6, White)),
        Teapot = Lit(p => p.Ring(52, 36, 8, 4, Teal).Line("M16 44Q7 40 4 26", 5, Teal).Oval(32, 39, 21, 18, Teal).Oval(32, 22, 11, 4, Gold)
            .Disc(32, 15, 4, Gold)
            .Small(32, 40, 0.34f, s => Flower(s, 6, 8, White, 7, Gold))),
        SesameRing = Lit(p => p.Ring(32, 32, 20, 17, Tan).Around(11, a => a.Line("M29 8l3 1M35 14l1 2M26 15l2 -1", 1.8f, Cream))),
        Cheese = Lit(p => p.Flat("M4 30L42 10Q58 16 60 30Z", Cream).Box(4, 30, 56, 25, Sand).Dots(4.4f, Tan, 16, 41, 46, 45)
            .Dots(2.8f, Tan, 30, 48, 34, 37)
            .Flat("M34 22Q32 8 20 8Q20 20 34 22Z", Green)),
        Toast = Lit(p => p.Flat("M11 58V29C-6 0 70 0 53 29V58Z", Brown)
            .Small(32, 33, 0.82f, s => s.Flat("M11 58V29C-6 0 70 0 53 29V58Z", Sand))
            .Oval(33, 38, 13, 9, Gold).Turned(-12, t => t.Box(24, 26, 16, 14, Yellow))),
        Croissant = Lit(p => p.Both(h => h.Line("M16 32Q6 40 10 50", 10, Brown).Line("M22 24L17 38", 16, Tan))
            .Flat("M20 16Q32 9 44 16L39 43Q32 46 25 43Z", Gold)),
        Liquorice = Lit(p => p.Box(9, 10, 46, 45, Coal, 6).Box(9, 19, 46, 9, Pink, 0).Box(9, 37, 46, 9, Yellow, 0)),
        Candyfloss = Lit(p => p.Flat("M25 36H39L32 63Z", Sand).Dots(12, Pink, 20, 28, 44, 28, 24, 15, 40, 14, 32, 31)
            .Line("M17 22Q28 27 40 17M26 34Q38 34 46 27", 2.6f, Blush)),
        Toffee = Lit(p => p.Turned(-25, t => t.Both(h => h.Flat("M20 32L3 19L6 27L1 32L6 37L3 45Z", Gold)).Box(15, 20, 34, 24, Tan, 9)
            .Line("M24 22L21 42M34 22L31 42M43 23L41 41", 3, Cream))),
        MarzipanPig = Lit(p => Eyes(p.Both(h => h.Flat("M10 26L7 6L26 13Z", Pink)).Oval(32, 35, 26, 24, Blush)
            .Oval(32, 42, 11, 8, Pink), 11, 29).Dots(2, Wine, 28, 42, 36, 42)),
        Gingerbread = Lit(p => p.Line("M10 28H54M32 30L21 56M32 30L43 56", 13, Tan).Disc(32, 13, 12, Tan).Dots(1.8f, White, 27, 11, 37, 11)
            .Line("M27 17Q32 21 37 17M12 24V32M52 24V32M18 51L26 55M46 51L38 55", 1.8f, White).Dots(2.4f, Red, 32, 30, 32, 38)),
        CherryPie = Lit(p => p.Rays(32, 32, 30, 27, 18, Tan).Disc(32, 32, 23, Wine).Dots(3.4f, Red, 32, 32, 17, 32, 47, 32, 32, 17, 32, 47)
            .Line("M24 11V53M40 11V53M11 24H53M11 40H53", 4.5f, Sand)),
        BubbleGum = Lit(p => p.Disc(29, 29, 25, Pink).Disc(52, 51, 9, Magenta).Line("M13 28Q14 15 26 13", 4.5f, White)
            .Disc(50, 48, 2, White)),
        Chocolate = Lit(p => p.Turned(14, t => t.Box(15, 3, 34, 50, Cocoa).Box(18, 6, 12, 11, Brown).Box(34, 6, 12, 11, Brown)
            .Box(18, 20, 12, 11, Brown).Box(34, 20, 12, 11, Brown)
            .Box(13, 36, 38, 25, Red).Flat("M11 31L53 35L49 42L15 40Z", Yellow))),
        CandyCane = Lit(p => p.Line("M42 58V19A12 12 0 0 0 18 19V24", 12, Red)
            .Line("M38 52L46 47M38 39L46 34M38 26L46 21M35 11L39 6M26 12L22 7M14 20H22", 4, White)),
        FortuneCookie = Lit(p => p.Turned(-15, t => t.Box(30, 36, 33, 9, White, 0).Line("M48 40H59", 1.8f, Red))
            .Flat("M4 44C0 2 60 -2 54 42Q46 60 34 54L30 30L24 54Q10 60 4 44Z", Gold)
            .Line("M30 30Q30 24 27 20", 2.2f, Brown)),
        Cocktail = Lit(p => p.Line("M32 36V58M21 59H43", 3.5f, Sky).Disc(51, 14, 9, Lime).Line("M33 24L22 3H14", 2.6f, Red)
            .Flat("M7 15H55L32 41Z", Ice).Flat("M14 20H49L32 38Z", Orange));

    /// <summary>
    /// Draws three leaves left of centre and lets Both mirror them, giving a crown of six that
    /// meets near (32, 32). Small puts that point at the position it is given, so callers pass the
    /// top of a trunk: Palm's trunk ends at (32, 20) and uses 32, 20. The leaves reach 31 units to
    /// each side, so Oasis at scale 0.62 about x = 20 spans roughly 1 to 39. Moving the meeting
    /// point here would detach the crowns from their trunks in both pictures. The result of the
    /// chain is dropped, so this relies on the pen recording strokes in place.
    /// </summary>
    private static void Fronds(ThingPen pen) =>
        pen.Both(h => h.Flat("M32 32Q8 16 1 42Q14 31 32 32ZM32 32Q26 10 9 17Q22 21 32 32ZM32 31Q12 34 14 54Q20 40 32 31Z", Green));

    /// <summary>
    /// Draws one flower stem tilted by the given degrees and returns the pen, so Lavender can nest
    /// three calls; the innermost runs first, which puts the upright stem on top. Small at scale 1
    /// only shifts the drawing down by 14, taking (32, 32) to (32, 46), the point about which
    /// Turned tilts it. Stems of different angles therefore cross at (32, 46), where Lavender
    /// paints its pink tie. The shift also explains the negative y values: the top dot at -9 lands
    /// at 5 when upright, and at 24 degrees it swings about 17 units sideways to a height near 8.5.
    /// </summary>
    private static ThingPen Sprig(ThingPen pen, float degrees) =>
        pen.Small(32, 46, 1, s => s.Turned(degrees, t => t.Line("M32 0V46", 2, Green)
        .Dots(3.6f, Purple, 29, 16, 35, 16, 29, 2, 35, 2).Dots(3.6f, Lilac, 29, 9, 35, 9, 30, -4, 34, -4, 32, -9)));
}
