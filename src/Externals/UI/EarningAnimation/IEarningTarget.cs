using Engine;

namespace Externals;

/// <summary>What a flight aims at, or leaves from: as a rule a counter.</summary>
public interface IEarningTarget
{
    EarningKind? EarningKind { get; }

    /// <summary>Keeps showing its sum while the real one changes.</summary>
    bool Paused { get; set; }

    long VisibleCurrency { get; set; }

    Transform AnimationTarget { get; }

    /// <summary>Pulses or shakes when it is hit.</summary>
    Transform? ScaleTarget { get; }

    void OnAnimationStart(bool playSounds) { }

    void OnTargetScaled(bool playSounds) { }

    void OnFirstParticleHit(bool playSounds) { }

    /// <param name="accepted">False for what bounces off a full counter.</param>
    /// <param name="playSounds">False in a silent flight.</param>
    void OnParticleHit(bool accepted, bool playSounds) { }

    void OnParticleSpawned(bool playSounds) { }

    void OnLastParticleHit(bool playSounds) { }
}
