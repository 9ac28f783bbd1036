/*
 * Passes static calls on to the InGameNotificationManager of the current world, so a feature can
 * show a toast without holding a reference to it. Find looks the manager up anew on each call, so
 * nothing is kept here between scenes. Where there is none, the call does nothing and IsTagInQueue
 * answers false.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The way by which every feature shows a short message, wherever it is called from.</summary>
public static class InGameNotificationManagerSingleton
{
    /// <inheritdoc cref="InGameNotificationManager.DisplayNotification"/>
    public static void DisplayNotification(
        string text, string? tag = null, bool allowDuplicates = false, InGameNotificationType notificationType = InGameNotificationType.NORMAL,
        SKColor? panelColor = null, Action? onClick = null, Picture? image = null, object? extraData = null, bool autoHideAll = false, bool truncate = false) =>
        Find()?.DisplayNotification(text, tag, allowDuplicates, notificationType, panelColor, onClick, image, extraData, autoHideAll, truncate);

    /// <inheritdoc cref="InGameNotificationManager.HideAllNotifications"/>
    public static void HideAllNotifications() => Find()?.HideAllNotifications();

    /// <inheritdoc cref="InGameNotificationManager.HideNotificationTag"/>
    public static void HideNotificationTag(string tag, bool clearAllScheduled = false) => Find()?.HideNotificationTag(tag, clearAllScheduled);

    /// <inheritdoc cref="InGameNotificationManager.IsTagInQueue"/>
    public static bool IsTagInQueue(string tag) => Find()?.IsTagInQueue(tag) ?? false;

    private static InGameNotificationManager? Find()
    {
        // The null goes on to the callers, whose ?. turns it into a skipped call: a toast that
        // can't be shown leaves an error in the log but doesn't interrupt the feature that asked
        // for it.
        var manager = World.Current.Find<InGameNotificationManager>();
        if (manager is null) LogUtil.LogError("Did not find notification manager.");
        return manager;
    }
}
