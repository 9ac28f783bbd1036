using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.DebugService;
using DataMainServer.HourlyBonus;

namespace LocalServer;

/// <summary>A reward that ripens in an hour and waits until it is taken. Only then does the next one begin.</summary>
public sealed class HourlyBonus(BonusRules rules, Shelf<HourlyBonus.State> shelf, Accounts accounts, Ledger ledger, ServerClock clock)
    : Feature, IHourlyBonusServiceHandler<Session>, IDebugServiceHandler<Session>
{
    private int WheelStage => rules.HourlyStages.Length;

    private TimeSpan Wait => TimeSpan.FromMinutes(rules.HourlyMinutes);

    public HourlyBonusInfo InfoOf(string userId)
    {
        var state = shelf.Of(userId);
        int stage = state.Stage % (rules.HourlyHasWheel ? WheelStage + 1 : WheelStage);
        var reward = stage < WheelStage ? rules.AtLevel(rules.HourlyStages[stage], state.Level) : new Bonus(0);
        return new HourlyBonusInfo
        {
            CanClaimNow = state.RipeAt <= clock.Now,
            CurrentStage = stage,
            FinalStageId = WheelStage,
            ClaimTimeUTCTicks = state.RipeAt.Ticks,
            CurrentStageTotalTimeSeconds = (int)Wait.TotalSeconds,
            ClaimRewardCoins = reward.Coins,
            ClaimRewardDiceCharges = reward.Charges,
        };
    }

    /// <summary>Begins the next stage, after the caller has paid the one before.</summary>
    public void BeginNextStage(string userId)
    {
        int next = InfoOf(userId).CurrentStage + 1, level = accounts.Get(userId).Level;
        shelf.Change(userId, state => (state.Stage, state.RipeAt, state.Level) = (next, clock.Now + Wait, level));
    }

    public override void AccountCreated(Account account) => shelf.Put(account.Id, new State { RipeAt = clock.Now + Wait });

    public override void SigningIn(Account account) => shelf.Change(account.Id, state => state.Level = account.Level);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.HourlyBonusInfo = InfoOf(account.Id);

    public GetBonusInfoRes GetBonusInfo(Session caller, GetBonusInfoReq request) => new() { BonusInfo = InfoOf(caller.UserId) };

    public ClaimBonusRes ClaimBonus(Session caller, ClaimBonusReq request)
    {
        var ripe = InfoOf(caller.UserId);
        if (!ripe.CanClaimNow || ripe.CurrentStage == WheelStage)
            return new ClaimBonusRes { Result = ClaimBonusResult.NOT_READY_YET, BonusInfo = ripe };

        double multiplier = request.BonusMultiplier > 1 ? Math.Min(request.BonusMultiplier, rules.HourlyMostMultiplier) : 1;
        var (coins, charges) = ((long)(ripe.ClaimRewardCoins * multiplier), (int)(ripe.ClaimRewardDiceCharges * multiplier));
        ledger.GiveCoins(
            caller.UserId, coins, multiplier > 1 ? CoinChangeReason.HOURLY_BONUS_REWARD_MULTIPLIED : CoinChangeReason.HOURLY_BONUS_REWARD);
        BeginNextStage(caller.UserId);
        return new ClaimBonusRes
        {
            Result = ClaimBonusResult.SUCCESS,
            ClaimedRewardCoins = coins,
            ClaimedDiceCharges = charges,
            ClaimedDiceChargesAfterFreeLimit = ledger.GiveFreeCharges(caller.UserId, charges),
            BonusInfo = InfoOf(caller.UserId),
        };
    }

    public SetCurrentStageForTutorialRes SetCurrentStageForTutorial(Session caller, SetCurrentStageForTutorialReq request)
    {
        if (!shelf.Of(caller.UserId).HadTutorial)
            shelf.Change(caller.UserId, state => (state.Stage, state.RipeAt, state.HadTutorial) = (0, clock.Now, true));
        return new SetCurrentStageForTutorialRes { BonusInfo = InfoOf(caller.UserId) };
    }

    public SetHourlyBonusRes DEBUG_SetHourlyBonus(Session caller, SetHourlyBonusReq request)
    {
        shelf.Change(caller.UserId, state => (state.Stage, state.RipeAt) = (Math.Clamp(request.BonusTier, 0, WheelStage), clock.Now));
        return new SetHourlyBonusRes();
    }

    [StoredAs("HourlyBonus.State")]
    public sealed class State
    {
        /// <summary>One past the last is the first again.</summary>
        public int Stage { get; set; }

        public DateTime RipeAt { get; set; }

        /// <summary>The player's when he was last told the reward. Nothing tells him of a change, and he gets what he was shown.</summary>
        public int Level { get; set; } = 1;

        public bool HadTutorial { get; set; }
    }
}
