using System.Text.Json;
using Externals;

namespace Game;

/// <summary>A list that the device keeps under one key, as JSON.</summary>
internal static class StoredList
{
    /// <summary>Empty when there is none, or when it is damaged.</summary>
    public static List<T> Load<T>(string key) where T : class
    {
        string json = ZuvoPlayerPrefs.GetString(key);
        try
        {
            return json.Length == 0 ? [] : [.. (JsonSerializer.Deserialize<List<T?>>(json, StoredJson.Format) ?? []).OfType<T>()];
        }
        catch (JsonException exception)
        {
            LogUtil.LogWarning($"{key} can't be read, and begins anew: {exception.Message}");
            return [];
        }
    }

    /// <summary>At once: these lists must survive a crash in the middle of a purchase.</summary>
    public static void Save<T>(string key, List<T> list)
    {
        StoredJson.Write(key, list);
        ZuvoPlayerPrefs.Save();
    }
}
