using System.Diagnostics;
using System.Net.WebSockets;

namespace LocalServer.Tests;

public sealed class SocketWireTests
{
    /// <summary>A real line holds megabytes by itself before anybody notices, so this one has no room at all.</summary>
    [Fact]
    public async Task A_client_that_never_reads_is_dropped_once_too_much_waits_for_it()
    {
        using var server = new TestServer();
        var (loop, socket) = (new ServerLoop(), new DeafClient());
        loop.Start(server.Running);
        using var purses = new Purses(server.Options);
        using var guest = Crowd.For(server.Options).Enter("here", () => { });
        var wire = new SocketWire(socket, purses, guest);
        var serving = wire.Serve(loop, Addresses.MainPath);

        wire.Send(new byte[1_000_000]);
        Assert.False(socket.IsDropped);
        for (int i = 0; i < 20; i++) wire.Send(new byte[1_000_000]);
        await serving;
        Assert.True(socket.IsDropped);
        loop.Stop();
    }

    /// <summary>Hundreds of accounts that came and went once kept each move waiting for a second.</summary>
    [Fact]
    public async Task No_move_waits_for_those_who_leave_the_menu()
    {
        using var server = new TestServer();
        var loop = new ServerLoop();
        loop.Start(server.Running);
        using var purses = new Purses(server.Options);
        var crowd = Crowd.For(server.Options);
        var leaving = Enumerable.Range(0, 50).Select(i => (Socket: new DeafClient(), Guest: crowd.Enter($"place {i}", () => { }))).ToList();
        var serving = leaving.ConvertAll(one => new SocketWire(one.Socket, purses, one.Guest).Serve(loop, Addresses.MainPath));
        while (leaving.Exists(one => one.Guest.Connection is null)) await Task.Delay(1);

        using var pause = new ManualResetEventSlim();
        var paused = loop.Do("here", Standing.Stranger, _ => pause.Wait(TimeSpan.FromMinutes(1)));
        leaving.ForEach(one => one.Socket.Abort());
        // Until they stand in line.
        do await Task.Delay(200);
        while (ThreadPool.PendingWorkItemCount > 0);
        var gone = loop.Do("a player's", Standing.Playing, _ => leaving.Count(one => !one.Guest.Connection!.IsOpen));
        pause.Set();
        Assert.InRange(await gone, 0, 5);
        await Task.WhenAll([paused, .. serving]);
        Assert.All(leaving, one => Assert.False(one.Guest.Connection!.IsOpen));
        loop.Stop();
    }

    /// <summary>With thousands of messages waiting the server once didn't end for minutes after Ctrl+C.</summary>
    [Fact]
    public void A_stop_waits_for_no_flood()
    {
        using var server = new TestServer();
        var loop = new ServerLoop();
        loop.Start(server.Running);
        var waiting = Enumerable.Range(0, 500).Select(i => loop.Do($"place {i}", Standing.Known, _ =>
        {
            Thread.Sleep(50);
            return 0;
        })).ToList();
        long began = Stopwatch.GetTimestamp();
        loop.Stop();
        Assert.InRange(Stopwatch.GetElapsedTime(began).TotalSeconds, 0, 10);
        Assert.All(waiting, static work => Assert.True(work.IsCompleted));
        Assert.Contains(waiting, static work => work.IsCompletedSuccessfully);
        Assert.Contains(waiting, static work => work.IsCanceled);
    }

    /// <summary>The pieces of a message too, wherever a read ends.</summary>
    [Fact]
    public async Task Every_frame_is_paid_for()
    {
        int[] lengths = [0, 5, 125, 126, 300, 65_535, 65_536, 70_000, 0, 0, 1];
        using var line = new MemoryStream();
        const int Rounds = 10;
        foreach (int length in Enumerable.Repeat(lengths, Rounds).SelectMany(all => all))
        {
            byte[] size = length < 126 ? [(byte)(0x80 | length)]
                : length < 65_536 ? [0xFE, (byte)(length >> 8), (byte)length]
                : [0xFF, 0, 0, 0, 0, (byte)(length >> 24), (byte)(length >> 16), (byte)(length >> 8), (byte)length];
            line.Write([0x82, .. size, 1, 2, 3, 4, .. Enumerable.Repeat((byte)0xFF, length)]);
        }
        foreach (int most in (int[])[1, 7, 4096])
        {
            int paid = 0;
            line.Position = 0;
            var frames = new PaidFrames(line, PaidFrames.LengthOfMessage, count => ValueTask.FromResult((paid += count) > 0));
            while (await frames.ReadAsync(new byte[most]) > 0)
            {
                // On to the end.
            }
            // The last few are not worth a payment.
            Assert.InRange((lengths.Length * Rounds) - paid, 0, 9);
        }
    }

