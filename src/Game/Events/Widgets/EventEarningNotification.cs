using System.Numerics;
using DataMainServer.GameEvents;
using Engine;

namespace Game;

/// <summary>The items that the game at this table has brought for each event.</summary>
public interface IEventEarnings
{
    event Action? OnItemEarned;

    int GetEarningsForEvent(GameEventId eventId);
}

/// <summary>Slides across the screen, once, when a game has brought an item of its event.</summary>
public sealed class EventEarningNotification : Component
{
    [Inject] private readonly IEventEarnings eventEarnings = null!;

    public required GameEventId GameEvent { get; init; }

    /// <summary>What slides: a child, for it is switched off meanwhile.</summary>
    public required RectTransform NotificationTransform { get; init; }

    public Label? CandiesEarnedText { get; init; }

    public float ShowDelay { get; init; }

    /// <summary>Seconds for which it stands still.</summary>
    public float Duration { get; init; } = 2;

    /// <summary>It comes from the edge that is nearer, and leaves there.</summary>
    private float Outwards => Rect.ToScreen(Vector2.Zero).X * 2 < World.Display.Size.Width ? 1 : -1;

    protected override void OnStarted()
    {
        NotificationTransform.SceneObject.Active = false;
        eventEarnings.OnItemEarned += ShowIfEarned;
        ShowIfEarned();
    }

    protected override void OnDestroyed() => eventEarnings.OnItemEarned -= ShowIfEarned;

    private void ShowIfEarned()
    {
        int count = eventEarnings.GetEarningsForEvent(GameEvent);
        if (count <= 0) return;
        eventEarnings.OnItemEarned -= ShowIfEarned;
        CandiesEarnedText?.Text = $"+{count}";
        float rest = NotificationTransform.Pivot.X;
        Tweens.Sequence().For(this).Delay(ShowDelay)
            .Call(() => NotificationTransform.SceneObject.Active = true)
            .Append(Slide(rest + (1.5f * Outwards), rest, 0.5f).Ease(Ease.OutSine))
            .Interval(Duration)
            .Append(Slide(rest, rest + (3 * Outwards), 0.8f).Ease(Ease.InSine))
            .OnComplete(() => NotificationTransform.SceneObject.Active = false);
    }

    /// <summary>By the pivot, so that the way is measured in its own widths.</summary>
    private Tween<float> Slide(float from, float to, float seconds) =>
        Tweens.Value(from, to, seconds, x => NotificationTransform.Pivot = NotificationTransform.Pivot with { X = x });
}
