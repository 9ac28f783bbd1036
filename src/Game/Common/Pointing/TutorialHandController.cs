using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>The hand of the tutorial, and of every dialog that points at one of its buttons: it comes from just below.</summary>
public sealed class TutorialHandController : PointingHand
{
    /// <summary>A share of the window's height.</summary>
    private const float Below = 1 / 15f;

    protected override bool IsEmphatic => true;

    public void PlayClick(Vector2 screenPointTarget, float delay = 0) => PlayClick(() => screenPointTarget, delay);

    /// <summary>On what it points at: within its lower right corner, so that the hand covers no words.</summary>
    private static readonly Vector2 Corner = new(0.86f, 0.2f);

    /// <summary>Taps a rectangle, wherever that goes meanwhile.</summary>
    public void PlayClick(RectTransform target, float delay = 0, Vector2 offset = default)
    {
        var place = TutorialPlaces.On(target.SceneObject.GetComponent<IHandTarget>()?.PointedAt ?? target, Corner);
        PlayClick(() => place() + offset, delay);
    }

    public void PlayClick(Func<Vector2> target, float delay) =>
        PlayTaps(() => target() - new Vector2(0, World.Display.Size.Height * Below), target, delay, rest: 0.4f);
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
