using Engine;
using Externals;

namespace Game;

/// <summary>Makes the button on its object lead to the upload of a photo.</summary>
public sealed class OpenUploadPhotoAvatarDialog : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnStarted() =>
        GetComponent<Button>()!.Clicked += () => dialogManager.CreateDialog(UploadPhotoAvatarDialog.Path);
}

/// <summary>Its object is on while the player shows no photo.</summary>
public sealed class EnableIfLocalUserDoesntUsePictureUrl : Component
{
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    protected override void OnStarted()
    {
        userRepStorage.OnUserDataChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => userRepStorage.OnUserDataChanged -= Refresh;

    private void Refresh() => SceneObject.Active = userRepStorage.UserRepData?.IsUsingPictureUrl() != true;
}
