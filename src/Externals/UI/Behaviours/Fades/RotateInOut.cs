/*
 * Turns a rectangle between HiddenAngle and no rotation. The base class runs SetUp once, and Show
 * and Hide both go through TurnTo.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Turns into view, like a card that stood on its edge.</summary>
public sealed class RotateInOut : ShowHideAnimator
{
    /// <summary>In degrees.</summary>
    public Vector3 HiddenAngle { get; set; } = new(0, 90, 20);

    protected override void SetUp()
    {
        if (!DisableByDefault) return;
        Rect.LocalEulerAngles = HiddenAngle;
        SceneObject.Active = false;
    }

    protected override void Show(float duration, Action onDone) => TurnTo(Vector3.Zero, duration, onDone);

    protected override void Hide(float duration, Action onDone) => TurnTo(HiddenAngle, duration, onDone);

    private void TurnTo(Vector3 angle, float duration, Action onDone)
    {
        if (duration > 0)
        {
            // The name lets the base class kill this turn before it starts the next.
            Rect.TurnTo(angle, duration).Ease(Ease.OutSine).Named(this).OnComplete(onDone);
            return;
        }
        // Without a duration the angle is set directly, and onDone runs before TurnTo returns.
        Rect.LocalEulerAngles = angle;
        onDone();
    }
}
