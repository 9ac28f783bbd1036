/*
 * Grows a mark over a checker after a short delay and shrinks it away again. Once shrunk, it
 * switches itself off and calls OnHidden, through which the pool takes it back.
 */
using System.Numerics;
using Engine;

namespace Game;

/// <summary>Pops up over a checker that would be hit.</summary>
public sealed class CheckerHitMarker : Component
{
    private const float Above = 0.125f, Delay = 0.3f;
    private static readonly Vector3 HiddenScale = new(0.5f);

    public float InEaseDuration { get; init; } = 0.18f;

    public float OutEaseDuration { get; init; } = 0.12f;

    public bool IsShown { get; private set; }

    internal Action? OnHidden { get; set; }

    public void Show(GameChecker checker)
    {
        if (IsShown) return;
        IsShown = true;
        // A mark still shrinking is active and keeps its present scale, so it grows again without
        // a jump.
        if (!SceneObject.Active) Transform.LocalScale = HiddenScale;
        Transform.Position = checker.Transform.Position + new Vector3(0, Above, 0);
        Tweens.Kill(Transform);
        // The object stays inactive until the delay is over, so a checker let go within 0.3
        // seconds shows no mark.
        Transform.ScaleTo(1, InEaseDuration).Ease(Ease.OutSine).Delay(Delay).OnStart(() => SceneObject.Active = true);
    }

    public void Hide()
    {
        if (!IsShown) return;
        IsShown = false;
        Tweens.Kill(Transform);
        Transform.ScaleTo(0, OutEaseDuration).Ease(Ease.OutSine).OnComplete(() =>
        {
            SceneObject.Active = false;
            OnHidden?.Invoke();
        });
    }
}
