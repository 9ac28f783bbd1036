using Engine;

namespace Externals;

/// <summary>
/// Tells which features are switched on. An override of a developer wins; while the developer console is in use all others
/// are on; otherwise the remote value decides.
/// </summary>
public sealed class FeatureFlagManager : IInitializable
{
    private const string Folder = "FeatureFlags";

    private readonly Dictionary<string, FeatureFlagDefinition?> loadedFeatureFlags = [];
    private readonly Dictionary<string, bool> flagOverrides = [];
    private bool debugConsoleOptionsAdded;

    // A member, because the console asks for the flags in turn.
    [Inject] private readonly IFlagConsole? debugConsole = null;

    static FeatureFlagManager() => Resources.AddReader([".json"], FeatureFlagDefinition.Read);

    /// <summary>An override changed. Remote changes are not told: who needs them asks again.</summary>
    public event Action? OnFeatureFlagsUpdated;

    public void Initialize()
    {
        if (debugConsole == null) return;
        debugConsole.OnDebuggerInitialized += AddOptionsToDebugConsole;
        if (debugConsole.DebugConsoleInitialized) AddOptionsToDebugConsole();
    }

    public bool IsEnabled(string flagName) => IsEnabled(TryGetFeatureFlag(flagName));

    /// <summary>A flag without a definition counts as on.</summary>
    public bool IsEnabled(FeatureFlagDefinition? flag)
    {
        if (flag == null)
        {
            EngineLog.Error(
                "Feature flag definition is null. Probably FeatureFlagDefinition was deleted from Resources/FeatureFlags folder.");
            return true;
        }
        if (flag.FlagName.AsSpan().ContainsAny(" \r\n\t") && ZuvoDebugCheck.IsDebugWeakCheck())
            LogUtil.LogError($"Flag {flag.FlagName} contains illegal chars in its name. This might cause firebase key to malfunction.");
        if (flagOverrides.TryGetValue(flag.FlagName, out var isEnabled)) return isEnabled;
        return debugConsole is { DebugConsoleInitialized: true } || FirebaseRemote.Bool(flag.RemoteKey, flag.EnabledByDefault);
    }

    public FeatureFlagDefinition? TryGetFeatureFlag(string flagName)
    {
        if (!loadedFeatureFlags.TryGetValue(flagName, out var flag))
        {
            Resources.TryLoad($"{Folder}/{flagName}", out flag);
            loadedFeatureFlags[flagName] = flag;
        }
        return flag;
    }

    public List<FeatureFlagDefinition> GetAllFlags() => [.. Resources.LoadAll<FeatureFlagDefinition>(Folder)];

    public void ForceSetFlagEnabled(string flagName, bool isEnabled)
    {
        flagOverrides[flagName] = isEnabled;
        OnFeatureFlagsUpdated?.Invoke();
    }

    private void AddOptionsToDebugConsole()
    {
        if (debugConsoleOptionsAdded) return;
        debugConsoleOptionsAdded = true;
        foreach (var flag in GetAllFlags())
        {
            var name = flag.FlagName;
            debugConsole!.AddOption("FeatureFlags", name, () => IsEnabled(name), value => ForceSetFlagEnabled(name, value));
            debugConsole.AddOption("FeatureFlags", "DEFAULT " + name, () => flag.EnabledByDefault, set: null);
        }
    }
}
