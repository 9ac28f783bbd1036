using Engine;

namespace Externals;

/// <summary>
/// A part of a screen that can be shown and hidden; how it moves is its own affair. Who asks for the state it is in already
/// gets no answer, not even <c>onDone</c>, unless he insists with <c>force</c>. Only <see cref="FadeInOut"/> answers when it
/// is told to hide while hidden.
/// </summary>
public abstract class FadeInOutBase : Component
{
    protected const float UsualSeconds = 0.25f;

    /// <param name="duration">Seconds; 0 for at once.</param>
    /// <param name="onDone">Called when it is shown. A hiding that comes in between drops it.</param>
    /// <param name="force">Runs the motion even when it is shown already.</param>
    public abstract void FadeIn(float duration = UsualSeconds, Action? onDone = null, bool force = false);

    /// <inheritdoc cref="FadeIn"/>
    public abstract void FadeOut(float duration = UsualSeconds, Action? onDone = null, bool force = false);
}
