/*
 * Checks that a row of pages comes to rest in the middle of the screen, whichever way it was
 * turned, and covers a fading and a sliding switcher as well. Show puts a snap with four named
 * pages and its controls into a stage through Put, and AssertRestsOn then compares the current
 * page with the display. The switcher tests call Put with a tree of their own. A stage must
 * settle, or run until a condition holds, before AssertRestsOn is called, as that also fails while
 * a glide is under way.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Tests.Stage;

public sealed class PagesTests
{
    /// <summary>
    /// A point inside the view, so that drags and wheel turns begin over it.
    /// </summary>
    private static readonly Vector2 Middle = new(640, 300);

    /// <summary>
    /// Each way starts on page 0 and must turn exactly one page. With margins of 250 a page is 780
    /// wide on a screen of 1280: the long drag of 500 passes half of that, while the fling of 120
    /// turns only because it takes 0.08 seconds.
    /// </summary>
    private static readonly Dictionary<string, Action<Stage>> WaysToTurn = new()
    {
        ["a slow, long drag"] = static stage => stage.Drag(Middle + new Vector2(250, 0), Middle - new Vector2(250, 0), 2),
        ["a short fling"] = static stage => stage.Drag(Middle, Middle - new Vector2(120, 0), 0.08),
        ["the wheel"] = static stage => stage.World.Input.Post(InputEvent.Scrolled(Middle, new(0, -1))),
        ["the arrow key"] = static stage => stage.Press(Key.Right),
        ["the button"] = static stage => stage.Tap("NextPage"),
    };

    /// <summary>
    /// The theory is given only the names, which serve as keys, so each case can be told apart by
    /// its text.
    /// </summary>
    public static TheoryData<string> Ways => [.. WaysToTurn.Keys];

    [Theory, MemberData(nameof(Ways))]
    public void One_page_is_turned_and_stays_in_place_when_the_window_changes(string way)
    {
        var snap = new ZuvoHorizontalScrollSnap { UseHardSwipe = true };
        using var stage = Show(snap);
        WaysToTurn[way](stage);
        stage.Settle();
        AssertRestsOn(stage, snap, "Page 1");

        // A wider view moves every page, so the content has to be placed anew for the same page to
        // stay in the middle.
        stage.World.Display.Resize(2560, 1080, 1);
        stage.Settle();
        AssertRestsOn(stage, snap, "Page 1");
    }

    [Fact]
    public void A_slow_short_drag_falls_back()
    {
        var snap = new ZuvoHorizontalScrollSnap { UseHardSwipe = true };
        using var stage = Show(snap);
        // The same 120 as the fling, but over two seconds: too slow to count as one and short of
        // half a page.
        stage.Drag(Middle, Middle - new Vector2(120, 0), 2);
        stage.Settle();
        AssertRestsOn(stage, snap, "Page 0");
    }

    [Fact]
    public void A_glide_tells_its_goal_and_then_each_page_on_the_way_but_a_jump_never_ends()
    {
        var snap = new ZuvoHorizontalScrollSnap();
        using var stage = Show(snap);
        List<int> pages = [], ends = [];
        snap.OnPageChanged += pages.Add;
        snap.OnSelectionChangeEndEvent += ends.Add;

        snap.GoToScreen(3);
        stage.Settle();
        // The goal comes first, and then the pages from 0 up to 3 as they go by.
        Assert.Equal([3, 0, 1, 2, 3], pages);
        snap.GoToScreen(1, instant: true);
        // A second in which an end event for the jump would still be caught.
        stage.Run(1);
        Assert.Equal([3], ends);
        AssertRestsOn(stage, snap, "Page 1");
    }

    [Fact]
    public void A_carousel_turns_by_itself_and_survives_pages_that_come_and_go()
    {
        var snap = new ZuvoHorizontalScrollSnap_Dynamic();
        using var stage = Show(snap, new ZuvoHorizontalScrollSnap_DynamicWithPaginationAndAutoRefresh(), new AutoPageSwitcher());
        // A copy taken before any page goes, so its indexes hold while the snap's own row shrinks.
        var pages = snap.Pages.ToArray();
        pages[1].Active = false;
        // With Page 1 off, the turn from Page 0 leads to Page 2. The length of this run hangs on
        // the default interval of AutoPageSwitcher, because a further turn would lead on to Page
        // 3.
        stage.Run(8);
        AssertRestsOn(stage, snap, "Page 2");

        // The index counts pages, not children.
        Assert.Same(pages[2], snap.RemoveChild(1));
        pages[2].Destroy();
        pages[3].Active = false;
        // With one page destroyed and two switched off, Page 0 is alone, and the buttons vanish
        // without a call from the test.
        stage.RunUntil(() => stage.See("NextPage") is null, "single page");
        stage.Settle();
        AssertRestsOn(stage, snap, "Page 0");

        pages[1].Active = true;
        // Waits for the carousel's own turn to the returned page, which has index 1 again. The
        // glide must be over too, as CurrentPage alone may name a page still on its way.
        stage.RunUntil(() => snap is { CurrentPage: 1, IsGliding: false }, "page that came back");
        AssertRestsOn(stage, snap, "Page 1");
        Assert.Empty(stage.Errors);
    }

    /// <summary>The menu's next task once waited for ever for rooms that had been left in the midst of a turn.</summary>
    [Fact]
    public void Hidden_pages_turn_no_more()
    {
        var snap = new ZuvoHorizontalScrollSnap_Dynamic();
        using var stage = Show(snap);
        snap.GoToScreen(2);
        // A tenth of a second is well inside the glide, which the next line makes sure of. No
        // frame runs between hiding and the last check, so the glide must end as the object is
        // switched off.
        stage.Run(0.1);
        Assert.True(snap.IsGliding);
        snap.SceneObject.Active = false;
        Assert.False(snap.IsGliding);
    }

    [Fact]
    public void A_page_that_is_called_back_during_its_fade_stays()
    {
        GroupAlpha first = new(), second = new();
        var switcher = new DialogPageSwitcher { Pages = [new("first", first), new("second", second)], StartPageID = "first" };
        using var stage = new Stage(world => Put(world, new ScreenObject("Pages")
        {
            Components = [switcher], Children = [new ScreenObject { Components = [first] }, new ScreenObject { Components = [second] }],
        }));
        switcher.SwitchToPage("second");
        // The fade is still under way here, so "first" is called back half faded. The end of the
        // old fade must not switch it off afterwards.
        stage.Run(0.1);
        switcher.SwitchToPage("first");
        stage.Settle();
        Assert.Equal((true, 1, false), (first.SceneObject.Active, first.Alpha, second.SceneObject.Active));
    }

    [Fact]
    public void Sliding_pages_go_round_and_take_no_order_during_a_slide()
    {
        var pagination = new UIPagination();
        using var stage = new Stage(world => Put(world, new ScreenObject("Pages")
        {
            Fill = new(0), Components = [pagination], Children = [.. Enumerable.Range(0, 3).Select(static _ => new ScreenObject { Components = [new UIPage()] })],
        }));
        pagination.SwitchToPrevious();
        // Comes during the slide from page 0 round to page 2 and is ignored. If it were obeyed,
        // page 1 would be the one left active.
        pagination.SwitchToPrevious();
        stage.Settle();
        Assert.Equal([false, false, true], pagination.SceneObject.Children.Select(static page => page.Active));
        Assert.Equal(Vector2.Zero, pagination.Current.Rect.AnchoredPosition);
    }

    /// <summary>
    /// The whole tree is built before it is hung under the world's root, so parts have their
    /// neighbours and children in place when they join the world.
    /// </summary>
    internal static void Put(World world, params SceneObject[] things) =>
        new ScreenObject("Screen") { Components = [new ScreenCanvas(), new PlasterWall()], Children = things }
            .Transform.SetParent(world.Root.Transform, keepWorldPlace: false);

    /// <summary>
    /// Equal margins left and right keep the view's middle on that of the display, which
    /// AssertRestsOn relies on.
    /// </summary>
    private static Stage Show(ZuvoScrollSnapBase snap, params Component[] beside) => new(world =>
    {
        var view = PagesLook.View(snap, Enumerable.Range(0, 4).Select(static page => new ScreenObject($"Page {page}") { Components = [new Panel()] }));
        foreach (var component in beside) view.AddComponent(component);
        var turner = PagesLook.Turner(snap);
        view.Rect.Stretch(250, 100, 250, 200);
        turner.Rect.Place(At.Bottom, 0, 100, 300, 40);
        Put(world, view, turner);
    });

    private static void AssertRestsOn(Stage stage, ZuvoScrollSnapBase snap, string name)
    {
        var page = snap.CurrentPageObject()!;
        Assert.Equal((name, false), (page.Name, snap.IsGliding));
        // Half the display's present width, so the check holds after a resize: 2560 gives 1280.
        Assert.Equal(stage.World.Display.Size.Width / 2f, RectTransformUtils.GetRectCenterScreenPosition(page.Rect).X, tolerance: 1);
    }
}
