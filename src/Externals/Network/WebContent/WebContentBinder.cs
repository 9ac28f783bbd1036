/*
 * Registers one disk loader for each use, told apart by id and with a folder of its own, because a
 * loader counts and deletes whatever files lie in its folder.
 */
using Engine;

namespace Externals;

/// <summary>The folders in which the game keeps what it downloads, and the catalogue of its asset bundles.</summary>
public static class WebContentBinder
{
    /// <summary>
    /// Limits only what is saved: a picture of 3,000,000 bytes is still downloaded and answered, as
    /// the download limit is at least 10,000,000.
    /// </summary>
    private const long PictureBytes = 1_048_576;

    public static void Bind(Container project)
    {
        BindFolder("WebContentLoaderDiskWebOffers", new()
        {
            RelativeTargetPath = "WebImageCache", Capacity = 5, MaxSingleFileByteSizeSavableOnDisk = PictureBytes, CacheResultsInMemory = true,
        });
        BindFolder("ChatMessagesContentLoaderDiskWebOffers", new()
        {
            RelativeTargetPath = "ChatImagesCache", Capacity = 20, MaxSingleFileByteSizeSavableOnDisk = PictureBytes, CacheResultsInMemory = true,
        });
        // Being above the default, 30,000,000 is the download limit here too; left unset,
        // CacheResultsInMemory is false.
        BindFolder(AssetBundleCatalog.InjectId_WebContentLoaderDiskAssetBundles, new()
        {
            RelativeTargetPath = "AssetBundlesCache", Capacity = 100, MaxSingleFileByteSizeSavableOnDisk = 30_000_000,
        });
        project.BindInterfacesAndSelf<AssetBundleCatalog>().ToNewObject().Eager();

        void BindFolder(string id, WebContentLoaderDisk.ConstructorOptions options) =>
            project.Bind<IWebContentLoaderDisk>().To<WebContentLoaderDisk>().WithArguments(options).WithId(id).Eager();
    }
}
