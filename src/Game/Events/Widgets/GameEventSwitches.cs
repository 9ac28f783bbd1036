using DataMainServer.GameEvents;
using Engine;

namespace Game;

/// <summary>Its object is there if an event of this kind runs when the screen starts.</summary>
public class GameEventEnableSceneObject : Component
{
    [Inject] private readonly GameEventsManager gameEventsManager = null!;

    public required GameEventId ForEvent { get; init; }

    protected virtual bool IsShownDuringEvent => true;

    protected override void OnStarted() => Decide();

    protected void Decide() => SceneObject.Active = gameEventsManager.IsEventActive(ForEvent) == IsShownDuringEvent;
}

/// <summary>Its object is there unless an event of this kind runs when the screen starts.</summary>
public sealed class GameEventDisableSceneObject : GameEventEnableSceneObject
{
    protected override bool IsShownDuringEvent => false;
}

/// <summary>Its object also goes when the event ends. Switched off, it looks no more: the next event waits for the next screen.</summary>
public sealed class GameEventEnableSceneObjectUpdate : GameEventEnableSceneObject
{
    protected override void OnUpdated() => Decide();
}

/// <summary>Shows the objects whose events run when the screen starts; or one for ordinary days.</summary>
public sealed class GameEventSelectVariant : Component
{
    [Inject] private readonly GameEventsManager gameEventsManager = null!;

    public required IReadOnlyList<(GameEventId GameEvent, SceneObject Instance)> EventsToInstances { get; init; }

    public SceneObject? DefaultInstance { get; init; }

    protected override void OnStarted()
    {
        foreach (var (gameEvent, instance) in EventsToInstances) instance.Active = gameEventsManager.IsEventActive(gameEvent);
        DefaultInstance?.Active = !EventsToInstances.Any(static variant => variant.Instance.Active);
    }
}
