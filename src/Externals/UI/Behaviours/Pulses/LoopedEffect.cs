using Engine;

namespace Externals;

/// <summary>
/// A motion that repeats for as long as its object is active. Switched off, it leaves the object as it found it.
/// </summary>
public abstract class LoopedEffect : Component
{
    private Sequence? sequence;

    /// <summary>The times and values are read again at each switching on; otherwise only once.</summary>
    protected virtual bool IsComposedAnew => false;

    /// <summary>Fills in one lap.</summary>
    protected abstract void Compose(Sequence lap);

    protected override void OnEnabled()
    {
        if (IsComposedAnew) End();
        if (sequence is null)
        {
            sequence = Tweens.Sequence().For(this).Loop();
            Compose(sequence);
        }
        sequence.IsPaused = false;
    }

    protected override void OnDisabled()
    {
        sequence?.Rewind();
        sequence?.IsPaused = true;
    }

    protected override void OnDestroyed() => End();

    private void End()
    {
        sequence?.Kill();
        sequence = null;
    }
}
