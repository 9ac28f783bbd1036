using System.Numerics;

namespace Externals.Tests;

public sealed class SpreadWorkTests : LibraryTest
{
    private readonly List<string> calls = [];
    private readonly OperationSmoothouter operations;
    private readonly InstantiationSmoothouter creation;
    private readonly Template row = new Template<RoutineContext>(() => new SceneObject("Row") { Components = [new RoutineContext()] });
    private readonly SceneObject dialog;

    public SpreadWorkTests()
    {
        operations = Put(new OperationSmoothouter());
        dialog = Put(new SceneObject("Dialog"));
        var container = new Container(home: dialog);
        container.Bind<IInstantiationSmoothouter>().To<InstantiationSmoothouter>().ToNewObject();
        creation = (InstantiationSmoothouter)container.Resolve<IInstantiationSmoothouter>();
    }

    [Theory]
    [InlineData(4, 10, "0:0 0:1 0:2 1:3 1:4 1:5 2:6 2:7 3:8 3:9")]
    [InlineData(1, 3, "0:0 0:1 0:2")]
    [InlineData(5, 2, "0:0 1:1")]
    [InlineData(0, 3, "")]
    [InlineData(-2, 3, "")]
    public void Operations_are_spread_evenly(int frames, int count, string expected)
    {
        operations.RunOverTime(frames, count, Note, dialog, "rows");
        Frames(10);
        Assert.Equal(expected, string.Join(' ', calls));
    }

    [Fact]
    public void A_run_ends_with_a_new_one_with_its_target_or_when_stopped()
    {
        operations.RunOverTime(3, 3, Note, dialog, "rows");
        operations.RunOverTime(3, 3, Note, dialog, "rows");
        operations.RunOverTime(3, 3, Note, dialog, "other");
        operations.Stop("other");
        Frames(1);
        dialog.Destroy();
        Frames(5);
        Assert.Equal(["0:0", "0:0", "0:0", "1:1"], calls);
    }

    [Fact]
    public void A_failing_operation_costs_only_its_own_frame()
    {
        operations.RunOverTime(2, 6, (index, tag) =>
        {
            Note(index, tag);
            if (index == 1) throw new InvalidOperationException("oh");
        }, dialog, "rows", "Fill", 7, "List.cs");
        Frames(3);
        Assert.Equal(["0:0", "0:1", "1:3", "1:4", "1:5"], calls);
        Assert.StartsWith("[List.cs - Fill:7] Exception occured", Log.First());
    }

    [Fact]
    public void Objects_appear_over_time_and_the_rest_on_demand()
    {
        creation.StartInstantiating(4, 8, row, dialog, "rows");
        Frames(1);
        Assert.Equal(4, World.FindAll<RoutineContext>().Count());
        var all = creation.FinalizeInstantiating("rows");
        Assert.Equal(Enumerable.Range(0, 8), all.Keys.Order());
        Frames(5);
        Assert.Equal(8, World.FindAll<RoutineContext>().Count());
        Assert.Throws<KeyNotFoundException>(() => creation.FinalizeInstantiating("rows"));

        creation.StartInstantiating(2, 2, row, dialog, "done", (template, index) => new SceneObject($"own {index}"));
        Frames(3);
        var done = creation.FinalizeInstantiating("done");
        Assert.Same(done, creation.FinalizeInstantiating("done"));
        Assert.Equal("own 1", done[1].Name);
        creation.KillInstantiating("done");
        Assert.Empty(Log);
    }

    [Fact]
    public void Developers_see_it_at_work()
    {
        var container = new Container(home: dialog);
        container.BindInstance<IOperationSmoothouter>(operations);
        container.BindInstance<IInstantiationSmoothouter>(creation);
        var spread = new OperationSmoothouterUseCase { Template = row };
        var cutShort = new InstantiationSmoothouterUseCase { Template = row };
        var scene = new SceneObject("Scene") { Components = [spread, cutShort] };
        container.InjectTree(scene);
        Put(scene);
        World.Input.Post(InputEvent.KeyDown(Key.C));
        Frames(10);
        Assert.Equal(250, scene.Children.Count());
        Assert.Equal(("CreatedObj249", new Vector3(249)), (scene.Children.Last().Name, scene.Children.Last().Transform.LocalPosition));
        Frames(10);
        Assert.Equal(500, World.FindAll<RoutineContext>().Count());

        World.Input.Post(InputEvent.KeyDown(Key.S));
        Frames(30);
        Assert.DoesNotContain(dialog.Children, thing => thing.Name == "CreatedObj1_99");
        Frames(1);
        Assert.Contains(dialog.Children, thing => thing.Name == "CreatedObj1_99");
        Assert.Empty(Log);
    }

    private void Note(int index, string tag) => calls.Add($"{World.Time.FrameCount}:{index}");
}
