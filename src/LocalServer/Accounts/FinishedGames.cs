using Board;
using DataGameServer;

namespace LocalServer;

/// <summary>What a profile tells of a player's games.</summary>
[StoredAs("PlayRecord")]
public sealed class PlayRecord
{
    public const int HistoryLength = 20;

    public int Wins { get; set; }

    public int Losses { get; set; }

    public int WinsInARow { get; set; }

    public int Gammons { get; set; }

    public int Backgammons { get; set; }

    /// <summary>True for a win; the newest first.</summary>
    public List<bool> History { get; set; } = [];

    /// <summary>How often each roll came, by first die × 10 + second.</summary>
    public Dictionary<int, int> Rolls { get; set; } = [];

    public void Count(bool hasWon, GameWinType type)
    {
        if (hasWon) Wins++;
        else Losses++;
        WinsInARow = hasWon ? WinsInARow + 1 : 0;
        if (hasWon && type == GameWinType.GAMMON) Gammons++;
        if (hasWon && type == GameWinType.BACKGAMMON) Backgammons++;
        History = [hasWon, .. History.Take(HistoryLength - 1)];
    }

    public void CountRoll(int first, int second, int times = 1)
    {
        int roll = DiceRollCompressor.CompressDiceRoll(first, second);
        Rolls[roll] = Rolls.GetValueOrDefault(roll) + times;
    }
}

/// <summary>Counts finished games. A table reports its game here after it has paid the coins, and before it tells the players of the end.</summary>
public sealed class FinishedGames(Levels levels, Shelf<PlayRecord> records, Accounts accounts, Features features) : Feature
{
    /// <summary>Gives the XP, counts the game for both profiles, and lets every feature count it too.</summary>
    public void Report(FinishedGame game)
    {
        foreach (var (userId, seat, hasWon) in game.Players)
        {
            seat.Earnings.XpEarnings = game.Room.Xp * XpFactor(game, hasWon);
            // A resident's level is how well it plays, and beginners need some who play like them.
            if (!accounts.Get(userId).IsResident) levels.GiveXp(userId, seat.Earnings.XpEarnings);
            records.Change(userId, record =>
            {
                record.Count(hasWon, game.WinType);
                foreach (var (first, second) in seat.Rolls) record.CountRoll(first, second);
            });
        }
        features.Tell(feature => feature.GameFinished(game));
    }

    private static int XpFactor(FinishedGame game, bool hasWon) => (hasWon, game.WinType) switch
    {
        (false, _) => game.Reason == GameWinReason.OPPONENT_RESIGN ? 0 : 1,
        (true, GameWinType.GAMMON) => 3,
        (true, GameWinType.BACKGAMMON) => 4,
        _ => 2,
    };
}
