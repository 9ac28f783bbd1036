/*
 * Checks effects that move, scale, fade, tint or blink a thing over time, and in several cases
 * that switching them off gives the thing back its former look. The tests put components on an
 * object, step time with Wait and read values between the steps, so a moment is the sum of the
 * waits before it. The wandering test also replaces the static TimeGetter.Source and has to
 * restore it.
 */
using System.Numerics;
using SkiaSharp;

namespace Externals.UI.Tests;

public sealed class EffectTests : WidgetTest
{
    [Fact]
    public void A_beat_rests_swells_and_falls_back_and_its_values_are_put_in_order()
    {
        var pulse = Put(new PulseScale { PlayOnAwake = false });
        Wait(3);
        Assert.Equal(1, pulse.Transform.LocalScale.X);
        // The offset is brought into the interval: -0.5 + 2 = 1.5. That leaves 0.5 seconds of
        // rest; the peak of 1.3 comes at about 0.62 and the scale is back at 1 by 0.82.
        pulse.Set(interval: 2, offset: -0.5f, amplitude: 1.3f, doublePulse: false);
        Assert.Equal(1.5f, pulse.Offset);
        Wait(0.5);
        Assert.Equal(1, pulse.Transform.LocalScale.X, 0.01f);
        Wait(0.12);
        Assert.Equal(1.3f, pulse.Transform.LocalScale.X, 0.03f);
        Wait(0.2);
        Assert.Equal(1, pulse.Transform.LocalScale.X);
        Wait(2.1);
        Assert.Equal(1.3f, pulse.Transform.LocalScale.X, 0.1f);

        pulse.SceneObject.Active = false;
        Assert.Equal(1, pulse.Transform.LocalScale.X);
        // With PlayOnAwake off, switching the object on again does not restart the beat; 0.62
        // seconds would otherwise fall on its peak.
        pulse.SceneObject.Active = true;
        Wait(0.62);
        Assert.Equal(1, pulse.Transform.LocalScale.X);
        // An interval of 0 is raised to 1, and the offset of 0.25 already fits into it.
        pulse.Set(0, 0.25f, 1.2f, true);
        Assert.Equal((1, 0.25f), (pulse.Interval, pulse.Offset));
    }

    [Fact]
    public void Nothing_beats_before_it_is_switched_on()
    {
        var pulse = Put(new PulseScale { Interval = 1, Enabled = false });
        // One interval and 0.12 seconds lead into a swell, so a beat that ran while disabled would
        // show here.
        Wait(1.12);
        Assert.Equal(1, pulse.Transform.LocalScale.X);
        pulse.Enabled = true;
        Wait(1.12);
        Assert.NotEqual(1, pulse.Transform.LocalScale.X);
    }

