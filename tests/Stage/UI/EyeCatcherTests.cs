/*
 * Drives single components through stage time and checks what can be read back: places, opacity,
 * effects, clipboard text and pixels. On builds an object around the component under test, a stage
 * is made from it, and time then passes through Run, Frames or Settle. Presses watches a pointing
 * hand frame by frame for the two tests of its rhythm. The expected numbers rest on the
 * components' own timing as well as on the values passed in, so a changed duration in a component
 * shows up here.
 */
using System.Numerics;
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

/// <summary>What draws the eye: the hand, the circle, sweeps of light, and things that fade, turn and lean.</summary>
public sealed class EyeCatcherTests
{
    /// <summary>
    /// The components in before are attached ahead of the one under test, so whatever it works on
    /// is already there.
    /// </summary>
    private static T On<T>(T component, out ScreenObject thing, params Component[] before) where T : Component
    {
        thing = new ScreenObject(typeof(T).Name) { Components = [.. before, component] };
        return component;
    }

    /// <summary>When and where the hand presses.</summary>
    private static List<(double Second, Vector2 Place)> Presses(Stage stage, PointingHand hand, double seconds)
    {
        var presses = new List<(double, Vector2)>();
        // Time is counted from this call, one frame at a time, so a press is dated to within one
        // frame.
        for (int frame = 1; frame * Stage.FrameTime <= seconds; frame++)
        {
            bool wasPressed = hand.IsPressed;
            stage.Frames(1);
            // Only the change from up to down counts, so a press held for many frames is listed
            // once, and a hand already down at the start is not listed until it presses again.
            // Rounding the place allows exact comparison.
            if (hand.IsPressed && !wasPressed) presses.Add((frame * Stage.FrameTime, Vector2.Round(hand.ScreenPoint)));
        }
        return presses;
    }

    [Fact]
    public void The_hand_taps_twice_in_each_round_and_waits_only_before_the_first()
    {
        var hand = On(new TutorialHandController(), out var thing);
        using var stage = BareScreen.With(thing);
        hand.PlayClick(new Vector2(300, 200), delay: 1);
        var presses = Presses(stage, hand, 5);
        // The third press opens the second round, 4.32 - 1.51 = 2.81 seconds after the first. Were
        // the delay of 1 repeated, it would come at about 5.32, beyond the 5 seconds watched.
        Assert.Equal([1.51, 2.66, 4.32], presses.Select(press => press.Second), (a, b) => Math.Abs(a - b) < 0.04);
        Assert.All(presses, press => Assert.Equal(new Vector2(300, 200), press.Place));
        hand.Stop();
        // Three seconds are longer than a round of 2.81, so a hand that went on tapping would be
        // caught.
        Assert.Empty(Presses(stage, hand, 3));
    }

    [Fact]
    public void The_hand_drags_pair_after_pair_and_begins_again()
    {
        var hand = On(new UiHandController(), out var thing);
        using var stage = BareScreen.With(thing);
        Vector2 first = new(100, 100), second = new(500, 300), goal = new(900, 600);
        // Places are passed as functions, not as values, so a pair can follow things that move.
        hand.PlayDragDrop([(() => first, () => goal), (() => second, () => goal)]);
        // The goal is missing from the list because the hand arrives there already pressed. The
        // 4.9 seconds are chosen to end with the hand at the goal of the third drag, which the
        // next line relies on.
        Assert.Equal([first, second, first], Presses(stage, hand, 4.9).Select(press => press.Place));
        Assert.Equal(goal, Vector2.Round(hand.ScreenPoint));
    }

    [Fact]
    public void A_button_under_the_hand_can_be_pressed_and_is_then_left_in_peace()
    {
        var animator = On(new TutorialHandClickAnimator(), out var thing, new GlazedButton { Text = "Play" });
        using var stage = BareScreen.With(thing);
        stage.Run(2.1);
        Assert.True(animator.TutorialHand!.IsPlaying);
        stage.Tap("Play");
        // Switching off and on gives the animator a fresh start; the earlier tap must still keep
        // the hand away.
        thing.Active = false;
        thing.Active = true;
        stage.Run(2);
        Assert.False(animator.TutorialHand.IsPlaying);
    }

    [Fact]
    public void The_circle_closes_in_glides_on_and_darkens_all_but_its_opening()
    {
        var circle = On(new CircleHighlight(), out var thing);
        thing.Rect.Stretch();
        using var stage = BareScreen.With(thing);
        circle.Show(new Vector2(200, 600), diameter: 300, borderRadius: 4);
        // Read before any time has passed: the opening begins 100 wider than the 300 asked for,
        // then closes in.
        Assert.Equal(400, circle.Opening.Diameter, 0.01f);
        stage.Settle();
        // Heights count upward on the screen but rows count downward in the capture, so the centre
        // at height 600 is row 720 - 600 = 120.
        Assert.Equal((false, true), (IsDark(200, 120), IsDark(200, 260)));
        circle.Show(new Vector2(1000, 600), diameter: 300, borderRadius: 4);
        stage.Run(0.2);
        // Partway between 200 and 1000, which shows a glide and not a jump.
        Assert.InRange(circle.Opening.Center.X, 300, 900);
        circle.ShowCoverAll();
        stage.Settle();
        Assert.True(IsDark((int)circle.Opening.Center.X, 120));
        circle.Hide();
        stage.Settle();
        Assert.False(IsDark(20, 700));

        bool IsDark(int x, int y)
        {
            // Takes a new capture for each question and judges by the red channel alone, so it
            // needs a ground that is bright in red.
            using var seen = stage.Capture();
            return seen.GetPixel(x, y).Red < 128;
        }
    }

