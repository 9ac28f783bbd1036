/*
 * Paints a villa, two mills and lavender on a cape in late sun, from the sky forward. PaintVilla
 * lays the water with a track of light under the sun, then the cape in three layers, then calls
 * PaintLavender before it sets the buildings over the field. The villa is stacked from arcades, a
 * house and roofs, upper parts first, so that the lower arcade hides their feet.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class Panorama
{
    /// <summary>Late afternoon: the wind combs the clouds, and turns the mills beside the villa on the cape.</summary>
    public static readonly Panorama VillaMeltemi = new(PaintVilla)
    {
        Air = Hex("#F6D3B0"), Light = Hex("#FFA050").WithAlpha(14), Shutters = Hex("#C4573A"),
        Gardens = [Garden.PaintBougainvillea, null, null, null],
    };

    private static void PaintVilla(SKCanvas canvas)
    {
        SKColor haze = Hex("#FFDC96"), wall = Hex("#FFF6E4"), shade = Hex("#3F6396");
        canvas.Sky(Hex("#5C9FD8"), Hex("#B9C6E0"), Hex("#F9D0B0"), haze);
        canvas.Sun(880, 100, 19, Hex("#FFD75E"));
        foreach (var (x, y, width) in new[] { (60f, 62f, 70f), (396, 34, 76), (560, 44, 90), (800, 58, 86), (900, 80, 60), (250, -50, 130),
            (700, -60, 150) })
            canvas.Streak(x, y, width, Hex("#FFF0DC"));
        canvas.Island(700, 150, 22, Hex("#C7A5B4"), haze, 3);
        canvas.Island(915, 200, 28, Hex("#B99BB4"), haze, 17);
        canvas.Water(Hex("#5E8FBE"), Hex("#2A74AE"), Hex("#1B5E9C"));
        canvas.Glow(880, 150, 70, haze.Alpha(0.55f));
        canvas.Ripples(Hex("#CFE6F4"), 400, 2, from: 700);
        // The track is centred on 880, the x of the sun and of the glow above; the three move
        // together.
        canvas.Ripples(Hex("#FFE9A0"), 260, 6, from: 852, to: 908);
        SeaView.PaintBoat(canvas, 926, 214, 70, wall);

        canvas.Land("M-30 140 C100 132 240 138 380 136 C500 134 600 140 700 146 L742 160 L756 204 L790 236 L806 310 H-30 Z", Hex("#E9BE7C"),
            Hex("#A8683E"));
        // A translucent shade over the cape's right flank; the grass painted next covers it where
        // they overlap.
        canvas.Land("M700 146 L742 160 L756 204 L790 236 L806 310 H740 L730 220 Z", Theme.Shadow.Alpha(0.2f));
        canvas.Land("M-30 138 C100 130 240 136 380 134 C500 132 600 138 704 145 L716 200 L750 310 H-30 Z", Hex("#BDBE62"), Hex("#6B8E44"));
        PaintLavender(canvas);
        canvas.Windmill(582, 146, 82, 8, wall);
        canvas.Windmill(672, 150, 66, 26, wall);

        canvas.Arcade(150, 152, 6, 19, 30, wall, shade);
        // The bushes stand on top of the arcade, at 152 - 30 = 122.
        foreach (float x in (float[])[104, 134, 166, 196]) canvas.Bush(x, 122, 22, Theme.Bloom.Tint(x % 3 * 0.12f));
        foreach (var (x, height) in new[] { (52f, 78f), (72, 60), (236, 66), (292, 70), (466, 76), (486, 56) })
            canvas.Cypress(x, 154, height);
        canvas.House(432, 124, 40, 52, wall, shade, Theme.Terracotta);
        canvas.Arcade(368, 122, 5, 17, 28, wall, shade);
        canvas.Lit("M318 93 L332 78 H404 L418 93 Z", Theme.Terracotta, 390);
        canvas.Lit("M350 80 L368 64 L386 80 Z", wall, 372);
        canvas.Disc(368, 75, 3, shade);
        // Its top, 154 - 31 = 123, carries the house and the upper arcade, whose feet at 124 and
        // 122 it covers or meets.
        canvas.Arcade(380, 154, 7, 21, 31, wall, shade);
        // The step of 37 leaves 1 when divided by 3, so every third bush, from 57 on, is in bloom.
        for (float x = 20; x < 540; x += 37) canvas.Bush(x, 168, 21, x % 3 == 0 ? Theme.Bloom.Tint(0.1f) : Theme.LeafDeep.Tint(0.15f));
        canvas.Gull(818, 84, 14, shade);
        canvas.Gull(836, 74, 10, shade);
    }

    /// <summary>Rows that widen towards the terrace.</summary>
    private static void PaintLavender(SKCanvas canvas)
    {
        var violet = Hex("#9A7FD0");
        // size grows before y uses it, so the second row is 25 in size and lies 15.5 lower, at
        // 199.5. The fifth, near 273, is the last before 310.
        for (float y = 184, size = 20; y < 310; size *= 1.25f, y += size * 0.62f)
        {
            // The remainder by 13 shifts the start of each row, so that bushes do not line up.
            // Adding 40 keeps the number positive, as x starts above -33; a negative remainder
            // would darken the tint. In the first row, x = -22, -6 and 10 give 0, 0.08 and 0.16.
            for (float x = -20 - (y % 13); x < 690; x += size * 0.8f) canvas.Bush(x, y, size, violet.Tint((int)(x + 40) % 3 * 0.08f));
        }
    }
}
