using DataMainServer.HotBoard;
using DataMainServer.Matchmaking;
using Externals;

namespace Game;

/// <summary>The room that this device has chosen as the hot board.</summary>
/// <param name="BetId">Within its group.</param>
/// <param name="GroupId">Of the room.</param>
/// <param name="GameEventId">The guid of the occurrence.</param>
/// <param name="OfferEndTime">When the board ends, in UTC.</param>
[StoredAs("HotBoard")]
public sealed record HotBoardData(int BetId, int GroupId, string? GameEventId, DateTime OfferEndTime)
{
    public bool IsFor(RoomInfoBet? room) => room?.GroupId == GroupId && room.BetId == BetId;
}

/// <summary>Keeps the chosen room on the device.</summary>
public sealed class HotBoard
{
    public const string PREFS_KEY = "HotBoard_PK";

    /// <summary>A longer run of wins raises the rewards no further.</summary>
    public const int WinsToGetMaxRewards = 5;

    public HotBoardData? Data
    {
        get => StoredJson.Read<HotBoardData>(PREFS_KEY);
        set => StoredJson.Write(PREFS_KEY, value);
    }

    public int GetBattlePassPoints(int winCount) =>
        Math.Clamp(winCount, 0, WinsToGetMaxRewards) * FirebaseRemote.Int(FirebaseRemoteKeys.HotBoardSeasonPassPointsPerWin, 50);
}

/// <summary>The player's run of wins and everybody's statistics, as the server told them last.</summary>
public sealed class HotBoardRepStorage
{
    public HotBoardState? HotBoardState { get; private set; }

    public void Set(HotBoardState? state) => HotBoardState = state;

    public void Set(GetStatsRes answer) => Set(answer.HotBoardState);

    public void Set(ClaimWinRes? answer) => Set(answer?.HotBoardState ?? HotBoardState);
}
