/*
 * Slides a rectangle between the places that MovingAnimator works out.
 */
using Engine;

namespace Externals;

/// <summary>Slides between its two places, fully visible all the way.</summary>
public class MoveInOut : MovingAnimator
{
    /// <summary>
    /// The base then negates Offset: placed at 0 with an Offset of 100, it hides at 100.
    /// </summary>
    public MoveInOut() => IsPlacedAsShown = true;

    protected override void SetUp()
    {
        // Must come first, since it works out HiddenPos.
        base.SetUp();
        if (DisableByDefault) Rect.AnchoredPosition = HiddenPos;
    }

    protected override void Show(float duration, Action onDone) =>
        MoveTo(ShownPos, duration, Ease.InSine).OnComplete(onDone);

    protected override void Hide(float duration, Action onDone) =>
        MoveTo(HiddenPos, duration, Ease.OutSine).OnComplete(() => FinishHiding(onDone));
}
