using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A ranked event's page in the menu: the player's place, or how far he is with qualifying.</summary>
public sealed class LeaderboardEventMenuButton(GameEventId kind, EventCard card) : Component
{
    [Inject] private readonly LeaderboardEventInfoRepresentation info = null!;
    [Inject] private readonly StartSequence startSequence = null!;
    [Inject] private readonly EventPages pages = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;

    public static EventPage Page(EventTheme theme) => new(
        theme.Kind,
        menu => menu.Resolve<LeaderboardGameEventManager>() is var ranked && ranked.IsActive(theme.Kind)
            && ranked.ShouldPlayerSeeEventAsActive,
        () =>
        {
            var page = EventPages.Card(theme, out var card, new LeaderboardEventTimer());
            page.AddComponent(new LeaderboardEventMenuButton(theme.Kind, card));
            return page;
        });

    protected override void OnStarted()
    {
        card.Clicked += () => startSequence.AddDialog(() => pages.Open(BoardBrawlMenuDialog.PathOf(kind)));
        info.OnInfoChanged += Refresh;
        Refresh();
        // The known place is that before the last games.
        if (info.IsInAnyRoom)
        {
            mainServer.LeaderboardGameEventService.GetSelfLeaderboardEventRoomInfo(new()).SetTarget(this)
                .OnComplete(answer => info.SetRoomInfo(answer.SelfRoomInfo));
        }
    }

    protected override void OnDestroyed() => info.OnInfoChanged -= Refresh;

    private void Refresh() => card.Note.Text = info.IsInAnyRoom ? Translator.T(LocKey.PLACE_X, info.CurrentRankInRoom) : LocText.QUALIFICATION_TEXT;
}

/// <summary>Counts down to the end of qualifying; for who has a room, to the end of the event.</summary>
public sealed class LeaderboardEventTimer : Countdown
{
    [Inject] private readonly LeaderboardEventInfoRepresentation info = null!;

    protected override void OnStarted()
    {
        info.OnInfoChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => info.OnInfoChanged -= Refresh;

    protected override string Format(TimeSpan left) => GameEventTimer.DaysOrClock(left);

    private void Refresh()
    {
        if (info.LeaderboardEventInfo is { } held)
            SetTimestampUTC(info.IsInAnyRoom ? held.EventEndTimeTicks : held.QualificationEndTimeTicks);
    }
}
