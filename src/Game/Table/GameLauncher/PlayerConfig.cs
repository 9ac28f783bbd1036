using Board;

namespace Game;

/// <summary>Who plays a seat.</summary>
public enum PlayerType
{
    LOCAL,
    NETWORK,
    AI,
    RANDOM_AI,
    TUTORIAL,
}

/// <summary>One seat of a game to be launched.</summary>
/// <param name="ControllerId">10 for the first player, 20 for the second.</param>
/// <param name="Direction">The way of the player's checkers.</param>
/// <param name="PlayerType">Who plays it.</param>
/// <param name="SeatId">On the game server; 0 in games on the device.</param>
public sealed record PlayerConfig(int ControllerId, ControllerDirection Direction, PlayerType PlayerType, int SeatId = 0);