    [Fact]
    public void Looped_effects_leave_things_as_they_found_them()
    {
        var move = new MoveBackAndForth { PositionOffset = new Vector2(40, 0), DelayAfterMove2 = 0.1f };
        var fade = new PulseFade();
        var color = new PulseColorGraphic { Color1 = SKColors.Red, Color2 = SKColors.Blue };
        var (face, group) = (TestScreen.Face(), new GroupAlpha());
        var thing = Put(new ScreenObject("Thing") { Place = (At.Center, 10, 0, 100, 100), Components = [face, group, move, fade, color] });
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal(SKColors.Red, face.Color);
            Wait(0.5);
            Assert.Equal(50, thing.Rect.AnchoredPosition.X, 0.1f);
            Assert.InRange(group.Alpha, 0, 0.1f);
            Assert.Equal(new SKColor(128, 0, 128), face.Color);
            // Switching off in mid-course puts place, alpha and colour back at once. The second
            // round would expose a place that was not restored: 50 + 40 = 90 instead of 50.
            thing.Active = false;
            Assert.Equal((10, 1, SKColors.Red), (thing.Rect.AnchoredPosition.X, group.Alpha, face.Color));
            thing.Active = true;
        }
    }

    [Fact]
    public void Hues_wander_to_and_fro_and_are_given_back()
    {
        var face = TestScreen.Face();
        var pulse = Put(new PulseHueShift(), face);
        Wait(1);
        Assert.Equal(18, ((ColorShift)face.Effect!).Hue, 1);
        Wait(2);
        Assert.Equal(18, ((ColorShift)face.Effect!).Hue, 1);
        pulse.SceneObject.Active = false;
        Assert.Null(face.Effect);
    }

    [Fact]
    public void A_blinking_thing_shows_twice_for_a_moment()
    {
        var lamp = Put(new ScreenObject("Lamp"));
        Put(new AnimationBlink { TargetObj = lamp, MinTime = 1, MaxTime = 1 });
        var changes = new List<double>();
        bool isOn = lamp.Active;
        // Two seconds in steps of one frame hold the pause of one second and both flashes. Two
        // flashes make four switches, recorded with their times.
        for (int i = 0; i < 120; i++)
        {
            Wait(1 / 60.0);
            if (lamp.Active != isOn) changes.Add(i / 60.0);
            isOn = lamp.Active;
        }
        Assert.Equal(4, changes.Count);
        Assert.InRange(changes[0], 0.95, 1.05);
        Assert.InRange(changes[1] - changes[0], 0.14, 0.18);
        Assert.InRange(changes[2] - changes[1], 0.09, 0.23);
    }

    [Fact]
    public void A_wandering_thing_stays_near_its_place()
    {
        var time = new SteppedTime();
        // The source is static and would outlast this test, so the finally block puts the system's
        // clock back.
        TimeGetter.Source = time;
        try
        {
            var wander = Put(new RandomMovementAnim
            {
                MaxPositionOffset = new Vector2(30, 10),
                PositionMotionCurve = Curve.Line,
                MaxRotationOffset = new Vector3(0, 0, 20),
                RotationMotionCurve = Curve.Line,
                MaxScaleOffset = new Vector3(0.5f, 0, 0),
                UniformScaleOnlyX = true,
                ScaleMotionCurve = Curve.Line,
            });
            float farthest = 0;
            for (int i = 0; i < 300; i++)
            {
                // The time source and the frames must advance by the same step, since Wait does
                // not move this source.
                time.Now += TimeSpan.FromSeconds(1 / 60.0);
                Wait(1 / 60.0);
                var place = wander.Rect.AnchoredPosition;
                Assert.True(MathF.Abs(place.X) <= 30 && MathF.Abs(place.Y) <= 10);
                // Y follows X although its own offset is 0. An offset of 0.5 around 1 allows 0.5
                // to 1.5, with 0.01 to spare for rounding.
                Assert.Equal(wander.Rect.LocalScale.X, wander.Rect.LocalScale.Y);
                Assert.InRange(wander.Rect.LocalScale.X, 0.49f, 1.51f);
                farthest = MathF.Max(farthest, place.Length());
            }
            Assert.True(farthest > 10);
            wander.BringToDefaultValues();
            Assert.Equal((Vector2.Zero, Vector3.One), (wander.Rect.AnchoredPosition, wander.Rect.LocalScale));
        }
        finally
        {
            TimeGetter.Source = TimeProvider.System;
        }
    }

    [Fact]
    public void A_pulled_thing_springs_back_and_cannot_be_clicked_while_it_is_far_away()
    {
        var spring = new SimpleSpring { DampingK = 4 };
        var thing = TestWidgets.Button("Ball", (600, 300, 80, 80));
        foreach (var part in new Component[] { spring, new ButtonDrag(), new DisableSpringOnDrag(), new DisableClickOnDrag() }) thing.AddComponent(part);
        Put(thing);
        var home = thing.Rect.AnchoredPosition;
        Screen.Press(600, 340);
        // This move begins the drag and the distance is counted from here: 760 - 610 = 150.
        Screen.Move(610, 340);
        Screen.Move(760, 340);
        Wait(0.1);
        Assert.Equal(home + new Vector2(150, 0), thing.Rect.AnchoredPosition);
        Assert.False(thing.GetComponent<Button>()!.Interactable);
        // The pointer is now 500 away from where the drag began, but the thing stops at 200.
        Screen.Move(1110, 340);
        Wait(0.1);
        Assert.Equal(Rounded(home + new Vector2(200, 0)), Rounded(thing.Rect.AnchoredPosition));
        Screen.Release(1110, 340);
        Wait(10);
        Assert.Equal(Rounded(home), Rounded(thing.Rect.AnchoredPosition));
        Assert.True(thing.GetComponent<Button>()!.Interactable);
        // Once at rest, the spring must stop changing the thing, or the world would go on asking
        // to be painted.
        Wait(10);
        Screen.Test.World.OnFrame(FramePhase.Painted, static () => { });
        Wait(0.1);
        Assert.False(Screen.Test.World.NeedsPainting);
    }

    private sealed class SteppedTime : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = DateTimeOffset.UnixEpoch;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
