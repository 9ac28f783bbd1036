using Engine;
using Externals;

namespace Game;

/// <summary>For what opens another program: if the player is still here a moment later, it hasn't worked, and he is told.</summary>
public sealed class ShowInGameNotificIfAppNotUnfocused : ZuvoBehaviour
{
    private bool hasFocus = true;

    public void TryShowAfter(float waitSeconds, InGameNotificationType notificationType, string notificationText, Action start) =>
        StartRoutine(Watch(waitSeconds, notificationType, notificationText, start));

    protected override void OnFocused(bool focused) => hasFocus = focused;

    private IEnumerator<Wait> Watch(float waitSeconds, InGameNotificationType type, string text, Action start)
    {
        double began = World.Time.Realtime, previous = began;
        ZuvoRun.TryRun(nameof(ShowInGameNotificIfAppNotUnfocused), start);
        while (previous - began < waitSeconds)
        {
            yield return Wait.RealSeconds(waitSeconds / 10);
            // So long without a frame, the program was suspended: the player has been away.
            if (!hasFocus || World.Time.Realtime - previous > waitSeconds) yield break;
            previous = World.Time.Realtime;
        }
        InGameNotificationManagerSingleton.DisplayNotification(text, notificationType: type);
    }
}
