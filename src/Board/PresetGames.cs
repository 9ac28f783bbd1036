namespace Board;

/// <summary>Set-ups for trying out how games end. The player is black.</summary>
public static class PresetGames
{
    private static readonly SetupElement[] lastFive = [new(2, 1), new(1, 2), new(0, 2)];
    private static readonly SetupElement[] stillOnTheWay = [new(17, 3), new(12, 5), new(7, 3), new(6, 4)];

    public static BoardPreset BearOffBoth { get; } = new()
    {
        WhiteBoardCheckers = lastFive, WhiteHomeCheckers = 10,
        BlackBoardCheckers = lastFive, BlackHomeCheckers = 10,
    };

    public static BoardPreset BearOffOpponent { get; } = new()
    {
        WhiteBoardCheckers = lastFive, WhiteHomeCheckers = 10,
        BlackBoardCheckers = stillOnTheWay,
    };

    public static BoardPreset BearOffPlayer { get; } = new()
    {
        WhiteBoardCheckers = stillOnTheWay,
        BlackBoardCheckers = lastFive, BlackHomeCheckers = 10,
    };

    /// <summary>Three checkers a side, on the three points farthest from home.</summary>
    public static BoardPreset Hypergammon { get; } = BoardPreset.Symmetric([new(23, 1), new(22, 1), new(21, 1)]);
}
