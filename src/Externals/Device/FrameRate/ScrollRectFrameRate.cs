/*
 * Turns scroll events into short bursts of the high frame rate: the start stores the content's
 * position and subscribes, each event measures the step since the last one, and the end
 * unsubscribes.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Beside a scroll view: keeps the frames coming while its content moves.</summary>
public sealed class ScrollRectFrameRate : Component
{
    private const float POS_CHANGE_TRESHOLD = 0.5f;

    [Inject] private IFrameRateControl frameRateControl = null!;
    private ScrollView? scrollRect;
    private Vector2 lastPosition;

    protected override void OnStarted()
    {
        scrollRect = GetComponent<ScrollView>();
        if (scrollRect is null) return;
        lastPosition = scrollRect.Content.AnchoredPosition;
        scrollRect.ValueChanged += OnScrolled;
    }

    protected override void OnDestroyed()
    {
        if (scrollRect is not null) scrollRect.ValueChanged -= OnScrolled;
    }

    private void OnScrolled(Vector2 _)
    {
        var position = scrollRect!.Content.AnchoredPosition;
        var way = Vector2.Abs(position - lastPosition);
        // One axis is enough: a step of (0.5, 0) asks for a burst, one of (0.4, 0.4) doesn't.
        if (way.X >= POS_CHANGE_TRESHOLD || way.Y >= POS_CHANGE_TRESHOLD) frameRateControl.BurstToHighFPS(0.1f);
        lastPosition = position;
    }
}
