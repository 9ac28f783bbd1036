using Engine;
using Externals;

namespace Game;

/// <summary>
/// In the menu: shows the waiting push messages once the player looks. They come before the popups, and stay above them: a gift for coming
/// back is a better greeting than an offer.
/// </summary>
public sealed class PushToasts : ZuvoBehaviour
{
    [Inject] private readonly PushMessaging messaging = null!;
    [Inject] private readonly TutorialState tutorial = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly AndroidNotificationsCenter center = null!;

    protected override void OnLateUpdated()
    {
        if (center.IsInFront && !tutorial.HasSteps && dialogManager.CreatedDialogCount == 0) messaging.ShowWaiting();
    }
}
