using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using Engine;

namespace Externals;

/// <summary>An open bundle. It knows its assets from the start, so no name can lead to anything beside them.</summary>
internal sealed class AssetBundle
{
    /// <summary>Of an archive, and of each asset in it.</summary>
    public const int MostBytes = 30_000_000;

    /// <summary>Of a published archive. Each takes memory for as long as the bundle is open, and any server may publish some.</summary>
    private const int MostEntries = 1000, LongestName = 1000;

    /// <summary>How the content of each asset is read, by its path in lower case.</summary>
    private readonly Dictionary<string, Func<byte[]>> contents = [];

    /// <summary>Shared while anybody uses them.</summary>
    private readonly ConcurrentDictionary<(string, int), WeakReference<Picture>> loaded = [];

    private AssetBundle(string name) => Name = name;

    public string Name { get; }

    /// <summary>What the catalogue tells of an archive: the first 32 digits of its SHA-256, in lower case.</summary>
    public static string HashOf(byte[] content) => Convert.ToHexStringLower(SHA256.HashData(content).AsSpan(0, 16));

    /// <summary>Opens what was published.</summary>
    /// <exception cref="InvalidDataException">It is no zip archive, a damaged one, or one that is mostly names.</exception>
    public static AssetBundle OpenArchive(string name, byte[] content)
    {
        // What it says of their number may be wrong, and is compared only when all have been read.
        if (content.AsSpan().Count("PK\u0001\u0002"u8) > MostEntries) throw new InvalidDataException("It has too many entries.");
        var bundle = OpenArchive(name, new MemoryStream(content));
        if (bundle.contents.Keys.Any(static asset => asset.Length > LongestName)) throw new InvalidDataException("One of its names is too long.");
        return bundle;
    }

    /// <summary>Opens what lies on this machine: a folder, or the archive of one.</summary>
    public static AssetBundle OpenLocal(string name, string path)
    {
        if (!Directory.Exists(path)) return OpenArchive(name, File.OpenRead(path));
        var bundle = new AssetBundle(name);
        foreach (string file in Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories))
        {
            string asset = Path.GetRelativePath(path, file).Replace('\\', '/').ToLowerInvariant();
            bundle.contents[asset] = () => File.ReadAllBytes(file);
        }
        return bundle;
    }

    public bool Contains(string asset) => contents.ContainsKey(asset);

    /// <summary>Reads one of the assets on another thread, unless somebody still uses it; null when it is no picture.</summary>
    public Task<Picture?> Load(string asset, int longestSide)
    {
        if (loaded.TryGetValue((asset, longestSide), out var known) && known.TryGetTarget(out var picture)) return Task.FromResult<Picture?>(picture);
        return Worker.Begin(() =>
        {
            var made = contents[asset]().ToTexture2d(longestSide);
            if (made != null) loaded[(asset, longestSide)] = new WeakReference<Picture>(made);
            return made;
        });
    }

    private static AssetBundle OpenArchive(string name, Stream content)
    {
        var archive = new ZipArchive(content);
        var bundle = new AssetBundle(name);
        foreach (var entry in archive.Entries) bundle.contents[entry.FullName.ToLowerInvariant()] = () => Read(archive, entry);
        return bundle;
    }

    private static byte[] Read(ZipArchive archive, ZipArchiveEntry entry)
    {
        if (entry.Length > MostBytes) throw new InvalidDataException($"{entry.FullName} is too large.");
        var content = new byte[entry.Length];
        lock (archive)
        {
            using var stream = entry.Open();
            stream.ReadExactly(content);
        }
        return content;
    }
}
