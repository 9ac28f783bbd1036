/*
 * Loads one picture by its asset path when the component starts, and gives it to the Image on the
 * same object. The load runs as a routine with two callbacks, one for the asset and one for a
 * failure. The number of frames it took decides what follows: a quick picture is swapped in
 * directly, a late one fades in on a child laid over the old picture, and the image takes it over
 * once the fade is done.
 */
using Engine;

namespace Externals;

/// <summary>Replaces the picture of the image beside it by one from the asset bundles, as soon as that is there.</summary>
public sealed class AssetBundleImage : ZuvoBehaviour
{
    private const float FadeSeconds = 0.25f;

    /// <summary>A picture that comes within fewer frames was never missed: it needs no fade.</summary>
    private const int FramesToNotice = 3;

    [Inject] private IAssetBundleCatalog assetBundleCatalog = null!;

    public BundleAssetReference? BoardTextureAsset { get; set; }

    protected override void OnStarted()
    {
        // A missing reference, a null path and an empty path all end here, so the name used below
        // has at least one character.
        if (BoardTextureAsset?.AssetPath is not { Length: > 0 } name)
        {
            LogUtil.LogError("Empty! Not loading from asset bundle.");
            return;
        }
        if (GetComponent<Image>() is not { } image)
        {
            LogUtil.LogError("No image! Will do nothing");
            return;
        }
        Trace("Starting to load " + name);
        long startFrame = World.Time.FrameCount;
        Run.Routine(assetBundleCatalog.LoadAsset(
            name,
            asset =>
            {
                // The load can outlast this object, and then there is no image left to change.
                if (this.IsDestroyed()) return;
                long frames = World.Time.FrameCount - startFrame;
                Trace("Loaded, trying to set now");
                // Started in frame 100, a picture that comes in frame 102 counts 2 and is swapped
                // at once; in frame 103 it counts 3 and fades in.
                if (frames >= FramesToNotice)
                {
                    FadeTo(image, asset as Picture);
                    return;
                }
                Trace($"Loaded in {frames} frames. Will not animate as its too short. Just switching sprite in single frame");
                image.Picture = asset as Picture;
            },
            () =>
            {
                if (!this.IsDestroyed() && ZuvoDebugCheck.IsDebugWeakCheck()) LogUtil.LogError("Failed to load " + name);
            }));
    }

    private void FadeTo(Image image, Picture? picture)
    {
        // Neither the group nor its image takes the pointer, so presses still reach what lies
        // beneath during the fade.
        var group = new GroupAlpha { Alpha = 0, BlocksPointer = false };
        var loaded = new ScreenObject("LoadedImage")
        {
            Fill = default,
            Layer = LayerNames.Index("UI"),
            Components =
            [
                group,
                new Image
                {
                    Picture = picture, Kind = image.Kind, PreservesAspect = image.PreservesAspect, Color = image.Color, TakesPointer = false,
                },
            ],
        };
        loaded.Transform.SetParent(Transform, keepWorldPlace: false);
        Trace("Preview visible, now transitioning to final image");
        group.FadeTo(1, FadeSeconds).Ease(Ease.InOutSine).OnComplete(() =>
        {
            // Both happen in one callback, so the old picture doesn't show again between the
            // copy's going and the image's change.
            loaded.Active = false;
            image.Picture = picture;
            Trace("Loaded and set - fade animation complete!");
        });
    }

    private static void Trace(string message)
    {
        if (ZuvoDebugCheck.IsDebugWeakCheck()) LogUtil.Log(message);
    }
}
