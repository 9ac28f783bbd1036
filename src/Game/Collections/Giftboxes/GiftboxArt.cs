using Externals;
using SkiaSharp;
using static System.FormattableString;

namespace Game;

/// <summary>A giftbox seen from close by, in the two parts that an opening moves. They meet at 32 on the sheet.</summary>
public sealed record GiftboxArt(Thing Body, Thing Lid)
{
    private static readonly SKColor
        Reed = SKColor.Parse("#E9C276"), Wood = SKColor.Parse("#CF9650"), Vein = SKColor.Parse("#8A5226"),
        Brass = SKColor.Parse("#F2C14E"), Pearl = SKColor.Parse("#FFFBF2"), Velvet = Theme.Bloom;

    public static readonly GiftboxArt Basket = new(Thing.Sunlit(BasketBody), Thing.Sunlit(BasketLid));

    public static readonly GiftboxArt Casket = new(Thing.Sunlit(CasketBody), Thing.Sunlit(CasketLid));

    public static readonly GiftboxArt Chest = new(Thing.Sunlit(ChestBody), Thing.Sunlit(ChestLid));

    /// <summary>From the plainest to the best.</summary>
    public static IReadOnlyList<Thing> Icons => [Basket.Closed, Casket.Closed, Chest.Closed];

    public Thing Closed => field ??= new(pen => pen.Put(Body, 32, 32, 64).Put(Lid, 32, 32, 64));

    private static void BasketBody(ThingPen pen)
    {
        pen.Flat("M9 33 H55 L51 57 Q50.5 60 47 60 H17 Q13.5 60 13 57 Z", Reed.Shade(0.55f));
        for (int row = 0; row < 7; row++) Weave(pen, 35 + (row * 3.25f), 23 - (row * 0.56f), row);
        pen.Box(12.5f, 57.4f, 39, 2.8f, Reed.Shade(0.25f), 1.4f);
        pen.Flat("M29 34 H35 V60.2 H29 Z", Theme.Leaf).Line("M30.2 35 V59.8 M33.8 35 V59.8", 0.35f, Theme.Leaf.Tint(0.6f));
        Braid(pen, 31.6f, 25);
    }

    private static void BasketLid(ThingPen pen)
    {
        pen.Flat("M9 30 C11 20 21 16.5 32 16.5 C43 16.5 53 20 55 30 Z", Reed.Shade(0.55f));
        ReadOnlySpan<float> halves = [13.5f, 18.6f, 21.6f, 23.2f];
        for (int row = 0; row < halves.Length; row++) Weave(pen, 16.4f + (row * 3.1f), halves[row], row);
        Braid(pen, 28.2f, 26);
        pen.Flat("M29 16 H35 V32 H29 Z", Theme.Leaf).Line("M30.2 17 V31.7 M33.8 17 V31.7", 0.35f, Theme.Leaf.Tint(0.6f));
        pen.Both(static half => half
            .Flat("M31 16 L22 25.5 L25.2 25.4 L26.2 28.4 Z", Theme.Leaf.Tint(0.15f))
            .Flat("M32 15.5 C27 5 16 6.5 17.5 13 C18.5 18 27 18 32 15.5 Z", Theme.Leaf.Tint(0.2f))
            .Flat("M31 15.3 C27 10.5 21.5 10.5 22 13 C22.4 15.4 27 15.8 31 15.3 Z", Theme.LeafDeep));
        pen.Box(29, 12.4f, 6, 5.6f, Theme.Leaf.Tint(0.3f), 2.2f);
    }

