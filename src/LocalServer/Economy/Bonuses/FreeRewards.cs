using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.FreeRewards;

namespace LocalServer;

/// <summary>The store's gift, once in each period. The periods are the same for everyone.</summary>
public sealed class FreeRewards(BonusRules rules, Shelf<FreeRewards.State> shelf, Accounts accounts, Ledger ledger, ServerClock clock)
    : Feature, IFreeRewardsServiceHandler<Session>
{
    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.FreeRewardsInfo = InfoOf(account.Id);

    public ClaimFreeRewardRes ClaimFreeReward(Session caller, ClaimFreeRewardReq request)
    {
        var info = InfoOf(caller.UserId);
        if (!info.CanClaim) return new ClaimFreeRewardRes { RewardsInfo = info };

        shelf.Put(caller.UserId, new State(info.ResetTimeUTCTicks));
        ledger.GiveCoins(caller.UserId, info.CurrentCoins, CoinChangeReason.FREE_REWARDS);
        return new ClaimFreeRewardRes
        {
            EarnedCoins = info.CurrentCoins,
            EarnedCharges = info.CurrentCharges,
            ClaimedDiceChargesAfterFreeLimit = ledger.GiveFreeCharges(caller.UserId, info.CurrentCharges),
            RewardsInfo = InfoOf(caller.UserId),
        };
    }

    public DEBUG_ResetRewardRes DEBUG_ResetReward(Session caller, DEBUG_ResetRewardReq request)
    {
        shelf.Remove(caller.UserId);
        return new DEBUG_ResetRewardRes { RewardsInfo = InfoOf(caller.UserId) };
    }

    private FreeRewardsInfo InfoOf(string userId)
    {
        long period = TimeSpan.FromHours(rules.FreeRewardHours).Ticks, end = ((clock.Now.Ticks / period) + 1) * period;
        var reward = rules.AtLevel(rules.FreeReward, accounts.Get(userId).Level);
        return new FreeRewardsInfo
        {
            CanClaim = (shelf.Find(userId)?.ClaimedUntil ?? 0) < end,
            ResetTimeUTCTicks = end,
            CurrentCoins = reward.Coins,
            CurrentCharges = reward.Charges,
            NextCoins = reward.Coins,
            NextCharges = reward.Charges,
            NextWatchRewardedAdCoins = rules.AdvertCoins,
        };
    }

    /// <param name="ClaimedUntil">The end of the period of the last claim, in ticks.</param>
    public sealed record State(long ClaimedUntil);
}
