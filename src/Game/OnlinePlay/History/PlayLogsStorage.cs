using System.Text.Json;
using System.Text.Json.Serialization;
using DataMainServer;
using Externals;
using WireRecords;

namespace Game;

/// <summary>The people whom the player met last at a table.</summary>
public sealed class PlayLogsStorage
{
    public const string PLAY_LOGS_KEY = "PLAY_LOGS_KEY";

    private const int LOGS_CAPACITY = 10;

    /// <summary>A record's fields say which of its members are there, also those of the club within it.</summary>
    private static readonly JsonSerializerOptions Format = new JsonSerializerOptions { IncludeFields = true }.WithStoredNames();

    /// <summary>The time stamp counts ticks of local time.</summary>
    [StoredAs("PlayLog")]
    public sealed record StoreModel(
        [property: JsonPropertyName("userRep")] UserRep UserRep, [property: JsonPropertyName("timeStamp")] long TimeStamp);

    /// <summary>Who is there already keeps his place and his time.</summary>
    public void StorePlayLog(UserRep userRep)
    {
        var logs = GetPlayLogs();
        if (logs.Exists(log => log.UserRep.UserId == userRep.UserId)) return;
        Keep([.. logs, new StoreModel(userRep, TimeGetter.UtcNow.ToLocalTime().Ticks)]);
    }

    public void Forget(string userId) => Keep(GetPlayLogs().Where(log => log.UserRep.UserId != userId));

    /// <summary>The oldest first; none when the stored text is damaged.</summary>
    public List<StoreModel> GetPlayLogs()
    {
        try
        {
            var logs = JsonSerializer.Deserialize<List<StoreModel?>>(ZuvoPlayerPrefs.GetString(PLAY_LOGS_KEY, "[]"), Format) ?? [];
            return [.. logs.OfType<StoreModel>().Where(static log => log.UserRep is not null)];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private static void Keep(IEnumerable<StoreModel> logs) =>
        ZuvoPlayerPrefs.SetString(PLAY_LOGS_KEY, JsonSerializer.Serialize(logs.TakeLast(LOGS_CAPACITY), Format));
}
