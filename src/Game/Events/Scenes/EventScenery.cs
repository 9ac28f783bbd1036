/*
 * Paints the background of an event, from back to front: sky, islands and water, often by way of
 * Bay, then what is special to the event, and the terrace last, covering whatever reaches below
 * the ledge. A theme holds one of these methods as a delegate and hands it to Across, which scales
 * and places the view for a picture of any size. Nothing is kept between calls, and scattered dots
 * come from fixed seeds, so a repaint gives the same view.
 */
using Engine;
using Externals;
using SkiaSharp;
using static Game.Paints;

namespace Game;

/// <summary>
/// The view from the terrace during each event, in the measures of a <see cref="Panorama"/> down to <see cref="Height"/>. The middle
/// stays free for the emblem; a card in the menu shows about 200 to either side of it.
/// </summary>
internal static class EventScenery
{
    /// <summary>
    /// The terrace takes up the lowest 24 of the 204, from the ledge at 180 down.
    /// </summary>
    public const float Height = 204, Middle = Panorama.Width / 2, Ledge = 180;

    public static void Hearts(SKCanvas canvas)
    {
        Bay(canvas, sky: [Rgb(0xC95A9E), Rgb(0xFF9DB0), Rgb(0xFFE0C2)], land: Rgb(0xB0679F), water: [Rgb(0xE48AAE), Rgb(0x8E4C9A)]);
        canvas.Streak(110, 48, 130, White.Alpha(0.3f));
        canvas.Streak(730, 70, 150, White.Alpha(0.3f));
        foreach (var (x, y, size, color) in new[]
        {
            (196f, 62f, 46f, Magenta), (262, 86, 26, White), (742, 48, 36, White), (860, 82, 24, Magenta),
        })
        {
            // The string starts at the heart's tip, 0.4 of its size below the middle: for the
            // first at 62 + 18.4 = 80.4. Drawn before the heart, its end is hidden. Invariant
            // formatting matters, as a decimal comma would spoil the path.
            canvas.Stroke(FormattableString.Invariant($"M{x} {y + (size * 0.4f)} q-7 16 0 28 t0 26"), 1.3f, White.Alpha(0.8f));
            EventEmblems.HeartOf(color).Paint(canvas, x, y, size, shadow: false);
        }
        Emblems.Swans.Paint(canvas, 812, 136, 62, shadow: false);
        Terrace(canvas);
    }

    public static void CandyCanes(SKCanvas canvas)
    {
        canvas.Sky(Rgb(0x12295E), Rgb(0x2B5CA8), Rgb(0x8FC0E8));
        canvas.Sun(790, 52, 15, Cream);
        canvas.Island(-40, 520, 62, Rgb(0x9DBFE4), Ice, 3);
        canvas.Island(540, 500, 48, Rgb(0x9DBFE4), Ice, 8);
        canvas.Water(White, Ice);
        foreach (var (x, width, height) in new[] { (196f, 46f, 34f), (246, 38, 46), (700, 50, 38), (756, 36, 28) })
            canvas.House(x, 150, width, height, Landmarks.Whitewash, Gold, Red);
        // Half the size is taken off so that firs of different heights share a foot at 168: one of
        // 96 has its middle at 120. Coming after the houses, they stand in front of them.
        foreach (var (x, size) in new[] { (44f, 96f), (112, 70), (334, 84), (652, 78), (866, 72), (940, 104) })
            Emblems.Fir.Paint(canvas, x, 168 - (size / 2), size, shadow: false);
        Sprinkle(seed: 4, count: 150, (x, y, size) => canvas.Disc(x, y, 0.8f + (1.8f * size), White.Alpha(0.85f)));
        Terrace(canvas);
    }

    public static void Eggs(SKCanvas canvas)
    {
        canvas.Sky(Rgb(0x58B8F0), Rgb(0xA8DFF5), Rgb(0xFFF7D8));
        Clouds(canvas);
        canvas.Island(-60, 560, 54, Lime.Tint(0.25f), Cream, 5);
        canvas.Island(470, 600, 44, Lime.Tint(0.35f), Cream, 11);
        canvas.Water(Lime.Tint(0.15f), Green);
        canvas.Chapel(800, 136, 56);
        // The remainder varies the trees without a list of sizes: 54, 44, 57 and 54.
        foreach (float x in (float[])[180, 204, 744, 860]) canvas.Cypress(x, 140, 44 + (x % 17));
        // Squeezes the scattered heights of 0 to 180 into 138 to 183, so that the dots lie on the
        // meadow and not in the sky.
        Sprinkle(seed: 9, count: 120, (x, y, size) => canvas.Disc(x, 138 + (y / 4), 1 + (1.6f * size), size > 0.5f ? White : Yellow));
        Emblems.Butterfly.Paint(canvas, 652, 58, 38, shadow: false);
        Terrace(canvas);
    }

