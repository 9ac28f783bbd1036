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

/// <summary>
/// What others cause, and can cause again and again. After a message of this kind has been shown, those that follow are told together, in
/// one sentence, and each time later; at a table once a minute.
/// </summary>
/// <param name="Kind">Those of the same kind fall together.</param>
/// <param name="Sum">The sentence for so many.</param>
/// <param name="Chime">Heard with each message that is shown, and so no more often.</param>
public sealed record ToastBundle(string Kind, Func<int, string> Sum, Action? Chime = null);

/// <summary>
/// Shows short messages over whatever is on the screen, one at a time; the others wait, and all wait for a great moment. They are never
/// more than one would care to read.
/// </summary>
public sealed class InGameNotificationManager : Component
{
    private const float SecondsPerCharacter = 0.06f, ShortestTime = 1.5f;

    /// <summary>Two full lines; there are never more.</summary>
    private const int MostCharacters = 200;

    /// <summary>While more wait, each is shown for less time.</summary>
    private const float HurriedShare = 0.7f;

    /// <summary>Between two messages of a kind at first, and at most.</summary>
    private const float FirstRest = 5, LongestRest = 60;

    /// <summary>At a table they cover the board: three senders may speak one after the other, and then one in so many seconds.</summary>
    private const float RestOfBoard = 20, AtOnceOverBoard = 2 * RestOfBoard;

    private const int MostBundles = 8, MostWaiting = 25, MostKeptOfBundle = 50;

    private readonly List<Waiting> notificationsQueue = new(5);
    private readonly Dictionary<string, (double Until, float Seconds)> rests = [];
    [Inject] private readonly Container instantiator = null!;
    private InGameNotificationBase? currentNotification;
    private Waiting? current;
    private HUD? board;
    private double boardRestsUntil;

    /// <summary>What a message is made of. Two that agree in everything are the same.</summary>
    private sealed record NotificationData(
        string Text, string? Tag, InGameNotificationType Type, SKColor? PanelColor, Action? OnClick, Picture? Image, object? ExtraData, bool Truncate);

    /// <summary>A message, or several that have fallen together.</summary>
    private sealed class Waiting(NotificationData first, ToastBundle? bundle)
    {
        private readonly List<NotificationData> parts = [first];
        private int unkept;

        public ToastBundle? Bundle => bundle;

        public bool IsEmpty => parts.Count == 0;

        /// <summary>What is shown. For several senders stands no single face.</summary>
        public NotificationData Data => parts.Count + unkept == 1 ? parts[0] : parts[0] with
        {
            Text = bundle!.Sum(parts.Count + unkept),
            Truncate = false,
            ExtraData = parts.TrueForAll(part => Equals(part.ExtraData, parts[0].ExtraData)) ? parts[0].ExtraData : null,
        };

        public void Add(NotificationData part)
        {
            if (parts.Count < MostKeptOfBundle) parts.Add(part);
            else unkept++;
        }

        public bool Contains(NotificationData data) => parts.Contains(data);

        public bool Has(string tag) => parts.Exists(part => part.Tag == tag);

