using DataGameServer;
using Externals;

namespace Game;

/// <summary>Notices when the games against one opponent look as if one of the two handed his coins to the other.</summary>
public sealed class SuspiciousUserBehaviour(MatchHistory matchHistory)
{
    private const int X2_DOUBLING = 2, X4_DOUBLING = 4;

    private readonly int turnCountConsideredCheatingShort = Turns("TurnCountConsideredCheatingShort", 6);
    private readonly float
        timeConsideredCheatingSecsShort = Seconds("TimeConsideredCheatingSecsShort", 60),
        timeConsideredCheatingSecs = Seconds("TimeConsideredCheatingSecs", 120);

    public enum IsLosingOnPurposeRes
    {
        NotLosingOnPurpose,
        TooShortMatchTime,
        TooFewTurns,
        TooShortMatchTimeAndTooFewTurns,
        LosingWith2xAndNoBearOffs,
        LosingWith4xAndNoBearOffs,
    }

    /// <summary>What it finds, it also reports.</summary>
    public bool IsLosingOnPurpose(string? opponentUserId)
    {
        var reason = Judge(opponentUserId);
        if (reason == IsLosingOnPurposeRes.NotLosingOnPurpose) return false;
        LogUtil.Log($"Suspicious behaviour detected: {reason}");
        Analytics.Event(reason == IsLosingOnPurposeRes.TooShortMatchTimeAndTooFewTurns
            ? "SuspiciousBehaviourTooFewTurnsAndShortMatchTime"
            : $"SuspiciousBehaviour{reason}");
        return true;
    }

    /// <summary>Games among friends never count.</summary>
    public IsLosingOnPurposeRes Judge(string? opponentUserId)
    {
        var games = matchHistory.History.Where(game => game.OpponentUserId == opponentUserId && !game.WasFromInvite).ToList();
        return AreBrief(games.Take(3), needed: 2, timeConsideredCheatingSecsShort, turnCountConsideredCheatingShort)
            ?? AreBrief(games.Take(5), needed: 3, timeConsideredCheatingSecs, Turns("TurnCountConsideredCheating", 8))
            ?? (AreDoubledAndGivenUp(games.Take(4), needed: 3, X4_DOUBLING) ? IsLosingOnPurposeRes.LosingWith4xAndNoBearOffs
                : AreDoubledAndGivenUp(games.Take(5), needed: 5, X2_DOUBLING) ? IsLosingOnPurposeRes.LosingWith2xAndNoBearOffs
                : IsLosingOnPurposeRes.NotLosingOnPurpose);
    }

    private static IsLosingOnPurposeRes? AreBrief(IEnumerable<MatchHistory.MatchEntry> games, int needed, float seconds, int turns)
    {
        var brief = games.Where(game => game.GameDuration < seconds || game.TurnCount < turns).ToList();
        if (brief.Count < needed) return null;
        return brief.Count(game => game.GameDuration < seconds).CompareTo(brief.Count(game => game.TurnCount < turns)) switch
        {
            > 0 => IsLosingOnPurposeRes.TooShortMatchTime,
            < 0 => IsLosingOnPurposeRes.TooFewTurns,
            _ => IsLosingOnPurposeRes.TooShortMatchTimeAndTooFewTurns,
        };
    }

    private static bool AreDoubledAndGivenUp(IEnumerable<MatchHistory.MatchEntry> games, int needed, int doubling) =>
        games.Count(game => game.Doubling >= doubling) >= needed
        && games.All(static game => game.WinReason != GameWinReason.BEAROFF_ALL_CHECKERS);

    private static int Turns(string key, int usual) => Math.Clamp(FirebaseRemote.Int(key, usual), 0, 1000);

    private static float Seconds(string key, float usual) => Math.Clamp(FirebaseRemote.Float(key, usual), 10, 1000);
}
