/*
 * Keeps the drawings of the frames by id, built once when the class is first used.
 * AvatarFrameGraphic asks IsKnown before it accepts an id, then paints what Of returns at Spread
 * times the picture's size. A sheet is 64 units wide with its middle at 32, 32, so the picture's
 * edge lies 22.5 units from the middle, and a hole of 22 lets the frame just cover that edge. Ids
 * 0 to 15 are drawn one by one and 16 to 27 through OfSeason; Along, Wreath and Pearl return the
 * pen, so that they fit into a chain of calls.
 */
using Externals;
using SkiaSharp;
using static Game.Paints;

namespace Game;

/// <summary>The frames round players' pictures. Each is a thing with a hole of radius 22 in the middle of its sheet.</summary>
public static class FrameDesigns
{
    /// <summary>How much wider than the picture a frame's sheet is.</summary>
    public const float Spread = 32 / 22.5f;

    /// <summary>
    /// Entry 0 must stay, since Of falls back on it, and an id written twice would silently replace
    /// the first. A band's radius less half its width gives the hole: 23.6 - 1.8 = 21.8 for the
    /// plain frame. Ornaments are drawn once at the top, near 32, 7, and Around repeats them; a
    /// turn by half a step, such as 180 / 14 with 14 ornaments, fills the gaps between. Some reach
    /// above the sheet, like the crown of 15 at -3. The graphic's overhang of 0.4 picture widths is
    /// 18 units and so allows for about -8.5.
    /// </summary>
    private static readonly Dictionary<int, Thing> All = new()
    {
        [0] = Thing.Sunlit(static p => p.Ring(32, 32, 23.6f, 3.6f, White).Ring(32, 32, 22, 0.6f, Silver)),
        [1] = Thing.Sunlit(static p => Wreath(p.Ring(32, 32, 23, 2.2f, Brown), Green, Lime)
            .Both(static h => h.Oval(8, 40, 1.7f, 2.2f, Coal).Oval(9.5f, 21, 1.7f, 2.2f, Wine).Oval(19, 53, 1.7f, 2.2f, Coal))),
        [2] = Thing.Sunlit(static p => p.Ring(32, 32, 24.4f, 5, Brown).Around(28, static a => a.Line("M30 9.2L34 6", 2.9f, Sand))
            .Both(static h => h.Line("M32 57C22 49 18 62 32 57L25 62", 4, Brown).Line("M32 57C22 49 18 62 32 57L25 62", 2.4f, Sand))
            .Disc(32, 57, 2.8f, Tan)),
        [3] = Thing.Sunlit(static p => Along(p.Ring(32, 32, 23.2f, 2.6f, Brown)
            .Around(13, static a => a.Flat("M32 9Q33 2 41 3Q40 9 32 9Z", Green)),
            [-75, -55, -35, -12, 40, 105, 128, 150, 172, 230], static a => a.Small(32, 7, 0.22f, Bracts))),
        [4] = Thing.Sunlit(static p => p.Ring(32, 32, 25.5f, 7.4f, Navy).Ring(32, 32, 25.5f, 5.8f, White)
            .Around(14, static a => a.Rays(32, 6.5f, 3.2f, 1.3f, 4, Blue).Turned(180f / 14, static t => t.Line("M32 4V9", 0.7f, Sky)))),
        [5] = Thing.Sunlit(static p => p.Ring(32, 32, 23.6f, 3.6f, Rgb(0xD9B9A0))
            .Around(6, static a => Pearl(Pearl(Pearl(a, 0, Blush), 20, Ice), 40, Cream))
            .Around(7, static a => a.Oval(32, 56.5f, 1.8f, 4.4f, Blush), 32, 57).Disc(32, 57, 3.2f, White)),
        [6] = Thing.Sunlit(static p => Wreath(p.Ring(32, 32, 23.2f, 2.8f, Gold), Gold, Yellow)
            .Both(static h => h.Flat("M32 56L22 64L21 60L17 59Z", Wine).Flat("M32 56Q22 49 23 57Q25 61 32 56Z", Red))
            .Disc(32, 56, 2.4f, Yellow).Rays(32, 7, 6.5f, 3, 8, Yellow).Disc(32, 7, 2, Red)),
        [7] = Thing.Sunlit(static p => p.Ring(32, 32, 25.6f, 7.6f, Gold).Ring(32, 32, 25.6f, 6, Navy)
            .Around(11, static a => a.Rays(32, 6.4f, 2.4f, 0.8f, 4, Cream).Dots(0.5f, Sky, 38, 6, 40.5f, 8.5f))
            .Flat("M14 2A10 10 0 1 0 22 18A9 9 0 0 1 14 2Z", Yellow).Rays(52, 51, 8, 3.4f, 5, Yellow).Rays(58, 40, 3.6f, 1.5f, 5, Cream)),
        [8] = Thing.Sunlit(static p => p.Ring(32, 32, 30.2f, 1, Tan).Ring(32, 32, 25.4f, 7.2f, White).Turned(45, static t => t
            .Around(4, static a => a.Flat("M22 4.8A29 29 0 0 1 42 4.8L39.5 11.5A21.8 21.8 0 0 0 24.5 11.5Z", Red)
            .Line("M32 1.5V10", 1.2f, Sand)))),
        [9] = Thing.Sunlit(static p => p.Ring(32, 32, 23.6f, 3.2f, Green).Around(10, static a => a.Flat("M36 8Q40 2 45 6Q42 11 36 8Z", Lime)
            .Around(8, static petal => petal.Oval(32, 3.9f, 1.4f, 2.6f, White), 32, 7).Disc(32, 7, 2, Gold))),
        [10] = Thing.Sunlit(static p => p.Ring(32, 32, 25.8f, 8, Cocoa).Ring(32, 32, 25.8f, 6.4f, Clay)
            .Around(18, static a => a.Line("M28 8.6L36 8.6M29 8.4V4.2H34.5V6.6H31.6", 0.95f, Coal))),
        [11] = Thing.Sunlit(static p => p.Turned(22.5f, static t => t.Around(8, static a => a.Line("M32 8V0", 2.6f, Brown)
            .Oval(32, 0, 2.2f, 2.8f, Tan)))
            .Ring(32, 32, 24.6f, 5.6f, Brown).Ring(32, 32, 24.6f, 2.4f, Tan).Ring(32, 32, 22.2f, 0.9f, Yellow)
            .Turned(22.5f, static t => t.Around(8, static a => a.Disc(32, 7.4f, 1.5f, Yellow)))),
        [12] = Thing.Sunlit(static p => p.Ring(32, 32, 24.4f, 5.2f, Sand).Around(5, static a => a
            .Flat("M32 11L25.5 5Q26 1 29 1.5Q32 -1 35 1.5Q38 1 38.5 5Z", Blush).Line("M32 10L29 3M32 10V2M32 10L35 3", 0.6f, Pink)
            .Turned(36, static t => t.Rays(32, 7, 5.4f, 2.3f, 5, Orange).Dots(1.1f, Teal, 24.5f, 8.6f, 39.5f, 8.6f)))),
        [13] = Thing.Sunlit(static p => p.Ring(32, 32, 23.2f, 2.6f, Cocoa).Around(9, static a => a.Rays(32, 6.5f, 6, 3.8f, 5, Green)
            .Line("M37 8q4 -1 3 -4q-2 -1 -2 1", 0.7f, Lime)).Both(static h =>
            h.Dots(2.5f, Purple, 7, 44, 11.5f, 45, 16, 47, 8, 48.5f, 12.5f, 50, 9.5f, 53.5f)
            .Dots(0.7f, Lilac, 6.3f, 43.2f, 10.8f, 44.2f, 15.3f, 46.2f, 7.3f, 47.7f, 11.8f, 49.2f, 8.8f, 52.7f))),
        [14] = Thing.Sunlit(static p => Along(p, [-120, -96, -72, -48, -24, 0, 24, 48, 72, 96, 120], static a => a
                .Flat("M32 -2C41 3 37 10 32 11C27 10 23 3 32 -2Z", Teal).Oval(32, 4.6f, 3, 3.6f, Lime).Oval(32, 5.2f, 1.9f, 2.3f, Navy))
            .Ring(32, 32, 23.2f, 2.8f, Gold).Flat("M32 51L37 56L32 62L27 56Z", Blue).Line("M32 51L37 56L32 62L27 56Z", 1, Yellow)),
        [15] = Thing.Sunlit(static p => p.Around(16, static a => a.Flat("M28 9L32 -1L36 9Z", Orange)
                .Turned(11.25f, static t => t.Flat("M29 9L32 2L35 9Z", Yellow)))
            .Ring(32, 32, 24, 4.4f, Gold).Ring(32, 32, 22.3f, 0.9f, Cream).Around(12, static a => a.Disc(32, 7.7f, 1.2f, Red))
            .Flat("M20 13L17 0L25 5L32 -3L39 5L47 0L44 13Q32 8 20 13Z", Yellow).Dots(1.5f, Teal, 24, 8.5f, 40, 8.5f)
            .Disc(32, 5.5f, 2.2f, Red)),
        [16] = OfSeason(Blue, Emblems.Windmill, 12, static a => a.Flat("M32 9V3.4L38 4Z", White)),
        [17] = OfSeason(Purple, Emblems.Lantern, 12, static a => a.Oval(32, 6.4f, 2.2f, 2.7f, Orange).Disc(32, 6.4f, 1.2f, Yellow)),
        [18] = OfSeason(Tan, Emblems.Temple, 20, static a => a.Line("M30.4 4.4V8.4M32 4.4V8.4M33.6 4.4V8.4", 0.9f, Cream)),
        [19] = OfSeason(Teal, Emblems.Palm, 14, static a => a.Flat("M28 9Q30 2 39 3Q36 9 28 9Z", Lime)),
        [20] = OfSeason(Cocoa, Emblems.Fire, 16, static a =>
            a.Flat("M29 9.4Q28 5 32 1Q36 5 35 9.4Z", Clay).Flat("M31 9.4Q30 7 32 5Q34 7 33 9.4Z", Yellow)),
        [21] = OfSeason(Blush, Emblems.Rose, 12, static a =>
            a.Oval(36.5f, 7, 2.4f, 1.1f, Green).Disc(32, 6.4f, 2.7f, Magenta).Ring(32, 6.4f, 1.3f, 0.6f, Pink)),
        [22] = OfSeason(Navy, Emblems.Helm, 16, static a => a.Disc(32, 6.4f, 1.7f, Gold).Disc(31.6f, 6, 0.7f, Cream)),
        [23] = OfSeason(Wine, Emblems.Grapes, 10, static a =>
            a.Flat("M34 8Q37 2 43 6Q39 10 34 8Z", Lime).Dots(1.4f, Lilac, 29, 5.4f, 31.6f, 5.2f, 30.4f, 7.6f)),
        [24] = OfSeason(Magenta, Emblems.Masks, 10, static a =>
            a.Rays(32, 6.4f, 2.8f, 2, 2, Yellow).Turned(18, static t => t.Rays(32, 6.4f, 2.8f, 2, 2, Mint))),
        [25] = OfSeason(Pine, Emblems.Fir, 16, static a => a.Flat("M32 3.2L35 9H29Z", Ice)),
        [26] = OfSeason(Brown, Emblems.Hive, 20, static a => a.Rays(32, 6.4f, 3, 3, 3, Yellow).Rays(32, 6.4f, 1.7f, 1.7f, 3, Gold)),
        [27] = OfSeason(Coal, Emblems.Planet, 9, static a => a.Rays(32, 6.4f, 3, 1, 4, Yellow).Dots(0.7f, Ice, 39, 6.4f, 43, 9.4f)),
    };

