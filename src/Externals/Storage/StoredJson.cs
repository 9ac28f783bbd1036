using System.Text.Json;
using WireRecords;

namespace Externals;

/// <summary>
/// Documents of this device, kept as JSON under a key each. Their type says with <see cref="StoredAsAttribute"/> what they are, and a
/// property that was renamed what it was called.
/// </summary>
public static class StoredJson
{
    /// <summary>For whoever writes or reads one by himself. A format of his own needs <see cref="StoredNames.WithStoredNames"/>.</summary>
    public static JsonSerializerOptions Format { get; } = new JsonSerializerOptions().WithStoredNames();

    /// <returns>Null also for what can't be read.</returns>
    public static T? Read<T>(string key) where T : class
    {
        try
        {
            return ZuvoPlayerPrefs.GetString(key) is { Length: > 0 } json ? JsonSerializer.Deserialize<T>(json, Format) : null;
        }
        catch (JsonException exception)
        {
            LogUtil.LogWarning($"What is stored as {key} can't be read: {exception.Message}");
            return null;
        }
    }

    public static void Write<T>(string key, T value) => ZuvoPlayerPrefs.SetString(key, JsonSerializer.Serialize(value, Format));
}
