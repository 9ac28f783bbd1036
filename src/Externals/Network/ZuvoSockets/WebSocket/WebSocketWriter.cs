/*
 * Builds each frame in one array and hands it to the stream in one write, after compressing longer
 * binary messages if that was agreed on. Calls must not overlap and must keep the messages' order,
 * because the deflater carries its state from one to the next. Masking works on the copy in the
 * frame, so the caller's payload stays unchanged.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Zuvo.NetworkRpc;

/// <summary>Puts messages into masked frames, one each.</summary>
internal sealed class WebSocketWriter(Stream stream, DeflateTerms? terms) : IDisposable
{
    private const int ShortestCompressed = 256;
    /// <summary>
    /// Two bytes, up to eight more for the length, and four for the mask.
    /// </summary>
    private const int LongestHeader = 14;

    private readonly MessageDeflater? deflater = terms is null ? null : new MessageDeflater(terms);

    public async Task Write(Opcode opcode, ReadOnlyMemory<byte> payload, CancellationToken cancellation)
    {
        var isCompressed = deflater is not null && opcode == Opcode.Binary && payload.Length >= ShortestCompressed;
        if (isCompressed) payload = deflater!.Deflate(payload.Span);
        await stream.WriteAsync(Frame(opcode, isCompressed, payload.Span), cancellation);
    }

    public void Dispose() => deflater?.Dispose();

    private static ReadOnlyMemory<byte> Frame(Opcode opcode, bool isCompressed, ReadOnlySpan<byte> payload)
    {
        const byte final = 0x80, compressed = 0x40, masked = 0x80;
        var frame = new byte[LongestHeader + payload.Length];
        frame[0] = (byte)(final | (isCompressed ? compressed : 0) | (byte)opcode);
        int header;
        // Picks the shortest form that holds the length: 300 is written as 126, 0x01, 0x2C, which
        // makes a header of 4 bytes before the mask.
        switch (payload.Length)
        {
            case < 126:
                frame[1] = (byte)(masked | payload.Length);
                header = 2;
                break;
            case <= ushort.MaxValue:
                frame[1] = masked | 126;
                BinaryPrimitives.WriteUInt16BigEndian(frame.AsSpan(2), (ushort)payload.Length);
                header = 4;
                break;
            default:
                frame[1] = masked | 127;
                BinaryPrimitives.WriteInt64BigEndian(frame.AsSpan(2), payload.Length);
                header = 10;
                break;
        }
        var mask = frame.AsSpan(header, 4);
        RandomNumberGenerator.Fill(mask);
        var body = frame.AsSpan(header + 4, payload.Length);
        // The four mask bytes repeat over the payload; the server applies the same XOR to get it
        // back.
        for (var i = 0; i < body.Length; i++) body[i] = (byte)(payload[i] ^ mask[i & 3]);
        // Cuts off the room that a shorter header left: 5 payload bytes use 11 of 19.
        return frame.AsMemory(0, header + 4 + payload.Length);
    }
}
