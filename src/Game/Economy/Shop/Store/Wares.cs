using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What stands on the stall: coins in ever larger vessels.</summary>
public static class Wares
{
    private static readonly SKColor Wood = SKColor.Parse("#C58A48"), Paper = SKColor.Parse("#FFF6E2"), Gold = SKColor.Parse("#F3AE12");

    public static readonly Thing Stacks = new(static pen =>
    {
        Stack(pen, 24, 56, 5);
        Stack(pen, 41, 59, 3);
        pen.Put(Things.Coin, 18, 52, 21);
    });

    public static readonly Thing Cup = new(static pen =>
    {
        pen.Line("M46 39 C58 37 58 52 43 52", 3.4f, Paper.Shade());
        Heap(pen, 32, 35, 3, 13);
        pen.Part("M9 57 H55 Q52 62 44 62 H20 Q12 62 9 57 Z", Theme.Sea.Tint(0.35f));
        pen.Part("M15 35 H49 C49 50 43 58 32 58 C21 58 15 50 15 35 Z", Paper);
        pen.Part("M15.3 39 H48.7 L47.8 44 H16.2 Z", Theme.Aegean);
    });

    public static readonly Thing Bowl = new(static pen =>
    {
        Heap(pen, 32, 38, 5, 12);
        pen.Part("M22 56 H42 L44 62 H20 Z", Theme.TerracottaDeep);
        pen.Part("M4 38 H60 C59 51 48 58 32 58 C16 58 5 51 4 38 Z", Theme.Terracotta);
        pen.Part("M4.7 41.5 H59.3 L56.6 47.5 H7.4 Z", Paper);
        for (int x = 14; x <= 50; x += 9) pen.Flat($"M{x} 42 l3 2.5 l-3 2.5 l-3 -2.5 Z", Theme.Aegean);
    });

    public static readonly Thing Jar = new(static pen =>
    {
        pen.Line("M18 27 C7 25 6 37 13 41", 3.2f, Paper).Line("M46 27 C57 25 58 37 51 41", 3.2f, Paper.Shade());
        Heap(pen, 32, 20, 3, 12);
        pen.Part("M20 23 H44 C44 28 54 31 54 43 C54 53 46 58 42 62 H22 C18 58 10 53 10 43 C10 31 20 28 20 23 Z", Paper);
        pen.Part("M16 19 H48 Q50 22 47 25 H17 Q14 22 16 19 Z", Theme.Aegean);
        pen.Part("M10.6 38 H53.4 Q54.6 43 53.2 48 H10.8 Q9.4 43 10.6 38 Z", Theme.Aegean);
        pen.Line("M14 44 q3 -4 6 0 t6 0 t6 0 t6 0 t6 0 t6 0", 1.6f, Paper);
        Stack(pen, 54, 60, 3);
        pen.Put(Things.Coin, 11, 56, 14);
    });

    public static readonly Thing Chest = new(static pen =>
    {
        pen.Part("M9 36 L6 15 Q6 6 17 6 H47 Q58 6 58 15 L55 36 Z", Wood);
        pen.Part("M13 36 L10.5 16 Q10.5 10.5 18 10.5 H46 Q53.5 10.5 53.5 16 L51 36 Z", Theme.BloomDeep);
        Heap(pen, 32, 37, 5, 11.5f);
        pen.Part("M6 37 H58 V57 Q58 61 54 61 H10 Q6 61 6 57 Z", Wood.Tint(0.1f));
        pen.Part("M13 37 h6 V61 h-6 Z M45 37 h6 V61 h-6 Z M5 36 H59 V40 H5 Z", Theme.Lemon);
        pen.Part("M27 39 H37 V47 Q37 51 32 53 Q27 51 27 47 Z", Theme.Lemon).Disc(32, 45, 2, Theme.Ink);
        pen.Put(Things.Coin, 5, 57, 12).Put(Things.Coin, 58, 58, 12);
    });

    public static readonly Thing Boat = new(static pen =>
    {
        pen.Line("M32 1 V44", 1.8f, Wood.Shade());
        pen.Flat("M33.5 2 C49 10 57 22 57 35 H33.5 Z", Theme.Terracotta.Shade()).Flat("M30.5 5 C20 13 11 24 8 35 H30.5 Z", Paper);
        Heap(pen, 32, 46, 7, 10);
        pen.Part("M0 43 Q8 46 14 46 H50 Q56 46 64 43 C60 54 53 60 44 60 H20 C11 60 4 54 0 43 Z", SKColors.White);
        pen.Part("M2.8 49 H61.2 L59 52.5 H5 Z", Theme.Aegean);
        pen.Line("M3 61 q3.6 -3.5 7.25 0 t7.25 0 t7.25 0 t7.25 0 t7.25 0 t7.25 0 t7.25 0 t7.25 0", 2.6f, Theme.Sea.Tint(0.55f));
    });

    /// <summary>A screen, struck through.</summary>
    public static readonly Thing NoAdverts = new(static pen =>
    {
        pen.Part("M17 19 H47 Q51 19 51 23 V41 Q51 45 47 45 H17 Q13 45 13 41 V23 Q13 19 17 19 Z", Paper);
        pen.Flat("M27 25 L40 32 L27 39 Z", Theme.Aegean);
        pen.Ring(32, 32, 27, 5.5f, Theme.Terracotta).Line("M13.5 13.5 L50.5 50.5", 5.5f, Theme.Terracotta);
    });

    /// <summary>From the smallest pack to the largest.</summary>
    public static IReadOnlyList<(string ProductId, Thing Picture)> CoinPacks { get; } =
    [
        (IAPProductIdList.CoinsPack1, Stacks), (IAPProductIdList.CoinsPack2, Cup), (IAPProductIdList.CoinsPack3, Bowl),
        (IAPProductIdList.CoinsPack4, Jar), (IAPProductIdList.CoinsPack5, Chest), (IAPProductIdList.CoinsPack6, Boat),
    ];

    public static Thing? PictureOf(string productId) => CoinPacks.FirstOrDefault(pack => pack.ProductId == productId).Picture;

    /// <summary>A mound whose lowest row has so many coins.</summary>
    private static void Heap(ThingPen pen, float middle, float foot, int width, float coin)
    {
        for (int row = Math.Min(width, 4) - 1; row >= 0; row--)
        {
            for (int i = 0, count = width - row; i < count; i++)
            {
                float x = middle + ((i - ((count - 1) / 2f)) * coin * 0.76f), unevenness = ((i * 7) + (row * 3)) % 4 * 0.45f;
                pen.Put(Things.Coin, x, foot - 2 - (row * coin * 0.45f) + unevenness, coin);
            }
        }
    }

    private static void Stack(ThingPen pen, float x, float foot, int coins)
    {
        for (int i = 0; i < coins; i++)
        {
            float middle = x + ((i % 2) * 1.1f), y = foot - (i * 4.2f);
            pen.Oval(middle, y, 10, 4.2f, Theme.LemonDeep).Box(middle - 10, y - 3, 20, 3, Theme.LemonDeep, 0);
            pen.Oval(middle, y - 3, 10, 4.2f, Theme.Lemon).Oval(middle, y - 3, 6.5f, 2.5f, Gold);
        }
    }
}
