using System.Buffers.Binary;

namespace LocalServer;

/// <summary>What players send as a picture. The game makes each anew before it sends it.</summary>
internal static class Jpeg
{
    /// <summary>
    /// As the header of its frame says; null for what is no whole JPEG. Readers pass over fill bytes, stray ones and parts without a length:
    /// no photo of the game has any, and whoever reads them otherwise would see another picture.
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
