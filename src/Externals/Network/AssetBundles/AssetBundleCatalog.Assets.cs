using Engine;

namespace Externals;

/// <summary>From the name of an asset to the asset: find its bundle, fetch and open that, read.</summary>
public sealed partial class AssetBundleCatalog
{
    private const float BundleTimeoutSecs = 30;

    private const int OpeningPatienceSecs = 10;

    /// <summary>They stay open, so further assets come without network or disk. The newest editions stand first.</summary>
    private readonly List<AssetBundle> openBundles = [];

    /// <summary>The addresses of the bundles that are being opened right now.</summary>
    private readonly HashSet<string> startedLoadOperations = [];

    [Inject(InjectId_WebContentLoaderDiskAssetBundles)] private readonly IWebContentLoaderDisk webContentLoader = null!;

    /// <summary>For developers: lets every asset come late.</summary>
    public bool UseDebugDelay { get; set; }

    public IEnumerator<Wait> LoadAsset(string assetName, Action<object> onAssetLoaded, Action onAssetLoadFailed)
    {
        Picture? asset = null;
        // On its own, so that the caller hears of its end even when that is an exception.
        var search = StartRoutine(Find(assetName, found => asset = found));
        yield return Wait.Frame;
        yield return Wait.For(search);
        if (asset == null) onAssetLoadFailed();
        else onAssetLoaded(asset);
    }

    private IEnumerator<Wait> Find(string assetName, Action<Picture> found)
    {
        if (UseDebugDelay && ZuvoDebugCheck.IsDebugWeakCheck())
        {
            Trace("Using debug delay.");
            yield return Wait.RealSeconds(SharedRandom.Range(2f, 5f));
        }
        string name = assetName.ToLowerInvariant();
        Trace("Attempting to load bundle asset: " + name);
        yield return Wait.For(TryDownloadCatalogJSON());
        if (Catalog == null) yield break;

        name = CompleteName(name);
        if (FindOpen(name) is { } open)
        {
            yield return Wait.For(Load(name, open, found));
            yield break;
        }
        var (bundleName, item) = GetBundleOfAsset(name);
        if (item == null)
        {
            yield return Wait.For(TryDownloadCatalogJSON(forceFetch: true));
            name = CompleteName(name);
            (bundleName, item) = GetBundleOfAsset(name);
        }
        if (bundleName == null || item == null)
        {
            LogUtil.LogError($"[AssetBundleCatalog] {name} not found in catalog.json");
            yield break;
        }
        yield return Wait.For(Open(bundleName, item, name));
        if (FindOpen(name) is { } opened) yield return Wait.For(Load(name, opened, found));
    }

    private AssetBundle? FindOpen(string assetName) => openBundles.Find(bundle => bundle.Contains(assetName));

    /// <summary>The catalogue's path for a name whose ending is missing or another one.</summary>
    private string CompleteName(string name)
    {
        foreach (var bundle in Catalog!.BundlesByAssetBundleName.Values)
        {
            foreach (string path in bundle.AssetPaths)
            {
                if (WithoutEnding(path).SequenceEqual(WithoutEnding(name))) return path;
            }
        }
        return name;

        static ReadOnlySpan<char> WithoutEnding(string path) => path.AsSpan(0, path.Length - Path.GetExtension(path.AsSpan()).Length);
    }

    /// <summary>Opens a bundle for an asset, unless somebody else does meanwhile. What stands in the way is told here.</summary>
    private IEnumerator<Wait> Open(string bundleName, CatalogueBundleItemJSON item, string assetName)
    {
        string address = AddressOf(bundleName);
        Trace("Load AssetBundle from: " + address);
        byte[]? archive = null;
        if (IsOnWeb)
        {
            yield return Wait.For(Download(address, item.Hash, content => archive = content));
            if (archive == null)
            {
                LogUtil.LogError($"Loading asset bundle ({bundleName}) failed. Assets: {string.Join(", ", item.AssetPaths)}");
                yield break;
            }
            Trace($"Loaded {bundleName} - {archive.Length} bytes");
        }
        // By both clocks: a machine that slept meanwhile has not waited.
        var (end, endOfGameTime) = (TimeGetter.UtcNow.AddSeconds(OpeningPatienceSecs), World.Current.Time.Now + OpeningPatienceSecs);
        yield return Wait.Until(() => !startedLoadOperations.Contains(address) || (TimeGetter.UtcNow >= end && World.Current.Time.Now >= endOfGameTime));
        if (startedLoadOperations.Contains(address))
        {
            LogUtil.LogError($"Did wait 10s for {address} - timeouting");
            yield break;
        }
        if (FindOpen(assetName) != null) yield break;

        startedLoadOperations.Add(address);
        try
        {
            var opening = Task.Run(() =>
                archive == null ? AssetBundle.OpenLocal(bundleName, address) : AssetBundle.OpenArchive(bundleName, new MemoryStream(archive)));
            yield return opening.AsWait();
            if (opening.Exception is { } failure) LogUtil.LogExceptionAsError(failure.GetBaseException(), "Can't open the asset bundle " + address);
            else if (opening.Result.Contains(assetName)) openBundles.Insert(0, opening.Result);
            else LogUtil.LogError($"Loaded {bundleName} ({address}) doesn't contain {assetName}.");
        }
        finally
        {
            startedLoadOperations.Remove(address);
        }
    }

    /// <summary>An archive on the disk may be an older edition, or damaged: then it is fetched anew.</summary>
    private IEnumerator<Wait> Download(string address, string hash, Action<byte[]> loaded)
    {
        byte[]? content = null;
        for (int attempt = 0; attempt < 2; attempt++)
        {
            var answer = new TaskCompletionSource<byte[]?>();
            webContentLoader.LoadContent(address, answer.SetResult, BundleTimeoutSecs);
            yield return answer.Task.AsWait();
            content = answer.Task.Result;
            if (content == null) yield break;
            var hashing = Task.Run(() => AssetBundle.HashOf(content));
            yield return hashing.AsWait();
            if (hashing.Result == hash) break;
            Trace($"{address} is another edition than the catalogue's.");
            if (attempt == 0) webContentLoader.DeleteCacheOfUrl(address, static _ => true);
        }
        loaded(content!);
    }

    private static IEnumerator<Wait> Load(string name, AssetBundle bundle, Action<Picture> found)
    {
        Trace($"Loading {name} from already loaded bundle: {bundle.Name}");
        var loading = bundle.Load(name);
        yield return loading.AsWait();
        if (loading.Exception is { } failure) LogUtil.LogExceptionAsError(failure.GetBaseException(), name);
        if (loading is { IsCompletedSuccessfully: true, Result: { } picture }) found(picture);
        else LogUtil.LogError($"Loading {name} from already loaded bundle FAILED: {bundle.Name}");
    }

    /// <summary>The catalogue comes from outside: its names must not lead there.</summary>
    private string AddressOf(string bundleName)
    {
        if (!Resources.StaysBelow(bundleName))
            throw new InvalidDataException($"The catalogue names a bundle outside its own folder: {bundleName}");
        return GetPlatformBaseUrl() + "/" + bundleName;
    }
}
