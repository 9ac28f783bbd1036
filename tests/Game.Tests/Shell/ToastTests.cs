
namespace Game.Tests;

public sealed class ToastTests : LibraryTest
{
    private readonly InGameNotificationManager manager;

    public ToastTests()
    {
        Wings.Register();
        var container = new Container(home: World.Root);
        container.BindInstance(new AvatarPictureRenderManager());
        container.BindInstance(new FlagLoader());
        manager = container.CreateComponent<InGameNotificationManager>();
    }

    private string? Shown =>
        World.Find<InGameNotificationBase>() is { NotificationPanel.SceneObject.ActiveInHierarchy: true } toast ? toast.NormalNotificationText.Text : null;

    private float PlaceOf(InGameNotificationBase toast) => toast.NotificationPanel.AnchoredPosition.X;

    [Fact]
    public void A_message_slides_in_stays_to_be_read_and_slides_out()
    {
        InGameNotificationManagerSingleton.DisplayNotification("Ten marks!");
        Frames(2, 0.01);
        var toast = World.Find<InGameNotificationBase>()!;
        Assert.True(IsBeyondEdge());
        Frames(20, 0.1);
        Assert.Equal(("Ten marks!", Theme.ScreenMargin), (Shown, PlaceOf(toast)));
        Frames(2, 0.1);
        Assert.InRange(PlaceOf(toast), -400, Theme.ScreenMargin - 1);
        Frames(5, 0.1);
        Assert.Null(World.Find<InGameNotificationBase>(includeInactive: true));

        bool IsBeyondEdge() => PlaceOf(toast) + toast.NotificationPanel.Width < 0;
    }

    [Fact]
    public void A_message_without_end_stays_no_longer_than_its_two_lines_take()
    {
        manager.DisplayNotification(string.Concat(Enumerable.Repeat("marks ", 4000)));
        Frames(20, 0.1);
        Assert.NotNull(Shown);
        Frames(150, 0.1);
        Assert.Null(Shown);
    }

    [Fact]
    public void Messages_wait_for_each_other_and_the_same_one_comes_once()
    {
        manager.DisplayNotification("one");
        manager.DisplayNotification("one");
        manager.DisplayNotification("two", tag: "t");
        manager.DisplayNotification("two", tag: "t");
        manager.DisplayNotification("two", tag: "t", allowDuplicates: true);
        manager.DisplayNotification("three");
        var seen = new List<string?>();
        for (int i = 0; i < 200; i++)
        {
            Frames(1);
            if (Shown is { } text && seen.LastOrDefault() != text) seen.Add(text);
        }
        Assert.Equal(["one", "two", "three"], seen);
        Assert.False(manager.IsTagInQueue("t"));
    }

    [Fact]
    public void A_click_sends_a_message_away_unless_it_has_a_use_of_its_own()
    {
        int clicks = 0;
        manager.DisplayNotification("a long message that would be shown for quite some time", onClick: () => clicks++);
        manager.DisplayNotification("another message that would be shown for quite some time");
        Frames(10);
        var toast = World.Find<InGameNotificationBase>()!;
        toast.PanelButton.Click();
        Frames(6);
        Assert.Equal((1, "a long message that would be shown for quite some time"), (clicks, Shown));
        toast.CompleteWithAnimation();
        Frames(15);
        Assert.Equal("another message that would be shown for quite some time", Shown);
        toast.PanelButton.Click();
        Frames(6);
        Assert.Null(World.Find<InGameNotificationBase>(includeInactive: true));
    }

    [Fact]
    public void What_others_cause_falls_together_and_never_crowds_out_the_player()
    {
        int chimes = 0;
        manager.DisplayNotification("first");
        for (int i = 0; i < 1000; i++) manager.DisplayNotification($"{i}", tag: $"{i}", bundle: News("ann"));
        for (int i = 0; i < 1000; i++) manager.DisplayNotification($"one of {i}", bundle: News($"{i}"));
        manager.DisplayNotification("own");
        manager.HideNotificationTag("0", clearAllScheduled: true);
        var seen = new List<string?>();
        for (int i = 0; i < 600; i++)
        {
            Frames(1);
            if (Shown is { } text && seen.LastOrDefault() != text) seen.Add(text);
        }
        Assert.Equal(["first", "own", "999 of ann"], seen.Take(3));
        Assert.InRange(seen.Count, 4, 10);
        Assert.Equal(seen.Count - 2, chimes);

        manager.DisplayNotification("first");
        for (int i = 0; i < 3; i++) manager.DisplayNotification($"{i}", tag: $"{i}", bundle: News("ann"));
        manager.HideNotificationTag("first", clearAllScheduled: true);
        manager.HideNotificationTag("1", clearAllScheduled: true);
        Frames(40);
        Assert.Equal("2 of ann", Shown);
        manager.HideNotificationTag("0");
        manager.HideNotificationTag("2");
        Frames(1);
        Assert.Null(Shown);

        ToastBundle News(string kind) => new(kind, count => $"{count} of {kind}", () => chimes++);
    }

    [Fact]
    public void Whoever_has_not_been_heard_lately_comes_before_those_who_speak_all_the_time()
    {
        string[] busy = ["ann", "ben", "cleo"];
        foreach (string sender in busy) Say(sender, "hello");
        Frames(200);
        manager.DisplayNotification("own");
        foreach (string sender in busy) Say(sender, "again");
        Say("dora", "hello");
        var seen = new List<string?>();
        for (int i = 0; i < 200; i++)
        {
            Frames(1);
            if (Shown is { } text && seen.LastOrDefault() != text) seen.Add(text);
        }
        Assert.Equal(["own", "dora: hello", "ann: again", "ben: again", "cleo: again"], seen);

        void Say(string sender, string words) => manager.DisplayNotification($"{sender}: {words}", bundle: new ToastBundle(sender, static _ => ""));
    }

    [Fact]
    public void Messages_can_be_taken_back_even_before_they_come()
    {
        manager.DisplayNotification("a", tag: "x");
        manager.DisplayNotification("b", tag: "x");
        manager.DisplayNotification("c");
        Assert.True(manager.IsTagInQueue("x"));
        manager.HideNotificationTag("x", clearAllScheduled: true);
        Frames(5);
        Assert.Equal("c", Shown);
        manager.DisplayNotification("d", autoHideAll: true);
        Frames(5);
        Assert.Equal("d", Shown);
        manager.HideAllNotifications();
        Frames(1);
        Assert.Null(World.Find<InGameNotificationBase>(includeInactive: true));
        manager.DisplayNotification(new string('e', 900), truncate: true);
        Frames(5);
        Assert.Equal(new string('e', 40) + "...", Shown);
        Frames(50);
        Assert.Null(Shown);
    }
}
