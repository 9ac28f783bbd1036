namespace Externals.Tests;

public sealed class MainThreadDefererTests : LibraryTest
{
    private readonly List<string> calls = [];

    [Fact]
    public void Work_of_other_threads_runs_in_the_next_frame_in_order()
    {
        MainThreadDeferer.InitializeInstance();
        var woken = 0;
        void Count() => Interlocked.Increment(ref woken);
        World.Woken += Count;
        Defer("too early for instant execution", instantly: true);
        Frames(1);
        var thread = new Thread(() =>
        {
            Defer("first");
            MainThreadDeferer.CallOnEngineThread("Push", () => throw new InvalidOperationException("oh"), false, "OnPush", 9, "Push.cs");
            MainThreadDeferer.CallOnEngineThread("Push", () => Defer("of the task"), false);
        });
        thread.Start();
        thread.Join();
        World.Woken -= Count;
        Defer("instant", instantly: true);
        Defer("last");
        Assert.Equal(["too early for instant execution 1", "instant 1"], calls);
        Assert.Equal(4, woken);

        Frames(2);
        Assert.Equal(["first 2", "last 2", "of the task 3"], calls.Skip(2));
        Assert.StartsWith("[Push.cs - OnPush:9] Exception occured - EXCEPTION: Push - InvalidOperationException", Log.First());
    }

    [Fact]
    public void Nothing_runs_once_the_program_ends()
    {
        MainThreadDeferer.Instance!.SceneObject.Destroy();
        Defer("late");
        Frames(1);
        World.Dispose();
        Defer("later");
        Assert.Empty(calls);
        Assert.Equal(Enumerable.Repeat("Avoid CallOnEngineThread after destroy.", 2), Log);
    }

    [Fact]
    public void A_thread_of_its_own_finishes_what_was_queued_before_the_end()
    {
        var runner = new SequentialActionRunnner();
        using var hasEnded = new ManualResetEventSlim();
        runner.StartThread();
        runner.Queue(_ => throw new InvalidOperationException(), null);
        runner.Queue(data => calls.Add((string)data!), "a");
        runner.Queue(_ => hasEnded.Set(), null);
        runner.Dispose();
        runner.Queue(_ => calls.Add("never"), null);
        Assert.True(hasEnded.Wait(TimeSpan.FromMinutes(1)));
        Assert.Equal(["a"], calls);
    }

    [Fact]
    public void Update_calls_run_by_order_and_time_scale()
    {
        var manager = new UpdateCallManager();
        GameUpdateDelegate once = null!;
        once = delta =>
        {
            calls.Add($"once {delta}");
            manager.UnregisterUpdateCall(5, once);
        };
        manager.RegisterUpdateCall(11, delta => calls.Add("too high"));
        manager.RegisterUpdateCall(5, once);
        manager.RegisterUpdateCall(5, delta => calls.Add($"five {delta}"));
        manager.RegisterUpdateCall(0, _ => throw new InvalidOperationException());
        manager.RegisterUpdateCall(0, delta => calls.Add($"zero {delta}"));
        manager.RegisterUpdateCall(-1, delta => calls.Add("too low"));
        manager.SetTimescale(5, 0.5f);
        Assert.Equal(6, manager.GetUpdateCallCount());
        manager.Update(1, 0, 10);
        manager.Update(2, 5, 5);
        Assert.Equal([$"zero 1", $"once {0.5f}", $"five {0.5f}", "five 1"], calls);
    }

    private void Defer(string what, bool instantly = false) =>
        MainThreadDeferer.CallOnEngineThread("Test", () => calls.Add($"{what} {World.Time.FrameCount}"), instantly);
}
