using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Externals;

/// <summary>The engine's store as it is.</summary>
public sealed class PlayerPrefsEngine : IPlayerPrefs
{
    public void DeleteAll() => PreferenceStore.Own.DeleteAll();

    public void DeleteKey(string key) => PreferenceStore.Own.DeleteKey(key);

    public float GetFloat(string key, float defaultValue) => PreferenceStore.Own.GetFloat(key, defaultValue);

    public int GetInt(string key, int defaultValue) => PreferenceStore.Own.GetInt(key, defaultValue);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public string? GetString(string key, string? defaultValue) => PreferenceStore.Own.GetString(key, defaultValue);

    public bool HasKey(string key) => PreferenceStore.Own.HasKey(key);

    public void Save() => PreferenceStore.Own.SaveSoon();

    public void SetFloat(string key, float value) => PreferenceStore.Own.SetFloat(key, value);

    public void SetInt(string key, int value) => PreferenceStore.Own.SetInt(key, value);

    public void SetString(string key, string value) => PreferenceStore.Own.SetString(key, value);
}
