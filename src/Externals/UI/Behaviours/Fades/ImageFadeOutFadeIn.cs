using Engine;

namespace Externals;

/// <summary>Fades its object in and out, and switches it on and off with that. Each of the two ends the other.</summary>
public sealed class ImageFadeOutFadeIn : Component
{
    private Tween? showing, hiding;

    private GroupAlpha Fade => field ??= Transparent(SceneObject.GetOrAddComponent<GroupAlpha>()!);

    public void Show(float delaySec, float fadeInDuration)
    {
        if (showing is { HasEnded: false }) return;
        Tweens.Kill(Fade);
        SceneObject.Active = true;
        showing = Fade.FadeTo(1, fadeInDuration).Ease(Ease.OutSine).Delay(delaySec);
    }

    /// <param name="fadeOutDuration">At once for 0.</param>
    public void Hide(float fadeOutDuration)
    {
        if (fadeOutDuration > 0 && hiding is { HasEnded: false }) return;
        Tweens.Kill(Fade);
        if (fadeOutDuration > 0) hiding = Fade.FadeTo(0, fadeOutDuration).Ease(Ease.OutSine).OnComplete(() => SceneObject.Active = false);
        else (Fade.Alpha, SceneObject.Active) = (0, false);
    }

    private static GroupAlpha Transparent(GroupAlpha group)
    {
        group.Alpha = 0;
        return group;
    }
}

/// <summary>A mark that comes and goes softly. Being asked twice for the same changes nothing.</summary>
public sealed class OnOffFadableCanvasGroup : Component
{
    private const float FADE_TIME = 0.25f;

    private bool turnedOn;

    /// <summary>The one on the same object unless set.</summary>
    public GroupAlpha CanvasGroup { get => field ??= SceneObject.GetOrAddComponent<GroupAlpha>()!; init; }

    public void TurnOn()
    {
        if (turnedOn) return;
        TurnOffInstantly();
        turnedOn = CanvasGroup.SceneObject.Active = true;
        CanvasGroup.FadeTo(1, FADE_TIME).Ease(Ease.OutSine);
    }

    public void TurnOff()
    {
        if (!turnedOn) return;
        turnedOn = false;
        Tweens.Kill(CanvasGroup);
        CanvasGroup.FadeTo(0, FADE_TIME).Ease(Ease.OutSine).OnComplete(TurnOffInstantly);
    }

    public void TurnOffInstantly()
    {
        Tweens.Kill(CanvasGroup);
        (turnedOn, CanvasGroup.Alpha, CanvasGroup.SceneObject.Active) = (false, 0, false);
    }
}