    /// <summary>Who sent a clip once held its megabyte while he waited to pay for each record, and hundreds filled the memory.</summary>
    [Fact]
    public async Task Of_an_encrypted_line_only_records_without_words_are_paid_for()
    {
        using var line = new MemoryStream();
        for (int i = 0; i < 100; i++)
        {
            foreach (int length in (int[])[22, 320, 16_400]) line.Write([23, 3, 3, (byte)(length >> 8), (byte)length, .. new byte[length]]);
        }
        line.Position = 0;
        int paid = 0;
        var records = new PaidFrames(line, PaidFrames.LengthOfRecord, count => ValueTask.FromResult((paid += count) > 0)) { FreeFrom = WebDoor.ShortRecord };
        await records.CopyToAsync(Stream.Null, TestContext.Current.CancellationToken);
        Assert.Equal(200, paid);
    }

    /// <summary>Nine hundred accounts of one address once sent their messages so, and everybody waited for seconds.</summary>
    [Theory]
    [InlineData(1, 200, 230)]
    [InlineData(2000, 1000, int.MaxValue)]
    public async Task What_comes_byte_by_byte_gathers_before_it_is_read(int bytesInPacket, int fewest, int most)
    {
        using var line = new Dribble(bytesInPacket);
        var frames = new PaidFrames(line, PaidFrames.LengthOfMessage, _ => ValueTask.FromResult(true));
        byte[] buffer = new byte[4096];
        int reads = 0;
        for (long began = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(began).TotalSeconds < 1;)
            if (await frames.ReadAsync(buffer) > 0) reads++;
        Assert.InRange(reads, fewest, most);
    }

    /// <summary>Friends' messages once stood behind the clips that others fetched at his address, and so did the match that was found for him.</summary>
    [Fact]
    public async Task What_somebody_is_told_waits_for_nothing_that_others_fetch_at_his_address()
    {
        using var server = new TestServer();
        var (loop, socket) = (new ServerLoop(), new Client());
        loop.Start(server.Running);
        using var purses = new Purses(server.Options);
        var crowd = Crowd.For(server.Options);
        var others = Enumerable.Range(0, 60).Select(_ => crowd.Enter("here", () => { })).ToList();
        var fetching = others.ConvertAll(other => purses.MaySend(other, 1_000_000).AsTask());
        Assert.Contains(fetching, static one => !one.IsCompleted);

        using var guest = crowd.Enter("here", () => { });
        var wire = new SocketWire(socket, purses, guest);
        var serving = wire.Serve(loop, Addresses.MainPath);
        for (int i = 0; i < 100; i++) wire.Send(new byte[6000]);
        wire.Close();
        Assert.Same(socket.Closed, await Task.WhenAny(socket.Closed, Task.Delay(TimeSpan.FromSeconds(5))));
        Assert.Equal(100 * 6000, socket.ToldBytes);
        socket.Abort();
        others.ForEach(other => other.Dispose());
        await Task.WhenAll([serving, .. fetching]);
        loop.Stop();
    }

