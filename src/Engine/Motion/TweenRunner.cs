/*
 * A list of running tweens is advanced once a frame by Step, which the constructor hooks into the
 * world's Motion phase. Killing or completing only marks a tween as ended; Step alone takes
 * entries out, so indices stay valid while callbacks add or end others. Nested tweens drop out at
 * the next step, since their sequence plays them.
 */
namespace Engine;

/// <summary>Steps the tweens of one world, in the order of their creation.</summary>
internal sealed class TweenRunner
{
    private readonly List<Tween> running = [];

    public TweenRunner(World world)
    {
        World = world;
        world.OnFrame(FramePhase.Motion, Step);
    }

    public World World { get; }

    public long Frame => World.Time.FrameCount;

    public TTween Add<TTween>(TTween tween) where TTween : Tween
    {
        running.Add(tween);
        return tween;
    }

    public int End(object key, bool complete)
    {
        int ended = 0;
        // What a completion callback starts is not meant by the call.
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            // A nested tween is reached through its sequence, so it is not counted twice.
            if (!running[i].IsNested) ended += Tweens.End(running[i], key, complete);
        }
        return ended;
    }

    public Tween? Find(object key)
    {
        foreach (var tween in running)
        {
            if (!tween.HasEnded && !tween.IsLost && Tweens.AnswersTo(tween, key)) return tween;
        }
        return null;
    }

    /// <summary>
    /// Evaluated lazily: adding a tween while enumerating the result throws.
    /// </summary>
    public IEnumerable<Tween> Passing(double beat) => running.Where(tween =>
        tween is { HasEnded: false, IsNested: false, Laps: not Tween.Endless, IsLost: false } && tween.SecondsOfRest < beat);

    /// <summary>
    /// Gives double.MaxValue when nothing needs a step; while the display is hidden, only audio
    /// tweens count.
    /// </summary>
    public double UntilNextStep()
    {
        bool isHidden = World.Display.IsHidden;
        double least = double.MaxValue;
        foreach (var tween in running)
        {
            if (!tween.HasEnded && !tween.IsNested && (!isHidden || tween.IsHeard)) least = Math.Min(least, tween.SecondsOfRest);
            if (least == 0) break;
        }
        return least;
    }

    private void Step()
    {
        var time = World.Time;
        long frame = time.FrameCount;
        float scaled = time.Delta, unscaled = time.UnscaledDelta;
        // Tweens created by a callback join at the end and move from the next frame on.
        int count = running.Count, kept = 0;
        for (int i = 0; i < running.Count; i++)
        {
            var tween = running[i];
            if (i < count && (tween.IsNested || !tween.Step(frame, scaled, unscaled))) continue;
            // Closes gaps in place, keeping the order: if B of A, B, C has ended, C moves to index
            // 1 and one entry is cut off.
            running[kept++] = tween;
        }
        running.RemoveRange(kept, running.Count - kept);
    }
}
