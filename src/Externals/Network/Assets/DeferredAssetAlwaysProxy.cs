using Engine;

namespace Externals;

/// <summary>
/// Names a resource that shall not be in memory until somebody needs it: the pictures and sounds of every dice, the icons of
/// a long menu. Whoever loads it keeps it.
/// </summary>
/// <param name="Path">The resource's path; empty for none.</param>
/// <typeparam name="T">What lies there: a <see cref="Picture"/>, an <see cref="AudioClip"/>, a <see cref="Template{T}"/> …</typeparam>
public sealed record DeferredAssetAlwaysProxy<T>(string Path) where T : class
{
    public bool HasAnything => Path.Length > 0;

    public T? Load() => HasAnything ? Resources.Borrow<T>(Path) : null;
}
