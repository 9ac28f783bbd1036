using System.ComponentModel;
using System.Diagnostics;
using System.Text.Json;
using Externals;

namespace Game;

public sealed record AndroidNotification(string ChannelId, int NotificationId, string Title, string Description, string? Payload);

/// <summary>
/// Stands in for a phone's notifications. They are stored, and each shows once when it is due: as a toast while the window is in
/// front, else on the desktop. What fell due while the game was closed or the machine slept is old news, and is dropped.
/// </summary>
public sealed class AndroidNotificationsCenter : ZuvoBehaviour
{
    private const string StoreKey = "ScheduledReminders";
    private const long StaleAfterMillis = 15 * 60 * 1000;

    private List<Scheduled> scheduled = [];

    /// <summary>The window has the focus: a toast would be seen.</summary>
    public bool IsInFront { get; private set; } = true;

    /// <summary>Gets title and text; tests replace it.</summary>
    public Action<string, string> ShowOnDesktop { get; set; } = NotifySend;

    private static long NowMillis => MillisOf(TimeGetter.UtcNow);

    public static long MillisOf(DateTime time) =>
        (long)((time.Kind == DateTimeKind.Local ? time.ToUniversalTime() : time) - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>Takes the place of the one with the same id.</summary>
    public void ScheduleSimpleNotification(AndroidNotification notification, long timestampMillis)
    {
        scheduled.RemoveAll(entry => entry.Notification.NotificationId == notification.NotificationId);
        scheduled.Add(new(notification, timestampMillis));
        Store();
    }

    public void ClearNotification(int id)
    {
        if (scheduled.RemoveAll(entry => entry.Notification.NotificationId == id) > 0) Store();
    }

    /// <summary>Null when it isn't scheduled.</summary>
    public DateTime? DueTimeOf(int id) =>
        scheduled.Find(entry => entry.Notification.NotificationId == id) is { } found
            ? DateTime.UnixEpoch.AddMilliseconds(found.Due)
            : null;

    protected override void OnCreated()
    {
        try
        {
            var stored = JsonSerializer.Deserialize<Scheduled?[]>(ZuvoPlayerPrefs.GetString(StoreKey, "[]")!, StoredJson.Format) ?? [];
            scheduled = [.. stored.OfType<Scheduled>().Where(static entry => entry.Notification is not null && entry.Due > NowMillis)];
        }
        catch (JsonException exception)
        {
            LogUtil.LogWarning("The stored reminders can't be read: " + exception.Message);
        }
    }

    protected override void OnFocused(bool focused) => IsInFront = focused;

    protected override void OnUpdated()
    {
        for (int i = 0; i < scheduled.Count; i++)
        {
            var (notification, due) = scheduled[i];
            if (due > NowMillis) continue;
            scheduled.RemoveAt(i--);
            Store();
            if (NowMillis - due > StaleAfterMillis) continue;
            if (IsInFront) ReminderToast.Show(notification.Title, notification.Description);
            else ShowOnDesktop(notification.Title, notification.Description);
        }
    }

    private static void NotifySend(string title, string text)
    {
        try
        {
            Process.Start("notify-send", ["--app-name=Backgammon", "--", title, text]).Dispose();
        }
        catch (Win32Exception)
        {
            LogUtil.Log("This desktop shows no notices: notify-send is not installed.");
        }
    }

    private void Store() => StoredJson.Write(StoreKey, scheduled);

    [StoredAs("Reminder")]
    private sealed record Scheduled(AndroidNotification Notification, long Due);
}
