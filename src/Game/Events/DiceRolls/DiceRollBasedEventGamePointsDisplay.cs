using Engine;

namespace Game;

/// <summary>Shows at the table what a roll has brought.</summary>
public sealed class DiceRollBasedEventGamePointsDisplay<TReporter> : GamePointsDisplay
    where TReporter : DiceRollBasedEventPointEarnedReporter
{
    [Inject] private readonly TReporter reporter = null!;

    protected override void PostStart() => reporter.OnPointsEarned += TryDisplay;

    protected override void PostDestroy() => reporter.OnPointsEarned -= TryDisplay;

    private void TryDisplay(int pointsBefore, int pointsEarned, bool isPremium) =>
        ScheduleDisplay(new(pointsBefore, pointsEarned) { UsePremiumColor = isPremium });
}
