using Engine;

namespace Externals;

/// <summary>Removes a one-shot effect when it has played.</summary>
public sealed class ParticleSystemAutoDestroy : ZuvoBehaviour
{
    protected override void OnStarted() => RunAfter(GetComponent<ParticleEmitter>()!.Duration, SceneObject.Destroy);
}
