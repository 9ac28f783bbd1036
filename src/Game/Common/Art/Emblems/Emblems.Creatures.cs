using Externals;
using static Game.Paints;

namespace Game;

// Animals of land and sea, and beings of the tales.
public static partial class Emblems
{
    public static readonly Thing
        Bee = Lit(p => p.Oval(24, 16, 8, 13, Ice).Oval(38, 17, 8, 12, White).Flat("M50 34L63 40L50 45Z", Coal).Oval(30, 40, 25, 17, Yellow)
            .Line("M27 26V54M41 28V52", 6.5f, Coal).Disc(14, 37, 2.4f, Coal).Line("M12 26L7 17", 2, Coal)),
        Tortoise = Lit(p => p.Line("M17 42V51M40 42V51", 9, Lime).Line("M44 40L55 31", 12, Lime).Flat("M3 44C4 4 50 4 50 44Z", Pine)
            .Line("M20 23H33L38 33L32 42H21L15 33ZM15 33H7M38 33H46", 2, Lime).Disc(56, 29, 1.7f, Coal)),
        Swallow = Lit(p => p.Turned(35, t => t.Both(h => h.Flat("M32 18Q8 12 0 42Q14 28 28 33L21 63L32 46Z", Navy))
            .Oval(32, 28, 5, 13, White).Disc(32, 13, 6.5f, Navy)
            .Disc(32, 17, 3.4f, Clay).Flat("M30 8L32 1L34 8Z", Gold))),
        Owl = Lit(p => Eyes(p.Flat("M10 3L24 11H40L54 3L55 38Q54 60 32 60Q10 60 9 38Z", Brown).Oval(32, 46, 14, 13, Sand)
            .Dots(11, Cream, 21, 24, 43, 24).Dots(7, Gold, 21, 24, 43, 24), 11, 24, 4)
            .Flat("M28 30H36L32 39Z", Orange).Line("M25 44l2 3l2 -3M35 44l2 3l2 -3M30 51l2 3l2 -3", 1.5f, Brown)),
        Fox = Lit(p => Eyes(p.Both(h => h.Flat("M7 30L8 3L28 17Z", Clay).Flat("M12 22V11L21 18Z", Cocoa))
            .Flat("M2 36Q12 14 32 14Q52 14 62 36L32 59Z", Orange)
            .Both(h => h.Flat("M2 36Q24 32 30 57Q12 50 2 36Z", White)), 11, 33, 2.6f).Disc(32, 56, 4.2f, Coal)),
        Hedgehog = Lit(p => p.Rays(27, 33, 26, 19, 14, Cocoa).Rays(27, 33, 17, 11, 10, Brown)
            .Flat("M14 54Q34 52 40 30Q50 34 61 46Q48 58 14 54Z", Sand).Disc(60, 45, 3, Coal).Disc(47, 42, 2, Coal)),
        Peacock = Lit(p => p.Flat("M32 54L3 46C-4 -6 68 -6 61 46Z", Teal).Dots(5.5f, Yellow, 11, 36, 17, 21, 32, 15, 47, 21, 53, 36)
            .Dots(3.2f, Navy, 11, 36, 17, 21, 32, 15, 47, 21, 53, 36)
            .Oval(32, 50, 9, 11, Blue).Line("M32 46V31", 8, Blue).Flat("M29 32H35L32 38Z", Gold).Dots(1, White, 30, 30, 34, 30)),
        Ladybird = Lit(p => p.Line("M27 10L21 3M37 10L43 3", 2, Coal).Disc(32, 17, 12, Coal).Disc(32, 38, 23, Red)
            .Line("M32 16V60", 2, Coal)
            .Dots(4.4f, Coal, 22, 29, 42, 29, 17, 42, 47, 42, 26, 51, 38, 51).Dots(2, White, 27, 11, 37, 11)),
        Goat = Lit(p => Eyes(p.Both(h => h.Line("M27 18Q22 0 9 7", 5, Tan).Flat("M22 22Q8 18 2 30Q14 35 22 28Z", Silver))
            .Flat("M26 48H38L32 64Z", Steel)
            .Flat("M19 20Q32 10 45 20L40 49Q32 55 24 49Z", Cream), 7, 29).Flat("M28 43H36L32 48Z", Pink)),
        Lamb = Lit(p => Eyes(p.Around(9, a => a.Disc(32, 13, 10, White)).Disc(32, 32, 18, White).Both(h => h.Oval(15, 29, 8, 4, Slate))
            .Oval(32, 35, 12, 15, Blush)
            .Dots(5.5f, White, 25, 21, 32, 19, 39, 21), 5, 33, 1.8f).Flat("M29 41H35L32 45Z", Magenta)),
        Ram = Lit(p => Eyes(p.Around(9, a => a.Disc(32, 15, 9, Yellow)).Disc(32, 32, 16, Yellow)
            .Both(h => h.Line("M26 18C10 2 -4 30 11 35Q20 35 16 26", 7, Tan))
            .Flat("M21 22Q32 16 43 22L38 52Q32 57 26 52Z", Cream), 6, 32).Flat("M28 46H36L32 51Z", Brown)),
        Bull = Lit(p => p.Both(h => h.Flat("M20 26Q-2 22 7 1Q9 15 24 16Z", Cream).Oval(11, 31, 8, 4, Cocoa))
            .Flat("M16 17Q32 10 48 17L44 48H20Z", Brown).Oval(32, 46, 14, 9, Tan)
            .Line("M21 27L27 31M43 27L37 31", 3, Coal).Dots(2, Cocoa, 26, 45, 38, 45).Ring(32, 55, 6, 2.4f, Yellow)),
        Reindeer = Lit(p => Eyes(p.Both(h => h.Line("M26 24Q12 16 12 3M17 17L4 14M19 18L24 6", 3.6f, Cocoa).Oval(13, 30, 8, 4, Brown))
            .Oval(32, 40, 16, 20, Brown).Oval(32, 50, 12, 10, Sand), 7, 35)
            .Disc(32, 48, 6.5f, Red).Disc(30, 46, 1.8f, White)),
        Cat = Lit(p => p.Flat("M9 4L25 16H39L55 4L57 36Q56 58 32 58Q8 58 7 36Z", Coal)
            .Both(h => h.Flat("M14 31Q22 24 28 35Q18 40 14 31Z", Lime).Oval(21.5f, 32, 1.4f, 4, Coal)
            .Line("M22 45L3 42M22 48L5 52", 1.2f, Silver).Flat("M13 12L20 18L13 22Z", Pink)).Flat("M28 42H36L32 47Z", Pink)),
        Bat = Lit(p => p.Both(h => h.Flat("M32 28Q22 28 16 13Q2 20 0 42Q8 34 12 44Q19 37 23 48Q28 44 32 54ZM25 28V13L32 21V30Z",
            Rgb(0x43306B))).Dots(2, Yellow, 29, 27, 35, 27)),
        Spider = Lit(p => p.Line("M32 1V24", 1.4f, Steel)
            .Both(h => h.Line("M26 32L13 18L6 26M24 37L9 32L3 41M24 42L11 45L8 55M27 46L19 52V61", 2.8f, Coal)).Disc(32, 37, 14, Coal)
            .Dots(4, White, 27, 39, 37, 39).Dots(1.8f, Red, 28, 40, 36, 40)),
        Ghost = Lit(p => p.Flat("M9 60V28C9 -6 55 -6 55 28V60L46 53L39 61L32 53L25 61L18 53Z", White)
            .Both(h => h.Oval(24, 25, 3.6f, 5.5f, Coal)).Oval(32, 39, 4, 5.5f, Coal)),
        Butterfly = Lit(p => p.Both(h => h.Flat("M32 34C10 30 4 60 19 58Q30 54 32 34Z", Pink).Flat("M32 34C-6 40 -2 -14 32 24Z", Blue)
            .Disc(15, 21, 5, Yellow).Disc(20, 48, 3, White)
            .Line("M32 20Q30 9 25 6", 1.5f, Coal)).Line("M32 20V47", 5, Coal)),
        Swans = Lit(p => p.Oval(32, 55, 31, 5, Sky).Both(h => h.Flat("M1 32Q10 42 28 40Q34 55 16 55Q2 52 1 32Z", White)
            .Line("M27 46C2 20 22 2 28 18", 5.5f, White)
            .Flat("M26 20L32 26L31 17Z", Orange).Disc(26, 15, 1.1f, Coal)).Small(32, 31, 0.24f, s => s.Flat(HeartShape, Red))),
        Swan = Lit(p => p.Oval(32, 56, 30, 5, Sky).Flat("M3 24Q20 40 46 36Q60 56 32 56Q4 56 3 24Z", White)
            .Line("M47 44C28 20 40 0 50 12", 7, White).Flat("M50 9L61 19L48 16Z", Orange)
            .Disc(47, 10, 1.4f, Coal).Line("M14 38Q22 50 36 45", 2, Silver)),
        Dove = Lit(p => p.Flat("M28 34Q30 10 46 3Q48 22 40 34Z", Silver)
            .Flat("M2 50L18 38Q4 22 10 5Q30 14 36 29Q46 16 54 27Q52 52 24 49L12 60Z", White).Flat("M53 25L62 29L53 32Z", Orange)
            .Disc(48, 27, 1.5f, Coal).Flat("M58 30Q50 40 57 46Q64 38 58 30Z", Green)),
        Robin = Lit(p => p.Line("M28 50V60M37 50V60", 2, Cocoa).Flat("M2 22L20 32L14 42Z", Cocoa).Disc(32, 35, 19, Brown)
            .Disc(41, 19, 12, Brown).Oval(42, 32, 10, 14, Orange)
            .Flat("M51 16L62 20L51 24Z", Gold).Disc(44, 17, 2, Coal).Flat("M14 30Q34 24 32 40Q22 46 14 30Z", Cocoa)),
        Nest = Lit(p => p.Oval(19, 28, 8, 11, Ice).Oval(45, 28, 8, 11, Ice).Oval(32, 24, 9, 13, Mint)
            .Flat("M3 32Q32 40 61 32Q58 58 32 58Q6 58 3 32Z", Brown)
            .Line("M2 36L30 44M20 38L58 44M10 47L40 51M34 46L62 35M26 54L52 49", 2, Sand)),
        Rabbit = Lit(p => Eyes(p.Both(h => h.Oval(22, 17, 7, 16, White).Oval(22, 18, 3, 11, Pink)).Oval(32, 44, 21, 17, White), 9, 41)
            .Flat("M28 46H36L32 51Z", Pink).Dots(3, Blush, 17, 48, 47, 48)),
        Camel = Lit(p => p.Line("M14 40L12 60M21 40V60M36 40L35 60M42 38L45 60", 3.8f, Tan)
            .Flat("M6 40Q6 14 17 17L24 26Q32 10 40 28L46 38Q28 48 6 40Z", Tan)
            .Line("M42 36Q54 36 52 13L59 15", 7, Tan).Box(18, 24, 13, 15, Red).Line("M19 38H30", 2.4f, Yellow).Disc(54, 12, 1.2f, Coal)),
        Ermine = Lit(p => Eyes(p.Line("M38 56Q58 54 55 34", 7, White).Line("M56 38L54 28", 7, Coal).Oval(29, 44, 13, 18, White)
            .Dots(5, White, 17, 11, 41, 11).Oval(29, 20, 14, 12, White)
            .Dots(1.9f, Coal, 23, 19, 35, 19).Flat("M22 9L21 1L26 4L29 0L32 4L37 1L36 9Z", Gold).Line("M20 32Q29 37 38 32", 3, Red)
            .Disc(29, 25, 2, Pink), 0, 44, 1.6f)),
        Fish = Lit(p => p.Flat("M42 32L62 15Q56 32 62 49ZM20 18Q32 3 40 22Z", Clay).Flat("M2 32C14 8 40 12 48 32C40 52 14 56 2 32Z", Orange)
            .Line("M22 19Q28 32 22 45M36 22Q39 32 36 42", 4, White)
            .Disc(13, 29, 2.4f, Coal)),
        Sardines = Lit(p => p.Small(32, 15, 1, Sardine).Small(32, 49, 1, Sardine).Turned(180, Sardine)),
        Seahorse = Lit(p => p.Flat("M40 28L55 24L54 40L40 38ZM28 6L34 0L37 5L44 4L42 14Z", Clay)
            .Line("M33 40Q42 58 28 60Q19 58 25 51", 5.5f, Gold).Line("M35 14Q40 22 32 32", 14, Gold)
            .Oval(31, 35, 12, 11, Gold).Line("M30 13L13 19", 6, Gold).Disc(31, 12, 2, Coal)
            .Line("M22 31H29M21 36H28M24 41H30", 1.6f, Cream)),
        Starfish = Lit(p => p.Around(5, a => a.Flat("M22 28L29 4Q32 0 35 4L42 28L32 36Z", Clay), 32, 34)
            .Around(5, a => a.Dots(1.7f, Cream, 32, 11, 32, 18, 32, 26), 32, 34)),
        Coral = Lit(p => p.Line("M32 58V30L24 18V7M32 34L42 22V6M42 22L55 16M32 48L14 38L8 22M14 38L4 42M32 50L50 41L57 30M24 19L14 11", 6,
            Pink).Oval(32, 59, 15, 4, Sand)),
        Jellyfish = Lit(p => p.Line("M16 32q-5 8 0 14t-2 12M27 32q-5 8 0 15t0 14M38 32q5 8 0 15t0 14M48 32q5 8 0 14t2 12", 3, Pink)
            .Flat("M7 32C6 -6 58 -6 57 32Q50 38 44 33Q38 38 32 33Q26 38 20 33Q14 38 7 32Z", Lilac).Dots(2.2f, Navy, 25, 23, 39, 23)
            .Line("M15 19Q18 10 26 9", 2.6f, White)),
        Oyster = Lit(p => p.Flat("M32 44L4 26Q6 12 17 11Q22 1 32 5Q42 1 47 11Q58 12 60 26Z", Lilac)
            .Line("M32 42L17 13M32 42V7M32 42L47 13", 1.5f, Purple).Oval(32, 47, 28, 12, Purple)
            .Oval(32, 44, 25, 8, Blush).Disc(32, 36, 11, White).Disc(28, 32, 3, Ice)),
        Urchin = Lit(p => p.Rays(32, 32, 31, 14, 22, Rgb(0x43306B)).Disc(32, 32, 16, Purple)
            .Around(5, a => a.Dots(1.7f, Blush, 32, 20, 32, 26))),
        Barnacle = Lit(p => p.Small(18, 26, 0.6f, Cone).Small(47, 29, 0.52f, Cone).Small(32, 43, 0.7f, Cone)),
        Dolphin = Lit(p => p.Flat("M30 14Q26 4 18 4Q22 12 18 18ZM36 32L32 44L44 33Z", Blue)
            .Flat("M10 48C2 8 50 2 55 27L63 33Q40 36 32 31Q18 32 15 48L24 57L12 54L3 60Z", Sky)
            .Line("M24 31Q36 27 54 32", 3, White).Disc(48, 23, 1.8f, Coal)),
        Octopus = Lit(p => Eyes(p.Both(h => h.Line("M22 34Q10 46 4 36M25 38Q20 56 8 52M29 40Q30 60 21 60", 6, Magenta))
            .Oval(32, 23, 19, 21, Magenta).Dots(5, White, 24, 27, 40, 27), 7.5f, 28, 2.6f)
            .Dots(2, Pink, 25, 10, 32, 7, 20, 16)),
        Crab = Lit(p => Eyes(p.Both(h => h.Line("M18 42L4 45M20 47L9 56M18 36L10 24M26 30V23", 3.2f, Clay)
            .Flat("M10 27C-4 22 2 6 8 6L11 16L17 8C22 16 18 26 10 27Z", Red).Disc(26, 22, 4, White))
            .Oval(32, 41, 19, 13, Red), 6, 22, 2).Line("M26 42Q32 47 38 42", 2, Wine)),
        Mermaid = Lit(p => p.Flat("M14 58Q10 34 32 24L37 27Q32 42 42 58Z", Teal)
            .Flat("M34 28Q12 24 13 3Q30 6 36 18Q46 8 61 13Q54 32 34 28Z", Mint)
            .Line("M19 46q3 4 6 0q3 4 6 0M23 37q3 4 6 0", 1.5f, Mint).Line("M5 57q7 -7 13 0t14 0t14 0t13 0", 5, Blue)),
        Wings = Lit(p => p.Disc(32, 15, 12, Orange).Disc(32, 15, 8, Yellow)
            .Both(h => h.Flat("M31 44Q24 24 1 18Q0 30 8 33Q4 42 14 43Q14 52 22 51Q28 60 31 44Z", White)
            .Line("M9 32L23 38M15 43L25 44", 1.5f, Steel))),
        Eye = Lit(p => p.Rays(32, 32, 31, 19, 12, Gold).Flat("M4 32Q32 4 60 32Q32 60 4 32Z", White).Disc(32, 32, 12, Teal)
            .Disc(32, 32, 6, Coal).Disc(29, 29, 2.2f, White)),
        Snowman = Lit(p => p.Line("M18 40L4 31M46 40L60 31", 2.4f, Brown).Disc(32, 46, 16, White).Disc(32, 23, 12, White)
            .Box(23, 1, 18, 12, Coal).Line("M19 13H45", 3, Coal)
            .Line("M23 33H41M39 33L41 43", 4.5f, Red).Dots(1.6f, Coal, 28, 21, 36, 21, 32, 43, 32, 50).Flat("M31 24L43 27L31 28Z", Orange)),
        Soldier = Lit(p => Eyes(p.Box(15, 42, 34, 20, Red, 6).Line("M21 44L43 60M43 44L21 60", 3, White)
            .Line("M13 44H19M45 44H51", 5, Yellow).Disc(32, 32, 11, Blush)
            .Box(20, 2, 24, 25, Coal, 7).Line("M21 26H43", 2.4f, Gold).Rays(32, 14, 6, 3, 8, Yellow), 4.5f, 32, 1.5f)
            .Line("M27 38Q32 35 37 38", 2, Cocoa));

    private static void Sardine(ThingPen pen) =>
        pen.Flat("M3 32Q24 16 50 30L61 24V40L50 34Q24 48 3 32Z", Silver).Line("M17 28Q30 25 46 31", 3, Blue).Disc(11, 31, 1.6f, Coal);

    private static void Cone(ThingPen pen) => pen.Flat("M2 54L18 12H46L62 54Q32 64 2 54Z", Cream)
        .Line("M22 18L14 55M32 20V58M42 18L50 55", 2.4f, Tan).Oval(32, 13, 14, 6, Slate);
}
