/*
 * Paints the two backgrounds of the competitions in code, as panoramas that each hold a paint
 * method and a colour of air. Both methods work from back to front, with sky, sea, land, trees and
 * then the building, so the order of calls decides what covers what. Coordinates are fixed numbers
 * in the panorama's own units. Path strings go through Invariant, because a culture with decimal
 * commas would spoil the path data.
 */
using Engine;
using Externals;
using SkiaSharp;
using static System.FormattableString;

namespace Game;

/// <summary>Where arena and tournament are held.</summary>
public static class LadderPlaces
{
    private static readonly SKColor Marble = SKColor.Parse("#FBF3E4"), MarbleShade = SKColor.Parse("#DCCBB4"), Hill = SKColor.Parse("#8FAE5A");

    /// <summary>Rows of marble round a floor of sand, high above the sea.</summary>
    public static readonly Panorama Theatre = new(PaintTheatre) { Air = SKColor.Parse("#3C9FDC"), Shutters = Theme.Aegean, Gardens = [] };

    /// <summary>Towards evening, on the way up to a temple.</summary>
    public static readonly Panorama Temple = new(PaintTemple) { Air = SKColor.Parse("#3B6FB8"), Shutters = Theme.Aegean, Gardens = [] };

    private static void PaintTheatre(SKCanvas canvas)
    {
        var haze = SKColor.Parse("#D8F1F7");
        canvas.Sky(SKColor.Parse("#2A86CF"), SKColor.Parse("#6CC0EC"), haze);
        canvas.Cloud(420, 62, 110, SKColors.White, haze.Shade(0.08f));
        canvas.Gull(560, 84, 12, SKColors.White);
        canvas.Island(640, 300, 22, SKColor.Parse("#7FB4CF"), haze, 3);
        canvas.Water(SKColor.Parse("#3FB9CC"), Theme.Sea, Theme.SeaDeep);
        canvas.Ripples(SKColors.White, 400, 5);
        canvas.Land("M-24 128 C120 96 220 122 380 126 C560 122 660 104 780 138 C880 160 960 176 1020 204 V304 H-24 Z", Hill, Hill.Shade());
        foreach (var (x, y, height) in new[] { (18f, 132f, 66f), (46, 128, 50), (716, 134, 62), (744, 142, 48), (968, 204, 70) }) canvas.Cypress(x, y, height);

        // From the highest row down to the floor.
        const int rows = 9;
        // Ten ovals round the same centre, largest first, since each covers the middle of the one
        // before. The half-axes shrink from 430 by 176 to 259 by 63.5, and the last oval is the
        // floor.
        for (int row = 0; row <= rows; row++)
        {
            float across = 430 - (row * 19), up = 176 - (row * 12.5f);
            using var seat = Shape.Oval(new SKRect(382 - across, 288 - up, 382 + across, 288 + up));
            // Starts 4 further in at the sides and 6 lower at the top than the seat, which leaves
            // a light rim of marble showing.
            using var riser = Shape.Oval(new SKRect(386 - across, 294 - up, 378 + across, 288 + up));
            canvas.Fill(seat, Marble);
            canvas.Fill(riser, row < rows ? MarbleShade.Shade(row * 0.012f) : SKColor.Parse("#F0D09A"));
        }
        // Stairs, at angles measured from straight up. They run from just inside the highest row
        // (428 of 430) to just outside the floor (261 of 259), so a change to the rows' measures
        // must be repeated here.
        foreach (float angle in (float[])[-1.15f, -0.7f, -0.24f, 0.24f, 0.7f, 1.15f])
        {
            var (sin, cos) = MathF.SinCos(angle);
            canvas.Stroke(Invariant($"M{382 + (428 * sin)} {288 - (174 * cos)} L{382 + (261 * sin)} {288 - (65 * cos)}"), 7, Marble.Mix(MarbleShade, 0.35f));
            float x = 382 + (430 * sin), y = 288 - (176 * cos);
            canvas.Stroke(Invariant($"M{x} {y} v-30"), 1.6f, Theme.Ink);
            canvas.Land(Invariant($"M{x} {y - 30} l20 6 l-20 7 Z"), angle < 0 ? Theme.Terracotta : Theme.Lemon);
        }
    }

    private static void PaintTemple(SKCanvas canvas)
    {
        var haze = SKColor.Parse("#FFD9A8");
        canvas.Sky(SKColor.Parse("#2B5AA8"), SKColor.Parse("#6F9BD6"), SKColor.Parse("#F3B9A4"), haze);
        canvas.Sun(150, 116, 22, SKColor.Parse("#FFF0B8"));
        foreach (var (x, y) in new[] { (90f, 92f), (300, 78), (430, 104) }) canvas.Streak(x, y, 80, SKColor.Parse("#FFE3CF"));
        canvas.Island(330, 240, 18, SKColor.Parse("#9A8FB8"), haze, 11);
        canvas.Water(SKColor.Parse("#E2B7A6"), SKColor.Parse("#3E8FB4"), Theme.SeaDeep);
        canvas.Ripples(haze, 600, 9);
        canvas.Land("M-24 272 C140 258 300 214 460 176 C560 150 640 120 760 112 C880 108 960 130 1020 150 V304 H-24 Z", Hill.Shade(0.1f), Hill.Shade(0.4f));
        foreach (var (x, y, height) in new[] { (452f, 184f, 58f), (478, 178, 44), (962, 142, 64), (770, 118, 50) }) canvas.Cypress(x, y, height);
        PaintColumns(canvas, 700, 128);
    }

    /// <summary>
    /// Here x is the middle of the temple and foot its base line. The dark wall comes before the
    /// columns, or it would hide them.
    /// </summary>
    private static void PaintColumns(SKCanvas canvas, float x, float foot)
    {
        canvas.Glow(x, foot - 40, 110, Theme.Lemon.Alpha(0.35f));
        canvas.Land(Invariant($"M{x - 44} {foot - 54} h88 v48 h-88 Z"), MarbleShade.Shade(0.35f));
        // The left edges run from x - 47 to x + 38 and each column is 9 wide, so the six stand
        // evenly about x.
        for (int column = -3; column < 3; column++) canvas.Lit(Invariant($"M{x + (column * 17) + 4} {foot - 54} h9 v48 h-9 Z"), Marble, x + (column * 17) + 9);
        // The roof reaches down to foot - 52 and the steps up to foot - 8, each lapping 2 over the
        // columns' ends to hide them.
        canvas.Lit(Invariant($"M{x - 54} {foot - 52} v-8 L{x} {foot - 80} L{x + 54} {foot - 60} v8 Z"), Marble, x);
        canvas.Lit(Invariant($"M{x - 52} {foot - 8} h104 v4 h6 v5 h-116 v-5 h6 Z"), Marble, x);
    }
}
