using DataMainServer.CollectForRewardsEvent;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A collecting event's page in the menu: how much is collected, and whether a reward waits.</summary>
public sealed class CollectionEventMenuButton(GameEventId gameEvent, EventCard card, SceneObject lockedObject) : ZuvoBehaviour
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly EventPages pages = null!;

    private UniversalEventManager Manager => field ??= container.Resolve<UniversalEventManager>(gameEvent);

    public static EventPage Page(EventTheme theme, bool showBeforeEvent = false) => new(
        theme.Kind,
        menu => menu.Resolve<GameEventsManager>() is var events
            && (events.IsEventActive(theme.Kind) || (showBeforeEvent && events.IsEventUpcoming(theme.Kind))),
        () => Build(theme));

    protected override void OnStarted()
    {
        card.Clicked += () => pages.Open(Manager.DialogName!);
        Manager.OnStateReceived += Redraw;
        if (Manager.CachedState is { } state) Redraw(state);
        else Manager.ReceiveEventProgressRequest();
    }

    protected override void OnUpdated() => lockedObject.Active = !Manager.IsEventActive;

    protected override void OnDestroyed() => Manager.OnStateReceived -= Redraw;

    private static ScreenObject Build(EventTheme theme)
    {
        var locked = new ScreenObject("Locked")
        {
            Active = false, Place = (At.TopLeft, 18, -18, 36, 36), Components = [new Panel { Radius = 18 }],
            Children = [new ScreenObject("Lock") { Fill = new(8), Components = [new SignGraphic { Sign = Signs.Lock }] }],
        };
        var page = EventPages.Card(theme, out var card, progress: new ProgressBar { Tone = theme.Tone });
        (card.Counted, card.Note.Style) = (theme.Token, Theme.Round(17));
        page.AddComponent(new CollectionEventMenuButton(theme.Kind, card, locked));
        // The card turns its own parts round.
        var marks = new ScreenObject("Marks") { Fill = new(0) }.With(locked, new ScreenObject("RewardTip")
        {
            Place = (At.TopRight, -40, -16, 26, 26),
            Components = [new Badge { Text = LocText.CLAIM_BUTTON }, new EnableIfCollectionRewardsCollectable(theme.Kind)],
        });
        marks.Transform.SetParent(page.Transform, keepWorldPlace: false);
        return page;
    }

    private void Redraw(EventUserState state)
    {
        card.Note.Text = $"x{state.TotalCollectedItems}";
        card.Progress!.FillAmount = (float)state.TotalCollectedItems / Manager.TotalLimit;
    }
}
