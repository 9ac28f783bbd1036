/*
 * Joins what several sources know of a group: the map gives the path of its board's texture, the
 * list the board with that path, and the storage the progress. TryGetAllData returns them together
 * or not at all, and logs an error for a missing board or progress.
 */
using System.Diagnostics.CodeAnalysis;
using DataMainServer.BoardsForWins;
using Engine;
using Externals;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game;

/// <summary>Gathers all that is known of one group's board.</summary>
public sealed class BoardsForWinsHelper(
    BoardsForWinsRepStorage storage, BoardResourceMap boardResourceMap, [Inject(BoardsCollectablesId)] ICollectableList boardList,
    [Inject(BoardsCollectablesId)] ICollectableManager boards)
{
    /// <summary>
    /// Reads the storage's current data; without any, or without this group, it logs and returns
    /// false.
    /// </summary>
    public bool TryGetProgressData(int groupId, [NotNullWhen(true)] out ProgressInGroup? data)
    {
        data = storage.Data.Of(groupId);
        if (data is null) LogUtil.LogError($"Server rep didnt have progress for group {groupId}");
        return data is not null;
    }

    public bool TryGetAllData(int groupId, [NotNullWhen(true)] out Data? data)
    {
        data = null;
        string path = boardResourceMap.GetByGroupId(groupId);
        // The path is the only link between group and board, so the map and the list must spell it
        // alike.
        var board = boardList.GetAllItems().OfType<SelectableBoard>().FirstOrDefault(one => one.BoardTexturePathInResources == path);
        if (board is null) LogUtil.LogError("Board not found");
        else if (TryGetProgressData(groupId, out var progress))
            data = new Data(groupId, path, board, boards.IsUnlocked(board.Id), progress);
        return data is not null;
    }

    public sealed record Data(
        int GroupId, string BoardResourcePath, SelectableBoard SelectableBoard, bool AlreadyClaimedBoard, ProgressInGroup ProgressInGroup);
}