        public void Withdraw(string tag) => parts.RemoveAll(part => part.Tag == tag);
    }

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
    /// <param name="bundle">For what others cause.</param>
    public void DisplayNotification(
        string text, string? tag = null, bool allowDuplicates = false, InGameNotificationType notificationType = InGameNotificationType.NORMAL,
        SKColor? panelColor = null, Action? onClick = null, Picture? image = null, object? extraData = null, bool autoHideAll = false, bool truncate = false,
        ToastBundle? bundle = null)
    {
        if (autoHideAll) HideAllNotifications();
        var data = new NotificationData(text, tag, notificationType, panelColor, onClick, image, extraData, truncate);
        if (!allowDuplicates && (current?.Contains(data) == true || notificationsQueue.Exists(waiting => waiting.Contains(data)))) return;
        if (bundle is not null && notificationsQueue.Find(waiting => waiting.Bundle?.Kind == bundle.Kind) is { } alike)
        {
            alike.Add(data);
            return;
        }
        if (bundle is not null && notificationsQueue.Count(static waiting => waiting.Bundle is not null) == MostBundles)
        {
            // Who has had his say makes room.
            if (notificationsQueue.Find(waiting => waiting.Bundle is { } other && rests.ContainsKey(other.Kind)) is not { } heard) return;
            notificationsQueue.Remove(heard);
        }
        if (notificationsQueue.Count == MostWaiting) notificationsQueue.RemoveAt(0);
        notificationsQueue.Add(new Waiting(data, bundle));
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
        if (clearAllScheduled)
        {
            notificationsQueue.ForEach(waiting => waiting.Withdraw(tag));
            notificationsQueue.RemoveAll(static waiting => waiting.IsEmpty);
        }
        if (current is null || !current.Has(tag)) return;
        current.Withdraw(tag);
        if (current.IsEmpty) currentNotification?.ForceComplete();
    }

    /// <summary>Shown or waiting.</summary>
    public bool IsTagInQueue(string tag) => current?.Has(tag) == true || notificationsQueue.Exists(waiting => waiting.Has(tag));

    /// <summary>What had to wait for a great moment.</summary>
    protected override void OnUpdated()
    {
        if (currentNotification is null && notificationsQueue.Count > 0) ShowNext();
    }

    private bool IsDue(Waiting waiting)
    {
        double now = World.Time.UnscaledNow;
        return waiting.Bundle is not { } bundle
            || ((!board.Exists() || now >= boardRestsUntil - AtOnceOverBoard) && !(rests.TryGetValue(bundle.Kind, out var rest) && now < rest.Until));
    }

    /// <summary>Who goes on rests longer each time. A minute of quiet makes up for all.</summary>
    private void Rest(string kind)
    {
        double now = World.Time.UnscaledNow;
        foreach (var (other, rest) in rests)
        {
            if (now > rest.Until + LongestRest) rests.Remove(other);
        }
        board = World.Find<HUD>();
        float seconds = board is not null ? LongestRest : rests.TryGetValue(kind, out var last) ? Math.Min(last.Seconds * 2, LongestRest) : FirstRest;
        rests[kind] = (now + seconds, seconds);
        if (board is not null) boardRestsUntil = Math.Max(boardRestsUntil, now) + RestOfBoard;
    }

    private void ShowNext()
    {
        // What the game itself has to say waits for nobody else's news, and who hasn't been heard lately for nobody who has.
        var next = notificationsQueue.Find(static waiting => waiting.Bundle is null)
            ?? notificationsQueue.Where(IsDue).MinBy(waiting => rests.GetValueOrDefault(waiting.Bundle!.Kind).Until);
        if (next is null || World.Find<GreatMoment>(includeInactive: true) is { HasStage: true })
        {
            currentNotification?.SceneObject.Destroy();
            (currentNotification, current) = (null, null);
            return;
        }
        if (currentNotification is null)
        {
            currentNotification = instantiator.Create(Resources.Load<Template<InGameNotificationBase>>("Notifications/Notification")!, Transform);
            currentNotification.OnComplete += ShowNext;
        }
        notificationsQueue.Remove(next);
        current = next;
        if (next.Bundle is { } bundle)
        {
            Rest(bundle.Kind);
            bundle.Chime?.Invoke();
        }
        var data = next.Data;
        // Only what shows needs to be read.
        int length = Math.Min((data.Truncate ? InGameNotificationBase.Truncate(data.Text) : data.Text).Length, MostCharacters);
        float seconds = ((length * SecondsPerCharacter) + ShortestTime) * (notificationsQueue.Count(IsDue) >= 2 ? HurriedShare : 1);
        currentNotification.Notify(data.Text, seconds, data.Type, data.Image, data.ExtraData, data.PanelColor, data.OnClick, data.Truncate);
    }
}
