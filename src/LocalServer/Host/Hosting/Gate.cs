using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Threading.Channels;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;

namespace LocalServer;

/// <summary>
/// Takes connections from the kernel, no faster than they enter the <see cref="Crowd"/>: each holds a file handle, and without any left the process
/// would end. A few machines can come and go forty thousand times a second. So it has a thread of its own, which takes from several lines in turn, and
/// while many are on their way, most of those from the same place are closed before anything is made of them.
/// </summary>
internal sealed class Gate(Crowd crowd, Func<EndPoint, Socket> bind, SocketConnectionFactoryOptions options, TimeProvider? time = null)
    : IConnectionListenerFactory, IConnectionListener
{
    /// <summary>
    /// Of one place, in a second in which many are on their way. Honest people may share the address of a flood, so it gets much while it is the only one;
    /// the more places take more than a few, the less each gets, and all together.
    /// </summary>
    private const int MostOfOnePlace = 6000, FewOfOnePlace = 10;

    /// <summary>Busy places leave the rest to others. If they filled it, nobody could be taken from the kernel for a while, and its line would overflow.</summary>
    private int MostOfBusyPlaces => crowd.MostOnTheWay * 3 / 4;

    /// <summary>The system may keep fewer. Who comes when so many wait isn't heard, and tries again after a second.</summary>
    private const int MostWaiting = 4096;

    /// <summary>
    /// Each place has one of them, so a flood fills only its own, which few others share, and nobody can tell who. They are shorter, for whoever waits
    /// takes 4 KB of the kernel's memory; a school still has room in its line.
    /// </summary>
    private const int MostLines = 32, MostWaitingInEach = 1024;

    /// <summary>Of one line, while others wait. Looking through all takes nearly as long as letting somebody in.</summary>
    private const int MostInTurn = 8;

    /// <summary>
    /// In bytes. Whoever comes says how long a packet to him may be, and any honest line has room for more. With a few bytes in each, one address once
    /// had five times as much sent to it as the server counted.
    /// </summary>
    private const int ShortestPacket = 500;

    private static readonly TimeSpan Moment = TimeSpan.FromMilliseconds(1);

    private readonly Channel<Socket> letIn = Channel.CreateUnbounded<Socket>();
    private readonly SocketConnectionContextFactory connections = new(options, NullLogger.Instance);
    private readonly Dictionary<string, int> cameInSecond = [];
    private List<Socket> lines = [];
    private int coming, busyPlaces;
    private long second;
    private bool isThronged;
    private volatile bool isClosed;

    public EndPoint EndPoint => lines[0].LocalEndPoint!;

    public ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellationToken = default)
    {
        try
        {
            Open(endpoint);
        }
        catch (SocketException e) when (e.SocketErrorCode == SocketError.AddressAlreadyInUse)
        {
            throw new AddressInUseException(e.Message, e);
        }
        new Thread(LetIn) { IsBackground = true, Name = "Gate" }.Start();
        return new(this);
    }

    public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellationToken = default)
    {
        while (await letIn.Reader.WaitToReadAsync(cancellationToken))
        {
            if (!letIn.Reader.TryRead(out var socket)) continue;
            try
            {
                socket.NoDelay = true;
                return connections.Create(socket);
            }
            catch (Exception e) when (e is SocketException or OutOfMemoryException)
            {
                // He has gone, or there is no room for him. The next may have more luck.
                NoteArrival();
                socket.Dispose();
            }
        }
        return null;
    }

    /// <summary>Somebody has entered the crowd, and counts there.</summary>
    public void NoteArrival() => Interlocked.Decrement(ref coming);

    public ValueTask UnbindAsync(CancellationToken cancellationToken = default)
    {
        isClosed = true;
        lines.ForEach(line => line.Dispose());
        return default;
    }

    public async ValueTask DisposeAsync()
    {
        await UnbindAsync();
        connections.Dispose();
    }

    private bool AreMany(int most) => Volatile.Read(ref coming) + crowd.Leaving >= most;

    private void Open(EndPoint endpoint)
    {
        lines = [bind(endpoint)];
        bool isForStrangers = OperatingSystem.IsLinux() && endpoint is IPEndPoint { Address: var address } && !IPAddress.IsLoopback(address);
        try
        {
            // While none listens, there is room for more at the same port.
            while (isForStrangers && lines.Count < MostLines) lines.Add(bind(EndPoint));
        }
        catch (SocketException)
        {
            // Some systems only look like Linux. Or another server was faster, which the next step notices.
        }
        // Only one server gets beyond this, for nobody shares the port yet.
        lines[0].Listen(MostWaiting);
        try
        {
            if (lines.Count > 1) ListenByPlace();
        }
        catch (SocketException)
        {
            lines[1..].ForEach(line => line.Dispose());
            lines = lines[..1];
            lines[0].Listen(MostWaiting);
        }
    }

    private void ListenByPlace()
    {
        const int socketLevel = 1, sharesPort = 15;
        foreach (var line in lines)
        {
            line.SetRawSocketOption(socketLevel, sharesPort, BitConverter.GetBytes(1));
            line.Listen(MostWaitingInEach);
        }
        ChooseLines();
    }

    /// <summary>
    /// Anew in each second: whoever measures who has to wait could otherwise reckon the number, and aim a flood at somebody. And whoever isn't heard tries
    /// again in another line.
    /// </summary>
    private unsafe void ChooseLines()
    {
        const int socketLevel = 1, chooses = 51;
        // The kernel does this with the first packet of whoever comes, and gets the number of his line. Places are those of the crowd.
        ReadOnlySpan<ulong> steps =
        [
            0xfff00000_00000030, // Take its first byte.
            0x00000060_04000035, // If that is less than 0x60, it is IPv4: skip four.
            0xfff00008_00000020, // Take four bytes of the sender's network,
            0x00000000_00000007, // keep them,
            0xfff0000c_00000028, // take the other two,
            0x00000001_00000005, // and skip one.
            0xfff0000c_00000020, // Take the sender's IPv4 address.
            0x00000000_000000ac, // Mix it with what was kept.
            ((ulong)((uint)Random.Shared.Next() | 1) << 32) | 0x24, // Multiply it by what nobody knows, or a flood could choose whose line it fills,
            0x0000001b_00000074, // take the topmost bits, on which all others work,
            ((ulong)lines.Count << 32) | 0x94, // and divide that by their number: the remainder
            0x00000000_00000016, // is the answer.
        ];
        fixed (ulong* first = steps) lines[0].SetRawSocketOption(socketLevel, chooses, MemoryMarshal.AsBytes<nint>([steps.Length, (nint)first]));
    }

    private void LetIn()
    {
        while (!isClosed)
        {
            try
            {
                List<Socket> busy = [.. lines];
                if (busy.Count > 1) Socket.Select(busy, null, null, Timeout.Infinite);
                foreach (var line in busy)
                {
                    int count = 0;
                    do LetIn(line);
                    while (++count < MostInTurn && line.Poll(0, SelectMode.SelectRead));
                }
            }
            catch (Exception)
            {
                // It is closed, or for a moment there was no handle. Nobody could come in any more if this thread ended.
                Thread.Sleep(Moment);
            }
        }
        letIn.Writer.Complete();
    }

    private void LetIn(Socket line)
    {
        while (AreMany(crowd.MostOnTheWay) && !isClosed) Thread.Sleep(Moment);
        var socket = line.Accept();
        if (IsWelcome(Crowd.PlaceOf((socket.RemoteEndPoint as IPEndPoint)?.Address)) && TakesWholePackets(socket))
        {
            Interlocked.Increment(ref coming);
            letIn.Writer.TryWrite(socket);
        }
        // The other side hears of it at once, and the kernel keeps nothing of it.
        else socket.Close(0);
    }

    private static bool TakesWholePackets(Socket socket)
    {
        const int tcp = 6, longestSegment = 2;
        if (!OperatingSystem.IsLinux()) return true;
        Span<byte> length = stackalloc byte[sizeof(int)];
        try
        {
            return socket.GetRawSocketOption(tcp, longestSegment, length) < length.Length || BitConverter.ToInt32(length) >= ShortestPacket;
        }
        catch (SocketException)
        {
            // Some systems only look like Linux.
            return true;
        }
    }

    private bool IsWelcome(string place)
    {
        long now = (time ?? TimeProvider.System).GetUtcNow().ToUnixTimeSeconds();
        if (now != second)
        {
            (second, isThronged, busyPlaces) = (now, false, 0);
            cameInSecond.Clear();
            if (lines.Count > 1) ChooseLines();
        }
        isThronged |= AreMany(crowd.MostOnTheWay / 2);
        ref int ofPlace = ref CollectionsMarshal.GetValueRefOrAddDefault(cameInSecond, place, out _);
        if (++ofPlace == FewOfOnePlace) busyPlaces++;
        return !isThronged || ofPlace <= FewOfOnePlace
            || (ofPlace <= MostOfOnePlace / busyPlaces / busyPlaces && !AreMany(MostOfBusyPlaces));
    }
}
