/*
 * Paints a harbour town at noon, from the sky forward. PaintHarbour hands PaintTown and PaintMole
 * to Mirrored, which runs each twice: once flipped and faint below the waterline, once upright.
 * Both must therefore paint the same on every run, which is why PaintTown makes its own seeded
 * random. Ripples, boats and gulls follow and lie over the reflections.
 */
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class Panorama
{
    /// <summary>Noon: the town climbs its hill, and the mole runs out to the lighthouse.</summary>
    public static readonly Panorama HarbourCafe = new(PaintHarbour)
    {
        Air = Hex("#8FD0EE"), Shutters = Landmarks.DomeBlue, Gardens = [null, Garlands.PaintPennants, null, null],
    };

    private static void PaintHarbour(SKCanvas canvas)
    {
        SKColor haze = Hex("#E3F5F4"), cloudShade = Hex("#D8EDF7");
        canvas.Sky(Hex("#3FA9E6"), Hex("#8FD0EE"), haze);
        foreach (var (x, y, width) in new[] { (196f, 44f, 70f), (690, 62, 84), (905, 70, 104), (560, 96, 44), (110, -50, 110),
            (640, -44, 120) })
            canvas.Cloud(x, y, width, SKColors.White, cloudShade);
        canvas.Island(640, 420, 34, Hex("#9CCBE0"), haze, 8);
        canvas.Island(330, 300, 40, Hex("#8CBFDA"), haze, 5);
        canvas.Water(Hex("#1478B4"), Hex("#1BA3C4"), Hex("#2CC9C4"));
        // The waterline is the foot of the quay in PaintTown, as 160 is that of the mole; if they
        // differ, the picture parts from its reflection.
        canvas.Mirrored(163, PaintTown);
        canvas.Mirrored(160, PaintMole);
        canvas.Ripples(SKColors.White, 700, 3, from: 720);
        canvas.Caique(455, 166, 44, Theme.Terracotta);
        canvas.Caique(572, 169, 40, Landmarks.DomeBlue);
        SeaView.PaintBoat(canvas, 822, 146, 26, SKColors.White);
        SeaView.PaintBoat(canvas, 950, 156, 36, Theme.Lemon);
        SeaView.PaintBoat(canvas, 868, 226, 96, Theme.Terracotta);
        foreach (var (x, y, size) in new[] { (588f, 56f, 17f), (606, 42, 12), (832, 48, 15), (850, 60, 11) })
            canvas.Gull(x, y, size, SKColors.White);
    }

    private static void PaintTown(SKCanvas canvas)
    {
        canvas.Land("M-30 92 C30 70 80 62 140 68 C220 76 270 96 340 110 C400 122 460 140 500 160 H-30 Z", Hex("#C9C48A"), Hex("#93AE6C"));
        // Made anew on each call, so that the reflection shows the same houses as the town.
        var random = new Random(4);
        SKColor[] fronts = [Hex("#F7C873"), Landmarks.Whitewash, Hex("#F09A7A"), Hex("#BFE3E0"), Hex("#FFE9B8"), Hex("#F4B6B0")];
        // The rows go from the top of the hill down, so nearer houses cover those behind.
        foreach (var (y, from, to) in new[] { (88f, 10f, 215f), (106, -10, 320), (126, -20, 400) })
        {
            for (float x = from; x < to; x += 27 + random.Next(9))
            {
                // Right of 180 the ground falls by 0.07 a unit: at 280 a house stands 7 lower,
                // give or take the random 0 to 4.
                float foot = y + random.Next(5) + (MathF.Max(0, x - 180) * 0.07f);
                if (random.Next(4) == 0) canvas.Cypress(x - 14, foot, 30);
                canvas.House(x, foot, 23 + random.Next(7), 15 + random.Next(9), Landmarks.Whitewash, Landmarks.DomeBlue);
                if (random.Next(4) == 0) canvas.Bush(x + 13, foot + 2, 15, Theme.Bloom.Tint(0.15f));
            }
            // True for the first row only, so the chapel stands behind the two lower ones.
            if (y < 100) canvas.Chapel(122, 84, 44);
        }
        canvas.Chapel(352, 128, 34);
        int front = 0;
        for (float x = -8; x < 430; x += 35)
        {
            var wall = fronts[front++ % fronts.Length];
            // front has already been raised here, so the first house gets DomeBlue and the second
            // SeaDeep. With six walls, an even number, a wall colour keeps the same shutters each
            // time it returns.
            canvas.House(x, 157, 33, 24 + random.Next(10), wall, front % 2 == 0 ? Theme.SeaDeep : Landmarks.DomeBlue, Theme.Terracotta);
        }
        foreach (float x in (float[])[80, 116, 186, 322, 392, 426]) canvas.Parasol(x, 159, 19, x % 4 == 0 ? Theme.Sea : Theme.Terracotta);
        // The quay comes last, to cover the feet of the houses and parasols.
        canvas.Land("M-30 157 H505 V163 H-30 Z", Hex("#F4E6C8"), Hex("#C8B48E"));
    }

    private static void PaintMole(SKCanvas canvas)
    {
        canvas.Land("M490 154 H690 L696 160 H490 Z", Hex("#F4E6C8"), Hex("#C8B48E"));
        foreach (var (x, size) in new[] { (622f, 22f), (684, 26), (703, 16) }) canvas.Bush(x, 161, size, Hex("#C4BBA8"));
        canvas.House(628, 155, 26, 17, Landmarks.Whitewash, Landmarks.DomeBlue, Theme.Terracotta);
        canvas.Lighthouse(656, 156, 112);
    }
}
