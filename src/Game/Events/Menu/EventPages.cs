using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <param name="Kind">Its event.</param>
/// <param name="IsShown">Asked twice a second, with the menu's services.</param>
/// <param name="Build">An <see cref="EventCard"/> with what fills it.</param>
public sealed record EventPage(GameEventId Kind, Func<Container, bool> IsShown, Func<ScreenObject> Build);

/// <summary>Keeps the pages of the events pager in step with the calendar: each is built when its time comes, and goes with it.</summary>
public sealed class EventPages : ZuvoBehaviour
{
    private const float CheckSeconds = 0.5f;

    public static readonly IReadOnlyList<EventPage> All =
    [
        DiceStormDialog.Page,
        CollectionEventMenuButton.Page(EventTheme.DiceMadness),
        CollectionEventMenuButton.Page(EventTheme.LuckySeven),
        CollectionEventMenuButton.Page(EventTheme.DoubleBlast),
        HotBoardPage.Page,
        OwnRoomPages.Blitz,
        OwnRoomPages.Hypergammon,
        OwnRoomPages.Vip,
        WinterCalendarPage.Page,
        LeaderboardEventMenuButton.Page(EventTheme.BoardBrawl),
        LeaderboardEventMenuButton.Page(EventTheme.PeaceAndRoll),
        CollectionEventMenuButton.Page(EventTheme.Hearts),
        CollectionEventMenuButton.Page(EventTheme.CandyCanes),
        CollectionEventMenuButton.Page(EventTheme.Eggs, showBeforeEvent: true),
    ];

    [Inject] private readonly Container container = null!;
    [Inject] private readonly MenuEventView pager = null!;
    [Inject] private readonly GameEventsManager events = null!;
    private readonly Dictionary<GameEventId, (SceneObject Page, string Occurrence)> shown = [];

    /// <summary>With the event's scene and name, and a clock that counts down on it.</summary>
    public static ScreenObject Card(EventTheme theme, out EventCard card, Countdown? clock = null, ProgressBar? progress = null)
    {
        card = new EventCard { Picture = theme.Scene(), Title = { Text = theme.Name }, Progress = progress };
        clock ??= new GameEventTimer { GameEventId = theme.Kind };
        clock.TimeLeftText = card.TimeLeft;
        return new ScreenObject($"{theme.Kind}_Page") { Components = [card, clock] };
    }

    /// <summary>Opens an event's dialog, which will shrink into the pager when it closes.</summary>
    public IDialog Open(string path)
    {
        var dialog = container.Resolve<DialogManager>().CreateDialog(path);
        (dialog as DialogFadeTo)?.SetFadeOutTransform(Rect);
        return dialog;
    }

    protected override void OnStarted() => Check();

    private void Check()
    {
        foreach (var page in All)
        {
            // After a long sleep the next event of the same kind may run already.
            string? occurrence = page.IsShown(container) ? events.FindFirstEvent(page.Kind)?.Guid ?? "" : null;
            if (shown.TryGetValue(page.Kind, out var present) && present.Occurrence != occurrence)
            {
                present.Page.Destroy();
                shown.Remove(page.Kind);
            }
            if (occurrence is not null && !shown.ContainsKey(page.Kind))
                shown[page.Kind] = (container.CreateTree(new Template<EventCard>(page.Build), pager.PageParent), occurrence);
        }
        RunAfter(CheckSeconds, Check);
    }
}
