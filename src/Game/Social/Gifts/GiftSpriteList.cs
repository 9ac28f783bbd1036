using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The wrappings of gifts. Their places in the list travel with each gift, so new ones go to the end.</summary>
public sealed class GiftSpriteList
{
    public const string Path = "GiftSpriteList";

    private static readonly SKColor Reed = SKColor.Parse("#DDB06A"), Paper = SKColor.Parse("#FFF6E2");

    private static readonly Thing Hatbox = new(static pen => pen
        .Part("M10 29 H54 V52 Q54 60 32 60 Q10 60 10 52 Z", Theme.Bloom)
        .Dots(1.9f, Paper, 16, 41, 23, 47, 16, 51, 23, 55, 41, 47, 48, 41, 48, 51, 41, 55)
        .Part("M28 30 H36 V60 H28 Z", Paper)
        .Part("M7 25 Q7 18 32 18 Q57 18 57 25 V31 Q57 38 32 38 Q7 38 7 31 Z", Theme.Bloom.Tint(0.2f))
        .Part("M27.5 18 H36.5 V38 H27.5 Z", Paper)
        .Part("M32 21 C22 25 13 19 15 11 C17 4 28 8 32 18 C36 8 47 4 49 11 C51 19 42 25 32 21 Z", Paper)
        .Flat("M28 18.5 C23 19 19 16 19.5 13 C20.5 10 26 13 28 18.5 Z M36 18.5 C41 19 45 16 44.5 13 C43.5 10 38 13 36 18.5 Z",
            Theme.Bloom.Tint(0.35f))
        .Disc(32, 20, 3.6f, Theme.Lemon));

    private static readonly Thing Bundle = new(static pen => pen
        .Part("M27 22 L16 7 Q24 4 29 9 L32 4 L36 9 Q41 4 48 7 L37 22 Z", Theme.Aegean.Tint(0.25f))
        .Part("M27 21 H37 C52 27 59 39 57 50 Q55 60 32 60 Q9 60 7 50 C5 39 12 27 27 21 Z", Theme.Aegean)
        .Line("M12 49 H17 V41 H23 V49 H29 V41 H35 V49 H41 V41 H47 V49 H52", 2.2f, SKColors.White)
        .Line("M29 25 Q23 29 21 35 M35 25 Q41 29 43 35", 1.4f, Theme.Aegean.Shade(0.45f))
        .Line("M25 21.5 H39 M33 22 Q37 28 34 34 M33 22 Q29 27 28 32", 2.8f, Theme.Lemon));

    private static readonly Thing Parcel = new(static pen => pen
        .Part("M9 22 H55 Q59 22 59 26 V54 Q59 58 55 58 H9 Q5 58 5 54 V26 Q5 22 9 22 Z", Reed)
        .Line("M26 22 V58 M5.5 38 H58.5", 2, Theme.TerracottaDeep)
        .Line("M26 38 Q36 24 50 9", 1.6f, Theme.LeafDeep)
        .Flat("M35 27 Q30 16 37 10 Q40 19 35 27 Z M43 17 Q42 8 49 3 Q50 11 43 17 Z", Theme.Leaf.Tint(0.2f))
        .Flat("M36 26 Q45 20 53 25 Q45 30 36 26 Z M44 16 Q53 10 60 15 Q52 19 44 16 Z", Theme.Leaf)
        .Oval(41, 32, 2.6f, 3.4f, Theme.Ink)
        .Disc(26, 38, 6.5f, Theme.Terracotta).Rays(26, 38, 4.2f, 2, 8, Theme.Terracotta.Tint(0.5f)));

    private static readonly Thing Jar = new(static pen => pen
        .Part("M22 20 H42 C55 27 57 44 49 56 Q47 60 42 60 H22 Q17 60 15 56 C7 44 9 27 22 20 Z", Theme.Terracotta)
        .Line("M13 43 q4.75 -6 9.5 0 t9.5 0 t9.5 0 t9.5 0", 2.2f, Paper)
        .Dots(1.5f, Theme.Lemon, 22.5f, 50, 32, 52, 41.5f, 50)
        .Part("M20 10 Q32 4 44 10 L45 18 L53 29 L44 26 L39 32 L32 27 L25 32 L20 26 L11 29 L19 18 Z", Paper)
        .Dots(1.4f, Theme.Sea, 25, 12, 32, 11, 39, 12, 22, 23, 28, 24, 36, 24, 42, 23)
        .Line("M19 18 Q32 21 45 18 M41 19 Q47 13 51 17 Q48 21 41 19 L48 25", 2.2f, Theme.Sea));

    private readonly Thing[] giftSprites = [Things.Gift, Hatbox, Bundle, Parcel, Jar];

    public int Count => giftSprites.Length;

    /// <summary>The first for one that this version doesn't know.</summary>
    public Thing Get(int packageId) => giftSprites.ElementAtOrDefault(packageId) ?? giftSprites[0];
}
