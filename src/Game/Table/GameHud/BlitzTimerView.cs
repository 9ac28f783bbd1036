using Engine;

namespace Game;

/// <summary>Blitz games are played against one clock for the whole game, in place of a time for each turn.</summary>
public static class BlitzTimerView
{
    /// <summary>Whether the table of these services plays one. The match of the last online game says nothing of a game on the device.</summary>
    public static bool ShouldUseBlitzTimer(Container container) =>
        container.TryResolve<GameLaunchSettings>(out var settings) && settings.IsMultiplayer
        && container.TryResolve<NetworkGameDataProvider>(out var game) && game.Data.MatchData?.MatchType == MatchType.BLITZ_BET;
}
