/*
 * Drives an RPC manager through CallBench and checks what is sent, heard and logged. A test makes
 * calls, lets time go by with Pass, feeds in replies with Answer and then compares
 * Line.SentCallIds, Heard and the log. Calls and one-way messages wait until Pass runs, so an
 * assertion on traffic has to come after it. Call ids count up from 0 in a fresh bench, which is
 * why the tests can name the ids they expect.
 */
using Engine;
using Zuvo.NetworkRpc;

namespace Externals.Sockets.Tests;

public sealed class RpcCallManagerTests : IDisposable
{
    private readonly CallBench bench = new();

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Messages_stand_on_the_wire_as_agreed()
    {
        // The record's own bytes are taken first as the yardstick. The first call must add three
        // zero bytes before them and one after, while a one-way message is the bare record.
        var record = NetworkUtil.SerializeThrift(new Note("hi"));
        bench.Call("hi");
        bench.Manager.OneWay(CallBench.Tell, new Note("hi"));
        Assert.Empty(bench.Line.Sent);
        bench.Pass();
        Assert.Equal(
            [(CallBench.Ask, Convert.ToHexString([0, 0, 0, .. record, 0])), (CallBench.Tell, Convert.ToHexString(record))],
            bench.Line.Sent.Select(sent => (sent.Id, Convert.ToHexString(sent.Data))));
    }

    [Fact]
    public void Call_ids_use_all_16_bits_and_start_over()
    {
        // The cancelled calls use up ids without being sent. Round 0 cancels id 0 and sends 1.
        // Round 32767 cancels 32768 and sends 32769, which reads as -32767 in a signed 16-bit
        // number, and the next round sends 32771, or -32765. By round 65535 the count has passed
        // 65536, so 65539 goes out as 3, and the last round sends 5.
        for (var i = 0; i <= 65536; i++)
        {
            bench.Call().Cancel();
            if (i is 0 or 32767 or 32768 or 65535 or 65536) bench.Call();
            // Eleven seconds outlast the default time limit, so calls left unanswered end on the
            // way and don't pile up until the ids start over.
            if (i % 1000 == 0) bench.Pass(11);
        }
        bench.Pass();
        Assert.Equal([1, -32767, -32765, 3, 5], bench.Line.SentCallIds);
    }

    [Fact]
    public void Answers_reach_their_call_whatever_the_order()
    {
        bench.Call();
        bench.Call();
        bench.Pass();
        bench.Answer(1, "second");
        bench.Answer(0, "first");
        // The first answer has ended call 0, so this one finds nobody waiting: it is logged and
        // reaches no callback.
        bench.Answer(0, "again");
        Assert.Equal(["second", "first"], bench.Heard);
        Assert.Equal(["Unknown callId: 0 - callType: 1 - RPC TIMEOUT?"], bench.Log.Take());
    }

    /// <summary>
    /// Type 2 is a plain failure and logs nothing here, 7 is no known type, and 1 announces a
    /// result but brings no record. The call hears the same "failed" in these cases, and only the
    /// log tells them apart.
    /// </summary>
    [Theory]
    [InlineData(2, new string[0])]
    [InlineData(7, new[] { "Invalid callType: 7" })]
    [InlineData(1, new[] { "TProtocolException: The bytes end before the record does" })]
    public void An_answer_that_brings_nothing_fails_its_call(byte callType, string[] expectedLog)
    {
        bench.Call();
        bench.Pass();
        bench.Answer(0, callType);
        Assert.Equal(["failed"], bench.Heard);
        Assert.Equal(expectedLog, bench.Log.Take());
        // A message of two bytes throws at whoever passes it in, instead of failing a call and
        // being logged.
        Assert.Throws<InvalidDataException>(() => bench.Manager.ProcessMessage(CallBench.Ask, [0, 0]));
    }

    [Fact]
    public void A_call_times_out_after_its_time_and_not_before()
    {
        bench.Call();
        // This call fails first, though it was never sent, because its 5 seconds also run while
        // DelayUntil holds it back. At exactly 5 seconds it is still alive; the next Pass ends it.
        // The other call has the default limit of 10 seconds and fails only after the further 4.75
        // seconds and one more Pass.
        bench.Call().SetTimeout(5).DelayUntil(() => false);
        bench.Pass(5);
        Assert.Empty(bench.Heard);
        bench.Pass();
        Assert.Single(bench.Heard);
        bench.Pass(4.75f);
        Assert.Single(bench.Heard);
        bench.Pass();
        Assert.Equal(["failed", "failed"], bench.Heard);
        Assert.Equal([0], bench.Line.SentCallIds);

        bench.Answer(0, "late");
        Assert.Equal(2, bench.Heard.Count);
        Assert.Equal(["Unknown callId: 0 - callType: 1 - RPC TIMEOUT?"], bench.Log.Take());
    }

