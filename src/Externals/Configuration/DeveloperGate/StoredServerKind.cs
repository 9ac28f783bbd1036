using Engine;

namespace Externals;

/// <summary>
/// The server environment chosen on this device. It stands in the engine's store itself, not in the program's,
/// whose keys depend on it. A change takes effect at the next start.
/// </summary>
public static class StoredServerKind
{
    public const string Key = "SERVERKIND";

    /// <summary>Holds for this run, whatever is stored.</summary>
    public static ServerKind? ForThisRun { get; set; }

    public static ServerKind Value => ForThisRun ?? (ServerKind)PreferenceStore.Own.GetInt(Key, (int)Default);

    private static ServerKind Default => BuildFlags.IsDebugBuild ? ServerKind.STAGING : ServerKind.PRODUCTION;
}
