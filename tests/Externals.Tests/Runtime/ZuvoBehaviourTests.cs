using System.Numerics;

namespace Externals.Tests;

public sealed class ZuvoBehaviourTests : LibraryTest
{
    private readonly List<string> calls = [];

    private sealed class Screen : ZuvoBehaviour;

    private sealed class Music : ZuvoBehaviourSingleton<Music>;

    private sealed class Host : BehaviourSingleton<Host>;

    private sealed class Table : ZuvoBehaviourSceneSingleton<Table>;

    private sealed class Lamp : ZuvoBehaviourList<Lamp>;

    [Fact]
    public void Delays_follow_their_clock()
    {
        var screen = Put(new Screen());
        World.Time.Scale = 0.5f;
        screen.RunAfter(0.2f, () => calls.Add($"game time {World.Time.FrameCount}"));
        screen.RunAfterIndependent(0.2f, () => calls.Add($"real time {World.Time.FrameCount}"));
        screen.RunAfterFrames(0, () => calls.Add("at once"));
        screen.RunAfterIndependent(0, () => calls.Add("at once too"));
        screen.RunNextFrame(() => calls.Add($"next {World.Time.FrameCount}"));
        screen.RunAfter(0, () => calls.Add($"no time {World.Time.FrameCount}"));
        screen.RunAfterFrames(3, () => calls.Add($"three {World.Time.FrameCount}"));
        screen.RunAtFrameEnd(() => calls.Add($"end {World.Time.FrameCount}"));
        Assert.Equal(["at once", "at once too"], calls);

        calls.Clear();
        Frames(6);
        Assert.Equal(["next 1", "no time 1", "end 1", "real time 2", "three 3", "game time 4"], calls);
    }

    [Fact]
    public void Delays_end_with_the_activity_of_their_object_or_their_handle()
    {
        var hidden = Put(new Screen());
        var destroyed = Put(new Screen());
        var stopped = Put(new Screen());
        foreach (var screen in new[] { hidden, destroyed, stopped }) screen.RunNextFrame(() => calls.Add("ran"));
        stopped.RunAfter(0.1f, () => calls.Add("ran")).Stop();
        var closure = destroyed.SafeClosure(() => calls.Add("closure"));
        closure();
        hidden.SceneObject.Active = false;
        hidden.SceneObject.Active = true;
        destroyed.SceneObject.Destroy();
        closure();
        Frames(3);
        Assert.Equal(["closure", "ran"], calls);
    }

    [Fact]
    public void A_failing_delay_is_reported_and_breaks_nothing()
    {
        var screen = Put(new Screen());
        screen.RunNextFrame(() => throw new InvalidOperationException("oh"), "OnClick", 42, "/src/Game/Menu.cs");
        screen.RunNextFrame(() => calls.Add("next"));
        Frames(1);
        Assert.Equal(["next"], calls);
        Assert.Equal(["[OnClick - /src/Game/Menu.cs] Exception at line 42.", "InvalidOperationException: oh"], Log);
    }

    [Fact]
    public void TryRun_reports_with_its_prefix_and_hands_over_the_failure()
    {
        Exception? told = null;
        ZuvoRun.TryRun("Rewards", () => throw new InvalidOperationException("empty"), failure => told = failure, "Claim", 5, "Gift.cs");
        Assert.IsType<InvalidOperationException>(told);
        Assert.Equal("[Gift.cs - Claim:5] Exception occured - EXCEPTION: Rewards - InvalidOperationException - empty", Log.First());
    }

    [Fact]
    public void Singletons_are_made_once_and_found_again()
    {
        Assert.False(Music.HasInstance);
        var music = Music.Instance;
        Assert.Same(music, Music.Instance);
        Assert.Equal((nameof(Music), World.KeptRoot), (music!.Name, music.SceneObject.Parent));
        music.SceneObject.Destroy();
        Assert.Null(Music.Instance);

        var standing = Put(new Host());
        Assert.Same(standing, Host.Instance);
        standing.SceneObject.Destroy();
        Assert.NotSame(standing, Host.Instance);
        Assert.True(Host.Instance.Exists());
    }

    [Fact]
    public void A_scene_has_one_of_its_singletons_and_the_last_one_counts()
    {
        Assert.Null(Table.Instance);
        var first = Put(new Table());
        var second = Put(new Table());
        Assert.Same(second, Table.Instance);
        Assert.Equal("Scene contains more than one object with Table - Table Table", Assert.Single(Log));
        first.SceneObject.Destroy();
        Assert.Same(second, Table.Instance);
        second.SceneObject.Destroy();
        Assert.Null(Table.Instance);
    }

    [Fact]
    public void Lists_hold_what_is_enabled()
    {
        var lamps = Enumerable.Range(0, 3).Select(i =>
        {
            var lamp = Put(new Lamp());
            lamp.Transform.Position = new Vector3(i, 0, 0);
            return lamp;
        }).ToArray();
        Assert.Equal([lamps[0], lamps[1]], Lamp.GetNearby(Vector3.Zero, 1));
        lamps[0].Enabled = false;
        Assert.Equal([lamps[2], lamps[1]], Lamp.All);
    }

    [Fact]
    public void A_layer_is_one_of_the_named_ones()
    {
        var layer = new EngineLayer();
        layer.Set(5);
        layer.Set(0);
        layer.Set(32);
        Assert.Equal((5, 32), (layer.LayerIndex, layer.Mask));
    }
}
