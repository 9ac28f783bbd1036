/*
 * Builds pictures of buildings, vehicles, furniture, toys and other objects as shared read-only
 * values, each made by passing Lit a lambda that draws on a pen. The order of calls is the
 * stacking order: supports, strings and backgrounds come first, and windows, trims and highlights
 * go on top of them. Heart, Flower and Eyes are shared motifs that take a pen, or a chain already
 * begun on one, and add to it. Calls chained inside a Turned or Small callback move with that
 * group, while calls chained after it stay on the plain grid.
 */
using Externals;
using static Game.Paints;

namespace Game;

// Houses, vehicles and furniture: what tells the place of a board.
public static partial class Emblems
{
    /// <summary>
    /// Things that spin off-centre need their hub passed to Around: Watch turns its 12 ticks about
    /// (32, 37), the middle of its dial. FerrisWheel draws two cabins per quarter turn, at offsets
    /// (0, -21) and (15, -15), giving eight in alternating colours 45 degrees apart. In Barn the L
    /// after Z starts from the subpath's first point, (20, 36), which gives one diagonal of the
    /// door. Cake's icing steps left 9, 9, 8, 9 and 9, the 44 units from x = 54 back to 10, so
    /// changing one scallop means adjusting another. SnowGlobe repeats Fir's outline as its own
    /// text, so edits to one do not reach the other.
    /// </summary>
    public static readonly Thing
        Tower = Lit(p => p.Line("M32 16V2", 1.6f, Cocoa).Flat("M32 1L45 5L32 9Z", Red)
            .Flat("M15 14H22V19H28V14H36V19H42V14H49V28L45 32L47 61H17L19 32L15 28Z", Cream).Line("M32 52V58M32 33V38", 7, Navy)),
        Books = Lit(p => p.Box(6, 12, 13, 46, Wine).Box(20, 6, 12, 52, Pine).Turned(-14, t => t.Box(37, 16, 13, 45, Blue)
            .Line("M39 24H48M39 52H48", 2, Yellow)).Line("M8 20H17M8 50H17M22 14H30M22 19H30M22 50H30", 2, Yellow)
            .Line("M3 59H61", 4, Brown)),
        Cards = Lit(p => Heart(p.Turned(-18, t => t.Box(8, 7, 32, 46, Silver, 4).Flat("M20 16L28 28L20 40L12 28Z", Coal))
            .Turned(12, t => t.Box(25, 8, 33, 47, White, 4)), 42, 34, 0.42f, Red)),
        Watch = Lit(p => p.Ring(32, 7, 5, 2.6f, Gold).Disc(32, 37, 26, Gold).Disc(32, 37, 21, Cream)
            .Around(12, a => a.Line("M32 19V21", 1.6f, Cocoa), 32, 37).Line("M32 24V37L41 42", 2.8f, Coal)),
        Globe = Lit(p => p.Disc(30, 26, 21, Sky).Flat("M14 16Q24 6 30 12L25 22L30 32L24 42L18 28ZM36 16L46 14L50 28L42 38L36 28Z", Lime)
            .Line("M44 4C68 26 46 58 16 47M32 52V59M21 60H43", 3.6f, Gold)),
        Lamp = Lit(p => p.Line("M32 28V56M20 58H44", 5, Gold).Line("M46 30V42", 1.4f, Gold).Disc(46, 43, 2.4f, Gold)
            .Oval(32, 31, 12, 5, Yellow).Flat("M6 30C10 -2 54 -2 58 30Z", Green)),
        Windmill = Lit(p => p.Flat("M20 28H44L47 62H17Z", White).Flat("M17 29L32 12L47 29Z", Tan).Line("M32 55V60", 7, Blue)
            .Around(6, a => a.Line("M32 26V1", 1.6f, Cocoa).Flat("M32 2L43 6L32 19Z", Clay), 32, 26).Disc(32, 26, 3, Cocoa)),
        Wreck = Lit(p => p.Turned(-20, t => t.Line("M32 40V4M20 12H44", 3.2f, Cocoa).Flat("M21 13H43L45 30L38 25L34 32L28 24L20 29Z", Cream)
            .Flat("M4 36H38L34 43L42 46L38 55H16Z", Brown).Dots(2, Yellow, 16, 43, 26, 43))
            .Line("M5 56q7 -6 13 0t14 0t14 0t13 0", 7, Teal)),
        Steamer = Lit(p => p.Dots(4.5f, White, 24, 6, 32, 4).Line("M18 13V26M28 13V26", 5, Coal).Box(9, 24, 40, 18, White)
            .Dots(2.2f, Blue, 16, 32, 24, 32, 32, 32).Flat("M1 42H62L56 54H9Z", Navy)
            .Disc(47, 42, 13, Red).Around(4, a => a.Line("M47 32V52", 1.4f, Cream).Line("M40 35L54 49", 1.4f, Cream), 47, 42)),
        Lantern = Lit(p => p.Line("M32 1V10M32 50V63", 2.6f, Gold).Oval(32, 30, 25, 20, Red).Oval(32, 30, 15, 20, Orange)
            .Oval(32, 30, 6, 20, Yellow).Line("M23 10H41M23 50H41", 5, Gold)),
        StreetLamp = Lit(p => p.Line("M32 30V60M24 61H40M22 40H42", 3.6f, Coal).Flat("M19 13H45L40 32H24Z", Yellow)
            .Line("M19 13L24 32H40L45 13M32 13V32", 2, Coal).Flat("M15 14L32 1L49 14Z", Coal)),
        Fountain = Lit(p => p.Both(h => h.Line("M32 22C28 -4 10 4 9 38M32 22Q22 8 19 24", 3, Sky)).Line("M32 22V48", 6, Cream)
            .Flat("M17 26H47Q44 35 32 35Q20 35 17 26Z", Cream).Flat("M3 44H61L55 60H9Z", Teal)
            .Dots(2.6f, Yellow, 16, 52, 27, 52, 37, 52, 48, 52)),
        WateringCan = Lit(p => p.Ring(48, 34, 11, 4, Pine).Line("M24 48L9 26", 5, Teal).Line("M4 27L13 20", 5, Gold)
            .Box(20, 22, 30, 35, Teal, 4).Small(35, 40, 0.32f, s => Flower(s, 6, 9, White, 8, Yellow))),
        Tram = Lit(p => p.Line("M32 13L23 7L32 2L41 7Z", 1.8f, Coal).Line("M20 54L14 62M44 54L50 62", 3, Coal)
            .Box(12, 13, 40, 43, Yellow, 8).Box(17, 20, 13, 16, Navy).Box(34, 20, 13, 16, Navy).Line("M14 41H50", 2.6f, Red)
            .Disc(32, 48, 4, White)),
        Cake = Lit(p => p.Line("M6 52H58M32 52V60M22 61H42", 3.4f, Silver).Box(11, 26, 42, 24, Cocoa).Line("M12 41H52", 3.4f, Cream)
            .Flat("M10 24H54V33q-5 6 -9 0q-4 6 -9 0q-4 6 -8 0q-5 6 -9 0q-4 6 -9 0Z", Blush).Dots(4.4f, Red, 19, 20, 32, 19, 45, 20)),
        Tent = Lit(p => p.Line("M32 10V2", 2, Cocoa).Flat("M32 8Q42 24 62 32L58 57H6L2 32Q22 24 32 8Z", Cream).Line("M5 33H59", 4, Wine)
            .Flat("M32 33Q35 50 45 57H19Q29 50 32 33Z", Gold)),
        Circus = Lit(p => p.Flat("M32 0L44 4L32 9Z", Yellow).Box(8, 32, 48, 27, White).Line("M13 34V56M51 34V56", 6, Red)
            .Flat("M32 7Q42 26 62 34H2Q22 26 32 7Z", Red).Flat("M32 7L41 34H23Z", White).Flat("M32 36L43 59H21Z", Navy)
            .Line("M4 34H60", 3.4f, Gold)),
        Hut = Lit(p => p.Box(42, 8, 7, 16, Slate).Flat("M10 30L32 11L54 30V59H10Z", Brown).Line("M11 38H53M11 46H53M11 53H53", 1.2f, Cocoa)
            .Line("M4 32L32 8L60 32", 7, White).Box(17, 36, 11, 11, Yellow).Box(36, 38, 11, 21, Red)),
        SweetHouse = Lit(p => p.Flat("M10 30L32 8L54 30V60H10Z", Tan).Line("M4 33L32 6L60 33", 8, White)
            .Dots(2.8f, Red, 11, 26, 25, 13, 39, 13, 53, 26).Dots(2.8f, Green, 18, 19, 32, 7, 46, 19).Line("M32 49V56", 12, Pink)
            .Dots(4.4f, Yellow, 18, 42, 46, 42).Small(32, 29, 0.2f, s => s.Flat(HeartShape, Red))),
        Barn = Lit(p => p.Flat("M8 60V28L17 13L32 6L47 13L56 28V60Z", Red).Line("M5 30L16 12L32 4L48 12L59 30", 4, Slate)
            .Line("M20 36H44V59H20ZL44 59M44 36L20 59", 2.6f, White).Disc(32, 22, 5, Yellow)),
        Manor = Lit(p => p.Disc(46, 15, 13, Cream).Flat("M6 61V34L3 34L14 17L22 30V22H19L30 1L41 22H38V34L50 26L62 40H57V61Z", Coal)
            .Line("M30 23V28M14 39V44M48 43V48", 5, Yellow).Line("M31 50V58", 8, Orange)),
        Skate = Lit(p => p.Line("M8 57H52Q60 56 59 49M18 48V56M44 48V56", 3, Steel).Flat("M11 6H32Q32 30 50 34Q58 38 55 47H10Z", White)
            .Line("M11 48H54", 3.4f, Brown).Line("M26 15H33M27 22H35M31 30L38 27", 2, Red).Line("M11 7H32", 5, Sky)),
        CableCar = Lit(p => p.Line("M2 14L62 3M32 9V24", 2.6f, Coal).Box(11, 23, 42, 37, Red, 9).Box(16, 29, 14, 14, Ice)
            .Box(34, 29, 14, 14, Ice).Line("M13 50H51", 3, White)),
        Maze = Lit(p => p.Disc(32, 32, 30, Sand)
            .Line("M38 6A26 26 0 1 1 26 6M26 49A18 18 0 1 1 38 49M38 24A10 10 0 1 1 26 24M32 42V50M6 32H14M42 32H50", 3.6f, Cocoa)
            .Disc(32, 32, 3.6f, Red)),
        Topiary = Lit(p => p.Line("M32 20V50", 3.4f, Brown).Disc(32, 10, 9, Green).Oval(32, 31, 17, 12, Green)
            .Dots(1.8f, Blush, 24, 28, 35, 34, 40, 27, 30, 8).Flat("M20 48H44L40 62H24Z", Clay)),
        Temple = Lit(p => p.Flat("M3 21L32 4L61 21Z", Cream).Disc(32, 15, 3, Gold).Line("M12 28V52M25 28V52M39 28V52M52 28V52", 6.5f, White)
            .Line("M7 25H57M7 54H57M3 59H61", 4.4f, Sand)),
        Column = Lit(p => p.Box(20, 16, 24, 40, White, 0).Line("M26 20V54M32 20V54M38 20V54", 1.6f, Silver)
            .Line("M15 10H49M16 58H48", 7, Cream).Both(h => h.Disc(14, 15, 8, Cream).Ring(14, 15, 3.6f, 1.8f, Tan))),
        Masks = Lit(p => p.Flat("M28 18Q44 24 61 18Q64 56 44 60Q26 56 28 18Z", Teal).Line("M38 50Q44 43 51 50M49 33H55", 3, Navy)
            .Flat("M3 5Q20 11 37 5Q40 44 20 48Q0 44 3 5Z", Yellow).Line("M9 21q3 -4 7 0M24 21q3 -4 7 0", 2.8f, Cocoa)
            .Flat("M11 30H29Q20 46 11 30Z", Cocoa)),
        OperaMask = Lit(p => p.Flat("M44 24Q38 4 56 1Q60 16 44 24Z", Magenta).Line("M55 38L59 62", 2.4f, Gold)
            .Both(h => h.Flat("M33 26Q16 18 1 20Q2 48 20 46L33 39Z", Gold).Flat("M10 29Q20 25 26 35Q15 41 10 29Z", Coal))
            .Rays(32, 28, 6, 3, 4, Teal)),
        Puppet = Lit(p => p.Line("M10 5H54", 4, Brown).Line("M12 5V32M52 5V26M32 5V14", 1, Steel)
            .Line("M12 33L30 36L52 27M29 46L22 60M35 46L44 58", 4, Sand).Flat("M26 30H38L42 49H22Z", Teal).Disc(32, 23, 8, Blush)
            .Flat("M23 19L32 7L41 19Z", Red).Dots(1.2f, Coal, 29, 23, 35, 23)),
        MirrorBall = Lit(p => p.Line("M32 1V12", 2, Steel).Disc(32, 36, 25, Silver)
            .Line("M10 25H54M7 36H57M10 47H54M32 11V61M32 11C10 22 10 50 32 61C54 50 54 22 32 11", 1.3f, Purple)
            .Rays(19, 22, 13, 3, 4, White).Rays(50, 48, 8, 2, 4, Pink)),
        FerrisWheel = Lit(p => p.Line("M18 62L32 28L46 62", 3.4f, Silver).Ring(32, 28, 21, 2.4f, Yellow)
            .Around(4, a => a.Line("M32 28V7M32 28L47 13", 1.4f, Yellow).Disc(32, 7, 5.4f, Pink).Disc(47, 13, 5.4f, Sky), 32, 28)
            .Disc(32, 28, 4, Red)),
        Airship = Lit(p => p.Flat("M14 28L2 12V44Z", Red).Line("M26 40V48M42 40V48", 1.6f, Cocoa).Oval(34, 27, 28, 15, Cream)
            .Line("M8 27H61M12 21Q34 14 57 21M12 33Q34 40 57 33", 1.4f, Tan).Box(22, 46, 24, 9, Brown, 4)
            .Dots(1.7f, Yellow, 28, 50, 34, 50, 40, 50)),
        Submarine = Lit(p => p.Line("M34 18V6H42", 3.4f, Steel).Box(25, 15, 18, 14, Orange, 4).Flat("M12 39L2 27V51Z", Clay)
            .Oval(35, 39, 27, 15, Orange).Dots(5, Cream, 23, 39, 36, 39, 49, 39).Dots(3.4f, Blue, 23, 39, 36, 39, 49, 39)),
        Sandcastle = Lit(p => p.Line("M32 16V2", 1.4f, Cocoa).Flat("M32 1L44 5L32 9Z", Red)
            .Flat("M4 60L7 28H11V32H15V28H19L20 40H22L23 15H28V19H36V15H41L42 40H44L45 28H49V32H53V28H57L60 60Z", Gold)
            .Line("M32 50V56M32 27V29", 7, Brown)),
        Surfboards = Lit(p => p.Turned(-16, t => t.Flat("M22 0C38 16 34 48 29 60H15C10 48 6 16 22 0Z", Teal).Line("M22 6V58", 3, White))
            .Turned(14, t => t.Flat("M43 0C59 16 55 48 50 60H36C31 48 27 16 43 0Z", Yellow).Line("M35 24H51M34 33H52", 4, Magenta))),
        Bridge = Lit(p => p.Line("M6 56q7 -5 13 0t13 0t13 0t13 0", 5, Teal).Flat("M1 54V32Q26 10 63 34V54H48C48 26 16 26 16 54Z", Steel)
            .Line("M3 22L18 14L33 15L46 14L61 25M4 22V32M18 14L19 25M33 15L32 24M46 14L48 26M60 25V33", 2.6f, Cocoa)),
        SnowGlobe = Lit(p => p.Disc(32, 27, 25, Sky).Flat("M11 41Q32 32 53 41L46 50H18Z", White)
            .Small(32, 27, 0.5f, s => s.Flat("M32 1L46 21H40L53 37H45L59 54H5L19 37H11L24 21H18Z", Pine))
            .Dots(1.6f, White, 16, 22, 23, 11, 44, 14, 49, 27).Flat("M15 48H49L54 62H10Z", Wine).Line("M16 55H48", 2, Gold)),
        Teddy = Lit(p => Eyes(p.Dots(7, Brown, 17, 9, 47, 9).Line("M12 40L24 38M52 40L40 38M15 56L26 52M49 56L38 52", 10, Brown)
            .Oval(32, 46, 14, 14, Tan).Disc(32, 21, 16, Tan).Oval(32, 27, 7, 5.5f, Cream), 7, 19, 1.8f).Disc(32, 25, 2.4f, Coal)
            .Flat("M23 33L41 42V33L23 42Z", Red)),
        Bauble = Lit(p => p.Ring(32, 6, 4, 1.8f, Gold).Box(26, 9, 12, 8, Gold).Disc(32, 38, 24, Red)
            .Line("M12 28Q32 34 52 28M12 49Q32 55 52 49", 2.6f, Yellow).Rays(32, 41, 8, 3.4f, 6, White).Dots(2.2f, White, 17, 39, 47, 39)),
        Bench = Lit(p => Heart(p.Line("M10 28V60M54 28V60", 3.6f, Coal).Line("M6 30H58M6 38H58", 5.5f, Tan)
            .Line("M4 48H60", 6, Brown), 32, 13, 0.42f, Red)),
        Gate = Lit(p => p.Line("M10 60V28A22 22 0 0 1 54 28V60", 10, Green)
            .Line("M20 60V24M28 60V17M36 60V17M44 60V24M16 34H48M16 54H48", 2, Gold)
            .Dots(3.4f, Pink, 9, 48, 11, 28, 19, 11, 34, 6, 49, 15, 55, 33, 53, 52).Disc(32, 43, 4.4f, Gold)),
        Gondola = Lit(p => p.Line("M48 6V50", 5, White).Line("M46 14L50 11M46 24L50 21M46 34L50 31", 3, Red).Box(22, 34, 15, 10, Red)
            .Flat("M3 18Q8 42 32 42Q52 42 62 28Q60 54 32 54Q0 54 3 18Z", Coal).Line("M3 21H10M4 26H11", 2, Gold)
            .Line("M6 57q7 -5 13 0t13 0t13 0t13 0", 4, Sky)),
        Throne = Lit(p => p.Flat("M16 44V14Q24 12 32 2Q40 12 48 14V44Z", Gold).Flat("M21 42V19L32 11L43 19V42Z", Red)
            .Line("M11 34V60M53 34V60M11 51H53", 5.5f, Gold).Box(15, 40, 34, 9, Wine, 4).Dots(4, Yellow, 11, 32, 53, 32, 16, 12, 48, 12)),
        Painting = Lit(p => p.Box(3, 8, 58, 48, Gold).Dots(5.5f, Yellow, 6, 11, 58, 11, 6, 53, 58, 53, 32, 8).Box(10, 15, 44, 34, Sky, 0)
            .Disc(43, 24, 4.5f, Cream).Flat("M10 49V40L22 27L34 41L42 35L54 44V49Z", Green)),
        Mirror = Lit(p => p.Oval(32, 34, 22, 28, Gold).Dots(4.4f, Yellow, 32, 5, 24, 8, 40, 8, 32, 60, 10, 34, 54, 34)
            .Oval(32, 34, 17, 23, Ice).Line("M22 34L35 19M26 43L42 25", 3, White));
}
