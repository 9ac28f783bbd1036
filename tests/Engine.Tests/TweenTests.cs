/*
 * Steps tweens and sequences through a TestWorld and compares values and callbacks at known
 * moments. Frames advances the clock by 0.1 seconds a frame unless told otherwise, so a value can
 * be worked out from the number of frames and no test waits in real time. Callbacks write into
 * calls, which shows their order as well as their number. Lamp stands for a plain object with one
 * value to move; tests of scene objects put them into the world first, since a tween can end with
 * the object it moves.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

public sealed class TweenTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly List<string> calls = [];

    public void Dispose() => test.Dispose();

    /// <summary>
    /// LightTo is linear, so the light shows directly which share of the time has passed. The lamp
    /// is handed over as the target, by which IsMoving and Find recognise its tween.
    /// </summary>
    private sealed class Lamp
    {
        public float Light { get; set; }
        public Tween<float> LightTo(float light, float seconds) =>
            Tweens.To(this, static lamp => lamp.Light, static (lamp, value) => lamp.Light = value, light, seconds).Ease(Ease.Linear);
    }

    /// <summary>
    /// The end must be hit exactly, because the last value is what stays; the start and the middle
    /// may be off by rounding.
    /// </summary>
    [Theory]
    [MemberData(nameof(Eases))]
    public void Eases_start_at_nothing_and_end_at_the_whole(string name, Ease ease, float middle)
    {
        Assert.True(Math.Abs(ease.At(0)) < 0.001f, $"{name} starts at {ease.At(0)}");
        Assert.Equal(1, ease.At(1));
        Assert.True(Math.Abs(ease.At(0.5f) - middle) < 0.001f, $"{name} is at {ease.At(0.5f)} in the middle");
    }

    /// <summary>
    /// The last number is the value at half time: out quint gives 1 - 0.5^5 = 0.96875, and in sine
    /// 1 - cos 45° = 0.2929. The back and elastic eases may leave the range from 0 to 1, so their
    /// middles can lie outside it.
    /// </summary>
    public static TheoryData<string, Ease, float> Eases => new()
    {
        { "linear", Ease.Linear, 0.5f },
        { "in sine", Ease.InSine, 0.2929f }, { "out sine", Ease.OutSine, 0.7071f }, { "in out sine", Ease.InOutSine, 0.5f },
        { "in quad", Ease.InQuad, 0.25f }, { "out quint", Ease.OutQuint, 0.96875f }, { "in out cubic", Ease.InOutCubic, 0.5f },
        { "out expo", Ease.OutExpo, 0.96875f }, { "out circ", Ease.OutCirc, 0.8660f }, { "out back", Ease.OutBack, 1.0877f },
        { "in back", Ease.InBack, -0.0877f }, { "out elastic", Ease.OutElastic, 1.0156f }, { "out bounce", Ease.OutBounce, 0.7656f },
        { "in bounce", Ease.InBounce, 0.2344f }, { "in out back", Ease.InOutBack, 0.5f },
        { "own", new Func<float, float>(t => t * t * t), 0.125f }, { "curve", Curve.Straight((0, 0), (0.5f, 0.8f), (1, 1)), 0.8f },
    };

    [Fact]
    public void Values_of_any_kind_reach_their_goal_exactly()
    {
        long coins = 0;
        var color = SKColors.Black;
        var turn = Quaternion.Identity;
        var half = Angles.FromEuler(0, 0, 90);
        // The goal is 2^53 + 1, which a double can't hold, so reaching it shows that the end isn't
        // computed through one. A quarter of the way is 2^51, after the fraction is dropped.
        Tweens.Value(0L, 9_007_199_254_740_993, 1, v => coins = v).Ease(Ease.Linear);
        Tweens.Value(SKColors.Black, SKColors.White, 1, v => color = v).Ease(Ease.Linear);
        Tweens.Value(Quaternion.Identity, half, 1, v => turn = v).Ease(Ease.Linear);

        test.Frames(1, 0.25);
        Assert.Equal(2_251_799_813_685_248, coins);
        // 255 / 4 is 63.75, rounded to 64.
        Assert.Equal(new SKColor(64, 64, 64), color);
        Assert.Equal(22.5f, Angles.ToEuler(turn).Z, 3);

        test.Frames(3, 0.25);
        Assert.Equal(9_007_199_254_740_993, coins);
        Assert.Equal((SKColors.White, half), (color, turn));
    }

    [Fact]
    public void A_tween_waits_starts_steps_and_ends_in_time()
    {
        var lamp = new Lamp();
        lamp.LightTo(10, 1).Delay(0.5f)
            .OnStart(() => calls.Add($"start {lamp.Light}"))
            .OnComplete(() => calls.Add($"done {lamp.Light}"))
            .Finally(() => calls.Add("over"));
        test.Frames(4);
        lamp.Light = 5; // the start is read when the wait is over
        // The fifth frame brings the clock to 0.5, where the delay ends. From there the light goes
        // from 5 to 10 in one second, so five frames later it is 7.5.
        test.Frames(1);
        Assert.Equal(["start 5"], calls);
        test.Frames(5);
        Assert.Equal(7.5f, lamp.Light, 3);
        test.Frames(5);
        Assert.Equal(["start 5", "done 10", "over"], calls);
        Assert.False(Tweens.IsMoving(lamp));
    }

    [Fact]
    public void Choices_change_the_way()
    {
        Lamp relative = new() { Light = 1 }, fast = new(), from = new() { Light = 9 }, real = new(), loop = new(), swing = new();
        relative.LightTo(2, 1).Relative();
        fast.LightTo(10, 5).BySpeed();
        from.LightTo(0, 1).From(4);
        // From sets its value at once, before a frame has passed.
        Assert.Equal(4, from.Light);
        real.LightTo(1, 1).Unscaled();
        int turns = 0;
        loop.LightTo(1, 0.4f).Loop().OnLoop(() => turns++);
        swing.LightTo(1, 0.4f).BackAndForth(1);

        // Ten frames are one real second but half a second of world time. So relative is halfway
        // from 1 to 3, fast has gone 0.5 s at 5 a second, loop is 0.1 s into its second turn, and
        // swing 0.1 s into its way back. Only the unscaled one has finished.
        test.World.Time.Scale = 0.5f;
        test.Frames(10);
        Assert.Equal((2, 2.5f, 2), (relative.Light, fast.Light, from.Light));
        Assert.Equal(1, real.Light);
        Assert.Equal((0.25f, 1), (MathF.Round(loop.Light, 3), turns));
        Assert.Equal(0.75f, swing.Light, 3);

        test.Frames(30);
        Assert.Equal((3, 10, 0), (relative.Light, fast.Light, from.Light));
        Assert.Equal(0, swing.Light);
        // Forty frames make 2 s of world time, and 2 / 0.4 is five turns.
        Assert.Equal(5, turns);
        // Loop has already started, and a delay can no longer be set then.
        Assert.Throws<InvalidOperationException>(() => ((Tween<float>)Tweens.Find(loop)!).Delay(1));
    }

    [Fact]
    public void A_sequence_plays_its_parts_and_calls_in_order()
    {
        Lamp a = new(), b = new(), c = new();
        // The parts lie at: a from 0 to 1, b beside it from 0 to 0.5, c from 0.2 to 0.3, the first
        // call at 1, a pause up to 1.5, and the nested sequence from there to 2.
        Tweens.Sequence()
            .Append(a.LightTo(1, 1).OnComplete(() => calls.Add("a")))
            .Join(b.LightTo(1, 0.5f).OnComplete(() => calls.Add("b")))
            .Call(() => calls.Add($"{a.Light}"))
            .Interval(0.5f)
            .Append(Tweens.Sequence().Append(a.LightTo(0, 0.5f)).Call(() => calls.Add("nested")))
            .Insert(0.2, c.LightTo(1, 0.1f).OnStart(() => calls.Add("c")))
            .OnComplete(() => calls.Add("done"));

        test.Frames(3);
        Assert.Equal((0.3f, 0.6f, 1), (MathF.Round(a.Light, 3), MathF.Round(b.Light, 3), MathF.Round(c.Light, 3)));
        test.Frames(9);
        Assert.Equal(["c", "b", "a", "1"], calls);
        test.Frames(8);
        Assert.Equal(0, a.Light);
        Assert.Equal(["c", "b", "a", "1", "nested", "done"], calls);
    }

    [Fact]
    public void Completing_runs_all_that_is_left_and_killing_nothing()
    {
        Lamp a = new(), b = new();
        // Builds the same sequence twice, once to be completed and once to be killed, each time
        // halfway through its first part.
        Tween Build() => Tweens.Sequence()
            .Append(a.LightTo(1, 1).OnComplete(() => calls.Add("a")))
            .Call(() => calls.Add("call"))
            .Append(Tweens.Sequence().Append(b.LightTo(1, 1).OnStart(() => calls.Add("b starts"))).OnComplete(() => calls.Add("nested")))
            .OnComplete(() => calls.Add("done"))
            .Named("show");

        Build();
        test.Frames(5);
        // The count is of whole sequences, so the nested one isn't added. Callbacks of parts that
        // hadn't begun run too, in their order, even "b starts".
        Assert.Equal(1, Tweens.Complete("show"));
        Assert.Equal(["a", "call", "b starts", "nested", "done"], calls);
        Assert.Equal((1, 1), (a.Light, b.Light));

        calls.Clear();
        (a.Light, b.Light) = (0, 0);
        Build().Finally(() => calls.Add("over"));
        test.Frames(5);
        Assert.Equal(1, Tweens.Kill("show"));
        test.Frames(20);
        // Of a killed sequence only Finally runs, and the values stay where they were: a halfway,
        // b untouched.
        Assert.Equal(["over"], calls);
        Assert.Equal((0.5f, 0), (MathF.Round(a.Light, 3), b.Light));
    }

    [Fact]
    public void A_sequence_loops_and_swings_with_all_its_parts()
    {
        Lamp a = new(), b = new();
        Sequence Build() => Tweens.Sequence().Append(a.LightTo(1, 0.5f)).Append(b.LightTo(1, 0.5f)).Call(() => calls.Add("end"));
        var loop = Build().Loop(2);
        // 1.2 s is 0.2 s into the second turn: a is at 0.2 / 0.5 = 0.4, and b is back at its
        // start.
        test.Frames(4, 0.3);
        Assert.Equal((0.4f, 0), (MathF.Round(a.Light, 3), b.Light));
        test.Frames(3, 0.3);
        Assert.Equal((1, 1), (a.Light, b.Light));
        Assert.True(loop.HasCompleted);
        Assert.Equal(["end", "end"], calls);

        (a.Light, b.Light) = (0, 0);
        Build().BackAndForth(1);
        // 1.25 s is a quarter second into the way back, which undoes the parts from the last to
        // the first: b is halfway down while a hasn't moved yet.
        test.Frames(5, 0.25);
        Assert.Equal((1, 0.5f), (a.Light, MathF.Round(b.Light, 3)));
        test.Frames(3, 0.25);
        Assert.Equal((0, 0), (a.Light, b.Light));
    }

    [Fact]
    public void Tweens_die_with_what_they_move()
    {
        var thing = test.Put(new SceneObject("Card"));
        var other = test.Put(new SceneObject("Other"));
        thing.Transform.MoveTo(Vector3.One, 1).OnComplete(() => calls.Add("moved")).Finally(() => calls.Add("over"));
        // With its one moving part gone, this sequence dies too and its call is dropped. The next
        // has a part that moves another object, so it goes on to its end.
        Tweens.Sequence().Append(thing.Transform.ScaleTo(2, 0.5f)).Interval(1).Call(() => calls.Add("only the card"));
        Tweens.Sequence().Append(thing.Transform.ScaleTo(2, 0.5f)).Append(other.Transform.ScaleTo(2, 0.5f)).Call(() => calls.Add("both"));
        // A bare value has no target of its own; For ties it to the card, so it dies with it.
        Tweens.Value(0, 1, 1, _ => calls.Add("value")).For(thing);
        test.Frames(1, 0.25);
        // The value tween has already written its first step, which isn't what is tested.
        calls.Clear();
        thing.Destroy();
        test.Frames(10, 0.25);
        Assert.Equal(["over", "both"], calls);
        Assert.Equal(2, other.Transform.LocalScale.X);
    }

    [Fact]
    public void Tweens_are_found_by_what_they_move()
    {
        var thing = test.Put(new ScreenObject("Card"));
        var other = test.Put(new SceneObject("Other"));
        var both = Tweens.Sequence().Append(thing.Rect.AnchorTo(Vector2.One, 1)).Append(other.Transform.ScaleTo(2, 1));
        thing.Transform.ScaleTo(2, 1);
        Assert.True(Tweens.IsMoving(thing));
        Assert.Equal(2, Tweens.Kill(thing)); // the object stands for its components; of the sequence only a part is killed
        Assert.False(Tweens.IsMoving(thing));
        test.Frames(20);
        // The part was killed before the first frame, so the card hasn't moved, while the rest of
        // the sequence ran on.
        Assert.Equal(Vector2.Zero, thing.Rect.AnchoredPosition);
        Assert.Equal((true, 2), (both.HasCompleted, other.Transform.LocalScale.X));
    }

    [Fact]
    public void Callbacks_may_fail_and_may_start_or_end_tweens()
    {
        var lamp = new Lamp();
        // The failing OnStart is logged once and doesn't stop the tween. Its OnComplete then
        // starts a second tween on the same lamp, which has time to reach 5 in the remaining
        // frames.
        lamp.LightTo(1, 0.1f).OnStart(() => throw new InvalidOperationException("dark")).OnComplete(() => lamp.LightTo(5, 0.1f));
        Tween? self = null;
        self = Tweens.Value(0f, 1f, 1, _ => calls.Add("step")).OnStep(() => self!.Kill());
        test.Frames(3);
        Assert.Equal(5, lamp.Light);
        Assert.Equal(["step"], calls);
        Assert.Contains("dark", Assert.Single(test.Log).Text);

        // A setter that throws ends its tween, unlike a failing OnStart: two frames add one line
        // to the log, and Finally still runs.
        Tweens.Value(0f, 1f, 1, _ => throw new InvalidOperationException("broken")).Finally(() => calls.Add("over"));
        test.Frames(2);
        Assert.Equal(2, test.Log.Count);
        Assert.Equal(["step", "over"], calls);
    }

    [Fact]
    public void Paths_are_travelled_at_even_speed()
    {
        var thing = test.Put(new SceneObject("Checker")).Transform;
        thing.MoveAlong([new(1, 0, 0), new(1, 9, 0)], 1, rounded: false).Ease(Ease.Linear);
        test.Frames(5);
        // The way from the origin is 1 + 9 = 10 long, so half the time leads 1 to the right and 4
        // up.
        Assert.Equal(new Vector3(1, 4, 0), thing.Position);
        test.Frames(5);
        Assert.Equal(new Vector3(1, 9, 0), thing.Position);

        thing.MoveAlong([new(5, 9, 0), new(5, 5, 0), new(0, 0, 0)], 2).BySpeed().Ease(Ease.Linear);
        for (int i = 0; i < 20; i++)
        {
            var before = thing.Position;
            test.Frames(1);
            // A speed of 2 makes 0.2 a frame. The straight distance is a little shorter where the
            // path bends, hence the lower limit.
            Assert.InRange(Vector3.Distance(before, thing.Position), 0.19f, 0.201f);
        }
    }

    [Fact]
    public void Punches_and_shakes_leave_the_place_and_come_back_to_it()
    {
        var place = new Vector3(3, 4, 0);
        var thing = test.Put(new SceneObject("Frame")).Transform;
        thing.LocalPosition = place;
        Action[] knocks =
        [
            () => thing.PunchPosition(new(0, 5, 0), 0.5f),
            () => thing.ShakePosition(new(5, 5, 0), 0.5f),
            () => thing.ShakePosition(new(5, 0, 0), 0.5f, fades: false),
        ];
        foreach (var knock in knocks)
        {
            knock();
            float widest = 0;
            for (int i = 0; i < 30; i++)
            {
                // Thirty frames of a sixtieth are the full half second, so the object must be back
                // in place before the next knock.
                test.Frames(1, 1 / 60.0);
                widest = Math.Max(widest, Vector3.Distance(place, thing.LocalPosition));
            }
            // A shake of 5 both ways reaches at most the root of 50, about 7.07.
            Assert.InRange(widest, 2, 7.1f);
            Assert.Equal(place, thing.LocalPosition);
        }
    }

    [Fact]
    public void Between_two_beats_an_endless_sequence_lets_the_program_rest()
    {
        var heart = test.Put(new SceneObject("Heart")).Transform;
        Tweens.Sequence().Interval(1).Append(heart.ScaleTo(2, 0.5f)).Interval(0.5f).Loop();
        test.Frames(1);
        // A turn lasts 2 s, of which the object moves from 1 to 1.5. After 0.1 s there is nothing
        // to do for another 0.9.
        Assert.Equal(0.9, Tweens.UntilNextStep(), 0.001);
        test.Frames(12);
        Assert.Equal(0, Tweens.UntilNextStep());
        test.Frames(4);
        // At 1.7 the answer is the 0.3 to the end of the turn, not the 1.3 to the next movement.
        Assert.Equal(0.3, Tweens.UntilNextStep(), 0.001);
        test.Frames(4);
        Assert.Equal(0.9, Tweens.UntilNextStep(), 0.001);
    }

    [Fact]
    public void While_the_window_is_minimised_only_what_is_heard_has_to_hurry()
    {
        var radio = test.Put(new SceneObject("Radio")).AddComponent<AudioSource>();
        var group = new MixerGroup("Music");
        var mixer = new AudioMixer("Moods") { Snapshots = [new("Soft", (group, -6))] };
        test.World.Display.IsHidden = true;
        // Nine seconds outlast the 33 frames below, so this movement is still running when the
        // window is shown again.
        radio.Transform.MoveTo(Vector3.One, 9);
        Assert.Equal(double.MaxValue, Tweens.UntilNextStep());
        foreach (var fade in (Action[])[() => radio.VolumeTo(0, 1), () => group.LevelTo(-6, 1), () => mixer.TransitionTo(mixer.Snapshots[0], 1)])
        {
            fade();
            Assert.Equal(0, Tweens.UntilNextStep());
            // 1.1 s is enough for a fade of one second to end, after which nothing heard is left
            // to hurry for.
            test.Frames(11);
            Assert.Equal(double.MaxValue, Tweens.UntilNextStep());
        }
        test.World.Display.IsHidden = false;
        Assert.Equal(0, Tweens.UntilNextStep());
    }

    [Fact]
    public void What_nobody_sees_moves_without_a_painting_or_a_hurry()
    {
        var thing = test.Put(new SceneObject("Hidden"));
        thing.Transform.ScaleTo(2, 1).Delay(0.5f);
        Assert.Equal(0.5, Tweens.UntilNextStep());
        using var view = new OffscreenView(test.World, 10, 10);
        test.Frames(6);
        Assert.Equal((0, 2), (Tweens.UntilNextStep(), view.PaintCount));

        thing.Active = false;
        test.Frames(20);
        // The scale runs on to 2 while the object is inactive, yet twenty frames add a single
        // painting.
        Assert.Equal((2, 3), (thing.Transform.LocalScale.X, view.PaintCount));
        Assert.Equal(double.MaxValue, Tweens.UntilNextStep());
    }
}
