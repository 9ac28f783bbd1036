using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// The hand of the tutorial, and of every dialog that points at one of its buttons. It comes from just below, or from the left where
/// the window ends.
/// </summary>
public sealed class TutorialHandController : PointingHand
{
    /// <summary>How far it comes: a share of the window's height.</summary>
    private const float Approach = 1 / 15f;

    /// <summary>Where it points within a rectangle, so that it covers no words.</summary>
    private static readonly Vector2 Corner = new(0.86f, 0.2f), LeftEdge = new(0.14f, 0.45f);

    protected override bool IsEmphatic => true;

    private Vector2 Way => (LiesOnItsSide ? Vector2.UnitX : Vector2.UnitY) * (World.Display.Size.Height * Approach);

    public void PlayClick(Vector2 screenPointTarget, float delay = 0) => PlayClick(() => screenPointTarget, delay);

    /// <summary>Taps a rectangle, wherever that goes meanwhile.</summary>
    public void PlayClick(RectTransform target, float delay = 0, Vector2 offset = default)
    {
        var part = target.SceneObject.GetComponent<IHandTarget>()?.PointedAt ?? target;
        Func<Vector2> corner = TutorialPlaces.On(part, Corner), edge = TutorialPlaces.On(part, LeftEdge);
        PlayClick(() => (LiesOnItsSide = IsCutAt(corner() + offset)) ? edge() : corner() + offset, delay);
    }

    // The target is asked before the way: it says on which side the hand lies.
    public void PlayClick(Func<Vector2> target, float delay) =>
        PlayTaps(() => target() - Way, target, delay, rest: 0.4f);
}

/// <summary>Something that can be pressed everywhere, but carries words: the hand points at a part without any.</summary>
public interface IHandTarget
{
    RectTransform PointedAt { get; }
}

/// <summary>On a button: after a while a hand taps it, until the player has done so once.</summary>
public sealed class TutorialHandClickAnimator : ZuvoBehaviour
{
    private bool hideHandRequested;
    private Routine? waiting;

    /// <summary>One of its own, on top of the button, unless set.</summary>
    public TutorialHandController? TutorialHand { get; set; }

    /// <summary>From the button's middle, in pixels.</summary>
    public Vector2 Offset { get; init; }

    public float InitialDelay { get; init; } = 1.5f;

    public void HideHand()
    {
        hideHandRequested = true;
        OnDisabled();
    }

    protected override void OnCreated() => GetComponent<Button>()?.Clicked += HideHand;

    protected override void OnEnabled()
    {
        if (hideHandRequested) return;
        waiting = RunAfter(InitialDelay, () => (TutorialHand ??= SceneObject.AddComponent<TutorialHandController>()).PlayClick(Rect, 0, Offset));
    }

    protected override void OnDisabled()
    {
        waiting?.Stop();
        TutorialHand.OrNull()?.Stop();
    }
}
