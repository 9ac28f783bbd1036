/*
 * Counts game time and turns the view one page on when the wait is over. The view's events steer
 * the count: the start of a change stops it, and a page reached starts it again from zero. The
 * handlers are attached at the start and taken off when this is destroyed.
 */
using Engine;

namespace Externals;

/// <summary>Turns a paged view of either kind on every few seconds, round and round. It waits while the player moves it.</summary>
public sealed class AutoPageSwitcher : ZuvoBehaviour
{
    private bool isCounterActive = true;
    private float time;

    /// <summary>The one on the same object unless set.</summary>
    public ZuvoScrollSnapBase HorizontalScrollSnap { get => field ??= GetComponent<ZuvoScrollSnapBase>()!; init; }

    /// <summary>Seconds of game time.</summary>
    public float TimeToChangePage { get; init; } = 5;

    public bool RandomStartPage { get; init; }

    public void StopTimer() => (time, isCounterActive) = (0, false);

    public void StartNewTimer() => (time, isCounterActive) = (0, true);

    /// <summary>
    /// Wraps round: with four pages, 3 leads to (3 + 1) % 4 = 0. The lower bound of 1 avoids a
    /// division by zero in an empty view.
    /// </summary>
    public void SwitchToNext() =>
        HorizontalScrollSnap.GoToScreen((HorizontalScrollSnap.CurrentPage + 1) % Math.Max(1, HorizontalScrollSnap.PageCount));

    protected override void OnStarted()
    {
        HorizontalScrollSnap.OnSelectionChangeStartEvent += StopTimer;
        HorizontalScrollSnap.OnSelectionChangeEndEvent += OnPageReached;
        HorizontalScrollSnap.OnSelectionPageChangedEvent += OnPageReached;
        if (RandomStartPage)
            RunNextFrame(() => HorizontalScrollSnap.GoToScreen(SharedRandom.Range(0, HorizontalScrollSnap.PageCount), instant: true));
    }

    protected override void OnUpdated()
    {
        // Restarts in every frame of a drag, so the full wait begins only after the release, even
        // if a change had stopped the count.
        if (HorizontalScrollSnap.IsDragged) StartNewTimer();
        if (!isCounterActive) return;
        time += World.Time.Delta;
        if (time < TimeToChangePage) return;
        // Reset before the switch, so that a full wait follows even if the view reports no change.
        time = 0;
        SwitchToNext();
    }

    protected override void OnDestroyed()
    {
        // The view may be destroyed before this component, and then there is nothing left to
        // detach from.
        if (!HorizontalScrollSnap.Exists()) return;
        HorizontalScrollSnap.OnSelectionChangeStartEvent -= StopTimer;
        HorizontalScrollSnap.OnSelectionChangeEndEvent -= OnPageReached;
        HorizontalScrollSnap.OnSelectionPageChangedEvent -= OnPageReached;
    }

    private void OnPageReached(int page) => StartNewTimer();
}
