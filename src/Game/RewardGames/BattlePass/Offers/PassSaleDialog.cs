using DataMainServer.InAppPurchase;
using Engine;

namespace Game;

/// <summary>
/// Sells something of the pass. Any purchase closes it; one of its own is welcomed on the track, also when only the server's push
/// tells of it because the store's answer was lost.
/// </summary>
public abstract class PassSaleDialog : SeasonDialog
{
    private bool isWelcomed;

    [Inject] protected IAPStore Store { get; private set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Store.OnPurchaseSuccess += OnPurchaseSuccess;
        Pass.OnPurchaseProcessed += Welcome;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Store.OnPurchaseSuccess -= OnPurchaseSuccess;
        Pass.OnPurchaseProcessed -= Welcome;
    }

    private void OnPurchaseSuccess(string productId, ProcessPurchaseRes res)
    {
        if (IAPProductIdPrefixes.IsBattlePass(productId) || res.PersonalizedIapRewards is { BattlePassBoost: true }) Welcome();
        else Dialog.CloseDialog();
    }

    private void Welcome()
    {
        if (isWelcomed) return;
        isWelcomed = true;
        Dialog.CloseDialog();
        if (!BattlePassEventDialog.IsShownNow(World))
            StartSequence?.InsertDialog(0, () => BattlePassEventDialog.Open(Dialogs, welcomesPurchase: true));
    }
}
