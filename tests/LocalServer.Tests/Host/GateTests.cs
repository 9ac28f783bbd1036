/*
 * Drives a Gate over real loopback sockets and checks whom it accepts, whom it closes and who has
 * to wait. Come connects clients from a chosen address, HasEnded tells whether one has been
 * closed, and AcceptAsync hands out those let in. Where a flood is tested, a Crowd sets the
 * bounds, and clients from one address compete with a few from others. HeldTime stops the gate at
 * its clock, so that a test can look into the listening sockets meanwhile. The last two tests ask
 * Crowd alone, without a socket.
 */
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;

namespace LocalServer.Tests;

public sealed class GateTests
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    /// <summary>Lines that only came and went, from eight addresses, once took all file handles within seconds, and that ended the server.</summary>
    [Fact]
    public async Task While_many_are_on_their_way_few_of_a_place_are_let_in_and_nobody_beyond_the_bound()
    {
        Assert.SkipWhen(OperatingSystem.IsMacOS(), "It has one address for itself.");
        var crowd = new Crowd(mostOfOnePlace: 100, mostInAll: 400);
        await using var gate = new Gate(crowd, SocketTransportOptions.CreateDefaultBoundListenSocket, new(), new SteppedTime());
        await gate.BindAsync(new IPEndPoint(IPAddress.Loopback, 0));
        List<Socket> others = [.. Enumerable.Range(1, 10).SelectMany(i => Come(gate, $"127.0.1.{i}", 10))], flood = Come(gate, "127.0.0.1", 150);
        // Of 150 from one address 101 are closed and 49 stay. With the hundred before and the 51
        // single ones after them that makes 200, as many as the loop below accepts.
        Assert.True(SpinWait.SpinUntil(() => flood.Count(HasEnded) == 101, Patience));
        others.AddRange(Enumerable.Range(1, 51).SelectMany(i => Come(gate, $"127.0.2.{i}", 1)));
        List<ConnectionContext> letIn = [];
        for (int i = 0; i < 200; i++) letIn.Add((await gate.AcceptAsync().AsTask().WaitAsync(Patience))!);
        Assert.DoesNotContain(others, HasEnded);

        others.AddRange(Come(gate, "127.0.0.2", 1));
        // 200 are on their way, so this call must stay open although a client has connected. The
        // delay gives a wrong acceptance time to show; NoteArrival then makes room for one, and
        // the same task ends.
        var next = gate.AcceptAsync().AsTask();
        await Task.Delay(100);
        Assert.False(next.IsCompleted);
        gate.NoteArrival();
        letIn.Add((await next.WaitAsync(Patience))!);
        foreach (var connection in letIn) await connection.DisposeAsync();
        flood.Concat(others).ToList().ForEach(socket => socket.Dispose());
    }

    /// <summary>Who came meanwhile wasn't heard, and tried again after seconds.</summary>
    [Fact]
    public async Task One_busy_place_never_stops_the_line_for_all()
    {
        Assert.SkipWhen(OperatingSystem.IsMacOS(), "It has one address for itself.");
        await using var gate = new Gate(new Crowd(100, 400), SocketTransportOptions.CreateDefaultBoundListenSocket, new(), new SteppedTime());
        await gate.BindAsync(new IPEndPoint(IPAddress.Loopback, 0));
        var flood = Come(gate, "127.0.0.1", 250);
        // Here 150 of 250 stay, and the one from elsewhere makes 151. Each accepted connection is
        // disposed before the next is asked for, and the loop ends only if the lone client is
        // reached as well.
        Assert.True(SpinWait.SpinUntil(() => flood.Count(HasEnded) == 100, Patience));
        var other = Come(gate, "127.0.0.2", 1);
        for (int i = 0; i < 151; i++) await using (await gate.AcceptAsync().AsTask().WaitAsync(Patience)) { }
        flood.Concat(other).ToList().ForEach(socket => socket.Dispose());
    }

    /// <summary>Three machines once filled the kernel's only line, and everybody else came in after seconds.</summary>
    [Theory]
    [InlineData("0.0.0.0")]
    [InlineData("::")]
    public async Task Nobody_stands_in_line_behind_another_place(string address)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Elsewhere there is one line for all.");
        Assert.SkipUnless(address != "::" || Socket.OSSupportsIPv6, "It has IPv4 only.");
        await using var gate = new Gate(new Crowd(10, 20), SocketTransportOptions.CreateDefaultBoundListenSocket, new(), new SteppedTime());
        await gate.BindAsync(new IPEndPoint(IPAddress.Parse(address), 0));
        List<Socket> sockets = [.. Enumerable.Range(0, 10).SelectMany(i => Come(gate, $"127.0.{i}.1", 10))];
        // One or the other shares a busy line by chance.
        sockets.AddRange(Enumerable.Range(1, 12).SelectMany(i => Come(gate, $"127.1.0.{i}", 1)));
        List<string> letIn = [];
        // In a single line, served in order of arrival, the first 90 would all be from the hundred
        // that connected first, and no 127.1 address could be among them. NoteArrival in each
        // round keeps the bound of 20 out of the way.
        for (int i = 0; i < 90; i++)
        {
            await using var connection = (await gate.AcceptAsync().AsTask().WaitAsync(Patience))!;
            letIn.Add(Crowd.PlaceOf(((IPEndPoint)connection.RemoteEndPoint!).Address));
            gate.NoteArrival();
        }
        Assert.Contains(letIn, static place => place.StartsWith("127.1.", StringComparison.Ordinal));
        sockets.ForEach(socket => socket.Dispose());
    }

    /// <summary>Whoever measured for long enough who shares a line with his flood could once reckon everybody's.</summary>
    [Fact]
    public async Task Nobody_stands_in_the_same_line_in_each_second()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Elsewhere there is one line for all.");
        List<Socket> lines = [];
        using var time = new HeldTime();
        await using var gate = new Gate(new Crowd(100, 400), bind: endPoint =>
        {
            lines.Add(SocketTransportOptions.CreateDefaultBoundListenSocket(endPoint));
            return lines[^1];
        }, new(), time);
        await gate.BindAsync(new IPEndPoint(IPAddress.Any, 0));
        List<string> chosen = [];
        for (int second = 1; second <= 2; second++)
        {
            // The gate is busy with the first one, and the others stand in line.
            var sockets = Come(gate, "127.0.0.1", 1);
            // The gate has now taken the first client and is held in GetUtcNow. Without this wait
            // it could accept some of the next eight before the poll sees them.
            time.Asked.Wait(Patience, TestContext.Current.CancellationToken);
            sockets.AddRange(Enumerable.Range(1, 8).SelectMany(i => Come(gate, $"127.1.0.{i}", 1)));
            // A listening socket is readable while a connection waits in it, so this gives the
            // indices of the lines in use, such as "0 3" for the first and the fourth.
            chosen.Add(string.Join(' ', lines.Select(static (line, i) => line.Poll(0, SelectMode.SelectRead) ? i : -1).Where(static i => i >= 0)));
            time.Answers.Release(sockets.Count);
            for (int i = 0; i < sockets.Count; i++) await using (await gate.AcceptAsync().AsTask().WaitAsync(Patience)) { }
            // One signal was taken above, so this takes the other eight of nine. Left over, they
            // would let the next round go on before its first client is held.
            for (int i = 1; i < sockets.Count; i++) time.Asked.Wait(Patience, TestContext.Current.CancellationToken);
            time.Second++;
            sockets.ForEach(socket => socket.Dispose());
        }
        Assert.NotEqual(chosen[0], chosen[1]);
    }

    [Fact]
    public async Task Two_servers_never_share_a_port_however_soon_one_follows_the_other()
    {
        for (int i = 0; i < 50; i++)
        {
            using var any = SocketTransportOptions.CreateDefaultBoundListenSocket(new IPEndPoint(IPAddress.Any, 0));
            var endPoint = any.LocalEndPoint!;
            any.Dispose();
            var gates = Enumerable.Range(0, 4).Select(_ => new Gate(new Crowd(100, 400), SocketTransportOptions.CreateDefaultBoundListenSocket, new())).ToList();
            var begun = await Task.WhenAll(gates.Select(gate => Task.Run(async () =>
            {
                try
                {
                    await gate.BindAsync(endPoint);
                    return true;
                }
                catch (AddressInUseException)
                {
                    return false;
                }
            })));
            // The port may be lost to somebody else meanwhile, so zero passes; two would mean a
            // shared one.
            Assert.InRange(begun.Count(has => has), 0, 1);
            foreach (var gate in gates) await gate.DisposeAsync();
            if (begun.Contains(true)) Assert.Null(await gates[Array.IndexOf(begun, true)].AcceptAsync().AsTask().WaitAsync(Patience));
        }
    }

    /// <summary>The server once sent ninety bytes for each eight of a page, as often as anybody liked.</summary>
    [Fact]
    public async Task Who_wants_a_packet_for_every_few_bytes_is_not_let_in()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Elsewhere nobody can tell.");
        await using var gate = new Gate(new Crowd(100, 400), SocketTransportOptions.CreateDefaultBoundListenSocket, new());
        await gate.BindAsync(new IPEndPoint(IPAddress.Loopback, 0));
        foreach (int bytes in (int[])[100, 536])
        {
            using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            // A client announces its largest segment when it connects, so this must come before
            // Connect. With 100 the gate closes the connection, with 536 it hands it out and
            // leaves it open.
            socket.SetRawSocketOption(6, 2, BitConverter.GetBytes(bytes));
            socket.Connect(gate.EndPoint);
            if (bytes < 500) Assert.True(SpinWait.SpinUntil(() => HasEnded(socket), Patience));
            else await using (await gate.AcceptAsync().AsTask().WaitAsync(Patience)) Assert.False(HasEnded(socket));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_had_to_go_is_on_his_way_until_he_is_cleared_away_unless_he_has_asked_for_something(bool speaks)
    {
        var crowd = new Crowd(mostOfOnePlace: 40, mostInAll: 1000);
        List<Crowd.Guest> guests = [];
        int gone = 0;
        for (int i = 0; i < 100; i++)
        {
            guests.Add(crowd.Enter("place", () => gone++));
            if (speaks) guests[^1].Speak();
        }
        // 100 less the 40 allowed makes 60 who must go. They count as Leaving until they are
        // disposed, but hardly at all if each has spoken.
        Assert.InRange(gone, 60, 70);
        Assert.InRange(crowd.Leaving, speaks ? 0 : gone, speaks ? 2 : gone);
        guests.ForEach(guest => guest.Dispose());
        Assert.Equal(0, crowd.Leaving);
    }

    [Theory]
    [InlineData(400)]
    [InlineData(1024)]
    [InlineData(20_000)]
    public void A_full_house_leaves_file_handles_for_everything_else(int handles)
    {
        const int OfServerAlone = 200;
        // As many are here as may be on their way, and as many again.
        int taken = 3 * Crowd.For(new ServerOptions(), handles).MostOnTheWay;
        // For 400 handles the upper end is 100, so MostOnTheWay has to lie between 17 and 33.
        Assert.InRange(taken, 50, handles - OfServerAlone - 100);
        Assert.Throws<StartFailure>(() => Crowd.For(new ServerOptions(), OfServerAlone));
    }

    /// <summary>
    /// The kernel completes a handshake by itself, so a connected socket has not yet been let in by
    /// the gate. One that was refused stays in the list and counts as ended. The caller disposes
    /// them all.
    /// </summary>
    private static List<Socket> Come(Gate gate, string from, int count) => [.. Enumerable.Range(0, count).Select(_ =>
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Parse(from), 0));
        try
        {
            socket.Connect(IPAddress.Loopback, ((IPEndPoint)gate.EndPoint).Port);
        }
        catch (SocketException)
        {
            // It was refused so soon.
        }
        return socket;
    })];

    /// <summary>
    /// Poll finds a closed connection readable, but one with waiting data too, so this holds only
    /// while nothing is sent to the clients.
    /// </summary>
    private static bool HasEnded(Socket socket) => !socket.Connected || socket.Poll(0, SelectMode.SelectRead);

    private sealed class HeldTime : TimeProvider, IDisposable
    {
        public SemaphoreSlim Asked { get; } = new(0);
        public SemaphoreSlim Answers { get; } = new(0);
        public int Second { get; set; } = 1;

        public override DateTimeOffset GetUtcNow()
        {
            // Blocks the asking thread until a permit is released, and reads Second only then, so
            // a change made during the wait counts.
            Asked.Release();
            Answers.Wait();
            return DateTimeOffset.FromUnixTimeSeconds(Second);
        }

        public void Dispose()
        {
            Asked.Dispose();
            Answers.Dispose();
        }
    }
}
