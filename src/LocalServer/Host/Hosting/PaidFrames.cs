using System.Buffers;
using System.Buffers.Binary;
using System.Diagnostics;
using Microsoft.AspNetCore.Http.Features;

namespace LocalServer;

/// <summary>
/// What comes on one line, in frames of which each is paid for: of some the library says nothing to those above it, as of pings, or of new keys
/// beneath the encryption, and answering millions of them would hold up everybody.
/// </summary>
/// <param name="lengthOf">Of a frame, head and all; null while too little of its head is known.</param>
internal sealed class PaidFrames(Stream line, Func<ReadOnlySpan<byte>, long?> lengthOf, Func<int, ValueTask<bool>> pay) : Stream
{
    /// <summary>Each payment may have to wait, and a message is paid for besides. With more, whoever comes would wait long for one of many.</summary>
    private const int PaidAtOnce = 10;

    private const int LongestHead = 10;

    internal const int HeadOfHello = 9;

    /// <summary>
    /// In bytes. However little a read brings, it costs as much as a message, and a message may come byte by byte: somebody at one address once kept
    /// everybody waiting for seconds. So after the first few, what comes in small pieces gathers for a moment before it is read.
    /// </summary>
    private const int SmallRead = 1024, SmallReadsAtOnce = 200;

    private static readonly long BetweenSmallReads = Stopwatch.Frequency / 10;

    private readonly byte[] head = new byte[LongestHead];
    private long toSkip;
    private int known, unpaid;

    /// <summary>By then he has had the time for all his small reads.</summary>
    private long rested;

    /// <summary>Such long ones cost nothing here, because what they carry is paid for.</summary>
    public int FreeFrom { get; init; } = int.MaxValue;

    /// <summary>Before so many bytes go the other way.</summary>
    public Func<int, ValueTask> Tell { get; init; } = static _ => ValueTask.CompletedTask;

    public override bool CanRead => true;

    public override bool CanWrite => true;

    public override bool CanSeek => false;

    public override long Length => throw new NotSupportedException();

    public override long Position
    {
        get => throw new NotSupportedException();
        set => throw new NotSupportedException();
    }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellation = default)
    {
        long now = Stopwatch.GetTimestamp(), early = rested - now - (SmallReadsAtOnce * BetweenSmallReads);
        if (early > 0 && buffer.Length > 0) await Task.Delay(Stopwatch.GetElapsedTime(0, early), cancellation);
        int count = await line.ReadAsync(buffer, cancellation);
        if (count > 0 && count < Math.Min(buffer.Length, SmallRead)) rested = Math.Max(rested, now) + BetweenSmallReads;
        unpaid += SumOfFrames(buffer.Span[..count]);
        for (; unpaid >= PaidAtOnce; unpaid -= PaidAtOnce)
        {
            if (!await pay(PaidAtOnce)) throw new IOException("He sends too much.");
        }
        return count;
    }

    public override async ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellation = default)
    {
        await Tell(buffer.Length);
        await line.WriteAsync(buffer, cancellation);
    }

    public override Task FlushAsync(CancellationToken cancellation) => line.FlushAsync(cancellation);

    public override void Flush() => throw new NotSupportedException();

    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        if (disposing) line.Dispose();
        base.Dispose(disposing);
    }

    /// <summary>Of a WebSocket: a byte, the length in one byte or after it in two or eight, a mask, and so many bytes.</summary>
    internal static long? LengthOfMessage(ReadOnlySpan<byte> head)
    {
        const int mask = 4;
        return (head.Length < 2 ? 0 : head[1] & 0x7F) switch
        {
            126 when head.Length >= 4 => 4 + mask + BinaryPrimitives.ReadUInt16BigEndian(head[2..]),
            127 when head.Length >= 10 => 10 + mask + BinaryPrimitives.ReadInt64BigEndian(head[2..]),
            < 126 and var length when head.Length >= 2 => 2 + mask + length,
            _ => null,
        };
    }

    /// <summary>Of an encrypted line: its kind, a version in two bytes, the length in two, and so many bytes.</summary>
    internal static long? LengthOfRecord(ReadOnlySpan<byte> head) => head.Length < 5 ? null : 5 + BinaryPrimitives.ReadUInt16BigEndian(head[3..]);

    /// <summary>
    /// Whether an encrypted line begins with a hello that its first record holds, as any honest one. Over several it may be 130 KB long, all kept until
    /// it ends. After the record's head come the message's kind and its length in three bytes.
    /// </summary>
    internal static bool IsShortHello(ReadOnlySequence<byte> bytes)
    {
        const int handshake = 22, hello = 1;
        if (bytes.Length < HeadOfHello) return false;
        Span<byte> head = stackalloc byte[HeadOfHello];
        bytes.Slice(0, HeadOfHello).CopyTo(head);
        int message = BinaryPrimitives.ReadInt32BigEndian(head[5..]);
        return head[0] == handshake && message >> 24 == hello && HeadOfHello + (message & 0xFFFFFF) <= LengthOfRecord(head);
    }

    private int SumOfFrames(ReadOnlySpan<byte> bytes)
    {
        int sum = 0;
        while (bytes.Length > 0)
        {
            if (toSkip > 0)
            {
                int skipped = (int)Math.Min(toSkip, bytes.Length);
                toSkip -= skipped;
                bytes = bytes[skipped..];
                continue;
            }
            head[known++] = bytes[0];
            bytes = bytes[1..];
            if (lengthOf(head.AsSpan(0, known)) is not { } length) continue;
            if (length < FreeFrom) sum++;
            toSkip = length - known;
            known = 0;
        }
        return sum;
    }

    /// <summary>Makes the server's sockets of such lines.</summary>
    internal sealed class Upgrade(IHttpUpgradeFeature usual, Func<int, ValueTask<bool>> pay, Func<int, ValueTask> tell) : IHttpUpgradeFeature
    {
        public bool IsUpgradableRequest => usual.IsUpgradableRequest;

        public async Task<Stream> UpgradeAsync() => new PaidFrames(await usual.UpgradeAsync(), LengthOfMessage, pay) { Tell = tell };
    }
}
