using DataMainServer;
using DataMainServer.BattlePassService;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <summary>Gives a player the rewards that he had reached in an event, and not taken when it ended.</summary>
public sealed class EventLeftovers(Ledger ledger, Notifications notifications)
{
    private const CoinChangeReason Reason = CoinChangeReason.GAMEEVENT_BONUS_REWARD;

    public void HandOver(string userId, List<Prize> prizes)
    {
        if (prizes.Count == 0) return;
        // The notification goes first: the client needs it for the tickets that follow.
        notifications.Leave(
            userId, PersistentNotificationType.UncollectedBattlePassRewards,
            new UncollectedRewardsNotification { Uncollected = prizes.ConvertAll(static prize => prize.ToReward(Reason)) });
        foreach (var prize in prizes) ledger.Give(userId, prize, Reason);
    }
}