    /// <summary>One round of reed, over and under.</summary>
    private static void Weave(ThingPen pen, float top, float half, int row)
    {
        const float over = 1.5f, belly = 2.3f;
        float step = half / 5, middle = top + 1.6f;
        for (float x = -half - (row % 2 * step); x < half - 0.1f; x += 2 * step)
        {
            // Each strand dives behind the stakes at both of its ends.
            float left = 32 + MathF.Max(x - over, -half), right = 32 + MathF.Min(x + (2 * step) + over, half), bend = (right - left) * 0.3f;
            pen.Box(32 + Math.Clamp(x, -half, half - 1.4f), top - 0.6f, 1.4f, 4.4f, Reed.Shade(0.3f), 0.7f);
            pen.Flat(Invariant($"M{left} {middle} C{left + bend} {middle - belly} {right - bend} {middle - belly} {right} {middle} C{right - bend} {middle + belly} {left + bend} {middle + belly} {left} {middle} Z"), Reed);
            pen.Line(Invariant($"M{left + bend} {middle - 0.8f} Q{(left + right) / 2} {middle - 1.4f} {right - bend} {middle - 0.8f}"), 0.5f, Reed.Tint(0.6f));
        }
    }

    private static void Braid(ThingPen pen, float top, float half)
    {
        pen.Box(32 - half, top, 2 * half, 3.8f, Reed.Tint(0.35f), 1.9f);
        for (float x = 34 - half; x < 29 + half; x += 2.6f) pen.Line(Invariant($"M{x} {top + 3.3f} l1.8 -2.8"), 0.5f, Reed.Shade(0.4f));
    }

    private static void CasketBody(ThingPen pen)
    {
        pen.Both(static half => half.Flat("M8 56 H17 L15.5 60 H9 Z", Brass.Shade(0.3f)));
        pen.Box(6, 32, 52, 25, Wood, 1.5f);
        pen.Line("M8 41 Q16 38 22 42 T36 41 T56 42 M8 45 Q14 43 19 46 T34 47 T56 45.5 M8 49.5 Q18 47 26 50 T44 49 T56 50", 0.4f, Vein);
        pen.Line("M20 43.6 q3 -1.4 5 .4 q-2.4 1.8 -5 -.4 M39 44 q3.4 -1.6 6 0 q-3 1.8 -6 0", 0.4f, Vein);
        Inlay(pen, 6, 33.6f, 52);
        Inlay(pen, 6, 51.4f, 52);
        pen.Both(static half => half.Box(10.5f, 32, 4, 25, Brass, 0.4f)
            .Dots(0.7f, Brass.Shade(0.5f), 12.5f, 35.5f, 12.5f, 44.5f, 12.5f, 53.5f));
        pen.Flat("M26.5 32 H37.5 V41 Q37.5 45.5 32 47.5 Q26.5 45.5 26.5 41 Z", Brass);
        pen.Disc(32, 39.6f, 1.6f, Theme.Ink).Flat("M31.3 40 H32.7 L33.2 44 H30.8 Z", Theme.Ink);
    }

    private static void CasketLid(ThingPen pen)
    {
        pen.Line("M25 13 C25 5.5 39 5.5 39 13", 1.8f, Brass).Both(static half => half.Box(23, 11.2f, 4, 2.6f, Brass.Shade(0.3f), 0.8f));
        pen.Flat("M14.5 13 H49.5 Q51 13 51.8 14.3 L59 27 H5 L12.2 14.3 Q13 13 14.5 13 Z", Wood.Tint(0.25f));
        pen.Line("M13 17 Q20 15 26 17.5 T51 16.5 M10.5 21 Q18 19 24 21.5 T40 21 T53.5 21 M8.5 24.8 Q20 23 30 25 T55 24.6", 0.4f, Vein);
        pen.Oval(32, 20, 8.5f, 5.4f, Theme.Aegean).Rays(32, 20, 4.6f, 2.3f, 8, Pearl).Dots(0.9f, Pearl, 25.4f, 20, 38.6f, 20);
        pen.Box(4, 26.4f, 56, 5.8f, Wood.Shade(0.12f), 1.2f);
        Inlay(pen, 4, 27.3f, 56);
        pen.Both(static half => half.Flat("M16.5 13 H20 L14.5 26.4 V32.2 H10.5 V26.4 Z", Brass)
            .Disc(12.5f, 29.3f, 0.7f, Brass.Shade(0.5f)));
        pen.Box(29.4f, 26.4f, 5.2f, 9, Brass.Tint(0.3f), 1.6f).Disc(32, 32.8f, 0.9f, Brass.Shade(0.5f));
    }

