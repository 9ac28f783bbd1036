namespace LocalServer;

/// <summary>
/// Two people meet in a competition only when both are regulars and haven't played each other that day, or one account could let another
/// climb. Those who have met in one are remembered for longer than the server runs.
/// </summary>
[StoredAs("Walkovers")]
public sealed class Pairings(Database db, Encounters encounters, Friendships friendships, Shelf<PlayRecord> records, ServerClock clock) : Feature
{
    private const int ForgottenAtOnce = 20;

    public override string[] Schema =>
    [
        """
        CREATE TABLE walkovers (
            day INTEGER NOT NULL, winner TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            loser TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, PRIMARY KEY (day, winner, loser))
        """,
    ];

    public override void Start() => friendships.Barred += encounters.Avoid;

    internal static bool IsCompetition(Room room) => room.Kind is RoomKind.Arena or RoomKind.Tournament;

    /// <summary>Elsewhere a newcomer's first opponent is a resident, who comes soon and is no spoilsport.</summary>
    public bool MeetsPeople(Room room, string userId) =>
        IsCompetition(room) ? records.Of(userId).IsOfRegular() : records.Of(userId) is { Wins: > 0 } or { Losses: > 0 };

    public bool KeepApart(Room room, string userId, string otherId) => encounters.HaveMetInVain(userId, otherId)
        || (IsCompetition(room) && (encounters.KnowEachOther(userId, otherId) || db.Any(
            $"""
            SELECT 1 FROM walkovers
            WHERE day = {clock.Now.Date} AND ((winner = {userId} AND loser = {otherId}) OR (winner = {otherId} AND loser = {userId}))
            """)));

    public override void GameFinished(FinishedGame game)
    {
        if (!IsCompetition(game.Room) || game is not { IsDrawn: false, Winner.UserId: { } winner, Loser.UserId: { } loser }) return;
        db.Run($"DELETE FROM walkovers WHERE rowid IN (SELECT rowid FROM walkovers WHERE day < {clock.Now.Date} LIMIT {ForgottenAtOnce})");
        db.Run($"INSERT OR IGNORE INTO walkovers VALUES ({clock.Now.Date}, {winner}, {loser})");
    }

    public override void SpareGameFinished(FinishedGame game) => GameFinished(game);
}
