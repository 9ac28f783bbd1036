/*
 * Checks how a single RPC call is set up and ended: its callbacks, target, delay, log texts and
 * mock answers. Calls from bench.Call come with handlers and a waived target, whereas those made
 * directly through bench.Manager start bare, so a test picks the one whose warnings it wants to
 * see. Pass sends what is waiting and moves the time on, and Answer then ends a call that was
 * sent.
 */
using Engine;
using Zuvo.NetworkRpc;

namespace Externals.Sockets.Tests;

public sealed class RpcCallTests : IDisposable
{
    private readonly CallBench bench = new();

    public void Dispose() => bench.Dispose();

    [Fact]
    public void Contradictions_are_told_and_the_last_word_counts()
    {
        // The bench has already set both callbacks, so setting them here logs two warnings, and
        // yet the new ones replace the old. The same goes for DelayUntil: had the first condition
        // stayed, the call would never be sent and no answer could reach it.
        var call = bench.Call().OnComplete(answer => bench.Heard.Add("second " + answer.Text)).OnFailed(() => { });
        call.DelayUntil(() => false).DelayUntil(() => true);
        bench.Pass();
        bench.Answer(0, "handler");
        Assert.Equal(["second handler"], bench.Heard);
        bench.Call().SetTarget(null);
        Assert.Equal(
            [
                "OnComplete callback was already set on this RPC call, previous one is overriden.",
                "OnFailed callback was already set on this RPC call, previous one is overriden.",
                "DelayUntil callback was already set on this RPC call, previous one is overriden.",
                "NotSettingTargetOnPurpose and SetTarget cannot be used together.",
            ],
            bench.Log.Take());
    }

    [Fact]
    public void A_forgotten_target_is_told_at_every_write()
    {
        // Without a callback there is nothing a target could guard, so no warning comes. The
        // second call has OnFailed and gets one.
        bench.Manager.Call<Note>(CallBench.Ask, new Note());
        bench.Pass();
        Assert.Empty(bench.Log.Take());
        bench.Manager.Call<Note>(CallBench.Ask, new Note()).OnFailed(() => { });
        bench.Pass();
        Assert.Equal(
            ["Either the SetTarget() or NotSettingTargetOnPurpose() call should be made for RPC calls. Service.Ask"], bench.Log.Take());
    }

    [Fact]
    public void Failures_name_the_call_and_its_caller()
    {
        bench.Manager.Call<Note>(CallBench.Ask, new Note());
        // The caller's name, line and path are passed by hand, so the expected text doesn't depend
        // on where this test stands. The log shows the path only from behind the Assets folder.
        var call = bench.Manager.Call<Note>(CallBench.Ask, new Note())
            .NotSettingTargetOnPurpose()
            .OnComplete(_ => throw new InvalidOperationException("oh"), "Ask", 7, @"C:\Game\Assets\Code\Quests.cs");
        bench.Pass();
        bench.Answer(0, callType: 2);
        Assert.Equal(["RpcCall Service.Ask failed"], bench.Log.Take());
        bench.Answer(1, "boom");
        const string place = @"Service.Ask (id 10) event. Caller Ask - Code\Quests.cs at line 7";
        Assert.Equal($"Exception occured when handling OnComplete callback. {place} - EXCEPTION: oh", bench.Log.Take()[0]);
        Assert.Equal(place, call.GetDebugString());
        // The call counts as done even though its handler threw.
        Assert.True(call.IsDone);
    }

    [Fact]
    public void Mock_calls_are_answered_without_traffic()
    {
        var screen = new SceneObject("Screen");
        // The mock answers are due after 2 seconds: none has come at 1.75, and both are there at
        // 2.25. The third call stays silent because its target is destroyed before then.
        var success = bench.Manager.MockRpcCallSuccess(new Note("hello"), 2).OnComplete(answer => bench.Heard.Add(answer.Text!));
        bench.Manager.MockRpcCallFail<Note>(2).OnFailed(() => bench.Heard.Add("failed"));
        bench.Manager.MockRpcCallSuccess(new Note("to nobody"), 2).SetTarget(screen).OnComplete(answer => bench.Heard.Add(answer.Text!));
        screen.Destroy();
        bench.Pass(1.75f);
        Assert.Empty(bench.Heard);
        bench.Pass(0.5f);
        Assert.Equal(["hello", "failed"], bench.Heard);
        // IsDone stays false for a mock call, even after its answer was delivered.
        Assert.False(success.IsDone);
        Assert.Empty(bench.Line.Sent);
    }

    [Fact]
    public void A_call_waits_for_the_sign_in()
    {
        var connection = new Connection();
        RpcCallExtensions.MainServer = connection;
        bench.Call().DelayUntilAuthenticated();
        // Five seconds stay below the default time limit, so the call is still alive when the
        // sign-in comes.
        bench.Pass(5);
        Assert.Empty(bench.Line.Sent);
        connection.IsAuthenticated = true;
        bench.Pass();
        Assert.Single(bench.Line.Sent);
        // MainServer is static and would outlive this test, so it is cleared.
        RpcCallExtensions.MainServer = null;
    }

    private sealed class Connection : IAuthenticatedConnection
    {
        public bool IsAuthenticated { get; set; }
    }
}
