using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Game;

/// <summary>The last pictures of boards that were fetched, by the name of their look.</summary>
public sealed class TextureCache
{
    private const int Most = 5;

    private readonly Dictionary<string, Picture> textures = [];
    private readonly Queue<string> orderedKeys = new();

    public bool TryGetTexture(string key, [NotNullWhen(true)] out Picture? texture) => textures.TryGetValue(key, out texture);

    /// <summary>The first picture of a name stays.</summary>
    public void CacheTexture(string key, Picture texture)
    {
        if (!textures.TryAdd(key, texture)) return;
        orderedKeys.Enqueue(key);
        if (textures.Count > Most) textures.Remove(orderedKeys.Dequeue());
    }
}
