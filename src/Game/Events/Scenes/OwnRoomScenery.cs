using Engine;
using Externals;
using SkiaSharp;
using static Game.EventScenery;
using static Game.Paints;

namespace Game;

/// <summary>Emblems and views of the events that have rooms or doors of their own, in the measures of <see cref="EventScenery"/>.</summary>
internal static class OwnRoomScenery
{
    private const string Flash = "M37 2L13 36H28L23 62L51 25H35Z";

    public static readonly Thing
        Stopwatch = Thing.Sunlit(static pen => pen
            .Box(26, 1, 12, 6, Clay).Box(29.5f, 5, 5, 7, Silver, 0).Turned(42, static side => side.Box(28, 3, 8, 7, Silver))
            .Disc(32, 36, 27, Gold).Disc(32, 36, 22, White)
            .Around(12, static mark => mark.Line("M32 16.5V19", 1.6f, Navy), 32, 36)
            .Small(32, 36, 0.56f, static bolt => bolt.Flat(Flash, Clay))),
        CrownOnCushion = new(static pen => pen
            .Part("M5 42Q32 35 59 42Q63 50 59 57Q32 63 5 57Q1 50 5 42Z", Wine).Dots(3, Gold, 4, 42, 60, 42, 4, 57, 60, 57)
            .Put(Things.Crown, 32, 26, 52)),
        ThreeCheckers = new(static pen => pen
            .Line("M1 14H16M0 33H8M3 54H12", 3, White)
            .Put(EventEmblems.Checker(Magenta), 37, 17, 33).Put(EventEmblems.Checker(Blue), 22, 44, 30)
            .Put(EventEmblems.Checker(Orange), 47, 45, 34)),
        WinterDoor = Thing.Sunlit(static pen => pen
            .Flat("M8 61V27A24 24 0 0 1 56 27V61Z", Cream).Flat("M14 61V28A18 18 0 0 1 50 28V61Z", Red)
            .Line("M23 14V61M32 11V61M41 14V61", 1.2f, Wine).Ring(32, 30, 9, 6, Green)
            .Dots(1.8f, Yellow, 32, 21, 40.5f, 27, 37, 37, 27, 37, 23.5f, 27)
            .Disc(45, 46, 2, Yellow).Line("M10 19A25 25 0 0 1 54 19", 6, White).Box(4, 58, 56, 5, White));

    private static readonly Thing Bolt = new(static pen => pen.Part(Flash, Yellow));

    public static void Blitz(SKCanvas canvas)
    {
        Bay(canvas, sky: [Rgb(0x1B2350), Rgb(0x3C4F94), Rgb(0x9FB6E0)], land: Rgb(0x2B3868), water: [Rgb(0x4A6FB0), Navy]);
        foreach (var (x, y, size) in new[] { (120f, 84f, 52f), (272, 98, 92), (746, 94, 78) })
        {
            canvas.Glow(x, y, size, Yellow.Alpha(0.3f));
            Bolt.Paint(canvas, x, y, size, shadow: false);
            canvas.Cloud(x, y - (size * 0.3f), size * 1.7f, Rgb(0x8494C8), Rgb(0x56659E));
        }
        Terrace(canvas);
    }

    public static void Vip(SKCanvas canvas)
    {
        Bay(canvas, sky: [Rgb(0x2A1240), Rgb(0x7A2456), Rgb(0xF0A060)], land: Rgb(0x40204E), water: [Rgb(0xA84A5E), Rgb(0x2A1240)]);
        Emblems.Steamer.Paint(canvas, 716, 124, 64, shadow: false);
        foreach (float x in (float[])[0, 332, 664]) Lamps(canvas, x, 14, 332, count: 8);
        Terrace(canvas);
    }

    /// <summary>A string of them, hung up at both ends.</summary>
    public static void Lamps(SKCanvas canvas, float x, float y, float width, int count)
    {
        float sag = width / 10;
        canvas.Stroke(FormattableString.Invariant($"M{x} {y} q{width / 2} {2 * sag} {width} 0"), 1.4f, Gold.Alpha(0.7f));
        for (int lamp = 0; lamp < count; lamp++)
        {
            float along = (lamp + 0.5f) / count, lampX = x + (width * along), lampY = y + 5 + (4 * sag * along * (1 - along));
            canvas.Glow(lampX, lampY, 16, Yellow.Alpha(0.6f));
            canvas.Disc(lampX, lampY, 4, Cream);
        }
    }

    public static void Hypergammon(SKCanvas canvas)
    {
        Bay(canvas, sky: [Rgb(0x0C8FC4), Rgb(0x5FD0E6), Rgb(0xE6FBF4)], land: Rgb(0x58B0B8), water: [Teal.Tint(0.25f), Theme.SeaDeep]);
        foreach (var (x, y, length) in new[]
        {
            (30, 40, 150), (210, 74, 110), (120, 104, 90), (600, 36, 130), (690, 84, 170), (850, 52, 110),
        })
            canvas.Stroke(FormattableString.Invariant($"M{x} {y} h{length} m-{length * 0.7} 9 h{length * 0.5}"), 3.5f, White.Alpha(0.55f));
        foreach (var (x, size) in new[] { (232f, 62f), (336, 78), (672, 70) })
        {
            canvas.Stroke(FormattableString.Invariant($"M{x - 14} 163 h-{size} m14 6 h{size * 0.6}"), 3, White.Alpha(0.8f));
            Things.Boat.Paint(canvas, x, 166 - (size * 0.42f), size, shadow: false);
        }
        Emblems.Dolphin.Paint(canvas, 790, 136, 54, shadow: false);
        Terrace(canvas);
    }

    public static void Advent(SKCanvas canvas)
    {
        canvas.Sky(Rgb(0x14204E), Rgb(0x27488F), Rgb(0x6C9AD0));
        canvas.Island(-40, 1080, 54, Rgb(0x86A9D8), Ice, 6);
        canvas.Water(Ice, White);
        foreach (var (x, width, height) in new[]
        {
            (120f, 56f, 44f), (300, 52, 62), (362, 58, 44), (632, 54, 58), (696, 60, 42), (880, 56, 50),
        })
            canvas.House(x, 164, width, height, Landmarks.Whitewash, Gold, Red);
        foreach (var (x, y) in new[] { (180f, 40f), (318, 44), (380, 76), (618, 40), (690, 70), (830, 46) })
            Things.Star.Paint(canvas, x, y, 22, shadow: false);
        Terrace(canvas);
    }
}
