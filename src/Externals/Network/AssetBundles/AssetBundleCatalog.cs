using System.Net;
using System.Text.Json;
using Engine;

namespace Externals;

/// <summary>
/// Knows which published bundle holds which asset, and fetches both. They lie on a web server, or in a folder, which needs
/// neither hashes nor a cache:
/// <code>
/// catalog.json        {"BundlesByAssetBundleName": {"boards": {"Hash": "0f3a…", "AssetPaths": ["boards/marble.png"]}}}
/// catalog.json.hash   the hash of catalog.json, made like that of a bundle: sha256sum catalog.json | cut -c 1-32
/// boards              a zip archive that holds boards/marble.png; in a folder it may be a folder with the same content
/// </code>
/// Without a catalogue every asset fails at once, and what comes with the program is shown.
/// </summary>
public sealed partial class AssetBundleCatalog : ZuvoBehaviour, IAssetBundleCatalog
{
    public const string InjectId_WebContentLoaderDiskAssetBundles = "WebContentLoaderDiskAssetBundles";
    public const string PlayerPrefsKey_CatalogJSONCache = "CatalogJSONCache";

    private static readonly TimeSpan FreshTime = TimeSpan.FromHours(6);

    private CatalogCacheJSON? cachedCatalog;
    private Routine? download;

    /// <summary>Where the game's server publishes bundles. It counts unless the settings name another place.</summary>
    public string? ServerBaseUrl { get; set; }

    public string BaseUrl => AssetBundleProjectSettings.Load().BaseURL is { Length: > 0 } named ? named : ServerBaseUrl ?? "";

    private bool IsOnWeb => GetPlatformBaseUrl().StartsWith("http", StringComparison.Ordinal);

    /// <summary>A program may well come without any bundles.</summary>
    private bool IsPublished => IsOnWeb || File.Exists(CatalogAddress);

    private string CatalogAddress => GetPlatformBaseUrl() + "/catalog.json";

    private CatalogJSON? Catalog => cachedCatalog?.CatalogData;

    /// <summary>Each platform has its own folder below the base address.</summary>
    public string GetPlatformBaseUrl() =>
        BaseUrl is { Length: > 0 } address ? address + "/Desktop" : Path.Combine(Resources.Folder, "AssetBundles");

    /// <summary>Fetches the catalogue if there is none yet, or if it is some hours old and has changed since.</summary>
    public IEnumerator<Wait> TryDownloadCatalogJSON(bool forceFetch = false)
    {
        if (!IsPublished) yield break;
        if (!forceFetch && cachedCatalog != null && cachedCatalog.Timestamp.WillOccurInFutureOrOccuredWithinLast(FreshTime))
        {
            Trace("Will not download new catalog.json because the latest downloaded data is fresh enough (6 hours).");
            yield break;
        }
        // All who ask meanwhile wait for the same.
        if (download is not { HasEnded: false }) download = StartRoutine(DownloadCatalog());
        yield return Wait.For(download);
    }

    /// <summary>The first bundle that lists this very path. There must be a catalogue.</summary>
    public (string? Name, CatalogueBundleItemJSON? Bundle) GetBundleOfAsset(string assetName)
    {
        foreach (var (name, bundle) in Catalog!.BundlesByAssetBundleName)
        {
            if (bundle.AssetPaths.Contains(assetName)) return (name, bundle);
        }
        return default;
    }

    /// <summary>For developers: as if the program had never fetched anything, except for the archives on the disk.</summary>
    public void DEBUG_UnloadAllAndClearCache()
    {
        ZuvoPlayerPrefs.DeleteKey(PlayerPrefsKey_CatalogJSONCache);
        cachedCatalog = null;
        openBundles.Clear();
    }

    /// <summary>Before anybody can ask for an asset.</summary>
    protected override void OnCreated()
    {
        if (IsOnWeb && ZuvoPlayerPrefs.GetString(PlayerPrefsKey_CatalogJSONCache) is { Length: > 0 } stored)
        {
            try
            {
                cachedCatalog = CatalogCacheJSON.Read(stored);
            }
            catch (Exception exception)
            {
                LogUtil.LogException(exception, "Exception occured");
            }
        }
        StartRoutine(TryDownloadCatalogJSON());
    }

    private IEnumerator<Wait> DownloadCatalog()
    {
        string address = CatalogAddress;
        if (IsOnWeb)
        {
            string remoteHash = "";
            if (cachedCatalog != null)
            {
                Trace($"[AssetBundleCatalog] Downloading catalog.json.hash file from: {address}.hash");
                var asking = HttpFetcher.Send(new HttpRequest(address + ".hash"));
                yield return asking.AsWait();
                if (Succeeded(asking, "Downloading Catalog.JSON.hash failed."))
                {
                    remoteHash = asking.Result.Text.Trim();
                    if (remoteHash == cachedCatalog?.Hash)
                    {
                        Trace("Remote and local stored cache matches, will not download catalog.json");
                        yield break;
                    }
                    Trace("Remote and local stored cache doesn't match, will download catalog.json. " +
                        $"Local {cachedCatalog?.Hash} != Remote {remoteHash}");
                }
            }
            // Another address for each edition, so that no cache on the way answers with an old one.
            address += "?hash=" + Uri.EscapeDataString(remoteHash);
        }
        Trace("Downloading catalog.json file from: " + address);
        var request = HttpFetcher.Send(new HttpRequest(address));
        yield return request.AsWait();
        if (Succeeded(request, "[AssetBundleCatalog] Downloading Catalog.JSON failed.")) Hold(request.Result.Body);
    }

    private static bool Succeeded(Task<HttpResponse> request, string failure)
    {
        if (request is { IsCompletedSuccessfully: true, Result.IsSuccess: true }) return true;
        if (request.Exception is { } exception) LogUtil.LogExceptionAsError(exception.GetBaseException(), failure);
        else LogUtil.LogError($"{failure} {request.Result.Status} - {(HttpStatusCode)request.Result.Status}");
        return false;
    }

    private static void Trace(string message)
    {
        if (ZuvoDebugCheck.IsDebugWeakCheck()) LogUtil.Log(message);
    }

    private void Hold(byte[] json)
    {
        try
        {
            cachedCatalog = new CatalogCacheJSON
            {
                Hash = AssetBundle.HashOf(json), Timestamp = TimeGetter.UtcNow, CatalogData = CatalogJSON.Read(json),
            };
        }
        catch (JsonException exception)
        {
            LogUtil.LogWarning("The catalogue of the asset bundles can't be read: " + exception.Message);
            return;
        }
        Trace($"Downloaded catalog at {cachedCatalog.Timestamp}, storing it in cache and in prefs.");
        if (IsOnWeb) ZuvoPlayerPrefs.SetString(PlayerPrefsKey_CatalogJSONCache, cachedCatalog.Write());
    }
}
