using System.Buffers;
using System.Net.WebSockets;
using System.Threading.Channels;

namespace LocalServer;

/// <summary>One real socket. The loop never waits for it: a client that doesn't read what it is sent is dropped.</summary>
internal sealed class SocketWire(WebSocket socket, Purses purses, Crowd.Guest guest) : IWire
{
    /// <summary>The longest that a client sends is a photo, see <see cref="Photos"/>. Longer ones would only fill the memory.</summary>
    private const int MostMessageBytes = 250_000;

    /// <summary>Whoever hasn't signed in has little to say.</summary>
    private const int MostBytesOfStranger = 16_000;

    private const int MostWaitingBytes = 8_000_000, ReadBytes = 4096;

    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(2);

    private readonly Channel<byte[]> outbox = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
    private int waitingBytes;

    public void Send(byte[] frame)
    {
        purses.Told += frame.Length;
        guest.Hold(frame.Length);
        if (Interlocked.Add(ref waitingBytes, frame.Length) <= MostWaitingBytes) outbox.Writer.TryWrite(frame);
        else if (outbox.Writer.TryComplete()) Task.Run(socket.Abort);
    }

    public void Close() => outbox.Writer.TryComplete();

    /// <summary>Until either side has ended it.</summary>
    public async Task Serve(ServerLoop loop, string path)
    {
        var (server, connection) =
            await loop.Do(guest.Place, Standing.Stranger, server => (server, server.Connect(path, this, guest.Place)));
        guest.Connection = connection;
        Task reading = UntilItEnds(Read(loop, server, connection)), writing = UntilItEnds(Write());
        await Task.WhenAny(reading, writing);
        // That somebody goes is as urgent as what he said: only an opponent waits for it.
        await UntilItEnds(loop.Do(
            guest.Place, guest.StandingWith(Price.Move),
            server =>
            {
                server.Disconnected(connection);
                return 0;
            },
            connection.Payer ?? ""));
        Close();
        await Task.WhenAny(Task.WhenAll(reading, writing), Task.Delay(Farewell));
    }

    /// <summary>These are the usual ends of a socket, and no faults.</summary>
    private static async Task UntilItEnds(Task traffic)
    {
        try
        {
            await traffic;
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException or ObjectDisposedException)
        {
        }
    }

    /// <summary>
    /// One message at a time, and the next is read only when this one is paid for. Nothing that he hears ever waits, and what others tell him costs him
    /// nothing: whoever asks or says something owes what he and others are sent for it.
    /// </summary>
    private async Task Read(ServerLoop loop, Server server, Connection connection)
    {
        while (await ReadMessage(connection) is var (frame, type))
        {
            var price = server.PriceOf(connection, frame);
            if (!await purses.Settle(guest) || !await purses.Pay(guest, price, frame.Length)) return;
            if (type == WebSocketMessageType.Binary)
            {
                var (rest, told) = await loop.Do(
                    guest.Place, guest.StandingWith(price),
                    server =>
                    {
                        long before = purses.Told;
                        return (server.Receive(connection, frame), (int)(purses.Told - before));
                    },
                    connection.Payer ?? "");
                if (rest > 0 && !await purses.Pay(guest, rest)) return;
                purses.Owe(guest, told);
            }
            guest.Hold(-frame.Length);
        }
    }

    /// <summary>Null at the end, or when it is too long.</summary>
    private async Task<(byte[] Frame, WebSocketMessageType Type)?> ReadMessage(Connection connection)
    {
        var message = new ArrayBufferWriter<byte>(ReadBytes);
        while (message.WrittenCount <= (connection.Payer is null ? MostBytesOfStranger : MostMessageBytes))
        {
            var part = await socket.ReceiveAsync(message.GetMemory(ReadBytes), default);
            if (part.MessageType == WebSocketMessageType.Close) return null;
            message.Advance(part.Count);
            guest.Hold(part.Count);
            if (part.EndOfMessage) return (message.WrittenSpan.ToArray(), part.MessageType);
        }
        return null;
    }

    private async Task Write()
    {
        await foreach (byte[] frame in outbox.Reader.ReadAllAsync())
        {
            await socket.SendAsync(frame, WebSocketMessageType.Binary, endOfMessage: true, CancellationToken.None);
            Interlocked.Add(ref waitingBytes, -frame.Length);
            guest.Hold(-frame.Length);
        }
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
    }
}
