/*
 * Measures the cost of a frame for worlds full of tweens, moving objects, particles or sounds.
 * Each case is a fill action that sets up an empty world. FrameCost runs it once and then has
 * Cost.Of step frame after frame. The motion must not end while this goes on, so the tweens swing
 * back and forth and the emitter loops.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>What moving things cost in a frame, without their painting.</summary>
internal sealed class MotionMeasurement : IMeasurement
{
    private const double FrameSeconds = 1 / 60.0;

    public string Name => "motion";

    public IEnumerable<Figure> Measure() =>
    [
        Frame("10,000 values tweened", 1, static _ =>
        {
            for (var i = 0; i < 10_000; i++)
                Tweens.To(new Lamp(), static lamp => lamp.Light, static (lamp, light) => lamp.Light = light, 1, 1).BackAndForth();
        }),
        Frame("10,000 objects moved", 1, static world =>
        {
            for (var i = 0; i < 10_000; i++)
                Put(world).MoveLocalTo(Vector3.One, 1).Ease(Ease.InOutSine).BackAndForth();
        }),
        Frame("2,000 particles", 1, static world => Put(world).SceneObject.AddComponent(
            new ParticleEmitter { Loops = true, StartsWarm = true, Rate = 2000, Capacity = 2000 })),
        Mixing(),
    ];

    private static Figure Mixing()
    {
        const int sounds = 32;
        var cost = FrameCost(static world =>
        {
            var source = Put(world).SceneObject.AddComponent<AudioSource>();
            // A minute of samples at 44,100 a second. At the pitch of 0.01 set below, it lasts for
            // 100 minutes.
            var clip = new AudioClip("noise", [.. Enumerable.Range(0, 44_100 * 60).Select(static i => i % 100 / 100f)], 1, 44_100);
            for (var i = 0; i < sounds; i++)
                source.PlayOnce(clip, volume: 0.01f);
            // They shall last for the whole measurement, and each sample is worked out at any pitch.
            source.Pitch = 0.01f;
            // The listener drops what it gets, so it adds no work of its own.
            AudioOutput.Current.Listener = static _ => { };
        });
        // The cost of a frame as a part of the frame's length: 0.1 ms out of 16.7 ms is 0.6 %.
        var share = cost.Nanoseconds / 1e9 / FrameSeconds;
        return new Figure(
            $"{sounds} sounds mixed", $"{share:P2} of a core, {cost.Bytes:N0} bytes", "under 2 %, 0 bytes", share < 0.02 && cost.Bytes == 0);
    }

    private static Figure Frame(string name, double goal, Action<World> fill)
    {
        // The goal is in milliseconds and the cost in nanoseconds, hence the factor of a million
        // in the comparison. A single allocated byte fails the goal, however fast the frame is.
        var cost = FrameCost(fill);
        return new Figure(
            $"{name}, one frame", $"{cost.Nanoseconds / 1e6:N3} ms, {cost.Bytes:N0} bytes", $"{goal:N0} ms, 0 bytes",
            cost.Nanoseconds < goal * 1e6 && cost.Bytes == 0);
    }

    private static Cost FrameCost(Action<World> fill)
    {
        var clock = new SteppedClock();
        using var world = new World(clock);
        // The world is filled before the measuring starts, so making ten thousand objects doesn't
        // count as part of a frame.
        fill(world);
        return Cost.Of(() =>
        {
            clock.Advance(FrameSeconds);
            world.Frame();
        });
    }

    /// <summary>
    /// Hangs an empty object directly under the world's root. Callers move the returned transform,
    /// or reach through it to add components.
    /// </summary>
    private static Transform Put(World world)
    {
        var thing = new SceneObject();
        thing.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        return thing.Transform;
    }

    /// <summary>
    /// A plain object outside the scene, so that its tween costs only the reckoning and the setting
    /// of one property.
    /// </summary>
    private sealed class Lamp
    {
        public float Light { get; set; }
    }
}
