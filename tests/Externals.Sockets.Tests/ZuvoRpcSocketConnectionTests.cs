/*
 * Runs an RPC connection over real WebSockets while the test itself plays the main loop. The
 * constructor links a call manager to the connection and writes every state change, opening,
 * closing and event into one list, to which calls add their answers or failures. Tests connect,
 * call, then use Hear to run frames until enough lines have come, and compare them in order. Frame
 * is the only place where the stepped clock moves, so silence and timeouts are exact, while
 * network traffic takes real time.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using Engine;
using Zuvo.NetworkRpc;

namespace Externals.Sockets.Tests;

public sealed class ZuvoRpcSocketConnectionTests : IDisposable
{
    private const int Ask = 10;
    /// <summary>
    /// The bytes FF FF, read as a signed 16-bit id, give -1; the server below sends them as an
    /// event.
    /// </summary>
    private const int Negative = -1;

    private readonly SteppedClock clock = new();
    private readonly World world;
    private readonly LogRecorder log = new();
    /// <summary>
    /// Ten seconds outlast the 3.5 that a call waits in the test of the silent server, so its
    /// failure there comes from the lost connection and not from this timeout.
    /// </summary>
    private readonly RpcCallManager manager = new(defaultTimeoutSecs: 10);
    private readonly IZuvoRpcSocketConnection connection;
    /// <summary>
    /// One list for all listeners, so that the order between different kinds of notification can be
    /// compared too.
    /// </summary>
    private readonly List<string> heard = [];

    public ZuvoRpcSocketConnectionTests()
    {
        world = new World(clock);
        MainThreadDeferer.InitializeInstance();
        manager.RegisterMessageName(Ask, "Service.Ask");
        manager.RegisterRpcMessageId(Ask);
        manager.RegisterHandler(Negative, (id, data) => heard.Add($"event {id} of {data.Length} bytes"));
        connection = new ZuvoRpcSocketConnectionFactory().CreateSocketConnection(manager);
        connection.OnStateChanged += (state, before) => heard.Add($"{before} -> {state}");
        connection.OnOpen += before => heard.Add($"open after {before}");
        connection.OnClose += (before, reason, _) => heard.Add($"closed after {before}: {reason}");
    }

    public void Dispose()
    {
        connection.Dispose();
        world.Dispose();
        log.Dispose();
    }

    [Fact]
    public void A_call_finds_its_way_to_the_server_and_back()
    {
        using var server = new SocketServer(AnswerAll);
        Connect(server);
        Hear("DISCONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        Call();
        Hear("hello");
    }

    [Fact]
    public void Messages_bear_their_id_in_two_bytes()
    {
        var received = new List<string>();
        using var server = new SocketServer(async socket =>
        {
            var buffer = new byte[100];
            while (await SocketServer.ReadMessage(socket, buffer) is { } message)
            {
                // Stored before the answers are sent, so the list is complete by the time the
                // event is heard; locked because the server does not run on the test's thread.
                lock (received) received.Add(Convert.ToHexString(message));
                // Too short, then an unknown id, then an event without content.
                foreach (byte[] answer in new byte[][] { [1], [99, 0, 1], [0xFF, 0xFF] })
                    await socket.SendAsync(answer, WebSocketMessageType.Binary, endOfMessage: true, default);
                await socket.SendAsync("text"u8.ToArray(), WebSocketMessageType.Text, endOfMessage: true, default);
            }
        });
        Connect(server);
        Hear("DISCONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        var writer = (IServiceWriter)connection;
        writer.Write(0x1234, [0xAA, 0xBB]);
        Hear("event -1 of 0 bytes");
        // Too large for two bytes: 70000 is 0x11170, of which 0x1170 is left and goes out as 70
        // 11, low byte first.
        writer.Write(70000, []);
        Hear("event -1 of 0 bytes");
        Assert.Equal(["3412AABB", "7011"], received);
        // The two rounds of odd answers leave two such lines in the log, and the connection
        // outlives them.
        Assert.Equal(2, log.Take().Count(line => line.StartsWith("Exception occured")));
        Assert.True(connection.IsConnected);
    }

    [Fact]
    public void Whoever_disconnects_learns_it_at_once()
    {
        using var server = new SocketServer(SocketServer.Listen);
        Connect(server);
        Hear("DISCONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        Call();
        Frame();
        connection.Disconnect();
        // Read without running a frame: the state change comes first, then the failure of the open
        // call, both from within Disconnect.
        Assert.Equal(["CONNECTED -> DISCONNECTED", "failed"], heard);
        heard.Clear();
        Hear("closed after DISCONNECTED: Bye!");
        connection.Disconnect();
        Assert.Empty(heard);
    }

    [Fact]
    public void A_silent_server_is_left_and_its_calls_fail()
    {
        using var server = new SocketServer(StaySilent);
        Connect(server);
        Hear("DISCONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        // Exactly 15 seconds is still allowed, since the limit must be exceeded.
        Frame(15);
        // Starts the silence anew, so the following 12 seconds do not add up to 27. The later 3.5
        // bring it to 15.5, which is over the limit.
        connection.BeforeLongLoad();
        Frame(12);
        Call();
        Frame();
        Assert.Empty(heard);
        // Drops earlier lines so that the comparison below meets just the one about the missing
        // pong.
        log.Take();
        Frame(3.5);
        Assert.Equal(["CONNECTED -> DISCONNECTED", "failed"], heard);
        Assert.Equal(["NO PONG FROM SERVER for 15.5 secs (more than 15)"], log.Take());
    }

    [Fact]
    public void A_server_that_answers_pings_is_kept()
    {
        using var server = new SocketServer(AnswerAll);
        Connect(server);
        Hear("DISCONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        // Waiting in Hear adds no time, so each round counts exactly 7 seconds. Without pongs the
        // third round would stand at 21 and lose the connection.
        for (var i = 0; i < 5; i++)
        {
            Frame(7);
            // The pong arrives before this answer.
            Call();
            Hear("hello");
        }
    }

    [Fact]
    public void A_new_connection_replaces_the_old_one()
    {
        using var first = new SocketServer(StaySilent);
        using var second = new SocketServer(AnswerAll);
        Connect(first);
        Hear("DISCONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        Call();
        Frame();
        // Both refusals must leave the running connection and its open call alone; the call fails
        // only when the valid address replaces the connection.
        Assert.Throws<UriFormatException>(() => connection.Connect("nowhere"));
        Assert.Throws<ArgumentException>(() => connection.Connect("http://127.0.0.1/"));
        Assert.True(connection.IsConnected);
        Connect(second);
        // A replacement goes straight from CONNECTED to CONNECTING, without DISCONNECTED between,
        // and the old call fails before that change is told.
        Hear("failed", "CONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        Call();
        Hear("hello");
    }

    [Fact]
    public void A_failed_attempt_is_told_with_its_reason()
    {
        using var server = new SocketServer(AnswerAll);
        connection.Connect(server.Address.Replace("/socket", "/closed?token=secret"));
        const string reason = "Websocket_OnError(The server refused the WebSocket with status 403.)";
        Hear("DISCONNECTED -> CONNECTING", "CONNECTING -> DISCONNECTED", "closed after CONNECTING: " + reason);
        Assert.Contains("WebSocket.OnError " + reason, log.Take());
    }

    [Fact]
    public void A_handler_may_connect_anew_when_the_connection_ends()
    {
        using var server = new SocketServer(AnswerAll);
        // Added after the recording listener, so the end of the old connection is written down
        // before this one starts the next.
        connection.OnStateChanged += (state, _) =>
        {
            if (state == ZuvoRpcSocketState.DISCONNECTED) Connect(server);
        };
        Connect(server);
        Hear("DISCONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        connection.Disconnect();
        Hear("CONNECTED -> DISCONNECTED", "DISCONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        Call();
        Hear("hello");
    }

    private static async Task AnswerAll(WebSocket socket)
    {
        var buffer = new byte[1000];
        while (await SocketServer.ReadMessage(socket, buffer) is { } request)
        {
            // Echoes the request's first four bytes, then marks success and appends the record;
            // without the echo the answer could not be matched to its call.
            byte[] answer = [.. request[..4], RpcCallManager.CALL_TYPE_RESPONSE_SUCCESS, .. NetworkUtil.SerializeThrift(new Note("hello"))];
            await socket.SendAsync(answer, WebSocketMessageType.Binary, endOfMessage: true, default);
        }
    }

    /// <summary>Neither answers pings nor says goodbye.</summary>
    private static Task StaySilent(WebSocket socket) => Task.Delay(Timeout.Infinite);

    private void Connect(SocketServer server) => connection.Connect(server.Address);

    /// <summary>
    /// Returns at once; the outcome lands in the list during some later frame.
    /// </summary>
    private void Call() => manager.Call<Note>(Ask, new Note())
        .NotSettingTargetOnPurpose()
        .OnComplete(answer => heard.Add(answer.Text!))
        .OnFailed(() => heard.Add("failed"));

    /// <summary>Runs frames until so much was heard; the clock stands still meanwhile.</summary>
    private void Hear(params string[] expected)
    {
        var patience = Stopwatch.StartNew();
        // Stops at the expected count, not at the expected content, so wrong lines fail at once in
        // the comparison. Too few lines fail after 20 seconds and show what did come.
        while (heard.Count < expected.Length && patience.Elapsed < TimeSpan.FromSeconds(20))
        {
            Frame();
            Thread.Yield();
        }
        Assert.Equal(expected, heard);
        heard.Clear();
    }

    /// <summary>
    /// The clock moves first so that everything updated afterwards sees the new time. With zero
    /// seconds, messages are handled but nothing ages.
    /// </summary>
    private void Frame(double seconds = 0)
    {
        clock.Advance(seconds);
        manager.Update((float)seconds);
        connection.Update();
        world.Frame();
    }
}
