using System.Runtime.CompilerServices;
using DataMainServer;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Shows players as they want to be seen: by a picture of the game, one from its bundles or from the web, or by their avatar.
/// What can't be had is replaced by the avatar.
/// </summary>
public sealed class AvatarPictureRenderManager : ZuvoBehaviour
{
    /// <summary>In pixels. Square pictures are asked for in these sizes alone, so that one download serves many screens.</summary>
    private static readonly int[] SizePresets = [111, 320, 544];

    /// <summary>Rows of lists pass from player to player; what arrives for the former one is late.</summary>
    private readonly ConditionalWeakTable<PlayerPicture, UserRep> shownUsers = [];

    [Inject] private readonly AvatarTextureRenderer avatarTextureRenderer = null!;
    [Inject] private readonly WebContentLoader webContentLoader = null!;
    [Inject] private readonly AssetBundleCatalog assetBundleCatalog = null!;

    /// <param name="picture">To be filled.</param>
    /// <param name="userRep">Who is to be seen.</param>
    /// <param name="onComplete">The picture shows what it is to show.</param>
    /// <param name="ignorePictureUrl">Shows the avatar of who has a picture from the game or the web, too.</param>
    /// <param name="frameImage">Gets his frame, in place of that of a <see cref="SetFrameWhenChangingAvatar"/> beside the picture.</param>
    /// <param name="delayOneFrame">Begins to load when the frame is over, so that a list comes up at once.</param>
    public void SetAvatarImage(
        PlayerPicture picture, UserRep userRep, Action? onComplete = null, bool ignorePictureUrl = false,
        AvatarFrameGraphic? frameImage = null, bool delayOneFrame = true)
    {
        (frameImage ?? picture.GetComponent<SetFrameWhenChangingAvatar>()?.Frame)?.FrameId = userRep.AvatarFrameId;
        shownUsers.AddOrUpdate(picture, userRep);
        if (userRep.IsUsingAssetBundleNameUrl() && FindShipped(userRep.GetAssetBundleNameFromUrl()) is { } shipped) ShowPhoto(shipped);
        else if (userRep.IsUsingAssetBundleNameUrl()) WhenReady(() => Run.Routine(assetBundleCatalog.LoadAsset(
            userRep.GetAssetBundleNameFromUrl(), asset => ShowPhoto(asset as Picture), () => ShowPhoto(null))));
        else if (ignorePictureUrl || !userRep.IsUsingPictureUrl()) ShowPhoto(null);
        else if (userRep.IsUsingResourceUrl()) ShowPhoto(Resources.Load<Picture>(userRep.GetResPatchFromUrl()));
        else WhenReady(() => webContentLoader.LoadPicture(GetFinalPictureUrl(picture, userRep)!, ShowPhoto));

        void WhenReady(Action load)
        {
            picture.Portrait = null;
            if (delayOneFrame) RunAtFrameEnd(() => { if (IsWanted()) load(); });
            else load();
        }

        void ShowPhoto(Picture? photo)
        {
            if (!IsWanted()) return;
            picture.Portrait = photo is null ? avatarTextureRenderer.GetAvatar(userRep.AvatarData, userRep.UserId) : new PhotoPortrait(photo);
            onComplete?.Invoke();
        }

        bool IsWanted() => picture.Exists() && shownUsers.TryGetValue(picture, out var wanted) && wanted == userRep;
    }

    public void PreloadAvatarImage(UserRep userRep, int width, int height, bool permanent)
    {
        if (userRep.IsUsingPictureUrl() && !userRep.IsUsingResourceUrl() && !userRep.IsUsingAssetBundleNameUrl())
            webContentLoader.CacheContent(userRep.GetFinalPictureUrl(width, height)!, permanent);
    }

    public void PreloadAvatarImageAtAllPresetSizes(UserRep userRep, bool permanent)
    {
        foreach (int size in SizePresets) PreloadAvatarImage(userRep, size, size, permanent);
    }

    /// <summary>Portraits are round, so the width tells all. Screens of more than 1080 rows get no finer ones.</summary>
    private string? GetFinalPictureUrl(PlayerPicture picture, UserRep userRep)
    {
        float pixelsPerUnit =
            picture.SceneObject.GetComponentInParent<ScreenCanvas>() is { IsActive: true } canvas ? canvas.PixelsPerUnit : 1;
        float width = MathF.Round(picture.Rect.Width * pixelsPerUnit * Math.Clamp(1080f / World.Display.Size.Height, 0.2f, 1));
        int size = SizePresets.FirstOrDefault(preset => width <= preset, SizePresets[^1]);
        return userRep.GetFinalPictureUrl(size, size);
    }

    /// <summary>The pictures of made-up opponents bear the names of a bundle's assets, but come with the game.</summary>
    private static Picture? FindShipped(string assetName) =>
        FakeProfileWithCdnPictureUrlList.IsShipped(assetName) ? Resources.Borrow<Picture>(assetName) : null;
}
