using Engine;
using Externals;

namespace Game;

/// <summary>The board and the checkers chosen for the next table.</summary>
public sealed class GameSceneSetup
{
    private const string DefaultBoard = BoardResourceMap.DEFAULT_BOARD_RESOURCE, DefaultChecker = "Views/Checkers/DefaultChecker";

    [Inject] private readonly Container container = null!;
    private BoardViewPreset? board;
    private CheckerViewPreset? checker;

    /// <summary>Of the board that the table was launched with, whatever was put on it since.</summary>
    public string? OriginalBoardResourcePath { get; set; }

    /// <summary>Never none: without a choice it is the first of all boards.</summary>
    public BoardViewPreset Board
    {
        get => board ??= LoadBoard(DefaultBoard) ?? throw new InvalidOperationException($"The game has lost its board \"{DefaultBoard}\".");
        set => board = value;
    }

    public CheckerViewPreset Checker
    {
        get => checker ??= Resources.Load<CheckerViewPreset>(DefaultChecker)
            ?? throw new InvalidOperationException($"The game has lost its checkers \"{DefaultChecker}\".");
        set => checker = value;
    }

    /// <summary>Null when there is no such board; the table then gets the usual one.</summary>
    public BoardViewPreset? SetBoardByResourcePath(string path, bool resetOriginalBoardResourcePath)
    {
        if (resetOriginalBoardResourcePath || OriginalBoardResourcePath is null) OriginalBoardResourcePath = path;
        board = LoadBoard(path);
        if (board is null)
        {
            LogUtil.LogWarning($"BoardViewPreset was not found in: {path}");
            return null;
        }
        LogUtil.Log($"BOARDTEST SetBoardByResourcePath path={path}, resetOriginalBoardResourcePath={resetOriginalBoardResourcePath}, _board.name={board.Name}");
        return board;
    }

    public void Reset() => (board, checker) = (null, null);

    private BoardViewPreset? LoadBoard(string path)
    {
        if (!Resources.TryLoad<BoardViewPreset>(path, out var look)) return null;
        container.Inject(look);
        // Painted by the time the table is shown.
        if (look.GetMaterial() is { } material) BoardPictures.Of(material, BoardPictures.FinenessOn(container.Resolve<World>().Display)).Prepare();
        return look;
    }
}
