using System.Diagnostics.CodeAnalysis;

namespace Externals;

/// <summary>
/// Gives a tuning point a name at the place where its value stands. The program always uses that production value; the
/// names let tools find and list what can be tuned.
/// </summary>
public sealed class EasyTweak : ZuvoBehaviourSingleton<EasyTweak>
{
    /// <summary>Values by the names of their configuration and parameter. None are shipped.</summary>
    public Dictionary<string, Dictionary<string, string>> ConfigByConfigTag { get; } = [];

    public static string String(string etTag, string paramName, string productionValue) => productionValue;

    public static bool Bool(string etTag, string paramName, bool productionValue) => productionValue;

    public static int Int(string etTag, string paramName, int productionValue) => productionValue;

    public static float Float(string etTag, string paramName, float productionValue) => productionValue;

    public static double Double(string etTag, string paramName, double productionValue) => productionValue;

    public bool TryString(string etTag, string paramName, [NotNullWhen(true)] out string? value)
    {
        value = null;
        if (ConfigByConfigTag.Count == 0) return false;
        if (!ConfigByConfigTag.TryGetValue(etTag, out var config)) LogUtil.LogWarning("Config file not found for " + etTag);
        else if (!config.TryGetValue(paramName, out value)) LogUtil.LogWarning($"Param name not found for {etTag} - {paramName}");
        return value != null;
    }

    public void ReloadFromResources() => ConfigByConfigTag.Clear();
}
