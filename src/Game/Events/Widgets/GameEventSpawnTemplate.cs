using System.Numerics;
using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>Builds something under its object if an event of this kind runs; on other days that costs nothing.</summary>
public sealed class GameEventSpawnTemplate : Component
{
    [Inject] private readonly GameEventsManager gameEventsManager = null!;
    [Inject] private readonly Container instantiator = null!;

    public required GameEventId ForEvent { get; init; }

    public required Template Template { get; init; }

    public bool FillParentAfterSpawning { get; init; }

    public SceneObject? SpawnedSceneObject { get; private set; }

    public void SpawnTemplate()
    {
        SpawnedSceneObject = instantiator.CreateTree(Template, Transform);
        var place = SpawnedSceneObject.Transform;
        (place.LocalPosition, place.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        if (FillParentAfterSpawning) (place as RectTransform)?.FillParent();
        SpawnedSceneObject.Active = true;
    }

    protected override void OnCreated()
    {
        if (gameEventsManager.IsEventActive(ForEvent)) SpawnTemplate();
    }
}
