namespace Externals.Tests;

public sealed class HandlerTests : LibraryTest
{
    private readonly List<string> calls = [];

    [Fact]
    public void An_event_goes_to_the_lowest_free_priority_first()
    {
        var handlers = new HandlerList();
        var second = Handler("second", takes: true);
        handlers.Register(0, () => throw new InvalidOperationException("oh"));
        handlers.Register(0, second);
        handlers.Register(0, Handler("third", takes: true));
        Assert.True(handlers.TryHandle());
        handlers.Unregister(second);
        Assert.True(handlers.TryHandle());
        Assert.Equal(["second", "third"], calls);
        Assert.Equal(2, Log.Count());

        var typed = new HandlerList<int>();
        Assert.False(typed.TryHandle(3));
        typed.Register(1, number => number == 3);
        Assert.True(typed.TryHandle(3));

        HandlerList.HandlerDelegate Handler(string name, bool takes) => () =>
        {
            calls.Add(name);
            return takes;
        };
    }

    private sealed class Dialog(string name, List<string> calls, bool takes = false) : Component, IKeyInputHandler
    {
        public bool KeyDown(Key key)
        {
            calls.Add($"{name} {key}");
            return takes;
        }
    }

    [Fact]
    public void The_back_key_goes_to_what_lies_on_top()
    {
        var keys = Put(new KeyInputHandler());
        var menu = Put(new Dialog("menu", calls));
        var gone = Put(new Dialog("gone", calls, takes: true));
        keys.AddListener(20, menu);
        keys.AddListener(10, new Dialog("below", calls, takes: true));
        keys.AddListener(10, new Dialog("above", calls));
        keys.AddListener(10, gone);
        keys.AddListener(30, menu);
        gone.SceneObject.Destroy();
        World.Input.Post(InputEvent.KeyDown(Key.Space));
        Frames(1);
        Assert.Empty(calls);
        World.Input.Post(InputEvent.KeyDown(Key.Escape));
        Frames(2);
        Assert.Equal(["menu Escape", "above Escape", "below Escape"], calls);
    }

    [Fact]
    public void A_subscription_ends_with_its_target()
    {
        var dialog = Put(new Dialog("a", calls));
        var bound = CancellationTarget.Create(dialog);
        var toObject = CancellationTarget.Create(dialog.SceneObject);
        var empty = CancellationTarget.CreateEmpty();
        Assert.True(bound.IsValid && toObject.IsValid && empty.IsValid);
        Assert.Equal((false, true, true), (bound.IsCancelledOrEmpty, toObject.IsCancelledOrEmpty, empty.IsCancelledOrEmpty));
        dialog.SceneObject.Destroy();
        Assert.Equal((true, true, false), (bound.IsCancelled, toObject.IsCancelled, empty.IsCancelled));
        Assert.True(bound.IsCancelledOrEmpty);
    }

    [Fact]
    public void Only_developers_shift_the_clock()
    {
        TimeGetter.SetDiff(TimeSpan.TicksPerHour);
        Assert.Equal(Clock.Now, TimeGetter.UtcNow);
        Assert.EndsWith("Calling this will not work in non-debug!", Log.Last());
        BuildFlags.IsDebugBuild = true;
        TimeGetter.SetDiff(TimeSpan.TicksPerHour);
        Assert.Equal(Clock.Now.AddHours(1), TimeGetter.UtcNow);
        TimeGetter.SetDiff(0);
    }
}
