/*
 * Checks the tree of scene objects: when components get their callbacks, how routines follow the
 * state of their object, and how places are worked out through parents. Small components write
 * each callback or step to a list, and the tests compare the whole list, so a missing, doubled or
 * misplaced call shows up. Changes of state take effect at once, while starting and updating need
 * test.Frames. The last tests need no world and work with transforms and rectangles alone.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class SceneObjectTests : IDisposable
{
    private readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Notes each callback at the moment it comes, so the list is the exact order of calls.
    /// </summary>
    private sealed class Diary : Component
    {
        public List<string> Lines { get; } = [];
        protected override void OnCreated() => Lines.Add("created");
        protected override void OnEnabled() => Lines.Add("enabled");
        protected override void OnStarted() => Lines.Add("started");
        protected override void OnUpdated() => Lines.Add("updated");
        protected override void OnLateUpdated() => Lines.Add("late");
        protected override void OnDisabled() => Lines.Add("disabled");
        protected override void OnDestroyed() => Lines.Add("destroyed");
    }

    [Fact]
    public void Callbacks_come_in_order_and_once()
    {
        var diary = new Diary();
        var child = new SceneObject("Child") { Active = false, Components = [diary] };
        var parent = test.Put(new SceneObject("Parent") { Children = [child] });
        // A component in an inactive object isn't even told that it was created; that waits for
        // the first activation.
        Assert.Empty(diary.Lines);

        child.Active = true;
        test.Frames(2);
        // Creating and enabling come once, starting comes before the first update, and each of the
        // two frames adds an update and a late update.
        Assert.Equal(["created", "enabled", "started", "updated", "late", "updated", "late"], diary.Lines);

        diary.Lines.Clear();
        parent.Active = false;
        test.Frames(1);
        parent.Active = true;
        diary.Enabled = false;
        diary.Enabled = true;
        // No frame runs after the parent is active again, so the pairs of enabled and disabled
        // come from the assignments themselves. Destroying the parent reaches the child's
        // component, which is disabled before it is destroyed.
        parent.Destroy();
        Assert.Equal(["disabled", "enabled", "disabled", "enabled", "disabled", "destroyed"], diary.Lines);
        Assert.False(diary.Exists());
        Assert.Null(child.GetComponent<Diary>());
        Assert.Null(test.World.Find<Diary>(includeInactive: true));
    }

    private sealed class Watchman : Component
    {
        public List<string> Lines { get; } = [];
        protected override void OnPaused(bool paused) => Lines.Add(paused ? "paused" : "back");
        protected override void OnFocused(bool focused) => Lines.Add(focused ? "in front" : "behind");
        /// <summary>
        /// Tells whether the component is still active when the end is announced; "too late" would
        /// mean that it was switched off first.
        /// </summary>
        protected override void OnQuitting() => Lines.Add(IsActive ? "quitting" : "too late");
    }

    [Fact]
    public void Rest_and_end_of_the_program_are_told()
    {
        Watchman awake = new(), asleep = new();
        test.Put(new SceneObject("Gate") { Components = [awake] });
        test.Put(new SceneObject("Hut") { Active = false, Components = [asleep] });
        test.World.Focus(false);
        test.World.Pause(true);
        test.World.Pause(false);
        // Disposing the world is what sends OnQuitting. The test's own Dispose still follows, on a
        // world that has already ended.
        test.World.Dispose();
        Assert.Equal(["behind", "paused", "back", "quitting"], awake.Lines);
        Assert.Empty(asleep.Lines);
    }

    [Fact]
    public void What_is_taken_out_of_the_world_sleeps()
    {
        var diary = new Diary();
        var thing = test.Put(new SceneObject("Thing") { Components = [diary] });
        // The drawer was never put into the world, so whatever hangs on it counts as inactive. The
        // diary is disabled before its first frame and therefore gets neither started nor updated.
        thing.Transform.SetParent(new SceneObject("Drawer").Transform);
        test.Frames(1);
        Assert.Equal(["created", "enabled", "disabled"], diary.Lines);
        Assert.False(thing.ActiveInHierarchy);
        test.Put(thing);
        Assert.True(diary.IsActive);
    }

    private sealed class Steps : Component
    {
        public List<string> Lines { get; } = [];

        /// <summary>
        /// Goes through a frame, a nested routine, scaled time and the end of a frame, with a line
        /// after each wait to show when it was over.
        /// </summary>
        public IEnumerator<Wait> Walk()
        {
            Lines.Add("first");
            yield return Wait.Frame;
            Lines.Add("second");
            yield return Wait.For(Inner());
            Lines.Add("third");
            yield return Wait.Seconds(0.25f);
            Lines.Add("fourth");
            yield return Wait.FrameEnd;
            Lines.Add("end of frame");
        }

        private IEnumerator<Wait> Inner()
        {
            Lines.Add("inner");
            yield return Wait.Frame;
            Lines.Add("inner done");
        }
    }

    [Fact]
    public void Routines_wait_nest_and_end_with_their_object()
    {
        var steps = new Steps();
        var walker = test.Put(new SceneObject("Walker") { Components = [steps] });
        var routine = steps.StartRoutine(steps.Walk());
        Assert.Equal(["first"], steps.Lines);
        test.Frames(1);
        // The nested routine takes its first step in the same frame in which the outer one begins
        // to wait for it.
        Assert.Equal(["first", "second", "inner"], steps.Lines);
        test.Frames(1);
        // The outer routine goes on in the very frame in which the inner one ends, without losing
        // another.
        Assert.Equal(["inner done", "third"], steps.Lines[3..]);
        // With a scale of 0 game time stands still, so nine frames bring the wait of 0.25 seconds
        // no nearer to its end. At 0.1 seconds a frame it then takes three, and the wait for the
        // end of the frame is over within the third.
        test.World.Time.Scale = 0;
        test.Frames(9);
        test.World.Time.Scale = 1;
        Assert.Equal(5, steps.Lines.Count);
        test.Frames(3);
        Assert.Equal(["fourth", "end of frame"], steps.Lines[5..]);
        Assert.True(routine.HasEnded);

        steps.Lines.Clear();
        steps.StartRoutine(steps.Walk());
        // Deactivation ends the routine for good; activating the object again doesn't take it up
        // where it stopped.
        walker.Active = false;
        walker.Active = true;
        test.Frames(3);
        Assert.Equal(["first"], steps.Lines);
    }

    [Fact]
    public void Transforms_follow_their_parents()
    {
        var outer = new SceneObject("Outer");
        var inner = new SceneObject("Inner");
        inner.Transform.SetParent(outer.Transform, keepWorldPlace: false);
        inner.Transform.LocalPosition = new Vector3(0, 0, 2);
        Near(new Vector3(0, 0, 2), inner.Transform.Position);
        outer.Transform.LocalPosition = Vector3.UnitX;
        outer.Transform.LocalEulerAngles = new Vector3(0, 90, 0);
        // A turn of 90 degrees about y carries the child's offset of 2 along z over to x, and the
        // parent's own 1 makes it 3.
        Near(new Vector3(3, 0, 0), inner.Transform.Position);

        var other = new SceneObject("Other");
        other.Transform.LocalScale = new Vector3(2);
        // Keeping the world place is the default. Under a parent scaled by 2 the local x has to
        // become 1.5 for the world x to stay 3.
        inner.Transform.SetParent(other.Transform);
        Near(new Vector3(3, 0, 0), inner.Transform.Position);
        Near(new Vector3(0, 90, 0), inner.Transform.EulerAngles);

        var turn = new Vector3(340, 20, 75);
        // Angles between 0 and 360 must come back as they went in, 340 and not -20.
        Near(turn, Angles.ToEuler(Angles.FromEuler(turn)));
    }

    [Fact]
    public void Rectangles_hang_on_their_anchors()
    {
        var screen = new ScreenObject("Screen");
        screen.Rect.Size = new Vector2(1280, 720);
        var box = new ScreenObject("Box");
        var fill = new ScreenObject("Fill");
        box.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        fill.Transform.SetParent(box.Transform, keepWorldPlace: false);
        box.Rect.Box(10, 20, 300, 200);
        fill.Rect.Stretch(left: 5, top: 10, right: 15, bottom: 20);
        // The margins are taken off the box: 300 - 5 - 15 = 280 and 200 - 10 - 20 = 170.
        Assert.Equal(new Vector2(280, 170), fill.Rect.Size);
        // The screen's origin is its centre and y points up, so the box's upper left corner lies
        // at -640 + 10 and 360 - 20.
        Near(new Vector3(-630, 340, 0), box.Transform.Position);

        // Painted coordinates run down from the upper left corner of the rectangle.
        var corner = fill.Rect.ToCanvas.MapPoint(0, 0);
        // From the box's corner the margins lead to x = -630 + 5 and y = 340 - 10, whose sign
        // turns because painting counts downwards.
        Assert.Equal((-625f, -330f), (corner.X, corner.Y));

        screen.Rect.Size = new Vector2(1000, 500);
        // The box keeps its distance from the upper left corner, which is now at (-500, 250).
        Near(new Vector3(-490, 230, 0), box.Transform.Position);
        box.Rect.Width = 400;
        Assert.Equal(380, fill.Rect.Width);
        box.Transform.LocalPosition = new Vector3(0, 0, 0);
        // Moved to the centre of the screen, the box is 500 right of and 250 below the corner it
        // is anchored to.
        Assert.Equal(new Vector2(500, -250), box.Rect.AnchoredPosition);
    }

    /// <summary>
    /// Allows for rounding in the chain of rotations and scales, and names both places when they
    /// differ.
    /// </summary>
    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"expected {expected}, got {actual}");
}
