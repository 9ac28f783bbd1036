namespace Externals.Tests;

public sealed class EventDistributorTests : LibraryTest
{
    [Fact]
    public void A_failing_subscriber_keeps_nothing_from_the_others()
    {
        var heard = new List<int>();
        var distributor = new EventDistributor<int>();
        distributor.AddSubscriber(_ => throw new InvalidOperationException("oh"));
        distributor.AddSubscriber(null);
        distributor.AddSubscriber(heard.Add);
        distributor.TriggerFunc(1);
        distributor.Trigger(2);
        Assert.Equal([1, 2], heard);
        Assert.Equal(["InvalidOperationException: oh", "InvalidOperationException: oh"], Log);
    }

    [Fact]
    public void A_subscriber_may_bring_another()
    {
        var heard = 0;
        var distributor = new EventDistributor();
        distributor.AddSubscriber(() => distributor.AddSubscriber(() => heard += 10));
        distributor.AddSubscriber(() => heard++);
        distributor.Trigger();
        Assert.Equal(1, heard);
        distributor.TriggerFunc();
        Assert.Equal(12, heard);
    }

    [Fact]
    public void A_callback_ends_with_its_target()
    {
        var heard = new List<string>();
        var screen = new SceneObject("Screen");
        var bound = CallbackWithTarget.Create<string>(heard.Add, screen);
        bound.Invoke("alive");
        screen.Destroy();
        bound.Invoke("destroyed later");
        CallbackWithTarget.Create<string>(heard.Add, screen).Invoke("destroyed before");
        CallbackWithTarget.Create(() => heard.Add("free"), null).Invoke();
        CallbackWithTarget.Create(null, null).Invoke();
        Assert.Equal(["alive", "free"], heard);
    }
}
