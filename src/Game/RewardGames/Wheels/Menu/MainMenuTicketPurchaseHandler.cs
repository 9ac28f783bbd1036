/*
 * Registers itself with the claim from Initialize until Dispose, and answers a purchase by adding
 * the paid wheel to the start sequence, provided that a ticket is waiting and the store is
 * supported.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Opens the paid wheel for spins that arrive while none is there to take them.</summary>
public sealed class MainMenuTicketPurchaseHandler(
    ISpinTheWheelManager manager, IAPStore store, SpinTheWheelDeluxeClaim claim, StartSequence startSequence, DialogManager dialogs)
    : IInitializable, IDisposable, ITicketPurchaseHandler
{
    public void Initialize() => claim.AddHandler(this, priority: 1);

    public void Dispose() => claim.RemoveHandler(this);

    public bool OnTicketPurchased()
    {
        if (!manager.HasUnclaimedTicket(out int tier) || !store.IsSupported) return false;
        LogUtil.Log("MainMenuTicketPurchaseHandler ticket purchase.");
        // The tier is fixed now, whereas claim.Origin is read only when the queued dialog opens.
        startSequence.AddDialog(() => SpinTheWheelContainerDialog.Open(
            dialogs, wheels => wheels.ShowPremiumWheel(tier, "TicketPurchase", claim.Origin, autoStartOffer: true)));
        return true;
    }
}
