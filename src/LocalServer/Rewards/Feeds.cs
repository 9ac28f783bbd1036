using DataMainServer;
using DataMainServer.EventBroadcast;
using WireRecords;

namespace LocalServer;

/// <summary>The live feeds: who has just won what. Each keeps its last items for whoever subscribes to it.</summary>
[StoredAs("Feeds")]
public sealed class Feeds(Database db, Accounts accounts, Friendships friendships, PlayerViews playerViews) : Feature, IEventBroadcastServiceHandler<Session>
{
    private const int KeptItems = 50, MostChannelsOfOneClient = 64, LongestChannel = 100;

    private readonly Dictionary<Session, HashSet<string>> subscriptions = [];

    public override string[] Schema =>
    [
        """
        CREATE TABLE feed_items (
            id INTEGER PRIMARY KEY, channel TEXT NOT NULL, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, item BLOB NOT NULL);
        CREATE INDEX feed_items_by_channel ON feed_items (channel, id);
        """,
        .. Obsolete.Steps(2),
    ];

    /// <summary>Somebody is about to get this channel's last items. Residents can add some to an empty one now.</summary>
    public event Action<string>? Opening;

    /// <summary>Stores an item, and sends it to all subscribers who haven't blocked the player whom it shows.</summary>
    /// <param name="userId">That player. The item is deleted with his account.</param>
    public void Publish(string channel, string userId, TBase item)
    {
        byte[] bytes = item.ToBytes();
        db.Run($"INSERT INTO feed_items (channel, user, item) VALUES ({channel}, {userId}, {bytes})");
        db.Run($"""
            DELETE FROM feed_items WHERE channel = {channel}
            AND id <= (SELECT id FROM feed_items WHERE channel = {channel} ORDER BY id DESC LIMIT 1 OFFSET {KeptItems})
            """);
        foreach (var reader in ReadersOf(channel).Where(reader => !friendships.HasBlocked(reader.UserId, userId))) Push(reader, channel, bytes);
    }

    /// <summary>Sends an item to all subscribers, also to those who have blocked the player: they see a guest. It isn't stored.</summary>
    public void Tell(string channel, string userId, Func<UserRep, TBase> item)
    {
        byte[]? bytes = null;
        foreach (var reader in ReadersOf(channel))
        {
            bool isBlocked = friendships.HasBlocked(reader.UserId, userId);
            Push(reader, channel, isBlocked ? item(playerViews.For(reader.UserId, userId)).ToBytes() : bytes ??= item(accounts.RepOf(userId)).ToBytes());
        }
    }

    public bool IsWatched(string channel) => subscriptions.Values.Any(channels => channels.Contains(channel));

    public int CountOf(string channel) => db.One<int>($"SELECT count(*) FROM feed_items WHERE channel = {channel}");

    public SubscribeRes Subscribe(Session caller, SubscribeReq request)
    {
        var last = Last(caller.UserId, request.Channel, request.GetLastItemCount);
        if (!subscriptions.TryGetValue(caller, out var channels)) subscriptions[caller] = channels = [];
        if (channels.Count >= MostChannelsOfOneClient) throw new Refusal("The client follows too many feeds");
        channels.Add(request.Channel!);
        return new SubscribeRes { LastEvents = last };
    }

    public GetEventsRes GetEvents(Session caller, GetEventsReq request) =>
        new() { LastEvents = Last(caller.UserId, request.Channel, request.GetLastItemCount) };

    public UnsubscribeRes Unsubscribe(Session caller, UnsubscribeReq request)
    {
        subscriptions.GetValueOrDefault(caller)?.Remove(request.Channel ?? "");
        return new UnsubscribeRes();
    }

    public UnsubscribeAllRes UnsubscribeAll(Session caller, UnsubscribeAllReq request)
    {
        subscriptions.Remove(caller);
        return new UnsubscribeAllRes();
    }

    public override void SignedOut(Session session, string userId) => subscriptions.Remove(session);

    private static void Push(Session reader, string channel, byte[] item) =>
        reader.PushBroadcastEvent(new BroadcastEventEvt { Channel = channel, EventData = item });

    private IEnumerable<Session> ReadersOf(string channel) =>
        subscriptions.Where(one => one.Value.Contains(channel)).Select(one => one.Key);

    /// <summary>The oldest first.</summary>
    private List<byte[]> Last(string readerId, string? channel, int count)
    {
        if (channel is not { Length: > 0 and <= LongestChannel }) throw new Refusal("This is no channel");
        Opening?.Invoke(channel);
        var items = db.All<byte[]>($"""
            SELECT item FROM feed_items WHERE channel = {channel} AND user NOT IN (SELECT blocked FROM blocks WHERE user = {readerId})
            ORDER BY id DESC LIMIT {Math.Max(0, count)}
            """);
        items.Reverse();
        return items;
    }
}
