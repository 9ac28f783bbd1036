using Engine;
using Externals;
using WireRecords;

namespace Game;

/// <summary>What other players have just done, sliding by for as long as it is switched on.</summary>
/// <param name="recentCount">So many earlier items it opens with. A channel's first subscriber fixes the most that anybody can ask.</param>
public abstract class Ticker<TItem>(string channel, int recentCount) : ZuvoBehaviour where TItem : class, TBase, new()
{
    [Inject] private readonly EventBroadcastSubscriber subscriber = null!;
    [Inject] private readonly Container container = null!;
    private EventBroadcastSubscriber.Subscription? subscription;

    public required AutoScrollableContent AutoScrollableContent { get; init; }

    /// <summary>Made by <see cref="Create"/> and filled; null for an item that isn't shown.</summary>
    protected abstract Component? ViewOf(TItem item);

    /// <summary>An item that has come while the player watches is shown.</summary>
    protected virtual void OnNews(TItem item) { }

    protected TView Create<TView>(Template<TView> template) where TView : Component =>
        container.Create(template, AutoScrollableContent.Content);

    protected override void OnEnabled()
    {
        AutoScrollableContent.RemoveAll();
        subscription = subscriber.Subscribe<TItem>(
            channel, recentCount, Fill, item => AddItem(item, instant: false), CancellationTarget.Create(this));
    }

    protected override void OnDisabled()
    {
        subscription?.Unsubscribe();
        subscription = null;
    }

    /// <summary>The recent ones come again after every reconnect.</summary>
    private void Fill(List<TItem> items)
    {
        AutoScrollableContent.RemoveAll();
        foreach (var item in items) AddItem(item, instant: true);
    }

    private void AddItem(TItem item, bool instant)
    {
        if (!IsActive || ViewOf(item) is not { } view) return;
        AutoScrollableContent.AddItem(view.Rect, instant);
        if (!instant) OnNews(item);
    }
}
