/*
 * Checks which record type PayloadRecords picks for a channel's name or a kind of notification,
 * and that it answers null where there is none.
 */
using DataMainServer.ClubClashService;
using DataMainServer.HotBoard;
using DataMainServer.PersistentNotifications;
using DataMainServer.Quests;

namespace WireRecords.Tests;

/// <summary>Bare bytes find the record that they hold by the channel or notification that brought them.</summary>
public class PayloadRecordsTests
{
    /// <summary>
    /// Some channels are found by how their name begins, with anything after it, as in
    /// hotBoardRewardClaimed5. Others must match whole, so questsClaimed2 finds nothing.
    /// </summary>
    [Theory]
    [InlineData("questsClaimed", typeof(BroadcastQuestClaimedEvt))]
    [InlineData("hotBoardRewardClaimed5", typeof(HotBoardStateWithUserRep))]
    [InlineData("ClubClashBattleContributions_b-17", typeof(NewClashBattleLogAppearedEvt))]
    [InlineData("questsClaimed2", null)]
    public void By_channel(string channel, Type? record) => Assert.Equal(record, PayloadRecords.ForChannel(channel)?.GetType());

    /// <summary>
    /// Two kinds may share a record, and a number outside the enum gives null, not an error.
    /// </summary>
    [Theory]
    [InlineData(PersistentNotificationType.BoardBrawlReward, typeof(NotificationLeaderboardEventFinishedRank))]
    [InlineData(PersistentNotificationType.PeaceAndRollReward, typeof(NotificationLeaderboardEventFinishedRank))]
    [InlineData(PersistentNotificationType.FriendRejected, null)]
    [InlineData((PersistentNotificationType)999, null)]
    public void By_kind_of_notification(PersistentNotificationType kind, Type? record) =>
        Assert.Equal(record, PayloadRecords.ForNotification(kind)?.GetType());
}
