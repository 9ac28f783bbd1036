using Engine;

namespace Externals;

/// <summary>A paged view whose pages come and go: they are the active children of its content. The others take no room.</summary>
public sealed class ZuvoHorizontalScrollSnap_Dynamic : ZuvoScrollSnapBase
{
    protected override bool CanChangeChildrenActiveness => false;

    protected override bool IsPage(SceneObject child) => child.Active;
}

/// <summary>Stands beside such a view, and lays it out anew when pages came or went: by itself twice a second, or when asked.</summary>
public sealed class ZuvoHorizontalScrollSnap_DynamicWithPaginationAndAutoRefresh : ZuvoBehaviour
{
    /// <summary>In seconds: a screen at rest has few frames.</summary>
    private const double CheckInterval = 0.5;

    private bool childrenDirty = true, allowAutoRefresh = true;
    private double nextCheck;

    /// <summary>The one on the same object unless set.</summary>
    public ZuvoHorizontalScrollSnap_Dynamic ScrollSnap { get => field ??= GetComponent<ZuvoHorizontalScrollSnap_Dynamic>()!; init; }

    public void DisableAutoRefresh() => allowAutoRefresh = false;

    /// <param name="force">Also when no change was noticed.</param>
    public void TryRefreshUi(bool force)
    {
        if (!force && !childrenDirty) return;
        childrenDirty = false;
        ScrollSnap.DistributePages();
        ScrollSnap.SetScrollContainerPosition();
        ScrollSnap.ScrollToClosestClamped();
    }

    protected override void OnCreated()
    {
        var notifier = ScrollSnap.ScrollRect.Content.SceneObject.GetOrAddComponent<ChildrenRemovedAddedNotifier>()!;
        notifier.OnChildrenAdded += _ => childrenDirty = true;
        notifier.OnChildrenRemoved += _ => childrenDirty = true;
    }

    protected override void OnUpdated()
    {
        if (!allowAutoRefresh || World.Time.UnscaledNow < nextCheck) return;
        nextCheck = World.Time.UnscaledNow + CheckInterval;
        TryRefreshUi(force: false);
    }
}
