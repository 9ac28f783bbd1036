/*
 * Builds pictures of objects as static Things, each from a lambda that draws on a ThingPen and is
 * handed to Lit. The drawing calls return the pen, so a picture is one chain painted back to
 * front: a later call covers what an earlier one left. Coordinates are laid out around a middle of
 * 32, 32. Lit, Heart, Flame and the path constants are shared with the sky pictures in the same
 * partial class. Because these are fields of one type, an exception in one initialiser makes the
 * whole class unusable.
 */
using Externals;
using static Game.Paints;

namespace Game;

// Jewels, tools, instruments and toys.
public static partial class Emblems
{
    /// <summary>
    /// Around repeats a piece drawn once at the top, so Doily's 12 discs stand 30 degrees apart. It
    /// turns about 32, 32 unless given a centre; Jade passes 32, 30 because its ring lies there. A
    /// Ring's width straddles its radius: Lifebuoy's 21 and 15 give edges at 21 - 7.5 = 13.5 and 21
    /// + 7.5 = 28.5, the same arcs its red bands use, so these numbers must change together. Shapes
    /// inside Turned are drawn upright first and may leave the sheet, as Swords does at y = -8.
    /// Calls wrapped in Heart or Flame run before the heart or flame is drawn.
    /// </summary>
    public static readonly Thing
        SeaGlass = Lit(p => p.Flat("M6 26Q8 6 28 5Q44 10 36 30Q16 44 6 26Z", Mint).Flat("M38 26Q56 12 61 34Q58 50 42 46Q32 40 38 26Z", Sky)
            .Flat("M12 48Q22 32 38 48Q40 62 22 60Q10 58 12 48Z", Green)
            .Line("M13 21Q16 13 24 12M44 29L50 26M19 48L24 45", 2.6f, White)),
        Shutter = Lit(p => p.Flat("M9 60V26A23 23 0 0 1 55 26V60Z", Blue).Line("M32 4V59", 2, Navy)
            .Both(h => h.Line("M19 18H27M15 26H27M15 34H27M15 42H27M15 50H27", 3, Sky)).Line("M6 60H58", 4, Sand)),
        Anchor = Lit(p => p.Line("M32 15V57M21 23H43M10 40Q14 57 32 57Q50 57 54 40", 5.5f, Navy).Ring(32, 9, 5.5f, 4, Navy)
            .Both(h => h.Flat("M3 46L8 31L20 41Z", Navy))),
        Lighthouse = Lit(p => p.Both(h => h.Flat("M28 16L1 7V25Z", Yellow)).Flat("M24 22H40L45 60H19Z", White)
            .Flat("M23 29H41L42 38H22ZM21 46H43L44 55H20Z", Red).Box(26, 11, 12, 10, Gold)
            .Flat("M22 12L32 2L42 12Z", Red).Line("M22 22H42M14 60H50", 3.4f, Navy)),
        Bottle = Lit(p => p.Turned(38, t => t.Box(27, -2, 10, 9, Tan)
            .Flat("M26 5H38V17Q46 21 46 29V59Q46 64 41 64H23Q18 64 18 59V29Q18 21 26 17Z", Mint).Box(26, 28, 12, 29, Cream)
            .Line("M26 42H38", 3, Red))),
        Knot = Lit(p => p.Line("M4 54C30 50 54 34 46 16C40 2 22 4 18 16C10 34 34 50 60 54", 10, Brown)
            .Line("M4 54C30 50 54 34 46 16C40 2 22 4 18 16C10 34 34 50 60 54", 6, Sand)
            .Line("M15 22l5 1M22 9l3 4M40 9l-3 4M49 23l-5 1M41 38l-4 -4M14 54l-1 -5M50 54l1 -5", 1.4f, Brown)),
        Helm = Lit(p => p.Around(8, a => a.Line("M32 32V4", 4.4f, Brown)).Ring(32, 32, 19, 7, Tan).Disc(32, 32, 7, Gold)
            .Disc(32, 32, 2.6f, Cocoa)),
        Lifebuoy = Lit(p => p.Ring(32, 32, 21, 15, White)
            .Around(4, a => a.Flat("M21 5.7A28.5 28.5 0 0 1 43 5.7L37 19.5A13.5 13.5 0 0 0 27 19.5Z", Red))),
        Amber = Lit(p => p.Flat(DropShape, Gold).Oval(32, 44, 4, 7, Cocoa).Disc(32, 35, 3, Cocoa)
            .Both(h => h.Line("M30 40L23 35M29 44H22M30 47L24 53", 1.3f, Cocoa)).Line("M20 33L28 18", 3, Cream)),
        Turquoise = Lit(p => p.Around(14, a => a.Disc(32, 7, 4.6f, Silver)).Disc(32, 32, 24, Steel).Disc(32, 32, 21, Rgb(0x2FD0CB))
            .Line("M16 24L27 30L30 42L24 50M27 30L40 22L44 15M30 42L48 38", 1.3f, Cocoa)),
        Garnet = Lit(p => p.Flat("M20 4H44L58 18V46L44 60H20L6 46V18Z", Wine).Box(19, 17, 26, 30, Red, 3)
            .Line("M20 5L22 17M44 5L42 17M7 18L19 20M57 18L45 20M7 46L19 44M57 46L45 44M20 59L22 47M44 59L42 47", 1.3f, Pink)
            .Line("M24 29L31 22", 3, Blush)),
        Opal = Lit(p => p.Oval(32, 32, 24, 30, Gold).Oval(32, 32, 20, 26, Ice).Flat("M17 24L29 10L33 26Z", Pink)
            .Flat("M35 14L48 26L36 33Z", Mint).Flat("M15 32L30 30L23 48Z", Yellow)
            .Flat("M32 36L49 34L38 54Z", Lilac).Rays(29, 29, 9, 2, 4, White)),
        Jade = Lit(p => p.Ring(32, 30, 16, 18, Rgb(0x3FB47E)).Around(8, a => a.Line("M30 13a2.5 2.5 0 1 1 3 3", 1.3f, Mint), 32, 30)
            .Line("M32 1V22M32 38V56M32 55L27 63M32 55L37 63", 3, Red)),
        Moonstone = Lit(p => p.Disc(34, 30, 22, Ice).Oval(31, 24, 12, 8, White).Flat("M22 5A29 29 0 1 0 61 40C40 62 4 40 22 5Z", Steel)),
        Scarab = Lit(p => p.Both(h => h.Line("M22 26L10 18L14 6M19 38L6 38M22 48L12 59", 3.2f, Gold)).Disc(32, 14, 8, Gold)
            .Oval(32, 38, 18, 22, Gold).Oval(32, 38, 15, 19, Blue).Line("M18 31H46M32 31V57", 2.2f, Gold)),
        Diamond = Lit(p => p.Flat("M16 8H48L62 25L32 60L2 25Z", Sky).Flat("M22 25L32 8L42 25L32 60Z", Ice)
            .Line("M3 25H61M16 9L22 25M48 9L42 25", 1.4f, White)),
        Rings = Lit(p => p.Ring(22, 40, 16, 5.5f, Gold).Ring(42, 40, 16, 5.5f, Yellow).Flat("M35 8H49L54 15L42 26L30 15Z", Ice)),
        Kettle = Lit(p => p.Line("M18 26C16 0 52 0 50 26", 4, Cocoa).Line("M16 46L4 28", 6, Clay).Flat("M11 57C8 10 60 10 57 57Z", Orange)
            .Line("M12 56H56", 4, Clay).Disc(34, 19, 4, Cocoa).Line("M19 44Q20 33 27 29", 3, Cream)),
        Cog = Lit(p => p.Around(10, a => a.Box(27, 2, 10, 12, Gold)).Ring(32, 32, 18, 11, Gold).Around(5, a => a.Line("M32 28V16", 4, Tan))
            .Ring(32, 32, 5, 4, Yellow)),
        Tankard = Lit(p => p.Line("M44 22H56V44L44 48", 5, Slate).Flat("M12 16H44L47 59H9Z", Steel).Line("M12 26H44M10 51H46", 3, Silver)
            .Dots(7, Cream, 15, 14, 26, 10, 39, 13)),
        Swords = Lit(p => p.Both(h => h.Turned(42, t => t.Flat("M32 -8L37 0V46H27V0Z", Sky).Line("M32 0V44", 1.2f, White)
            .Line("M32 48V62", 5, Cocoa).Line("M22 47H42", 4.5f, Gold)))),
        GoldLeaf = Lit(p => p.Flat("M10 52C0 20 28 4 58 5C60 36 44 62 10 52Z", Gold)
            .Line("M4 60L48 15M20 44L18 26M20 44L38 47M32 32V17M32 32L47 33", 2, Cream)),
        Spool = Lit(p => p.Box(14, 12, 30, 40, Silver).Line("M15 20L43 17M15 28L43 25M15 36L43 33M15 44L43 41", 1.5f, Steel)
            .Line("M11 9H47M11 55H47", 7, Tan).Line("M44 44Q62 40 55 14", 1.8f, Steel).Line("M57 4L52 34", 2.6f, Slate)),
        Penny = Lit(p => p.Disc(32, 32, 29, Brown).Disc(32, 32, 26, Rgb(0xD98452)).Around(20, a => a.Disc(32, 10, 1.1f, Cocoa))
            .Line("M26 24L33 19V45M26 45H40", 5, Cocoa)),
        Horseshoe = Lit(p => p.Line("M18 9C-4 66 68 66 46 9", 12, Steel).Line("M12 8H23M41 8H52", 6, Slate)
            .Dots(1.8f, Coal, 14, 22, 14, 35, 21, 47, 50, 22, 50, 35, 43, 47)),
        Casket = Lit(p => p.Flat("M14 34L2 6L20 16L32 0L44 16L62 6L50 34Z", Lilac).Rays(32, 19, 10, 3, 4, White).Box(9, 32, 46, 27, Wine)
            .Line("M9 33H55M10 58H54M16 34V57M48 34V57", 3.4f, Gold).Disc(32, 43, 4.5f, Yellow)),
        Sandal = Lit(p => p.Flat("M26 36Q4 34 1 6Q14 16 20 15Q32 20 26 36Z", White).Line("M8 19L22 29", 1.4f, Steel)
            .Flat("M23 16H38V36Q48 45 60 47V53H20Z", Sand).Line("M20 55H60", 5, Brown)
            .Line("M23 20H38M23 28L38 34M38 27L22 42M43 41L36 52M52 46L48 52", 2.8f, Gold)),
        Yarn = Lit(p => p.Line("M36 48Q60 44 57 54T34 60", 2.6f, Red).Disc(28, 28, 24, Red)
            .Line("M10 16Q30 18 42 46M6 27Q24 28 33 50M22 6Q42 14 50 34M26 21L40 9M34 27L47 17", 1.8f, Wine)),
        Bouzouki = Lit(p => p.Turned(40, t => t.Line("M32 -3V30", 6, Cocoa).Line("M27 -2H37M27 3H37", 2.4f, Gold)
            .Flat("M32 20C58 44 50 66 32 66C14 66 6 44 32 20Z", Tan).Ring(32, 44, 6, 2, White).Disc(32, 44, 5, Cocoa)
            .Line("M31 0V57M33 0V57", 0.7f, Cream).Line("M26 57H38", 3, Cocoa))),
        Violin = Lit(p => p.Turned(30, t => t.Disc(32, 30, 12, Clay).Disc(32, 50, 15, Clay).Line("M32 0V40", 5, Coal).Disc(32, 0, 4, Brown)
            .Line("M24 42q-3 4 0 9M40 42q3 4 0 9M32 52V61", 2.2f, Coal)).Line("M6 20L58 54", 2, Sand)),
        Drum = Lit(p => p.Line("M8 4L28 22M56 4L36 22", 3.4f, Tan).Oval(32, 51, 25, 9, Gold).Box(7, 27, 50, 23, Red, 0)
            .Oval(32, 47, 25, 8, Red).Line("M8 32L18 52L27 36L37 54L46 35L56 48", 2, White).Oval(32, 27, 25, 9, Gold)
            .Oval(32, 26, 22, 7, Cream)),
        MusicBox = Lit(p => p.Box(8, 36, 42, 23, Pink).Line("M8 37H50M50 48H58V40", 3.4f, Gold)
            .Small(29, 48, 0.25f, s => s.Flat(HeartShape, White)).Line("M22 27V8L42 4V23", 3.2f, Purple).Dots(5, Purple, 18, 27, 38, 23)),
        Saxophone = Lit(p => p.Line("M8 7L20 5Q26 7 25 16", 4, Gold).Line("M25 16L22 46Q24 60 37 54L45 38", 10, Gold)
            .Flat("M38 40L38 24L60 36L48 45Z", Yellow).Line("M39 25L59 35", 3.5f, Brown).Dots(2.3f, White, 25, 21, 24, 29, 23, 37)),
        Tambourine = Lit(p => p.Disc(32, 31, 25, Clay).Disc(32, 31, 19, Cream).Around(6, a => a.Oval(32, 7, 6, 4, Yellow), 32, 31)
            .Rays(32, 31, 11, 5, 8, Teal).Line("M46 52L52 62M50 49L61 55", 3, Magenta)),
        Record = Lit(p => p.Disc(32, 32, 29, Coal).Ring(32, 32, 23, 1, Slate).Ring(32, 32, 17, 1, Slate).Disc(32, 32, 11, Red)
            .Disc(32, 32, 2.2f, White).Line("M13 24Q16 16 24 13", 2.4f, Silver)),
        Piano = Lit(p => p.Flat("M8 30L48 3Q56 12 54 30Z", Slate).Line("M44 10V30", 1.8f, Gold).Box(4, 28, 56, 18, Coal)
            .Line("M10 44V59M54 44V59M32 44V54", 4, Coal).Box(8, 35, 48, 8, White, 0)
            .Line("M14 35v4M20 35v4M30 35v4M36 35v4M42 35v4M51 35v4", 2.2f, Coal)),
        Stamp = Lit(p => p.Disc(32, 32, 29, Cream).Ring(32, 32, 26, 2.8f, Red).Around(16, a => a.Disc(32, 11, 1, Red))
            .Turned(45, t => t.Both(h => h.Flat("M32 14Q29 16 29 27L15 35V39L29 35L30 43L25 48L32 47Z", Navy)))),
        Suitcase = Lit(p => p.Line("M23 18V9H41V18", 4, Cocoa).Box(3, 17, 58, 39, Tan, 5).Line("M14 19V54M50 19V54", 4, Cocoa)
            .Disc(27, 30, 6.5f, Teal).Turned(12, t => t.Box(32, 38, 14, 10, Red))),
        Locomotive = Lit(p => p.Dots(5.5f, White, 17, 9, 26, 6, 35, 6).Flat("M10 16H23L20 30H13Z", Coal).Box(5, 28, 38, 20, Green, 8)
            .Box(38, 17, 21, 31, Red).Box(43, 22, 11, 10, Yellow).Line("M36 16H61", 3.4f, Coal)
            .Dots(7, Coal, 14, 52, 30, 52).Disc(49, 49, 10, Coal).Line("M14 52H49", 2.4f, Gold)),
        Balloon = Lit(p => p.Line("M25 44L27 55M39 44L37 55", 1.4f, Cocoa).Flat("M25 47C-14 8 22 1 32 1C42 1 78 8 39 47Z", Red)
            .Flat("M28 47C10 14 24 1 32 1C40 1 54 14 36 47Z", Yellow).Oval(32, 24, 4.5f, 23, Teal).Box(25, 53, 14, 10, Brown)),
        Map = Lit(p => p.Flat("M4 12L22 7L42 13L60 8V52L42 57L22 51L4 56Z", Sand).Flat("M22 7L42 13V57L22 51Z", Cream)
            .Line("M11 46l4 -4M19 37l5 -1M29 38l5 1M38 36l3 -4", 2.4f, Brown).Line("M42 18L53 29M53 18L42 29", 4, Red)),
        Postcard = Lit(p => p.Turned(-8, t => t.Box(3, 11, 58, 42, White).Box(7, 15, 28, 34, Sky, 0).Box(7, 37, 28, 12, Blue, 0)
            .Disc(17, 25, 5, Yellow).Box(46, 15, 11, 13, Red, 0).Line("M40 36H56M40 42H56M40 48H50", 1.6f, Steel))),
        Fan = Lit(p => p.Flat("M32 54L1 26Q32 -8 63 26Z", Red).Line("M32 54L12 17M32 54L25 11M32 54L39 11M32 54L52 17", 1.3f, Gold)
            .Flat("M32 56L19 42Q32 30 45 42Z", Gold).Dots(3, Blush, 18, 23, 32, 18, 46, 23).Line("M32 54V62", 3, Wine)),
        Button = Lit(p => p.Disc(32, 32, 27, Teal).Ring(32, 32, 20, 2.4f, Mint).Dots(4, Navy, 25, 25, 39, 25, 25, 39, 39, 39)
            .Line("M25 25L39 39M39 25L25 39", 2.6f, Yellow)),
        Pocket = Lit(p => p.Flat("M20 14L34 1L48 14Z", Red).Flat("M8 12H56L53 47L32 61L11 47Z", Blue)
            .Line("M12 19H52M14 22L16 44L32 55L48 44L50 22M16 31Q26 30 32 39Q38 30 48 31", 1.6f, Gold).Dots(2.4f, Orange, 12, 15, 52, 15)),
        Cushion = Lit(p => p.Around(4, a => a.Line("M10 10L4 4", 5, Gold))
            .Flat("M8 8Q32 14 56 8Q50 32 56 56Q32 50 8 56Q14 32 8 8Z", Magenta).Line("M20 20L44 44M44 20L20 44", 1.8f, Wine)
            .Disc(32, 32, 4.5f, Yellow)),
        Terrier = Lit(p => p.Flat("M6 14L14 28H34L38 8L43 16L47 9L49 20L62 25L60 38L48 36L47 56H37L35 48H21L19 56H8L10 34Z", Coal)
            .Line("M36 28L47 36", 4, Red).Disc(49, 24, 1.4f, White)),
        Jumper = Lit(p => p.Flat("M22 7Q32 14 42 7L54 13L63 44L53 47L48 29V58H16V29L11 47L1 44L10 13Z", Red)
            .Line("M17 31l5 -5l5 5l5 -5l5 5l5 -5l5 5M23 8Q32 16 41 8M18 56H46", 3, White).Dots(1.8f, White, 22, 41, 32, 41, 42, 41)),
        Doily = Lit(p => p.Around(12, a => a.Disc(32, 9, 7, White).Disc(32, 8, 2.6f, Pink)).Disc(32, 32, 20, White)
            .Around(8, a => a.Oval(32, 21, 2.6f, 5.5f, Pink)).Disc(32, 32, 3, Pink)),
        Carpet = Lit(p => p.Line("M13 17L7 13M10 26L3 23M7 35L1 33M56 28L62 30M53 38L60 41M50 47L56 51", 2.4f, Yellow)
            .Flat("M15 13Q28 26 38 18T59 22L49 52Q40 40 30 48T5 41Z", Wine)
            .Line("M17 21Q28 30 38 23Q46 18 53 24L47 43Q38 37 29 43Q20 46 11 39Z", 1.8f, Gold).Rays(32, 33, 8, 4, 4, Teal)),
        MagicLamp = Lit(p => p.Line("M5 26Q0 16 12 14T20 4", 3.4f, Lilac).Ring(53, 35, 7, 3.4f, Gold)
            .Flat("M2 29Q16 36 22 30H46Q54 48 34 50Q14 50 2 29Z", Gold).Flat("M24 30Q34 16 44 30ZM22 58L31 48H37L46 58Z", Yellow)
            .Disc(34, 20, 3, Red)),
        Cauldron = Lit(p => p.Dots(7, Lime, 20, 24, 32, 21, 44, 24).Disc(24, 9, 4, Lime).Disc(40, 6, 3, Mint)
            .Line("M18 52L14 61M46 52L50 61", 4.5f, Coal).Oval(32, 42, 25, 17, Coal).Line("M9 28H55", 6, Slate)),
        WitchHat = Lit(p => p.Oval(32, 50, 30, 9, Rgb(0x43306B)).Flat("M16 48L28 8Q42 -2 54 16L40 14L48 48Z", Purple)
            .Line("M19 43H45", 7, Orange).Line("M28 39H36V47H28Z", 2, Yellow)),
        Door = Lit(p => p.Flat("M9 61V26A23 23 0 0 1 55 26V61Z", Slate).Flat("M14 61V26A18 18 0 0 1 50 26V61Z", Coal)
            .Flat("M14 61V26Q16 10 34 10V55Z", Brown).Line("M14 28L26 26M14 48L26 46", 3, Coal).Dots(2, Yellow, 39, 32, 46, 32)),
        Candle = Lit(p => Flame(p.Box(23, 26, 18, 30, Cream).Line("M27 28V38M35 28V33", 4, White).Oval(32, 57, 21, 5, Gold)
            .Ring(54, 51, 5, 2.6f, Gold), 32, 13, 0.4f)),
        Sledge = Lit(p => p.Line("M4 54H48Q62 52 58 40M16 44V53M42 44V53", 3.5f, Gold).Box(18, 13, 18, 20, Green)
            .Line("M27 14V30", 3, Yellow).Flat("M4 16Q14 16 16 28Q32 38 44 28L54 24Q54 46 40 46H16Q4 44 4 16Z", Red)),
        Window = Lit(p => p.Box(8, 4, 48, 54, Brown).Box(13, 9, 38, 44, Sky, 0)
            .Flat("M13 53V38Q22 50 32 46Q44 50 51 36V53ZM13 9H28Q16 12 13 24Z", White).Rays(42, 19, 7, 2, 6, White)
            .Line("M32 8V54M12 30H52", 3.4f, Brown).Line("M6 58H58", 6, White)),
        Egg = Lit(p => p.Flat("M32 2C52 2 68 61 32 61C-4 61 12 2 32 2Z", Lilac).Line("M12 37l7 -6l6 6l7 -6l7 6l6 -6l7 6", 4, Yellow)
            .Line("M18 20Q32 25 46 20", 4, Mint).Dots(3, White, 21, 48, 32, 51, 43, 48)),
        Maypole = Lit(p => p.Line("M32 10Q24 38 4 50", 3.6f, Pink).Line("M32 10Q40 38 60 50", 3.6f, Sky)
            .Line("M32 10Q28 40 17 58", 3.6f, Yellow).Line("M32 10Q36 40 47 58", 3.6f, Purple).Line("M32 5V61", 4, Tan)
            .Line("M20 12H44", 7, Green).Dots(2.6f, Red, 22, 12, 32, 13, 42, 12)),
        LoveLetter = Lit(p => Heart(p.Box(3, 12, 58, 41, Cream)
            .Line("M5 14L32 36L59 14M5 51L23 30M59 51L41 30", 1.6f, Tan), 32, 35, 0.4f, Red)),
        Arrow = Lit(p => Heart(p.Line("M36 28L56 10", 3, Brown), 32, 33, 0.85f, Red).Line("M7 56L27 37", 3, Brown)
            .Flat("M63 3L59 18L48 7Z", Gold).Flat("M1 54L10 46L16 47L17 53L9 62L8 55Z", White)),
        GoldHeart = Lit(p => Heart(Heart(p, 32, 32, 1.05f, Gold), 32, 31, 0.72f, Yellow).Rays(20, 21, 9, 2.4f, 4, White)),
        Lips = Lit(p => p.Flat("M2 33Q18 8 32 20Q46 8 62 33Q32 68 2 33Z", Red).Line("M6 33Q20 31 32 35Q44 31 58 33", 2.6f, Wine)
            .Line("M21 42Q25 45 30 45", 2.6f, Blush)),
        Bow = Lit(p => p.Both(h => h.Flat("M30 28L10 54L20 53L23 61L33 32Z", Wine).Flat("M32 27C-6 -12 -8 56 32 31Z", Red)
            .Line("M26 28L15 25", 2, Wine)).Box(26, 22, 12, 14, Red, 4)),
        WaxSeal = Lit(p => Heart(p.Around(9, a => a.Disc(32, 13, 10, Wine)).Disc(32, 32, 20, Red)
            .Ring(32, 32, 17, 1.6f, Wine), 32, 33, 0.42f, Wine)),
        RoyalSeal = Lit(p => p.Both(h => h.Flat("M22 36L11 59L20 57L25 63L32 42Z", Blue)).Rays(32, 26, 25, 21, 16, Gold)
            .Disc(32, 26, 17, Red).Flat("M22 34L20 18L27 24L32 15L37 24L44 18L42 34Z", Yellow)),
        Marble = Lit(p => p.Disc(32, 32, 27, Ice).Flat("M10 46C14 14 42 42 52 14C56 50 26 28 10 46Z", Red)
            .Flat("M14 51C30 36 52 54 57 26C54 60 30 44 14 51Z", Blue).Line("M14 25Q17 14 28 12", 4, White)),
        Domino = Lit(p => p.Turned(25, t => t.Box(17, 3, 30, 58, Coal, 5).Line("M21 32H43", 1.6f, Silver)
            .Dots(3, White, 25, 11, 32, 18, 39, 25, 25, 40, 39, 40, 25, 53, 39, 53))),
        Flag = Lit(p => p.Line("M9 5V61", 4, Tan).Box(11, 7, 48, 36, White, 0)
            .Flat("M11 7h12v12h-12ZM35 7h12v12h-12ZM23 19h12v12h-12ZM47 19h12v12h-12ZM11 31h12v12h-12ZM35 31h12v12h-12Z", Coal)),
        Shuttlecock = Lit(p => p.Turned(30, t => t.Flat("M24 46L11 8Q16 0 21 7Q26 -2 32 5Q38 -2 43 7Q48 0 53 8L40 46Z", White)
            .Line("M21 9L28 45M32 7V45M43 9L36 45M19 30H45", 1.4f, Steel).Disc(32, 52, 9, Cream).Line("M25 46H39", 5, Red))),
        Top = Lit(p => p.Turned(14, t => t.Line("M32 4V20", 6, Tan).Flat("M4 30Q32 2 60 30Q42 44 32 62Q22 44 4 30Z", Blue)
            .Line("M7 30Q32 38 57 30", 5.5f, Yellow).Line("M22 43Q32 46 42 43M20 21Q32 25 44 21", 3.4f, Red))),
        Kite = Lit(p => p.Line("M24 42Q20 60 4 60", 1.6f, Cocoa).Flat("M56 2L58 30L24 43L28 8Z", Red)
            .Flat("M56 2L43 19L28 8ZM43 19L58 30L24 43Z", Yellow).Flat("M15 47L27 54L26 46L17 55ZM7 54L13 64L16 56L5 63Z", Teal)),
        PaperBoat = Lit(p => p.Flat("M16 36L32 6L48 36L32 44Z", Silver).Flat("M2 28L32 39L62 28L48 52H16Z", White)
            .Line("M16 51L32 39L48 51", 1.2f, Steel).Line("M5 55q7 -6 13 0t14 0t14 0t13 0", 4.5f, Sky)),
        Flamingo = Lit(p => p.Disc(32, 32, 30, Rgb(0x24163F))
            .Line("M17 17Q19 8 27 12Q30 18 23 27Q20 38 34 38Q46 38 50 30Q36 20 28 31M35 38V56M35 46L44 44L40 38", 3, Pink)
            .Line("M22 55H44", 2.4f, Mint)),
        Chip = Lit(p => p.Around(4, a => a.Line("M20 4V14M28 4V14M36 4V14M44 4V14", 3.4f, Gold)).Box(12, 12, 40, 40, Coal, 4)
            .Box(22, 22, 20, 20, Mint).Disc(18, 18, 2, Silver)),
        Prism = Lit(p => p.Flat("M32 2L58 17L32 32L6 17Z", Mint).Flat("M6 17L32 32V62L6 47Z", Pink).Flat("M58 17L32 32V62L58 47Z", Sky)
            .Line("M32 17L45 24V40L32 47L19 40V24ZM19 24L32 32L45 24M32 32V47", 1.6f, White)),
        Rover = Lit(p => p.Line("M42 30V14M16 30L12 16", 2.6f, Steel).Box(35, 7, 18, 10, White).Disc(48, 12, 3, Blue)
            .Flat("M3 16Q14 22 19 7Z", Silver).Box(8, 28, 48, 14, Gold).Line("M11 52L20 40L32 52L44 40L53 52", 2.6f, Steel)
            .Dots(8, Slate, 11, 52, 32, 52, 53, 52).Dots(3, Silver, 11, 52, 32, 52, 53, 52)),
        TestTube = Lit(p => p.Turned(20, t => t.Line("M32 16V53", 19, Ice).Line("M32 35V53", 13, Lime).Line("M21 10H43", 5, Silver)
            .Dots(2, White, 30, 48, 34, 40)).Disc(53, 8, 3.6f, Lime).Disc(56, 19, 2.4f, Lime)),
        Magnet = Lit(p => p.Flat("M8 46V28A24 24 0 0 1 56 28V46H41V28A9 9 0 0 0 23 28V46Z", Red).Box(8, 44, 15, 11, Silver, 0)
            .Box(41, 44, 15, 11, Silver, 0).Line("M27 54l4 5l2 -5l4 5", 2.2f, Yellow)),
        Laser = Lit(p => p.Line("M12 52L42 22", 4, Red).Line("M7 57L20 44", 11, Slate).Rays(42, 22, 21, 5, 8, Red)
            .Rays(42, 22, 10, 4, 8, White)),
        Satellite = Lit(p => p.Turned(-35, t => t.Both(h => h.Line("M10 32H30", 2.4f, Steel).Box(0, 22, 21, 20, Blue, 1)
            .Line("M7 23V41M14 23V41M1 32H20", 1, Sky)).Box(25, 18, 14, 26, Gold).Flat("M20 55Q32 36 44 55Z", Silver)
            .Line("M32 52V61", 2, Red))),
        Rocket = Lit(p => p.Turned(35, t => t.Flat("M26 48H38L32 68Z", Orange).Both(h => h.Flat("M24 32L12 46V55L26 47Z", Red))
            .Flat("M32 -3C48 12 45 36 40 49H24C19 36 16 12 32 -3Z", White).Flat("M32 -3Q38 3 41 11H23Q26 3 32 -3Z", Red)
            .Disc(32, 24, 6, Blue))),
        Sceptre = Lit(p => p.Turned(35, t => t.Line("M32 22V64", 5, Gold).Line("M27 30H37M29 62H35", 4, Yellow).Disc(32, 15, 11, Red)
            .Line("M21 15H43M32 26V-4M27 0H37", 3, Yellow))),
        Hand = Lit(p => p.Line("M25 8V34M34 26V36M42 28V38M49 32V42M22 50L11 36", 8.5f, Gold).Box(21, 34, 32, 26, Gold, 10)
            .Line("M30 28V36M38 29V37M46 31V38", 1.2f, Brown).Rays(40, 10, 10, 2.6f, 4, Yellow).Rays(11, 15, 7, 2, 4, Yellow)),
        Knight = Lit(p => p.Flat("M18 52Q18 40 31 29L16 35L9 27L24 11L27 2L34 9Q56 16 47 52Z", Coal).Disc(26, 18, 1.8f, White)
            .Line("M38 15Q48 24 44 44", 2, Steel).Box(13, 51, 39, 10, Gold)),
        Sock = Lit(p => p.Flat("M26 4H50V40Q50 48 42 52L20 61Q4 60 10 46L26 36Z", Green).Line("M28 7H48", 7, White)
            .Line("M28 20H48M28 30H48", 3.6f, Yellow).Disc(16, 53, 7.5f, Red).Disc(44, 44, 6.5f, Red)),
        Well = Lit(p => p.Line("M15 18V44M49 18V44", 4, Brown).Line("M32 18V30", 1.4f, Cocoa).Disc(32, 32, 5, Yellow)
            .Flat("M4 21L16 4H48L60 21Z", Clay).Box(9, 40, 46, 21, Steel, 3).Line("M10 50H54M22 41V50M42 41V50M32 50V60", 1.6f, Silver)),
        Charm = Lit(p => p.Line("M32 1V12", 3, Gold).Disc(32, 36, 26, Blue).Disc(32, 36, 17, White).Disc(32, 36, 11.5f, Sky)
            .Disc(32, 36, 6, Coal)),
        Wishbone = Lit(p => p.Both(h => h.Line("M32 8V18Q10 34 14 55", 6.5f, Sand).Disc(15, 56, 5, Sand)).Oval(32, 8, 6, 7, Sand)
            .Rays(32, 42, 9, 2.6f, 4, Yellow)),
        Jackpot = Lit(p => p.Line("M56 38L61 34V16", 2.6f, Steel).Disc(60, 13, 4, Red).Box(2, 12, 54, 40, Gold, 7).Box(6, 20, 46, 24, White)
            .Line("M10 25H18L13 39M25 25H33L28 39M40 25H48L43 39", 3.2f, Red).Dots(5, Yellow, 18, 56, 29, 58, 39, 55)),
        Sixes = Lit(p => p.Small(20, 22, 0.62f, s => s.Turned(-14, Six)).Small(44, 42, 0.62f, s => s.Turned(12, Six)));

    /// <summary>
    /// One die face, filling 3 to 61 both ways (3 + 58), so that its middle is 32, 32 and Sixes can
    /// scale and tilt it without shifting it. The twelve numbers after the colour are x, y pairs:
    /// two columns at 20 and 44, three rows at 16, 32 and 48, each set evenly spaced about 32. It
    /// returns nothing, unlike the other drawing helpers, because Sixes passes it by name to Turned
    /// as the drawing action and not as a link in a chain. At scale 0.62 each die is about 36 wide.
    /// </summary>
    private static void Six(ThingPen pen) =>
        pen.Box(3, 3, 58, 58, Red, 13).Dots(5.6f, White, 20, 16, 20, 32, 20, 48, 44, 16, 44, 32, 44, 48);
}
