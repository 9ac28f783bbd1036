using System.Collections.Concurrent;

namespace Externals;

/// <summary>Gives equal strings the same object to lock.</summary>
public static class UniqueLockObjectProviderForStringValue
{
    private static readonly ConcurrentDictionary<string, object> LockObjects = new(StringComparer.Ordinal);

    public static object Get(string value) => LockObjects.GetOrAdd(value, static _ => new object());
}
