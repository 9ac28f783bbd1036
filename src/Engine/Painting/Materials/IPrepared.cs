namespace Engine;

/// <summary>Something that takes long to make. It is made once, on other threads, and nobody waits for it.</summary>
public interface IPrepared
{
    bool IsReady { get; }

    /// <summary>Begins the work, unless it has begun.</summary>
    Task Prepare();
}
