using Engine;

namespace Externals;

/// <summary>Begins the looping motion beside it anywhere in its course, so that copies of a thing don't move in step.</summary>
public sealed class ShuffleAnimator : Component
{
    protected override void OnStarted()
    {
        if (GetComponent<Animator>() is { } animator && animator.Current() is { } state) animator.Play(state.Name, SharedRandom.Value);
    }
}
