using DataMainServer;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Tells in a toast that somebody has sent a gift.</summary>
public sealed class GiftReceivedNotificationShower(PersistentNotificationsManager notifications) : IInitializable, IDisposable
{
    public void Initialize() => notifications.OnNotificationReceived += Show;

    public void Dispose() => notifications.OnNotificationReceived -= Show;

    private static void Show(PersistentNotification notification)
    {
        if (notification is not { Type: PersistentNotificationType.GiftReceived, Data: { } data }) return;
        if (NetworkUtil.TryDeserializeThrift<NotificationGiftReceived>(data)?.SenderUserRep is not { } sender) return;
        InGameNotificationManagerSingleton.DisplayNotification(
            Translator.T(LocKey.GIFT_RECEIVED_NOTIFICATION, sender.GetLocalizationFixedName()), panelColor: Theme.BloomDeep, extraData: sender);
    }
}

/// <summary>Tells that the player has taken a gift.</summary>
public sealed class GiftReceivedObserver
{
    public Action<UserRep, PersistentNotificationReward>? OnGiftRecieved { get; set; }

    public void NotifyGiftReceived(UserRep sender, PersistentNotificationReward giftContent) => OnGiftRecieved?.Invoke(sender, giftContent);
}
