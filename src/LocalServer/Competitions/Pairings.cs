namespace LocalServer;

/// <summary>In arena and tournament two people meet once a day at most: a cup takes wins against several.</summary>
[StoredAs("Walkovers")]
public sealed class Pairings(Database db, ServerClock clock) : Feature
{
    public override string[] Schema =>
    [
        """
        CREATE TABLE walkovers (
            day INTEGER NOT NULL, winner TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            loser TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, PRIMARY KEY (day, winner, loser))
        """,
    ];

    public bool MayMeet(Room room, string userId, string otherId) => !IsCompetition(room) || !db.Any(
        $"""
        SELECT 1 FROM walkovers
        WHERE day = {clock.Now.Date} AND ((winner = {userId} AND loser = {otherId}) OR (winner = {otherId} AND loser = {userId}))
        """);

    public override void GameFinished(FinishedGame game)
    {
        if (!IsCompetition(game.Room) || game is not { IsDrawn: false, Winner.UserId: { } winner, Loser.UserId: { } loser }) return;
        db.Run($"DELETE FROM walkovers WHERE day < {clock.Now.Date}");
        db.Run($"INSERT OR IGNORE INTO walkovers VALUES ({clock.Now.Date}, {winner}, {loser})");
    }

    internal static bool IsCompetition(Room room) => room.Kind is RoomKind.Arena or RoomKind.Tournament;
}
