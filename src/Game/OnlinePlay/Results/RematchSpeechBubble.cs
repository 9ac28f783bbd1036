using System.Numerics;
using Engine;

namespace Game;

/// <summary>What the opponent says to another game. Its object is switched off until he says something.</summary>
public sealed class RematchSpeechBubble : Component
{
    private const float InSeconds = 0.25f, OutSeconds = 0.5f;

    public required Label MessageText { get; init; }

    public required GroupAlpha CanvasGroup { get; init; }

    public bool IsShown { get; private set; }

    public void Show(string message)
    {
        (IsShown, MessageText.Text, SceneObject.Active) = (true, message, true);
        Tweens.Kill(SceneObject);
        (Rect.LocalScale, CanvasGroup.Alpha) = (Vector3.Zero, 0);
        Rect.ScaleTo(1, InSeconds).Ease(Ease.OutBack);
        CanvasGroup.FadeTo(1, InSeconds).Ease(Ease.OutSine);
    }

    public void Hide()
    {
        IsShown = false;
        Tweens.Kill(SceneObject);
        Rect.ScaleTo(0, OutSeconds).Ease(Ease.InBack);
        CanvasGroup.FadeTo(0, OutSeconds).Ease(Ease.InSine).OnComplete(() => SceneObject.Active = false);
    }
}
