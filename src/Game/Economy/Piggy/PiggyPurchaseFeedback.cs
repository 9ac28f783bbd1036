using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// What follows the purchase of any piggy: it breaks, the secret prize comes if there is one, and the next piggy is offered.
/// </summary>
public sealed class PiggyPurchaseFeedback(Container scene, SequenceRunner queue, DialogManager dialogs, PremiumPiggyManager premium)
{
    public void QueueBreak(long coins, Action onShown) => Queue(PiggyBankBreakingDialog.Path, coins, nextTier: 0, onShown);

    /// <returns>False for coins that came from no piggy.</returns>
    public bool TryQueuePremium(string productId, ProcessPurchaseRes res, Action onShown)
    {
        if (premium.TierBought(productId, res) is not { } tier) return false;
        Analytics.Event("PremiumPiggyPurchased", new() { ["Coins"] = res.PurchasedCoinAmount, ["OfferName"] = tier.OfferName });
        Queue(tier.PiggyBreakingDialogTemplate, res.PurchasedCoinAmount, tier.Tier + 1, onShown);
        return true;
    }

    private void Queue(string path, long coins, int nextTier, Action onShown) => queue.InsertDialog(0, () =>
    {
        var dialog = PiggyBankBreakingDialog.Open(dialogs, path, coins);
        dialog.OnFadingOut += onShown;
        dialog.OnFadeOutComplete += () => AskForSecret(coins, nextTier);
        return dialog;
    });

    private void AskForSecret(long coins, int nextTier)
    {
        if (!scene.IsBound<SecretPiggyRewardsClaimer>()) return;
        scene.Resolve<SecretPiggyRewardsClaimer>().TryHandlePurchase(coins, onSuccess: () => queue.RunAfter(1, Offer), onFailed: Offer);

        void Offer()
        {
            if (premium.HasPremiumPiggyOffer(nextTier)) queue.InsertDialog(0, scene.Resolve<PremiumPiggyMainMenuButton>().OpenDialog);
        }
    }
}
