/*
 * Adds each accepted drop to one of two counters in the local statistics, from Initialize until
 * Dispose.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Counts how the player moves: by tapping or by dragging.</summary>
public sealed class DragAndDropDetector : IInitializable, IDisposable
{
    [Inject] private readonly GameHeldCheckerController gameHeldCheckerController = null!;
    [Inject] private readonly LocalStatsService localStats = null!;

    public void Initialize() => gameHeldCheckerController.OnCheckerDropped += Count;

    public void Dispose() => gameHeldCheckerController.OnCheckerDropped -= Count;

    private void Count(GameChecker checker, bool didTap) => localStats.Modify(stats =>
    {
        // A checker that goes back isn't counted. A drop that a filter took over arrives as a
        // drag.
        if (didTap) stats.TapCount++;
        else stats.DragAndDropCount++;
    });
}
