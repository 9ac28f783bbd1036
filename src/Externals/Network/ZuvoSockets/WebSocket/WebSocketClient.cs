/*
 * Runs one connection from dialling to its end. Open starts the background task Live, which
 * connects, shakes hands and then lets a sending and a receiving loop run side by side. The main
 * thread's methods change the state and queue frames in the outgoing channel; the background
 * answers through Tell, whose callbacks run on the main thread, so the state needs no lock. The
 * token of the ending source stops the waits for the network, at once or after the farewell's time
 * limit.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Threading.Channels;
using Engine;

namespace Zuvo.NetworkRpc;

/// <summary>
/// One WebSocket to a server. Its members belong to the main thread and never wait: the network's work runs beside it, and every
/// callback comes back through <paramref name="callOnMainThread"/>. It ends with exactly one <see cref="OnClosed"/> or
/// <see cref="OnError"/>.
/// </summary>
internal sealed class WebSocketClient(Uri uri, Action<Action> callOnMainThread)
{
    private const string Farewell = "Bye!";

    private static readonly TimeSpan FarewellTimeout = TimeSpan.FromSeconds(2);

    private readonly Uri uri = uri.Scheme == Uri.UriSchemeWs || uri.Scheme == Uri.UriSchemeWss
        ? uri
        : throw new ArgumentException("The address of a WebSocket starts with ws:// or wss://.", nameof(uri));

    /// <summary>
    /// SendAll is the single reader. Writers are several: the main thread queues messages, and the
    /// receiving loop queues pongs and farewells.
    /// </summary>
    private readonly Channel<(Opcode Kind, byte[] Data)> outgoing =
        Channel.CreateUnbounded<(Opcode, byte[])>(new UnboundedChannelOptions { SingleReader = true });
    private readonly CancellationTokenSource ending = new();
    /// <summary>
    /// Volatile, like the next field, because the main thread sets it and the background reads it.
    /// </summary>
    private volatile bool isCloseAsked;
    private volatile bool isAbandoned;
    private State state = State.New;

    private enum State { New, Connecting, Open, Closing, Closed }

    public Action? OnOpen { get; set; }

    /// <summary>Status code and reason, as the server gave them.</summary>
    public Action<ushort, string>? OnClosed { get; set; }

    public Action<string>? OnError { get; set; }

    /// <summary>A whole binary message. Text messages are dropped.</summary>
    public Action<byte[]>? OnBinary { get; set; }

    public Action? OnPong { get; set; }

    /// <summary>For establishing the connection, encryption included.</summary>
    public required TimeSpan ConnectTimeout { get; init; }

    /// <summary>For the handshake on the established connection.</summary>
    public required TimeSpan RequestTimeout { get; init; }

    /// <summary>Replaces the system's list of trusted authorities.</summary>
    public X509ChainPolicy? CertificatePolicy { get; init; }

    public void Open()
    {
        // Set before the task starts, because the callback that reports the open socket insists on
        // this state.
        state = State.Connecting;
        Task.Run(Live);
    }

    public void Close()
    {
        // Closing before Open, a second time or after the end does nothing.
        if (state is not (State.Connecting or State.Open)) return;
        // Must precede the cancellation: Live's exception filter reads it to tell a wanted end
        // from a failure.
        isCloseAsked = true;
        // While connecting, nobody reads the channel yet, so a farewell couldn't leave and the
        // wait is simply cancelled.
        if (state == State.Connecting) ending.Cancel();
        else SayFarewell(ClosePayload(WebSocketCloseCode.Normal, Farewell));
        state = State.Closing;
    }

    /// <summary>Ends the socket; no callback comes any more.</summary>
    public void Abandon()
    {
        // Set before closing, so that callbacks which already wait for the main thread are dropped
        // too.
        isAbandoned = true;
        Close();
    }

    /// <summary>Dropped unless the socket is open, like a ping.</summary>
    public void Send(byte[] message) => Send(Opcode.Binary, message);

    public void SendPing() => Send(Opcode.Ping, []);

    private void Send(Opcode kind, byte[] data)
    {
        if (state == State.Open) outgoing.Writer.TryWrite((kind, data));
    }

    private async Task Live()
    {
        Action end;
        try
        {
            var (code, reason) = await ConnectAndConverse();
            end = () => OnClosed?.Invoke(code, reason);
        }
        catch (Exception) when (isCloseAsked)
        {
            // After Close, a failure or time-out on the way still counts as a normal end.
            end = () => OnClosed?.Invoke(WebSocketCloseCode.Normal, Farewell);
        }
        catch (Exception e)
        {
            var reason = e is EndOfStreamException ? "The server hung up." : e.Message;
            end = () => OnError?.Invoke(reason);
        }
        Tell(() =>
        {
            // Set first, so that a handler which calls Send or Close finds the socket closed.
            state = State.Closed;
            end();
        });
    }

    private async Task<(ushort Code, string Reason)> ConnectAndConverse()
    {
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        await using var stream = await Within(ConnectTimeout, "The server can't be reached in time.", token => Connect(socket, token));
        // Handshake and reader must share this buffer, since it may already hold the first frames
        // when the handshake ends. The writer goes past it, straight to the stream.
        await using var incoming = new BufferedStream(stream);
        var terms = await Within(
            RequestTimeout, "The server doesn't answer the handshake in time.", token => WebSocketHandshake.Shake(incoming, uri, token));
        Tell(() =>
        {
            // Close may have been called while this callback waited for its turn; then OnOpen
            // stays silent.
            if (state != State.Connecting) return;
            state = State.Open;
            OnOpen?.Invoke();
        });
        using var reader = new WebSocketReader(incoming, terms) { PartArrived = TellOfLife };
        using var writer = new WebSocketWriter(stream, terms);
        return await Converse(reader, writer);
    }

    private void TellOfLife() => Tell(() =>
    {
        // Arriving parts of a long message are reported like a pong, as both show that the server
        // is alive.
        if (state == State.Open) OnPong?.Invoke();
    });

    private async Task<Stream> Connect(Socket socket, CancellationToken cancellation)
    {
        await socket.ConnectAsync(new DnsEndPoint(uri.IdnHost, uri.Port), cancellation);
        var plain = new NetworkStream(socket);
        return uri.Scheme == Uri.UriSchemeWs ? plain : await ServerKeys.Encrypt(plain, uri.IdnHost, uri.Port, cancellation, CertificatePolicy);
    }

    private async Task<T> Within<T>(TimeSpan limit, string complaint, Func<CancellationToken, Task<T>> work)
    {
        // Linked, so that the work stops at the time limit or when the socket is ended, whichever
        // comes first.
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(ending.Token);
        timeout.CancelAfter(limit);
        try
        {
            // Only the time limit becomes a TimeoutException. A cancellation through the ending
            // source passes on to Live unchanged.
            return await work(timeout.Token);
        }
        catch (OperationCanceledException) when (!ending.IsCancellationRequested)
        {
            throw new TimeoutException(complaint);
        }
    }

    private async Task<(ushort Code, string Reason)> Converse(WebSocketReader reader, WebSocketWriter writer)
    {
        var sending = SendAll(writer);
        try
        {
            // Awaiting the finished sending rethrows its failure. If it ended in good order after
            // a farewell, receiving goes on until the server's close frame comes or the time limit
            // strikes.
            var receiving = ReceiveAll(reader);
            // Sending ends first when we said farewell, or when it fails.
            if (await Task.WhenAny(receiving, sending) == sending) await sending;
            return await receiving;
        }
        catch (WebSocketProtocolException e)
        {
            // Tells the server which rule was broken before the error goes on to Live.
            SayFarewell(ClosePayload(e.CloseCode, ""));
            throw;
        }
        finally
        {
            StopSending();
            // The caller disposes writer and stream next, so sending must be over by then. Its own
            // failure is suppressed, lest it replace the result or the first exception.
            await sending.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    private async Task SendAll(WebSocketWriter writer)
    {
        // The loop ends when the channel is completed and empty, so frames queued before the
        // farewell leave first.
        await foreach (var (kind, data) in outgoing.Reader.ReadAllAsync(ending.Token)) await writer.Write(kind, data, ending.Token);
    }

    private async Task<(ushort Code, string Reason)> ReceiveAll(WebSocketReader reader)
    {
        while (true)
        {
            var (kind, data) = await reader.Read(ending.Token);
            switch (kind)
            {
                case Opcode.Binary:
                    Tell(() =>
                    {
                        // The state is looked at when the callback runs, so messages that arrive
                        // after Close are dropped.
                        if (state == State.Open) OnBinary?.Invoke(data);
                    });
                    break;
                case Opcode.Ping:
                    outgoing.Writer.TryWrite((Opcode.Pong, data));
                    break;
                case Opcode.Pong:
                    TellOfLife();
                    break;
                case Opcode.Close:
                    // Answers the server's close with the same payload. If we said farewell first,
                    // the channel is already completed and this adds nothing.
                    SayFarewell(data);
                    // The first two bytes are the code, the rest is the reason: 0x03 0xE8 and
                    // "Bye!" give 1000 and "Bye!". A shorter payload has no code.
                    return data.Length < 2
                        ? (WebSocketCloseCode.NoneGiven, "")
                        : (BinaryPrimitives.ReadUInt16BigEndian(data), Encoding.UTF8.GetString(data.AsSpan(2)));
            }
        }
    }

    private void Tell(Action callback)
    {
        // Asked here to spare the queueing, and again on the main thread, because Abandon may come
        // in between.
        if (isAbandoned) return;
        callOnMainThread(() =>
        {
            if (!isAbandoned) callback();
        });
    }

    /// <summary>
    /// The code goes high byte first: 1000 becomes 3 and 232, followed by the reason.
    /// </summary>
    private static byte[] ClosePayload(ushort code, string reason) => [(byte)(code >> 8), (byte)code, .. Encoding.UTF8.GetBytes(reason)];

    private void SayFarewell(byte[] payload)
    {
        // Queued before the channel is completed, which would refuse it afterwards.
        outgoing.Writer.TryWrite((Opcode.Close, payload));
        StopSending();
    }

    /// <summary>What is queued still leaves, if the server takes it soon.</summary>
    private void StopSending()
    {
        outgoing.Writer.TryComplete();
        ending.CancelAfter(FarewellTimeout);
    }
}
