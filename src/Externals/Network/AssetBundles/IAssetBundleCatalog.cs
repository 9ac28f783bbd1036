using Engine;

namespace Externals;

/// <summary>Fetches assets that don't come with the program.</summary>
public interface IAssetBundleCatalog
{
    /// <summary>
    /// Steps that fetch an asset; run them with <see cref="Run.Routine"/>. Exactly one of the callbacks comes, in a later
    /// frame, whatever goes wrong.
    /// </summary>
    /// <param name="assetName">The asset's path in its bundle, in any case, with or without its ending.</param>
    /// <param name="onAssetLoaded">Gets a <see cref="Picture"/>, the one kind of asset at present. Others may show it too.</param>
    /// <param name="onAssetLoadFailed">There is none: show what comes with the program instead.</param>
    IEnumerator<Wait> LoadAsset(string assetName, Action<object> onAssetLoaded, Action onAssetLoadFailed);
}
