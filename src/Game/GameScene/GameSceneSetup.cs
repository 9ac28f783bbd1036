namespace Game;

/// <summary>The board and the checkers chosen for the next table.</summary>
public sealed class GameSceneSetup
{
    /// <summary>Of the board that the table was launched with, whatever was put on it since.</summary>
    public string? OriginalBoardResourcePath { get; set; }
}
