using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.PersistentNotifications;
using WireRecords;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer;

/// <summary>News and rewards that wait for a player until the client has shown them. Removing one pays it, once.</summary>
[StoredAs("Notifications")]
public sealed class Notifications(Database db, Ledger ledger, Sessions sessions, ServerClock clock, Random luck)
    : Feature, IPersistentNotificationsServiceHandler<Session>
{
    public override string[] Schema =>
    [
        """
        CREATE TABLE notifications (
            id TEXT PRIMARY KEY, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, record BLOB NOT NULL,
            prize TEXT, reason INTEGER NOT NULL);
        CREATE INDEX notifications_by_user ON notifications (user);
        """,
    ];

    /// <summary>A player has removed this one, and its prize is paid.</summary>
    public event Action<string, PersistentNotification>? Removed;

    /// <summary>One of this type was left for a player.</summary>
    public event Action<string, PersistentNotificationType>? Arrived;

    /// <param name="news">The record that belongs to this type.</param>
    /// <param name="prize">Only what the type's dialog can show.</param>
    /// <param name="from">The client knows of it at once, and keeps it back until then.</param>
    /// <param name="tellsOf">When that was, if the news comes later.</param>
    /// <returns>Its id.</returns>
    public string Leave(
        string userId,
        PersistentNotificationType type,
        TBase? news,
        Prize? prize = null,
        CoinChangeReason reason = CoinChangeReason.ADMIN_MODIFICATION,
        DateTime? from = null,
        DateTime? tellsOf = null) => prize is null || CanShow(type, prize)
            ? Leave(userId, new() { Type = type, Data = news?.ToBytes() ?? [], TimestampUTC = tellsOf?.Ticks ?? clock.Stamp() }, prize, reason, from)
            : throw new ArgumentException($"The dialog of {type} can't show all of this.", nameof(prize));

    /// <summary>The oldest first.</summary>
    public List<PersistentNotification> Of(string userId) =>
        db.All<PersistentNotification>($"SELECT record FROM notifications WHERE user = {userId} ORDER BY rowid");

    internal List<(string UserId, PersistentNotification Record)> OfResidents() => db.All<(string, PersistentNotification)>(
        $"SELECT user, record FROM notifications JOIN accounts ON accounts.id = user WHERE is_resident");

    /// <summary>Unpaid. A client that has it already keeps it.</summary>
    public bool Withdraw(string id) => db.Run($"DELETE FROM notifications WHERE id = {id}") > 0;

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        snapshot.PersistentNotifications = new PersistentNotificationsData { Notifications = Of(account.Id) };

    [Costs(Price.Much)]
    public GetNotificationsRes GetNotifications(Session caller, GetNotificationsReq request) => new() { Notifications = Of(caller.UserId) };

    public RemoveNotificationRes RemoveNotification(Session caller, RemoveNotificationReq request)
    {
        var answer = new RemoveNotificationRes();
        var waiting =
            db.One<Waiting>($"SELECT record, prize, reason FROM notifications WHERE id = {request.Id} AND user = {caller.UserId}");
        if (waiting is null || waiting.Record.ScheduledTimestampUTC > clock.Now.Ticks) return answer;

        Withdraw(request.Id!);
        if (waiting.Prize is not null)
        {
            answer.RewardClaimingRes = ledger.Give(caller.UserId, Documents.Read<Prize>(waiting.Prize), waiting.Reason);
            answer.ClaimedReward = waiting.Record.ClaimableReward;
            answer.ClaimedReward!.Claimed = true;
        }
        Removed?.Invoke(caller.UserId, waiting.Record);
        return answer;
    }

    public DEBUG_GiveSelfPersistentNotificationRes DEBUG_GiveSelfPersistentNotification(
        Session caller, DEBUG_GiveSelfPersistentNotificationReq request)
    {
        var wanted = request.ToScheduleForSelfNotification ?? throw new Refusal("There is no notification to give");
        var prize = request.Rewards is [var reward, ..] ? Prize.Of(reward) : null;
        var from = request.InSeconds > 0 ? clock.Now.AddSeconds(request.InSeconds) : (DateTime?)null;
        Leave(caller.UserId, new() { Type = wanted.Type, Data = wanted.Data ?? [], TimestampUTC = clock.Stamp() }, prize, CoinChangeReason.ADMIN_MODIFICATION, from);
        return new DEBUG_GiveSelfPersistentNotificationRes();
    }

    /// <summary>No notification has a place for scratch cards or lucky boxes; the common dialogs show even less.</summary>
    private static bool CanShow(PersistentNotificationType type, Prize prize) => type switch
    {
        _ when prize.ScratchCards.Count + prize.LuckyBoxes.Count > 0 => false,
        LeveledUp or DailyLeaderboardsYesterdaysRank =>
            prize is { Charges: 0, Giftboxes.Count: 0, Spins: 0, Dice: 0, Item: null, WildCard: false },
        FriendInvitationBonus or FirstClubJoin => prize is { Trophy: null, Spins: 0, Dice: 0, Item: null, WildCard: false },
        _ => true,
    };

    private string Leave(string userId, PersistentNotification notification, Prize? prize, CoinChangeReason reason, DateTime? from)
    {
        notification.Id = luck.NewId();
        notification.ClaimableReward = prize?.ToNotificationReward();
        if (from is { } scheduled) notification.ScheduledTimestampUTC = scheduled.Ticks;

        string? storedPrize = prize is null ? null : Documents.Write(prize);
        db.Run($"INSERT INTO notifications VALUES ({notification.Id}, {userId}, {notification}, {storedPrize}, {reason})");
        Arrived?.Invoke(userId, notification.Type);
        sessions.Of(userId).PushNewNotification(new NewNotificationEvt { Notification = notification });
        return notification.Id;
    }

    private sealed record Waiting(PersistentNotification Record, string? Prize, CoinChangeReason Reason);
}
