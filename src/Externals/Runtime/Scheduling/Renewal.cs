using Engine;

namespace Externals;

/// <summary>
/// For what is true until a day or a week ends, while its screen stands open: then it is asked for anew, until the answer names another
/// end. While its object is hidden it rests, and makes up for it afterwards.
/// </summary>
public sealed class Renewal(Action renew) : Component
{
    /// <summary>The server's clock may be a little behind, and its answer the old one.</summary>
    private const int SecondsBetween = 5;

    private long due = long.MaxValue;

    /// <param name="ticks">UTC.</param>
    public void At(long ticks) => due = Math.Max(ticks, TimeGetter.UtcNow.AddSeconds(SecondsBetween).Ticks);

    protected override void OnUpdated()
    {
        if (TimeGetter.UtcNow.Ticks < due) return;
        At(due);
        renew();
    }
}
