/*
 * Turns a click on the Button beside it into a shared invitation link. An address that is already
 * cached goes straight to Share; otherwise a loading dialog opens and FriendInvitationLink is
 * asked, with success and failure both returning through End. What AppTarget leads to is up to the
 * injected IInvitationLinkSharer, so the same button can act differently on a phone and on a
 * desktop.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Beside a button: shares the player's invitation in one way.</summary>
public sealed class ShareInvitationLinkButton : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly FriendInvitationLink friendInvitationLink = null!;
    [Inject] private readonly IInvitationLinkSharer invitationLinkSharer = null!;

    private Button button = null!;

    public static bool TEST_DisableInvitationLinkSharing { get; set; }

    public required InvitationLinkShareAppTarget AppTarget { get; init; }

    /// <summary>A desktop has nothing to share with in this way: the button hides there.</summary>
    public bool IsForPhones { get; init; }

    public void Share(string invitationURL)
    {
        if (TEST_DisableInvitationLinkSharing) return;
        // Not by the translator: its direction marks would become part of the link.
        invitationLinkSharer.ShareLink(
            LocText.FRIEND_INVITATION_BUTTON, LocText.INVITELINKSHARE_SUBJECT, string.Format(LocText.INVITELINKSHARE_TEXT, invitationURL),
            invitationURL, AppTarget);
        Analytics.Event("ShareInvitationLinkButton", new() { ["AppTarget"] = AppTarget.ToString(), ["Platform"] = "Standalone" });
    }

    protected override void OnStarted()
    {
        button = GetComponent<Button>()!;
        button.Clicked += OnButtonClick;
        // Only IsForPhones without phone services gives false. The whole scene object goes
        // inactive then, not just this component.
        SceneObject.Active = !IsForPhones || PhoneServices.AreOn;
    }

    private void OnButtonClick()
    {
        if (friendInvitationLink.HasCachedInvitationUrl)
        {
            Share(friendInvitationLink.CachedInvitationUrl!);
            return;
        }
        var loading = dialogManager.CreateDialog(LoadingDialog.Path);
        // Locked until End runs, so a second click can't start another request beside this one.
        button.Interactable = false;
        friendInvitationLink.Get(url => End(() => Share(url)), () => End(
            static () => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON)));

        // The loading dialog is closed first, even when this button has been destroyed meanwhile.
        // After that a destroyed button drops the outcome, so a late answer neither shares a link
        // nor shows an error.
        void End(Action outcome)
        {
            if (loading.Exists()) loading.CloseDialog();
            if (IsDestroyed) return;
            button.Interactable = true;
            outcome();
        }
    }
}
