/*
 * Links resource paths with functions that build a toast, a dialog or a set of pictures.
 * Registering builds none of them: the functions run later, when a path is loaded. A static flag
 * lets the first call of Register do the work and turns later calls into nothing, so several
 * callers may ask for it.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>What every scene may load by path: toasts, the common dialogs, and those in which players wait.</summary>
public static class ShellResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        // Set before the registrations, so a call that comes while they are under way also returns
        // at once.
        isRegistered = true;
        // InGameNotificationManager loads its toast by this very text, so the two must change
        // together.
        Resources.Register("Notifications/Notification", static () => new Template<InGameNotificationBase>(ToastLook.Build));
        Resources.Register(ConfirmationDialog.Path, static () => new Template<DialogSimple>(ConfirmationDialog.Build));
        Resources.Register(AdminMessageDialog.Path, static () => new Template<DialogSimple>(AdminMessageDialog.Build));
        Resources.Register(ClaimCoinsDialog.Path, static () => new Template<DialogSimple>(ClaimCoinsDialog.Build));
        Resources.Register(PromoCodeDialog.Path, static () => new Template<DialogSimple>(PromoCodeDialog.Build));
        Resources.Register(CheckerMovementTipDialog.Path, static () => new Template<DialogSimple>(CheckerMovementTipDialog.Build));
        Resources.Register(UpdateGameDialog.Path, static () => new Template<DialogSimple>(UpdateGameDialog.Build));
        Resources.Register(InGameWarning.Path, static () => new Template<InGameWarning>(InGameWarning.Build));
        // The pictures are registered as the object itself, not as a template from which copies
        // are made.
        Resources.Register(NotificationImages.Path, static () => new NotificationImages());
        NotificationAudioPlayer.Register();
        Resources.Register(WriteUsDialog.Path, static () => new Template<DialogSimple>(WriteUsDialog.Build));
        Resources.Register(CreditsPages.Path, static () => new Template<DialogSimple>(CreditsPages.Build));
        Resources.Register(LoadingDialog.Path, static () => new Template<DialogSimple>(LoadingDialog.Build));
        Resources.Register(LoadingProgressDialog.Path, static () => new Template<DialogSimple>(LoadingProgressDialog.Build));
    }
}
