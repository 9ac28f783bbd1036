using DataMainServer.PersistentNotifications;

namespace Game;

/// <summary>The gifts, and the news of gifts, for a player who enters the menu.</summary>
public static class GiftSteps
{
    /// <summary>The others wait in the menu's top bar.</summary>
    private const int MostShown = 5;

    public static void ShowClaimedGifts(MenuEntry entry)
    {
        foreach (var news in entry.Notifications(PersistentNotificationType.GiftClaimed).Take(MostShown))
        {
            entry.Limited.AddDialog(
                entry.Dialog<GiftClaimedByFriendDialog>(GiftClaimedByFriendDialog.Path, dialog => dialog.SetNotification(news)),
                ShowRequestInfo.EveryEntry("giftClaimed", capped: false));
        }
    }

    public static void ShowGifts(MenuEntry entry)
    {
        foreach (var gift in entry.Notifications(PersistentNotificationType.GiftReceived).Take(MostShown))
            entry.Queue.AddDialog(entry.Dialog<ClaimGiftDialog>(ClaimGiftDialog.Path, dialog => dialog.Set(gift)));
    }
}
