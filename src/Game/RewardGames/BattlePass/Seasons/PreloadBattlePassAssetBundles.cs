/*
 * Loads the running season's city after the login and the next one only once the first has
 * arrived, so a failed first load also ends the chain. Separately, each change of the pass may
 * supply the catalog's server address, as long as it has none.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Fetches the city of the running season and of the next, ahead of the dialogs that show them.</summary>
public sealed class PreloadBattlePassAssetBundles(
    BattlePassRepresentation pass, BattlePassHelper helper, AssetBundleCatalog catalog, ServerAddress server,
    MainServerConnection mainServer) : IInitializable
{
    public void Initialize()
    {
        // A server that knows seasons publishes their pictures.
        pass.OnChanged += (_, _) => catalog.ServerBaseUrl ??= pass.FullInfo is null ? null : server.Web("/bundles");
        mainServer.RunAfterAuthentication(() =>
        {
            // Without a running season there is no picture to fetch.
            if (pass.RunningSeason is null) return;
            int current = helper.GetCurrentSeasonNumber();
            Load(helper.GetCurrentSeasonData(), "", () =>
            {
                // The number is clamped to the known seasons; after the last one it comes back
                // unchanged, and nothing more is loaded.
                var following = helper.GetClampedSeasonData(current + 1, out int next);
                if (next != current) Load(following, "next ", onLoaded: null);
            });
        });
    }

    private void Load(BattlePassSeasonData season, string which, Action? onLoaded)
    {
        string path = season.CityImageAssetBundleReference.AssetPath;
        Run.Routine(catalog.LoadAsset(path, _ =>
        {
            if (ZuvoDebugCheck.IsDebugWeakCheck()) LogUtil.Log($"Successfully preloaded {which}{path}");
            onLoaded?.Invoke();
        }, () =>
        {
            if (ZuvoDebugCheck.IsDebugWeakCheck()) LogUtil.LogError($"Tried to preload {which}{path} but failed");
        }));
    }
}
