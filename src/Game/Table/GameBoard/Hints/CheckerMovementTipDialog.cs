using Engine;
using Externals;

namespace Game;

/// <summary>Shows both ways to move a checker, once, to a player who has kept to one of them.</summary>
public sealed partial class CheckerMovementTipDialog : ZuvoBehaviour
{
    public const string Path = "UI/CheckerMovementTipDialog";

    private const int GamesBefore = 6, EnoughTaps = 10, EnoughDrags = 6;

    [Inject] private readonly LocalStatsService localStatsService = null!;

    public static bool ShouldShow(Container container, bool freshLaunch) =>
        freshLaunch && container.Resolve<LocalStatsService>().Stats is { DragAndDropTipShown: false } stats
        && stats.TotalWinCount + stats.TotalLoseCount > GamesBefore
        && (stats.TapCount < EnoughTaps || stats.DragAndDropCount < EnoughDrags);

    protected override void OnStarted() => localStatsService.Modify(static stats => stats.DragAndDropTipShown = true);
}
