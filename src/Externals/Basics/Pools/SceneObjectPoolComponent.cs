using Engine;

namespace Externals;

/// <summary>A pool that lives with a scene, for the template at a path.</summary>
public sealed class SceneObjectPoolComponent : ZuvoBehaviour
{
    [Inject] private Container instantiator = null!;

    public required string ResPath { get; init; }

    /// <summary>Null until the component has started.</summary>
    public SceneObjectPool? Pool { get; private set; }

    protected override void OnStarted() =>
        Pool = new SceneObjectPool(new InstantiationFromTemplateInResources(ResPath, instantiator));

    protected override void OnDestroyed() => Pool?.CleanupAll();
}
