using Engine;

namespace Game;

/// <summary>Keeps the player's own picture at hand, so that no screen waits for it.</summary>
public sealed class AvatarPictureLoggedInUserCacher(AvatarPictureRenderManager pictures, UserRepStorage userRepStorage) : IInitializable
{
    public void Initialize()
    {
        userRepStorage.OnUserRepChanged += Preload;
        userRepStorage.OnUserDataChanged += Preload;
    }

    private void Preload()
    {
        if (userRepStorage.UserRepData is { } user) pictures.PreloadAvatarImageAtAllPresetSizes(user, permanent: true);
    }
}
