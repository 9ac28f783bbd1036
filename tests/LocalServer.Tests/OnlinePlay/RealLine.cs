using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Threading.Channels;
using WireRecords;
using Zuvo.NetworkRpc;

namespace LocalServer.Tests;

/// <summary>A real socket under the client's call manager, which hears of a frame when its thread waits for something.</summary>
public sealed class RealLine : IServiceWriter, IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    private readonly ClientWebSocket socket = new();
    private readonly Channel<byte[]> frames = Channel.CreateUnbounded<byte[]>();
    private readonly List<object> kept = [];

    public RpcCallManager Calls { get; } = new(defaultTimeoutSecs: 10);

    public bool CanWrite => socket.State == WebSocketState.Open;

    /// <param name="from">One of this machine's own addresses.</param>
    public void Open(Uri address, string from = "127.0.0.1")
    {
        using var invoker = new HttpMessageInvoker(new SocketsHttpHandler
        {
            UseProxy = false,
            ConnectCallback = async (context, cancellation) =>
            {
                var own = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
                own.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
                await own.ConnectAsync(context.DnsEndPoint, cancellation);
                return new NetworkStream(own, ownsSocket: true);
            },
        });
        socket.ConnectAsync(address, invoker, default).GetAwaiter().GetResult();
        Calls.SetWriter(this);
        _ = Task.Run(Listen);
    }

    /// <summary>Holds an event for <see cref="Next{T}"/>.</summary>
    public void Keep(object news) => kept.Add(news);

    public T Next<T>()
    {
        while (!kept.Exists(news => news is T)) Receive();
        var first = kept.Find(news => news is T)!;
        kept.Remove(first);
        return (T)first;
    }

    public T Ask<T>(RpcCall<T> call) where T : class, TBase, new()
    {
        call.NotSettingTargetOnPurpose().OnComplete(Keep);
        Flush();
        return Next<T>();
    }

    /// <summary>Past the call manager, for whoever asks what no client would. Null at an error answer.</summary>
    public byte[]? AskBare(int id, TBase request)
    {
        Write(id, [0, 0, 0, .. request.ToBytes()]);
        while (true)
        {
            byte[] frame = ReceiveFrame();
            const int header = Messages.IdLength + Messages.CallHeaderLength;
            if (Messages.IdOf(frame) == id) return frame[header - 1] == Messages.Success ? frame[header..] : null;
        }
    }

    /// <summary>The call manager sends and delivers only when a frame passes.</summary>
    public void Flush() => Calls.Update(0);

    public void Write(int id, byte[] data) =>
        socket.SendAsync((byte[])[(byte)id, (byte)(id >> 8), .. data], WebSocketMessageType.Binary, true, default).GetAwaiter().GetResult();

    public void Dispose() => socket.Dispose();

    private void Receive()
    {
        byte[] bytes = ReceiveFrame();
        Calls.ProcessMessage(BinaryPrimitives.ReadInt16LittleEndian(bytes), bytes[sizeof(short)..]);
        Flush();
    }

    private byte[] ReceiveFrame()
    {
        using var patience = new CancellationTokenSource(Patience);
        return frames.Reader.ReadAsync(patience.Token).AsTask().GetAwaiter().GetResult();
    }

    /// <summary>All the time: the server gives up a line that leaves its pings unanswered, as one does whose player thinks for long.</summary>
    private async Task Listen()
    {
        byte[] buffer = new byte[16 * 1024];
        using var frame = new MemoryStream();
        try
        {
            while (true)
            {
                var part = await socket.ReceiveAsync(buffer, default);
                if (part.MessageType == WebSocketMessageType.Close) throw new IOException("The server has closed the socket.");
                frame.Write(buffer, 0, part.Count);
                if (!part.EndOfMessage) continue;
                frames.Writer.TryWrite(frame.ToArray());
                frame.SetLength(0);
            }
        }
        catch (Exception end)
        {
            frames.Writer.TryComplete(end);
        }
    }
}
