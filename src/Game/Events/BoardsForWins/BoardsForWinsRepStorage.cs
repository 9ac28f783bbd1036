using DataMainServer.BoardsForWins;
using Engine;
using Externals;

namespace Game;

/// <summary>How many wins the player has in each room, on his way to the boards of their groups.</summary>
public sealed class BoardsForWinsRepStorage(MainServerConnection mainServer) : IInitializable
{
    /// <summary>Tells the group, the progress before and that after, while <see cref="Data"/> is still the one before.</summary>
    public event Action<int, BoardsForWinsProgress?, BoardsForWinsProgress?>? OnProgressMade;

    public event Action<BoardsForWinsProgress?>? OnAuthDataSet;

    public BoardsForWinsProgress? Data { get; private set; }

    public void Initialize() => mainServer.BoardsForWinsService.OnProgressMade += made =>
    {
        ZuvoRun.TryRun(nameof(BoardsForWinsRepStorage), () => OnProgressMade?.Invoke(made.GroupId, Data, made.BoardsForWinsProgress));
        Data = made.BoardsForWinsProgress;
    };

    public void Set(BoardsForWinsProgress? data)
    {
        Data = data;
        ZuvoRun.TryRun(nameof(BoardsForWinsRepStorage), () => OnAuthDataSet?.Invoke(data));
    }
}

public static class BoardProgress
{
    public static ProgressInGroup? Of(this BoardsForWinsProgress? progress, int groupId) =>
        progress?.ProgressInGroupByGroupId?.GetValueOrDefault(groupId);

    /// <summary>A room that isn't there asks for nothing.</summary>
    public static bool IsComplete(this ProgressInRoom? room) => room is null || room.WinsPlayerHasNow >= room.RequiredWins;

    public static bool IsComplete(this ProgressInGroup group) =>
        group.ProgressInArena.IsComplete() && (group.ProgressInRoomByBetId ?? []).Values.All(IsComplete);
}
