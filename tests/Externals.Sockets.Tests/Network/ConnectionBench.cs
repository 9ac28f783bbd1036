using System.Diagnostics;
using Engine;
using Zuvo.NetworkRpc;

namespace Externals.Sockets.Tests;

/// <summary>A transport with its call manager, in a world whose clock only the test moves.</summary>
internal sealed class ConnectionBench : IDisposable
{
    public const int Ask = 10;
    public const int News = -1;

    private readonly SteppedClock clock = new();
    private readonly World world;

    public ConnectionBench()
    {
        world = new World(clock);
        MainThreadDeferer.InitializeInstance();
        Manager.RegisterMessageName(Ask, "Service.Ask");
        Manager.RegisterRpcMessageId(Ask);
        Connection = new ZuvoRpcSocketConnectionFactory().CreateSocketConnection(Manager);
        Connection.OnStateChanged += (state, before) => Heard.Add($"{before} -> {state}");
        Connection.OnOpen += before => Heard.Add($"open after {before}");
        Connection.OnClose += (before, reason, _) => Heard.Add($"closed after {before}: {reason}");
    }

    public RpcCallManager Manager { get; } = new(defaultTimeoutSecs: 10);

    public IZuvoRpcSocketConnection Connection { get; }

    public LogRecorder Log { get; } = new();

    /// <summary>The news of the transport, and what the handlers of calls were told.</summary>
    public List<string> Heard { get; } = [];

    public void Connect(SocketServer server) => Connection.Connect(server.Address);

    /// <summary>Connects for the first time and waits until the socket is open.</summary>
    public void Open(SocketServer server)
    {
        Connect(server);
        Hear("DISCONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
    }

    public void Call() => Manager.Call<Note>(Ask, new Note())
        .NotSettingTargetOnPurpose()
        .OnComplete(answer => Heard.Add(answer.Text!))
        .OnFailed(() => Heard.Add("failed"));

    /// <summary>Waits for exactly this; the clock stands still meanwhile.</summary>
    public void Hear(params string[] expected)
    {
        RunUntil(() => Heard.Count >= expected.Length);
        Assert.Equal(expected, Heard);
        Heard.Clear();
    }

    public void RunUntil(Func<bool> isDone)
    {
        var patience = Stopwatch.StartNew();
        while (!isDone() && patience.Elapsed < TimeSpan.FromMinutes(1))
        {
            Frame();
            Thread.Yield();
        }
    }

    public void Frame(double seconds = 0)
    {
        clock.Advance(seconds);
        Manager.Update((float)seconds);
        Connection.Update();
        world.Frame();
    }

    public void Dispose()
    {
        Connection.Dispose();
        world.Dispose();
        Log.Dispose();
    }
}
