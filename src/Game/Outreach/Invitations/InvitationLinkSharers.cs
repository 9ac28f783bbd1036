using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public enum InvitationLinkShareAppTarget { ANY = 0, SMS = 1, EMAIL = 2, WHATSAPP = 3, MESSENGER = 4, FACEBOOK = 5, CLIPBOARD = 6 }

public interface IInvitationLinkSharer
{
    void ShareLink(string chooserTitle, string subject, string text, string url, InvitationLinkShareAppTarget appTarget);
}

/// <summary>A desktop has mail and the clipboard.</summary>
public sealed class InvitationLinkSharerStandalone : IInvitationLinkSharer
{
    public void ShareLink(string chooserTitle, string subject, string text, string url, InvitationLinkShareAppTarget appTarget)
    {
        if (appTarget == InvitationLinkShareAppTarget.EMAIL) LinkSharerUtils.ShareViaEmailUrl("", subject, text);
        else if (appTarget == InvitationLinkShareAppTarget.CLIPBOARD) LinkSharerUtils.CopyToClipboard(url);
    }
}

/// <summary>Stands in for a phone: what its share sheet or its messages would get is copied.</summary>
public sealed class InvitationLinkSharerAndroid : IInvitationLinkSharer
{
    public void ShareLink(string chooserTitle, string subject, string text, string url, InvitationLinkShareAppTarget appTarget)
    {
        if (appTarget == InvitationLinkShareAppTarget.EMAIL) LinkSharerUtils.ShareViaEmailUrl("", subject, text);
        else LinkSharerUtils.CopyToClipboard(appTarget == InvitationLinkShareAppTarget.CLIPBOARD ? url : text);
    }
}

public static class LinkSharerUtils
{
    /// <summary>Many desktops have no mail program: the words are then copied, for whatever else the player writes with.</summary>
    public static void ShareViaEmailUrl(string email, string subject, string body)
    {
        string mail = $"mailto:{Uri.EscapeDataString(email)}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}";
        if (!ZuvoUrlOpener.Open(mail)) CopyToClipboard(body);
    }

    public static void CopyToClipboard(string str)
    {
        World.Current.Input.Host.ClipboardText = str;
        InGameNotificationManagerSingleton.DisplayNotification(LocText.INVITATION_LINK_COPIED_NOTIFICATION);
    }
}
