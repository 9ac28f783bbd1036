using System.Diagnostics.CodeAnalysis;

namespace Externals;

/// <summary>Forgets everything when the process ends. A key holds one value of one type.</summary>
public sealed class PlayerPrefsInMemory : IPlayerPrefs
{
    private readonly Dictionary<string, float> keyFloats = [];
    private readonly Dictionary<string, int> keyInts = [];
    private readonly Dictionary<string, string> keyStrings = [];

    public void DeleteAll()
    {
        keyFloats.Clear();
        keyInts.Clear();
        keyStrings.Clear();
    }

    public void DeleteKey(string key)
    {
        keyFloats.Remove(key);
        keyInts.Remove(key);
        keyStrings.Remove(key);
    }

    public float GetFloat(string key, float defaultValue) => keyFloats.GetValueOrDefault(key, defaultValue);

    public int GetInt(string key, int defaultValue) => keyInts.GetValueOrDefault(key, defaultValue);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public string? GetString(string key, string? defaultValue) => keyStrings.TryGetValue(key, out var value) ? value : defaultValue;

    public bool HasKey(string key) => keyFloats.ContainsKey(key) || keyInts.ContainsKey(key) || keyStrings.ContainsKey(key);

    public void Save() { }

    public void SetFloat(string key, float value)
    {
        DeleteKey(key);
        keyFloats[key] = value;
    }

    public void SetInt(string key, int value)
    {
        DeleteKey(key);
        keyInts[key] = value;
    }

    public void SetString(string key, string value)
    {
        DeleteKey(key);
        keyStrings[key] = value;
    }
}
