using Engine;
using Externals;

namespace Game;

/// <summary>Sells the premium piggy of one tier, for as long as its offer runs.</summary>
public sealed partial class PremiumPiggyDialog(PremiumPiggyTier tier) : ZuvoBehaviour
{
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly PremiumPiggyManager premium = null!;

    public required Button BuyButton { get; init; }

    public required Price Coins { get; init; }

    public required DateTimeTimer Timer { get; init; }

    protected override void OnStarted()
    {
        if (premium.PremiumPiggyOffer is not { } offer)
        {
            dialog.CloseDialog();
            return;
        }
        long coins = offer.Coins * tier.Multiplier;
        Analytics.Event("PremiumPiggyShown", new() { ["Coins"] = coins, ["OfferName"] = tier.OfferName });
        Coins.Amount = GameUtil.FormatChips(coins);
        Timer.SetDateTime(offer.EndTime);
        Timer.OnTimeout += dialog.Withdraw;
        BuyButton.Clicked += () => premium.InitializePurchase(tier);
    }
}
