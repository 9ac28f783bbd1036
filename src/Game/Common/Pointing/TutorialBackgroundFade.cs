using Engine;
using Externals;

namespace Game;

/// <summary>A layer that fades in and out, and is switched off while it isn't seen. Its object is switched off at first.</summary>
public class TutorialBackgroundFade : Component
{
    public const string MenuTag = "MainMenuTutorialFade";

    private const float FadeDuration = 0.3f, AboveMenu = 10;

    public required GroupAlpha CanvasGroup { get; init; }

    public bool IsShown { get; private set; }

    /// <summary>Dims the menu. What a tour hangs on it stays bright.</summary>
    public static ScreenObject BuildForMenu()
    {
        var group = new GroupAlpha();
        return new ScreenObject(MenuTag)
        {
            Active = false,
            Components =
            [
                new ScreenCanvas { Depth = AboveMenu }, new Wash { Color = Theme.Shadow.Alpha(0.7f), TakesPointer = false }, group,
                new TutorialBackgroundFade { CanvasGroup = group },
            ],
        }.Tagged(MenuTag);
    }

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
