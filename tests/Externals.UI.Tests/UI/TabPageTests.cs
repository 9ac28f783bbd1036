/*
 * Drives tab widgets, and a scroll view with helper buttons, on a test screen and judges them by
 * what is active after clicks and waits. The tab tests share one pattern: PutAll places four pages
 * and a row of four buttons, a tabs component is put beside them, and a short Wait lets it start
 * before clicks are made. What is done between Put and the first Wait therefore reaches a
 * component that has not started, and one test is about just that. xUnit builds a new instance for
 * each case, so pages and buttons carry nothing over.
 */
using System.Numerics;
using SkiaSharp;

namespace Externals.UI.Tests;

public sealed class TabPageTests : WidgetTest
{
    private readonly ScreenObject[] pages = [.. Enumerable.Range(0, 4).Select(i => new ScreenObject($"Page {i}"))];
    private readonly Button[] buttons = [.. Enumerable.Range(0, 4).Select(_ => new Button())];

    /// <summary>
    /// Joins the last character of each active page's name, so "2" means that page 2 alone is open
    /// and "0 3" would mean two at once. It looks at all four pages, also those that no tab owns.
    /// </summary>
    private string Open => string.Join(' ', pages.Where(page => page.Active).Select(page => page.Name[^1]));

    /// <summary>
    /// The log is filtered anew at each use and holds everything since the test began, so an
    /// expected list must name all errors up to that point.
    /// </summary>
    private IEnumerable<string> Errors => Screen.Test.Log.Where(line => line.Level == LogLevel.Error).Select(line => line.Text);

    [Fact]
    public void Each_button_opens_its_page_whichever_pages_come_and_go()
    {
        Picture on = Plain(), off = Plain();
        PutAll();
        var tabs = Put(new TabsUi
        {
            Tabs = Enumerable.Range(0, 3).Select(i => new TabUiItem { Page = pages[i], Button = buttons[i] }),
            SelectedButtonSprite = on,
            NotSelectedButtonSprite = off,
            DarkenUnselectedTabs = true,
            SetSelectedTabAsLastChild = true,
        });
        // No tab owns page 3 yet, so the test closes it by hand. Left active, it would turn the
        // expected "0" into "0 3".
        pages[3].Active = false;
        Wait(0.1);
        Assert.Equal("0", Open);
        buttons[2].Click();
        Assert.Equal("2", Open);
        Assert.Equal([off, off, on], buttons.Take(3).Select(button => button.GetComponent<Image>()!.Picture));
        Assert.Equal([true, true, false], buttons.Take(3).Select(IsDark));
        // Button 3 was placed last in the row, so this holds only if choosing tab 2 moved its
        // button behind all others.
        Assert.Equal(buttons[2].SceneObject, buttons[2].SceneObject.Parent!.Children.Last());

        // Three calls that must be refused: the selected tab cannot be disabled, and with three
        // tabs -1 and 3 lie just outside the valid 0 to 2. Each logs one error and leaves page 2
        // open.
        tabs.DisableTab(2);
        tabs.SelectTab(-1);
        tabs.SelectTab(tabs.TabsCount);
        Assert.Equal(
            ["Cant disable selected tab: 2. Select some other tab first.", "Invalid index: -1", "Invalid index: 3"], Errors);
        // Taking out tab 0 hides its button and lowers the count from 3 to 2. The open page stays
        // page 2, so its index has to slip from 2 to 1.
        tabs.DisableTab(0);
        Assert.Equal((false, 2, 1, "2"), (buttons[0].SceneObject.Active, tabs.TabsCount, tabs.SelectedIndex, Open));
        tabs.AddDynamically(buttons[3], pages[3]);
        // The page is activated behind the tabs' back. After the wait it must be closed again, as
        // its tab was added but not chosen.
        pages[3].Active = true;
        Wait(0.1);
        Assert.Equal("2", Open);
        buttons[3].Click();
        Assert.Equal("3", Open);
        // After the removal button 1 stands at index 0. It must still open page 1, so a button has
        // to follow its tab and not the index it had at the start.
        buttons[1].Click();
        Assert.Equal("1", Open);

        // An unselected tab is darkened by an image below its button in black at alpha 102, which
        // is 40 percent of 255.
        static bool IsDark(Button button) => button.SceneObject.GetComponentsInChildren<Image>().Any(image => image.Color == SKColors.Black.WithAlpha(102));
    }

