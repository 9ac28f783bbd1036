/*
 * Paints a lagoon between chalk cliffs, from the sky forward. The cliffs and a small islet go
 * through Mirrored, which runs its painter twice to add a reflection, so these painters use
 * nothing random. The beach, its palms and the boats are painted directly and have no reflection.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class Panorama
{
    /// <summary>White cliffs around shallow water, a beach, and a gate of rock to the open sea.</summary>
    public static readonly Panorama BlueLagoon = new(PaintLagoon)
    {
        Air = Hex("#7FD0F0"), Light = Hex("#50E0E0").WithAlpha(10), Shutters = Hex("#0E93A0"),
        Gardens = [null, null, Garden.PaintBougainvillea, null],
    };

    private static void PaintLagoon(SKCanvas canvas)
    {
        var haze = Hex("#E6FAF6");
        canvas.Sky(Hex("#2A9BE6"), Hex("#7FD0F0"), haze);
        foreach (var (x, y, width) in new[] { (180f, 52f, 72f), (590, 92, 60), (862, 66, 110), (400, -40, 120), (880, -56, 90) })
            canvas.Cloud(x, y, width, SKColors.White, Hex("#D8F0F8"));
        canvas.Island(560, 300, 24, Hex("#9CD2E4"), haze, 14);
        canvas.Water(Hex("#1470BE"), Hex("#20C4D6"), Hex("#5FE3D8"), Hex("#A8F2DE"));
        canvas.Mirrored(156, PaintCliffs);
        canvas.Ripples(SKColors.White, 1100, 5);

        // The foam follows the lower edge of the beach about 2 below it; the sand painted next
        // covers its upper part and leaves a white rim.
        canvas.Stroke("M-30 174 C80 176 190 170 246 154", 7, SKColors.White.Alpha(0.7f));
        canvas.Land("M-30 146 H200 L246 152 C190 168 80 174 -30 172 Z", Hex("#FFF3D0"), Hex("#F6DDA4"));
        canvas.Palm(62, 158, 84);
        canvas.Palm(92, 156, 58);
        canvas.Parasol(142, 162, 28, Theme.Terracotta);
        canvas.Parasol(182, 158, 24, Theme.Bloom);
        SeaView.PaintBoat(canvas, 384, 146, 22, Theme.Terracotta);
        SeaView.PaintBoat(canvas, 606, 160, 70, Theme.Lemon);
        canvas.Mirrored(176, static shore =>
        {
            shore.Land("M884 176 C900 162 950 158 1000 176 Z", Hex("#FFF3D0"), Hex("#F6DDA4"));
            // The negative height leans it to the left: the crown sits about 12 left of the foot
            // and 64 above it.
            shore.Palm(944, 168, -78);
            shore.Bush(958, 170, 22, Theme.Leaf);
        });
        canvas.Caique(858, 232, 88, Theme.Bloom);
        canvas.Gull(436, 44, 15, SKColors.White);
        canvas.Gull(418, 34, 11, SKColors.White);
    }

    private static void PaintCliffs(SKCanvas canvas)
    {
        SKColor chalk = Hex("#FFF8E6"), foot = Hex("#E9D2A6"), cleft = Theme.Shadow.Alpha(0.14f);
        // The outline turns back at 420 and climbs around the gate to 344, so the sea painted
        // before shows through the opening.
        canvas.Land(
            "M-30 62 L40 66 L96 82 L150 88 L176 104 L232 100 L270 78 L318 62 L372 58 L420 68 L446 92 L452 124 L466 156 H420 L416 124 "
            + "Q404 92 382 94 Q358 98 352 128 L344 156 H-30 Z", chalk, foot);
        // These clefts are translucent and reuse corners of the outline above, such as 96 82 and
        // 446 92, so that no shade falls outside the rock. Move a corner in both.
        canvas.Land("M96 82 L150 88 L176 104 L168 156 H128 L136 116 Z M318 62 L334 100 L322 156 H344 L352 128 Q358 98 382 94 L372 58 Z "
            + "M420 68 L446 92 L452 124 L466 156 H438 L434 108 Z M40 66 L54 110 L44 156 H22 L32 108 Z", cleft);
        canvas.Stroke("M110 120 H160 M186 126 H250 M282 104 H318 M290 128 H330 M60 100 H92", 1.2f, cleft);
        // Both rocks are drawn without moving the canvas, so the edges 522 and 694 are places in
        // the panorama.
        canvas.Lit("M500 156 L506 118 L520 104 L536 114 L548 156 Z", chalk, 522);
        canvas.Lit("M676 156 L682 130 L694 120 L706 134 L712 156 Z", chalk, 694);
        // The remainder of x by 3 varies the leaves without a random: 366 gives no tint, 304 gives
        // 0.07 and 20 gives 0.14.
        foreach (var (x, y, size) in new[] { (20f, 68f, 30f), (112, 88, 24), (140, 91, 18), (206, 105, 22), (304, 70, 26), (334, 64, 30),
            (366, 61, 22), (404, 68, 20), (520, 109, 16) })
            canvas.Bush(x, y, size, Theme.Leaf.Tint(x % 3 * 0.07f));
    }
}
