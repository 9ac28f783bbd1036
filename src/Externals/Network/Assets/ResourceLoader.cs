using Engine;

namespace Externals;

/// <summary>Resources known by keys of one's own, each bound to a file name, loaded once and kept until released.</summary>
/// <param name="pathToResources">Put before each file name as it is, so it ends with a "/".</param>
public sealed class ResourceLoader<TKey, TResource>(string pathToResources)
    where TKey : notnull
    where TResource : class
{
    private readonly Dictionary<TKey, TResource> cache = [];
    private readonly OrderedDictionary<TKey, string> filenames = [];

    public void Bind(TKey key, string filename) => filenames.Add(key, filename);

    /// <summary>What was loaded stays.</summary>
    public void Unbind(TKey key) => filenames.Remove(key);

    public void Rebind(TKey key, string filename)
    {
        Unbind(key);
        Bind(key, filename);
    }

    public bool IsBound(TKey key) => filenames.ContainsKey(key);

    /// <exception cref="FileNotFoundException">Nothing is bound to the key, or nothing lies there.</exception>
    public TResource Get(TKey key)
    {
        if (cache.TryGetValue(key, out var known)) return known;
        if (!filenames.TryGetValue(key, out string? filename)) EngineLog.Error($"No binding for key '{key}' found.");
        string path = filename == null ? "" : pathToResources + filename;
        if (path.Length > 0 && Resources.Borrow<TResource>(path) is { } resource) return cache[key] = resource;
        string failure = $"Failed to load resource with key '{key}' of type '{typeof(TResource)}' at path '{path}'.";
        EngineLog.Error(failure);
        throw new FileNotFoundException(failure);
    }

    public TResource[] GetAll()
    {
        PreloadAll();
        return [.. cache.Values];
    }

    public void Preload(TKey key) => Get(key);

    public void PreloadAll()
    {
        foreach (var key in filenames.Keys) Get(key);
    }

    public bool Release(TKey key) => cache.Remove(key);

    public void ReleaseAll() => cache.Clear();
}
