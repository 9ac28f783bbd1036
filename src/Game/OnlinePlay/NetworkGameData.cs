using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using DataMainServer;
using DataMainServer.Matchmaking;
using WireRecords;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The one online game that the player plays or watches.</summary>
public sealed class NetworkGameData
{
    private static readonly JsonSerializerOptions Format = new JsonSerializerOptions
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    }.WithStoredNames();

    private GameJoinData? startData;
    private GameSpectateData? spectateData;
    private Dictionary<int, UserRep?>? seatUserReps;

    /// <summary>The members of the stored text, in their order. Records are kept in the form in which they are sent.</summary>
    [StoredAs("SavedGame")]
    private sealed record Stored(
        MatchData? MatchData, int OpponentUserSeatId, byte[]? GameJoinDataJson, byte[]? GameSpectateDataJson, Dictionary<int, byte[]?>? SeatUserRepsJson);

    public MatchData? MatchData { get; set; }

    public int OpponentUserSeatId { get; set; }

    /// <summary>False while the two come to the table. Not stored: when the program was closed meanwhile, nobody knows.</summary>
    public bool HasBegun { get; set; } = true;

    /// <summary>For who plays; then there is nothing to watch.</summary>
    public GameJoinData? GameJoinData
    {
        get => startData;
        set
        {
            startData = value;
            if (value is not null) spectateData = null;
        }
    }

    /// <summary>For who watches; then there is nothing to play.</summary>
    public GameSpectateData? GameSpectateData
    {
        get => spectateData;
        set
        {
            spectateData = value;
            if (value is not null) startData = null;
        }
    }

    public Dictionary<int, UserRep?> SeatUserReps => seatUserReps ??= [];

    /// <summary>Only of who plays.</summary>
    public int MySeatId => startData?.SeatId ?? throw new InvalidOperationException("Who watches has no seat.");

    public UserRep? OpponentUserRep => SeatUserReps.GetValueOrDefault(OpponentUserSeatId);

    /// <summary>Somebody without a name, when nobody is known on that seat.</summary>
    public UserRep UserAt(int seatId) => SeatUserReps.GetValueOrDefault(seatId) ?? new();

    public static NetworkGameData FromJson(string json)
    {
        var stored = JsonSerializer.Deserialize<Stored>(json, Format) ?? throw new JsonException("There is no game in the text.");
        return new NetworkGameData
        {
            MatchData = stored.MatchData,
            OpponentUserSeatId = stored.OpponentUserSeatId,
            startData = Read<GameJoinData>(stored.GameJoinDataJson),
            spectateData = Read<GameSpectateData>(stored.GameSpectateDataJson),
            seatUserReps = stored.SeatUserRepsJson?.ToDictionary(static seat => seat.Key, static seat => Read<UserRep>(seat.Value)),
        };
    }

    public string ToJson() => JsonSerializer.Serialize(new Stored(
        MatchData, OpponentUserSeatId, Write(startData), Write(spectateData),
        seatUserReps?.ToDictionary(static seat => seat.Key, static seat => Write(seat.Value))), Format);

    private static byte[]? Write(WireRecords.TBase? record) => record is null ? null : NetworkUtil.SerializeThrift(record);

    private static T? Read<T>(byte[]? record) where T : class, WireRecords.TBase, new() => record is null ? null : NetworkUtil.DeserializeThrift<T>(record);
}