    [Fact]
    public void What_was_opened_or_taken_out_before_the_start_stays_so()
    {
        PutAll();
        var tabs = Put(new TabsUi { Tabs = pages.Take(3).Select(page => new TabUiItem { Page = page }) });
        // Nothing has started yet. Index 2 is chosen out of four tabs, then tab 0 goes and the
        // choice becomes index 1, but page 2 must be the one that opens.
        tabs.AddDynamically(buttons[3], pages[3]);
        tabs.SelectTab(2);
        tabs.DisableTab(0);
        Wait(0.1);
        Assert.Equal("2", Open);

        var others = Put(new TabsUi { Tabs = pages.Select(page => new TabUiItem { Page = page }) });
        // All pages are made active so that the start has something to close. With no choice made
        // tab 0 opens, and page 3 must close too although its tab was taken out beforehand.
        foreach (var page in pages) page.Active = true;
        others.DisableTab(3);
        Wait(0.1);
        Assert.Equal("0", Open);
    }

    [Fact]
    public void The_strip_of_tabs_opens_pages_too()
    {
        PutAll();
        var strip = new Tabs { Names = ["Friends", "Club", "World"] };
        Put(new ScreenObject("Strip") { Box = (0, 0, 900, 48), Components = [strip] });
        var tabs = Put(new TabsUi { Strip = strip, Tabs = pages.Take(3).Select(page => new TabUiItem { Page = page }) });
        pages[3].Active = false;
        Wait(0.1);
        // Three names share a width of 900, 300 each, so 750 falls on the third tab, index 2.
        // After the removal and the addition there are three again, and 850 hits "Greece".
        Screen.Click(750, 24);
        Assert.Equal(("2", 2), (Open, strip.Value));
        tabs.DisableTab(0);
        tabs.AddDynamically("Greece", pages[3]);
        Wait(0.3);
        Assert.Equal(["Club", "World", "Greece"], strip.Names);
        // The strip drops "Friends" along with the tab, so its value goes from 2 to 1 while the
        // open page stays the same.
        Assert.Equal(("2", 1), (Open, strip.Value));
        Screen.Click(850, 24);
        Assert.Equal("3", Open);
    }

