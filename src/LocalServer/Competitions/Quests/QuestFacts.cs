using DataGameServer;
using DataMainServer.PersistentNotifications;
using DataMainServer.Quests;
using static DataMainServer.Quests.QuestType;

namespace LocalServer;

/// <summary>
/// Counts all that quests are about, for every person; what happens in a game is counted when it ends. Clients count too, and report their
/// progress, which can't be more than this.
/// </summary>
[StoredAs("QuestFacts")]
public sealed class QuestFacts(Database db, Accounts accounts, Friendships friendships, Notifications notifications) : Feature
{
    /// <summary>Each deed at a table is a step of one kind of quest.</summary>
    private static readonly Dictionary<Deed, QuestType> byDeed = Enum.GetValues<Deed>().ToDictionary(deed => deed, TypeOf);

    /// <summary>What a game is a step of, by how it went.</summary>
    private static readonly Dictionary<QuestType, Func<Outcome, bool>> byOutcome = new()
    {
        [PLAY_GAMES] = static _ => true,
        [PLAY_ARENA_GAME] = static outcome => outcome.Game.Room.Kind == RoomKind.Arena,
        [PLAY_TOURNAMENT_GAME] = static outcome => outcome.Game.Room.Kind == RoomKind.Tournament,
        [PLAY_WITH_A_FRIEND] = static outcome => outcome.IsAmongFriends,
        [WIN_GAMES] = static outcome => outcome.HasWon,
        [WIN_WITHOUT_GETTING_HIT] = static outcome => outcome is { HasWon: true, Seat.WasHit: false },
        [WIN_WITHOUT_HITTING] = static outcome => outcome is { HasWon: true, Seat.HasHit: false },
        [WIN_GAMES_GAMMON] = static outcome => outcome is { HasWon: true, Game.WinType: GameWinType.GAMMON },
        [WIN_GAMES_BACKGAMMON] = static outcome => outcome is { HasWon: true, Game.WinType: GameWinType.BACKGAMMON },
    };

    public override string[] Schema =>
    [
        """
        CREATE TABLE quest_facts (
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, type INTEGER NOT NULL, count INTEGER NOT NULL, PRIMARY KEY (user, type))
        """,
    ];

    /// <summary>A quest of any other kind could never be done.</summary>
    public static bool AreCounted(QuestType type) =>
        byOutcome.ContainsKey(type) || byDeed.ContainsValue(type) || type == INVITE_FRIEND_TO_INSTALL;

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
            foreach (var (deed, times) in seat.Deeds) Count(userId, byDeed[deed], times);
            var outcome = new Outcome(game, seat, hasWon, other is not null && friendships.AreFriends(userId, other));
            foreach (var (type, isStep) in byOutcome)
                if (isStep(outcome)) Count(userId, type);
        }
    }

    /// <summary>What the player has done in the game that he is playing, and that will count with its end.</summary>
    public static int CountIn(Table table, string userId, QuestType type) =>
        table.Seats[table.SeatOf(userId)].Deeds.Where(deed => byDeed[deed.Key] == type).Sum(deed => deed.Value);

    private static QuestType TypeOf(Deed deed) => deed switch
    {
        Deed.RollDouble => ROLL_DOUBLE,
        Deed.RollSixes => ROLL_66,
        Deed.HitChecker => HIT_CHECKERS,
        Deed.BlockOpponent => BLOCK_OPPONENT,
        Deed.OfferDouble => OFFER_DOUBLES,
        Deed.SendEmote => USE_EMOTICONS,
        _ => throw new NotSupportedException($"{deed} is a step of no quest"),
    };

    private readonly record struct Outcome(FinishedGame Game, FinishedSeat Seat, bool HasWon, bool IsAmongFriends);

    private void CountFriend(string userId, PersistentNotificationType news)
    {
        if (news is PersistentNotificationType.FacebookFriendJoined or PersistentNotificationType.FriendInvitationJoined)
            Count(userId, INVITE_FRIEND_TO_INSTALL);
    }
}
