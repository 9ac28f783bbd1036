using System.Text.Json;
using DataMainServer.Auth;
using DataMainServer.GameEvents;
using DataMainServer.IAPPricingSegment;
using DataMainServer.InAppPurchase;

namespace LocalServer;

[DataFile("offers.json")]
public sealed record OfferRules(PricingSegment[] Segments, Bundle[] Bundles) : IChecked
{
    public void Check(DataCheck check)
    {
        var products = check.Files.Read<ProductList>("store.json");
        check.That(Segments is [{ Spent: 0 }, ..], nameof(Segments), "the first is for those who have spent nothing");
        foreach (var segment in Segments)
        {
            check.That(
                products.Find(segment.Product) is { } offer && products.Find(segment.Usual) is { } usual
                && offer.Coins == usual.Coins && offer.Price < usual.Price,
                segment.Product,
                "the usual product must give the same coins for more");
        }
        foreach (var bundle in Bundles)
            check.That(
                products.Find(bundle.Product) is { IsPersonalized: true }, bundle.Product, "a bundle is sold as a personalised tier");
    }
}

public sealed record PricingSegment(double Spent, string Product, string Usual);

public sealed record Bundle(string Product, long Coins, int Charges);

/// <summary>Which deal a player is offered, the offers' pictures, and the bound on their extra coins.</summary>
public sealed class Offers(OfferRules rules, Store store, EventCalendar calendar, DataFiles files) : Feature, ISeller
{
    private static readonly string[] Pictures = ["cargo.webp", "friends.webp", "piggy.webp"];

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        double spent = store.CountsOf(account.Id).Sum(bought => bought.Value * (store.Find(bought.Key)?.Price ?? 0));
        var segment = rules.Segments.Last(segment => segment.Spent <= spent);
        snapshot.IAPPricingSegmentData!.OfferPricingSegmentData =
            new OfferPricingSegmentData { ProductId = segment.Product, ProductIdBeforeDiscount = segment.Usual };
    }

    public override void Serve(WebRoutes web)
    {
        foreach (string name in Pictures) web.Get($"/offers/{name}", _ => WebAnswer.File(files.Bytes($"offers/{name}"), "image/webp"));
    }

    public Verdict Judge(Sale sale)
    {
        if (sale.Extra.ExtraCoinsMultiplier > 0)
        {
            bool isOffer = Array.Exists(rules.Segments, segment => segment.Product == sale.Product.Id);
            return isOffer && sale.Extra.ExtraCoinsMultiplier <= HighestMultiplier(sale) ? Verdict.Approved : Verdict.Refused;
        }
        return Array.Exists(
            rules.Bundles, bundle => sale.Is(bundle.Product, new PersonalizedIapRewards { Coins = bundle.Coins, Charges = bundle.Charges }))
            ? Verdict.Approved
            : Verdict.NotMine;
    }

    /// <summary>An offer's multiplier, in single precision like the client's.</summary>
    private static float MultiplierOf(Occurrence offer)
    {
        using var data = JsonDocument.Parse(offer.Extra ?? "{}");
        return data.RootElement.TryGetProperty("extraCoinsMultiplier", out var multiplier) ? multiplier.GetSingle() : 0;
    }

    private float HighestMultiplier(Sale sale) => calendar.Between(sale.ShownAt, sale.OrderedAt)
        .Where(occurrence => occurrence.Event == GameEventId.IAPOFFER_WEBIMAGE_V1).Select(MultiplierOf).Append(0).Max();
}