    /// <summary>The lozenges of the board.</summary>
    private static void Inlay(ThingPen pen, float left, float top, float width)
    {
        pen.Box(left, top, width, 4, Theme.Aegean, 0.2f);
        for (float x = left + 2; x < left + width; x += 4)
            pen.Flat(Invariant($"M{x - 1.6f} {top + 2} l1.6 -1.2 l1.6 1.2 l-1.6 1.2 Z"), Pearl);
    }

    private static void ChestBody(ThingPen pen)
    {
        pen.Both(static half => half.Flat("M5 55 H16 Q15 58 12 58.4 Q12 60.6 7.5 60.6 Q2.6 60.6 5 55 Z", Theme.LemonDeep));
        pen.Box(3, 32, 58, 25, Theme.Lemon, 2).Box(6.5f, 36, 51, 17.5f, Velvet, 1.2f).Box(6.5f, 36, 51, 1.2f, Theme.BloomDeep, 0.6f);
        pen.Both(static half => Rosette(half.Box(20.5f, 35, 2.4f, 19.5f, Theme.Lemon, 0), 13.6f, 45, 6));
        for (float x = 6; x < 59; x += 3.25f) pen.Dots(0.75f, Pearl, x, 34, x, 55.3f);
        pen.Flat("M24.6 32 H39.4 V43 Q39.4 49 32 52 Q24.6 49 24.6 43 Z", Theme.LemonDeep);
        pen.Flat("M25.8 32 H38.2 V42.6 Q38.2 47.8 32 50.5 Q25.8 47.8 25.8 42.6 Z", Theme.Lemon.Tint(0.25f));
        pen.Disc(32, 42.6f, 4.4f, Theme.LemonDeep).Disc(32, 42.4f, 3.7f, Pearl).Disc(30.7f, 41.1f, 1.1f, SKColors.White);
    }

    private static void ChestLid(ThingPen pen)
    {
        pen.Flat("M24.5 10 L23 3.4 L28 6 L32 1.4 L36 6 L41 3.4 L39.5 10 Z", Theme.Lemon).Dots(1.2f, Pearl, 23, 3.4f, 32, 1.6f, 41, 3.4f);
        pen.Flat("M2 32 V26 C2 14.5 10 9 22 9 H42 C54 9 62 14.5 62 26 V32 Z", Theme.Lemon);
        pen.Flat("M6 27.6 V25.6 C6 17 12 12.6 22 12.6 H42 C52 12.6 58 17 58 25.6 V27.6 Z", Velvet);
        pen.Both(static half => Rosette(half.Box(20.5f, 11, 2.4f, 18, Theme.Lemon, 0), 14, 21.6f, 4.8f));
        pen.Rays(32, 20, 7, 4.6f, 12, Theme.Lemon).Flat("M32 15.6 L35.8 20 L32 24.4 L28.2 20 Z", Theme.Sea);
        pen.Flat("M32 15.6 L28.2 20 H32 Z", Theme.Sea.Tint(0.55f));
        pen.Box(1.2f, 31, 61.6f, 1.4f, Theme.LemonDeep, 0.7f);
        for (float x = 6; x < 59; x += 3.25f) pen.Disc(x, 29.4f, 0.75f, Pearl);
        pen.Box(29, 27.6f, 6, 8, Theme.LemonDeep, 2).Disc(32, 32.4f, 1.5f, Theme.Sea);
    }

    private static void Rosette(ThingPen pen, float x, float y, float radius) => pen
        .Around(8, petal => petal.Oval(x, y - (radius * 0.62f), radius * 0.17f, radius * 0.38f, Pearl), x, y)
        .Disc(x, y, radius * 0.22f, Theme.Lemon);
}
