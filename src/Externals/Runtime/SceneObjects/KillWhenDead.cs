using Engine;

namespace Externals;

/// <summary>Removes its object when it has nothing more to show. It looks once a second, each at a moment of its own.</summary>
public abstract class KillWhenOver : Component
{
    private const float CheckInterval = 1;

    protected abstract bool IsOver(ParticleEmitter? system);

    protected override void OnEnabled() => StartRoutine(Watch());

    private IEnumerator<Wait> Watch()
    {
        yield return Wait.Frame;
        yield return Wait.Seconds(SharedRandom.Value * CheckInterval);
        while (!IsOver(GetComponent<ParticleEmitter>())) yield return Wait.Seconds(CheckInterval);
        SceneObject.Destroy();
    }
}

/// <summary>When its particles and all its sounds have ended. What has neither stays.</summary>
public sealed class KillWhenDead : KillWhenOver
{
    protected override bool IsOver(ParticleEmitter? system)
    {
        var sounds = SceneObject.GetComponentsInChildren<AudioSource>();
        return (system is not null || sounds.Any()) && system?.IsAlive() != true && !sounds.Any(static sound => sound.IsPlaying);
    }
}

/// <summary>When no particle is seen, even if more would come.</summary>
public sealed class KillWhenParticleCountIsZero : KillWhenOver
{
    protected override bool IsOver(ParticleEmitter? system) => system is not null && (!system.IsAlive() || system.Particles.IsEmpty);
}
