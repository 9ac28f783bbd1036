using DataMainServer.BlitzEvent;
using DataMainServer.GameEvents;
using DataMainServer.Leaderboards;
using DataMainServer.Matchmaking;
using DataMainServer.VipMirvens;

namespace LocalServer;

/// <summary>
/// The VIP room, and who wins there and in the blitz rooms: each event has its ranking and its feed. Residents' wins are drawn only for these, and
/// no coins are paid: with such stakes residents would lead the day's ranking.
/// </summary>
public sealed class EventWinners(
    EventRoomRules rules, Lazy<Rooms> rooms, Lazy<Residents> residents, Lazy<EventCalendar> calendar, Rankings rankings, Feeds feeds,
    Accounts accounts, Random luck) : Feature
{
    /// <summary>An event begins with so many wins of residents, so that neither its ranking nor its feed is empty.</summary>
    private const int FirstWins = 24;

    /// <summary>The share of the residents' wins that count in the ranking. The others are only shown in the feed while somebody watches it.</summary>
    private const double PartThatCounts = 0.05;

    private static readonly TimeSpan BetweenWins = TimeSpan.FromSeconds(18);

    private static readonly Stage[] Stages =
    [
        new(GameEventId.BLITZ_GAME, LeaderboardId.BLITZ_GAME_COINS, "BroadcastChannelBlitzWinner"),
        new(GameEventId.VIP_MIRVENS, LeaderboardId.VIP_MIRVENS_COINS, "BroadcastChannelVipWinner"),
    ];

    public override IEnumerable<Room> OwnRooms => [rules.VipRoom];

    public override void ListRooms(RoomInfos infos) => infos.VipMirvensRooms = [rules.VipRoom.ToInfo()];

    public override void Start() => residents.Value.WhileWatched(BetweenWins, () =>
    {
        foreach (var stage in Stages.Where(stage => calendar.Value.IsRunning(stage.Event)))
        {
            bool counts = luck.Chance(PartThatCounts);
            if (counts || feeds.IsWatched(stage.Channel)) DrawWins(stage, 1, counts);
        }
    });

    public override void EventBegan(Occurrence occurrence)
    {
        if (StageOf(occurrence.Event) is not { } stage) return;
        rankings.ClearEventBoard(stage.Board);
        DrawWins(stage, FirstWins);
    }

    public override void GameFinished(FinishedGame game)
    {
        if (game is { CountsInContests: true, CoinsWon: > 0, Winner.UserId: { } winner } && StageOf(game.Room.Event) is { } stage)
            Count(stage, winner, game.CoinsWon, game.Winner.Earnings.CoinEarnings);
    }

    private static Stage? StageOf(GameEventId? kind) => Array.Find(Stages, stage => stage.Event == kind);

    private void DrawWins(Stage stage, int count, bool counts = true)
    {
        Room[] held = [.. rooms.Value.OwnRooms.Append(rules.VipRoom).Where(room => room.Event == stage.Event)];
        var players = accounts.Residents().FindAll(resident => held.Any(room => room.MinLevel <= resident.Level));
        for (int win = 0; win < count && players.Count > 0; win++)
        {
            var winner = luck.Pick(players);
            long stake = luck.Pick([.. held.Where(room => room.MinLevel <= winner.Level)]).Stake * (luck.Chance(0.25) ? 2 : 1);
            Count(stage, winner.Id, won: counts ? stake : 0, earned: 2 * stake);
        }
    }

    /// <param name="earned">With the winner's own stake.</param>
    private void Count(Stage stage, string userId, long won, long earned)
    {
        if (won > 0) rankings.AddToEventBoard(stage.Board, userId, won);
        var user = accounts.RepOf(userId);
        feeds.Publish(stage.Channel, userId, stage.Event == GameEventId.BLITZ_GAME
            ? new BlitzWinnerEvt { UserRep = user, EarnedCoins = earned }
            : new VipWinnerEvt { UserRep = user });
    }

    private sealed record Stage(GameEventId Event, LeaderboardId Board, string Channel);
}
