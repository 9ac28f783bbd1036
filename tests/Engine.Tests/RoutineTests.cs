/*
 * Checks how routines, iterators that yield Wait objects, are stepped, stopped, tidied up and
 * reported when they fail. The routines belong to one panel component and write to a shared list,
 * so the order of its lines shows the order of the steps. StartRoutine runs the first step at once
 * and test.Frames runs the later ones. Deactivating the panel's object ends its routines, which
 * must still run their finally blocks.
 */
namespace Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly List<string> lines = [];
    private readonly Panel panel = new();

    public RoutineTests() => test.Put(new SceneObject("Panel") { Components = [panel] });

    public void Dispose() => test.Dispose();

    private sealed class Panel : Component;

    /// <summary>
    /// Deactivates its own panel in the middle of a step. An iterator can't be disposed while it
    /// runs, so this one gets to its next yield before its finally block runs. With nested set, the
    /// outer routine is only waiting and can be tidied at once, which is why "outer tidied" comes
    /// before "the step ends".
    /// </summary>
    private IEnumerator<Wait> Closing(bool nested)
    {
        try
        {
            if (nested) yield return Wait.For(Closing(nested: false));
            yield return Wait.Frame;
            panel.SceneObject.Active = false;
            lines.Add("the step ends");
            yield return Wait.Frame;
            lines.Add("never");
        }
        finally
        {
            lines.Add(nested ? "outer tidied" : "tidied");
        }
    }

    [Theory]
    [InlineData(false, "the step ends|tidied")]
    [InlineData(true, "outer tidied|the step ends|tidied")]
    public void A_routine_may_end_itself_and_still_tidies_up(bool nested, string expected)
    {
        var routine = panel.StartRoutine(Closing(nested));
        test.Frames(4);
        Assert.Equal(expected.Split('|'), lines);
        Assert.True(routine.HasEnded);
        Assert.Empty(test.Log);
    }

    [Fact]
    public void Failures_cost_only_the_routine_that_has_them()
    {
        // Waiting for 0 frames goes straight on, so this one fails inside StartRoutine, which must
        // log the failure and not throw it.
        panel.StartRoutine(Failing(0));
        var untidy = panel.StartRoutine(Failing(5));
        panel.StartRoutine(Once(Wait.Until(() => throw new InvalidOperationException("condition"))));
        panel.StartRoutine(Counting());
        test.Frames(2);
        // Still waiting for its 5 frames, this routine reaches its finally block through Stop,
        // which gives the last "tidying" in the log.
        untidy.Stop();
        panel.SceneObject.Active = false;
        test.Frames(2);
        Assert.Equal(["1", "2"], lines);
        // An exception thrown in finally replaces the one on its way, so "step" doesn't show up.
        Assert.Equal(["tidying", "condition", "tidying"], test.Log.Select(line => line.Exception!.Message));

        IEnumerator<Wait> Failing(int frames)
        {
            try
            {
                yield return Wait.Frames(frames);
                throw new InvalidOperationException("step");
            }
            finally
            {
                throw new InvalidOperationException("tidying");
            }
        }

        IEnumerator<Wait> Once(Wait wait)
        {
            yield return wait;
            lines.Add("never");
        }

        IEnumerator<Wait> Counting()
        {
            for (int i = 1; ; i++)
            {
                yield return Wait.Frame;
                lines.Add($"{i}");
            }
        }
    }

    [Fact]
    public void Time_that_has_run_out_still_ends_the_frame()
    {
        panel.StartRoutine(Steps());
        // Zero frames don't wait at all: the first line is there before any frame has run.
        Assert.Equal(["0"], lines);
        test.Frames(3);
        Assert.Equal(["0", "1", "2", "2 again"], lines);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Frames(0);
            lines.Add($"{test.World.Time.FrameCount}");
            // Zero or negative time still waits for the next frame, which gives 1 and then 2. A
            // condition that already holds goes on in the same frame, hence "2 again".
            yield return Wait.Seconds(0);
            lines.Add($"{test.World.Time.FrameCount}");
            yield return Wait.RealSeconds(-1);
            lines.Add($"{test.World.Time.FrameCount}");
            yield return Wait.Until(() => true);
            lines.Add($"{test.World.Time.FrameCount} again");
        }
    }

    [Fact]
    public void Nobody_sleeps_while_a_routine_has_something_to_do()
    {
        var routines = test.World.Routines;
        var first = panel.StartRoutine(Sleep(Wait.Seconds(5)));
        Assert.Equal(5, routines.UntilNextStep(), 3);
        // This routine waits for the first one, so stopping that one makes it due at once and the
        // time until the next step drops from 5 seconds to 0. After one frame no routine is left,
        // and the answer is double.MaxValue.
        panel.StartRoutine(Sleep(Wait.For(first)));
        first.Stop();
        Assert.Equal(0, routines.UntilNextStep());
        test.Frames(1);
        Assert.Equal(double.MaxValue, routines.UntilNextStep());

        static IEnumerator<Wait> Sleep(Wait wait)
        {
            yield return wait;
        }
    }
}
