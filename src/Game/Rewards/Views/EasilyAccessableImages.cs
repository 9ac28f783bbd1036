using Engine;
using Externals;

namespace Game;

/// <summary>Two pictures that views of items need, whatever the collection.</summary>
public sealed class EasilyAccessableImages
{
    public Picture UnknownCollectableFromUnknownCollectionIcon { get; } = Things.Mystery.ToPicture();

    /// <summary>Marks what can be looked at more closely.</summary>
    public Picture MagnifyingGlass { get; } = Things.MagnifyingGlass.ToPicture();
}
