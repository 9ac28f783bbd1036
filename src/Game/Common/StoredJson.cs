using System.Text.Json;
using Externals;

namespace Game;

/// <summary>Small records that stay on the device.</summary>
internal static class StoredJson
{
    /// <returns>Null also for what can't be read.</returns>
    public static T? Read<T>(string key) where T : class
    {
        try
        {
            return ZuvoPlayerPrefs.GetString(key) is { Length: > 0 } json ? JsonSerializer.Deserialize<T>(json) : null;
        }
        catch (JsonException exception)
        {
            LogUtil.LogWarning($"What is stored as {key} can't be read: {exception.Message}");
            return null;
        }
    }

    public static void Write<T>(string key, T value) => ZuvoPlayerPrefs.SetString(key, JsonSerializer.Serialize(value));
}
