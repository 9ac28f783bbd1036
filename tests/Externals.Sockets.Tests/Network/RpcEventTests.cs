/*
 * Checks when and in what order server events reach their handlers. Arrive hands messages to the
 * manager, which keeps them until Pass delivers them to the handlers set by Listen. These write
 * the event's id to delivered, so that list shows both the choice and the order. Pausing, a
 * throwing handler and a lost connection are tried between the arrival and the delivery.
 */
namespace Externals.Sockets.Tests;

public sealed class RpcEventTests : IDisposable
{
    private readonly CallBench bench = new();
    private readonly List<int> delivered = [];

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Events_are_delivered_in_the_next_update_in_their_order()
    {
        Listen(CallBench.News, CallBench.Chat);
        // Nobody listens for 999; it is passed over without stopping the event behind it.
        Arrive(CallBench.News, CallBench.Chat, 999, CallBench.News);
        Assert.Empty(delivered);
        bench.Pass();
        Assert.Equal([CallBench.News, CallBench.Chat, CallBench.News], delivered);
        // An id takes one handler, and a second registration throws.
        Assert.Throws<ArgumentException>(() => Listen(CallBench.News));
    }

    [Fact]
    public void A_pause_holds_events_back_but_for_the_chosen_ones()
    {
        Listen(CallBench.News, CallBench.Chat, 102);
        bench.Manager.PauseEventCallbacks([CallBench.Chat]);
        Arrive(CallBench.News, CallBench.Chat, 102);
        bench.Pass();
        Assert.Equal([CallBench.Chat], delivered);

        // A new pause replaces the earlier one, and null excepts nothing, so the Chat event that
        // follows is held as well. Answers to calls are not events and still get through.
        bench.Manager.PauseEventCallbacks(null);
        Arrive(CallBench.Chat);
        bench.Call();
        bench.Pass();
        bench.Answer(0, "answers don't wait");
        Assert.Equal(["answers don't wait"], bench.Heard);
        Assert.Single(delivered);

        bench.Manager.ResumeEventCallbacks();
        bench.Pass();
        // The first Chat was delivered during the pause. The three events held back follow in the
        // order of their arrival.
        Assert.Equal([CallBench.Chat, CallBench.News, 102, CallBench.Chat], delivered);
    }

    [Fact]
    public void A_handler_may_pause_the_rest()
    {
        Listen(CallBench.News);
        // The pause takes effect in the middle of a delivery: the first News is through, and the
        // two behind Chat wait for the resume.
        bench.Manager.RegisterHandler(CallBench.Chat, (_, _) => bench.Manager.PauseEventCallbacks(null));
        Arrive(CallBench.News, CallBench.Chat, CallBench.News, CallBench.News);
        bench.Pass();
        Assert.Single(delivered);
        bench.Manager.ResumeEventCallbacks();
        bench.Pass();
        Assert.Equal(3, delivered.Count);
    }

    [Fact]
    public void A_failing_handler_keeps_no_event_from_the_others()
    {
        Listen(CallBench.Chat);
        bench.Manager.RegisterHandler(CallBench.News, (_, _) => throw new InvalidOperationException("oh"));
        Arrive(CallBench.News, CallBench.Chat);
        bench.Pass();
        Assert.Equal([CallBench.Chat], delivered);
        Assert.Equal(
            "Exception occured when handling event callback of Service.News (id 100) event - EXCEPTION: oh", bench.Log.Take()[0]);
    }

    [Fact]
    public void Events_of_a_connection_end_with_it()
    {
        Listen(CallBench.News);
        Arrive(CallBench.News);
        bench.Manager.SetWriter(null);
        bench.Pass();
        Assert.Empty(delivered);
    }

    private void Listen(params int[] ids)
    {
        foreach (var id in ids) bench.Manager.RegisterHandler(id, (arrived, _) => delivered.Add(arrived));
    }

    /// <summary>
    /// The payload is empty, which will do because the handlers here never look at it.
    /// </summary>
    private void Arrive(params int[] ids)
    {
        foreach (var id in ids) bench.Manager.ProcessMessage(id, []);
    }
}
