/*
 * Drives three kinds of page switcher and a news feed on a bare stage, and checks which pages are
 * active, where they lie and what the labels say. The fields hold three pages, two buttons and a
 * label, which a test hangs into its own tree before BareScreen starts it. xUnit makes a new
 * instance for each case, so no test sees pages moved by another. Input comes through the stage or
 * a button's Click, and Settle or Frames must pass before a result that takes time is read.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Tests.Stage;

public sealed class PageSwitcherTests
{
    private readonly ScreenObject[] pages = [.. Enumerable.Range(0, 3).Select(i => new ScreenObject($"Page {i}"))];
    private readonly Button previous = new(), next = new();
    private readonly Label number = new();

    /// <summary>
    /// Read afresh on each use, so it gives the pages active at that moment, in page order and not
    /// in the order they were shown.
    /// </summary>
    private IEnumerable<string> Shown => pages.Where(page => page.Active).Select(page => page.Name);

    [Fact]
    public void A_swipe_slides_one_page_however_long_it_is_and_round_the_end()
    {
        var (pagination, dots) = (new UIPagination(), new PageDots());
        foreach (var page in pages) page.AddComponent(new UIPage { PageName = page.Name });
        using var stage = BareScreen.With(
            new ScreenObject { Fill = new(0), Components = [new Panel(), pagination, new UITouchPageSwitch()], Children = pages },
            new ScreenObject { Components = [dots, new UIPageIndicators { Pagination = pagination, PageIndicators = dots }] });
        // A drag of 1100 to the right goes back from page 0. There is none before it, so the row
        // goes round to page 2, and the length doesn't turn a second page.
        stage.Drag(new Vector2(100, 100), new Vector2(1200, 100), seconds: 1.5);
        Assert.Equal(["Page 2"], Shown);
        Assert.Equal((2, Vector2.Zero), (dots.Page, pages[2].Rect.AnchoredPosition));

        // The slide has only begun: page 0 comes in from the right, so its X is still above zero.
        // SwitchTo answers false while a slide runs, even for a known page and without a
        // transition.
        pagination.SwitchToNext();
        Assert.True(pages[0].Rect.AnchoredPosition.X > 0);
        Assert.False(pagination.SwitchTo("Page 1", UIPagination.Transition.NONE));
        stage.Settle();
        // After the slide an unknown name is still refused, while a known one is shown at once,
        // without another Settle.
        Assert.False(pagination.SwitchTo("Nowhere", UIPagination.Transition.NONE));
        Assert.True(pagination.SwitchTo("Page 1", UIPagination.Transition.NONE));
        Assert.Equal(["Page 1"], Shown);

        stage.World.Display.Resize(1900, 720);
        stage.Frames(2);
        Assert.Equal(pagination.Rect.Size, pages[1].Rect.Size);
    }

    [Fact]
    public void Next_and_back_within_the_fade_leave_the_page_shown()
    {
        var switcher = new DialogPageSwitcher { Pages = [.. pages.Select(page => new DialogPageSwitcher.PageDefinition(page.Name, page.AddComponent<GroupAlpha>()))] };
        // StartPageIndex counts from zero and the label from one, so index 1 reads "2/3" and one
        // click on next gives "3/3".
        var buttons = new DialogPageSwitcherUIButtons { ButtonPrev = previous, ButtonNext = next, PageNumbers = number, StartPageIndex = 1 };
        using var stage = BareScreen.With(
            new ScreenObject { Components = [switcher, buttons], Children = pages }, PagesLook.Turner(previous, number, next));
        next.Click();
        Assert.Equal(("3/3", false), (number.Text, next.Interactable));
        // Four frames leave the fade to page 2 unfinished, so the click back meets Page 1 while it
        // is still fading out. It must end active and with its alpha back at 1.
        stage.Frames(4);
        previous.Click();
        stage.Settle();
        Assert.Equal(["Page 1"], Shown);
        Assert.Equal((1, "2/3"), (pages[1].GetComponent<GroupAlpha>()!.Alpha, number.Text));
    }

    [Fact]
    public void A_panel_scrolls_from_part_to_part_and_a_drag_ends_that_at_once()
    {
        // Three parts of 400 side by side fill the content of 1200. The view is 400 wide, so part
        // i is in view when the content stands at -400 * i.
        foreach (var (i, page) in pages.Index()) page.Rect.Box(400 * i, 0, 400, 200);
        var content = new ScreenObject { Box = (0, 0, 1200, 200), Children = pages };
        var position = new ScrollRectPosition();
        var panel = new PanelWithPages
        {
            Pages = [.. pages.Select(page => page.Rect)], ScrollRectPosition = position,
            LeftButton = previous, RightButton = next, PagesText = number,
        };
        using var stage = BareScreen.With(PagesLook.Turner(previous, number, next), new ScreenObject
        {
            Place = (At.Center, 0, 0, 400, 200),
            Components = [new Panel(), new ScrollView { Horizontal = true, Vertical = false, Inertia = false }, position, panel],
            Children = [content],
        });
        next.Click();
        stage.Settle();
        Assert.Equal(("Part 2/3", new Vector2(-400, 0)), (number.Text, content.Rect.AnchoredPosition));

        bool isDone = false;
        // The ten seconds keep the scroll running when the drag begins. The drag makes it jump to
        // its goal at -800 and call back, then moves the content by 100 to about -700. Had it
        // started from where the scroll stood, the content would lie far to the right of the
        // range.
        position.ScrollTo(pages[2].Rect, animate: true, () => isDone = true, scrollTime: 10);
        stage.Drag(BareScreen.Middle, BareScreen.Middle + new Vector2(100, 0));
        Assert.True(isDone);
        Assert.InRange(content.Rect.AnchoredPosition.X, -720, -690);
    }

    [Theory]
    [InlineData(AutoScrollableContent.Direction.LEFT_TO_RIGHT, -110, 0), InlineData(AutoScrollableContent.Direction.RIGHT_TO_LEFT, 110, 0)]
    [InlineData(AutoScrollableContent.Direction.TOP_TO_BOTTOM, 0, 110), InlineData(AutoScrollableContent.Direction.BOTTOM_TO_TOP, 0, -110)]
    public void A_feed_slides_its_news_in_and_keeps_only_what_can_be_seen(AutoScrollableContent.Direction way, float x, float y)
    {
        var view = AutoScrollableContent.Build(way, spacing: 10, out var feed);
        view.Rect.Place(At.Center, 0, 0, 250, 250);
        using var stage = BareScreen.With(view);
        // Items are 100 long with 10 between them. Two cover only 210 of the 250 in view and three
        // cover 320, so three of the six are kept.
        for (int i = 0; i < 6; i++) feed.AddItem(new ScreenObject($"{i}").Rect, instant: true);
        Assert.Equal((3, Vector2.Zero), (feed.Content.ChildCount, feed.Content.AnchoredPosition));

        // The content is first set back by one item and its gap, 100 + 10, against the direction
        // of travel, and then slides to zero.
        feed.AddItem(new ScreenObject("6").Rect, instant: false);
        Assert.Equal(new Vector2(x, y), feed.Content.AnchoredPosition);
        stage.Settle();
        feed.AddItem(new ScreenObject("7").Rect, instant: false);
        stage.Settle();
        Assert.Equal(Vector2.Zero, feed.Content.AnchoredPosition);
        // Sorted by name, because the order of the children may differ with the direction.
        Assert.Equal(["5", "6", "7"], feed.Content.SceneObject.Children.Select(item => item.Name).Order());
    }
}
