using DataMainServer;
using DataMainServer.Friends;
using DataMainServer.UserStateSharing;

namespace LocalServer;

/// <summary>Tells players who are online what their friends do: coming, going, playing, and how their coins, level and looks change.</summary>
public sealed class FriendNews(
    Friendships friendships, Accounts accounts, Presence presence, Lazy<Tables> tables, Sessions sessions, Timers timers)
    : Feature
{
    /// <summary>A game among residents ends only when somebody asks for it, so it is looked at so often.</summary>
    private static readonly TimeSpan BetweenLooks = TimeSpan.FromSeconds(20);

    /// <summary>What each player who is online was told last about each of his friends.</summary>
    private readonly Dictionary<string, Dictionary<string, Whereabouts>> told = [];

    private readonly Dictionary<string, Alarm> nextLooks = [];

    public List<FriendRep> ListFor(string viewerId) => accounts.RepsOf(friendships.Of(viewerId)).ConvertAll(friend => RepFor(viewerId, friend));

    public FriendRep RepFor(string viewerId, string friendId) => RepFor(viewerId, accounts.RepOf(friendId));

    /// <summary>Tells somebody of his new friend.</summary>
    public void Introduce(string friendId, string to) => sessions.Of(to).PushFriendRequestAccepted(new() { Friend = RepFor(to, friendId) });

    /// <summary>Whether his friends see this player online.</summary>
    public bool IsHere(string userId) => WhereIs(userId).IsOnline;

    public bool IsShownPlaying(string viewerId, string? friendId) =>
        friendId is not null && told.GetValueOrDefault(viewerId)?.GetValueOrDefault(friendId)?.Scene == UserSceneState.IN_GAME;

    public override void Start()
    {
        presence.Changed += Review;
        friendships.Ended += (ender, other) => sessions.Of(other).PushFriendRemoved(new() { UserId = ender });
    }

    public override void SignedOut(Session session, string userId) => told.Remove(userId);

    public override void GameBegan(Table table) => ReviewSoon(table.Seats.Select(seat => seat.UserId).OfType<string>());

    public override void VoidGameFinished(FinishedGame game) => GameFinished(game);

    public override void GameFinished(FinishedGame game)
    {
        if (!game.IsDrawn) ReviewSoon(game.Players.Select(player => player.UserId));
    }

    public override void AccountChanged(Account before, Account after)
    {
        bool looksDiffer = LooksOf(before) != LooksOf(after);
        if ((!looksDiffer && (before.Coins, before.Level) == (after.Coins, after.Level)) || ViewersOf(after.Id) is not { Count: > 0 } viewers) return;
        var looks = looksDiffer ? accounts.RepOf(after) : null;
        foreach (var viewer in viewers)
        {
            if (looks is not null) viewer.PushFriendUserRepChanged(new() { UserRep = looks });
            if (before.Coins != after.Coins)
                viewer.PushFriendCoinsChanged(new() { UserId = after.Id, CoinsDiff = after.Coins - before.Coins, CoinsAfter = after.Coins });
            if (before.Level != after.Level)
                viewer.PushFriendLeveledUp(new() { UserId = after.Id, LevelBefore = before.Level, LevelAfter = after.Level });
        }
    }

    private static (string, string?, string?, string, int, int) LooksOf(Account account) =>
        (account.Name, account.AvatarData, account.PictureUrl, account.Country, account.ActiveDiceId, account.AvatarFrameId);

    /// <summary>The friend as he is now. From here on the viewer is told of changes.</summary>
    private FriendRep RepFor(string viewerId, UserRep friend)
    {
        var now = WhereIs(friend.UserId!);
        Note(viewerId, friend.UserId!, now);
        return new FriendRep { UserRep = friend, Online = now.IsOnline, UserState = now.ToState() };
    }

    private List<Session> ViewersOf(string userId) =>
        sessions.All.Count == 0 ? [] : [.. friendships.Of(userId).Select(sessions.Find).OfType<Session>()];

    /// <summary>Waits until the current call is over, in which the table is still being changed.</summary>
    private void ReviewSoon(IEnumerable<string> userIds)
    {
        foreach (string userId in userIds) timers.After(TimeSpan.Zero, () => Review(userId));
    }

    private void Review(string userId)
    {
        if (ViewersOf(userId) is not { Count: > 0 } viewers) return;
        var now = WhereIs(userId);
        foreach (var viewer in viewers)
        {
            var before = Note(viewer.UserId, userId, now);
            // The game greets a friend who comes online, unless he was online a moment ago. After a restart all of them were.
            if (before?.IsOnline != now.IsOnline && now.IsOnline && presence.IsGathering)
                viewer.PushFriendOnlineState(new() { UserId = userId, Online = false });
            if (before?.IsOnline != now.IsOnline) viewer.PushFriendOnlineState(new() { UserId = userId, Online = now.IsOnline });
            if (before?.Scene != now.Scene || before.Room != now.Room)
                viewer.PushFriendStateChanged(new() { UserId = userId, State = now.ToState() });
        }
    }

    /// <returns>What the viewer believed until now.</returns>
    private Whereabouts? Note(string viewerId, string friendId, Whereabouts now)
    {
        if (!told.TryGetValue(viewerId, out var his)) told[viewerId] = his = [];
        his.Remove(friendId, out var before);
        his[friendId] = now;
        if (now.Scene == UserSceneState.IN_GAME)
        {
            nextLooks.GetValueOrDefault(friendId)?.Cancel();
            nextLooks[friendId] = timers.After(BetweenLooks, () => Review(friendId));
        }
        return before;
    }

    /// <summary>Where a player is. Whether he plays is asked of the tables: his client also calls it playing when he trains alone.</summary>
    private Whereabouts WhereIs(string userId)
    {
        if (tables.Value.RunningOf(userId)?.Room is { } room && (presence.IsOnline(userId) || accounts.Get(userId).IsResident))
            return new(IsOnline: true, UserSceneState.IN_GAME, room);
        bool watches = presence.SceneOf(userId) == UserSceneState.SPECTATING;
        return new(presence.IsOnline(userId), watches ? UserSceneState.SPECTATING : UserSceneState.IN_MENUS);
    }

    private sealed record Whereabouts(bool IsOnline, UserSceneState Scene, Room? Room = null)
    {
        public UserState ToState() =>
            new() { State = Scene, GameState = Room is null ? null : new() { RoomId = Room.Id, BetCoins = Room.Stake } };
    }
}
