using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Shows a message from those who run the server. Once it was read, the server forgets it.</summary>
public sealed partial class AdminMessageDialog : ZuvoBehaviour
{
    public const string Path = "UI/AdminMessageDialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly PersistentNotificationsManager persistentNotificationsManager = null!;

    public required Button CloseButton { get; init; }

    public required SceneObject FriendlyDecoration { get; init; }

    public required SceneObject WarningDecoration { get; init; }

    public required Label MessageText { get; init; }

    public void Set(PersistentNotification notification)
    {
        if (notification.Type != PersistentNotificationType.AdminMessage)
        {
            LogUtil.LogError("Wrong notification type: " + notification.Type);
            dialog.CloseDialog();
            return;
        }
        CloseButton.Clicked += () => Remove(notification);
        var message = NetworkUtil.TryDeserializeThrift<NotificationAdminMessage>(notification.Data ?? []) ?? new();
        bool isWarning = message.MessageType == NotificationAdminMessageType.Warning;
        (FriendlyDecoration.Active, WarningDecoration.Active) = (!isWarning, isWarning);
        MessageText.Text = message.MessageText ?? "";
    }

    private void Remove(PersistentNotification notification)
    {
        CloseButton.Interactable = false;
        persistentNotificationsManager.RemoveNotification(notification.Id, _ => dialog.CloseDialog(), dialog.CloseDialog, this);
    }
}
