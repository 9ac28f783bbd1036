using Engine;
using Externals;

namespace Game;

/// <summary>Keeps the push messages that the player has opened, until a feature has acted on them.</summary>
public sealed class PushNotificationHandler(PushMessaging messaging) : IInitializable
{
    private readonly List<Notification> unconsumedNotifications = [];

    public delegate void OnHandleNotificationHandler(Notification notification);

    public event OnHandleNotificationHandler? OnHandleNotification;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<Notification> UnconsumedNotifications => unconsumedNotifications;

    public void Initialize() => messaging.MessageReceived += (message, isOpened) =>
    {
        if (message.Data is not { Count: > 0 } data) return;
        string entries = string.Join('\n', LoginCodes.LeftOutOf(data).Select(static pair => $"Key = {pair.Key}, Value = {pair.Value},"));
        LogUtil.LogWarning($"Firebase MessageReceived. NotificationOpened: {isOpened} - Data: {entries}");
        if (!isOpened) return;
        var notification = new Notification(new Dictionary<string, string>(data));
        unconsumedNotifications.Add(notification);
        OnHandleNotification?.Invoke(notification);
    };

    public bool ConsumeNotification(Notification notification) => unconsumedNotifications.Remove(notification);

    public sealed class Notification(IReadOnlyDictionary<string, string> data)
    {
        public IReadOnlyDictionary<string, string> Data => data;

        public bool HasParameter(string key) => data.ContainsKey(key);

        public string? GetParameter(string key, string? defaultValue) => data.TryGetValue(key, out string? value) ? value : defaultValue;
    }
}
