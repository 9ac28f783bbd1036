using Engine;

namespace Externals;

/// <summary>Shows as many of the waiting popouts together as there is room for, each such batch for the same time.</summary>
public sealed class ShowQueue_MultipleItems_FitHeight(World world, Container container) : IShowQueue, ITickable
{
    private const float StartTime = 3.5f, PauseSeconds = 0.5f, UsualHeight = 750;

    private readonly List<ShowRequest> showQueue = [], displayedItems = [];
    private readonly Queue<ShowRequest> coming = [];
    private float secondsToWait, secondsToNext;
    private bool firstRequestDone;

    /// <summary>While it is, nothing shows.</summary>
    public bool IsHeld { get; set; }

    /// <summary>Seconds from one popout of a batch to the next.</summary>
    public float Stagger { get; set; }

    public void RequestShowAsap<TData>(IShowable<TData> showable, IHideable? hideable, float preferredShowTimeSecs, TData showData)
    {
        showQueue.Add(ShowRequest.Of(showable, hideable, preferredShowTimeSecs, showData));
        // The first popouts of a scene wait for those that come right behind them.
        if (!firstRequestDone) (firstRequestDone, secondsToWait) = (true, PauseSeconds);
    }

    public void Tick()
    {
        if (coming.Count > 0 && (secondsToNext -= world.Time.Delta) <= 0) ShowNext();
        if (displayedItems.Count > 0 && (IsHeld || secondsToWait <= 0)) HideBatch();
        else if (secondsToWait > 0) secondsToWait -= world.Time.Delta;
        else if (showQueue.Count > 0 && !IsHeld) ShowBatch();
    }

    private void HideBatch()
    {
        ShowRequest[] batch = [.. displayedItems];
        displayedItems.Clear();
        secondsToWait = PauseSeconds;
        foreach (var item in batch) item.Hide();
    }

    private void ShowBatch()
    {
        int dropped = showQueue.RemoveAll(static item => !item.IsAbleToShow());
        if (dropped > 0) LogUtil.Log($"Removed {dropped} elements from showQueue as they were not able to show.");
        if (showQueue.Count == 0) return;
        float room = container.TryResolve<IShowQueueContainerSize>(out var size) ? size.ContainerSize.Height : UsualHeight;
        foreach (var item in showQueue)
        {
            room -= item.Height();
            if (room < 0 && displayedItems.Count > 0) break;
            displayedItems.Add(item);
        }
        showQueue.RemoveRange(0, displayedItems.Count);
        secondsToWait = StartTime + (Stagger * (displayedItems.Count - 1));
        foreach (var item in displayedItems) coming.Enqueue(item);
        ShowNext();
    }

    private void ShowNext()
    {
        do coming.Dequeue().Show();
        while (Stagger <= 0 && coming.Count > 0);
        secondsToNext = Stagger;
    }
}
