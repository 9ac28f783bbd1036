/*
 * Keeps developers' overrides in two layers: a static dictionary that lasts for the run, and
 * entries in ZuvoPlayerPrefs that outlive it. FirebaseRemote asks the provider of the second
 * class, which looks in the stored layer first and then in the dictionary. It must call
 * HasOverrideForKey before GetValue. The dictionaries have no lock, and even a read may add to
 * prefsKeys, so calls must not overlap on different threads.
 */
using System.Diagnostics.CodeAnalysis;

namespace Externals;

/// <summary>Values that win over the remote ones.</summary>
public interface IOverrideProvider
{
    bool HasOverrideForKey(string key);

    /// <summary>
    /// Call it only after HasOverrideForKey said yes: for a key without an override the lookup in
    /// the dictionary throws.
    /// </summary>
    string GetValue(string key);
}

/// <summary>Overrides of this run.</summary>
public static class FirebaseRemoteConfigOverrideStorage
{
    private static readonly Dictionary<string, string> values = [];

    /// <summary>
    /// A live view and not a copy: adding an override while going through it makes the enumeration
    /// throw.
    /// </summary>
    public static IEnumerable<KeyValuePair<string, string>> CurrentOverrides => values;

    /// <summary>Sets an override; null removes it.</summary>
    public static void SetOverride(string key, string? value)
    {
        if (value == null) values.Remove(key);
        else values[key] = value;
    }

    public static void ClearOverride(string key) => values.Remove(key);

    public static void ClearAllOverrides() => values.Clear();

    public static IOverrideProvider CreateOverrideProvider() => new Provider();

    private sealed class Provider : IOverrideProvider
    {
        public bool HasOverrideForKey(string key) => values.Count > 0 && values.ContainsKey(key);

        public string GetValue(string key) => values[key];
    }
}

/// <summary>Overrides of developers: of this run, or stored until they are cleared. The stored ones win.</summary>
public static class FirebaseRemoteConfigOverrideWithPermanenceSupport
{
    private static readonly IOverrideProvider internalCacheProvider = FirebaseRemoteConfigOverrideStorage.CreateOverrideProvider();

    // Every read of a remote value asks for its override first, which must not build a text each time.
    private static readonly Dictionary<string, string> prefsKeys = [];

    /// <summary>
    /// When the result is false, isPermanent is false too; when it is true, isPermanent tells which
    /// layer GetValue will answer from.
    /// </summary>
    public static bool HasOverrideForKey(string key, out bool isPermanent)
    {
        isPermanent = TryGetPermanent(key, out _);
        return isPermanent || internalCacheProvider.HasOverrideForKey(key);
    }

    public static string GetValue(string key) => TryGetPermanent(key, out var value) ? value : internalCacheProvider.GetValue(key);

    public static void SetMemoryOverride(string key, string? value) => FirebaseRemoteConfigOverrideStorage.SetOverride(key, value);

    public static void ClearMemoryOverride(string key) => FirebaseRemoteConfigOverrideStorage.ClearOverride(key);

    /// <summary>Reaches the disk with the next <see cref="ZuvoPlayerPrefs.Save"/>.</summary>
    public static void SetPermanentOverride(string key, string value) => ZuvoPlayerPrefs.SetString(GetPrefsKey(key), value);

    /// <summary>
    /// An override of this run for the same key, hidden until now, takes effect again.
    /// </summary>
    public static void ClearPermanentOverride(string key) => ZuvoPlayerPrefs.DeleteKey(GetPrefsKey(key));

    /// <summary>
    /// Builds the text at the first request and returns what it assigns: "StoreVersion" gives
    /// "FirebaseOverride_StoreVersion", and later calls get that same string.
    /// </summary>
    public static string GetPrefsKey(string key) =>
        prefsKeys.TryGetValue(key, out var prefsKey) ? prefsKey : prefsKeys[key] = "FirebaseOverride_" + key;

    public static IOverrideProvider CreateOverrideProvider() => new Provider();

    private static bool TryGetPermanent(string key, [NotNullWhen(true)] out string? value)
    {
        var prefsKey = GetPrefsKey(key);
        // A stored entry that reads as null counts as no override, so the lookup goes on to this
        // run's layer.
        value = ZuvoPlayerPrefs.HasKey(prefsKey) ? ZuvoPlayerPrefs.GetString(prefsKey, null) : null;
        return value != null;
    }

    private sealed class Provider : IOverrideProvider
    {
        public bool HasOverrideForKey(string key) => FirebaseRemoteConfigOverrideWithPermanenceSupport.HasOverrideForKey(key, out _);

        public string GetValue(string key) => FirebaseRemoteConfigOverrideWithPermanenceSupport.GetValue(key);
    }
}
