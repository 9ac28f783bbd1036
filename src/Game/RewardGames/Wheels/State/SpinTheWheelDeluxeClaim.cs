/*
 * Spends tickets for the paid wheel and reacts to purchases that bring new ones. Between
 * Initialize and Dispose it listens to the store; a purchase with tickets updates the shared wheel
 * state and, a frame later, is offered to the registered handlers. Spins are claimed through
 * ClaimDeluxeSpin, which ClaimAll calls once per ticket. Origin is stored under a key and read
 * when the purchase succeeds, so it has to be set before buying.
 */
using DataMainServer.InAppPurchase;
using DataMainServer.SpinTheWheelService;
using Engine;
using Externals;

namespace Game;

/// <summary>Claims bought spins, and finds somebody to spin those that have just been bought.</summary>
public sealed class SpinTheWheelDeluxeClaim(IAPStore store, ISpinTheWheelManager manager, SpinTheWheelRepresentation wheels)
    : TicketHandlers<ITicketPurchaseHandler>, IInitializable, IDisposable
{
    private const string WHEEL_ORIGIN_KEY = "WHEEL_ORIGIN";

    public WheelOrigin Origin
    {
        get => StoredOrigin.Read(WHEEL_ORIGIN_KEY);
        set => StoredOrigin.Write(WHEEL_ORIGIN_KEY, value);
    }

    public void Initialize() => store.OnPurchaseSuccess += OnPurchaseSuccess;

    public void Dispose() => store.OnPurchaseSuccess -= OnPurchaseSuccess;

    public void ClaimDeluxeSpin(Action<ClaimWheelRes>? onComplete, Action? onFail, EngineObject? target, int tier)
    {
        if (manager.HasTicketsForTier(tier))
        {
            manager.ClaimPaidWheel(tier, onComplete, onFail, target);
            return;
        }
        LogUtil.LogError($"ClaimDeluxeSpin called without tickets for tier {tier}");
        CallbackWithTarget.Create(onFail, target).Invoke();
    }

    /// <summary>Without showing a wheel.</summary>
    public void ClaimAll()
    {
        // ToList copies the map, so a claim that changes the ticket counts can't disturb the loop.
        // State that is missing at any level gives an empty list. Tickets of {0: 2, 2: 1} lead to
        // three calls.
        foreach (var (tier, count) in wheels.UserInfo?.PaidWheelState?.TiersToTicketCountMap?.ToList() ?? [])
        {
            for (int i = 0; i < count; i++) ClaimDeluxeSpin(onComplete: null, onFail: null, target: null, tier);
        }
    }

    private void OnPurchaseSuccess(string productId, ProcessPurchaseRes res)
    {
        // Purchases without tickets end here: a missing map yields null, which is not true either,
        // and {1: 0} has no positive count.
        if (res.SpinTheWheelPaidTierToTickets?.Values.Any(static count => count > 0) is not true) return;
        if (Origin is WheelOrigin.AFTER_COIN_IAP or WheelOrigin.AFTER_OFFER_IAP)
            Analytics.Event("DeluxeSpinTheWheelTicketPurchased_AfterIAP");
        else if (Origin == WheelOrigin.NONE) LogUtil.LogError("No origin set for premium wheel claim.");
        Analytics.Event("DeluxeSpinTheWheelTicketPurchased");
        // The new state must be in place before the handlers are notified, as they look for the
        // ticket that was just bought.
        if (res.ExtraInfo?.UserWheelInfoAfterPurchase is { } info) wheels.SetUserInfo(info);
        Run.AfterFrames(1, () => NotifyHandlers(static handler => handler.OnTicketPurchased()));
    }
}
