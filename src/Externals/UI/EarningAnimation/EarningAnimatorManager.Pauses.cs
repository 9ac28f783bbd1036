using Engine;

namespace Externals;

/// <summary>A pause belongs to the counter that was current when it began, and lasts until the last who holds it lets go.</summary>
public sealed partial class EarningAnimatorManager : ITickable
{
    private readonly List<CounterHold> holds = [];
    private readonly List<IEarningTarget> toggled = [];
    private readonly List<EarningDefaultTarget> borrowed = [];

    /// <summary>Pauses the counter of a kind. Where the scene shows none, its spare one comes into view meanwhile.</summary>
    /// <param name="kind">Whose counter.</param>
    /// <param name="owner">When its object is switched off or destroyed, the hold ends by itself.</param>
    /// <param name="pauses">False leaves the counter alone: something may still fly to it.</param>
    public CounterHold Hold(EarningKind kind, Component owner, bool pauses = true)
    {
        if (!pauses) return new CounterHold(this, kind, counter: null, owner);
        var current = GetCurrentTargetForEarning(kind);
        // A spare counter on its way out is still the current one.
        if (DefaultTargetFor(kind) is { IsWanted: false } spare && (current is null || current == spare.Target)) Borrow(spare);
        var hold = new CounterHold(this, kind, GetCurrentTargetForEarning(kind), owner);
        hold.Counter?.Paused = true;
        holds.Add(hold);
        return hold;
    }

    /// <summary>Pauses or resumes the counter of a kind, and then adds to what it shows. Every ending must resume it.</summary>
    public void TogglePause(EarningKind earningKind, bool paused, long visibleCurrencyToAdd = 0)
    {
        var counter = GetCurrentTargetForEarning(earningKind);
        if (!paused) ResumeAll(earningKind);
        if (counter is null) return;
        if (paused && !toggled.Contains(counter)) toggled.Add(counter);
        counter.Paused = IsKept(counter);
        counter.VisibleCurrency += visibleCurrencyToAdd;
    }

    public void Tick()
    {
        for (int i = holds.Count - 1; i >= 0; i--)
        {
            if (i < holds.Count && holds[i].IsOrphaned) holds[i].Release();
        }
        for (int i = borrowed.Count - 1; i >= 0; i--)
        {
            if (borrowed[i].Target.IsBusy) continue;
            borrowed[i].Hide();
            borrowed.RemoveAt(i);
        }
    }

    internal void End(CounterHold hold)
    {
        if (holds.Remove(hold) && hold.Counter is { } counter) Refresh(counter);
    }

    /// <summary>It stays for as long as it is paused or flown at.</summary>
    private void Borrow(EarningDefaultTarget spare)
    {
        spare.Show();
        borrowed.Add(spare);
    }

    private void Resume(IEarningTarget counter)
    {
        if (counter.EarningKind is { } kind) ResumeAll(kind);
        Refresh(counter);
    }

    private void ResumeAll(EarningKind kind)
    {
        foreach (var counter in toggled.FindAll(counter => counter.EarningKind == kind))
        {
            toggled.Remove(counter);
            Refresh(counter);
        }
    }

    private void Refresh(IEarningTarget counter)
    {
        if (!IsKept(counter)) counter.Paused = false;
    }

    private bool IsKept(IEarningTarget counter) => toggled.Contains(counter) || holds.Exists(hold => hold.Counter == counter);
}