    /// <summary>
    /// Nine hundred accounts of one address once had their pings answered with so much that the server's line was full, and everybody waited.
    /// </summary>
    [Fact]
    public async Task What_a_place_is_told_is_bounded_and_who_is_told_little_waits_for_nobody()
    {
        using var server = new TestServer();
        using var purses = new Purses(server.Options);
        var crowd = Crowd.For(server.Options);
        var guests = Enumerable.Range(0, 300).Select(_ => crowd.Enter("here", () => { })).ToList();
        long told = 0, began = Stopwatch.GetTimestamp();
        var asking = guests.ConvertAll(async guest =>
        {
            guest.Expected = ($"{guests.IndexOf(guest)}", false);
            while (Stopwatch.GetElapsedTime(began).TotalSeconds < 2)
            {
                await purses.Tell(guest, 127);
                Interlocked.Add(ref told, 127);
            }
        });
        await Task.Delay(1000, TestContext.Current.CancellationToken);
        using var player = crowd.Enter("here", () => { });
        player.Expected = ("player", false);
        long asked = Stopwatch.GetTimestamp();
        for (int i = 0; i < 10; i++) await purses.Tell(player, 200);
        var waited = Stopwatch.GetElapsedTime(asked);
        await Task.WhenAll(asking);
        Assert.InRange(told, 1_000_000, 3_500_000);
        Assert.InRange(waited.TotalSeconds, 0, 1);
        guests.ForEach(guest => guest.Dispose());
    }

    /// <summary>Behind a few hundred pages of a chat a ping once came so late that whoever sat quietly in the menu was cut off.</summary>
    [Fact]
    public async Task Who_is_told_little_waits_for_no_long_pages_and_the_longest_still_leaves()
    {
        using var server = new TestServer();
        using var purses = new Purses(server.Options);
        var crowd = Crowd.For(server.Options);
        var guests = Enumerable.Range(0, 100).Select(_ => crowd.Enter("here", () => { })).ToList();
        var pages = guests.ConvertAll(guest =>
        {
            guest.Expected = ($"{guests.IndexOf(guest)}", false);
            return purses.Tell(guest, 2_000_000).AsTask();
        });
        using var quiet = crowd.Enter("here", () => { });
        quiet.Expected = ("quiet", false);
        await purses.Tell(quiet, 127).AsTask().WaitAsync(TimeSpan.FromSeconds(10), TestContext.Current.CancellationToken);
        await pages[0];
        guests.ForEach(guest => guest.Dispose());
        foreach (var page in pages.Skip(1)) await Assert.ThrowsAnyAsync<OperationCanceledException>(() => page);
    }

    private sealed class Dribble(int bytesInPacket) : MemoryStream
    {
        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellation = default) => new(bytesInPacket);
    }

    private sealed class Client : SilentClient
    {
        private readonly TaskCompletionSource closed = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public int ToldBytes { get; private set; }

        public Task Closed => closed.Task;

        public override Task CloseOutputAsync(WebSocketCloseStatus status, string? words, CancellationToken cancellation)
        {
            closed.TrySetResult();
            return closed.Task;
        }

        public override Task SendAsync(ArraySegment<byte> frame, WebSocketMessageType type, bool isWhole, CancellationToken cancellation)
        {
            ToldBytes += frame.Count;
            return Task.CompletedTask;
        }
    }

    private sealed class DeafClient : SilentClient
    {
        public override Task CloseOutputAsync(WebSocketCloseStatus status, string? words, CancellationToken cancellation) => End;

        public override Task SendAsync(ArraySegment<byte> frame, WebSocketMessageType type, bool isWhole, CancellationToken cancellation) => End;
    }

    private abstract class SilentClient : WebSocket
    {
        private readonly TaskCompletionSource<WebSocketReceiveResult> end = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public bool IsDropped => end.Task.IsCompleted;

        protected Task End => end.Task;

        public override WebSocketState State => IsDropped ? WebSocketState.Aborted : WebSocketState.Open;

        public override WebSocketCloseStatus? CloseStatus => null;

        public override string? CloseStatusDescription => null;

        public override string? SubProtocol => null;

        public override void Abort() => end.TrySetException(new WebSocketException());

        public override void Dispose() => Abort();

        public override Task CloseAsync(WebSocketCloseStatus status, string? words, CancellationToken cancellation) => end.Task;

        public override Task<WebSocketReceiveResult> ReceiveAsync(ArraySegment<byte> buffer, CancellationToken cancellation) => end.Task;
    }
}
