using DataMainServer.SpinTheWheelService;
using Engine;

namespace Game;

/// <summary>The wheels' prizes, prices and bought spins. Paid tiers count from 0.</summary>
public interface ISpinTheWheelManager
{
    bool DidClaimFreeWheelRecently(DateTime startOfTheTimeThatWeCareAbout, out int claimedTier);

    bool DidClaimPaidWheelRecently(DateTime startOfTheTimeThatWeCareAbout, out int claimedTier);

    /// <param name="tier">The first that the server has listed with a ticket.</param>
    bool HasUnclaimedTicket(out int tier);

    /// <param name="target">An answer reaches the callbacks only while it exists, and never without one.</param>
    void ClaimPaidWheel(int tier, Action<ClaimWheelRes>? onSuccess, Action? onFail, EngineObject? target);

    IReadOnlyList<WheelReward> GetFreePrizesList(int tier);

    IReadOnlyList<WheelReward> GetPaidPrizesList(int tier);

    bool HasTicketsForTier(int tier);

    string GetLocalizedPriceOfPaidTier(int tier);

    void PurchaseTicket(int tier, string offerAnalytics);

    /// <summary>What an event adds to the prizes of a tier.</summary>
    float GetEarningMultiplier(int tier);
}
