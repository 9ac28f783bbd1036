/*
 * Shows queued popouts one at a time, driven by ticks: each stays up for its requested seconds, is
 * hidden, and after a pause of half a second the next in order of request may follow.
 */
using Engine;

namespace Externals;

/// <summary>Shows one popout after the other, each for as long as it asked.</summary>
public sealed class ShowQueue_OneAtATime_StrictlyRespectsPreferredShowTime(World world) : IShowQueue, ITickable
{
    private const float IntervalBetweenItems = 0.5f;

    private readonly Queue<ShowRequest> showQueue = [];
    private ShowRequest? shownItem;
    private float timeForNextActionSecs;

    public void RequestShowAsap<TData>(IShowable<TData> showable, IHideable? hideable, float preferredShowTimeSecs, TData showData) =>
        showQueue.Enqueue(ShowRequest.Of(showable, hideable, preferredShowTimeSecs, showData));

    public void Tick()
    {
        if (timeForNextActionSecs > 0)
        {
            timeForNextActionSecs -= world.Time.Delta;
        }
        else if (shownItem is { } over)
        {
            (shownItem, timeForNextActionSecs) = (null, IntervalBetweenItems);
            // The item is cleared and the pause set first, so a Hide that throws is not repeated
            // on the next tick.
            over.Hide();
        }
        else if (showQueue.TryDequeue(out shownItem))
        {
            timeForNextActionSecs = shownItem.Seconds;
            shownItem.Show();
        }
    }
}
