namespace Externals.Tests;

public sealed class RunTillSuccessTests : LibraryTest
{
    private readonly RunTillSuccess_Routines jobs = new();
    private readonly List<string> calls = [];
    private bool succeeds;

    private void Register(TimeSpan? wait = null) => jobs.Register(
        "audio", wait, TimeSpan.FromSeconds(0.5), () => calls.Add($"tried {World.Time.FrameCount}"), () =>
        {
            calls.Add("checked");
            return succeeds;
        }, 3);

    [Fact]
    public void Attempts_follow_each_other_until_they_are_used_up()
    {
        Register();
        Frames(10);
        jobs.RunFirstAttemptIf("audio", job => job.Attempts > 0);
        Assert.Empty(calls);

        jobs.RunFirstAttemptIf("audio", job => job is { Attempts: 0, MaxAttempts: 3 });
        jobs.RunFirstAttemptInstantly("audio");
        Frames(30);
        Assert.Equal(["tried 10", "checked", "tried 15", "checked", "tried 20"], calls);
        Assert.EndsWith("Reached max attempt. Wont retry.", Log.Last());
    }

    [Fact]
    public void Success_ends_the_job_and_a_new_registration_replaces_it()
    {
        Register(TimeSpan.FromSeconds(0.2));
        Frames(3);
        Register(TimeSpan.FromSeconds(1));
        Assert.Contains(Log, line => line.EndsWith("You've already registed something for id audio. Will stop the old routine."));
        succeeds = true;
        Frames(30);
        Assert.Equal(["tried 2", "checked", "tried 13", "checked"], calls);
    }

    [Fact]
    public void Requests_for_one_value_share_a_fetch()
    {
        var fetches = new List<(Action<int> Done, Action<Exception> Failed)>();
        var value = new AsyncValueWait<int>((done, failed) => fetches.Add((done, failed)));
        for (var i = 0; i < 2; i++) value.GetValue(got => calls.Add($"got {got}"), error => calls.Add(error.Message));
        Assert.Single(fetches);
        fetches[0].Done(5);
        value.GetValue(null, error => calls.Add(error.Message));
        fetches[1].Failed(new Exception("lost"));
        Assert.Equal(["got 5", "got 5", "lost"], calls);

        var broken = new AsyncValueWait<int>((_, _) => throw new Exception("can't start"));
        broken.GetValue(null, error => calls.Add(error.Message));
        Assert.Equal("can't start", calls.Last());
    }
}
