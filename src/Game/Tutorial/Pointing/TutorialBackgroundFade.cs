using Engine;

namespace Game;

/// <summary>A layer that fades in and out, and is switched off while it isn't seen. Its object is switched off at first.</summary>
public class TutorialBackgroundFade : Component
{
    private const float FadeDuration = 0.3f;

    public required GroupAlpha CanvasGroup { get; init; }

    public bool IsShown { get; private set; }

    public void Show()
    {
        if (IsShown) return;
        if (!SceneObject.Active) CanvasGroup.Alpha = 0;
        SceneObject.Active = true;
        Fade(isShown: true);
    }

    public void Hide()
    {
        if (IsShown) Fade(isShown: false).OnComplete(() => SceneObject.Active = false);
    }

    private Tween Fade(bool isShown)
    {
        IsShown = isShown;
        Tweens.Kill(CanvasGroup);
        return CanvasGroup.FadeTo(isShown ? 1 : 0, FadeDuration).Ease(Ease.OutSine);
    }
}
