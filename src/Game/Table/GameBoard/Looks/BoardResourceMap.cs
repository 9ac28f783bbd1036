using Externals;

namespace Game;

/// <summary>Which board a room plays on.</summary>
public sealed class BoardResourceMap(RoomInfosRepresentation roomInfos, TournamentRepresentation tournamentRepresentation)
{
    public const string
        DEFAULT_BOARD_ID = "BoardA",
        DEFAULT_BOARD_RESOURCE = "Views/Boards/BoardA",
        BOARD_HYPERGAMMON = "Views/Boards/BoardHypergammon",
        BOARD_BLITZ = "Views/Boards/BoardBlitz";

    /// <summary>By the room's group.</summary>
    private static readonly Dictionary<int, string>
        BetRoomMap = new() { [0] = "BoardA", [1] = "BoardB", [2] = "BoardC", [3] = "BoardF", [4] = "BoardH", [100] = "BoardView_102" },
        ArenaMap = new() { [0] = "BoardA", [1] = "BoardB", [2] = "BoardC", [3] = "BoardF", [4] = "BoardH" };

    public string GetById(string boardId) => $"Views/Boards/{boardId}";

    public string GetBetRoomBoardId(int groupId) => Find(BetRoomMap, groupId);

    public string GetArenaBoardId(int groupId) => Find(ArenaMap, groupId);

    public string GetByGroupId(int groupId) => GetById(GetBetRoomBoardId(groupId));

    /// <summary>The board of the match's room, unless the match has one of its own.</summary>
    public string GetByMatch(MatchData match) =>
        string.IsNullOrEmpty(match.OverrideBoardId) ? GetByRoomId(match.RoomId ?? "") : GetById(match.OverrideBoardId);

    /// <summary>Rooms with rules of their own have boards of their own, whatever their group.</summary>
    public string GetByRoomId(string roomId) =>
        roomId.Contains("blitz", StringComparison.InvariantCultureIgnoreCase) ? BOARD_BLITZ
        : roomId.Contains("hypergammon", StringComparison.InvariantCultureIgnoreCase) ? BOARD_HYPERGAMMON
        : roomInfos.FindBetRoomInfo(roomId) is null && roomInfos.FindVipRoomInfo(roomId) is { } vip ? GetByGroupId(vip.GroupId)
        : GetById(GetBoardIdByRoomId(roomId));

    /// <summary>Of bet rooms, arenas and the ranks of the tournament; all other rooms count as playing on the usual board.</summary>
    public string GetBoardIdByRoomId(string roomId)
    {
        if (roomInfos.FindBetRoomInfo(roomId) is { } room) return GetBetRoomBoardId(room.GroupId);
        if (roomInfos.FindArenaInfo(roomId) is { } arena) return GetArenaBoardId(arena.GroupId);
        if (roomInfos.FindTournamentRankInfo(roomId) is { } rank && tournamentRepresentation.GetBoardId(rank.RankNo) is { Length: > 0 } board) return board;
        return DEFAULT_BOARD_ID;
    }

    /// <summary>The first group whose bet rooms play on this board, or -1.</summary>
    public int GetGroupId(string boardId)
    {
        foreach (var (group, board) in BetRoomMap)
        {
            if (board == boardId) return group;
        }
        LogUtil.LogError($"Didnt find groupid for boardResPath {boardId}");
        return -1;
    }

    private static string Find(Dictionary<int, string> map, int groupId)
    {
        if (map.TryGetValue(groupId, out string? board)) return board;
        LogUtil.LogWarning($"Mapping doesn't contain key: {groupId}. Returned default id.");
        return DEFAULT_BOARD_ID;
    }
}
