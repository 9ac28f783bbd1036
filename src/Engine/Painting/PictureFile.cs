using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// Of a PNG, JPEG or WebP file what makes the picture, and how the camera was held. The decoder gets nothing else: notes and colour profiles aren't
/// shown, and those of a small file can unpack to gigabytes.
/// </summary>
internal static class PictureFile
{
    /// <summary>A JPEG may paint itself again and again, each time in a few bytes. Programs write about ten of these scans.</summary>
    private const int MostScans = 50;

    /// <exception cref="InvalidDataException">It is none of the three, or has too many scans.</exception>
    public static ReadOnlySpan<byte> PartsOf(ReadOnlySpan<byte> file)
    {
        var parts = new List<byte>(file.Length);
        if (file is [0x89, (byte)'P', (byte)'N', (byte)'G', _, _, _, _, ..]) TakePng(file, parts);
        else if (file is [0xFF, 0xD8, 0xFF, ..]) TakeJpeg(file, parts);
        else if (file is [(byte)'R', (byte)'I', (byte)'F', (byte)'F', _, _, _, _, (byte)'W', (byte)'E', (byte)'B', (byte)'P', ..]) TakeWebP(file, parts);
        else throw new InvalidDataException("it is neither PNG nor JPEG nor WebP");
        return CollectionsMarshal.AsSpan(parts);
    }

    private static void TakePng(ReadOnlySpan<byte> file, List<byte> parts)
    {
        parts.AddRange(file[..8]);
        for (var rest = file[8..]; rest.Length >= 8;)
        {
            var part = rest[..(int)Math.Min(rest.Length, 12L + BinaryPrimitives.ReadUInt32BigEndian(rest))];
            if (Encoding.Latin1.GetString(part[4..8]) is "IHDR" or "PLTE" or "tRNS" or "IDAT" or "IEND") parts.AddRange(part);
            rest = rest[part.Length..];
        }
    }

    private static void TakeWebP(ReadOnlySpan<byte> file, List<byte> parts)
    {
        uint size = BinaryPrimitives.ReadUInt32LittleEndian(file[4..]);
        file = file[..(int)Math.Clamp(8L + size, 12, file.Length)];
        parts.AddRange(file[..12]);
        for (var rest = file[12..]; rest.Length >= 8;)
        {
            long length = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            var part = rest[..(int)Math.Min(rest.Length, 8 + length + (length % 2))];
            if (Encoding.Latin1.GetString(part[..4]) is "VP8 " or "VP8L" or "VP8X" or "ALPH" or "ANIM" or "ANMF" or "EXIF") parts.AddRange(part);
            rest = rest[part.Length..];
        }
        BinaryPrimitives.WriteUInt32LittleEndian(CollectionsMarshal.AsSpan(parts)[4..], size - (uint)(file.Length - parts.Count));
    }

    private static void TakeJpeg(ReadOnlySpan<byte> file, List<byte> parts)
    {
        const byte end = 0xD9, scan = 0xDA, firstNote = 0xE0, exif = 0xE1, colors = 0xEE;
        parts.AddRange(file[..2]);
        var rest = file[2..];
        for (bool isPainted = false; ;)
        {
            int next = NextMark(rest);
            // What a scan paints stands behind it.
            if (isPainted) parts.AddRange(rest[..next]);
            rest = rest[next..];
            if (rest is not [_, var mark and not end, _, _, ..]) break;
            isPainted |= mark == scan;
            var part = rest[..Math.Clamp(2 + BinaryPrimitives.ReadUInt16BigEndian(rest[2..]), 4, rest.Length)];
            if (mark is <= firstNote or colors || (mark == exif && part[4..].StartsWith("Exif\0"u8))) parts.AddRange(part);
            rest = rest[part.Length..];
        }
        parts.AddRange(rest[..Math.Min(rest.Length, 2)]);
        // Also where none should be: from a damaged part decoders go on as they like.
        if (CollectionsMarshal.AsSpan(parts).Count((ReadOnlySpan<byte>)[0xFF, scan]) > MostScans)
            throw new InvalidDataException("it has too many scans");
    }

    /// <summary>Zeros, restarts and fill bytes belong to what a scan paints.</summary>
    private static int NextMark(ReadOnlySpan<byte> bytes)
    {
        for (int i = 0; i + 1 < bytes.Length; i++)
            if (bytes[i] == 0xFF && bytes[i + 1] is not (<= 0x01 or (>= 0xD0 and <= 0xD7) or 0xFF)) return i;
        return bytes.Length;
    }
}
