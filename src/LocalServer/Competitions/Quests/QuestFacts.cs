using DataMainServer.PersistentNotifications;
using DataMainServer.Quests;
using static DataMainServer.Quests.QuestType;

namespace LocalServer;

/// <summary>
/// Counts all that quests are about, for every person; what happens in a game counts with its end. Clients count too, and report their
/// progress: it is held against these.
/// </summary>
[StoredAs("QuestFacts")]
public sealed class QuestFacts(Database db, Accounts accounts, Friendships friendships, Notifications notifications) : Feature
{
    public override string[] Schema =>
    [
        """
        CREATE TABLE quest_facts (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, type INTEGER NOT NULL, count INTEGER NOT NULL, PRIMARY KEY (user, type))
        """,
    ];

    /// <summary>Since the account began.</summary>
    public int CountOf(string userId, QuestType type) => db.One<int>($"SELECT count FROM quest_facts WHERE user = {userId} AND type = {type}");

    public void Count(string userId, QuestType type, int times = 1) => db.Run(
        $"INSERT INTO quest_facts VALUES ({userId}, {type}, {times}) ON CONFLICT DO UPDATE SET count = count + excluded.count");

    /// <summary>A friend who has joined is counted when the news comes, and again when it is shown.</summary>
    public override void Start()
    {
        notifications.Arrived += CountFriend;
        notifications.Removed += (userId, shown) => CountFriend(userId, shown.Type);
    }

    public override void GameFinished(FinishedGame game)
    {
        if (game.IsDrawn) return;
        foreach (var (userId, seat, hasWon) in game.Players.Where(player => !accounts.Get(player.UserId).IsResident))
        {
            string? other = (hasWon ? game.Loser : game.Winner).UserId;
            foreach (var (deed, times) in seat.Deeds) Count(userId, TypeOf(deed), times);
            Count(userId, PLAY_GAMES);
            if (game.Room.Kind == RoomKind.Arena) Count(userId, PLAY_ARENA_GAME);
            if (game.Room.Kind == RoomKind.Tournament) Count(userId, PLAY_TOURNAMENT_GAME);
            if (other is not null && friendships.AreFriends(userId, other)) Count(userId, PLAY_WITH_A_FRIEND);
            if (!hasWon) continue;
            Count(userId, WIN_GAMES);
            if (!seat.WasHit) Count(userId, WIN_WITHOUT_GETTING_HIT);
            if (!seat.HasHit) Count(userId, WIN_WITHOUT_HITTING);
            if (game.WinType == DataGameServer.GameWinType.GAMMON) Count(userId, WIN_GAMES_GAMMON);
            if (game.WinType == DataGameServer.GameWinType.BACKGAMMON) Count(userId, WIN_GAMES_BACKGAMMON);
        }
    }

    /// <summary>What the player has done in the game that he is playing, and that will count with its end.</summary>
    public static int CountIn(Table table, string userId, QuestType type) =>
        table.Seats[table.SeatOf(userId)].Deeds.Where(deed => TypeOf(deed.Key) == type).Sum(deed => deed.Value);

    private static QuestType TypeOf(Deed deed) => deed switch
    {
        Deed.RollDouble => ROLL_DOUBLE,
        Deed.RollSixes => ROLL_66,
        Deed.HitChecker => HIT_CHECKERS,
        Deed.BlockOpponent => BLOCK_OPPONENT,
        Deed.OfferDouble => OFFER_DOUBLES,
        _ => USE_EMOTICONS,
    };

    private void CountFriend(string userId, PersistentNotificationType news)
    {
        if (news is PersistentNotificationType.FacebookFriendJoined or PersistentNotificationType.FriendInvitationJoined)
            Count(userId, INVITE_FRIEND_TO_INSTALL);
    }
}
