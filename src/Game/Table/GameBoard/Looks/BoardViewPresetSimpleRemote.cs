/*
 * Fetches a cloth picture by preloading and lays it over MaterialTemplate. PerformAsyncPreload
 * fills loadedTexture and the texture cache, and the other methods build their material from that
 * field. BoardLoader injects the preset before it preloads, which the catalog and cache need.
 * Without a picture, GetMaterial gives null and a board in use stays as it is, but a new view is
 * still dressed.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>A look whose picture doesn't come with the program. It lies over both halves of a board like a cloth.</summary>
public sealed class BoardViewPresetSimpleRemote : BoardViewPreset
{
    [Inject] private readonly PipColorChangeForwarder pipColorChangeForwarder = null!;
    [Inject] private readonly IAssetBundleCatalog assetBundleCatalog = null!;
    [Inject] private readonly TextureCache textureCache = null!;
    /// <summary>
    /// Null until a preload succeeds or PostSpawn finds a substitute.
    /// </summary>
    private Picture? loadedTexture;

    public BundleAssetReference? BoardTextureAsset { get; init; }

    /// <summary>All of the board but its cloth.</summary>
    public required BoardSkin MaterialTemplate { get; init; }

    /// <summary>Shown when the cloth couldn't be fetched; without one, the template is shown as it is.</summary>
    public Picture? BackupTexture { get; init; }

    public override bool NeedsPreload => true;

    /// <summary>
    /// The copy carries the cloth; the template itself stays unchanged.
    /// </summary>
    public override BoardSkin? GetMaterial() => loadedTexture is null ? null : MaterialTemplate with { Cloth = loadedTexture };

    public override void PostSpawn(SceneObject spawnedView)
    {
        if (loadedTexture is null)
        {
            // The key is Name, as in Keep, so presets with the same name would share a picture.
            bool isCached = textureCache.TryGetTexture(Name, out var cached);
            LogUtil.LogWarning("Remote board texture loading failed or wasn't finished before launching the game!" + (isCached ? " But we used a cached texture" : ""));
            // The substitute is kept, so GetMaterial and TryUpdateMaterial use it from then on,
            // until a later preload replaces it.
            loadedTexture = isCached ? cached : BackupTexture;
        }
        SetMaterial(spawnedView, MaterialTemplate with { Cloth = loadedTexture }, BoardViewLook.Wood);
    }

    public override void TryUpdateMaterial(SceneObject spawnedView, bool leftToRight)
    {
        // Checked before the pip colour is forwarded, so the counts don't change colour while the
        // board stays.
        if (GetMaterial() is not { } material)
        {
            LogUtil.LogWarning("Remote board texture loading failed or this function was called too early. Not doing anything.");
            return;
        }
        pipColorChangeForwarder.Forward(PipCountFontColor);
        TweenToMaterial(spawnedView, material, BoardViewLook.Wood, leftToRight);
    }

    protected override void PerformAsyncPreload(Action<AssetLoadingResult> onComplete)
    {
        // Covers a missing reference as well as an empty path, so the path can be read below.
        if (string.IsNullOrEmpty(BoardTextureAsset?.AssetPath))
        {
            LogUtil.LogError($"Tried to preload asset with no asset path, will default. From {Name}");
            onComplete(AssetLoadingResult.FAIL);
            return;
        }
        Run.Routine(assetBundleCatalog.LoadAsset(BoardTextureAsset.AssetPath, Keep, () => onComplete(AssetLoadingResult.FAIL)));

        void Keep(object asset)
        {
            // An asset of another type counts as a failure and leaves loadedTexture as it was.
            if (asset is not Picture texture)
            {
                onComplete(AssetLoadingResult.FAIL);
                return;
            }
            // Stored before success is told, because the listener may ask for the material at
            // once.
            loadedTexture = texture;
            textureCache.CacheTexture(Name, texture);
            onComplete(AssetLoadingResult.SUCCESS);
        }
    }
}
