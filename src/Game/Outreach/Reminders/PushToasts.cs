using Engine;
using Externals;

namespace Game;

/// <summary>In the menu: shows the waiting push messages once the player looks, and no dialog is in the way of a click.</summary>
public sealed class PushToasts : ZuvoBehaviour
{
    [Inject] private readonly PushMessaging messaging = null!;
    [Inject] private readonly SequenceRunner runner = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly AndroidNotificationsCenter center = null!;

    protected override void OnLateUpdated()
    {
        if (center.IsInFront && runner.IsEmpty && dialogManager.CreatedDialogCount == 0) messaging.ShowWaiting();
    }
}
