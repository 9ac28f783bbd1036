using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Externals;

/// <summary>
/// The engine's store with a prefix before every key, which separates the data of two server environments on one device.
/// What was read or written once is answered from memory, without building the prefixed key again; a value that does not
/// change is not written again.
/// </summary>
public sealed class PlayerPrefsEngineCached(string? prefix = null) : IPlayerPrefs
{
    private readonly Dictionary<string, int> valuesInt = new(30);
    private readonly Dictionary<string, string> valuesString = new(30);
    private readonly Dictionary<string, float> valuesFloat = new(30);
    private readonly Dictionary<string, bool> hasKeys = new(100);

    /// <summary>Deletes everything in the engine's store, other prefixes included.</summary>
    public void DeleteAll()
    {
        PreferenceStore.Own.DeleteAll();
        FlushCache();
    }

    public void DeleteKey(string key)
    {
        valuesInt.Remove(key);
        valuesFloat.Remove(key);
        valuesString.Remove(key);
        hasKeys[key] = false;
        PreferenceStore.Own.DeleteKey(GetFinalKey(key));
    }

    public float GetFloat(string key, float defaultValue)
    {
        if (valuesFloat.TryGetValue(key, out var value)) return value;
        return HasKey(key) ? valuesFloat[key] = PreferenceStore.Own.GetFloat(GetFinalKey(key), defaultValue) : defaultValue;
    }

    public int GetInt(string key, int defaultValue)
    {
        if (valuesInt.TryGetValue(key, out var value)) return value;
        return HasKey(key) ? valuesInt[key] = PreferenceStore.Own.GetInt(GetFinalKey(key), defaultValue) : defaultValue;
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public string? GetString(string key, string? defaultValue)
    {
        if (valuesString.TryGetValue(key, out var value)) return value;
        if (!HasKey(key) || PreferenceStore.Own.GetString(GetFinalKey(key), defaultValue) is not { } stored) return defaultValue;
        return valuesString[key] = stored;
    }

    public bool HasKey(string key) =>
        hasKeys.TryGetValue(key, out var isKnown) ? isKnown : hasKeys[key] = PreferenceStore.Own.HasKey(GetFinalKey(key));

    public void Save() => PreferenceStore.Own.SaveSoon();

    public void SetFloat(string key, float value)
    {
        if (!valuesFloat.TryGetValue(key, out var known) || known != value) PreferenceStore.Own.SetFloat(GetFinalKey(key), value);
        valuesFloat[key] = value;
        hasKeys[key] = true;
    }

    public void SetInt(string key, int value)
    {
        if (!valuesInt.TryGetValue(key, out var known) || known != value) PreferenceStore.Own.SetInt(GetFinalKey(key), value);
        valuesInt[key] = value;
        hasKeys[key] = true;
    }

    public void SetString(string key, string value)
    {
        if (!valuesString.TryGetValue(key, out var known) || known != value) PreferenceStore.Own.SetString(GetFinalKey(key), value);
        valuesString[key] = value;
        hasKeys[key] = true;
    }

    public string GetFinalKey(string key) => prefix + key;

    public void FlushCache()
    {
        valuesInt.Clear();
        valuesString.Clear();
        valuesFloat.Clear();
        hasKeys.Clear();
    }
}
