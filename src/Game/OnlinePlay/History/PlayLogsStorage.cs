using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using DataMainServer;
using Externals;

namespace Game;

/// <summary>The people whom the player met last at a table.</summary>
public sealed class PlayLogsStorage
{
    private const string PLAY_LOGS_KEY = "PLAY_LOGS_KEY", Presence = "__isset";
    private const int LOGS_CAPACITY = 10;

    private static readonly string[] UserFields =
        ["UserId", "Name", "PictureURL", "AvatarData", "Coins", "Level", "CountryCode", "ActiveDiceId", "BasicClubInfo", "AvatarFrameId"];

    /// <summary>The time stamp counts ticks of local time.</summary>
    public sealed record StoreModel(
        [property: JsonPropertyName("userRep")] UserRep UserRep, [property: JsonPropertyName("timeStamp")] long TimeStamp);

    /// <summary>Who is there already keeps his place and his time.</summary>
    public void StorePlayLog(UserRep userRep)
    {
        var logs = GetPlayLogs();
        if (logs.Exists(log => log.UserRep.UserId == userRep.UserId)) return;
        logs.Add(new StoreModel(userRep, TimeGetter.UtcNow.ToLocalTime().Ticks));
        ZuvoPlayerPrefs.SetString(PLAY_LOGS_KEY, new JsonArray([.. logs.TakeLast(LOGS_CAPACITY).Select(Write)]).ToJsonString());
    }

    /// <summary>The oldest first; none when the stored text is damaged.</summary>
    public List<StoreModel> GetPlayLogs()
    {
        try
        {
            var logs = JsonSerializer.Deserialize<List<StoreModel?>>(ZuvoPlayerPrefs.GetString(PLAY_LOGS_KEY, "[]")) ?? [];
            return [.. logs.OfType<StoreModel>().Where(static log => log.UserRep is not null)];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private static JsonNode Write(StoreModel log)
    {
        var entry = JsonSerializer.SerializeToNode(log)!;
        var user = entry["userRep"]!;
        user[Presence] = new JsonObject(UserFields.Select(name => KeyValuePair.Create(name, (JsonNode?)(user[name] is not null))));
        return entry;
    }
}
