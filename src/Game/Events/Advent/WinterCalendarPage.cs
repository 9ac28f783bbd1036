using DataMainServer.GameEvents;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>The calendar's page in the events pager: the player's keys, and a badge while they open a door.</summary>
public sealed class WinterCalendarPage(EventCard card) : Component
{
    /// <summary>It goes by the player's own doors: the mark of a completed event belongs to the device.</summary>
    public static readonly EventPage Page = new(
        GameEventId.ADVENT_CALENDAR,
        static menu => menu.Resolve<KeyGameEvent>() is { IsComplete: false } advent && advent.TryGetEvent(out _),
        static () =>
        {
            var page = EventPages.Card(EventTheme.Advent, out var card, new KeyEventTimer());
            page.AddComponent(new WinterCalendarPage(card));
            page.AddComponent(new OpensEventDialog(KeyEventDialog.Path));
            page.AddComponent(new TransformTagMono { Tag = TransformTag.ADVENT_CALENDAR_MENU });
            return page;
        });

    [Inject] private readonly KeyGameEvent keyGameEvent = null!;

    protected override void OnStarted()
    {
        keyGameEvent.OnInfoChanged += RefreshUI;
        RefreshUI();
    }

    protected override void OnDestroyed() => keyGameEvent.OnInfoChanged -= RefreshUI;

    private void RefreshUI()
    {
        card.Note.Text = Translator.T(LocKey.YOU_HAVE_X_TEXT, keyGameEvent.State?.KeysCount ?? 0);
        card.Badge = keyGameEvent.HasUnlockableItems() ? "!" : "";
    }
}

/// <summary>Counts down to the last moment at which a door opens, and then to the end.</summary>
public sealed class KeyEventTimer : StagedCountdown
{
    [Inject] private readonly KeyGameEvent keyGameEvent = null!;

    protected override TimeSpan Left =>
        keyGameEvent.TryGetTimeTillLastMomentWhenCanUnlock(out var left) || keyGameEvent.TryGetTimeTillEventEnd(out left)
            ? left
            : TimeSpan.Zero;
}
