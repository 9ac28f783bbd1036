/*
 * Paints a hillside of lemon trees above a bay, from the sky forward, each layer covering the one
 * behind. Two slopes divide the land: rows, houses and a path on the far one, then the near slope
 * with larger trees. The local function Row plants the trees and draws on one seeded random, so
 * the scene comes out the same each time, as long as the order of the rows is kept.
 */
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class Panorama
{
    /// <summary>Morning: rows of lemon trees run down the hills to the bay.</summary>
    public static readonly Panorama LemonGrove = new(PaintGrove)
    {
        Air = Hex("#BFE6EE"), Light = Hex("#F0E060").WithAlpha(12), Shutters = Hex("#4C8A4A"),
        Gardens = [Garden.PaintLemons, null, null, Garden.PaintLemons],
    };

    private static void PaintGrove(SKCanvas canvas)
    {
        var haze = Hex("#FFF6D2");
        canvas.Sky(Hex("#62BEE6"), Hex("#BFE6EE"), haze);
        canvas.Sun(664, 62, 15, Hex("#FFE98A"));
        foreach (var (x, y, width) in new[] { (420f, 42f, 76f), (584, 70, 56), (330, -48, 120), (820, -60, 100) })
            canvas.Cloud(x, y, width, SKColors.White, Hex("#EDF3E6"));
        canvas.Island(-120, 700, 84, Hex("#8DBDB4"), haze, 21);
        canvas.Island(720, 330, 30, Hex("#A5CDD6"), haze, 11);
        canvas.Water(Hex("#3E9FC8"), Hex("#3CC4C6"));
        // The far slope will rise above the horizon up to x = 600, so ripples further left would
        // be hidden.
        canvas.Ripples(haze, 500, 7, from: 560);
        SeaView.PaintBoat(canvas, 694, 146, 24, SKColors.White);
        SeaView.PaintBoat(canvas, 910, 160, 34, SKColors.White);

        var random = new Random(9);
        canvas.Land("M-30 128 C90 112 220 112 330 100 C420 92 520 108 600 132 C640 144 680 158 740 176 V310 H-30 Z", Hex("#C5D672"),
            Hex("#8DB552"));
        Row(122, 20, 300, 17, -0.04f);
        Row(112, 450, 590, 17, 0.2f);
        canvas.Cypress(326, 110, 50);
        canvas.Cypress(340, 111, 38);
        canvas.House(404, 112, 34, 20, Hex("#FFE9B8"), Theme.LeafDeep, Theme.Terracotta);
        canvas.House(372, 113, 42, 34, Landmarks.Whitewash, Theme.LeafDeep, Theme.Terracotta);
        canvas.Cypress(430, 113, 42);
        // The path runs down between rows that stop at 335 and resume at 412; its end at 180
        // disappears under the near slope.
        canvas.Land("M378 113 C392 124 350 132 366 146 C376 156 400 160 392 180 H366 C376 162 344 158 346 144 C348 130 382 124 370 113 Z",
            Hex("#F6E7B8"));
        Row(140, -10, 335, 27, 0);
        Row(136, 412, 660, 27, 0.08f);
        canvas.Land("M-30 166 C200 156 420 176 640 168 C760 168 860 204 1030 222 V310 H-30 Z", Hex("#A9C85C"), Hex("#6B9A3A"));
        Row(172, -6, 335, 42, 0);
        Row(172, 428, 740, 42, 0.03f);
        Row(212, 770, 1020, 44, 0.12f);
        Row(270, 20, 1040, 72, 0);

        void Row(float y, float from, float to, float size, float slope)
        {
            // With size 17 and slope 0.2, the trees from 450 to 590 stand 18.36 apart, eight in
            // all, the last about 26 lower than the first.
            for (float x = from; x < to; x += size * 1.08f) canvas.LemonTree(x, y + ((x - from) * slope) + random.Next(3), size, random);
        }
    }
}
