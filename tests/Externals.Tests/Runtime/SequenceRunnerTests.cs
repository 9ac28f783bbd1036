namespace Externals.Tests;

public sealed class SequenceRunnerTests : LibraryTest
{
    private readonly SequenceRunner runner;
    private readonly List<string> done = [];

    public SequenceRunnerTests()
    {
        var scene = new Container(home: World.Root);
        scene.Bind<DialogManager>().ToNewObject();
        scene.Bind<KeyInputHandler>().ToNewObject();
        scene.BindInstance("service");
        scene.Bind<SequenceRunner>().ToNewObject();
        runner = scene.Resolve<SequenceRunner>();
        runner.UpdateMethod = SequenceRunner.UpdateType.MANUAL_UPDATE;
    }

    private Action Note(string what) => () => done.Add(what);

    private int StepsUntilEmpty(float seconds)
    {
        int steps = 0;
        for (; !runner.IsEmpty && steps < 1000; steps++) runner.ManualUpdate(seconds);
        return steps;
    }

    [Fact]
    public void Instant_tasks_run_within_one_frame_in_the_order_of_the_queue()
    {
        runner.AddAction(Note("b"));
        runner.Add(new BehaviourActionWithContainer(scene => done.Add(scene.Resolve<string>())));
        runner.InsertAction(0, Note("a"));
        runner.InsertAction(3, Note("c"));
        Assert.DoesNotContain(Log, line => line.Contains("out of range"));
        runner.InsertAction(9, Note("d"));
        Assert.Contains("SequenceRunner Insert index out of range. Index: 9, sequenceList.Count: 4Adding at the end.", Log);
        Assert.Equal((5, 4), (runner.GetCount(), runner.GetCountOfType(typeof(BehaviourAction))));
        runner.ManualUpdate(0.1f);
        Assert.Equal(["a", "b", "service", "c", "d"], done);
        Assert.True(runner.IsEmpty);
    }

    [Fact]
    public void A_task_that_fails_is_told_and_holds_up_nobody()
    {
        runner.AddAction(() => throw new InvalidOperationException("oh"));
        runner.AddWaitFor(_ => throw new InvalidOperationException("dear"));
        runner.Add(new WaitFor(_ => throw new InvalidOperationException("me")));
        runner.AddAction(Note("next"));
        runner.ManualUpdate(0.1f);
        Assert.Equal(["next"], done);
        Assert.All(["oh", "dear", "me"], complaint => Assert.Contains(Log, line => line.Contains(complaint)));
    }

    [Fact]
    public void Pauses_last_as_long_as_they_say()
    {
        runner.AddDelay(0.5f);
        Assert.Equal(2, StepsUntilEmpty(0.25f));
        runner.Add(new DelayDynamic(() => 25));
        Assert.Equal(42, StepsUntilEmpty(0.25f));
        runner.Add(new DelayDynamic(() => -3));
        Assert.Equal(2, StepsUntilEmpty(0.25f));
    }

    [Fact]
    public void Who_waits_goes_on_when_called_back_or_when_time_is_up()
    {
        Action? callBack = null;
        runner.AddWaitFor(onComplete => callBack = onComplete);
        runner.ManualUpdate(1);
        runner.ManualUpdate(1);
        Assert.IsType<WaitForBehaviour>(runner.CurrentTask);
        callBack!();
        runner.ManualUpdate(1);
        Assert.True(runner.IsEmpty);

        runner.Add(new WaitFor(_ => false, TimeSpan.FromSeconds(5)));
        runner.ManualUpdate(1);
        Clock.Now += TimeSpan.FromSeconds(5);
        runner.ManualUpdate(1);
        Assert.False(runner.IsEmpty);
        Clock.Now += TimeSpan.FromSeconds(1);
        runner.ManualUpdate(1);
        Assert.True(runner.IsEmpty);
        Assert.Contains(Log, line => line.Contains("Returning SUCCESS but only because of timeout!"));
    }

    [Fact]
    public void After_a_dialog_there_is_a_short_pause()
    {
        runner.AddDialog(static () => null);
        runner.AddAction(Note("next"));
        runner.ManualUpdate(0.1f);
        Assert.Empty(done);
        runner.ManualUpdate(0.1f);
        Assert.Equal(["next"], done);
    }

    [Fact]
    public void By_itself_it_goes_on_every_frame()
    {
        runner.UpdateMethod = SequenceRunner.UpdateType.UPDATE;
        runner.Add(new BehaviourDelayFrames(2));
        runner.AddAction(Note("next"));
        Frames(2);
        Assert.Empty(done);
        Frames(1);
        Assert.Equal(["next"], done);
    }
}