    [Fact]
    public void Marks_follow_the_open_page()
    {
        // Tab i shows marks[i] when selected and marks[i + 2] when not. With tab 1 open that gives
        // off, on, on, off in this order.
        ScreenObject[] marks = [new("Left"), new("Right"), new("Left off"), new("Right off")];
        PutAll();
        foreach (var mark in marks) Put(mark);
        Put(new TabsUiEnablesGameobjects
        {
            Tabs = Enumerable.Range(0, 2).Select(i => new TabUiItem2
            {
                Page = pages[i], Button = buttons[i], SelectedBtnIndicators = [marks[i]], UnselectedBtnIndicators = [marks[i + 2]],
            }),
        });
        Wait(0.1);
        buttons[1].Click();
        Assert.Equal([false, true, true, false], marks.Select(mark => mark.Active));

        var only = new ScreenObject("Only") { Active = false };
        Put(only);
        var two = Put(new TabsUiTwoTabs
        {
            LeftPage = pages[2], RightPage = pages[3], LeftSelected = marks[0], RightSelected = marks[1], OneOption = only,
            OpenLeftButton = [buttons[2]], OpenRightButton = [buttons[3]],
        });
        // Chosen before the start, so the wait must not put the left page back.
        two.SelectRight();
        Wait(0.1);
        Assert.Equal((false, true, false, true), (pages[2].Active, pages[3].Active, marks[0].Active, marks[1].Active));
        buttons[2].Click();
        Assert.Equal((true, false, true, false), (pages[2].Active, pages[3].Active, marks[0].Active, marks[1].Active));
        // With a single option left the right page still opens, but neither of the two selection
        // marks may show.
        two.SetOnlyOneTab();
        two.SelectRight();
        Assert.Equal((true, false, false), (pages[3].Active, marks[0].Active, marks[1].Active));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    [InlineData(true, true)]
    public void Buttons_scroll_a_view_and_marks_tell_where_there_is_more(bool isHorizontal, bool fromRight = false)
    {
        // Forward goes down a column, but to the left of a row. Turned round, both buttons and the row's ends change sides.
        Screen.Input.ReadsFromRight = fromRight;
        FadeAndMoveInOut forward = new(), backward = new();
        // Content of 1000 in a view of 500 leaves 500 to scroll, so a normalized position of 0.5
        // is 250 along.
        var content = new ScreenObject("Content") { Place = (isHorizontal ? At.Left : At.Top, 0, 0, 1000, 1000) };
        var view = new ScrollView { Content = content.Rect, Horizontal = isHorizontal, Vertical = !isHorizontal };
        Put(new ScreenObject("Marks") { Children = [new ScreenObject { Components = [forward] }, new ScreenObject { Components = [backward] }] });
        PutAll();
        Put(new ScreenObject("View")
        {
            Place = (At.Center, 0, 0, 500, 500),
            Components =
            [
                new ReadingOrder(), TestScreen.Face(), view,
                new ScrollHelperButtons
                {
                    ScrollForwardIndicator = forward, ScrollBackwardIndicator = backward, ScrollForwardBtn = buttons[0], ScrollBackwardBtn = buttons[1],
                    BtnClickBehaviour = ScrollHelperButtons.ScrollBtnClickBehaviour.ScrollConstantValue, ScrollConstantValueFactor = 500,
                },
            ],
            Children = [content],
        });
        // A column starts at its top, which is 1, and a row at its left end, which is 0. Forward
        // leads down or left, so at rest only the forward mark shows for a column and only the
        // backward mark for a row.
        float start = isHorizontal ? 0 : 1;
        // At rest there are only ten frames a second.
        Screen.Test.Frames(6, 0.1);
        Assert.Equal((start, !isHorizontal, isHorizontal), Now());
        (isHorizontal ? buttons[1] : buttons[0]).Click();
        Wait(1);
        Assert.Equal((0.5f, true, true), Now());
        buttons[0].Click();
        Wait(1);
        Assert.Equal((0, false, true), Now());
        buttons[1].Click();
        Wait(0.2);
        // The press comes while the view is still on its way from 0 to 0.5. It has to stop the
        // scroll for good: the place read now must be unchanged half a second later.
        Screen.Press(640, 360);
        Screen.Move(652, 372);
        float held = Now().Item1;
        Assert.InRange(held, 0.01f, 0.4f);
        Wait(0.5);
        Assert.Equal(held, Now().Item1);
        Screen.Release(652, 372);

        (float, bool, bool) Now()
        {
            float place = view.NormalizedPosition.Along(isHorizontal);
            // Turned round, the place is counted from the other end, so one set of expected
            // numbers serves both directions. Rounding to three digits allows exact comparison.
            return (MathF.Round(fromRight ? 1 - place : place, 3), IsShown(forward), IsShown(backward));
        }

        static bool IsShown(FadeAndMoveInOut mark) => mark.SceneObject.Active;
    }

    private void PutAll()
    {
        foreach (var page in pages) Put(page);
        // Each button gets an Image beside it because the first test reads the button's picture
        // from there.
        Put(new ScreenObject("Buttons") { Children = [.. buttons.Select(button => new ScreenObject("Button") { Components = [new Image(), button] })] });
    }

    private static Picture Plain() => PictureComposer.Compose(new Vector2(4), 1, static canvas => canvas.Clear(SKColors.White));
}

file static class Axes
{
    public static float Along(this Vector2 vector, bool isHorizontal) => isHorizontal ? vector.X : vector.Y;
}