    [Fact]
    public void A_failed_call_is_sent_again_until_its_time_is_up()
    {
        // The limit covers the tries together. The first try is refused at 2 seconds, so the
        // second is due at 3: it hasn't left at 2.75 but has at 3.5. That one fails at 9.5, and a
        // third would be due at 10.5, past the default 10 seconds, so the call reports its failure
        // once and nothing more is sent.
        bench.Call().RetryUponFailure(TimeSpan.FromSeconds(1));
        bench.Pass(2);
        bench.Answer(0, callType: 2);
        bench.Pass(0.75f);
        Assert.Equal([0], bench.Line.SentCallIds);
        bench.Pass(0.75f);
        Assert.Equal([0, 1], bench.Line.SentCallIds);

        bench.Pass(6);
        bench.Answer(1, callType: 9);
        bench.Pass(2);
        Assert.Equal(["failed"], bench.Heard);
        Assert.Equal([0, 1], bench.Line.SentCallIds);
    }

    [Fact]
    public void A_call_that_waits_to_be_sent_again_is_sent_only_once()
    {
        var isSignedIn = true;
        bench.Call().RetryUponFailure(TimeSpan.FromSeconds(0.5)).DelayUntil(() => isSignedIn);
        bench.Pass();
        isSignedIn = false;
        // Losing the writer fails the try sent as 0 and starts the half second until the next one.
        // That wait is over after Pass(1), but DelayUntil still holds the call. If the new writer
        // queued it once more, a third id would show up below.
        bench.Manager.SetWriter(null);
        bench.Pass(1);
        // The new connection opens while the second try is still held back.
        bench.Manager.SetWriter(bench.Line);
        bench.Pass(1);
        isSignedIn = true;
        bench.Pass(2);
        Assert.Equal([0, 1], bench.Line.SentCallIds);
        bench.Answer(1, "once");
        Assert.Equal(["once"], bench.Heard);
    }

    [Fact]
    public void A_call_refused_before_it_left_is_sent_only_under_its_new_id()
    {
        var isSignedIn = false;
        bench.Call().RetryUponFailure(TimeSpan.FromSeconds(0.5)).DelayUntil(() => isSignedIn);
        bench.Pass();
        // The refusal comes for id 0 while that call is still held back. The retry takes id 1, and
        // the held try under id 0 must be gone, or both would leave once isSignedIn turns true.
        bench.Answer(0, callType: 2);
        bench.Pass(1);
        isSignedIn = true;
        bench.Pass();
        Assert.Equal([1], bench.Line.SentCallIds);
    }

    [Fact]
    public void Without_a_connection_calls_fail_and_messages_are_dropped()
    {
        // Three ways to have no usable line follow: no writer, a writer that can't write, and one
        // that throws. The call fails in each of them, but only the exception is checked in the
        // log.
        bench.Manager.SetWriter(null);
        bench.Call();
        bench.Manager.OneWay(CallBench.Tell, new Note());
        bench.Pass();
        Assert.Equal(["failed"], bench.Heard);

        bench.Manager.SetWriter(bench.Line);
        bench.Line.CanWrite = false;
        bench.Call();
        bench.Pass();
        Assert.Equal(2, bench.Heard.Count);

        bench.Line.CanWrite = true;
        bench.Line.IsBroken = true;
        bench.Call();
        bench.Pass();
        Assert.Equal(3, bench.Heard.Count);
        Assert.Equal("Exception occured - EXCEPTION: broken line", bench.Log.Take()[0]);

        // The line works again, yet nothing leaves: neither the failed calls nor the one-way
        // message was kept for later.
        bench.Line.IsBroken = false;
        bench.Pass();
        Assert.Empty(bench.Line.Sent);
    }

    [Fact]
    public void A_lost_connection_fails_what_was_sent_and_keeps_what_was_not()
    {
        var isSignedIn = false;
        bench.Call("sent");
        bench.Call("held").DelayUntil(() => isSignedIn);
        bench.Pass();
        // Setting the writer that is already in place is no loss of connection, so the sent call
        // goes on waiting. Only the null below fails it, while the held call survives and leaves
        // through the next writer as id 1.
        bench.Manager.SetWriter(bench.Line);
        Assert.Empty(bench.Heard);
        bench.Manager.SetWriter(null);
        Assert.Equal(["failed"], bench.Heard);
        isSignedIn = true;
        bench.Manager.SetWriter(bench.Line);
        bench.Pass();
        Assert.Equal([0, 1], bench.Line.SentCallIds);
    }

