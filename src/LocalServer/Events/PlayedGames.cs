namespace LocalServer;

/// <param name="IsAmongStrangers">See <see cref="FinishedGame.IsAmongStrangers"/>.</param>
/// <param name="IsLatest">The player hasn't finished another game since.</param>
public sealed record WonGame(Room Room, bool IsAmongStrangers, bool IsLatest);

/// <summary>
/// The games that people have played lately. Clients report what they have reached in an event, and can't report more than these games have brought.
/// </summary>
[StoredAs("PlayedGames")]
public sealed class PlayedGames(Database db, Accounts accounts, Tables tables, ServerClock clock) : Feature
{
    /// <summary>How many of the latest wins can still be claimed. Clients claim each at once.</summary>
    private const int MostWaiting = 100;

    /// <summary>The most games that are kept of one player.</summary>
    private const int MostGames = 3000;

    /// <summary>Longer than any event that counts games.</summary>
    private static readonly TimeSpan Kept = TimeSpan.FromDays(40);

    /// <remarks>The column <c>is_matched</c> holds <see cref="FinishedGame.IsAmongStrangers"/>.</remarks>
    public override string[] Schema =>
    [
        """
        CREATE TABLE played_games (
            id INTEGER PRIMARY KEY, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, ended INTEGER NOT NULL,
            room TEXT NOT NULL, is_won INTEGER NOT NULL, is_matched INTEGER NOT NULL, rolls INTEGER NOT NULL);
        CREATE INDEX played_games_by_user ON played_games (user, ended);
        CREATE TABLE used_wins (
            game INTEGER NOT NULL REFERENCES played_games ON DELETE CASCADE, occurrence TEXT NOT NULL, PRIMARY KEY (game, occurrence));
        """,
        .. Obsolete.Steps(2),
    ];

    /// <summary>Uses the player's latest win for an event. Each event can use a win once.</summary>
    /// <param name="counts">Whether the event takes this win.</param>
    /// <returns>The win; null if there is none left.</returns>
    public WonGame? UseWin(string userId, Occurrence occurrence, Func<WonGame, bool> counts)
    {
        long latest = db.One<long>($"SELECT max(id) FROM played_games WHERE user = {userId}");
        var unused = db.All<(long Id, string Room, bool IsAmongStrangers)>($"""
            SELECT id, room, is_matched FROM played_games WHERE user = {userId} AND is_won AND ended >= {occurrence.Start}
            AND NOT EXISTS (SELECT 1 FROM used_wins WHERE game = id AND occurrence = {occurrence.Guid})
            ORDER BY id DESC LIMIT {MostWaiting}
            """);
        foreach (var (id, room, isAmongStrangers) in unused)
        {
            var win = new WonGame(Documents.Read<Room>(room), isAmongStrangers, id == latest);
            if (!counts(win)) continue;
            db.Run($"INSERT INTO used_wins VALUES ({id}, {occurrence.Guid})");
            return win;
        }
        return null;
    }

    public int WinsAmongStrangersIn(string userId, Occurrence occurrence) =>
        db.One<int>($"SELECT count(*) FROM played_games WHERE user = {userId} AND is_won AND is_matched AND ended >= {occurrence.Start}");

    /// <summary>The most points that the player's games of this occurrence can have brought, the running one included.</summary>
    public long MostPointsIn(string userId, Occurrence occurrence, int perRoll)
    {
        long rolls = db.One<long>($"SELECT sum(rolls) FROM played_games WHERE user = {userId} AND ended >= {occurrence.Start}");
        // The report of a roll's points can arrive before the roll, which comes by another connection.
        if (tables.RunningOf(userId) is { } table) rolls += WithOpening(table.Seats[table.SeatOf(userId)].Rolls.Count) + 1;
        return rolls * perRoll;
    }

    public override void GameFinished(FinishedGame game)
    {
        if (game.IsDrawn) return;
        foreach (var (userId, seat, hasWon) in game.Players.Where(player => !accounts.Get(player.UserId).IsResident))
        {
            db.Run($"""
                DELETE FROM played_games WHERE user = {userId} AND ended < max({clock.Now - Kept}, coalesce(
                    (SELECT ended FROM played_games WHERE user = {userId} ORDER BY ended DESC LIMIT 1 OFFSET {MostGames}), 0))
                """);
            db.Run($"""
                INSERT INTO played_games (user, ended, room, is_won, is_matched, rolls)
                VALUES ({userId}, {clock.Now}, {Documents.Write(game.Room)}, {hasWon}, {game.IsAmongStrangers}, {WithOpening(seat.Rolls.Count)})
                """);
        }
    }

    /// <summary>Adds one for the opening throw, which the first player plays without rolling.</summary>
    private static int WithOpening(int rolls) => rolls + 1;
}