    public static void DiceMadness(SKCanvas canvas)
    {
        Bay(canvas, sky: [Rgb(0x43248C), Rgb(0xA648B8), Rgb(0xFFB0B8)], land: Rgb(0x6A3A9C), water: [Rgb(0x9A55B8), Rgb(0x3A2580)]);
        canvas.Stroke("M40 120 C180 -20 330 150 498 80 S800 -10 960 110", 16, White.Alpha(0.1f));
        canvas.Stroke("M10 70 C200 170 320 0 498 60 S760 150 990 40", 7, White.Alpha(0.14f));
        SKColor[] bodies = [White, Yellow, Mint, Pink];
        foreach (var (index, (x, y, size)) in new[]
        {
            (150f, 66f, 30f), (276, 44, 44), (728, 52, 38), (862, 88, 26),
        }.Index())
        {
            // Steps of five modulo six go through all the faces before one repeats: here 1, 6, 5
            // and 4. The colours start over if there are more dice than bodies.
            EventEmblems.Die(1 + (index * 5 % 6), bodies[index % bodies.Length], Purple, index * 37).Paint(canvas, x, y, size);
        }
        Terrace(canvas);
    }

    public static void LuckySeven(SKCanvas canvas)
    {
        Bay(canvas, sky: [Rgb(0x1FA58A), Rgb(0x86DFC0), Rgb(0xF6FFD8)], land: Green.Tint(0.2f), water: [Teal.Tint(0.2f), Pine]);
        foreach (var (band, color) in new[] { Red, Orange, Yellow, Lime, Sky, Lilac }.Index())
        {
            // Half ellipses, from the outside in: the first reaches 330 aside and 128 up, the last
            // 275 and 83. At the top the bands are 9 apart and 9.5 thick, so they close up there.
            float reach = 330 - (band * 11), rise = 128 - (band * 9);
            canvas.Stroke(
                FormattableString.Invariant($"M{Middle - reach} 128 A{reach} {rise} 0 0 1 {Middle + reach} 128"), 9.5f, color.Alpha(0.7f));
        }
        // The clouds come after the rainbow because they hide its feet.
        canvas.Cloud(196, 136, 130, White, Ice);
        canvas.Cloud(800, 136, 130, White, Ice);
        Terrace(canvas);
    }

    public static void DoubleBlast(SKCanvas canvas)
    {
        Bay(canvas, sky: [Rgb(0x0D1B4A), Rgb(0x1B3A86), Rgb(0x4C7BD0)], land: Navy, water: [Rgb(0x24509C), Rgb(0x0D1B4A)]);
        // Keeps the stars above 108, clear of the water.
        Sprinkle(seed: 2, count: 70, (x, y, size) => canvas.Disc(x, y * 0.6f, 0.5f + size, White.Alpha(0.7f)));
        foreach (var (aside, y, radius, color) in new[] { (160f, 66f, 50f, Pink), (286, 84, 34, Mint), (400, 70, 46, Yellow) })
        {
            // Mirrored about the middle; the nearest pair stands 160 aside, which leaves room for
            // the emblem.
            Firework(canvas, Middle - aside, y, radius, color);
            Firework(canvas, Middle + aside, y, radius, color);
        }
        Terrace(canvas);
    }

    public static void HotBoard(SKCanvas canvas)
    {
        Bay(canvas, sky: [Rgb(0x8E2140), Rgb(0xF0683A), Rgb(0xFFD36B)], land: Rgb(0x9C3A3A), water: [Rgb(0xF08A3E), Rgb(0x7A2238)]);
        canvas.Sun(230, 108, 20, Yellow);
        canvas.Glow(780, 70, 70, Yellow.Alpha(0.8f));
        canvas.Land("M660 134 Q730 116 762 72 Q780 78 798 72 Q830 116 910 134 Z", Wine.Shade(0.3f), Wine);
        // The lava starts in the dip between the two rims of the crater, so it has to follow the
        // mountain.
        canvas.Stroke("M772 77 q-4 16 -14 28 M788 77 q2 14 12 22 t8 18", 3, Orange);
        SeaView.PaintBoat(canvas, 120, 158, 52, Wine);
        Sprinkle(seed: 6, count: 70, (x, y, size) => canvas.Disc(x, y, 0.6f + (1.6f * size), Yellow.Alpha(0.75f)));
        Terrace(canvas);
    }

