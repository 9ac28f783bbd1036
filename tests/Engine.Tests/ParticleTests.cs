/*
 * Tests the particle emitter in a world whose frames last 0.1 seconds unless a step is given, so
 * births, deaths and places can be worked out by hand. Put adds an emitter to the world, frames
 * move it on, and the tests read its events and its living particles. One test adds an offscreen
 * view to see particles painted.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    private readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    private ParticleEmitter Put(ParticleEmitter emitter, Vector3 place = default)
    {
        test.Put(new SceneObject("Emitter") { Components = [emitter] }).Transform.Position = place;
        return emitter;
    }

    [Fact]
    public void Bursts_and_streams_are_born_and_die_in_time()
    {
        var emitter = new ParticleEmitter { Duration = 0.5f, Bursts = [new(0, 5), new(0.3f, 3)], Rate = 10, Lifetime = 0.4f };
        int born = 0, died = 0;
        emitter.Born += _ => born++;
        // Counts a death only if the particle had reached the very end of its life.
        emitter.Died += particle => died += particle.Share == 1 ? 1 : 0;
        Put(emitter);
        test.Frames(1);
        // The first frame brings the burst of 5 and one of the stream, 10 a second for 0.1
        // seconds. By 0.5 seconds 5 + 3 + 5 = 13 are born, and the first six have lived their 0.4
        // seconds.
        Assert.Equal((6, 0), (born, died));
        test.Frames(4);
        Assert.Equal((13, 6), (born, died));
        Assert.False(emitter.IsPlaying);
        Assert.True(emitter.IsAlive());
        test.Frames(5);
        Assert.Equal((13, 13, 0), (born, died, emitter.Particles.Length));
        Assert.False(emitter.IsAlive());

        emitter.Loops = true;
        emitter.Rate = 0;
        emitter.Play();
        test.Frames(19); // just before the fifth cycle
        Assert.Equal(13 + (4 * 8), born);
        // Stops births but not the run, so the looping emitter still plays. Emit works all the
        // same, up to the capacity.
        emitter.EmissionEnabled = false;
        test.Frames(10);
        Assert.Equal((45, true), (died, emitter.IsPlaying));
        emitter.Emit(1000);
        Assert.Equal(emitter.Capacity, emitter.Particles.Length);
    }

    [Fact]
    public void Particles_are_steered_to_their_target_and_hit_it()
    {
        var target = test.Put(new SceneObject("Counter")).Transform;
        target.Position = new(10, 0, 0);
        // At speed 8 a life of at most 1 second covers 8 of the 20 units to the target, so only
        // steering brings the particles there. None is due before 0.8 seconds, hence no hit after
        // seven frames.
        var emitter = new ParticleEmitter
        {
            Bursts = [new(0, 5)], Speed = 8, Lifetime = (0.8f, 1), Target = target, Space = ParticleSpace.World,
        };
        var hits = new List<Vector3>();
        emitter.Hit += particle => hits.Add(particle.Position);
        Put(emitter, new(-10, 0, 0));
        test.Frames(7);
        Assert.Empty(hits);
        target.Position = new(10, 5, 0); // the counter moves on
        test.Frames(5);
        Assert.Equal(Enumerable.Repeat(new Vector3(10, 5, 0), 5), hits);
    }

    [Fact]
    public void Single_particles_can_be_read_and_changed()
    {
        var emitter = Put(new ParticleEmitter { PlaysWhenEnabled = false, Speed = 0, Lifetime = 10 });
        emitter.Emit(3);
        Assert.Equal(3, emitter.Particles.ToArray().Select(particle => particle.Seed).Distinct().Count());
        // Goes by reference, since changes to copies would not reach the emitter.
        foreach (ref var particle in emitter.Particles)
        {
            particle.Velocity = Vector3.UnitX;
            particle.Custom.X = 7;
        }
        // The next frame takes this one past its life of 10. Its two neighbours must keep their
        // values when it goes, and move by 1 * 0.1.
        emitter.Particles[1].Age = 9.95f;
        test.Frames(1);
        Assert.Equal(2, emitter.Particles.Length);
        foreach (var particle in emitter.Particles) Assert.Equal((new(0.1f, 0, 0), 7), (particle.Position, particle.Custom.X));
    }

    [Fact]
    public void Colours_follow_life_and_can_be_replaced()
    {
        var fade = new Gradient((0, SKColors.White), (1, SKColors.Red)) { Alphas = [(0, 1), (1, 0)] };
        // Halfway between 255 and 0 is 127.5, expected as 128 in green and blue and as 127 in
        // alpha. A place before 0 gets the first colour.
        Assert.Equal(new SKColor(255, 128, 128, 127), fade.At(0.5f));
        Assert.Equal(SKColors.White, fade.At(-1));

        using var view = new OffscreenView(test.World, 200, 200);
        var emitter = new ParticleEmitter
        {
            PlaysWhenEnabled = false, Speed = 0, Size = 80, Lifetime = 1, Color = SKColors.Lime, ColorOverLife = null,
            Draw = static (canvas, _) => canvas.Clear(SKColors.White),
        };
        test.Put(new ScreenObject("Screen")
        {
            Components = [new ScreenCanvas { Reference = new(200, 200) }],
            Children = [new ScreenObject("Sparks") { Components = [emitter] }],
        });
        emitter.Emit(1);
        test.Frames(1);
        // A size of 80 in the middle of 200 reaches from 60 to 140, so 130 lies inside and 150
        // outside. The white drawing is tinted by the particle's colour.
        Assert.Equal((SKColors.Lime, SKColors.Black), (view.PixelAt(130, 100), view.PixelAt(150, 100)));
        test.Frames(10);
        Assert.Equal(SKColors.Black, view.PixelAt(130, 100));
        int painted = view.PaintCount;
        test.Frames(5);
        Assert.Equal(painted, view.PaintCount);
    }

    [Fact]
    public void Nothing_is_allocated_while_particles_fly()
    {
        Put(new ParticleEmitter { Loops = true, Rate = 500, Lifetime = (0.2f, 1), SizeOverLife = Curve.Line });
        // Four seconds, well beyond the longest life of 1, bring the number of particles to a
        // steady level before allocations are measured.
        test.Frames(200, 0.02);
        long before = GC.GetAllocatedBytesForCurrentThread();
        test.Frames(100, 0.02);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
