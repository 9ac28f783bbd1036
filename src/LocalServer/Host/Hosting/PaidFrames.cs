using Microsoft.AspNetCore.Http.Features;

namespace LocalServer;

/// <summary>
/// What comes on one WebSocket. Each frame is paid for: of pings, and of the pieces of a message, the library says nothing, and answering
/// millions of them would hold up everybody.
/// </summary>
internal sealed class PaidFrames(Stream line, Func<int, ValueTask<bool>> pay) : Stream
{
    /// <summary>Each payment may have to wait, and a message is paid for besides.</summary>
    private const int PaidAtOnce = 10;

    private const int MaskBytes = 4;

    private long length, toSkip;
    private int lengthBytes, unpaid;
    private bool isInHead;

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
        int count = await line.ReadAsync(buffer, cancellation);
        unpaid += CountFrames(buffer.Span[..count]);
        if (unpaid < PaidAtOnce) return count;
        if (!await pay(unpaid)) throw new IOException("He sends too much.");
        unpaid = 0;
        return count;
    }

    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellation = default) =>
        line.WriteAsync(buffer, cancellation);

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

    /// <summary>A frame is a byte, its length in one byte or after it in two or eight, a mask, and so many bytes.</summary>
    private int CountFrames(ReadOnlySpan<byte> bytes)
    {
        int frames = 0;
        while (bytes.Length > 0)
        {
            if (toSkip > 0)
            {
                int skipped = (int)Math.Min(toSkip, bytes.Length);
                toSkip -= skipped;
                bytes = bytes[skipped..];
                continue;
            }
            byte next = bytes[0];
            bytes = bytes[1..];
            if (lengthBytes > 0)
            {
                length = (length << 8) | next;
                lengthBytes--;
            }
            else if (isInHead)
            {
                length = next & 0x7F;
                lengthBytes = length switch { 126 => 2, 127 => 8, _ => 0 };
                if (lengthBytes > 0) length = 0;
            }
            else
            {
                frames++;
                isInHead = true;
                continue;
            }
            if (lengthBytes > 0) continue;
            toSkip = length + MaskBytes;
            isInHead = false;
        }
        return frames;
    }

    /// <summary>Makes the server's sockets of such lines.</summary>
    internal sealed class Upgrade(IHttpUpgradeFeature usual, Func<int, ValueTask<bool>> pay) : IHttpUpgradeFeature
    {
        public bool IsUpgradableRequest => usual.IsUpgradableRequest;

        public async Task<Stream> UpgradeAsync() => new PaidFrames(await usual.UpgradeAsync(), pay);
    }
}
