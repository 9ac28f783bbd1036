/*
 * Tests how pointer and keyboard input finds its way to the things on a screen. Each test builds a
 * TestScreen from boxes made by Thing, sends input through it and compares what small recording
 * components wrote into a shared list, the diary. The order of the lines matters as much as their
 * content, so many tests compare the whole diary and clear it between steps. Other tests read the
 * state of the input itself, such as the selected control or the held keys.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class PointerTests : IDisposable
{
    /// <summary>
    /// Set by each test and not by a constructor, since each needs other things on its screen.
    /// Dispose relies on it having been set.
    /// </summary>
    private TestScreen screen = null!;

    public void Dispose() => screen.Dispose();

    /// <summary>Writes down what reaches it.</summary>
    private class Taker(List<string> diary) : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerLeave, IDrop
    {
        /// <summary>
        /// Lets Draggable write into the same list without capturing the constructor's parameter a
        /// second time.
        /// </summary>
        protected List<string> Diary => diary;
        public void OnPointerDown(PointerEvent e) => diary.Add($"{Name} down");
        public void OnPointerUp(PointerEvent e) => diary.Add($"{Name} up");
        public void OnPointerClick(PointerEvent e) => diary.Add($"{Name} click {e.ClickCount}");
        public void OnPointerEnter(PointerEvent e) => diary.Add($"{Name} enter");
        public void OnPointerLeave(PointerEvent e) => diary.Add($"{Name} leave");
        public void OnDrop(PointerEvent e) => diary.Add($"{Name} gets {e.Dragged?.Name}");
    }

    /// <summary>
    /// Takes the plain pointer events too, so a press that never becomes a drag still shows up as
    /// down, up and click.
    /// </summary>
    private sealed class Draggable(List<string> diary) : Taker(diary), IBeginDrag, IDrag, IEndDrag
    {
        public void OnBeginDrag(PointerEvent e) => Diary.Add($"{Name} begins");
        public void OnDrag(PointerEvent e) => Diary.Add($"{Name} drags");
        public void OnEndDrag(PointerEvent e) => Diary.Add($"{Name} ends");
    }

    /// <summary>
    /// Notes the clock along with the direction, so a test can check when moves arrive. It is given
    /// the clock because it exists before it is put on a screen.
    /// </summary>
    private sealed class MoveTaker(List<string> diary, FrameClock time) : Selectable, IMove
    {
        public bool OnMove(MoveDirection direction)
        {
            diary.Add($"{direction} {time.Realtime:0.00}");
            return true;
        }
    }

    /// <summary>
    /// The face comes first in the list and gives the box something for the pointer to hit; the
    /// components in more follow it.
    /// </summary>
    private static ScreenObject Thing(string name, (float, float, float, float) box, params Component[] more) =>
        new(name) { Box = box, Components = [TestScreen.Face(), .. more] };

    /// <summary>
    /// Each case changes a screen on which Front lies exactly over Back, and names what the pointer
    /// must then find; null means nothing at all.
    /// </summary>
    public static TheoryData<string, Action<SceneObject>, string?> Arrangements => new()
    {
        { "the later one lies above", _ => { }, "Front" },
        { "order counts", screen => screen.Find("Front")!.Transform.SetAsFirstSibling(), "Back" },
        { "an override lifts", screen => screen.Find("Back")!.AddComponent(new SortingOverride { Order = 1 }), "Back" },
        { "an override below does not", screen => screen.Find("Back")!.AddComponent(new SortingOverride { Order = -1 }), "Front" },
        { "open to the pointer", screen => screen.Find("Front")!.GetComponent<Graphic>()!.TakesPointer = false, "Back" },
        { "a group lets through", screen => screen.Find("Front")!.AddComponent(new GroupAlpha { BlocksPointer = false }), "Back" },
        { "faded away", screen => screen.Find("Front")!.AddComponent(new GroupAlpha { Alpha = 0 }), "Back" },
        { "half faded", screen => screen.Find("Front")!.AddComponent(new GroupAlpha { Alpha = 0.5f }), "Front" },
        { "shrunk to nothing", screen => screen.Find("Front")!.Transform.LocalScale = Vector3.Zero, "Back" },
        { "turned away", screen => screen.Find("Front")!.Transform.LocalEulerAngles = new Vector3(0, 0, 45), "Back" },
        { "switched off", screen => screen.Find("Front")!.Active = false, "Back" },
        { "outside of a mask", screen => screen.AddComponent(new Mask()).Rect.LocalScale = new Vector3(0.1f, 0.1f, 1), null },
        {
            "a screen further up", screen =>
            {
                var world = screen.World!;
                var cover = new ScreenObject("Cover") { Fill = new(0), Components = [TestScreen.Face()] };
                new ScreenObject("Upper") { Components = [new ScreenCanvas { Depth = 1 }], Children = [cover] }.Transform.SetParent(world.Root.Transform);
                // Puts the lower screen behind Upper in the order of siblings, so that only the
                // depth of 1 can bring Cover to the front.
                screen.Transform.SetAsLastSibling();
            }, "Cover"
        },
    };

    [Theory, MemberData(nameof(Arrangements))]
    public void The_foremost_thing_under_the_pointer_is_found(string why, Action<SceneObject> arrange, string? expected)
    {
        screen = new TestScreen(Thing("Back", (100, 100, 200, 100)), Thing("Front", (100, 100, 200, 100)));
        arrange(screen.Root);
        // The point lies 5 units inside the corner that both boxes share, so an untouched Front
        // would be hit.
        screen.Move(105, 105);
        Assert.True(expected == screen.Input.GetCurrentFocusedSceneObject()?.Name, why);
    }

    [Fact]
    public void A_click_is_a_press_and_a_release_on_the_same_thing()
    {
        var diary = new List<string>();
        // Has a face but takes no events, so a press on it must go up to A, its parent.
        var inner = Thing("Text", (0, 0, 50, 50));
        screen = new TestScreen(
            new ScreenObject("A") { Box = (0, 0, 100, 100), Components = [TestScreen.Face(), new Taker(diary)], Children = [inner] },
            Thing("B", (100, 0, 100, 100), new Taker(diary)));

        screen.Click(10, 10);
        Assert.Equal(["A enter", "A down", "A up", "A click 1"], diary);

        diary.Clear();
        screen.Press(60, 10); // off the text, still on A
        // Leaving and entering come before the release. The release goes to A, where the press
        // was, and as the pointer is over B by then there is no click, nor an up for B.
        screen.Release(150, 10);
        Assert.Equal(["A down", "A leave", "B enter", "A up"], diary);

        diary.Clear();
        screen.Root.Find("B")!.Active = false; // the thing under a resting pointer goes
        screen.Wait(0.1);
        Assert.Equal(["B leave"], diary);
    }

    /// <summary>
    /// The two pauses enclose the limit: clicks 0.25 seconds apart count together, and at 0.35
    /// seconds counting starts again at 1.
    /// </summary>
    [Theory]
    [InlineData(0.25, 2)]
    [InlineData(0.35, 1)]
    public void Quick_clicks_are_counted(double pause, int count)
    {
        var diary = new List<string>();
        screen = new TestScreen(Thing("A", (0, 0, 100, 100), new Taker(diary)));
        screen.Click(10, 10);
        // Lets the rest of the pause pass in one long frame. Two frames of 1/60 second are taken
        // off, so 0.25 leaves about 0.217 seconds.
        screen.Test.Frames(1, pause - (2 / 60.0));
        screen.Click(10, 10);
        Assert.Equal($"A click {count}", diary[^1]);
    }

    [Fact]
    public void A_drag_begins_after_some_way_and_takes_the_press_from_what_lies_on_it()
    {
        var diary = new List<string>();
        // The list can be dragged and the row on it cannot, so a press lands on the row while the
        // drag belongs to the list.
        var list = new ScreenObject("List")
        {
            Box = (0, 0, 300, 300),
            Components = [TestScreen.Face(), new Draggable(diary)],
            Children = [Thing("Row", (0, 0, 100, 100), new Taker(diary))],
        };
        screen = new TestScreen(list, Thing("Bin", (400, 0, 100, 100), new Taker(diary)));
        screen.Press(10, 10);
        // Three units are too few to begin a drag; the next move, 20 from the press, is enough.
        screen.Move(13, 10);
        Assert.DoesNotContain("List begins", diary);

        diary.Clear();
        screen.Move(30, 10);
        screen.Release(450, 10);
        // The row gets its up as soon as the drag begins, and no click later. On release the drag
        // first follows to the new place, then the bin gets the drop, and only after that does the
        // drag end.
        Assert.Equal(
            ["List begins", "Row up", "List drags", "Row leave", "List leave", "Bin enter", "List drags", "Bin gets List", "List ends"],
            diary);
    }

    /// <summary>
    /// Three ways to break off or disturb a drag that is under way; in the last two the button is
    /// also released over the bin.
    /// </summary>
    public static TheoryData<string, Action<TestScreen>> Ends => new()
    {
        { "the window loses the focus", screen => screen.Do(new InputEvent(InputKind.FocusLost)) },
        { "a filter forbids it meanwhile", screen => { screen.Input.OnFilterDrag = _ => false; screen.Release(450, 50); } },
        { "the thing is switched off", screen => { screen.Root.Find("Checker")!.Active = false; screen.Release(450, 50); } },
    };

    [Theory, MemberData(nameof(Ends))]
    public void A_drag_that_began_always_ends(string why, Action<TestScreen> end)
    {
        var diary = new List<string>();
        screen = new TestScreen(Thing("Checker", (0, 0, 100, 100), new Draggable(diary)), Thing("Bin", (400, 0, 100, 100), new Taker(diary)));
        screen.Press(10, 10);
        screen.Move(50, 50);
        end(screen);
        // Exactly one end is asked for: none would leave the thing hanging in its drag, and two
        // would run its cleanup twice.
        Assert.True(diary.Count(line => line == "Checker ends") == 1, why);
        // Only the case with a filter sets OnFilterDrag. The drag must end there too, but without
        // a drop.
        if (screen.Input.OnFilterDrag is not null) Assert.DoesNotContain("Bin gets Checker", diary);

        diary.Clear();
        // When the focus was lost the button was never released, so this move would go on dragging
        // if the drag were still alive.
        screen.Move(60, 60);
        Assert.DoesNotContain("Checker drags", diary);
    }

    [Fact]
    public void Filters_forbid_clicks_and_drags_but_not_the_pressed_look()
    {
        var diary = new List<string>();
        var button = new Button();
        button.Clicked += () => diary.Add("clicked");
        screen = new TestScreen(Thing("A", (0, 0, 100, 100), new Draggable(diary)), Thing("B", (100, 0, 100, 100), button));
        screen.Input.OnFilterClick = target => target.Name != "B";
        screen.Input.OnFilterDrag = target => target.Name != "A";

        // The filter holds back the click but not the look: the button shows Pressed, and neither
        // the release nor Enter raises Clicked. Afterwards the pointer still rests on it, hence
        // Hover.
        screen.Press(150, 50);
        Assert.Equal(ControlState.Pressed, button.State);
        screen.Release(150, 50);
        screen.Hit(Key.Enter);
        Assert.Equal(ControlState.Hover, button.State);

        // The way is long enough for a drag, but the filter forbids it, so the press stays with A
        // and ends as an ordinary click. The diary also proves that B has not written "clicked" so
        // far.
        screen.Press(10, 10);
        screen.Move(60, 60);
        screen.Release(60, 60);
        Assert.Equal(["A enter", "A down", "A up", "A click 1"], diary);

        screen.Input.OnFilterClick = null;
        screen.Click(150, 50);
        screen.Hit(Key.Enter);
        screen.Hit(Key.Space);
        // One from the pointer and one from each of the two keys, now that the filter is gone.
        Assert.Equal(3, diary.Count(line => line == "clicked"));
    }

    [Fact]
    public void What_a_slow_frame_gathers_is_seen_press_by_press()
    {
        screen = new TestScreen();
        var input = screen.Input;
        // All six events wait before the first frame runs. They must be spread over three frames,
        // or the second press would hide the first and a press would be seen at a place the
        // pointer reached later.
        input.Post(InputEvent.Pressed(new(10, 20)) with { Time = 5 });
        input.Post(InputEvent.Released(new(10, 20)) with { Time = 5.1 });
        input.Post(InputEvent.Moved(new(300, 300)));
        input.Post(InputEvent.Pressed(new(50, 60)) with { Time = 5.3 });
        input.Post(InputEvent.Moved(new(200, 90)));
        input.Post(InputEvent.Released(new(210, 90)) with { Time = 5.4 });
        // The first frame takes the press and its release, so the last change is at 5.1. The
        // second takes the move and the next press and stops there: the pointer still stands at
        // (50, 60), not at (200, 90).
        foreach (var (place, time) in ((Vector2, double)[])[(new(10, 20), 5.1), (new(50, 60), 5.3)])
        {
            screen.Test.Frames(1);
            Assert.True(input.WasPressed(PointerButton.Left));
            Assert.Equal((place, time), (input.InWindow(input.PointerPosition), input.LastChange(PointerButton.Left)));
        }
        Assert.True(input.IsHeld(PointerButton.Left));
        screen.Test.Frames(1);
        Assert.Equal((true, new(210, 90)), (input.WasReleased(PointerButton.Left), input.InWindow(input.PointerPosition)));
    }

    /// <summary>
    /// Destroys its own object between the release and the click, so a click in the diary would
    /// mean that a destroyed thing was still called.
    /// </summary>
    private sealed class Suicidal(List<string> diary) : Component, IPointerUp, IPointerDown, IPointerClick
    {
        public void OnPointerDown(PointerEvent e) { }

        public void OnPointerUp(PointerEvent e)
        {
            diary.Add("up");
            SceneObject.Destroy();
        }

        public void OnPointerClick(PointerEvent e) => diary.Add("click");
    }

    [Fact]
    public void Failing_and_vanishing_things_disturb_nobody()
    {
        var diary = new List<string>();
        screen = new TestScreen(Thing("A", (0, 0, 100, 100), new Suicidal(diary)), Thing("B", (100, 0, 100, 100), new Draggable(diary)));
        screen.Click(10, 10);
        Assert.Equal(["up"], diary);

        // A filter that throws is logged and the click goes through as if it were allowed.
        screen.Input.OnFilterClick = _ => throw new InvalidOperationException("broken filter");
        screen.Click(150, 10);
        Assert.Equal("B click 1", diary[^1]);
        Assert.Contains(screen.Test.Log, line => line.Text.Contains("broken filter"));

        screen.Press(150, 10);
        screen.Move(150, 50);
        // A second press without a release must end the old drag before it begins anew. The search
        // skips "B down" because that line of the new press may follow the end.
        screen.Press(150, 60); // its release got lost
        Assert.Equal("B ends", diary.FindLast(line => line != "B down"));
    }

    [Fact]
    public void A_tap_reaches_what_a_player_would_reach()
    {
        var diary = new List<string>();
        screen = new TestScreen(
            Thing("A", (0, 0, 100, 100), new Taker(diary)),
            Thing("B", (200, 0, 100, 100), new Taker(diary)),
            Thing("Cover", (190, 0, 200, 200)));
        // Has no place on the screen, so Tap has nothing to aim at and answers false.
        var hidden = screen.Test.Put(new SceneObject("Nowhere"));
        Assert.True(screen.Input.Tap(screen.Root.Find("A")!));
        screen.Wait(0.1);
        // Tap answers true because B has a place on the screen, but Cover lies over it and gets
        // the tap. So the diary holds nothing of B, only A's leave as the pointer moves away.
        Assert.True(screen.Input.Tap(screen.Root.Find("B")!));
        screen.Wait(0.1);
        Assert.False(screen.Input.Tap(hidden));
        Assert.Equal(["A enter", "A down", "A up", "A click 1", "A leave"], diary);
    }

    [Fact]
    public void Tab_goes_in_reading_order_and_stays_in_a_dialog()
    {
        // Laid out as two lines; the second control of the first line stands a little lower.
        screen = new TestScreen(
            Thing("4", (300, 100, 80, 40), new Selectable()),
            Thing("2", (200, 10, 80, 40), new Selectable()),
            Thing("Off", (400, 0, 80, 40), new Selectable { Interactable = false }),
            Thing("1", (0, 0, 80, 40), new Selectable()),
            Thing("3", (0, 100, 80, 40), new Selectable()));
        string Go(KeyModifiers modifiers = KeyModifiers.None)
        {
            screen.Hit(Key.Tab, modifiers);
            return screen.Input.Selected!.Name;
        }
        // "2" stands 10 units lower than "1" but still counts as the same line, "Off" is passed
        // over, and after the last control Tab starts again with the first.
        Assert.Equal(["1", "2", "3", "4", "1"], Enumerable.Range(0, 5).Select(_ => Go()));
        Assert.Equal("4", Go(KeyModifiers.Shift));
        Assert.True(screen.Input.ShowsFocus);
        // Arrows go by place, not by reading order: left of "4" stands "3", and above that stands
        // "1".
        screen.Hit(Key.Left);
        Assert.Equal("3", screen.Input.Selected!.Name);
        screen.Hit(Key.Up);
        Assert.Equal("1", screen.Input.Selected!.Name);
        screen.Input.ReadsFromRight = true;
        // Read from the right the order is 2, 1, 4, 3. Starting from "1", Tab therefore gives 4
        // and 3, then begins again with 2 and 1.
        Assert.Equal(["4", "3", "2", "1"], Enumerable.Range(0, 4).Select(_ => Go()));
        screen.Input.ReadsFromRight = false;

        var dialog = new ScreenObject("Dialog") { Components = [new FocusScope()], Children = [Thing("Yes", (0, 0, 50, 50), new Selectable())] };
        dialog.Transform.SetParent(screen.Root.Transform);
        // The scope has a single control, so Tab comes back to it each time instead of going on to
        // the controls outside.
        Assert.Equal(["Yes", "Yes"], [Go(), Go()]);
        dialog.Destroy();
        // Once the dialog is gone the selection returns to where it was before, without a frame in
        // between, and Tab goes on from there.
        Assert.Equal("1", screen.Input.Selected?.Name);
        Assert.Equal("2", Go());
    }

    [Fact]
    public void A_held_arrow_moves_once_then_after_half_a_second_then_ten_times_a_second()
    {
        var diary = new List<string>();
        screen = new TestScreen();
        var control = new MoveTaker(diary, screen.Test.World.Time);
        Thing("A", (0, 0, 10, 10), control).Transform.SetParent(screen.Root.Transform);
        // Arrow keys go to the selected control, so without this nothing would be written down.
        control.Select();
        double start = screen.Test.World.Time.Realtime;
        screen.Input.Post(InputEvent.KeyDown(Key.Right));
        // Steps slightly over 0.05 seconds keep rounding from pushing a repeat into the next
        // frame. Moves fall on frames 1, 11, 13 and 15, at about 0.05, 0.55, 0.65 and 0.75
        // seconds; the next would come with frame 17, after the key is up.
        screen.Test.Frames(16, 0.0501);
        screen.Input.Post(InputEvent.KeyUp(Key.Right));
        screen.Test.Frames(10, 0.0501);
        Assert.Equal(new[] { 0.05, 0.55, 0.65, 0.75 }.Select(after => $"Right {start + after:0.00}"), diary);
    }

    [Theory]
    [InlineData(Key.LeftControl, true)]
    [InlineData(Key.Control, false)]
    public void Either_control_key_counts_as_one_and_the_left_can_be_told_apart(Key key, bool isLeft)
    {
        screen = new TestScreen();
        screen.Input.Post(InputEvent.KeyDown(key));
        screen.Test.Frames(1, 0.05);
        // The left key sets both states, while the general one says nothing about the side.
        // Letting go of the same key must clear both.
        Assert.Equal((true, isLeft), (screen.Input.IsHeld(Key.Control), screen.Input.IsHeld(Key.LeftControl)));
        screen.Input.Post(InputEvent.KeyUp(key));
        screen.Test.Frames(1, 0.05);
        Assert.Equal((false, false), (screen.Input.IsHeld(Key.Control), screen.Input.IsHeld(Key.LeftControl)));
    }

    /// <summary>
    /// The answer of OnCancel decides whether Escape goes on: false passes it to the next one
    /// below, true ends its way.
    /// </summary>
    private sealed class Closable(List<string> diary, bool takes) : Component, ICancel
    {
        public bool OnCancel()
        {
            diary.Add(Name);
            return takes;
        }
    }

    [Fact]
    public void Escape_goes_to_the_foremost_screen_that_takes_it()
    {
        var diary = new List<string>();
        screen = new TestScreen(
            Thing("Below", (0, 0, 10, 10), new Closable(diary, true)),
            new ScreenObject("Raised") { Components = [new SortingOverride { Order = 5 }, new Closable(diary, false)] },
            Thing("Menu", (0, 0, 10, 10), new Closable(diary, true)),
            Thing("Toast", (0, 0, 10, 10), new Closable(diary, false)));
        screen.Hit(Key.Escape);
        // The override puts Raised first although it was added second; then the later siblings
        // come before the earlier ones. Menu takes the key, so Below is not asked.
        Assert.Equal(["Raised", "Toast", "Menu"], diary);
    }

    [Fact]
    public void A_pointer_that_changes_nothing_costs_nothing()
    {
        screen = new TestScreen(Thing("A", (0, 0, 100, 100), new Button()));
        using var view = new OffscreenView(screen.Test.World);
        screen.Move(10, 10);
        // Gives the button time to finish its change to the hover look, so that its paints are not
        // counted below.
        screen.Wait(0.2);
        int painted = view.PaintCount;
        // The first round only warms up, since first calls may allocate; the second must take no
        // memory at all. The moves go from x = 10 to 59 and never leave the button, so neither
        // round may cause a paint.
        for (int warm = 0; warm < 2; warm++)
        {
            long allocated = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 50; i++) screen.Move(10 + i, 10);
            screen.Test.Frames(20);
            if (warm > 0) Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - allocated);
        }
        Assert.Equal(painted, view.PaintCount);
    }
}
