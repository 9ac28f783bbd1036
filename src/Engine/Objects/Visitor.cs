namespace Engine;

/// <summary>
/// For whoever lives longer than a scene and must reach something in it: null once that is gone, and nothing of the scene stays in memory.
/// </summary>
public sealed class Visitor<T> where T : EngineObject
{
    private readonly WeakReference<T?> trace = new(null);

    public T? Present
    {
        get => trace.TryGetTarget(out var thing) ? thing.OrNull() : null;
        set => trace.SetTarget(value);
    }
}