    [Fact]
    public void A_sweep_comes_again_and_again_and_leaves_the_graphic_as_it_found_it()
    {
        var own = new ColorShift();
        var panel = new Panel { Effect = own };
        var light = On(new UIImageHighlighter { AutoHighlightDuration = 0.5f, AutoHighlightLoopWait = 2 }, out var thing, panel);
        using var stage = BareScreen.With(thing);
        // Added up, the looks fall at 0.3, 0.7, 1.7 and 2.7 seconds: before the first sweep,
        // during it, in the pause and during the next.
        foreach (var (wait, isSweeping) in new[] { (0.3, false), (0.4, true), (1, false), (1, true) })
        {
            stage.Run(wait);
            Assert.Equal(isSweeping, panel.Effect is LightSweep);
        }
        light.Highlight(1);
        // While a sweep runs, the panel's own effect is kept inside it as First, so both apply.
        Assert.Same(own, panel.Effect!.First);
        light.Enabled = false;
        // Longer than the loop's wait of 2 seconds, so a sweep that was still scheduled would have
        // come back.
        stage.Run(3);
        Assert.Same(own, panel.Effect);
    }

    [Fact]
    public void Hiding_at_once_also_ends_a_fade_in()
    {
        var fade = On(new ImageFadeOutFadeIn(), out var thing);
        using var stage = BareScreen.With(thing);
        fade.Show(0, 1);
        stage.Settle();
        fade.Hide(0);
        stage.Settle();
        // The test attaches no GroupAlpha itself; it expects to find one once the fade has run.
        // The later Show must bring back both the object and its opacity.
        Assert.Equal((false, 0), (thing.Active, thing.GetComponent<GroupAlpha>()!.Alpha));
        fade.Show(0, 0.1f);
        stage.Settle();
        Assert.Equal((true, 1), (thing.Active, thing.GetComponent<GroupAlpha>()!.Alpha));
    }

    [Theory, InlineData(0.4, ""), InlineData(0.6, "K7-42")]
    public void A_long_press_copies(double seconds, string copied)
    {
        var label = new Label { Text = "K7-42", Style = Theme.Name, TakesPointer = true };
        On(new CopyTextOnLongPress(), out var thing, label);
        using var stage = BareScreen.With(thing);
        // Without travel this is a press held for the given time. The cases of 0.4 and 0.6 seconds
        // lie on either side of the limit.
        stage.Drag(BareScreen.Middle, BareScreen.Middle, seconds);
        stage.Settle();
        Assert.Equal((copied, Theme.Name), (stage.World.Input.Host.ClipboardText, label.Style));
    }

    [Fact]
    public void The_pointer_stands_for_the_tilt()
    {
        var lean = On(new AccelerometerOffset(), out var leaning);
        On(new GyroscopeOffset(), out var drifting);
        using var stage = BareScreen.With(leaning, drifting);
        stage.Drag(BareScreen.Middle, new Vector2(1280, 360), seconds: 0.3);
        // Checked straight after a quick move to the right edge: the gyroscope's offset follows
        // the movement, so it fades to zero once the pointer rests, while the accelerometer's
        // stays at 50 as long as the lean lasts.
        Assert.InRange(drifting.Rect.AnchoredPosition.X, 20, 50);
        stage.Run(10);
        Assert.Equal(50, leaning.Rect.AnchoredPosition.X, 0.01f);
        Assert.Equal(0, drifting.Rect.AnchoredPosition.Length(), 0.01f);
        lean.Enabled = false;
        // No frame runs in between, so disabling must put the place back at once.
        Assert.Equal(0, leaning.Rect.AnchoredPosition.Length(), 0.01f);
    }

    [Fact]
    public void Children_outside_the_window_rest_until_they_come_back()
    {
        var sparks = new ParticleEmitter { Loops = true };
        var child = new ScreenObject { Place = (At.Center, 500, 0, 50, 50), Components = [sparks] };
        var window = new ScreenObject { Children = [child] };
        // Added after construction because it needs the window's own Rect.
        window.AddComponent(new ClipChildrenUIElements { ClipTransform = window.Rect });
        using var stage = BareScreen.With(window);
        // No frame has been asked for yet, so the child, 500 from the centre, must already be at
        // rest when the stage is made.
        Assert.Equal((false, false), (child.GetComponent<GroupAlpha>()!.BlocksPointer, sparks.IsActive));
        child.Rect.AnchoredPosition = new Vector2(70, 0);
        stage.Frames(2);
        Assert.Equal((1, true), (child.GetComponent<GroupAlpha>()!.Alpha, sparks.IsPlaying));
    }
}
