/*
 * Answers questions about the battle pass from state that others keep: the stored season and
 * progress, the active events, the season list and the player's level. It holds no copy of the
 * progress, so an answer follows the last server data at once. Many answers rest on
 * GetCurrentLevel, IsInfiniteLevel and Claimed, and CanClaim joins them into one verdict with a
 * reason. Without user info the level is 0 and the claimed lists are empty.
 */
using DataMainServer.BattlePassService;
using DataMainServer.ClaimableReward;
using DataMainServer.GameEvents;
using Externals;

namespace Game;

/// <summary>
/// NullEventInfo is the zero value and is also handed out when the event can be displayed, so a
/// reason means something only together with a false.
/// </summary>
public enum CantDisplayReason { NullEventInfo, HighSeasonNumber, TooLowLvl, EventEndedAfterAppLaunch }

/// <summary>
/// Here NOT_PURCHASED is the zero value that comes out of a successful CanClaim.
/// </summary>
public enum CantClaimReason { NOT_PURCHASED, TOO_LOW_LEVEL, NO_EVENT_INFO, ALREADY_CLAIMED, NO_REWARD, BOOST_NOT_PURCHASED }

/// <summary>
/// The rules that every screen of the pass asks. Levels count from 0 and are shown from 1; the current one is being filled, and only
/// those below it are reached. Beyond the track they go on without end for whoever has the boost.
/// </summary>
public sealed partial class BattlePassHelper(
    BattlePassRepresentation pass, BattlePassEndedInformer informer, BattlePassSeasonList seasonList, GameEventsManager events,
    UserRepStorage user, MainServerConnection mainServer)
{
    public const int REQUIRED_LVL = 5;

    /// <summary>The server tells of the boost only by the factor.</summary>
    private const double BoostThreshold = 1.1;

    public List<BattlePassLevel> Levels => pass.PassInfo?.BattlePassLevelList ?? [];

    /// <summary>
    /// OfType skips nulls, which leaves out the levels without a paid reward.
    /// </summary>
    public IEnumerable<Reward> PaidRewards => Levels.Select(static level => level.PaidReward).OfType<Reward>();

    /// <summary>Without the boost nothing follows the last level.</summary>
    public int ShownLevel => DidPurchaseBoost() ? GetCurrentLevel() + 1 : Math.Min(GetCurrentLevel() + 1, Levels.Count);

    public bool CanDisplayEvent() => CanDisplayEvent(out _);

    public bool CanDisplayEvent(out CantDisplayReason reason)
    {
        // The first obstacle wins, so the order decides which reason is told. RunningSeason has to
        // be tested first: it is null whenever PassInfo is, and that makes the PassInfo! further
        // down valid. The level test is negated so that an unknown level counts as too low, since
        // null >= 5 is false.
        CantDisplayReason? obstacle = pass.RunningSeason is null ? CantDisplayReason.NullEventInfo
            : !(user.UserRepData?.Level >= REQUIRED_LVL) ? CantDisplayReason.TooLowLvl
            : informer.ShouldHideAllDialogs ? CantDisplayReason.EventEndedAfterAppLaunch
            : pass.PassInfo!.SeasonNumber > seasonList.Seasons.Count ? CantDisplayReason.HighSeasonNumber
            : null;
        reason = obstacle ?? default;
        return obstacle is null;
    }

    /// <summary>An index, from 0.</summary>
    public int GetCurrentSeasonNumber() => IndexOf(pass.PassInfo?.SeasonNumber ?? 0);

    public BattlePassSeasonData GetCurrentSeasonData() => seasonList.Seasons[GetCurrentSeasonNumber()];

    public BattlePassSeasonData GetLastSeasonData() => seasonList.Seasons[IndexOf(pass.HighestPlayedSeasonPassNumber)];

    /// <summary>
    /// Takes an index from 0: with 12 seasons, 15 becomes 11 and -1 becomes 0. The list must hold
    /// at least one season, or Clamp throws because its upper bound is -1.
    /// </summary>
    public BattlePassSeasonData GetClampedSeasonData(int number, out int numberAfterClamp) =>
        seasonList.Seasons[numberAfterClamp = Math.Clamp(number, 0, seasonList.Seasons.Count - 1)];

    /// <summary>The smallest date between seasons.</summary>
    public DateTime GetEventEndTime() => new(events.FindFirstActiveEvent(GameEventId.BATTLE_PASS)?.EndTimestampUTC ?? 0, DateTimeKind.Utc);

    public bool IsFirstWeek() => IsWithin(TimeGetter.UtcNow.Ticks - pass.RunningSeason?.StartTimestampUTC, days: 7);

    public bool WillEndWithinNext2Weeks() => IsWithin(pass.RunningSeason?.EndTimestampUTC - TimeGetter.UtcNow.Ticks, days: 14);

    public int GetCurrentLevel() => Math.Max(0, pass.UserInfo?.CurrentLevelInfinite ?? 0);

    public int GetCurrentPointsInCurrentLevel() => pass.UserInfo?.PointsInCurrentLevelInfinite ?? 0;

    /// <summary>
    /// Beyond the track each level costs the same. The ! holds because IsInfiniteLevel is false
    /// without PassInfo. A negative number gives 0.
    /// </summary>
    public int GetPointsInLevel(int levelNumber) => IsInfiniteLevel(levelNumber)
        ? pass.PassInfo!.InfiniteLevelRequiredPts
        : Levels.ElementAtOrDefault(levelNumber)?.RequiredPoints ?? 0;

    public int GetCurrentLevelPoints() => GetPointsInLevel(GetCurrentLevel());

    /// <summary>
    /// Levels below the current one are full and those above it empty. 30 of 120 points give 0.25,
    /// and Max keeps a level that needs no points from dividing by zero.
    /// </summary>
    public float GetFill(int levelNumber) => levelNumber == GetCurrentLevel()
        ? (float)GetCurrentPointsInCurrentLevel() / Math.Max(1, GetCurrentLevelPoints())
        : levelNumber < GetCurrentLevel() ? 1 : 0;

    /// <summary>
    /// Compares the points with each level's own requirement and adds nothing up: with 100, 200 and
    /// 300, 200 points give index 2. When no level needs more, it is the last one, or 0 for an
    /// empty track.
    /// </summary>
    public int GetLevelForPoints(int points) =>
        Levels.FindIndex(level => level.RequiredPoints > points) is >= 0 and var index ? index : Math.Max(0, Levels.Count - 1);

    /// <summary>
    /// With 30 levels the track is 0 to 29, and 30 is the first infinite one.
    /// </summary>
    public bool IsInfiniteLevel(int levelNumber) => pass.PassInfo is not null && levelNumber >= Levels.Count;

    /// <summary>
    /// True as soon as the last level of the track is the current one: with 30 levels, from 29 on.
    /// </summary>
    public bool AreAllStandardPassPointsCollected() => pass.UserInfo is not null && GetCurrentLevel() >= Levels.Count - 1;

    public bool DidBuyPass() => pass.UserInfo is { DidPurchasePaidPass: true };

    public bool DidPurchaseBoost() => pass.UserInfo is { DidPurchasePaidPass: true, PointEarningMultiplier: > BoostThreshold };

    public bool IsInfiniteLevelUnlocked() => DidPurchaseBoost();

    /// <summary>The one that is on offer: they are claimed in their order.</summary>
    public int GetCurrentDisplayedInfLevelNumber() => pass.UserInfo switch
    {
        null => -1,
        { VisibleInfiniteLevel: null } => Levels.Count,
        _ => Math.Max(Levels.Count, Claimed(isPremium: true).DefaultIfEmpty().Max() + 1),
    };

    /// <summary>
    /// The current level is not counted: at 33 with 31 on offer, 31 and 32 remain, so 2. It is
    /// negative while the player is still on the track, and 0 without user info, as -1 is taken
    /// from -1.
    /// </summary>
    public int GetRemainingInfLevelsToClaim() => (pass.UserInfo?.CurrentLevelInfinite ?? -1) - GetCurrentDisplayedInfLevelNumber();

    /// <param name="reward">Also one that can't be claimed; empty where there is none to see.</param>
    public bool CanClaim(int levelNumber, bool isPremium, out Reward reward, out CantClaimReason reason)
    {
        bool isInfinite = IsInfiniteLevel(levelNumber), isBarred = isInfinite && !DidPurchaseBoost();
        // Infinite levels share the one VisibleInfiniteLevel, whatever their number. A barred
        // level is treated as having no rewards, so reward comes out empty.
        var level = isBarred ? null : isInfinite ? pass.UserInfo?.VisibleInfiniteLevel : Levels.ElementAtOrDefault(levelNumber);
        var offered = isPremium ? level?.PaidReward : level?.FreeReward;
        // The first match is told. The boost has to come before NO_REWARD, because a barred level
        // offers nothing by then. A paid reward on a level not yet reached gives TOO_LOW_LEVEL
        // even when the ticket is missing too.
        CantClaimReason? obstacle = isBarred ? CantClaimReason.BOOST_NOT_PURCHASED
            : offered is null ? CantClaimReason.NO_REWARD
            : !CanDisplayEvent() ? CantClaimReason.NO_EVENT_INFO
            : levelNumber >= GetCurrentLevel() ? CantClaimReason.TOO_LOW_LEVEL
            : isPremium && !DidBuyPass() ? CantClaimReason.NOT_PURCHASED
            : IsClaimed(levelNumber, isPremium) ? CantClaimReason.ALREADY_CLAIMED
            : null;
        (reward, reason) = (offered ?? new Reward(), obstacle ?? default);
        return obstacle is null;
    }

    public bool IsClaimed(int levelNumber, bool isPremium) => Claimed(isPremium).Contains(levelNumber);

    /// <summary>An advert can double it.</summary>
    public bool IsCoinsOrChargesFreeReward(int levelNumber, out Reward reward)
    {
        reward = Levels.ElementAtOrDefault(levelNumber)?.FreeReward ?? new Reward();
        // The or joins two patterns under one is, so the limit on the level holds for both. The
        // last level of the track is left out: with 30 levels, 28 is the highest that can pass.
        return levelNumber < Levels.Count - 1 && reward is { CoinReward.CoinAmount: > 0 } or { Charges: > 0 };
    }

    /// <returns>-1 when nothing waits on the track.</returns>
    public int GetFirstClaimableRewardIndex(out bool canClaimFree)
    {
        // Stops below the current level and at the end of the track. The free reward goes first,
        // so an index with canClaimFree false means that the paid one waits there.
        for (int level = 0; level < Math.Min(Levels.Count, GetCurrentLevel()); level++)
        {
            canClaimFree = !IsClaimed(level, isPremium: false);
            if (canClaimFree || (DidBuyPass() && !IsClaimed(level, isPremium: true))) return level;
        }
        canClaimFree = false;
        return -1;
    }

    public bool HasCollectableReward() => GetFirstClaimableRewardIndex(out _) >= 0 || (DidBuyPass() && GetRemainingInfLevelsToClaim() > 0);

    /// <summary>Of the track; what lies beyond it never ends.</summary>
    public bool DidCollectAllRewards() =>
        Levels.Count > 0
            && Enumerable.Range(0, Levels.Count).All(level => IsClaimed(level, isPremium: false) && IsClaimed(level, isPremium: true));

    public bool DidCollectAnyRewards() => Claimed(isPremium: false).Count + Claimed(isPremium: true).Count > 0;

    /// <summary>
    /// Both ends count. A comparison with null is false, so without a running season the answer is
    /// no; a negative span, such as a start still to come, is outside too.
    /// </summary>
    private static bool IsWithin(long? ticks, int days) => ticks >= 0 && ticks <= days * TimeSpan.TicksPerDay;

    /// <summary>
    /// Turns a number from 1 into an index. Numbers outside the list fall back to the first season:
    /// with 12 seasons, 12 gives 11, but 0 and 13 give 0.
    /// </summary>
    private int IndexOf(int seasonNumber) => seasonNumber >= 1 && seasonNumber <= seasonList.Seasons.Count ? seasonNumber - 1 : 0;

    private List<int> Claimed(bool isPremium) =>
        (isPremium ? pass.UserInfo?.ClaimedPaidRewardNumbers : pass.UserInfo?.ClaimedFreeRewardNumbers) ?? [];
}
