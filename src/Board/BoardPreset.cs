namespace Board;

/// <summary>Where the checkers stand when a game begins.</summary>
public sealed record BoardPreset
{
    /// <summary>An ordinary game's.</summary>
    public static BoardPreset StartingPosition { get; } = Symmetric([new(23, 2), new(12, 5), new(7, 3), new(5, 5)]);

    public IReadOnlyList<SetupElement> WhiteBoardCheckers { get; init; } = [];
    public IReadOnlyList<SetupElement> BlackBoardCheckers { get; init; } = [];
    public int WhiteHomeCheckers { get; init; }
    public int WhiteBarCheckers { get; init; }
    public int BlackHomeCheckers { get; init; }
    public int BlackBarCheckers { get; init; }

    public static BoardPreset Symmetric(SetupElement[] checkers) => new() { WhiteBoardCheckers = checkers, BlackBoardCheckers = checkers };
}

/// <summary>Checkers on a point, which is numbered as their own side sees it: its home board is 0 to 5, it comes from 23.</summary>
public readonly record struct SetupElement(int Point, int Count);
