using System.Diagnostics.CodeAnalysis;

namespace Externals;

/// <summary>Keeps small values under their keys. What is missing reads as 0, as the empty text, or as the default that is given.</summary>
public interface IPlayerPrefs
{
    void DeleteAll();

    void DeleteKey(string key);

    float GetFloat(string key, float defaultValue);

    float GetFloat(string key) => GetFloat(key, 0);

    int GetInt(string key, int defaultValue);

    int GetInt(string key) => GetInt(key, 0);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    string? GetString(string key, string? defaultValue);

    string GetString(string key) => GetString(key, "");

    bool HasKey(string key);

    void Save();

    void SetFloat(string key, float value);

    void SetInt(string key, int value);

    void SetString(string key, string value);
}
