/*
 * Turns each compressed message back into its bytes with one DeflateStream that lives on between
 * calls, because later messages may refer to the content of earlier ones. That stream pulls its
 * input from the nested CompressedInput, which Inflate refills before it reads. Messages must
 * therefore come in the order of their arrival, one at a time.
 */
using System.Buffers;
using System.IO.Compression;

namespace Zuvo.NetworkRpc;

/// <summary>Decompresses the server's messages, which lean on one another: none may be left out, and none be damaged.</summary>
internal sealed class MessageInflater(int longestMessage) : IDisposable
{
    private readonly CompressedInput input = new();
    private DeflateStream? inflate;

    public byte[] Inflate(ReadOnlyMemory<byte> compressed)
    {
        input.Start(compressed);
        inflate ??= new DeflateStream(input, CompressionMode.Decompress, leaveOpen: true);
        var message = new ArrayBufferWriter<byte>();
        try
        {
            // A read of 0 means that this message is used up, not that the connection ended. At
            // least 256 bytes are asked for, so the span is never empty and 0 keeps that one
            // meaning.
            while (inflate.Read(message.GetSpan(Math.Max(compressed.Length, 256))) is > 0 and var count)
            {
                message.Advance(count);
                // Checked after each read, so a small message that swells enormously is stopped
                // early instead of filling the memory.
                if (message.WrittenCount > longestMessage)
                    throw new WebSocketProtocolException("A message is too long.", WebSocketCloseCode.MessageTooBig);
            }
        }
        catch (InvalidDataException)
        {
            throw new WebSocketProtocolException("A message can't be decompressed.");
        }
        // The server may end its compressed stream with any message; the next one then starts a new stream.
        if (!input.IsUsedUp) Dispose();
        return message.WrittenSpan.ToArray();
    }

    public void Dispose()
    {
        inflate?.Dispose();
        inflate = null;
    }

    /// <summary>A message, followed by the flush mark that doesn't travel.</summary>
    private sealed class CompressedInput : Stream
    {
        private static readonly byte[] FlushMark = [0x00, 0x00, 0xFF, 0xFF];

        private ReadOnlyMemory<byte> message;
        private ReadOnlyMemory<byte> mark;

        /// <summary>
        /// The mark is handed out only after the message, so an unread mark shows that the
        /// decompressor stopped before it, at the end of its stream.
        /// </summary>
        public bool IsUsedUp => mark.IsEmpty;

        public override bool CanRead => true;
        public override bool CanSeek => false;
        public override bool CanWrite => false;
        public override long Length => throw new NotSupportedException();
        public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }

        public void Start(ReadOnlyMemory<byte> next) => (message, mark) = (next, FlushMark);

        public override int Read(Span<byte> buffer)
        {
            // A reference, so that the slicing below moves the field itself forward. One read
            // never covers both sources: with a large buffer, a message of 10 bytes gives reads of
            // 10, 4 and 0.
            ref var source = ref message.IsEmpty ? ref mark : ref message;
            var count = Math.Min(buffer.Length, source.Length);
            source.Span[..count].CopyTo(buffer);
            source = source[count..];
            return count;
        }

        public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

        public override void Flush() { }
        public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
        public override void SetLength(long value) => throw new NotSupportedException();
        public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    }
}
