using DataMainServer.GameEvents;
using DataMainServer.SpinTheWheelService;
using Engine;
using Externals;
using WireRecords;
using Zuvo.NetworkRpc;

namespace Game;

public sealed class SpinTheWheelManager(
    MainServerConnection mainServer, GameEventsManager events, SpinTheWheelRepresentation wheels, IAPStore store) : ISpinTheWheelManager
{
    public const float BLACK_FRIDAY_REWARDS_MULTIPLIER = PaidSpinMath.BlackFridayFactor;

    private static readonly string[] Products =
    [
        IAPProductIdList.DeluxeSpinTicket1, IAPProductIdList.DeluxeSpinTicket2, IAPProductIdList.DeluxeSpinTicket3,
        IAPProductIdList.DeluxeSpinTicket4, IAPProductIdList.DeluxeSpinTicket5, IAPProductIdList.DeluxeSpinTicket6,
    ];

    private WheelTiersInfo? Tiers => wheels.WheelFullInfo?.TiersInfo;

    private Dictionary<int, int> Tickets => wheels.UserInfo?.TiersToTicketCountMap ?? [];

    public static string MapToProductId(int paidWheelTier)
    {
        if (Products.ElementAtOrDefault(paidWheelTier) is { } product) return product;
        LogUtil.LogError($"Unknown wheel tier {paidWheelTier}");
        return Products[0];
    }

    public int ClampPaidWheelTier(int tier) => Math.Max(0, Math.Min(tier, wheels.PriceSteps.Count - 1));

    public bool DidClaimFreeWheelRecently(DateTime startOfTheTimeThatWeCareAbout, out int claimedTier) =>
        DidClaimSince(wheels.UserInfo?.FreeWheelState, startOfTheTimeThatWeCareAbout, out claimedTier);

    public bool DidClaimPaidWheelRecently(DateTime startOfTheTimeThatWeCareAbout, out int claimedTier) =>
        DidClaimSince(wheels.UserInfo?.PaidWheelState, startOfTheTimeThatWeCareAbout, out claimedTier);

    public bool HasUnclaimedTicket(out int tier)
    {
        (tier, int count) = Tickets.FirstOrDefault(static tickets => tickets.Value > 0);
        return count > 0;
    }

    public void ClaimPaidWheel(int tier, Action<ClaimWheelRes>? onSuccess, Action? onFail, EngineObject? target)
    {
        if (!HasTicketsForTier(tier))
        {
            LogUtil.LogError($"Tried to claim spin the wheel tier {tier} without tickets.");
            onFail?.Invoke();
            return;
        }
        var request = new ClaimPaidWheelReq { Tier = tier, EarningsMultiplier = GetEarningMultiplier(tier) };
        mainServer.SpinTheWheelService.ClaimPaidWheel(request)
            .Insistently()
            .OnComplete(answer =>
            {
                wheels.SetUserInfo(answer.UserWheelInfo);
                if (target.Exists()) onSuccess?.Invoke(answer);
            })
            .OnFailed(() =>
            {
                if (target.Exists()) onFail?.Invoke();
            });
    }

    public IReadOnlyList<WheelReward> GetFreePrizesList(int tier) => Multiplied(Tiers?.BaseFreeRewardsList, 1);

    public IReadOnlyList<WheelReward> GetPaidPrizesList(int tier) =>
        wheels.PriceSteps is [_, ..] steps ? Multiplied(Tiers?.BasePaidWheelRewardsList, steps[ClampPaidWheelTier(tier)].Multiplier) : [];

    public bool HasTicketsForTier(int tier) => Tickets.GetValueOrDefault(tier) > 0;

    public string GetLocalizedPriceOfPaidTier(int tier) => store.GetLocalizedPriceOfProduct(MapToProductId(ClampPaidWheelTier(tier)));

    public void PurchaseTicket(int tier, string offerAnalytics) =>
        store.PurchaseProduct(MapToProductId(ClampPaidWheelTier(tier)), offerAnalytics);

    public float GetEarningMultiplier(int tier) => PaidSpinMath.Factor(tier, events.IsEventActive(GameEventId.SPINOMANIA_BLACK_FRIDAY));

    private static bool DidClaimSince(WheelStateInfo? state, DateTime start, out int claimedTier)
    {
        claimedTier = state?.LastClaimedTier ?? 0;
        return state is { DidEverClaim: true } && state.LastClaimTimeTicks > start.Ticks;
    }

    private static List<WheelReward> Multiplied(List<WheelReward>? prizes, int multiplier) =>
        prizes?.ConvertAll(prize => new WheelReward { Coins = prize.Coins * multiplier }) ?? [];
}
