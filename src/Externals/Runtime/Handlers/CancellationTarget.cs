using Engine;

namespace Externals;

/// <summary>Ties the life of a subscription to an object: once that is destroyed, the subscription counts as cancelled.</summary>
public sealed class CancellationTarget
{
    private CancellationTarget(EngineObject? cancellationObject) => CancellationObject = cancellationObject;

    public EngineObject? CancellationObject { get; }

    public bool CancellationObjectSet => CancellationObject is not null;

    public bool IsCancelled => CancellationObject switch
    {
        null => false,
        Component component => component.IsDestroyed(),
        var other => other.IsDestroyed,
    };

    public bool IsValid => !IsCancelled;

    /// <summary>False only for a target that is bound to a live component.</summary>
    public bool IsCancelledOrEmpty => (CancellationObject as Component).IsDestroyed();

    public static CancellationTarget Create(EngineObject cancellationObject) => new(cancellationObject);

    public static CancellationTarget CreateEmpty() => new(null);
}
