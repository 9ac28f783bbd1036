using Engine;
using SkiaSharp;

namespace Game;

public enum InGameNotificationType
{
    NORMAL,
    CHAT,
    POSITIVE,
    NEGATIVE,

    /// <summary>Shown like an ordinary one.</summary>
    CAFE,
}

/// <summary>Shows short messages over whatever is on the screen, one at a time; the others wait, and all wait for a great moment.</summary>
public sealed class InGameNotificationManager : Component
{
    private const float SecondsPerCharacter = 0.06f, ShortestTime = 1.5f;

    /// <summary>While more wait, each is shown for less time.</summary>
    private const float HurriedShare = 0.7f;

    private readonly List<NotificationData> notificationsQueue = new(5);
    [Inject] private readonly Container instantiator = null!;
    private InGameNotificationBase? currentNotification;
    private NotificationData? currentNotificationData;

    /// <summary>What a message is made of. Two that agree in everything are the same.</summary>
    private sealed record NotificationData(
        string Text, string? Tag, float DisplayTime, InGameNotificationType Type, SKColor? PanelColor, Action? OnClick, Picture? Image, object? ExtraData, bool Truncate);

    /// <param name="text">Ready to be read.</param>
    /// <param name="tag">By which it can be taken back.</param>
    /// <param name="allowDuplicates">Shows it although the same message is shown or waits.</param>
    /// <param name="notificationType">Gives it its colour.</param>
    /// <param name="panelColor">A colour of its own.</param>
    /// <param name="onClick">Otherwise a click sends the message away.</param>
    /// <param name="image">Beside the text.</param>
    /// <param name="extraData">For the view; a player who sent it.</param>
    /// <param name="autoHideAll">It takes the place of all others.</param>
    /// <param name="truncate">Long texts are cut.</param>
    public void DisplayNotification(
        string text, string? tag = null, bool allowDuplicates = false, InGameNotificationType notificationType = InGameNotificationType.NORMAL,
        SKColor? panelColor = null, Action? onClick = null, Picture? image = null, object? extraData = null, bool autoHideAll = false, bool truncate = false)
    {
        if (autoHideAll) HideAllNotifications();
        // Only what shows needs to be read.
        int length = (truncate ? InGameNotificationBase.Truncate(text) : text).Length;
        var data = new NotificationData(
            text, tag, (length * SecondsPerCharacter) + ShortestTime, notificationType, panelColor, onClick, image, extraData, truncate);
        if (!allowDuplicates && (data == currentNotificationData || notificationsQueue.Contains(data))) return;
        notificationsQueue.Add(data);
        if (currentNotification is null) ShowNext();
    }

    public void HideAllNotifications()
    {
        notificationsQueue.Clear();
        currentNotification?.ForceComplete();
    }

    /// <param name="tag">Of the message.</param>
    /// <param name="clearAllScheduled">Also of those that wait.</param>
    public void HideNotificationTag(string tag, bool clearAllScheduled = false)
    {
        if (clearAllScheduled) notificationsQueue.RemoveAll(data => data.Tag == tag);
        if (currentNotificationData?.Tag == tag) currentNotification?.ForceComplete();
    }

    /// <summary>Shown or waiting.</summary>
    public bool IsTagInQueue(string tag) => currentNotificationData?.Tag == tag || notificationsQueue.Exists(data => data.Tag == tag);

    /// <summary>What had to wait for a great moment.</summary>
    protected override void OnUpdated()
    {
        if (currentNotification is null && notificationsQueue.Count > 0) ShowNext();
    }

    private void ShowNext()
    {
        if (notificationsQueue is not [var next, ..] || World.Find<GreatMoment>(includeInactive: true) is { HasStage: true })
        {
            currentNotification?.SceneObject.Destroy();
            (currentNotification, currentNotificationData) = (null, null);
            return;
        }
        if (currentNotification is null)
        {
            currentNotification = instantiator.Create(Resources.Load<Template<InGameNotificationBase>>("Notifications/Notification")!, Transform);
            currentNotification.OnComplete += ShowNext;
        }
        notificationsQueue.RemoveAt(0);
        Show(next, notificationsQueue.Count >= 2 ? HurriedShare : 1);
    }

    private void Show(NotificationData data, float shareOfTime = 1)
    {
        currentNotificationData = data;
        currentNotification!.Notify(
            data.Text, data.DisplayTime * shareOfTime, data.Type, data.Image, data.ExtraData, data.PanelColor, data.OnClick, data.Truncate);
    }
}
