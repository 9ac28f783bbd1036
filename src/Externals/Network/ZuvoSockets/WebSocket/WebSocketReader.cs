/*
 * Turns the stream's bytes into whole messages and control frames, one for each Read. Control
 * frames are returned at once; fragments gather in a buffer until the final one, when
 * FinishMessage decompresses or copies them. The half-read message stays in fields between calls,
 * so a ping between two fragments does no harm. Reads must not overlap, and after a failed one the
 * place in the stream is lost, so the reader can't go on.
 */
using System.Buffers;
using System.Buffers.Binary;

namespace Zuvo.NetworkRpc;

/// <summary>
/// Reads frames and puts fragments together again. What it takes in memory grows with what arrived, never with what was announced.
/// </summary>
internal sealed class WebSocketReader(Stream stream, DeflateTerms? terms) : IDisposable
{
    /// <summary>The longest that the server sends, a page of a full conversation, has a quarter of it.</summary>
    public const int LongestMessage = 2 * 1024 * 1024;

    /// <summary>
    /// Lengths of 126 and 127 announce a longer length field, so this limit also keeps control
    /// frames from having one.
    /// </summary>
    private const int LongestControlPayload = 125;
    private const int ReadAtOnce = 16 * 1024;

    private readonly MessageInflater? inflater = terms is null ? null : new MessageInflater(LongestMessage);
    /// <summary>
    /// Reused for each frame; eight bytes hold the longest length field.
    /// </summary>
    private readonly byte[] header = new byte[8];
    private ArrayBufferWriter<byte> message = new();
    private Opcode? messageKind;
    private bool isCompressed;

    /// <summary>Called while a long message arrives: on a slow line that may take longer than a pong is waited for.</summary>
    public Action? PartArrived { get; init; }

    /// <summary>The next whole message, or the next control frame.</summary>
    public async Task<(Opcode Kind, byte[] Data)> Read(CancellationToken cancellation)
    {
        while (true)
        {
            var frame = await ReadHeader(cancellation);
            if (frame.Opcode >= Opcode.Close)
            {
                // At most 125 bytes, as ReadHeader has checked.
                var payload = new byte[frame.Length];
                await stream.ReadExactlyAsync(payload, cancellation);
                return (frame.Opcode, payload);
            }

            // Only a message's first frame tells its kind and whether it is compressed;
            // continuations keep both.
            if (frame.Opcode != Opcode.Continuation) (messageKind, isCompressed) = (frame.Opcode, frame.IsCompressed);
            await ReadFragment((int)frame.Length, cancellation);
            if (frame.IsFinal) return FinishMessage();
        }
    }

    public void Dispose() => inflater?.Dispose();

    private async Task<Header> ReadHeader(CancellationToken cancellation)
    {
        await stream.ReadExactlyAsync(header.AsMemory(0, 2), cancellation);
        // For example, 0xC2 is a final, compressed frame with the opcode Binary.
        var frame = new Header(
            Opcode: (Opcode)(header[0] & 0x0F),
            IsFinal: (header[0] & 0x80) != 0,
            IsCompressed: (header[0] & 0x40) != 0,
            Length: header[1] & 0x7FuL);
        // Refuses reserved bits and masked frames, as a server doesn't mask. The length is still
        // the 7-bit one here.
        if ((header[0] & 0x30) != 0 || (header[1] & 0x80) != 0 || !IsInPlace(frame))
            throw new WebSocketProtocolException("A frame breaks the rules of the protocol.");

        if (frame.Length == 126)
        {
            // Overwrites the two bytes read before, which the frame has already taken over. The
            // bytes 0x01 0x00 give a length of 256.
            await stream.ReadExactlyAsync(header.AsMemory(0, 2), cancellation);
            frame = frame with { Length = BinaryPrimitives.ReadUInt16BigEndian(header) };
        }
        else if (frame.Length == 127)
        {
            await stream.ReadExactlyAsync(header, cancellation);
            frame = frame with { Length = BinaryPrimitives.ReadUInt64BigEndian(header) };
        }
        // Counts all fragments together: after 2,000,000 bytes, the next may have 97,152. Compared
        // unsigned and before any payload is read, so a huge announced length can't turn negative
        // in the later cast to int.
        if (frame.Opcode < Opcode.Close && frame.Length > (ulong)(LongestMessage - message.WrittenCount))
            throw new WebSocketProtocolException("A message is too long.", WebSocketCloseCode.MessageTooBig);
        return frame;
    }

    /// <summary>
    /// A continuation needs a message that has begun, and a new message may not begin inside
    /// another. The compression bit is valid only on a first frame, and only if compression was
    /// agreed on.
    /// </summary>
    private bool IsInPlace(Header frame) => frame.Opcode switch
    {
        Opcode.Continuation => messageKind is not null && !frame.IsCompressed,
        Opcode.Text or Opcode.Binary => messageKind is null && (!frame.IsCompressed || inflater is not null),
        Opcode.Close or Opcode.Ping or Opcode.Pong => frame is { IsFinal: true, IsCompressed: false, Length: <= LongestControlPayload },
        _ => false,
    };

    private async Task ReadFragment(int length, CancellationToken cancellation)
    {
        while (length > 0)
        {
            // The buffer may offer more than was asked for; the cut on the next line keeps the
            // read from taking bytes of the following frame.
            var part = message.GetMemory(Math.Min(length, ReadAtOnce));
            part = part[..Math.Min(length, part.Length)];
            await stream.ReadExactlyAsync(part, cancellation);
            message.Advance(part.Length);
            length -= part.Length;
            if (length > 0) PartArrived?.Invoke();
        }
    }

    private (Opcode Kind, byte[] Data) FinishMessage()
    {
        // Both ways give a new array, because the buffer is used again for the next message.
        var data = isCompressed ? inflater!.Inflate(message.WrittenMemory) : message.WrittenSpan.ToArray();
        var kind = messageKind!.Value;
        messageKind = null;
        // A buffer that grew for a long message is given up, so that it doesn't hold its memory
        // for the connection's lifetime.
        if (message.Capacity > ReadAtOnce) message = new ArrayBufferWriter<byte>();
        else message.ResetWrittenCount();
        return (kind, data);
    }

    private readonly record struct Header(Opcode Opcode, bool IsFinal, bool IsCompressed, ulong Length);
}
