using Engine;

namespace Externals;

/// <summary>A place that flights can be forced to, or from: a pot, a door. It shows no sum, and is nobody's counter.</summary>
public abstract class NoDisplayEarningTarget : ZuvoBehaviour, IEarningTarget
{
    private AudioUnit? onHitSound;

    EarningKind? IEarningTarget.EarningKind => null;

    public bool Paused { get; set; }

    public long VisibleCurrency { get; set; }

    public abstract Transform AnimationTarget { get; }

    public abstract Transform? ScaleTarget { get; }

    public void SetAudioToPlayOnHit(AudioUnit? sound) => onHitSound = sound;

    public virtual void OnParticleHit(bool accepted, bool playSounds)
    {
        if (playSounds) onHitSound?.Play();
    }
}

/// <summary>Its own object is aimed at, and pulses.</summary>
public sealed class BasicNoDisplayEarningTarget : NoDisplayEarningTarget
{
    public override Transform AnimationTarget => Transform;

    public override Transform ScaleTarget => Transform;
}
