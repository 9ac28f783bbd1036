using DataMainServer.PersistentNotifications;

namespace Game;

/// <summary>The gifts, and the news of gifts, for a player who enters the menu.</summary>
public static class GiftSteps
{
    public static void ShowClaimedGifts(MenuEntry entry)
    {
        foreach (var news in entry.Notifications(PersistentNotificationType.GiftClaimed))
        {
            entry.Limited.AddDialog(
                entry.Dialog<GiftClaimedByFriendDialog>(GiftClaimedByFriendDialog.Path, dialog => dialog.SetNotification(news)),
                ShowRequestInfo.EveryEntry("giftClaimed", capped: false));
        }
    }

    /// <summary>Each comes by itself once. What was closed unclaimed waits in the top bar.</summary>
    public static void ShowGifts(MenuEntry entry)
    {
        var waiting = entry.Get<PersistentNotificationsManager>();
        foreach (var gift in entry.Notifications(PersistentNotificationType.GiftReceived).Where(entry.Get<ShownGifts>().TryAdd))
        {
            entry.Queue.AddDialog(entry.Dialog<ClaimGiftDialog>(
                ClaimGiftDialog.Path, dialog => dialog.Set(gift), isWanted: () => waiting.Get(gift.Id) is not null));
        }
        entry.Queue.AddAction(entry.Get<GiftReceivedPanelMainMenu>().Refresh);
    }
}

/// <summary>Whose cards have come since the program started. What was closed unclaimed waits in the menu's top bar.</summary>
public sealed class ShownGifts
{
    private readonly HashSet<string?> ids = [];

    public bool TryAdd(PersistentNotification gift) => ids.Add(gift.Id);
}
