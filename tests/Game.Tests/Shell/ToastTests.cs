
/*
 * Drives the messages that slide over the game, frame by frame. The constructor makes a manager in
 * a container of its own; the tests queue messages through it, or through the singleton, and let
 * Frames pass the time. What the player would see is read back from the world through Shown and
 * PlaceOf, so queueing, sliding and removal are checked by their effect on the scene.
 */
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

    /// <summary>
    /// Null both when there is no toast and when its panel is inactive, so the gap between two
    /// messages reads as null.
    /// </summary>
    private string? Shown =>
        World.Find<InGameNotificationBase>() is { NotificationPanel.SceneObject.ActiveInHierarchy: true } toast ? toast.NormalNotificationText.Text : null;

    private float PlaceOf(InGameNotificationBase toast) => toast.NotificationPanel.AnchoredPosition.X;

    [Fact]
    public void A_message_slides_in_stays_to_be_read_and_slides_out()
    {
        InGameNotificationManagerSingleton.DisplayNotification("Ten marks!");
        // Two tiny steps are enough to create the toast but leave it outside the left edge, where
        // its X plus its width is below 0.
        Frames(2, 0.01);
        var toast = World.Find<InGameNotificationBase>()!;
        Assert.True(IsBeyondEdge());
        Frames(20, 0.1);
        Assert.Equal(("Ten marks!", Theme.ScreenMargin), (Shown, PlaceOf(toast)));
        // The reading time has just run out: two more steps find the toast left of its resting
        // place, on its way out.
        Frames(2, 0.1);
        Assert.InRange(PlaceOf(toast), -400, Theme.ScreenMargin - 1);
        Frames(5, 0.1);
        // Inactive objects are searched too, so the toast must be gone and not merely hidden.
        Assert.Null(World.Find<InGameNotificationBase>(includeInactive: true));

        bool IsBeyondEdge() => PlaceOf(toast) + toast.NotificationPanel.Width < 0;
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
            // Compares with the text recorded last, so a message that stays for many frames, or
            // comes twice in a row, is entered once. Frames without a toast are skipped.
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
        // With an onClick the click only runs it: the count rises to 1 and the message stays. It
        // has to be completed by hand before the next one can come.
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
    public void Messages_can_be_taken_back_even_before_they_come()
    {
        manager.DisplayNotification("a", tag: "x");
        manager.DisplayNotification("b", tag: "x");
        manager.DisplayNotification("c");
        Assert.True(manager.IsTagInQueue("x"));
        // No frame has run yet, so neither "a" nor "b" has been seen. Clearing the scheduled ones
        // as well leaves "c" as the first to appear.
        manager.HideNotificationTag("x", clearAllScheduled: true);
        Frames(5);
        Assert.Equal("c", Shown);
        // autoHideAll sends away what is shown, so "d" appears within five frames instead of
        // waiting for "c" to be read.
        manager.DisplayNotification("d", autoHideAll: true);
        Frames(5);
        Assert.Equal("d", Shown);
        manager.HideAllNotifications();
        Frames(1);
        Assert.Null(World.Find<InGameNotificationBase>(includeInactive: true));
        // Truncation keeps 40 characters and adds three dots, which also keeps the time on screen
        // short enough for the 50 frames below.
        manager.DisplayNotification(new string('e', 900), truncate: true);
        Frames(5);
        Assert.Equal(new string('e', 40) + "...", Shown);
        Frames(50);
        Assert.Null(Shown);
    }
}
