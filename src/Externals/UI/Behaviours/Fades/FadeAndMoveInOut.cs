/*
 * Fades a GroupAlpha and, if Offset is longer than 1, slides the rectangle as well. The base class
 * runs SetUp once and kills the slide, named after this component, before Show or Hide; the fade
 * belongs to the group and is killed here.
 */
using Engine;

namespace Externals;

/// <summary>Fades, and slides when it was given a way to go.</summary>
public sealed class FadeAndMoveInOut : MovingAnimator
{
    private GroupAlpha fade = null!;

    private bool Moves => Offset.Length() > 1;

    protected override void SetUp()
    {
        fade = GetComponent<GroupAlpha>() ?? SceneObject.AddComponent<GroupAlpha>();
        base.SetUp();
        if (!DisableByDefault) return;
        fade.Alpha = 0;
        if (AllowDisablingSceneObject) SceneObject.Active = false;
    }

    protected override void Show(float duration, Action onDone)
    {
        Tweens.Kill(fade);
        // With a slide the fade takes half the time, 0.125 of 0.25 seconds, and onDone waits for
        // the slide.
        var fading = fade.FadeTo(1, Moves ? duration / 2 : duration).Ease(Ease.InSine);
        if (Moves) MoveTo(ShownPos, duration, Ease.InSine).OnComplete(onDone);
        else fading.OnComplete(onDone);
    }

    protected override void Hide(float duration, Action onDone)
    {
        Tweens.Kill(fade);
        if (Moves) MoveTo(HiddenPos, duration, Ease.OutSine);
        if (duration > 0)
        {
            fade.FadeTo(0, duration).Ease(Ease.OutSine).OnComplete(() => FinishHiding(onDone));
            return;
        }
        fade.Alpha = 0;
        FinishHiding(onDone);
    }
}
