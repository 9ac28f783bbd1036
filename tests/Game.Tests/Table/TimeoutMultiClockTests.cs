namespace Game.Tests;

public sealed class TimeoutMultiClockTests : LibraryTest
{
    [Fact]
    public void Hard_time_goes_down_only_when_the_turns_time_is_spent()
    {
        var clock = new TimeoutMultiClock();
        var told = new List<string>();
        clock.OnTimeout += (id, hard) => told.Add($"timeout {id} {hard}");
        clock.OnTimerStart += (id, _, _) => told.Add($"start {id}");
        clock.OnTimerStop += (id, _, _) => told.Add($"stop {id}");
        clock.SetTimeoutLimits(1, 2);
        clock.AddTimer(10);
        clock.AddTimer(20);
        Assert.Throws<ArgumentException>(() => clock.AddTimer(20));

        // Real time counts, even in a game that stands still.
        World.Time.Scale = 0;
        clock.StartTimer(10);
        Pass(1.5f);
        Assert.Equal(1.5f, clock.GetHardTimeLeft(10), 0.01f);
        clock.StartTimer(20);
        clock.ResetSoftTimeout(10);
        clock.StartTimer(10);
        Pass(10);
        Assert.Equal(["start 10", "timeout 10 False", "stop 10", "start 20", "stop 20", "start 10", "timeout 10 False", "stop 10", "timeout 10 True"], told);
        Assert.Equal((0f, 2f, -1f), (clock.GetHardTimeLeft(10), clock.GetHardTimeLeft(20), clock.GetHardTimeLeft(30)));

        void Pass(float seconds)
        {
            for (float passed = 0; passed < seconds - 0.05f; passed += 0.1f)
            {
                Frames(1, 0.1);
                clock.Tick();
            }
        }
    }
}
