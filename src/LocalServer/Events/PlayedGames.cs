namespace LocalServer;

/// <param name="IsMatched">Found by a search, not by invitation or code, and against somebody who was no friend at its start.</param>
/// <param name="IsLatest">No later game has ended.</param>
public sealed record WonGame(Room Room, bool IsMatched, bool IsLatest);

/// <summary>
/// The games that people have played lately. What counts for an event only the client can tell, so its reports are held against these.
/// </summary>
[StoredAs("PlayedGames")]
public sealed class PlayedGames(Database db, Accounts accounts, Tables tables, ServerClock clock) : Feature
{
    /// <summary>Clients claim a win as soon as they have it.</summary>
    private const int MostWaiting = 100;

    private const int MostOfOne = 3000;

    /// <summary>Longer than any event that counts games.</summary>
    private static readonly TimeSpan Kept = TimeSpan.FromDays(40);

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
        "ALTER TABLE played_games ADD COLUMN are_close INTEGER NOT NULL DEFAULT 0",
        "ALTER TABLE played_games DROP COLUMN are_close",
    ];

    /// <summary>Takes the latest win of this occurrence that counts, and that it hasn't had yet. Other events may still use it.</summary>
    /// <returns>Null when there is none.</returns>
    public WonGame? UseWin(string userId, Occurrence occurrence, Func<WonGame, bool> counts)
    {
        long latest = db.One<long>($"SELECT max(id) FROM played_games WHERE user = {userId}");
        var unused = db.All<(long Id, string Room, bool IsMatched)>($"""
            SELECT id, room, is_matched FROM played_games WHERE user = {userId} AND is_won AND ended >= {occurrence.Start}
            AND NOT EXISTS (SELECT 1 FROM used_wins WHERE game = id AND occurrence = {occurrence.Guid})
            ORDER BY id DESC LIMIT {MostWaiting}
            """);
        foreach (var (id, room, isMatched) in unused)
        {
            var win = new WonGame(Documents.Read<Room>(room), isMatched, id == latest);
            if (!counts(win)) continue;
            db.Run($"INSERT INTO used_wins VALUES ({id}, {occurrence.Guid})");
            return win;
        }
        return null;
    }

    public int MatchedWinsIn(string userId, Occurrence occurrence) =>
        db.One<int>($"SELECT count(*) FROM played_games WHERE user = {userId} AND is_won AND is_matched AND ended >= {occurrence.Start}");

    /// <summary>The most points that the player's games of this occurrence can have brought, the running one included.</summary>
    public long MostPointsIn(string userId, Occurrence occurrence, int perRoll)
    {
        long rolls = db.One<long>($"SELECT sum(rolls) FROM played_games WHERE user = {userId} AND ended >= {occurrence.Start}");
        // The roll itself travels on the table's socket, and its points may overtake it.
        if (tables.RunningOf(userId) is { } table) rolls += WithOpening(table.Seats[table.SeatOf(userId)].Rolls.Count) + 1;
        return rolls * perRoll;
    }

    public override void GameFinished(FinishedGame game)
    {
        if (game.IsDrawn) return;
        bool isMatched = game is { IsMatched: true, IsAmongFriends: false };
        foreach (var (userId, seat, hasWon) in game.Players.Where(player => !accounts.Get(player.UserId).IsResident))
        {
            db.Run($"""
                DELETE FROM played_games WHERE user = {userId} AND ended < max({clock.Now - Kept}, coalesce(
                    (SELECT ended FROM played_games WHERE user = {userId} ORDER BY ended DESC LIMIT 1 OFFSET {MostOfOne}), 0))
                """);
            db.Run($"""
                INSERT INTO played_games (user, ended, room, is_won, is_matched, rolls)
                VALUES ({userId}, {clock.Now}, {Documents.Write(game.Room)}, {hasWon}, {isMatched}, {WithOpening(seat.Rolls.Count)})
                """);
        }
    }

    /// <summary>The opening throw is nobody's roll, but somebody plays it.</summary>
    private static int WithOpening(int rolls) => rolls + 1;
}
