/*
 * Splits a notification's combined reward into single ones, in a fixed order: coins, trophy,
 * charges, wild card, then gift box tickets by tier. RewardView animates just one kind per reward,
 * so a combined one would lose the other flights.
 */
using DataMainServer;
using DataMainServer.ClaimableReward;
using DataMainServer.PersistentNotifications;

namespace Game;

public static class ClaimableRewardHelper
{
    /// <summary>A notification's reward, as one reward for each of its kinds. Spins, dice and cards are left out.</summary>
    public static List<Reward> ToMultipleRewards(this PersistentNotificationReward whole)
    {
        // Stays empty, never null, when no kind passes its test; amounts of zero or less are
        // skipped.
        List<Reward> parts = [];
        // The reason is the same for all coins that come through here, whatever the notification
        // was about.
        if (whole.Coins > 0)
            parts.Add(new() { CoinReward = new() { CoinAmount = whole.Coins, CoinChangeReason = CoinChangeReason.CLUB_CLASH_SEASON } });
        if (!string.IsNullOrEmpty(whole.Trophy)) parts.Add(new() { Trophy = whole.Trophy });
        if (whole.Charges > 0) parts.Add(new() { Charges = whole.Charges });
        if (whole.HasWildCard) parts.Add(new() { HasWildCard = true });
        if (whole.GiftboxTier1Tickets > 0) parts.Add(new() { GiftboxTier1TicketsReward = whole.GiftboxTier1Tickets });
        if (whole.GiftboxTier2Tickets > 0) parts.Add(new() { GiftboxTier2TicketsReward = whole.GiftboxTier2Tickets });
        if (whole.GiftboxTier3Tickets > 0) parts.Add(new() { GiftboxTier3TicketsReward = whole.GiftboxTier3Tickets });
        return parts;
    }
}
