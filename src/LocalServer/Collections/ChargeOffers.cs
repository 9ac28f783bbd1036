/*
 * Judges and records sales of charges at a personalised price. Judge looks for an ordinary charge
 * pack of the same price and compares the sale with the rewards which that pack justifies. Deliver
 * then marks the doubled offer as used, which makes Judge refuse it from then on and shows in the
 * login snapshot.
 */
using DataMainServer.Auth;
using DataMainServer.AuthFeatures;
using DataMainServer.InAppPurchase;

namespace LocalServer;

/// <summary>A personalised tier buys the charges of the pack that costs the same; once in a player's life, twice as many.</summary>
public sealed class ChargeOffers(Shelf<ChargeOffers.State> shelf, ProductList products) : Feature, ISeller
{
    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        snapshot.AuthFeatureStructs!.InitialChargesOffer = new InitialChargesOffer { OfferPurchased = shelf.Of(account.Id).HasHadDouble };

    public Verdict Judge(Sale sale)
    {
        bool wantsDouble = sale.Rewards is { MarkChargesInitialOfferUsed: true };
        if (wantsDouble && shelf.Of(sale.UserId).HasHadDouble) return Verdict.Refused;
        // Packs that also hold coins don't count. If a matching pack has 40 charges, the sale must
        // declare 40, or 80 with the double offer.
        var pack = Array.Find(products.Products, product => product is { Charges: > 0, Coins: 0 } && product.Price == sale.Product.Price);
        if (pack is null) return Verdict.NotMine;
        var fitting = new PersonalizedIapRewards
        {
            Charges = pack.Charges * (wantsDouble ? 2 : 1), MarkChargesInitialOfferUsed = wantsDouble,
        };
        return sale.Is(sale.Product.Id, fitting) ? Verdict.Approved : Verdict.NotMine;
    }

    public void Deliver(Sale sale)
    {
        if (sale.Rewards!.MarkChargesInitialOfferUsed) shelf.Change(sale.UserId, state => state.HasHadDouble = true);
    }

    [StoredAs("ChargeOffers.State")]
    public sealed class State
    {
        public bool HasHadDouble { get; set; }
    }
}
