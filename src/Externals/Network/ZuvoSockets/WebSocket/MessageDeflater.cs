using System.IO.Compression;

namespace Zuvo.NetworkRpc;

/// <summary>Compresses our messages, each with what the earlier ones taught it unless the server doesn't want that.</summary>
internal sealed class MessageDeflater(DeflateTerms terms) : IDisposable
{
    private const int FlushMarkBytes = 4;
    private static readonly ZLibCompressionOptions Level6 = new() { CompressionLevel = 6 };

    private readonly MemoryStream compressed = new();
    private DeflateStream? deflate;

    /// <summary>The answer is valid until the next message.</summary>
    public ReadOnlyMemory<byte> Deflate(ReadOnlySpan<byte> message)
    {
        compressed.SetLength(0);
        deflate ??= new DeflateStream(compressed, Level6, leaveOpen: true);
        deflate.Write(message);
        deflate.Flush();
        // Every flush ends with the same mark, which doesn't travel.
        var result = compressed.GetBuffer().AsMemory(0, (int)compressed.Length - FlushMarkBytes);
        if (terms.ClientForgets) Dispose();
        return result;
    }

    public void Dispose()
    {
        deflate?.Dispose();
        deflate = null;
    }
}
