/*
 * Slides a spare counter into view and back, and switches its object off once it is away. Show and
 * Hide of the base class set IsWanted before they start the animations here. Both animations
 * complete a running slide first, then share one three-step movement.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A spare counter that slides to its place from where it was built, and back.</summary>
public sealed class EarningDefaultTargetPopup : EarningDefaultTarget
{
    private const float Swell = 1.1f, SwellSeconds = 0.2f, MoveSeconds = 0.3f;

    private Vector2? sourcePosition;

    /// <summary>What moves.</summary>
    public required RectTransform EarningTargetTransform { get; init; }

    /// <summary>Where it is shown: a sibling with the same anchors.</summary>
    public required RectTransform TargetPosition { get; init; }

    protected override void OnCreated()
    {
        // Show may be what wakes the object; IsWanted is set by then, so it stays on.
        if (!IsWanted) SceneObject.Active = false;
    }

    protected override void ShowAnimation(Action? shown)
    {
        Tweens.Complete(this);
        // Read only once: a second show while in view would otherwise take the target as the way
        // back.
        sourcePosition ??= EarningTargetTransform.AnchoredPosition;
        SceneObject.Active = true;
        Slide(TargetPosition.AnchoredPosition).Call(() => shown?.Invoke());
    }

    protected override void HideAnimation(Action? hidden)
    {
        if (!SceneObject.Active || sourcePosition is not { } away) return;
        Tweens.Complete(this);
        Slide(away).Call(() =>
        {
            SceneObject.Active = false;
            hidden?.Invoke();
        });
    }

    private Sequence Slide(Vector2 place) => Tweens.Sequence().For(this)
        .Append(EarningTargetTransform.ScaleTo(Swell, SwellSeconds))
        .Append(EarningTargetTransform.AnchorTo(place, MoveSeconds))
        .Append(EarningTargetTransform.ScaleTo(1, SwellSeconds));
}
