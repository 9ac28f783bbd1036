using Engine;

namespace Externals;

/// <summary>Names an asset that doesn't come with the program.</summary>
public sealed record BundleAssetReference(string AssetPath);

/// <summary>Fetches such assets. One of the two callbacks comes in any case.</summary>
public interface IAssetBundleCatalog
{
    IEnumerator<Wait> LoadAsset(string assetName, Action<object> onAssetLoaded, Action onAssetLoadFailed);
}
