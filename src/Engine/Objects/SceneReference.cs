namespace Engine;

/// <summary>For a service that outlives a scene and must reach something in it: a weak reference, whose target is null once the scene has gone.</summary>
public sealed class SceneReference<T> where T : EngineObject
{
    private readonly WeakReference<T?> reference = new(null);

    public T? Target
    {
        get => reference.TryGetTarget(out var thing) ? thing.OrNull() : null;
        set => reference.SetTarget(value);
    }
}