    /// <summary>
    /// Tells an unknown id from the plain frame, which Of alone can't do, as it answers both with
    /// the same thing. For 28 this is false and Of gives frame 0, while the setter of FrameId uses
    /// this check to keep the frame it had.
    /// </summary>
    public static bool IsKnown(int frameId) => All.ContainsKey(frameId);

    /// <summary>The plain frame for one that this program doesn't know.</summary>
    public static Thing Of(int frameId) => All.GetValueOrDefault(frameId) ?? All[0];

    /// <summary>A gilded band with one ornament all round, and the island's emblem on a medal below.</summary>
    private static Thing OfSeason(SKColor band, Thing emblem, int times, Action<ThingPen> ornament) => Thing.Sunlit(p => p
        .Ring(32, 32, 25.6f, 8, Gold).Ring(32, 32, 25.6f, 6.4f, band).Around(times, ornament)
        .Disc(32, 55, 8.8f, Gold).Disc(32, 55, 7.6f, Cream).Put(emblem, 32, 55, 12.5f));

    /// <summary>
    /// Draws the part once for each angle, passing the pen on from one turn to the next; no angles
    /// leave it as it was. The angles count from the top and don't add up, so they may be uneven or
    /// leave a gap, which Around can't do. Frame 14 goes from -120 to 120 in steps of 24 and so
    /// keeps the bottom free for its gem.
    /// </summary>
    private static ThingPen Along(ThingPen pen, float[] degrees, Action<ThingPen> part) =>
        degrees.Aggregate(pen, (p, turn) => p.Turned(turn, part));

