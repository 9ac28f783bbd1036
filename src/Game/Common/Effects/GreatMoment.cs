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

    private readonly List<(double At, Action Act)> coming = [];
    private double start;

    /// <summary>The player has pressed.</summary>
    public bool IsHurried { get; private set; }

    /// <param name="after">Seconds from the beginning of the moment.</param>
    /// <param name="act">Never runs when the moment is left before.</param>
    public void Bring(float after, Action act) => coming.Add((start + after, act));

    protected override void OnCreated() => start = World.Time.Now;

    protected override void OnUpdated()
    {
        if (coming.Count == 0) return;
        IsHurried |= World.Input.WasPressed(PointerButton.Left);
        double now = World.Time.Now;
        var due = coming.FindAll(next => IsHurried || next.At <= now);
        if (due.Count == 0) return;
        coming.RemoveAll(due.Contains);
        foreach (var (_, act) in due.OrderBy(static next => next.At)) ZuvoRun.TryRun(nameof(GreatMoment), act);
    }
}
