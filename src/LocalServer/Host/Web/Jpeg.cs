using System.Buffers.Binary;

namespace LocalServer;

/// <summary>The pictures that players upload.</summary>
internal static class Jpeg
{
    /// <summary>
    /// Reads width and height from the header; null for what is no whole JPEG, or begins with anything but the usual segments. The game encodes each
    /// picture anew before it sends it, so its own always have them.
    /// </summary>
    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> file)
    {
        if (file is not [0xFF, 0xD8, .. var rest, 0xFF, 0xD9]) return null;
        while (rest is [0xFF, var marker, _, _, _, _, _, _, _, ..])
        {
            // Baseline, extended or progressive: its length, the precision, then height and width.
            if (marker is 0xC0 or 0xC1 or 0xC2)
                return (BinaryPrimitives.ReadUInt16BigEndian(rest[7..]), BinaryPrimitives.ReadUInt16BigEndian(rest[5..]));
            // Tables, notes of programs, and comments.
            if (marker is not (0xC4 or 0xDB or 0xDD or (>= 0xE0 and <= 0xEF) or 0xFE)) return null;
            rest = rest[Math.Min(rest.Length, 2 + BinaryPrimitives.ReadUInt16BigEndian(rest[2..]))..];
        }
        return null;
    }
}
