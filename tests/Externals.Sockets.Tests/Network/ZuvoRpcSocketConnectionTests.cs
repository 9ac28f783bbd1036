/*
 * Drives a WebSocket RPC connection against servers that run inside the test process. Each test
 * gives its server a handler that decides how the far side behaves, opens the connection through a
 * shared bench, and compares what the bench heard, in order, with the expected lines. Time passes
 * through the bench's frames, so limits of many seconds are reached without waiting. xUnit makes a
 * new instance, and so a new bench, for each test; the server's using ends with the test method,
 * before Dispose ends the bench.
 */
using System.Net.WebSockets;
using Zuvo.NetworkRpc;

namespace Externals.Sockets.Tests;

public sealed class ZuvoRpcSocketConnectionTests : IDisposable
{
    private readonly ConnectionBench bench = new();

    public void Dispose() => bench.Dispose();

    [Fact]
    public void A_call_finds_its_way_to_the_server_and_back()
    {
        using var server = new SocketServer(AnswerAll);
        bench.Open(server);
        bench.Call();
        bench.Hear("hello");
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
                // The handler runs apart from the test's own thread, hence the lock. The message
                // is stored before any answer goes out, so once the test hears the event, the list
                // already holds the message that caused it.
                lock (received) received.Add(Convert.ToHexString(message));
                // Too short, then an unknown id, then an event without content.
                foreach (byte[] answer in new byte[][] { [1], [99, 0, 1], [0xFF, 0xFF] })
                    await socket.SendAsync(answer, WebSocketMessageType.Binary, endOfMessage: true, default);
                await socket.SendAsync("text"u8.ToArray(), WebSocketMessageType.Text, endOfMessage: true, default);
            }
        });
        bench.Open(server);
        bench.Manager.RegisterHandler(ConnectionBench.News, (id, data) => bench.Heard.Add($"event {id} of {data.Length} bytes"));
        var writer = (IServiceWriter)bench.Connection;
        // The id goes out low byte first, followed by the content: 0x1234 becomes 34 12, then AA
        // BB.
        writer.Write(0x1234, [0xAA, 0xBB]);
        bench.Hear("event -1 of 0 bytes");
        // Just the low 16 bits of an id travel: 70000 is 0x11170, so 0x1170 is sent as 70 11.
        writer.Write(70000, []);
        bench.Hear("event -1 of 0 bytes");
        Assert.Equal(["3412AABB", "7011"], received);
        Assert.Equal(2, bench.Log.Take().Count(line => line.StartsWith("Exception occured")));
        Assert.True(bench.Connection.IsConnected);
    }

    [Fact]
    public void Whoever_disconnects_learns_it_at_once()
    {
        using var server = new SocketServer(SocketServer.Listen);
        bench.Open(server);
        bench.Call();
        bench.Frame();
        // No frame runs between this and the comparison, so both lines must be heard before
        // Disconnect returns. The closing line needs further frames, and a second Disconnect adds
        // nothing.
        bench.Connection.Disconnect();
        Assert.Equal(["CONNECTED -> DISCONNECTED", "failed"], bench.Heard);
        bench.Heard.Clear();
        bench.Hear("closed after DISCONNECTED: Bye!");
        bench.Connection.Disconnect();
        Assert.Empty(bench.Heard);
    }

    [Fact]
    public void A_silent_server_is_left_and_its_calls_fail()
    {
        using var server = new SocketServer(StaySilent);
        bench.Open(server);
        bench.Frame(15);
        // Restarts the count of silent seconds. Without it the next frame would reach 15 + 12 = 27
        // and end the connection; with it the count is 12, and 3.5 more give the 15.5 in the log.
        bench.Connection.BeforeLongLoad();
        bench.Frame(12);
        bench.Call();
        bench.Frame();
        Assert.Empty(bench.Heard);
        bench.Log.Take();
        bench.Frame(3.5);
        Assert.Equal(["CONNECTED -> DISCONNECTED", "failed"], bench.Heard);
        Assert.Equal(["NO PONG FROM SERVER for 15.5 secs (more than 15)"], bench.Log.Take());
    }

    [Fact]
    public void A_server_that_answers_pings_is_kept()
    {
        using var server = new SocketServer(AnswerAll);
        bench.Open(server);
        // Five rounds of 7 seconds make 35, far beyond the 15 allowed without a pong, so the
        // connection lasts only if pongs restart the count.
        for (var i = 0; i < 5; i++)
        {
            bench.Frame(7);
            // The pong arrives before this answer.
            bench.Call();
            bench.Hear("hello");
        }
    }

    [Fact]
    public void A_new_connection_replaces_the_old_one()
    {
        using var first = new SocketServer(StaySilent);
        using var second = new SocketServer(AnswerAll);
        bench.Open(first);
        bench.Call();
        bench.Frame();
        // A bad address must be refused before the old connection is touched, which is why it is
        // still connected afterwards.
        Assert.Throws<UriFormatException>(() => bench.Connection.Connect("nowhere"));
        Assert.Throws<ArgumentException>(() => bench.Connection.Connect("http://127.0.0.1/"));
        Assert.True(bench.Connection.IsConnected);
        bench.Connect(second);
        bench.Hear("failed", "CONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        bench.Call();
        bench.Hear("hello");
    }

    [Fact]
    public void A_failed_attempt_is_told_with_its_reason()
    {
        using var server = new SocketServer(AnswerAll);
        bench.Connection.Connect(server.Address.Replace("/socket", "/closed?token=secret"));
        const string reason = "Websocket_OnError(The server refused the WebSocket with status 403.)";
        bench.Hear("DISCONNECTED -> CONNECTING", "CONNECTING -> DISCONNECTED", "closed after CONNECTING: " + reason);
        var log = bench.Log.Take();
        Assert.Contains("WebSocket.OnError " + reason, log);
        // The query of the address carries a token, which must not reach the log even when the
        // attempt fails.
        Assert.DoesNotContain(log, line => line.Contains("secret"));
    }

    [Fact]
    public void A_handler_may_connect_anew_when_the_connection_ends()
    {
        using var server = new SocketServer(AnswerAll);
        // Connects from inside the notification that Disconnect raises, so the connection must
        // allow being entered again at that point.
        bench.Connection.OnStateChanged += (state, _) =>
        {
            if (state == ZuvoRpcSocketState.DISCONNECTED) bench.Connect(server);
        };
        bench.Open(server);
        bench.Connection.Disconnect();
        bench.Hear("CONNECTED -> DISCONNECTED", "DISCONNECTED -> CONNECTING", "CONNECTING -> CONNECTED", "open after CONNECTING");
        bench.Call();
        bench.Hear("hello");
    }

    private static async Task AnswerAll(WebSocket socket)
    {
        var buffer = new byte[1000];
        while (await SocketServer.ReadMessage(socket, buffer) is { } request)
        {
            // The first four bytes go back unchanged to lead the answer to its call. A request
            // shorter than four bytes would make the range throw.
            byte[] answer = [.. request[..4], RpcCallManager.CALL_TYPE_RESPONSE_SUCCESS, .. NetworkUtil.SerializeThrift(new Note("hello"))];
            await socket.SendAsync(answer, WebSocketMessageType.Binary, endOfMessage: true, default);
        }
    }

    /// <summary>Neither answers pings nor says goodbye.</summary>
    private static Task StaySilent(WebSocket socket) => Task.Delay(Timeout.Infinite);
}
