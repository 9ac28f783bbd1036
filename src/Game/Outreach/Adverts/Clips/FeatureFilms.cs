/*
 * Paints four short films, each method drawing one whole frame from the time in seconds and
 * keeping nothing from the frame before. The first three begin with Terrace, which paints the
 * scenery and moves the origin to the middle of the top edge, so x runs to both sides of 0.
 * Friends skips it and uses its small sheet's own coordinates. What is painted later covers what
 * came earlier, so the order of calls decides what lies in front.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What there is to find on the island, in six seconds each.</summary>
internal static class FeatureFilms
{
    private static readonly (SKColor Tone, Thing First, Thing Second)[] Shelves =
        [(Theme.Leaf, Emblems.Tortoise, Emblems.Owl), (Theme.Aegean, Emblems.Seahorse, Emblems.Lighthouse),
         (Theme.Bloom, Emblems.Diamond, Things.Crown)];

    private static readonly Thing[] Treasures =
        [Things.Coin, Things.Die, Things.Card, Things.Crown, Things.WildCard, Things.Bolt, Things.Coin];

    /// <summary>Three niches fill, and fill again.</summary>
    public static void Collections(SKCanvas canvas, float time)
    {
        canvas.Terrace(time);
        for (int i = 0; i < Shelves.Length; i++)
        {
            var (tone, first, second) = Shelves[i];
            // For the three niches, grown starts at 0.1, 0.25 and 0.4 s, found is 0.9, 1.5 and
            // 2.1, and swapped is 3.1, 3.7 and 4.3.
            float grown = time.Pop(0.1f + (0.15f * i)), found = 0.9f + (0.6f * i), swapped = 3.1f + (0.6f * i);
            var at = new SKPoint((i - 1) * 194, 456 - (120 * grown));
            canvas.Niche(tone, at, 240 * grown);
            // The first thing has shrunk to nothing exactly at swapped, when the second begins to
            // pop up in its place.
            canvas.Thing(first, at, 124 * (time.Pop(found) - time.Phase(swapped - 0.2f, 0.2f)));
            canvas.Thing(second, at, 124 * time.Pop(swapped));
            // One call serves both bursts: the first lasts 0.9 s and swapped comes 2.2 s after
            // found, so the switch cuts nothing off.
            canvas.Sparks(at, time, time < swapped ? found : swapped, 170);
        }
    }

    /// <summary>A basket becomes a casket and a chest, which can't keep its treasures in.</summary>
    public static void Giftboxes(SKCanvas canvas, float time)
    {
        canvas.Terrace(time);
        var box = new SKPoint(0, 366);
        for (int i = 0; i < Treasures.Length; i++)
        {
            float flown = time.Phase(3.2f + (0.12f * i), 0.7f, Ease.OutBack);
            // The angles run from -1.38 to 1.38 radians, and treasure 3 flies straight up. The
            // cosine is negated because y grows downwards. Being painted before the box, they come
            // out from behind it.
            var (sin, cos) = MathF.SinCos((i - 3) * 0.46f);
            canvas.Thing(Treasures[i],
                box + new SKPoint(sin * 236 * flown, (-cos * 250 * flown) + (6 * MathF.Sin((time * 3) + i))), 96 * flown);
        }
        // Tier 0 lasts until 0.9 s, tier 1 until 1.8 s, and tier 2 from then on. Since tier * 0.9
        // is the moment at which a tier began, each box pops up anew.
        int tier = Math.Min(2, (int)(time / 0.9f));
        // Builds up from 2.2 to 3.1 s and is gone by 3.3 s, just after the first treasure starts
        // at 3.2 s.
        float shake = time.Phase(2.2f, 0.9f) - time.Phase(3.1f, 0.2f);
        Thing[] boxes = [GiftboxArt.Basket.Closed, GiftboxArt.Casket.Closed, GiftboxArt.Chest.Closed];
        canvas.Thing(boxes[tier], box, (180 + (25 * tier)) * time.Pop(tier * 0.9f), 8 * shake * MathF.Sin(time * 40));
        canvas.Sparks(box, time, time > 3.2f ? 3.2f : tier * 0.9f, 300);
    }

    /// <summary>A boat sails from island to island, and each has something for it.</summary>
    public static void Voyage(SKCanvas canvas, float time)
    {
        // A wall at twice the height lies below the picture, so the sea fills it to the bottom.
        canvas.Terrace(time, wall: 2 * FilmSet.Height);
        ReadOnlySpan<(Thing Sight, Thing Prize)> islands =
            [(Emblems.Palm, Things.Coin), (Emblems.Windmill, Things.Gift), (Emblems.Lighthouse, Things.Crown)];
        for (int i = 0; i < islands.Length; i++)
        {
            // The prizes appear at 1.4, 2.8 and 4.2 s, the moments at which the boat's three legs
            // below end. Change both together.
            float x = (i - 1) * 200, y = 372 - (i % 2 * 34), reached = 1.4f + (1.4f * i);
            using var surf = Shape.Oval(Shape.Box(x - 92, y - 20, 184, 52));
            using var sand = Shape.Oval(Shape.Box(x - 80, y - 24, 160, 46));
            canvas.Fill(surf, SKColors.White.Alpha(0.5f));
            canvas.Fill(sand, Theme.Lemon.Tint(0.7f), Theme.Lemon.Tint(0.4f));
            canvas.Thing(islands[i].Sight, new(x, y - 56), 126);
            var prize = new SKPoint(x, y - 196 + (5 * MathF.Sin((time * 3) + i)));
            canvas.Medallion(prize, 126 * time.Pop(reached));
            canvas.Thing(islands[i].Prize, prize, 78 * time.Pop(reached + 0.1f));
            canvas.Sparks(prize, time, reached, 150);
        }
        // Each leg adds 1, so the boat rests at x -220, -20 and 180, each 20 short of an island's
        // middle.
        float sailed = time.Phase(0, 1.4f) + time.Phase(1.5f, 1.3f) + time.Phase(2.9f, 1.3f);
        canvas.Thing(Things.Boat, new(-420 + (200 * sailed), 440 + (4 * MathF.Sin(time * 4))), 140, 4 * MathF.Sin(time * 3));
    }

    /// <summary>A letter hops from one player to the other, and back. It loops after three seconds, on a sheet of 144.</summary>
    public static void Friends(SKCanvas canvas, float time)
    {
        // Goes to 1 by 1.2 s and is back at 0 by 2.7 s, so the loop joins at three seconds without
        // a jump.
        float way = time.Phase(0.2f, 1) - time.Phase(1.7f, 1);
        canvas.Checker(CheckerSkin.Pearl, new(38, 104), 1.1f);
        canvas.Checker(CheckerSkin.Aegean, new(106, 104), 1.1f);
        canvas.Thing(Things.Letter, FilmSet.Arc(new(44, 50), new(100, 50), way, 16), 70, float.Lerp(-12, 12, way));
    }
}
