using DataMainServer;
using DataMainServer.ClubClashService;
using DataMainServer.EventBroadcast;
using WireRecords;

namespace LocalServer;

/// <summary>The live feeds: who has just won what. Each keeps its last items for whoever tunes in, and shows one player of each place at a time.</summary>
[StoredAs("Feeds")]
public sealed class Feeds(Database db, Accounts accounts, Renown renown, Knocks knocks, Places places, Timers timers, Lazy<Battles> battles)
    : Feature, IEventBroadcastServiceHandler<Session>
{
    private const int KeptItems = 50, MostChannelsOfOneClient = 20, LongestChannel = 100, ToldAtOnce = 50;

    /// <summary>By channel the number of the news that he heard last.</summary>
    private readonly Dictionary<Session, Dictionary<string, long>> subscriptions = [];

    /// <summary>By channel.</summary>
    private readonly Dictionary<string, Action> untold = [];

    private long newsCount;

    public override string[] Schema =>
    [
        """
        CREATE TABLE feed_items (
            id INTEGER PRIMARY KEY, channel TEXT NOT NULL, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, item BLOB NOT NULL);
        CREATE INDEX feed_items_by_channel ON feed_items (channel, id);
        """,
        """
        ALTER TABLE feed_items ADD COLUMN is_for_all INTEGER NOT NULL DEFAULT 1;
        DELETE FROM feed_items WHERE channel LIKE 'ClubClash%';
        """,
        "ALTER TABLE feed_items ADD COLUMN origin TEXT",
    ];

    /// <summary>Somebody asks for this channel's last items: the moment for residents to fill one that is empty or stale.</summary>
    public event Action<string>? Opening;

    /// <param name="userId">Whom the item shows; it goes with that account.</param>
    public void Publish(string channel, string userId, TBase item)
    {
        bool isForAll = renown.IsKnownToAll(accounts.Get(userId));
        string? origin = places.OriginOf(userId);
        db.Run($"DELETE FROM feed_items WHERE channel = {channel} AND (user = {userId} OR (is_for_all AND origin = {origin}))");
        db.Run($"""
            INSERT INTO feed_items (channel, user, item, is_for_all, origin) VALUES ({channel}, {userId}, {item.ToBytes()}, {isForAll}, {origin})
            """);
        db.Run($"""
            DELETE FROM feed_items WHERE channel = {channel} AND is_for_all = {isForAll} AND id <= (
                SELECT id FROM feed_items WHERE channel = {channel} AND is_for_all = {isForAll} ORDER BY id DESC LIMIT 1 OFFSET {KeptItems})
            """);
        if (!IsWatched(channel)) return;
        var circle = renown.ReadersOf(userId);
        bool isNews = knocks.TryQuietlyAt(channel, origin ?? userId, Knock.Boast);
        Spread(channel, () => Push(channel, item, reader => reader == userId || (isNews && circle.Sees(reader, isForAll))));
    }

    /// <summary>For what all who watch have to know, whoever has done it. None of it is kept.</summary>
    public void Tell(string channel, string userId, Func<UserRep, TBase> item)
    {
        var news = renown.FacesOf(userId).Select(one => (Item: item(one.Face), one.IsFor)).ToList();
        Spread(channel, () => news.ForEach(one => Push(channel, one.Item, one.IsFor)));
    }

    public bool IsWatched(string channel) => subscriptions.Values.Any(channels => channels.ContainsKey(channel));

    public int CountOf(string channel) => db.One<int>($"SELECT count(*) FROM feed_items WHERE channel = {channel} AND is_for_all");

    public SubscribeRes Subscribe(Session caller, SubscribeReq request)
    {
        var last = Last(caller.UserId, request.Channel, request.GetLastItemCount);
        if (!Exists(request.Channel!)) return new SubscribeRes { LastEvents = last };
        if (!subscriptions.TryGetValue(caller, out var channels)) subscriptions[caller] = channels = [];
        if (channels.Count >= MostChannelsOfOneClient) throw new Refusal("The client follows too many feeds");
        channels.TryAdd(request.Channel!, 0);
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

    /// <summary>
    /// A client may name any, also that of a battle which has just ended. Where nothing will ever be said, nothing is kept for it.
    /// </summary>
    private bool Exists(string channel) => PayloadRecords.ForChannel(channel) switch
    {
        null => false,
        NewClashBattleLogAppearedEvt => battles.Value.Find(channel[Battle.Channels.Length..]) is not null,
        _ => true,
    };

    /// <summary>
    /// Half a day of the town's games can be drawn in one go, and thousands may follow them. So each go has a turn of its own, and of what
    /// comes together the last is told.
    /// </summary>
    private void Spread(string channel, Action tell)
    {
        if (!untold.ContainsKey(channel))
        {
            timers.After(TimeSpan.Zero, () =>
            {
                if (untold.Remove(channel, out var last)) last();
            });
        }
        untold[channel] = tell;
        db.OnRollback(() => untold.Remove(channel));
    }

    /// <summary>
    /// Whom it reaches is asked of the database for each, and everybody would wait for thousands who only listen. On the way later news may overtake
    /// these; who has heard them is told no older ones, which may hold a score.
    /// </summary>
    private void Push(string channel, TBase item, Predicate<string> isFor)
    {
        var (number, bytes) = (++newsCount, item.ToBytes());
        var listeners = new Queue<Session>(subscriptions.Where(one => one.Value.ContainsKey(channel)).Select(one => one.Key));
        timers.Repeat(() =>
        {
            for (int i = 0; i < ToldAtOnce && listeners.TryDequeue(out var session); i++)
            {
                if (session.SignedInAs is not { } reader || !subscriptions.TryGetValue(session, out var heard)
                    || !heard.TryGetValue(channel, out long last) || last > number || !isFor(reader)) continue;
                heard[channel] = number;
                session.PushBroadcastEvent(new BroadcastEventEvt { Channel = channel, EventData = bytes });
            }
            return listeners.Count > 0;
        });
    }

    /// <summary>The oldest first.</summary>
    private List<byte[]> Last(string readerId, string? channel, int count)
    {
        if (channel is not { Length: > 0 and <= LongestChannel }) throw new Refusal("This is no channel");
        Opening?.Invoke(channel);
        var reader = renown.CircleOf(readerId);
        var items = db.All<(string UserId, bool IsForAll, byte[] Item)>(
            $"SELECT user, is_for_all, item FROM feed_items WHERE channel = {channel} ORDER BY id DESC");
        return [.. items.Where(one => reader.Sees(one.UserId, one.IsForAll)).Take(count).Reverse().Select(one => one.Item)];
    }
}
