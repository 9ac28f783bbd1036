using Engine;

namespace Externals;

/// <summary>Hands on to code what an animation says at a point of its course.</summary>
public sealed class AnimationEventListener : Component
{
    public event Action? OnAnimationEvent;

    /// <summary>Called by the animation.</summary>
    public void RegisterEvent() => OnAnimationEvent?.Invoke();
}
