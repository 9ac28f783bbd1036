namespace BackgammonAI;

/// <summary>What a side may expect of a game. A won gammon is a win too, and a backgammon also a gammon.</summary>
public readonly record struct Chances(float Win, float WinGammon, float WinBackgammon, float LoseGammon, float LoseBackgammon)
{
    public const int Count = 5;

    /// <summary>The points won on average if nobody doubles.</summary>
    public float Equity => (2 * Win) - 1 + WinGammon + WinBackgammon - LoseGammon - LoseBackgammon;

    /// <summary>The same game as the other side sees it.</summary>
    public Chances Turned => new(1 - Win, LoseGammon, LoseBackgammon, WinGammon, WinBackgammon);

    /// <summary>Lest it prints what it turns into, and that itself, for ever.</summary>
    public override string ToString() =>
        $"wins {Win:P1}, gammons {WinGammon:P1}, backgammons {WinBackgammon:P1}; loses gammons {LoseGammon:P1}, backgammons {LoseBackgammon:P1}";

    /// <summary>What has become of a side that has borne off all its checkers.</summary>
    public static Chances OfWinnerOver(in Side loser)
    {
        var isGammon = loser.Checkers == Side.CheckersAtStart;
        return new(1, isGammon ? 1 : 0, isGammon && loser.Rearmost >= Side.FarHome ? 1 : 0, 0, 0);
    }
}
