namespace Externals.Tests;

public sealed class RunTests : LibraryTest
{
    private readonly List<string> calls = [];

    private void Note(string what) => calls.Add($"{what} {World.Time.FrameCount}");

    private string[] After(int frames, double seconds = 0.1)
    {
        Frames(frames, seconds);
        var told = calls.ToArray();
        calls.Clear();
        return told;
    }

    [Fact]
    public void One_shots_come_in_time()
    {
        Run.AfterFrames(0, () => Note("at once"));
        Run.NextFrame(() => Note("next"));
        Run.AfterFrames(2, () => Note("frames"));
        World.Time.Scale = 0;
        var stopped = Run.After(0.5f, () => Note("game time"));
        Run.AfterRealtime(0.5f, () => Note("real time"));
        Assert.Equal(["at once 0", "next 1", "frames 2", "real time 5"], After(9));
        World.Time.Scale = 1;
        Assert.Equal(["game time 14"], After(9));
        stopped.ExecuteWhenDone(() => Note("done"));
        Assert.Equal(["done 18"], calls);
    }

    [Theory]
    [InlineData(0, 0.2f, "0 2 4")]
    [InlineData(-3, -1, "3 4 5")]
    [InlineData(-0.5f, 0, "0 1 2 3 4 5")]
    [InlineData(-1.5f, -2.5f, "2 4")]
    [InlineData(0.3f, -1, "3 4 5")]
    public void Repetitions_count_seconds_or_frames(float initialDelay, float delay, string frames)
    {
        var repeated = Run.Every(initialDelay, delay, () => calls.Add($"{World.Time.FrameCount}"));
        Assert.Equal(frames, string.Join(' ', After(5)));
        repeated.Abort();
        Assert.Empty(After(5));
    }

    [Fact]
    public void Aborted_schedules_still_finish_and_killed_ones_never_do()
    {
        var aborted = Run.After(0.2f, () => Note("never"));
        aborted.Abort();
        aborted.ExecuteWhenDone(() => Note("aborted is done"));
        var killed = Run.After(0.2f, () => Note("never"));
        killed.ExecuteWhenDone(() => Note("never"));
        var waiting = killed.WaitFor;
        killed.AbortAndKill();
        Assert.Equal(["aborted is done 2"], After(9));
        Assert.False(waiting.HasEnded);
    }

    [Fact]
    public void A_failing_action_is_reported_once_and_ends_its_schedule()
    {
        var failing = Run.Every(0, 0, () => throw new InvalidOperationException("oh"), "Spin", 8, "Wheel.cs");
        failing.ExecuteWhenDone(() => Note("never"));
        Run.NextFrame(() => Note("other"));
        Assert.Equal(["other 1"], After(3));
        Assert.Equal(["[Spin - Wheel.cs] Exception at line 8.", "InvalidOperationException: oh"], Log);
    }

    [Fact]
    public void Interpolation_ends_with_exactly_one()
    {
        Frames(1);
        var shares = new List<float>();
        Run.Lerp(0.25f, shares.Add).ExecuteWhenDone(() => Note("done"));
        Assert.Equal(["done 4"], After(6));
        Assert.Equal([0.4f, 0.8f, 1], shares);

        shares.Clear();
        Run.Lerp(0, shares.Add);
        Frames(2);
        Assert.Equal([1], shares);
    }

    [Fact]
    public void Events_and_steps_are_followed_to_their_end()
    {
        var bell = new SimpleEvent();
        var listening = Run.OnDelegate(bell, () => Note("rung"));
        bell.Invoke();
        listening.Abort();
        bell.Invoke();
        Frames(1);
        bell.Invoke();
        Assert.Equal(["rung 0", "rung 0"], After(0));

        Run.Routine(Steps()).ExecuteWhenDone(() => Note("all done"));
        Assert.Equal(["first 1", "second 3", "all done 3"], After(4));

        IEnumerator<Wait> Steps()
        {
            Note("first");
            yield return Wait.Frames(2);
            Note("second");
        }
    }
}
