using System.Text.Json.Serialization;
using DataMainServer.Arena;
using DataMainServer.Matchmaking;

namespace Game;

[StoredAs("ArenaStanding")]
public sealed class ArenaData : Standing
{
    public int LastMatchGroupId { get; set; }

    [JsonIgnore]
    public GetSelfArenaDataRes? SelfArenaData { get; set; }

    [JsonIgnore]
    public RoomInfoArena? RoomInfoArena { get; set; }

    /// <summary>The stored form of the record, as is the next.</summary>
    public byte[]? SelfArenaDataJson
    {
        get => Write(SelfArenaData);
        set => SelfArenaData = Read<GetSelfArenaDataRes>(value) ?? SelfArenaData;
    }

    public byte[]? RoomInfoArenaJson { get => Write(RoomInfoArena); set => RoomInfoArena = Read<RoomInfoArena>(value) ?? RoomInfoArena; }

    public static int GetStageNumber(int consecutiveWins) => consecutiveWins + 1;

    public void SetArenaData(GetSelfArenaDataRes selfArenaDataRes, RoomInfoArena roomInfoArena) =>
        (SelfArenaData, RoomInfoArena) = (selfArenaDataRes, roomInfoArena);

    public void SetLastMatchResult(bool didWin, int groupId) =>
        (HasLastMatchResult, LastMatchWon, LastMatchGroupId) = (true, didWin, groupId);

    public void ClearLastMatchResult() => HasLastMatchResult = LastMatchWon = false;
}

public sealed class ArenaDataProvider(UserRepStorage userRepresentation) : StandingProvider<ArenaData>(
    "ARENA_DATA_KEY_", userRepresentation)
{
    private HashSet<int> groupsWithRun = [];

    /// <summary>Its fee is paid, so the way to it stays open.</summary>
    public bool HasRunIn(int groupId) => groupsWithRun.Contains(groupId);

    public void SetRuns(UserArenaInfo? runs) => groupsWithRun = [.. (runs?.EnteredRooms ?? []).Select(static run => run.RoomGroupId)];

    public void NoteRun(int groupId, bool isOpen)
    {
        if (isOpen) groupsWithRun.Add(groupId);
        else groupsWithRun.Remove(groupId);
    }
}
