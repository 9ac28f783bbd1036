using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class EventWidgetTests
{
    private const GameEventId Running = GameEventId.HOT_BOARD, Coming = GameEventId.VIP_MIRVENS;

    [Fact]
    public void Screens_follow_the_calendar()
    {
        using var stage = new OnlineStage(level: 25);
        var (now, events) = (TimeGetter.UtcNow, stage.Get<GameEventsManager>());
        var coming = new GameEvent { EventId = Coming, StartTimestampUTC = now.AddHours(51.5).Ticks, EndTimestampUTC = now.AddHours(60).Ticks };
        events.SetGameEventsInfo(new GameEventsInfo { ActiveEvents = [new GameEvent { EventId = Running }], UpcomingEvents = [coming] });
        var time = new Label();
        ScreenObject[] variants = [new("running"), new("coming"), new("ordinary")];
        var template = new Template<Panel>(() => new ScreenObject("spawned") { Components = [new Panel()] });
        var all = new ScreenObject
        {
            Children =
            [
                new ScreenObject("during") { Components = [new GameEventEnableSceneObject { ForEvent = Running }] },
                new ScreenObject("early") { Components = [new GameEventEnableSceneObject { ForEvent = Coming }] },
                new ScreenObject("unless") { Components = [new GameEventDisableSceneObject { ForEvent = Running }] },
                new ScreenObject("while") { Components = [new GameEventEnableSceneObjectUpdate { ForEvent = Running }] },
                .. variants,
            ],
            Components =
            [
                new GameEventSelectVariant { EventsToInstances = [(Running, variants[0]), (Coming, variants[1])], DefaultInstance = variants[2] },
                new GameEventSpawnTemplate { ForEvent = Running, Template = template },
                new GameEventSpawnTemplate { ForEvent = Coming, Template = template },
                new GameEventTimer { GameEventId = Coming, TimeLeftText = time },
            ],
        };
        stage.Show(all);
        Assert.Equal(("during while running spawned", "2d 3h"), (Shown(), time.Text));

        events.SetGameEventsInfo(null);
        stage.Frames(1);
        Assert.Equal("during running spawned", Shown());
        stage.Server.Clock.Now = now.AddHours(52);
        stage.Frames(1);
        Assert.Equal("07:59:59", time.Text);

        string Shown() => string.Join(' ', all.Children.Where(child => child.Active).Select(child => child.Name));
    }

    [Fact]
    public void An_earned_item_is_announced_once_and_only_by_its_own_event()
    {
        var (earnings, count, slip) = (new Earnings(), new Label(), new ScreenObject("Slip"));
        var notification = new EventEarningNotification { GameEvent = Running, NotificationTransform = slip.Rect, CandiesEarnedText = count };
        var services = new Container();
        services.BindInstance<IEventEarnings>(earnings);
        services.Inject(notification);
        using var stage = BareScreen.With(new ScreenObject { Components = [notification], Children = [slip] });
        foreach (var (kind, isShown) in new[] { (Coming, false), (Running, true), (Running, false) })
        {
            earnings.Earn(kind);
            stage.Settle();
            Assert.Equal(isShown, slip.Active);
            stage.RunUntil(() => !slip.Active, "its end");
        }
        Assert.Equal("+1", count.Text);
    }

    private sealed class Earnings : IEventEarnings
    {
        private readonly List<GameEventId> earned = [];

        public event Action? OnItemEarned;

        public int GetEarningsForEvent(GameEventId eventId) => earned.Count(kind => kind == eventId);

        public void Earn(GameEventId kind)
        {
            earned.Add(kind);
            OnItemEarned?.Invoke();
        }
    }
}
