/*
 * Tests the horizontal scroll snap view by drag, wheel, arrow keys, buttons and direct calls, with
 * reading from either side. Each test sets up a snap, lets Open build the view and its controls
 * around it, acts, waits, and then asks AssertShown whether the expected page fills the view. The
 * four pages are kept in a field, so a test can name a page by its object even after it has been
 * hidden, removed or added again. Handlers that record events are joined after Open and so hear
 * nothing of the start.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Tests.Stage;

public sealed class PagedViewTests
{
    /// <summary>
    /// Seconds that outlast a glide, for tests that can't wait for an end event or that must show
    /// that none comes.
    /// </summary>
    private const double Glide = 1.6;

    private readonly ScreenObject[] pages = [.. Enumerable.Range(0, 4).Select(i => new ScreenObject($"Page {i}"))];

    /// <summary>
    /// Parts in beside join the view's own object before the stage starts, so they find the snap
    /// next to them. On the screen of 1280 the margins of 190 leave a page width of 900, on which
    /// the drag lengths in the tests rest.
    /// </summary>
    private Stage Open(ZuvoScrollSnapBase snap, bool fromRight = false, params Component[] beside)
    {
        var (view, turner) = (PagesLook.View(snap, pages), PagesLook.Turner(snap));
        foreach (var component in beside) view.AddComponent(component);
        view.Rect.Stretch(190, 100, 190, 100);
        turner.Rect.Place(At.Bottom, 0, 30, 400, 40);
        return BareScreen.With(fromRight, view, turner);
    }

    /// <summary>What the player sees, whatever the view believes.</summary>
    private void AssertShown(int page, ZuvoScrollSnapBase snap)
    {
        // Three things must agree: the page has the size of the view, lies in its middle and is
        // the one the snap calls current. A wrong offset with a right index fails here.
        Assert.Equal(snap.Rect.Size, pages[page].Rect.Size);
        Assert.Equal(MiddleOf(snap.Rect), MiddleOf(pages[page].Rect), 0.5f);
        Assert.Same(pages[page], snap.CurrentPageObject());

        // Measured on the screen and not in the parent, so the offset of the scrolled content
        // counts too.
        static float MiddleOf(RectTransform rect) => RectTransformUtils.GetRectCenterScreenPosition(rect).X;
    }

    [Theory]
    // A fling turns one page; a slow drag goes to the nearest.
    [InlineData("hard", -200, 0.1, 2), InlineData("hard", 200, 0.1, 0), InlineData("hard", -200, 1.5, 1), InlineData("hard", -520, 2, 2)]
    // A short drag turns one page, one of more than a third goes back, one of more than half goes on.
    [InlineData("fast", -150, 1, 2), InlineData("fast", -350, 1, 1), InlineData("fast", -500, 1, 2)]
    // With a longer reach, every drag leads on.
    [InlineData("far", -150, 1, 2), InlineData("far", -450, 1, 2), InlineData("far", 450, 1, 0)]
    // Without a rule the row runs out first.
    [InlineData("free", -60, 1, 1), InlineData("free", -400, 0.1, 3)]
    public void A_drag_ends_on_a_page(string rule, float way, double seconds, int page)
    {
        // With pages of 900, half is 450 and a third is 300. So "hard" with -200 in 1.5 seconds
        // falls back to 1 and -520 goes on to 2. For "fast", -150 is within 300 and turns, -350 is
        // past it but short of 450 and falls back, and -500 goes on. "far" moves the reach to 450,
        // so no gap is left between the two rules.
        var snap = new ZuvoHorizontalScrollSnap
        {
            StartingScreen = 1, UseHardSwipe = rule == "hard", UseFastSwipe = rule is "fast" or "far", FastSwipeReach = rule == "far" ? 0.5f : 1 / 3f,
        };
        using var stage = Open(snap);
        var ends = new List<int>();
        snap.OnSelectionChangeEndEvent += ends.Add;
        stage.Drag(BareScreen.Middle, BareScreen.Middle + new Vector2(way, 0), seconds);
        stage.Settle();
        AssertShown(page, snap);
        // One drag gives one end event, also when the view falls back to the page it started from.
        Assert.Equal([page], ends);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Buttons_wheel_and_arrows_turn_one_page_a_step(bool fromRight)
    {
        var snap = new ZuvoHorizontalScrollSnap();
        using var stage = Open(snap, fromRight);
        // The key that leads on is the one that points where reading goes, so both sides can share
        // the steps below.
        var (on, back) = fromRight ? (Key.Left, Key.Right) : (Key.Right, Key.Left);
        // Page 0 has nothing before it, and the first step shows that the key back does nothing
        // there either. A wheel turn of -3 still counts as one page, and at page 3 a further one
        // changes nothing.
        Assert.False(snap.PrevButton!.Interactable);
        (Action Turn, int Page)[] steps =
        [
            (() => stage.Press(back), 0), (() => stage.Press(on), 1), (() => stage.Wheel(-3), 2), (() => stage.Tap("NextPage"), 3),
            (() => stage.Wheel(-1), 3), (() => stage.Tap("PreviousPage"), 2), (() => stage.Press(back), 1),
            // The second press comes before the row has moved half a page.
            (() => Array.ForEach([on, on], key => stage.Press(key)), 3),
        ];
        foreach (var (turn, page) in steps)
        {
            turn();
            stage.Settle();
            AssertShown(page, snap);
        }
        Assert.Equal((3, false), (snap.Pagination!.Page, snap.NextButton!.Interactable));
        // Read from the right, the row itself is turned round: the last page lies to the left of
        // the first.
        Assert.Equal(fromRight, pages[3].Transform.Position.X < pages[0].Transform.Position.X);
    }

    [Fact]
    public void Arrows_leave_a_view_alone_that_is_covered()
    {
        var snap = new ZuvoHorizontalScrollSnap();
        using var stage = Open(snap);
        // The cover joins the same parent after the view and so lies over it, filling the screen
        // with a panel.
        new ScreenObject("Cover") { Fill = new(0), Components = [new Panel()] }.Transform.SetParent(snap.Transform.Parent, false);
        stage.Press(Key.Right);
        stage.Settle();
        AssertShown(0, snap);
    }

    [Fact]
    public void A_glide_reports_the_pages_it_passes_and_a_jump_never_ends()
    {
        var snap = new ZuvoHorizontalScrollSnap();
        using var stage = Open(snap);
        List<int> passed = [], chosen = [], ends = [];
        snap.OnPageChanged += passed.Add;
        snap.OnSelectionPageChangedEvent += chosen.Add;
        snap.OnSelectionChangeEndEvent += ends.Add;
        // Both goals lie just outside 0 to 3 and are dropped without an event, or they would show
        // up in the lists below.
        snap.GoToScreen(-1);
        snap.GoToScreen(4);
        snap.GoToScreen(3);
        stage.Settle();
        // OnPageChanged first names the goal, then each page as the row passes it, beginning with
        // the one it leaves.
        Assert.Equal([3, 0, 1, 2, 3], passed);
        snap.GoToScreen(1, instant: true);
        AssertShown(1, snap);
        // Time for a late end event to come in. The jump is told as a choice, but only the glide
        // has an end.
        stage.Run(Glide);
        Assert.Equal([3, 1], chosen);
        Assert.Equal([3], ends);
    }

    [Fact]
    public void The_page_stays_when_the_window_changes_also_in_the_middle_of_a_glide()
    {
        var snap = new ZuvoHorizontalScrollSnap { StartingScreen = 2 };
        using var stage = Open(snap);
        stage.World.Display.Resize(1900, 720);
        stage.Frames(1);
        AssertShown(2, snap);
        // Two frames into the glide to page 0 the size changes again. One frame later the view
        // must already rest on the goal, not on a page between.
        snap.GoToScreen(0);
        stage.Frames(2);
        stage.World.Display.Resize(1280, 720);
        stage.Frames(1);
        AssertShown(0, snap);
    }

    [Fact]
    public void Pages_may_be_taken_and_added_and_a_single_one_has_no_controls()
    {
        var snap = new ZuvoHorizontalScrollSnap { StartingScreen = 3 };
        using var stage = Open(snap);
        // The index must be below the count of four, else the answer is null. Taking the last page
        // while it is current moves the view to the one before it.
        Assert.Null(snap.RemoveChild(4));
        Assert.Same(pages[3], snap.RemoveChild(3));
        AssertShown(2, snap);
        Assert.Equal(3, snap.RemoveAllChildren().Length);
        snap.AddChild(pages[1]);
        // With one page left the button can't be seen at all, and it comes back with the second
        // page.
        Assert.Null(stage.See("NextPage"));
        snap.AddChild(pages[3]);
        stage.Drag(BareScreen.Middle, BareScreen.Middle - new Vector2(600, 0));
        stage.Settle();
        AssertShown(3, snap);
        Assert.NotNull(stage.See("NextPage"));
    }

    [Fact]
    public void Only_pages_near_the_current_one_are_active_when_a_mask_is_named()
    {
        var snap = new ZuvoHorizontalScrollSnap { MaskBuffer = 0.5f };
        using var stage = Open(snap);
        snap.MaskArea = snap.Rect;
        snap.GoToScreen(3, instant: true);
        // At page 3 its neighbour stays on and the two pages further off are switched off.
        Assert.Equal([false, false, true, true], pages.Select(page => page.Active));
    }

    [Fact]
    public void A_carousel_survives_pages_that_come_and_go()
    {
        var snap = new ZuvoHorizontalScrollSnap_Dynamic { StartingScreen = 2 };
        pages[1].Active = false;
        using var stage = Open(snap, beside: new ZuvoHorizontalScrollSnap_DynamicWithPaginationAndAutoRefresh());
        // Hidden pages don't count: with page 1 off, the row is 0, 2, 3, and index 2 is pages[3].
        AssertShown(3, snap);
        pages[3].Active = false;
        // The test only sets Active and calls nothing on the snap, so the extra half second is
        // there for the change to be noticed before any glide.
        stage.Run(0.5 + Glide);
        AssertShown(2, snap);
        // No empty page is left where the last one was.
        Assert.Equal((2, 2 * snap.Rect.Width), (snap.Pagination!.Pages, snap.ScrollRect.Content.Width));

        (pages[2].Active, pages[3].Active) = (false, true);
        stage.Run(0.5 + Glide);
        AssertShown(3, snap);
        // The row is now 0 and 3, so index 1 takes pages[3] and leaves page 0 current.
        Assert.Same(pages[3], snap.RemoveChild(1));
        AssertShown(0, snap);
    }

    [Fact]
    public void A_carousel_turns_round_by_itself_but_not_under_the_hand()
    {
        var snap = new ZuvoHorizontalScrollSnap { StartingScreen = 2, UseHardSwipe = true };
        using var stage = Open(snap, beside: new AutoPageSwitcher { TimeToChangePage = 2 });
        var chosen = new List<int>();
        snap.OnSelectionPageChangedEvent += chosen.Add;
        // The finger stays down for three seconds, longer than the two between turns, yet no turn
        // may come. A pull of 100, slow and well under half a page, then falls back to page 2
        // without a new choice.
        stage.Drag(BareScreen.Middle, BareScreen.Middle - new Vector2(100, 0), seconds: 3);
        Assert.Empty(chosen);
        stage.RunUntil(() => chosen.Count == 3, "third turn", seconds: 12);
        Assert.Equal([3, 0, 1], chosen);
    }
}