    [Fact]
    public void A_call_ends_silently_with_its_target()
    {
        var screen = new SceneObject("Screen");
        bench.Call().SetTarget(screen);
        bench.Pass();
        bench.Call().SetTarget(screen);
        bench.Call().Cancel();
        bench.Call().SetTarget(null);
        // Throws away the warnings that SetTarget causes on calls from the bench, so that the last
        // check of the log sees only what the destroyed target brings about.
        bench.Log.Take();
        screen.Destroy();
        bench.Answer(0, "too late");
        // Outlasts the default time limit, so a call that was still alive would report a failure
        // now. The calls that were waiting for Pass are not sent either.
        bench.Pass(11);
        Assert.Empty(bench.Heard);
        Assert.Empty(bench.Log.Take());
        Assert.Equal([0], bench.Line.SentCallIds);
    }

    [Fact]
    public void Handlers_may_make_calls_and_end_others()
    {
        var second = default(RpcCall<Note>);
        // Both calls run out of time in the same Pass. The first one's handler cancels the second
        // before its failure is reported, so Heard stays empty, and the call made inside the
        // handler still leaves as id 2 before Pass returns.
        bench.Manager.Call<Note>(CallBench.Ask, new Note()).NotSettingTargetOnPurpose().OnFailed(() =>
        {
            second.Cancel();
            bench.Call("a new one");
        });
        second = bench.Call();
        bench.Pass(10.25f);
        Assert.Empty(bench.Heard);
        Assert.Equal([0, 1, 2], bench.Line.SentCallIds);
    }

    [Fact]
    public void Calls_belong_to_the_thread_that_made_the_manager()
    {
        var refusals = new List<Exception?>();
        var thread = new Thread(() =>
        {
            // Record.Exception brings the refusals over to the test's thread; an exception left
            // unhandled in this one would end the process. A call that isn't refused adds null,
            // which fails the comparison of messages below.
            refusals.Add(Record.Exception(() => bench.Call()));
            refusals.Add(Record.Exception(() => bench.Manager.OneWay(CallBench.Tell, new Note())));
            refusals.Add(Record.Exception(() => bench.Manager.MockRpcCallFail<Note>(0)));
        });
        thread.Start();
        thread.Join();
        Assert.All(refusals, refusal => Assert.Equal(
            "[RPC] All calls must be made within the thread that created the manager object (Engine thread?).", refusal?.Message));
    }

    [Theory]
    [InlineData(RpcCallManager.RpcDebugMode.PROCESS_EVERY_1SEC, 1.25f)]
    [InlineData(RpcCallManager.RpcDebugMode.PROCESS_EVERY_4SECS, 4.25f)]
    [InlineData(RpcCallManager.RpcDebugMode.DELAY_SENDS_BY_1SEC, 1f)]
    [InlineData(RpcCallManager.RpcDebugMode.DELAY_SENDS_BY_4SECS, 4f)]
    public void Developers_can_slow_the_traffic_down(RpcCallManager.RpcDebugMode mode, float seconds)
    {
        bench.Manager.DebugMode = mode;
        bench.Call();
        // Stops a quarter of a second short: in the first row nothing may have left after 1
        // second, and the next Pass must send the call.
        bench.Pass(seconds - 0.25f);
        Assert.Empty(bench.Line.Sent);
        bench.Pass();
        Assert.Single(bench.Line.Sent);
    }

    [Fact]
    public void The_traffic_log_shows_records()
    {
        bench.Manager.LogMode = RpcCallManager.RpcLogMode.LOG_RPC_AND_EVENTS;
        bench.Manager.RegisterHandler(CallBench.News, (_, _) => { });
        bench.Call("how are you?");
        bench.Call("and you?");
        bench.Pass();
        bench.Answer(0, "well");
        // A failure has no record to show, so its log line ends in ERROR.
        bench.Answer(1, callType: 2);
        bench.Manager.ProcessMessage(CallBench.News, NetworkUtil.SerializeThrift(new Note("rain")));
        bench.Pass();
        Assert.Equal(
            [
                "CALL Service.Ask - Note(how are you?)",
                "CALL Service.Ask - Note(and you?)",
                "RESP Service.Ask Note(well)",
                "RESP Service.Ask ERROR",
                "EVENT Service.News Note(rain)",
            ],
            bench.Log.Take());
    }
}
