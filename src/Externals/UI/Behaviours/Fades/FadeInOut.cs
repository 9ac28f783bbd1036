using Engine;

namespace Externals;

/// <summary>
/// Shows and hides an object by the <see cref="GroupAlpha"/> that stands beside it. Hiding what is hidden calls back at once;
/// showing what is shown never does.
/// </summary>
public sealed class FadeInOut : FadeInOutBase
{
    private bool isFadingIn;
    private GroupAlpha? fade;

    /// <summary>Starts hidden.</summary>
    public bool DisableByDefault { get; set; } = true;

    /// <summary>Switches the object off while it is hidden; otherwise only its alpha changes.</summary>
    public bool AllowDisablingSceneObject { get; set; } = true;

    public override void FadeIn(float duration = UsualSeconds, Action? onDone = null, bool force = false)
    {
        LazyInit();
        if (isFadingIn && !force) return;
        if (!fade.Exists()) return;
        isFadingIn = true;
        if (AllowDisablingSceneObject) SceneObject.Active = true;
        Tweens.Kill(fade);
        fade.FadeTo(1, duration).OnComplete(() => onDone?.Invoke());
    }

    public override void FadeOut(float duration = UsualSeconds, Action? onDone = null, bool force = false)
    {
        LazyInit();
        if (!isFadingIn && !force)
        {
            onDone?.Invoke();
            return;
        }
        if (!fade.Exists()) return;
        isFadingIn = false;
        Tweens.Kill(fade);
        fade.FadeTo(0, duration).OnComplete(() =>
        {
            if (AllowDisablingSceneObject) SceneObject.Active = false;
            onDone?.Invoke();
        });
    }

    protected override void OnCreated() => LazyInit();

    /// <summary>An object that starts switched off is first met here by a fade, not by its creation.</summary>
    private void LazyInit()
    {
        if (fade.Exists()) return;
        fade = GetComponent<GroupAlpha>();
        if (fade is null)
        {
            LogUtil.LogError($"{nameof(FadeInOut)} of {Name} found no {nameof(GroupAlpha)}. "
                + "Most likely FadeIn or FadeOut was called after the object had been destroyed.");
            return;
        }
        isFadingIn = !DisableByDefault;
        if (!DisableByDefault) return;
        fade.Alpha = 0;
        if (AllowDisablingSceneObject) SceneObject.Active = false;
    }
}
