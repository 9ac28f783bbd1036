using Engine;

namespace Externals;

/// <summary>
/// The server environment chosen on this device. It stands in the engine's store itself, not in the program's,
/// whose keys depend on it. A change takes effect at the next start.
/// </summary>
public static class StoredServerKind
{
    public const string Key = "SERVERKIND";

    public static ServerKind Value => (ServerKind)PreferenceStore.Own.GetInt(Key, (int)Default);

    private static ServerKind Default => BuildFlags.IsDebugBuild ? ServerKind.STAGING : ServerKind.PRODUCTION;
}
