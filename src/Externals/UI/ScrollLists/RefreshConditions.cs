using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Stands beside a pooled list and says when it looks for changes.</summary>
public interface IRefreshPoolCondition
{
    /// <summary>Asked once in every frame.</summary>
    bool ShouldRefresh();
}

/// <summary>Twice a second. Not by counting frames: a screen at rest has few.</summary>
public class RefreshPoolPeriodically : ZuvoBehaviour, IRefreshPoolCondition
{
    private const double CheckInterval = 0.5;

    /// <summary>By the clock of the world's frames.</summary>
    protected double NextCheck { get; set; }

    public bool ShouldRefresh()
    {
        double now = World.Time.UnscaledNow;
        if (now < NextCheck) return false;
        NextCheck = now + CheckInterval;
        return true;
    }
}

/// <summary>Twice a second, and in every frame while the list is being scrolled.</summary>
public sealed class RefreshPoolPeriodically_MoreOftenWhenSwiping : RefreshPoolPeriodically
{
    private ScrollView? subscribed;

    /// <summary>The list's; the one on the same object unless set.</summary>
    public ScrollView? ScrollRect { get; set; }

    /// <summary>By how many seconds a movement brings the next check nearer.</summary>
    public float AddDuringSwipe { get; set; } = 0.5f;

    protected override void OnStarted()
    {
        subscribed = ScrollRect ?? GetComponent<ScrollView>();
        subscribed?.ValueChanged += OnScrolled;
    }

    protected override void OnDestroyed() => subscribed?.ValueChanged -= OnScrolled;

    private void OnScrolled(Vector2 place) => NextCheck -= AddDuringSwipe;
}
