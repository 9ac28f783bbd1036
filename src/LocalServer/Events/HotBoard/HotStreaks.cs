using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.GameEvents;
using DataMainServer.HotBoard;

namespace LocalServer;

/// <param name="Multipliers">How many stakes the first win in a row pays, the second and so on. The last holds for all further ones.</param>
[DataFile("hot-board.json")]
public sealed record HotBoardRules(double[] Multipliers) : IChecked
{
    public const int Rungs = 5;

    public void Check(DataCheck check) => check.That(
        Multipliers.Length == Rungs && Multipliers.All(factor => factor >= 0), nameof(Multipliers), $"the ladder has {Rungs} rungs");
}

/// <summary>
/// The hot board: wins in a row, all in one room, pay more and more. The client chooses the room and claims each win at once. One board
/// lasts for a whole occurrence.
/// </summary>
[StoredAs("HotStreaks")]
public sealed class HotStreaks(
    HotBoardRules rules,
    Database db,
    EventCalendar calendar,
    PlayedGames games,
    Accounts accounts,
    Ledger ledger,
    Feeds feeds,
    Residents residents,
    ServerClock clock,
    Random luck) : Feature, IHotBoardServiceHandler<Session>
{
    private const string Channel = "hotBoardRewardClaimed";
    private const int ResidentsTakingPart = 60, GamesOfAResident = 5;

    private static readonly TimeSpan BetweenResidentsGames = TimeSpan.FromSeconds(4);

    public override string[] Schema =>
    [
        """
        CREATE TABLE hot_streaks (
            user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, occurrence TEXT NOT NULL,
            wins INTEGER NOT NULL, best INTEGER NOT NULL);
        """,
        "ALTER TABLE hot_streaks ADD COLUMN room TEXT",
        "CREATE INDEX hot_streaks_by_best ON hot_streaks (occurrence, best)",
    ];

    private Occurrence? Running => calendar.Running(GameEventId.HOT_BOARD);

    /// <summary>The player's wins in a row on the running board.</summary>
    public int WinsOf(string userId) => StreakOf(userId, Running).Wins;

    public override void Start() => residents.WhileWatched(BetweenResidentsGames, () =>
    {
        if (!feeds.IsWatched(Channel + 1) || Running is not { } board) return;
        if (ResidentsFor(board) is { Count: > 0 } players) DrawGame(luck.Pick(players).Id, board);
    });

    /// <summary>A new board begins with a few games of residents, so that its ladder isn't empty.</summary>
    public override void EventBegan(Occurrence occurrence)
    {
        if (occurrence.Event != GameEventId.HOT_BOARD || occurrence.End <= clock.Now) return;
        foreach (var resident in ResidentsFor(occurrence).OrderBy(_ => luck.Next()).Take(ResidentsTakingPart))
        {
            for (int i = 0; i < GamesOfAResident; i++) DrawGame(resident.Id, occurrence);
        }
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.HotBoardState = StateOf(account.Id);

    public GetStatsRes GetStats(Session caller, GetStatsReq request) => new() { HotBoardState = StateOf(caller.UserId) };

    public ClaimWinRes ClaimWin(Session caller, ClaimWinReq request)
    {
        if (!calendar.IsRunningFor(accounts.Get(caller.UserId), GameEventId.HOT_BOARD)) throw new Refusal("No board is hot");
        var board = Running!;
        // A win is claimed at once: a loss after it would end the row.
        bool Counts(WonGame win) =>
            win is { IsLatest: true, IsAmongStrangers: true, Room: { Kind: RoomKind.Bet, Event: null } } && win.Room.Stake == request.BetCoins;
        if (games.UseWin(caller.UserId, board, Counts) is not { } win) throw new Refusal("No game was won just now for this stake");

        int rung = Math.Min(Climb(caller.UserId, board, win.Room.Id), HotBoardRules.Rungs);
        long coins = (long)(rules.Multipliers[rung - 1] * request.BetCoins);
        ledger.GiveCoins(caller.UserId, coins, CoinChangeReason.HOT_BOARD_BONUS);
        return new() { CoinsEarned = coins, HotBoardState = StateOf(caller.UserId, board) };
    }

    /// <summary>A loss ends the row of wins in its room. Games with friends don't count for the board, whoever wins them.</summary>
    public override void GameFinished(FinishedGame game)
    {
        if (game is not { IsAmongStrangers: true, IsDrawn: false, Loser.UserId: { } loser } || Running is not { } board) return;
        if (StreakOf(loser, board) is { Wins: > 0, Room: { } room } && room == game.Room.Id) Fall(loser);
    }

    /// <summary>Only answers the state: <see cref="GameFinished"/> has ended the row already if the game was lost.</summary>
    public ResetWinCountRes ResetWinCount(Session caller, ResetWinCountReq request) => new() { HotBoardState = StateOf(caller.UserId) };

    private List<Account> ResidentsFor(Occurrence board) => accounts.Residents().FindAll(account => account.Level >= board.RequiredLevel);

    private void DrawGame(string residentId, Occurrence board)
    {
        if (luck.Chance(0.5)) Climb(residentId, board);
        else Fall(residentId);
    }

    /// <param name="room">Null for a resident, whose games are drawn.</param>
    /// <returns>The wins in a row, this one included.</returns>
    private int Climb(string userId, Occurrence board, string? room = null)
    {
        var (wins, best, before) = StreakOf(userId, board);
        wins = before is null || before == room ? wins + 1 : 1;
        // Residents show their latest row, not their best: they play on while somebody watches, and would all end on the last rung.
        int newBest = room is null ? wins : Math.Max(best, wins);
        db.Run($"INSERT OR REPLACE INTO hot_streaks VALUES ({userId}, {board.Guid}, {wins}, {newBest}, {room})");
        // Each rung has a feed of the players whose best row it is.
        if (wins >= best)
        {
            feeds.Publish(
                Channel + Math.Min(wins, HotBoardRules.Rungs), userId,
                new HotBoardStateWithUserRep { HotBoardState = StateOf(userId, board), UserRep = accounts.RepOf(userId) });
        }
        return wins;
    }

    private void Fall(string userId) => db.Run($"UPDATE hot_streaks SET wins = 0 WHERE user = {userId}");

    private (int Wins, int Best, string? Room) StreakOf(string userId, Occurrence? board) =>
        db.All<(int, int, string?)>($"SELECT wins, best, room FROM hot_streaks WHERE user = {userId} AND occurrence = {board?.Guid}").FirstOrDefault();

    /// <summary>Between two boards the next is described: it may begin while the player is signed in.</summary>
    private HotBoardState? StateOf(string userId) =>
        calendar.RunningOrNext(GameEventId.HOT_BOARD) is { } board ? StateOf(userId, board) : null;

    private HotBoardState StateOf(string userId, Occurrence board)
    {
        var (wins, best, _) = StreakOf(userId, board);
        return new()
        {
            SelfCurrentWins = wins,
            SelfTopWins = best,
            CurrentBoardEndTimeTicks = board.End.Ticks,
            CoinMultiplierByCurrentWinAmount = rules.Multipliers.Index().ToDictionary(rung => rung.Index + 1, rung => rung.Item),
            AllPlayerWinsByTopWinAmount =
                db.All<(int, int)>($"SELECT best, count(*) FROM hot_streaks WHERE occurrence = {board.Guid} GROUP BY best").ToDictionary(),
        };
    }
}
