using Engine;
using Externals;

namespace Game;

/// <summary>In the menu: shows the waiting push messages once no dialog would keep the player from clicking them.</summary>
public sealed class PushToasts : ZuvoBehaviour
{
    [Inject] private readonly PushMessaging messaging = null!;
    [Inject] private readonly SequenceRunner runner = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnLateUpdated()
    {
        if (runner.IsEmpty && dialogManager.CreatedDialogCount == 0) messaging.ShowWaiting();
    }
}
