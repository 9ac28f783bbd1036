using Engine;
using Externals;

namespace Game;

/// <summary>Keeps a card showing the player at this device, and switches objects by whether he has a photo.</summary>
public sealed class SetSelfUserView : ZuvoBehaviour
{
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    public required UserView UserView { get; init; }

    public SceneObject? WithPicture { get; init; }

    public SceneObject? WithoutPicture { get; init; }

    public bool AlsoSetIfNoPic { get; init; }

    public bool ApplyOneFrameRenderingDelay { get; init; } = true;

    protected override void OnStarted()
    {
        userRepStorage.OnUserDataChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => userRepStorage.OnUserDataChanged -= Refresh;

    private void Refresh()
    {
        bool hasPicture = userRepStorage.UserRepData?.IsUsingPictureUrl() == true;
        if (hasPicture || AlsoSetIfNoPic)
            UserView.Set(userRepStorage.UserRepData, ApplyOneFrameRenderingDelay, ignoreIfWouldChangeToSavePictureUrl: false);
        WithPicture?.Active = hasPicture;
        WithoutPicture?.Active = !hasPicture;
    }
}
