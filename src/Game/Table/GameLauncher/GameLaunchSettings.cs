using Board;
using DataGameServer;

namespace Game;

public enum GameType
{
    SINGLE_PLAYER,
    NETWORK,
    NETWORK_SPECTATOR,
    TUTORIAL,
}

/// <summary>What the table is to play, and who sits where. It never changes while the game runs.</summary>
public sealed record GameLaunchSettings(GameType GameType, ControllerDirection WhiteCheckerDirection, PlayerConfig Player1, PlayerConfig Player2)
{
    /// <summary>As the game server told it when the player joined; games on the device have none.</summary>
    public GameState? NetworkGameState { get; init; }

    public GameConfigData? NetworkGameConfig { get; init; }

    /// <summary>The bets of the joining seat.</summary>
    public GamePrivateSeatState? GamePrivateSeatState { get; init; }

    /// <summary>Told to spectators.</summary>
    public long MaxBetAmount { get; init; }

    public bool IsMultiplayer => GameType is GameType.NETWORK or GameType.NETWORK_SPECTATOR;

    /// <summary>The player's own game over the network.</summary>
    public bool IsPlayedOnline => GameType == GameType.NETWORK;

    public bool IsWatching => GameType == GameType.NETWORK_SPECTATOR;

    /// <summary>A player against random moves, for a table that was opened without settings.</summary>
    public static GameLaunchSettings DefaultSettings() => new(
        GameType.SINGLE_PLAYER,
        ControllerDirection.FORWARD,
        new PlayerConfig(10, ControllerDirection.FORWARD, PlayerType.LOCAL),
        new PlayerConfig(20, ControllerDirection.REVERSED, PlayerType.RANDOM_AI));

    /// <summary>The controller on a seat of the game server, or -1.</summary>
    public int GetControllerIdBySeatId(int seatId) =>
        seatId == Player1.SeatId ? Player1.ControllerId : seatId == Player2.SeatId ? Player2.ControllerId : -1;

    public ControllerDirection GetDirectionBySeatId(int seatId) =>
        seatId == Player1.SeatId ? Player1.Direction
        : seatId == Player2.SeatId ? Player2.Direction
        : throw new InvalidOperationException("Players should have different directios!");

    public ControllerDirection GetDirectonForColor(CheckerColor color) =>
        color == CheckerColor.White ? WhiteCheckerDirection : WhiteCheckerDirection.Opposite();

    public CheckerColor GetColorForDirection(ControllerDirection direction) =>
        direction == WhiteCheckerDirection ? CheckerColor.White : CheckerColor.Black;

    public bool HasOnlyNetworkPlayers() => CountOf(PlayerType.NETWORK) == 2;

    public bool HasOnlyLocalPlayers() => CountOf(PlayerType.LOCAL) == 2;

    public bool HasOnlyOneLocalPlayer() => CountOf(PlayerType.LOCAL) == 1;

    private int CountOf(PlayerType type) => (Player1.PlayerType == type ? 1 : 0) + (Player2.PlayerType == type ? 1 : 0);
}
