/*
 * Gives an account the store's gift at most once in a period and tells clients when the next one
 * begins. InfoOf works out the period, the amounts and whether a claim is open; FillSnapshot shows
 * that, and ClaimFreeReward acts on it. The state holds just the end of the claimed period and the
 * level that sets the coins.
 */
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.FreeRewards;

namespace LocalServer;

/// <summary>The store's gift, once in each period. The periods are the same for everyone.</summary>
public sealed class FreeRewards(BonusRules rules, Shelf<FreeRewards.State> shelf, Accounts accounts, Ledger ledger, ServerClock clock)
    : Feature, IFreeRewardsServiceHandler<Session>
{
    /// <summary>
    /// The level is stored at sign-in, so one gained later doesn't change the gift on show until
    /// the next sign-in or claim.
    /// </summary>
    public override void SigningIn(Account account) => shelf.Change(account.Id, state => state.Level = account.Level);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.FreeRewardsInfo = InfoOf(account.Id);

    public ClaimFreeRewardRes ClaimFreeReward(Session caller, ClaimFreeRewardReq request)
    {
        var info = InfoOf(caller.UserId);
        if (!info.CanClaim) return new ClaimFreeRewardRes { RewardsInfo = info };

        // Stored before anything is given. The payment still uses the amounts in info, which were
        // read with the old level; the new level shows in the answer's RewardsInfo.
        shelf.Put(caller.UserId, new State { ClaimedUntil = info.ResetTimeUTCTicks, Level = accounts.Get(caller.UserId).Level });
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
        shelf.Change(caller.UserId, state => state.ClaimedUntil = 0);
        return new DEBUG_ResetRewardRes { RewardsInfo = InfoOf(caller.UserId) };
    }

    private FreeRewardsInfo InfoOf(string userId)
    {
        // Goes up to the next multiple of the period, in ticks. With 4 hours, 09:30 gives 12:00,
        // and 12:00 itself gives 16:00.
        long period = TimeSpan.FromHours(rules.FreeRewardHours).Ticks, end = ((clock.Now.Ticks / period) + 1) * period;
        var state = shelf.Of(userId);
        var reward = rules.AtLevel(rules.FreeReward, state.Level);
        // A claim stores the end of its period, so CanClaim is false until the next period, whose
        // end is later. A ClaimedUntil of 0, as in a new state or after DEBUG_ResetReward, allows
        // a claim at once.
        return new FreeRewardsInfo
        {
            CanClaim = state.ClaimedUntil < end,
            ResetTimeUTCTicks = end,
            CurrentCoins = reward.Coins,
            CurrentCharges = reward.Charges,
            NextCoins = reward.Coins,
            NextCharges = reward.Charges,
            NextWatchRewardedAdCoins = rules.AdvertCoins,
        };
    }

    [StoredAs("FreeRewards.State")]
    public sealed class State
    {
        /// <summary>The end of the period of the last claim, in ticks.</summary>
        public long ClaimedUntil { get; set; }

        /// <inheritdoc cref="HourlyBonus.State.Level"/>
        public int Level { get; set; } = 1;
    }
}
