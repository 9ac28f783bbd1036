using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Stands beside a pooled list and says when it looks for changes.</summary>
public interface IRefreshPoolCondition
{
    /// <summary>Asked once in every frame.</summary>
    bool ShouldRefresh();
}

/// <summary>Twice a second.</summary>
public class RefreshPoolPeriodically : ZuvoBehaviour, IRefreshPoolCondition
{
    private const int CheckFrequency = 30;

    protected int FramesSinceLastCheck { get; set; }

    public virtual bool ShouldRefresh()
    {
        if (FramesSinceLastCheck <= CheckFrequency) return false;
        FramesSinceLastCheck = 0;
        return true;
    }

    protected override void OnUpdated() => FramesSinceLastCheck++;
}

/// <summary>Twice a second, and in every frame while the list is being scrolled.</summary>
public sealed class RefreshPoolPeriodically_MoreOftenWhenSwiping : RefreshPoolPeriodically
{
    private ScrollView? subscribed;

    /// <summary>The list's; the one on the same object unless set.</summary>
    public ScrollView? ScrollRect { get; set; }

    /// <summary>As how many frames a movement counts.</summary>
    public int AddDuringSwipe { get; set; } = 30;

    protected override void OnStarted()
    {
        subscribed = ScrollRect ?? GetComponent<ScrollView>();
        subscribed?.ValueChanged += OnScrolled;
    }

    protected override void OnDestroyed() => subscribed?.ValueChanged -= OnScrolled;

    private void OnScrolled(Vector2 place) => FramesSinceLastCheck += AddDuringSwipe;
}
