using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.PersistentNotifications;
using WireRecords;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer;

/// <summary>
/// News and prizes that wait for a player until his client has shown them and removes them: then the prize is paid. Prizes wait as long as it takes. Of
/// mere news only the latest stay, and those about another player go when the two are no friends any more.
/// </summary>
[StoredAs("Notifications")]
public sealed class Notifications(
    Database db, Ledger ledger, Friendships friendships, Sessions sessions, ServerClock clock, Random luck)
    : Feature, IPersistentNotificationsServiceHandler<Session>
{
    /// <summary>The most news and the most gifts that wait for one player. The oldest news make room for new ones; for more gifts he must open some.</summary>
    private const int MostNews = 100, MostGifts = 200;

    public override string[] Schema =>
    [
        """
        CREATE TABLE notifications (
            id TEXT PRIMARY KEY, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, record BLOB NOT NULL,
            prize TEXT, reason INTEGER NOT NULL);
        CREATE INDEX notifications_by_user ON notifications (user);
        """,
        """
        ALTER TABLE notifications ADD COLUMN sender TEXT;
        CREATE INDEX notifications_by_sender ON notifications (sender);
        """,
        .. Obsolete.Steps(1),
    ];

    /// <summary>A player has removed this one, and its prize is paid.</summary>
    public event Action<string, PersistentNotification>? Removed;

    /// <summary>One of this type was left for a player.</summary>
    public event Action<string, PersistentNotificationType>? Arrived;

    /// <param name="news">The record that belongs to this type.</param>
    /// <param name="prize">Only what the type's dialog can show.</param>
    /// <param name="from">When the client shows it; at once, if none is given.</param>
    /// <param name="tellsOf">When it happened, if that was earlier.</param>
    /// <param name="sender">Another player who has caused it.</param>
    /// <returns>The notification's id.</returns>
    public string Leave(
        string userId,
        PersistentNotificationType type,
        TBase? news,
        Prize? prize = null,
        CoinChangeReason reason = CoinChangeReason.ADMIN_MODIFICATION,
        DateTime? from = null,
        DateTime? tellsOf = null,
        string? sender = null) => prize is null || CanShow(type, prize)
            ? Leave(
                userId, new() { Type = type, Data = news?.ToBytes() ?? [], TimestampUTC = tellsOf?.Ticks ?? clock.Stamp() }, prize, reason, from,
                sender)
            : throw new ArgumentException($"The dialog of {type} can't show all of this.", nameof(prize));

    public bool IsRoomFor(string userId) =>
        db.One<int>($"SELECT count(*) FROM notifications WHERE user = {userId} AND sender IS NOT NULL AND prize IS NOT NULL") < MostGifts;

    /// <summary>The oldest first.</summary>
    public List<PersistentNotification> Of(string userId) =>
        db.All<PersistentNotification>($"SELECT record FROM notifications WHERE user = {userId} ORDER BY rowid");

    /// <summary>The notifications that this player has caused, and for whom each waits.</summary>
    public List<(string UserId, PersistentNotification Record)> From(string senderId) =>
        db.All<(string, PersistentNotification)>($"SELECT user, record FROM notifications WHERE sender = {senderId}");

    internal List<(string UserId, PersistentNotification Record)> OfResidents() => db.All<(string, PersistentNotification)>(
        $"SELECT user, record FROM notifications JOIN accounts ON accounts.id = user WHERE is_resident");

    /// <summary>Deletes a notification without paying it. A client that has received it already keeps it.</summary>
    public bool Withdraw(string id) => db.Run($"DELETE FROM notifications WHERE id = {id}") > 0;

    /// <summary>Changes what a notification tells. A client that has received it already keeps the old text.</summary>
    public void Reword(PersistentNotification waiting, TBase news)
    {
        waiting.Data = news.ToBytes();
        db.Run($"UPDATE notifications SET record = {waiting} WHERE id = {waiting.Id}");
    }

    public override void Start()
    {
        friendships.Blocked += DropNews;
        friendships.Ended += DropNews;
    }

    /// <summary>Deletes the news that a deleted account has caused. Its gifts to others stay.</summary>
    public override void Forget(string userId)
    {
        db.Run($"DELETE FROM notifications WHERE sender = {userId} AND prize IS NULL");
        db.Run($"UPDATE notifications SET sender = '' WHERE sender = {userId}");
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        snapshot.PersistentNotifications = new PersistentNotificationsData { Notifications = Of(account.Id) };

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
        var notification = new PersistentNotification { Type = wanted.Type, Data = wanted.Data ?? [], TimestampUTC = clock.Stamp() };
        Leave(caller.UserId, notification, prize, CoinChangeReason.ADMIN_MODIFICATION, from, sender: null);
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

    private string Leave(
        string userId, PersistentNotification notification, Prize? prize, CoinChangeReason reason, DateTime? from, string? sender)
    {
        notification.Id = luck.NewId();
        notification.ClaimableReward = prize?.ToNotificationReward();
        if (from is { } scheduled) notification.ScheduledTimestampUTC = scheduled.Ticks;

        string? storedPrize = prize is null ? null : Documents.Write(prize);
        db.Run($"INSERT INTO notifications VALUES ({notification.Id}, {userId}, {notification}, {storedPrize}, {reason}, {sender})");
        db.Run($"""
            DELETE FROM notifications WHERE user = {userId} AND prize IS NULL AND rowid <= (
                SELECT rowid FROM notifications WHERE user = {userId} AND prize IS NULL ORDER BY rowid DESC LIMIT 1 OFFSET {MostNews})
            """);
        Arrived?.Invoke(userId, notification.Type);
        sessions.Of(userId).PushNewNotification(new NewNotificationEvt { Notification = notification });
        return notification.Id;
    }

    private void DropNews(string userId, string otherId) => db.Run($"""
        DELETE FROM notifications WHERE (user, sender) IN (VALUES ({userId}, {otherId}), ({otherId}, {userId})) AND prize IS NULL
        """);

    private sealed record Waiting(PersistentNotification Record, string? Prize, CoinChangeReason Reason);
}
