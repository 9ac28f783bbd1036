using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Something that can be destroyed while others still hold it. From then on it counts as absent.</summary>
public abstract class EngineObject
{
    public bool IsDestroyed { get; private protected set; }

    public abstract void Destroy();
}

public static class EngineObjectExtensions
{
    /// <summary>The test to use instead of "not null": false for what is null and for what was destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };

    /// <summary>The object itself, or null when it was destroyed: <c>panel.OrNull()?.Hide()</c>.</summary>
    public static T? OrNull<T>(this T? thing) where T : EngineObject => thing is { IsDestroyed: false } ? thing : null;
}
