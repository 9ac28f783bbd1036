/*
 * Plays pointer and keys into a TestScreen and checks how the controls answer. Put lays a control
 * on the screen at a place counted from the upper left corner and lets a moment pass; the tests
 * then press, move and wait, and compare states, places and the values told by events. The
 * pointer's y grows downwards, while AnchoredPosition grows upwards, so a list's content has a
 * positive place once it is scrolled down.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class ControlTests : IDisposable
{
    private readonly TestScreen screen = new();

    public void Dispose() => screen.Dispose();

    /// <summary>
    /// Hangs the control under the root with its box as given, then lets 0.05 seconds run, so that
    /// layouts have placed the children before a test measures them.
    /// </summary>
    private T Put<T>(T control, float x, float y, float width, float height, params SceneObject[] children) where T : Component
    {
        var thing = new ScreenObject(typeof(T).Name) { Box = (x, y, width, height), Components = [TestScreen.Face(), control], Children = children };
        thing.Transform.SetParent(screen.Root.Transform, keepWorldPlace: false);
        screen.Wait(0.05);
        return control;
    }

    [Fact]
    public void A_button_shows_its_states_and_its_content_sinks()
    {
        var states = new List<ControlState>();
        var content = new ScreenObject("Text") { Box = (0, 0, 10, 10) };
        var ring = new ScreenObject("Ring");
        var button = Put(new Button { Content = content.Rect, PushOffset = new(0, -3), FocusMark = ring }, 0, 0, 100, 50, content, ring);
        float rest = content.Rect.AnchoredPosition.Y;
        button.StateChanged += _ => states.Add(button.State);

        screen.Press(10, 10);
        Assert.Equal(rest - 3, content.Rect.AnchoredPosition.Y);
        // Off the button the content rises again though the pointer is still held. The press has
        // chosen the button, so it ends as Selected and not as it began.
        screen.Move(300, 300);
        Assert.Equal(rest, content.Rect.AnchoredPosition.Y);
        screen.Release(300, 300);
        Assert.Equal([ControlState.Hover, ControlState.Pressed, ControlState.Selected], states);
        Assert.False(ring.Active);

        states.Clear();
        // The ring shows only when the focus came by key; after the press above it stayed hidden.
        screen.Hit(Key.Tab);
        Assert.True(ring.Active);
        screen.Hit(Key.Enter);
        Assert.Equal(ControlState.Pressed, button.State);
        // Enter needs no release: the button comes up by itself within this time.
        screen.Wait(0.15);
        Assert.Equal(ControlState.Selected, button.State);

        // The group sits on the root, above the button, and disables it for the pointer and the
        // keys alike.
        var group = screen.Root.AddComponent(new GroupAlpha { Interactable = false });
        Assert.Equal(ControlState.Disabled, button.State);
        int clicks = 0;
        button.Clicked += () => clicks++;
        screen.Click(10, 10);
        screen.Hit(Key.Enter);
        Assert.Equal(0, clicks);
        group.Interactable = true;
        screen.Click(10, 10);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void In_a_group_one_toggle_is_on()
    {
        var told = new List<string>();
        var group = screen.Root.AddComponent<ToggleGroup>();
        var toggles = Enumerable.Range(0, 3).Select(i =>
        {
            var toggle = new Toggle { IsOn = i == 0, Mark = new ScreenObject("Mark"), Group = group };
            toggle.ValueChanged += on => told.Add($"{i} {on}");
            return Put(toggle, 100 * i, 0, 50, 50, toggle.Mark);
        }).ToArray();
        Assert.Same(toggles[0], group.Chosen);

        screen.Click(210, 10);
        screen.Click(210, 10); // the chosen one stays on
        // The old toggle tells that it is off before the new one tells that it is on. The second
        // click changes nothing and so tells nothing.
        Assert.Equal(["0 False", "2 True"], told);
        Assert.Equal([false, false, true], toggles.Select(toggle => toggle.Mark!.Active));

        group.AllowsNone = true;
        screen.Click(210, 10);
        Assert.Null(group.Chosen);
    }

    [Fact]
    public void A_slider_follows_the_pointer_and_the_keys()
    {
        var told = new List<float>();
        var handle = new ScreenObject("Handle") { Box = (0, 0, 20, 20) };
        var slider = Put(new Slider { Max = 10, WholeNumbers = true, Handle = handle.Rect }, 100, 100, 200, 20, handle);
        slider.ValueChanged += told.Add;
        // The slider runs from 100 to 300, so 205 lies a little beyond its middle, and whole
        // numbers make that 5.
        screen.Press(205, 110);
        screen.Move(290, 300);
        // Still held, it follows from far outside and stops at 10. As 10 was reached in the move
        // before, it isn't told again.
        screen.Move(900, 300);
        screen.Release(900, 300);
        screen.Hit(Key.Left);
        screen.Hit(Key.Up); // not its direction
        // Moves the handle to 3 of 10 without telling anybody.
        slider.SetQuietly(3);
        Assert.Equal([5, 10, 9], told);
        Assert.Equal(0.3f, handle.Rect.AnchorMin.X, 3);
        // The value 3 no longer fits and is cut to the new maximum.
        slider.Max = 2;
        Assert.Equal(2, slider.Value);
    }

    private sealed class Row(List<string> diary) : Component, ICullable
    {
        public void OnCulled(bool isVisible) => diary.Add($"{Name} {isVisible}");
    }

    /// <summary>
    /// Each row is 100 high and the view 250, so 20 rows make 2000 and leave 1750 to scroll. The
    /// content's own height of 0 is replaced by the SizeFitter.
    /// </summary>
    private ScrollView PutList(List<string>? diary = null, ScrollBar? bar = null, int rows = 20)
    {
        var content = new ScreenObject("Content")
        {
            Box = (0, 0, 300, 0),
            Components = [new ColumnLayout { ExpandWidth = true }, new SizeFitter { Height = FitMode.Preferred }],
            Children = Enumerable.Range(0, rows).Select(i => new ScreenObject($"{i}")
            {
                Components = [new LayoutElement { PreferredHeight = 100 }, new Row(diary ?? [])],
            }).ToArray(),
        };
        return Put(new ScrollView { Content = content.Rect, VerticalBar = bar }, 0, 0, 300, 250, content);
    }

    [Fact]
    public void A_list_is_dragged_thrown_and_springs_back()
    {
        var list = PutList();
        float Place() => list.Content.AnchoredPosition.Y;
        // Vertically 1 is the beginning of the list and 0 its end.
        Assert.Equal(new Vector2(0, 1), list.NormalizedPosition);

        screen.Press(100, 200);
        for (int y = 190; y >= 100; y -= 10) screen.Move(100, y);
        // The first move, to 190, only begins the drag; from there to 100 it is 90.
        Assert.Equal(90, Place(), 1); // from where the drag began
        screen.Release(100, 100);
        Assert.InRange(list.Velocity.Y, 400, 600);
        screen.Wait(3);
        Assert.InRange(Place(), 250, 450);
        Assert.Equal(0, list.Velocity.Y);

        list.VerticalNormalizedPosition = 1;
        screen.Press(100, 100);
        screen.Move(100, 120);
        screen.Move(100, 240); // pulled beyond its beginning, it gives way by less and less
        Assert.InRange(Place(), -80, -40);
        screen.Release(100, 240);
        screen.Wait(1);
        Assert.Equal(0, Place(), 0.01f);

        screen.Press(100, 240);
        screen.Move(100, 200);
        screen.Move(100, 100);
        screen.Wait(0.3); // a hand that rests throws nothing
        screen.Release(100, 100);
        Assert.Equal(0, list.Velocity.Y);

        // However hard the throw, the list comes to rest at its end and not beyond.
        list.Velocity = new Vector2(0, 100_000);
        screen.Wait(2);
        Assert.Equal(0, list.VerticalNormalizedPosition, 0.001f);
        // The list can't move sideways, so the NaN must do no harm; half of 1750 is 875.
        list.NormalizedPosition = new Vector2(float.NaN, 0.5f);
        Assert.Equal(875, Place(), 0.1f);
    }

    [Fact]
    public void The_wheel_turns_the_innermost_list_that_can_move()
    {
        var outer = PutList();
        var innerContent = new ScreenObject("InnerContent") { Box = (0, 0, 100, 150) };
        var inner = new ScrollView { Content = innerContent.Rect, Edge = ScrollEdge.Firm };
        new ScreenObject("Inner") { Box = (0, 0, 100, 100), Components = [TestScreen.Face(), inner], Children = [innerContent] }
            .Transform.SetParent(outer.Content.GetChild(0), keepWorldPlace: false);
        screen.Wait(0.1);

        // The inner list has only 50 to scroll. The first turn takes it to its end, and the second
        // goes on to the outer list, which moves by one step.
        for (int i = 0; i < 2; i++)
        {
            screen.Do(InputEvent.Scrolled(new Vector2(50, 50), new Vector2(0, -1)));
            screen.Wait(1);
        }
        Assert.Equal(0, inner.VerticalNormalizedPosition, 0.001f);
        Assert.Equal(outer.ScrollSensitivity, outer.Content.AnchoredPosition.Y, 0.5f);
    }

    [Fact]
    public void Rows_hear_when_they_come_into_view_and_a_settled_list_costs_nothing()
    {
        var diary = new List<string>();
        var list = PutList(diary);
        list.Content.AnchoredPosition = new Vector2(10, 0); // aside, where it doesn't scroll
        // Rows 0 to 2 cover the first 250. Only the True lines are compared, as rows out of view
        // may write False at the start.
        Assert.Equal(["0 True", "1 True", "2 True"], diary.Where(line => line.EndsWith("True")));

        diary.Clear();
        list.Content.AnchoredPosition += new Vector2(0, 110); // moved by anybody
        screen.Wait(0.1);
        // The view now reaches from 110 to 360: row 0 is gone and row 3 has come. Rows 1 and 2
        // stay in view and hear nothing.
        Assert.Equal(["0 False", "3 True"], diary);
        screen.Wait(1);

        using var view = new OffscreenView(screen.Test.World);
        screen.Wait(0.1);
        int painted = view.PaintCount;
        screen.Test.Frames(20);
        Assert.Equal(painted, view.PaintCount);
        // The first time sets up what every later one uses.
        for (int times = 0; times < 2; times++)
        {
            long allocated = GC.GetAllocatedBytesForCurrentThread();
            list.Velocity = new Vector2(0, 50);
            screen.Test.Frames(5, 0.01);
            if (times > 0) Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - allocated);
        }
    }

    [Fact]
    public void Tab_brings_what_it_reaches_into_view()
    {
        var list = PutList();
        var last = list.Content.SceneObject.Find("7")!.AddComponent<Selectable>();
        screen.Wait(0.1);
        screen.Hit(Key.Tab);
        Assert.True(last.ShowsFocus);
        // Row 7 ends at 800, and 800 - 250 = 550: the list moves just far enough to show all of
        // it.
        Assert.Equal(550, list.Content.AnchoredPosition.Y, 0.1f);
        // What is fully transparent can't be reached by Tab, so nothing is selected.
        list.SceneObject.AddComponent(new GroupAlpha { Alpha = 0 });
        screen.Input.Select(null);
        screen.Hit(Key.Tab);
        Assert.Null(screen.Input.Selected);
    }

    [Fact]
    public void An_endless_list_may_shift_its_content_under_the_dragging_hand()
    {
        var list = PutList();
        screen.Press(100, 200);
        screen.Move(100, 190);
        screen.Move(100, 150);
        list.Content.AnchoredPosition += new Vector2(0, 500);
        screen.Move(100, 140);
        // The drag gave 40, the shift 500 and the last move 10. Reckoned from the start of the
        // drag alone, the shift would be lost.
        Assert.Equal(550, list.Content.AnchoredPosition.Y, 0.1f);
    }

    [Fact]
    public void A_scroll_bar_shows_the_part_that_is_seen_and_moves_it()
    {
        var handle = new ScreenObject("Handle") { Fill = new(0) };
        var bar = Put(new ScrollBar { Handle = handle.Rect }, 310, 0, 20, 250, handle);
        var list = PutList(bar: bar, rows: 10); // a quarter is seen
        // 250 of 1000 are seen, so the handle takes a quarter of the bar's 250.
        Assert.Equal(62.5f, handle.Rect.Height, 0.1f);
        Assert.Equal(1, bar.Place);

        screen.Press(320, 10); // on the handle
        screen.Move(320, 20);
        // The handle has 250 - 62.5 = 187.5 to travel, and half of that is 93.75. Unlike in the
        // list, it counts from the press at 10.
        screen.Move(320, 103.75f);
        screen.Release(320, 103.75f);
        Assert.Equal(0.5f, list.VerticalNormalizedPosition, 0.01f);
        // A page is the 250 that are seen, out of the 750 that can be scrolled.
        screen.Click(320, 240); // below it: one page
        Assert.Equal(0.5f - (250 / 750f), list.VerticalNormalizedPosition, 0.01f);
        list.VerticalNormalizedPosition = 0;
        screen.Wait(0.1);
        Assert.Equal(0, handle.Rect.AnchorMin.Y, 0.001f);
    }

    [Fact]
    public void A_drop_down_opens_chooses_and_closes()
    {
        var told = new List<int>();
        var list = new ScreenObject("List") { Box = (0, 50, 200, 150), Components = [new ColumnLayout { ExpandWidth = true }] };
        // Lies just where the list will open, to show that a click on a row doesn't reach what is
        // behind it.
        var below = Put(new Button(), 0, 50, 200, 150);
        int pressedBelow = 0;
        below.Clicked += () => pressedBelow++;
        var choice = Put(new DropDown
        {
            Options = ["One", "Two", "Three"],
            List = list,
            Row = new Template<DropDownRow>(() => new ScreenObject("Row")
            {
                Components = [TestScreen.Face(), new DropDownRow(), new LayoutElement { PreferredHeight = 50 }],
            }),
        }, 0, 0, 200, 50, list);
        choice.ValueChanged += told.Add;

        screen.Click(10, 10);
        Assert.True(choice.IsOpen);
        screen.Wait(0.1);
        // The rows start at 50 and are 50 high, so 120 hits the second, which has index 1.
        screen.Click(10, 120);
        Assert.False(choice.IsOpen);
        Assert.Equal(choice.SceneObject, screen.Input.Selected);

        screen.Hit(Key.Enter);
        screen.Wait(0.05);
        // The open list begins at the chosen option, so one step down from index 1 gives 2.
        screen.Hit(Key.Down);
        screen.Hit(Key.Enter);
        Assert.Equal([1, 2], told);

        screen.Hit(Key.Enter);
        screen.Hit(Key.Escape);
        Assert.False(choice.IsOpen);
        screen.Click(10, 10);
        screen.Click(500, 500); // outside: it closes, and nothing else happens
        Assert.False(choice.IsOpen);
        Assert.Equal((0, 0), (list.Transform.ChildCount, pressedBelow));

        choice.Rect.Box(0, 670, 200, 50); // at the foot of the screen the list has no room below
        choice.Open();
        // Opened below, the list would end at 870, beyond the 720 of the screen. It is pushed up
        // until its top is at 570.
        Assert.Equal(720 - 150, 360 - list.Rect.Position.Y, 0.1f);
        choice.Close();
        // Closing gives the list its own place back, so the push doesn't stay for the next time.
        Assert.Equal(-50, list.Rect.AnchoredPosition.Y);
    }
}
