using Engine;

namespace Externals;

/// <summary>
/// What the animators of the family share: each knows whether it is shown, and turns round where it is when told otherwise.
/// </summary>
public abstract class ShowHideAnimator : FadeInOutBase
{
    private bool isSetUp, isFadingIn;

    /// <summary>Starts hidden.</summary>
    public bool DisableByDefault { get; set; } = true;

    public sealed override void FadeIn(float duration = UsualSeconds, Action? onDone = null, bool force = false)
    {
        SetUpOnce();
        if (isFadingIn && !force) return;
        isFadingIn = true;
        // Also before an instant change: a motion left running would undo it.
        Tweens.Kill(this);
        SceneObject.Active = true;
        Show(duration, onDone ?? Nothing);
    }

    public sealed override void FadeOut(float duration = UsualSeconds, Action? onDone = null, bool force = false)
    {
        SetUpOnce();
        if (!isFadingIn && !force) return;
        isFadingIn = false;
        Tweens.Kill(this);
        Hide(duration, onDone ?? Nothing);
    }

    protected override void OnCreated() => SetUpOnce();

    /// <summary>Before the first motion: reads where the object was placed and, if it starts hidden, hides it.</summary>
    protected abstract void SetUp();

    /// <summary>Starts the motion that shows the object; its tweens are named after this component.</summary>
    protected abstract void Show(float duration, Action onDone);

    /// <inheritdoc cref="Show"/>
    protected abstract void Hide(float duration, Action onDone);

    private static void Nothing() { }

    private void SetUpOnce()
    {
        if (isSetUp) return;
        isSetUp = true;
        isFadingIn = !DisableByDefault;
        Rect.Hub ??= At.Center;
        SetUp();
    }
}