    public static void BoardBrawl(SKCanvas canvas)
    {
        Bay(canvas, sky: [Rgb(0x1B4C96), Rgb(0x5E9BDC), Rgb(0xFFE3B8)], land: Steel, water: [Blue, Navy]);
        foreach (var (side, flag) in new[] { (-1, Clay), (1, Yellow) })
        {
            float x = Middle + (side * 350);
            // Seven arches of 28 make 196, so starting 98 to the left centres the arcade on the
            // tower, which is then drawn over it.
            canvas.Arcade(x - 98, Ledge, arches: 7, step: 28, height: 52, Sand, Brown);
            canvas.Tower(x, Ledge, 48, 104, Sand, Brown);
            canvas.Stroke(FormattableString.Invariant($"M{Middle + (side * 230)} {Ledge} V64"), 3, Cocoa);
            // The minus turns both flags towards the middle: from poles 230 aside their tips reach
            // to 168, within what a card shows.
            canvas.Land(FormattableString.Invariant($"M{Middle + (side * 230)} 64 l{-side * 62} 15 l{side * 62} 15 Z"), flag);
        }
        Terrace(canvas);
    }

    public static void PeaceAndRoll(SKCanvas canvas)
    {
        Bay(canvas, sky: [Rgb(0x0E6FA8), Rgb(0x2FA6CC), Rgb(0xC8F0E0)], land: Rgb(0x8CC4C0), water: [Mint, Teal]);
        Clouds(canvas);
        SeaView.PaintBoat(canvas, 236, 160, 66, White);
        SeaView.PaintBoat(canvas, 770, 148, 34, Yellow);
        foreach (var (x, y, size) in new[] { (330f, 60f, 24f), (360, 44, 16), (660, 70, 20) }) canvas.Gull(x, y, size, White);
        Terrace(canvas);
    }

    /// <summary>A view that fills a picture of any shape: a narrow one shows the middle, a low one leaves out the sky.</summary>
    public static void Across(SKCanvas canvas, SKSize size, Action<SKCanvas> paintScenery)
    {
        // The larger scale fills the picture in both directions. What is too wide is cut equally
        // left and right, what is too high is cut at the top, since the view is aligned with the
        // bottom edge.
        float scale = MathF.Max(size.Height / Height, size.Width / Panorama.Width);
        using var view = canvas.At((size.Width - (Panorama.Width * scale)) / 2, size.Height - (Height * scale), scale);
        paintScenery(canvas);
    }

    /// <summary>Sky, two islands and the sea; the colours run from the top to the horizon, and from there down.</summary>
    public static void Bay(SKCanvas canvas, SKColor[] sky, SKColor land, SKColor[] water)
    {
        canvas.Sky(sky);
        canvas.Island(-40, 400, 36, land, sky[^1], 3);
        canvas.Island(640, 400, 28, land, sky[^1], 12);
        canvas.Water(water);
        canvas.Ripples(sky[^1], count: 520, seed: 7);
    }

    /// <summary>The ledge in front, and what stands on it.</summary>
    public static void Terrace(SKCanvas canvas, params (Thing Thing, float X, float Size)[] things)
    {
        // Drawn past the left, right and lower edges so that the border of the shape stays out of
        // the picture. Things stand 12 below the ledge's rim: one of 60 has its middle at 162 and
        // its foot at 192.
        canvas.Land(FormattableString.Invariant($"M-30 {Ledge} H{Panorama.Width + 30} V{Height + 2} H-30 Z"), Theme.Plaster, Theme.Well);
        foreach (var (thing, x, size) in things) thing.Paint(canvas, x, Ledge + 12 - (size / 2), size);
    }

    private static void Clouds(SKCanvas canvas)
    {
        foreach (var (x, y, width) in new[] { (110f, 86f, 90f), (300, 100, 56), (720, 96, 64), (890, 78, 100) })
            canvas.Cloud(x, y, width, White, Ice);
    }

    /// <param name="paint">Gets a place above the ledge, and a size from 0 to 1.</param>
    private static void Sprinkle(int seed, int count, Action<float, float, float> paint)
    {
        // Three numbers are drawn for each dot, so a higher count adds dots and leaves the earlier
        // ones in place, while another seed moves them.
        var random = new Random(seed);
        for (int i = 0; i < count; i++) paint(random.NextSingle() * Panorama.Width, random.NextSingle() * Ledge, random.NextSingle());
    }

    private static void Firework(SKCanvas canvas, float x, float y, float radius, SKColor color)
    {
        const int Rays = 16;
        canvas.Glow(x, y, radius * 1.3f, color.Alpha(0.45f));
        // The glow on the water is placed in the measures of the scene, so it has to come before
        // the canvas is moved to the burst.
        canvas.Glow(x, 156, radius * 0.8f, color.Alpha(0.3f));
        using var around = canvas.At(x, y, radius / 50);
        for (int i = 0; i < Rays; i++)
        {
            // The turns add up: 16 of 22.5 degrees make a full circle. Long and short rays
            // alternate, drawn for a radius of 50 and scaled to the one asked for.
            canvas.RotateDegrees(360f / Rays);
            canvas.Stroke(i % 2 == 0 ? "M14 0 H42" : "M20 0 H32", 2.6f, color);
            canvas.Disc(i % 2 == 0 ? 49 : 39, 0, 2.2f, White);
        }
    }
}
