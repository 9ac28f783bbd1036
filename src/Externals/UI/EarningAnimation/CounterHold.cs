using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// Keeps one counter on its old sum. It ends once: when its flight has landed, when it is released, or when its owner goes before
/// anything flew. Whatever is asked of it after that only runs the callback.
/// </summary>
public sealed class CounterHold
{
    private readonly EarningAnimatorManager manager;
    private readonly EarningKind kind;
    private readonly Component owner;
    private bool isSpent;

    internal CounterHold(EarningAnimatorManager manager, EarningKind kind, IEarningTarget? counter, Component owner) =>
        (this.manager, this.kind, Counter, this.owner) = (manager, kind, counter, owner);

    internal IEarningTarget? Counter { get; }

    internal bool IsOrphaned => !isSpent && !(owner.Exists() && owner.SceneObject.ActiveInHierarchy);

    /// <summary>Flies a sum into the counter, which then follows the real one again. Nothing flies for a sum below 1.</summary>
    public void Earn(long count, Vector2 from, Template? animation = null, Action? onDone = null, int totalEarnedCount = 0) =>
        Fly(Math.Max(count, totalEarnedCount), animation, onDone, (flight, counter, land) => manager.PlayEarning(
            kind, count, from, land, flight, unpauseAfterAnim: false, totalEarnedCount, forceTarget: counter));

    /// <summary>The same, out of the counter.</summary>
    public void Spend(long count, Vector2 to, Template? animation = null, Action? onDone = null) =>
        Fly(count, animation, onDone, (flight, counter, land) => manager.PlaySpending(
            kind, count, to, land, flight, unpauseAfterAnim: false, forceSource: counter));

    /// <summary>Lets the counter show the real sum. A flight that is under way is left to land.</summary>
    public void Release()
    {
        if (isSpent) return;
        isSpent = true;
        manager.End(this);
    }

    private void Fly(long count, Template? animation, Action? onDone, Action<Template, IEarningTarget?, Action> start)
    {
        if (isSpent || count < 1 || manager.TemplateFor(kind, animation) is not { } flight)
        {
            Release();
            onDone?.Invoke();
            return;
        }
        isSpent = true;
        // A counter that went away with its dialog leaves the flight to the current one.
        start(flight, Counter is Component { IsActive: false } ? null : Counter, () =>
        {
            manager.End(this);
            onDone?.Invoke();
        });
    }
}
