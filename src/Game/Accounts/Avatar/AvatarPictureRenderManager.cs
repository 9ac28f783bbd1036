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
    /// <summary>Rows of lists pass from player to player; what arrives for the former one is late.</summary>
    private readonly ConditionalWeakTable<PlayerPicture, UserRep> shownUsers = [];

    [Inject] private readonly AvatarTextureRenderer avatarTextureRenderer = null!;
    [Inject] private readonly WebContentLoader webContentLoader = null!;
    [Inject] private readonly AssetBundleCatalog assetBundleCatalog = null!;

    /// <param name="picture">To be filled.</param>
    /// <param name="userRep">Who is to be seen.</param>
    /// <param name="onComplete">The picture shows what it is to show.</param>
    /// <param name="ignorePictureUrl">Shows the avatar of who has a picture from the game or the web, too.</param>
    /// <param name="delayOneFrame">Begins to load when the frame is over, so that a list comes up at once.</param>
    public void SetAvatarImage(PlayerPicture picture, UserRep userRep, Action? onComplete = null, bool ignorePictureUrl = false, bool delayOneFrame = true)
    {
        shownUsers.AddOrUpdate(picture, userRep);
        if (userRep.IsUsingAssetBundleNameUrl()) WhenReady(() => Run.Routine(assetBundleCatalog.LoadAsset(
            userRep.GetAssetBundleNameFromUrl(), asset => ShowPhoto(asset as Picture), () => ShowPhoto(null))));
        else if (ignorePictureUrl || !userRep.IsUsingPictureUrl()) ShowPhoto(null);
        else if (userRep.IsUsingResourceUrl()) ShowPhoto(Resources.Load<Picture>(userRep.GetResPatchFromUrl()));
        else WhenReady(() => webContentLoader.LoadPicture(userRep.PictureURL!, ShowPhoto));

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
}
