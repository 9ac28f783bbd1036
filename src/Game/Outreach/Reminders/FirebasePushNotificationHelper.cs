using System.Runtime.CompilerServices;
using Engine;

namespace Game;

/// <summary>Serves a feature with a value of an opened push message: one of the last few, or the next that has it.</summary>
public sealed class FirebasePushNotificationHelper(PushNotificationHandler pushNotificationHandler) : IInitializable
{
    private const int HISTORY_MAX_SIZE = 10;

    /// <summary>By key. A handler is dropped together with its target.</summary>
    private readonly Dictionary<string, ConditionalWeakTable<SceneObject, DataValueHandler>> handlers = [];

    public delegate void DataValueHandler(string value);

    /// <summary>The oldest first. Serving takes nothing out.</summary>
    public List<PushNotificationHandler.Notification> History { get; set; } = [];

    public void Initialize() => pushNotificationHandler.OnHandleNotification += notification =>
    {
        History.Add(notification);
        if (History.Count >= HISTORY_MAX_SIZE) History.RemoveAt(0);
        foreach (var (key, waiting) in handlers.ToList())
        {
            if (waiting.All(one => TryHandle(key, one.Value, one.Key))) handlers.Remove(key);
        }
    };

    /// <summary>A key has one handler, which is called once, and only while its target lives.</summary>
    public void HandleLastFromHistoryOrNextToCome(string dataKey, DataValueHandler dataValueHandler, SceneObject? target)
    {
        if (!TryHandle(dataKey, dataValueHandler, target)) handlers[dataKey] = new() { { target!, dataValueHandler } };
    }

    public void RemoveHandler(string dataKey) => handlers.Remove(dataKey);

    private bool TryHandle(string key, DataValueHandler handler, SceneObject? target)
    {
        if (!target.Exists()) return true;
        if (History.Find(message => message.HasParameter(key)) is not { } oldest) return false;
        handler(oldest.Data[key]);
        return true;
    }
}
