using DataMainServer;
using DataMainServer.BattlePassService;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <summary>What a player had reached in an event, and not taken when it ended: he was at the table, or away. It is his all the same.</summary>
public sealed class EventLeftovers(Ledger ledger, Notifications notifications)
{
    private const CoinChangeReason Reason = CoinChangeReason.GAMEEVENT_BONUS_REWARD;

    public void HandOver(string userId, List<Prize> prizes)
    {
        if (prizes.Count == 0) return;
        // First the news, so that the client has someone to take care of the tickets.
        notifications.Leave(
            userId, PersistentNotificationType.UncollectedBattlePassRewards,
            new UncollectedRewardsNotification { Uncollected = prizes.ConvertAll(static prize => prize.ToReward(Reason)) });
        foreach (var prize in prizes) ledger.Give(userId, prize, Reason);
    }
}
