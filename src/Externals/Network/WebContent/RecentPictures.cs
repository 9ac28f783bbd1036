using System.Security.Cryptography;
using Engine;

namespace Externals;

/// <summary>
/// Pictures that were read lately, known by their content. Lists show the same faces over and over: those are there at once,
/// and in memory once.
/// </summary>
internal static class RecentPictures
{
    private const long MostBytes = 64 << 20;

    /// <summary>Longer content is in no cache either, so it comes once; to recognise it would hold up the frame.</summary>
    private const int LongestContent = 1 << 20;

    /// <summary>What was used last stands last.</summary>
    private static readonly OrderedDictionary<string, Picture> Known = [];

    private static long bytes;

    public static Picture? Find(byte[] content)
    {
        if (content.Length > LongestContent) return null;
        string key = KeyOf(content);
        if (!Known.Remove(key, out var picture)) return null;
        Known.Add(key, picture);
        return picture;
    }

    public static void Add(byte[] content, Picture picture)
    {
        if (content.Length > LongestContent || !Known.TryAdd(KeyOf(content), picture)) return;
        bytes += SizeOf(picture);
        while (bytes > MostBytes)
        {
            // Somebody may still show it, so it is only let go.
            bytes -= SizeOf(Known.GetAt(0).Value);
            Known.RemoveAt(0);
        }
    }

    private static string KeyOf(byte[] content) => Convert.ToHexString(SHA256.HashData(content));

    public static long SizeOf(Picture picture) => picture.Image.Info.BytesSize64;
}
