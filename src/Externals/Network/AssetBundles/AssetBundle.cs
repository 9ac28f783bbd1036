using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using Engine;

namespace Externals;

/// <summary>An open bundle. It knows its assets from the start, so no name can lead to anything beside them.</summary>
internal sealed class AssetBundle
{
    /// <summary>How the content of each asset is read, by its path in lower case.</summary>
    private readonly Dictionary<string, Func<byte[]>> contents = [];

    /// <summary>Shared while anybody uses them.</summary>
    private readonly ConcurrentDictionary<string, WeakReference<Picture>> loaded = [];

    private AssetBundle(string name) => Name = name;

    public string Name { get; }

    /// <summary>What the catalogue tells of an archive: the first 32 digits of its SHA-256, in lower case.</summary>
    public static string HashOf(byte[] content) => Convert.ToHexStringLower(SHA256.HashData(content).AsSpan(0, 16));

    /// <exception cref="InvalidDataException">It is no zip archive, or a damaged one.</exception>
    public static AssetBundle OpenArchive(string name, Stream content)
    {
        var archive = new ZipArchive(content);
        var bundle = new AssetBundle(name);
        foreach (var entry in archive.Entries) bundle.contents[entry.FullName.ToLowerInvariant()] = () => Read(archive, entry);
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
    public Task<Picture?> Load(string asset)
    {
        if (loaded.TryGetValue(asset, out var known) && known.TryGetTarget(out var picture)) return Task.FromResult<Picture?>(picture);
        return Task.Run(() =>
        {
            var made = contents[asset]().ToTexture2d();
            if (made != null) loaded[asset] = new WeakReference<Picture>(made);
            return made;
        });
    }

    private static byte[] Read(ZipArchive archive, ZipArchiveEntry entry)
    {
        if (entry.Length > WebContentLoader.DefaultMaxBytes) throw new InvalidDataException($"{entry.FullName} is too large.");
        var content = new byte[entry.Length];
        lock (archive)
        {
            using var stream = entry.Open();
            stream.ReadExactly(content);
        }
        return content;
    }
}
