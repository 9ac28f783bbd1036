using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Charges as they stand on the stall: lightning, caught in ever larger vessels.</summary>
public static class ChargeWares
{
    private static readonly SKColor Glass = SKColor.Parse("#DFF7F5"), Cork = SKColor.Parse("#C58A48"), Brass = SKColor.Parse("#F3AE12");

    public static readonly Thing Flask = new(static pen =>
    {
        pen.Part("M27.5 12 H36.5 L35.5 21 H28.5 Z", Cork);
        pen.Part("M26 19 H38 V22 H36.5 V28 A17.5 17.5 0 1 1 27.5 28 V22 H26 Z", Glass);
        pen.Put(Things.Bolt, 32, 45, 28).Line("M19.5 41 Q21 35 25.5 33", 1.8f, SKColors.White);
    });

    public static readonly Thing Jar = new(static pen =>
    {
        pen.Part("M20 16 H44 C44 21 52 22 52 30 V55 Q52 62 45 62 H19 Q12 62 12 55 V30 C12 22 20 21 20 16 Z", Glass);
        pen.Part("M19 9 H45 Q47 9 47 11 V17 H17 V11 Q17 9 19 9 Z", Theme.Terracotta);
        pen.Put(Things.Bolt, 24, 46, 24).Put(Things.Bolt, 41, 47, 22).Put(Things.Bolt, 33, 35, 26);
        pen.Line("M16.5 38 V31 Q16.5 27 20 25", 1.8f, SKColors.White);
    });

    public static readonly Thing Lantern = new(static pen =>
    {
        pen.Rays(32, 38, 31, 19, 12, Theme.Lemon.Tint(0.5f).Alpha(0.55f)).Ring(32, 7, 5, 2.2f, Brass);
        pen.Part("M15 21 H49 L45 56 H19 Z", Glass).Put(Things.Bolt, 32, 38.5f, 33);
        pen.Line("M15 21 L19 56", 2.4f, Brass).Line("M49 21 L45 56", 2.4f, Brass.Shade());
        pen.Part("M26 10 H38 L53 22 H11 Z", Brass).Part("M16 55 H48 L50 62 H14 Z", Brass);
    });

    public static readonly Thing Cloud = new(static pen =>
    {
        pen.Put(Things.Bolt, 13, 44, 27).Put(Things.Bolt, 51, 44, 27).Put(Things.Bolt, 32, 46, 35);
        pen.Part("M14 35 A11 11 0 0 1 12.5 13.5 A15 15 0 0 1 40 9 A10 10 0 0 1 52.5 14.5 A10.4 10.4 0 0 1 51 35 Z", SKColors.White);
        pen.Line("M22 22 q3 -3.5 6 0 M36 22 q3 -3.5 6 0 M28 27 q4 4 8 0", 1.7f, Theme.Ink)
            .Dots(2.4f, Theme.Bloom.Tint(0.55f), 20, 27, 44, 27);
    });

    /// <summary>From the smallest pack to the largest.</summary>
    public static IReadOnlyList<(string ProductId, Thing Picture)> Packs { get; } =
    [
        (IAPProductIdList.DiceCharges1, Flask), (IAPProductIdList.DiceCharges2, Jar),
        (IAPProductIdList.DiceCharges3, Lantern), (IAPProductIdList.DiceCharges4, Cloud),
    ];

    public static Thing? PictureOf(string productId) => Packs.FirstOrDefault(pack => pack.ProductId == productId).Picture;

    /// <summary>All packs, each with its price and its discount.</summary>
    public static IEnumerable<ScreenObject> All(string analyticsOrigin, bool hasFavourite = true) => Packs.Select(pack =>
    {
        var buy = new GlazedButton { Kind = hasFavourite && pack.Picture == Jar ? ButtonKind.Lemon : ButtonKind.Sea };
        Label amount = Writing.Line("", Theme.Round(26), At.Center), discount = StallLook.SlipWords();
        var slip = StallLook.Slip("Discount", discount, Theme.Bloom).Placed(At.TopRight, 2, -26, 78, 32);
        var ware = Ware(pack.ProductId, pack.Picture, amount, buy, slip);
        ware.AddComponent(new DiceChargesPurchasePanel
        {
            ProductId = pack.ProductId, AnalyticsOrigin = analyticsOrigin, BuyButton = buy, ChargesText = amount,
            DiscountText = discount, DiscountRoot = slip,
        });
        return ware;
    });

    /// <summary>Under a night sky, in which lightning shows.</summary>
    public static ScreenObject Ware(string name, Thing picture, Label amount, GlazedButton buy, params SceneObject[] more)
    {
        var ware = StallLook.Ware(name, picture, amount, buy, more);
        var niche = ware.GetComponentInChildren<Niche>(includeInactive: true)!;
        (niche.Tone, niche.Depth) = (Theme.Aegean.Tint(0.2f), Theme.Aegean.Shade(0.5f));
        return ware;
    }

    public static ScreenObject Row(IEnumerable<SceneObject> wares) =>
        new("Packs") { Components = [new RowLayout { Spacing = 12, Alignment = At.Center }, new ReadingOrder()], Children = [.. wares] };
}
