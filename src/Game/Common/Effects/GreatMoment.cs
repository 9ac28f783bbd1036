using Engine;
using Externals;

namespace Game;

/// <summary>
/// A great moment has the stage to itself for a breath; what follows comes one after another. Whoever presses anywhere gets all of
/// it at once.
/// </summary>
public sealed class GreatMoment : Component
{
    /// <summary>Seconds before anything else may appear.</summary>
    public const float Breath = 1.5f;

    private readonly List<(float After, Action Act)> coming = [];
    private bool isAwaited;
    private float passed;

    /// <summary>It is about to begin, or takes its breath: nothing else may show now.</summary>
    public bool HasStage => (isAwaited || passed > 0) && passed < Breath && !IsHurried;

    /// <summary>The player has pressed.</summary>
    public bool IsHurried { get; private set; }

    /// <summary>Keeps the stage free from now on, until it begins and has had its breath.</summary>
    public void Await() => isAwaited = true;

    /// <param name="after">Seconds from the beginning of the moment.</param>
    /// <param name="act">Never runs when the moment is left before.</param>
    public void Bring(float after, Action act) => coming.Add((after, act));

    protected override void OnUpdated()
    {
        passed += World.Time.Delta;
        if (coming.Count == 0) return;
        IsHurried |= World.Input.WasPressed(PointerButton.Left);
        var due = coming.FindAll(next => IsHurried || next.After <= passed);
        if (due.Count == 0) return;
        coming.RemoveAll(due.Contains);
        foreach (var (_, act) in due.OrderBy(static next => next.After)) ZuvoRun.TryRun(nameof(GreatMoment), act);
    }
}
