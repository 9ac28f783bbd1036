using Engine;
using Externals;

namespace Game;

/// <summary>Blitz games are played against one clock for the whole game, in place of a time for each turn.</summary>
public sealed class BlitzTimerView : Component
{
    private const int LowSeconds = 60;

    private readonly int[] shownSeconds = [-1, -1];
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly TimeoutMultiClock timeoutMultiClock = null!;

    /// <summary>In the order of the controllers.</summary>
    public required IReadOnlyList<Clock> Clocks { get; init; }

    /// <summary>Whether the table of these services plays one. The match of the last online game says nothing of a game on the device.</summary>
    public static bool ShouldUseBlitzTimer(Container container) =>
        container.TryResolve<GameLaunchSettings>(out var settings) && settings.IsMultiplayer
        && container.TryResolve<NetworkGameDataProvider>(out var game) && game.Data.MatchData?.MatchType == MatchType.BLITZ_BET;

    protected override void OnUpdated()
    {
        for (int i = 0; i < Clocks.Count; i++)
        {
            var (time, marker) = Clocks[i];
            int id = gameController.GetControllerByIndex(i).ControllerId;
            float left = MathF.Max(0, timeoutMultiClock.GetHardTimeLeft(id));
            bool isRunning = gameController.GetCurrentControllerId() == id && left + 0.5f < timeoutMultiClock.HardLimit;
            bool isLow = left < LowSeconds, isLit = isRunning && left % 1 > 0.3f;
            marker.Color = isLit ? (isLow ? Theme.Terracotta : Theme.Sea) : Theme.Well.Tint(-0.12f);
            if ((int)left == shownSeconds[i]) continue;
            shownSeconds[i] = (int)left;
            (time.Text, time.Color) = ($"{(int)left / 60:00}:{(int)left % 60:00}", isLow ? Theme.TerracottaDeep : Theme.Ink);
        }
    }

    /// <summary>Both are white, and dyed. The marker beats with the seconds while the clock runs.</summary>
    public sealed record Clock(Label Time, Graphic Marker);
}
