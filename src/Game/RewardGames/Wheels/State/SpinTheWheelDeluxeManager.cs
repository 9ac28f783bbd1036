/*
 * Works out the paid wheel's current tier, price and end time from the player's last claims, the
 * running events and remote settings. It keeps no state of its own, so each property is computed
 * afresh and can change between two reads. TryGetSpinomania decides which rules hold: during an
 * event the tier and end time follow the event's span, otherwise a window of TimeToExpire after
 * the last spin. CanShow and RemainingOfferTime both rest on SpinOfferEndTime.
 */
using System.Diagnostics.CodeAnalysis;
using DataMainServer.GameEvents;
using DataMainServer.IAPPricingSegment;
using DataMainServer.SpinTheWheelService;
using Externals;
using WireRecords;
using static DataMainServer.GameEvents.GameEventId;

namespace Game;

/// <summary>Which paid wheel is on offer, and until when: after each spin the next tier, for some minutes or for a whole event.</summary>
public sealed class SpinTheWheelDeluxeManager(ISpinTheWheelManager manager, SpinTheWheelRepresentation wheels, GameEventsManager events)
{
    public const string LAST_SPIN_REFILL_KEY = "LAST_SPIN_REFILL_KEY";

    private const int DEFAULT_MINUTES_TO_EXPIRE = 15;

    public bool IsSpinomania => TryGetSpinomania(out _);

    /// <summary>Null while none runs.</summary>
    public string? SpinomaniaGuid => TryGetSpinomania(out var running) ? running.Guid : null;

    public bool IsBlackFridaySpinomania => events.IsEventActive(SPINOMANIA_BLACK_FRIDAY);

    /// <summary>
    /// Leaves out what an event adds, because the factor is 1; GetPriceStep includes it.
    /// </summary>
    public List<DeluxeSpinTheWheelPriceStep> PriceStepList => wheels.PriceSteps.ConvertAll(static step => ToPrice(step, factor: 1));

    /// <summary>
    /// A paid spin since the event's start counts first, then one within the last TimeToExpire.
    /// With 15 minutes and no event, a tier 2 spin made 10 minutes ago gives tier 3; after 16
    /// minutes it is tier 0 again.
    /// </summary>
    public int CurrentWheelTier =>
        (TryGetSpinomania(out var spinomania) && manager.DidClaimPaidWheelRecently(Utc(spinomania.StartTimestampUTC), out int tier))
        || manager.DidClaimPaidWheelRecently(TimeGetter.UtcNow - TimeToExpire, out tier)
            ? ClampWheelTier(tier + 1)
            : 0;

    public string? CurrentProductId => wheels.PriceSteps[CurrentWheelTier].ProductId;

    public TimeSpan TimeToExpire =>
        TimeSpan.FromMinutes(FirebaseRemote.Int(FirebaseRemoteKeys.SpinTheWheelOffer_MinutesToExpire, DEFAULT_MINUTES_TO_EXPIRE));

    public DateTime SpinOfferEndTime
    {
        get
        {
            if (TryGetSpinomania(out var spinomania)) return Utc(spinomania.EndTimestampUTC);
            if (wheels.UserInfo is not { PaidWheelState: { } paid, FreeWheelState: { } free })
            {
                LogUtil.LogError("SpinTheWheelRepresentation state not set when trying to get spin offer end time.");
                // Lies so far in the past that CanShow is false until the state arrives.
                return DateTime.MinValue;
            }
            // Takes the first window that is still open, not the latest. With 15 minutes, a paid
            // spin 20 minutes ago and a free one 5 minutes ago, the paid one yields null and the
            // offer ends 10 minutes from now. The stored refill comes last and may itself be over,
            // which hides the offer.
            return StillOpenSince(paid) ?? StillOpenSince(free)
                ?? (StoredTime.Read(LAST_SPIN_REFILL_KEY, DateTime.MinValue) ?? DateTime.MinValue) + TimeToExpire;
        }
    }

    public TimeSpan RemainingOfferTime => SpinOfferEndTime - TimeGetter.UtcNow;

    public bool CanShow => RemainingOfferTime > TimeSpan.Zero;

    public static bool IsEventSpinomania(GameEventId id) => id is SPINOMANIA or SPINOMANIA_HALLOWEEN or SPINOMANIA_BLACK_FRIDAY
        or SPINOMANIA_CHRISTMAS or SPINNING_FRENZY or SPINSANITY or SPINSANITY_CAPPED or SPIN_MYSTERY or SPINOMANIA_WILD_SPINS
        or SPINOMANIA_TREASURE_WHEELS or SPINOMANIA_WHEELS_ON_FIRE;

    /// <summary>
    /// Assigns the out value and tests it in one step. If several spin events run, the first in the
    /// list of active events wins.
    /// </summary>
    public bool TryGetSpinomania([NotNullWhen(true)] out GameEvent? spinomania) =>
        (spinomania = events.GetActiveEvents().Find(static running => IsEventSpinomania(running.EventId))) is not null;

    /// <summary>Only from above: the free wheels' -1 stays.</summary>
    public int ClampWheelTier(int tier)
    {
        int cap = IsSpinomania
            ? FirebaseRemote.Int(FirebaseRemoteKeys.MaxEnabledSpinTheWheelTier_Spinomania, 5)
            : FirebaseRemote.Int(FirebaseRemoteKeys.MaxEnabledSpinTheWheelTier_Normal, 4);
        // The price list limits the tier as well as the setting does: with a cap of 5 but four
        // price steps, tier 5 becomes 3, the last valid index.
        return Math.Min(tier, Math.Min(cap, wheels.PriceSteps.Count - 1));
    }

    /// <summary>A bought spin is worth its own tier, also when the event that opened that tier is over.</summary>
    public DeluxeSpinTheWheelPriceStep GetPriceStep(int tier) => ToPrice(
        wheels.PriceSteps[manager.HasTicketsForTier(tier) ? Math.Min(tier, wheels.PriceSteps.Count - 1) : ClampWheelTier(tier)],
        manager.GetEarningMultiplier(tier));

    public float GetWheelMultiplier(int tier) => (float)GetPriceStep(tier).EarningsMultiplier;

    /// <summary>
    /// Starts a full window from now, but SpinOfferEndTime reads it only when no event runs and no
    /// claim's window is open.
    /// </summary>
    public void RefillRemainingOfferTime() => StoredTime.Write(LAST_SPIN_REFILL_KEY, TimeGetter.UtcNow);

    /// <summary>
    /// Expects .NET ticks, which count from the year 1, not Unix time.
    /// </summary>
    private static DateTime Utc(long ticks) => new(ticks, DateTimeKind.Utc);

    private static DeluxeSpinTheWheelPriceStep ToPrice(PriceStep step, float factor) =>
        new() { ProductId = step.ProductId, EarningsMultiplier = PaidSpinMath.Multiplier(step.Multiplier, factor) };

    /// <summary>
    /// Null lets the ?? chain in SpinOfferEndTime go on to the next source. A claim at 12:00 with
    /// 15 minutes gives 12:15 when asked at 12:10, and null at 12:15 or later.
    /// </summary>
    private DateTime? StillOpenSince(WheelStateInfo claim) =>
        Utc(claim.LastClaimTimeTicks) + TimeToExpire is var end && end > TimeGetter.UtcNow ? end : null;
}
