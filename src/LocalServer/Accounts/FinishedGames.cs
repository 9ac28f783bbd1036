using Board;
using DataGameServer;

namespace LocalServer;

/// <summary>What a profile tells of a player's games.</summary>
[StoredAs("PlayRecord")]
public sealed class PlayRecord
{
    public const int HistoryLength = 20;

    /// <summary>Nobody plays so many to spoil one, or to fill a disk.</summary>
    private const int GamesOfRegular = 10;

    public int Wins { get; set; }

    public int Losses { get; set; }

    /// <summary>Those that took a while, and in which he played; null while only earlier builds have counted.</summary>
    public int? LongGames { get; set; }

    /// <summary>These open rooms, but make him no better in contests: he hasn't played for them, or not in a room of his own level.</summary>
    public int XpApart { get; set; }

    public int WinsInARow { get; set; }

    public int Gammons { get; set; }

    public int Backgammons { get; set; }

    /// <summary>True for a win; the newest first.</summary>
    public List<bool> History { get; set; } = [];

    /// <summary>How often each roll came, by first die × 10 + second.</summary>
    public Dictionary<int, int> Rolls { get; set; } = [];

    /// <summary>He is no account that was made for a trick.</summary>
    public bool IsOfRegular() => GamesTowardsRegular() >= GamesOfRegular;

    public bool IsOneGameShort() => GamesTowardsRegular() == GamesOfRegular - 1;

    public void Count(bool hasWon, GameWinType type, bool isLong = false)
    {
        LongGames = GamesTowardsRegular() + (isLong ? 1 : 0);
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

    private int GamesTowardsRegular() => LongGames ?? Wins + Losses;
}

/// <summary>Where a table hands in its game, once it has paid the coins and before it tells the end.</summary>
public sealed class FinishedGames(
    Levels levels, Encounters encounters, Shelf<PlayRecord> records, Accounts accounts, Places places, Quotas quotas, Features features,
    ServerClock clock) : Feature
{
    private const int FewestRollsOfLong = 3;

    /// <summary>
    /// In contests the XP of their games count a tenth. Who had a script make three slow turns in each of a hundred, and then gave up, once led the town
    /// after a week; a class that plays among itself all day should come into its rankings, too.
    /// </summary>
    private const int PartOfAcquainted = 10;

    /// <summary>To give up against the computer takes a second.</summary>
    private static readonly TimeSpan LeastOfLong = TimeSpan.FromMinutes(1);

    /// <summary>Gives the XP, counts the game for both profiles, and lets every feature count it too.</summary>
    public void Report(FinishedGame game)
    {
        foreach (var (userId, seat, hasWon) in game.Players)
            seat.MeetsTooOften = (hasWon ? game.Loser : game.Winner).UserId is { } other && encounters.MeetTooOften(userId, other);
        game.AreAcquainted = game.Seats.All(encounters.IsPerson) && encounters.KnowEachOther(game.Winner.UserId!, game.Loser.UserId!);
        if (!encounters.Count(game))
        {
            features.Tell(feature => feature.SpareGameFinished(game));
            return;
        }
        foreach (var (userId, seat, hasWon) in game.Players)
        {
            int factor = IsForShow(game) ? 0 : XpFactor(game, hasWon);
            int inContests = encounters.WasNone(game) ? 0 : factor * encounters.RoomInContests(accounts.Get(userId), game.Room).Xp;
            if (game.AreAcquainted) inContests /= PartOfAcquainted;
            seat.Earnings.XpEarnings = factor * game.Room.Xp;
            // A resident's level is how well it plays, and beginners need some who play like them.
            if (encounters.IsPerson(seat)) levels.GiveXp(userId, seat.Earnings.XpEarnings);
            records.Change(userId, record =>
            {
                if (encounters.IsPerson(seat)) record.XpApart += seat.Earnings.XpEarnings - inContests;
                bool isLong = clock.Now - game.StartedAt >= LeastOfLong && seat.Rolls.Count >= FewestRollsOfLong;
                record.Count(hasWon, game.WinType, isLong && (!record.IsOneGameShort() || MayBecomeRegular(userId)));
                foreach (var (first, second) in seat.Rolls) record.CountRoll(first, second);
            });
        }
        features.Tell(feature => feature.GameFinished(game));
    }

    /// <summary>Two have arranged it, at any stake, and hardly played. Whoever has the patience to wait could reach any level so in an evening.</summary>
    private bool IsForShow(FinishedGame game) => !game.IsMatched && encounters.WasNone(game);

    /// <summary>A program plays with hundreds of accounts at once, and may have waited for that. But they keep nobody from it who stays.</summary>
    private bool MayBecomeRegular(string userId)
    {
        var age = clock.Now - accounts.Get(userId).CreatedAt;
        if (places.Of(userId) is not { } place || age > TimeSpan.FromDays(30)) return true;
        var part = age > TimeSpan.FromDays(7) ? Scarce.LateRegular : Scarce.NewRegular;
        if (quotas.AreUsedUp(part, place)) return false;
        quotas.Use(part, place);
        return true;
    }

    private static int XpFactor(FinishedGame game, bool hasWon) => (hasWon, game.WinType) switch
    {
        (false, _) => game.Reason == GameWinReason.OPPONENT_RESIGN ? 0 : 1,
        (true, GameWinType.GAMMON) => 3,
        (true, GameWinType.BACKGAMMON) => 4,
        _ => 2,
    };
}
