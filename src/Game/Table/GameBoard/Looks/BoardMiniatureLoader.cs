using Engine;
using Externals;

namespace Game;

/// <summary>The small picture of a board, as a <see cref="TableGraphic"/> shows it. It is painted aside when it is first seen.</summary>
public readonly record struct BoardMiniature(BoardSkin Skin, bool IsDesaturated);

/// <summary>Finds the miniatures by the ids that rooms and the server give their boards.</summary>
public sealed class BoardMiniatureLoader(BoardResourceMap boardResourceMap)
{
    public const string DEFAULT_BOARD_NAME = BoardResourceMap.DEFAULT_BOARD_ID;

    public static string GetSpriteName(string? boardName, bool desaturated) =>
        $"tournament_miniatures_{boardName}{(desaturated ? "_desaturated" : "")}";

    /// <summary>The usual board stands in for one that this version doesn't know.</summary>
    public BoardMiniature Get(string? boardName, bool desaturated = false)
    {
        var skin = Find(boardName);
        if (skin is null) LogUtil.LogWarning("Board miniature was not found: " + GetSpriteName(boardName, desaturated));
        return new(skin ?? Find(DEFAULT_BOARD_NAME)!, desaturated);
    }

    private BoardSkin? Find(string? boardName) =>
        Resources.TryLoad<BoardViewPreset>(boardResourceMap.GetById(boardName ?? ""), out var board) ? board.GetMaterial() : null;
}
