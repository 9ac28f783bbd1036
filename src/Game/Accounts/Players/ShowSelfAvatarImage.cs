using Engine;
using Externals;

namespace Game;

/// <summary>Keeps the <see cref="PlayerPicture"/> on its object showing the player at this device.</summary>
public sealed class ShowSelfAvatarImage : Component
{
    [Inject] private readonly UserRepStorage userRepresentation = null!;
    [Inject] private readonly AvatarPictureRenderManager avatarPictureDisplay = null!;

    public void GenerateImage()
    {
        if (userRepresentation.UserRepData is { } user)
            avatarPictureDisplay.SetAvatarImage(GetComponent<PlayerPicture>()!, user, delayOneFrame: true);
    }

    protected override void OnEnabled()
    {
        GenerateImage();
        userRepresentation.OnUserRepChanged += GenerateImage;
        userRepresentation.OnUserDataChanged += GenerateImage;
    }

    protected override void OnDisabled()
    {
        userRepresentation.OnUserRepChanged -= GenerateImage;
        userRepresentation.OnUserDataChanged -= GenerateImage;
    }
}
