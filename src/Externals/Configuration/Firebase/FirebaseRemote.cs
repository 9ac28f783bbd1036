using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine;

namespace Externals;

/// <summary>
/// Reads the tunable values of the game, each with the default that the caller names. Overrides of developers win; until
/// the service is ready, the values of the previous run hold. Reading is cheap: read again instead of keeping a value.
/// </summary>
public static class FirebaseRemote
{
    private static readonly IOverrideProvider overrideProvider = FirebaseRemoteConfigOverrideWithPermanenceSupport.CreateOverrideProvider();
    private static readonly Dictionary<string, QueriedKey> queriedKeys = [];
    private static bool fetchedDataReady;

    /// <summary>Where the values come from.</summary>
    public static IRemoteConfigService Service { get; set; } = new LocalRemoteConfig();

    /// <summary>True for "true", "1" and "yes", false for any other text.</summary>
    public static bool Bool(string key, bool defaultValue) =>
        Read(key, defaultValue, static value => value ? "1" : "0", ParseBool);

    public static int Int(string key, int defaultValue) =>
        Read(key, defaultValue, ToText, static text => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture));

    public static long Long(string key, long defaultValue) =>
        Read(key, defaultValue, ToText, static text => long.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture));

    public static float Float(string key, float defaultValue) =>
        Read(key, defaultValue, ToText, static text => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture));

    public static double Double(string key, double defaultValue) =>
        Read(key, defaultValue, ToText, static text => double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture));

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? String(string key, string? defaultValue) => StringValue(key, defaultValue);

    /// <summary>Whole numbers separated by "|", "," or "/".</summary>
    /// <param name="requiredLength">A list of another length is refused, and the default holds.</param>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static List<int>? ListInt(string key, List<int>? defaultValue, int? requiredLength = null)
    {
        var text = StringValue(key, defaultValue == null ? null : string.Join('|', defaultValue.Select(ToText)));
        if (text == null) return defaultValue;
        try
        {
            var list = text.Split('|', ',', '/').Select(piece => int.Parse(piece.Trim(), CultureInfo.InvariantCulture)).ToList();
            if (requiredLength == null || list.Count == requiredLength) return list;
            EngineLog.Info($"Not correct length: {key} = {text}");
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
        return defaultValue;
    }

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? StringValue(string key, string? defaultValue) =>
        Read(key, defaultValue, static value => value, static text => text);

    /// <summary>Under which the last known value is stored for the next start.</summary>
    public static string PlayerPrefsKey(string key) => "fbRemote_" + key;

    /// <summary>Takes over what the service knows now.</summary>
    public static void UpdateFromFirebase()
    {
        fetchedDataReady = true;
        if (BuildFlags.IsDebugBuild) EngineLog.Info("Firebase Keys " + string.Join(", ", Service.Keys));
        foreach (var queried in queriedKeys.Values)
        {
            queried.Update();
            if (queried.RemoteText != null || !queried.IsKnown) queried.Mirror(queried.RemoteText);
        }
    }

    internal static void ForgetForTest()
    {
        fetchedDataReady = false;
        queriedKeys.Clear();
    }

    private static T Read<T>(string key, T defaultValue, Func<T, string?> write, Func<string, T> parse)
    {
        try
        {
            if (!queriedKeys.TryGetValue(key, out var queried)) queriedKeys[key] = queried = new QueriedKey(key);
            if (overrideProvider.HasOverrideForKey(key)) return parse(overrideProvider.GetValue(key));
            if (Service.TryGetAtOnce(key, out var shipped)) return shipped == null ? defaultValue : parse(shipped);
            if (!fetchedDataReady) return queried.LastKnownText is { } last ? parse(last) : defaultValue;
            var text = queried.RemoteText;
            queried.Mirror(text == null && queried.IsKnown ? write(defaultValue) : text);
            return text == null ? defaultValue : parse(text);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
            return defaultValue;
        }
    }

    private static bool ParseBool(string text)
    {
        var word = text.AsSpan().Trim();
        return word is "1"
            || word.Equals("true", StringComparison.OrdinalIgnoreCase)
            || word.Equals("yes", StringComparison.OrdinalIgnoreCase);
    }

    private static string ToText<T>(T number) where T : IFormattable => number.ToString(null, CultureInfo.InvariantCulture);

    /// <summary>A key that was read in this run, with what the service says about it.</summary>
    private sealed class QueriedKey
    {
        private readonly string key;
        private readonly string prefsKey;
        private string? mirrored;
        private int mirrorGeneration = -1;

        public QueriedKey(string key)
        {
            this.key = key;
            prefsKey = PlayerPrefsKey(key);
            if (fetchedDataReady) Update();
        }

        public bool IsKnown { get; private set; }

        public string? RemoteText { get; private set; }

        public string? LastKnownText => ZuvoPlayerPrefs.GetString(prefsKey, null);

        public void Update()
        {
            IsKnown = Service.Keys.Contains(key);
            RemoteText = null;
            if (!IsKnown) return;
            try
            {
                RemoteText = Service.GetRemoteValue(key);
            }
            catch (Exception exception)
            {
                // One value that can't be read must not hold up the others.
                EngineLog.Exception(exception);
            }
        }

        /// <summary>Stores the text for the next start, or removes what was stored. Costs nothing while the text stays the same.</summary>
        public void Mirror(string? text)
        {
            if (mirrorGeneration == ZuvoPlayerPrefs.Generation && mirrored == text) return;
            if (text != null) ZuvoPlayerPrefs.SetString(prefsKey, text);
            else ZuvoPlayerPrefs.DeleteKey(prefsKey);
            mirrored = text;
            mirrorGeneration = ZuvoPlayerPrefs.Generation;
        }
    }
}
