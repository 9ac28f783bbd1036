/*
 * Paints a lit palace at dusk and its reflection. PaintPalace lays sky, stars, moon and water,
 * then gives PaintPalaceFront to Mirrored, which runs it twice; as it works from fixed numbers,
 * both pictures agree. The front is put together from Arcade, Tower and Cupola, stacked by hand,
 * so the foot of an upper piece repeats the top of the one below.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class Panorama
{
    /// <summary>Dusk: golden cupolas over the water, and every window lit.</summary>
    public static readonly Panorama PalaceOfWinds = new(PaintPalace)
    {
        Air = Hex("#6B4E9E"), Light = Hex("#A060D0").WithAlpha(14), Shutters = Hex("#6A3F94"),
        Gardens = [Garlands.PaintLanterns, null, null, null],
    };

    private static void PaintPalace(SKCanvas canvas)
    {
        SKColor haze = Hex("#FFC08A"), starlight = Hex("#FFF6D8");
        canvas.Sky(Hex("#232C78"), Hex("#6B4E9E"), Hex("#DB7A9C"), haze);
        var random = new Random(6);
        for (int i = 0; i < 260; i++)
        {
            // Stars fade towards the horizon: the alpha is 0.9 down to y = 17, 0.5 at 45 and 0.07
            // at 75, the lowest y that can be drawn.
            float y = random.Next(-150, 76);
            canvas.Disc(random.Next(-24, 1020), y, 0.4f + (0.8f * random.NextSingle()), starlight.Alpha(MathF.Min(0.9f, (80 - y) / 70)));
        }
        canvas.Glow(884, 56, 62, starlight.Alpha(0.4f));
        canvas.Land("M888 36 A20 20 0 1 0 902 66 A17 17 0 0 1 888 36 Z", starlight);
        foreach (var (x, y) in new[] { (796f, 104f), (920, 92), (50, 96), (660, 100) }) canvas.Streak(x, y, 70, Hex("#F7B0A4"));
        canvas.Island(720, 340, 26, Hex("#7D5C9E"), haze, 8);
        canvas.Water(Hex("#B877A0"), Hex("#4B4796"), Hex("#232C78"));
        canvas.Mirrored(162, PaintPalaceFront);
        canvas.Ripples(haze, 900, 12);
        SeaView.PaintBoat(canvas, 934, 158, 30, Hex("#FFE2C8"));
        // The light goes on the water before the boat, which then floats in front of it.
        canvas.Glow(866, 204, 60, Theme.Lemon.Alpha(0.35f));
        SeaView.PaintBoat(canvas, 866, 228, 88, Theme.Bloom.Tint(0.1f));
    }

    private static void PaintPalaceFront(SKCanvas canvas)
    {
        SKColor wall = Hex("#FCE3D2"), far = Hex("#D9B0C0"), light = Hex("#FFC640"), night = Hex("#2E3A6E");
        canvas.Glow(379, 110, 130, light.Alpha(0.35f));
        // The palms of each pair lean towards each other, as the second has a negative height.
        foreach (var (x, height) in new[] { (54f, 62f), (204, -58), (556, 60), (716, -54) }) canvas.Palm(x, 140, height, night);
        // The long wing, 36 arches of 18 from 55 to 703, comes first and in a duller wall, so that
        // the nearer buildings stand out before it.
        canvas.Arcade(379, 158, 36, 18, 26, far, light);
        canvas.Tower(86, 158, 14, 54, wall, light);
        canvas.Tower(174, 158, 14, 54, wall, light);
        // A cupola comes before its arcade, whose ledge then covers its foot.
        canvas.Cupola(130, 120, 38);
        canvas.Arcade(130, 158, 3, 21, 37, wall, light);
        PaintWatergate(canvas, wall, light);
        canvas.Tower(309, 158, 15, 80, wall, light);
        canvas.Tower(449, 158, 15, 80, wall, light);
        canvas.Cupola(379, 92, 54);
        // This storey stands at 116, the top of the hall painted below: 158 - 42. The cupola over
        // it, at 92, follows from its height of 23. A change to the hall's height must be carried
        // through all of them.
        canvas.Arcade(379, 116, 5, 12, 23, wall, light);
        canvas.Cupola(335, 115, 20);
        canvas.Cupola(423, 115, 20);
        canvas.Arcade(379, 158, 5, 23, 42, wall, light);
        canvas.Land("M30 157 H728 L736 163 H22 Z", wall, far.Shade());
    }

    /// <summary>Three towers of unlike height, a bridge high between them, and steps down to the water.</summary>
    private static void PaintWatergate(SKCanvas canvas, SKColor wall, SKColor light)
    {
        canvas.Glow(640, 96, 80, light.Alpha(0.3f));
        canvas.Tower(594, 158, 22, 98, wall, light);
        canvas.Tower(676, 158, 20, 76, wall, light);
        // The bridge spans the gap between both towers. Its wall ends at 105 and the ledge of the
        // lower arcade starts at 112, so the background shows between them.
        canvas.Arcade(638, 104, 3, 19, 20, wall, light);
        canvas.Arcade(638, 158, 2, 29, 44, wall.Shade(0.06f), light);
        // It stands on the bridge: 104 - 20 = 84.
        canvas.Tower(640, 84, 12, 26, wall, light);
        canvas.Land("M612 158 H664 L672 163 H604 Z", Landmarks.Whitewash);
    }
}
