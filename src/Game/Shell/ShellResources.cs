using Engine;
using Externals;

namespace Game;

/// <summary>What every scene may load by path: toasts, and the dialogs in which players wait.</summary>
public static class ShellResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Resources.Register("Notifications/Notification", static () => new Template<InGameNotificationBase>(ToastLook.Build));
        Resources.Register(LoadingProgressDialog.Path, static () => new Template<DialogSimple>(LoadingProgressDialog.Build));
    }
}