    /// <summary>Two branches that grow up from below.</summary>
    private static ThingPen Wreath(ThingPen pen, SKColor outer, SKColor inner) => pen.Both(half =>
        Along(half, [-38, -58, -78, -98, -118, -138, -158, -178], a => a.Flat("M32 9Q32 2 41 0Q40 8 32 9Z", outer)
            .Flat("M32 9Q38 5 44 10Q37 13 32 9Z", inner)));

    /// <summary>
    /// Three discs, each smaller and a little further up and to the left, so the order matters: the
    /// pale one leaves just a rim of the colour, and the white one is the shine. Frame 5 sets
    /// pearls at 0, 20 and 40 degrees and repeats them six times, which makes 18. At 20 degrees
    /// their centres are about 8.8 apart and a pearl is 8.4 wide, so they nearly touch.
    /// </summary>
    private static ThingPen Pearl(ThingPen pen, float degrees, SKColor color) =>
        pen.Turned(degrees, t => t.Disc(32, 6.6f, 4.2f, color).Disc(31.6f, 6, 3, Rgb(0xFBF6F4)).Disc(31, 5, 1.1f, White));

    /// <summary>
    /// A flower drawn over a whole sheet, which frame 3 shrinks to 0.22, about 14 units, and sets
    /// on its twig at the angles it lists. Three bracts stand 120 degrees apart; the pink shape
    /// covers only the left half of the magenta one and gives it a fold. The cream disc comes last
    /// to hide the point where they meet.
    /// </summary>
    private static void Bracts(ThingPen pen) =>
        pen.Around(3, static a => a.Flat("M32 32Q8 18 32 0Q56 18 32 32Z", Magenta).Flat("M32 32V0Q8 18 32 32Z", Pink))
            .Disc(32, 32, 4, Cream);
}
