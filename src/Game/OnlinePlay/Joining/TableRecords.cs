using System.Diagnostics.CodeAnalysis;
using Board;
using DataGameServer;

namespace Game;

/// <summary>
/// What a table can say of itself. The scene takes it for granted: a state that no game reaches is refused before there is one, or the player
/// would sit at a table that never goes on, and come back to it at each start.
/// </summary>
internal static class TableRecords
{
    /// <summary>Seconds that can be reckoned with.</summary>
    private const double LongAgo = 1e9;

    /// <summary>All but the last are ties, and everything waits until each has been shown.</summary>
    private const int MostOpeningThrows = 20;

    public static bool IsPossible([NotNullWhen(true)] this GameState? state) =>
        state is
        {
            BoardSeat0: { } one, BoardSeat1: { } other,
            ActivePlayer: { SeatId: 0 or 1 } active,
            LastDoublingRequesterSeatId: >= -1 and <= 1,
            ActiveDoublingRequest: null or { RequesterSeatId: 0 or 1, RequestedSecondsAgo: > -LongAgo and < LongAgo },
        }
        && (state.RunningState != GameRunningState.DONE || state.WinState?.GameWonEvt is { SeatId: 0 or 1 })
        && state.DataStructCreationTimeTicksUtc > DateTime.UnixEpoch.Ticks && state.DataStructCreationTimeTicksUtc < DateTime.MaxValue.Ticks / 2
        && IsPossible(one) && IsPossible(other) && IsPossible(active);

    public static bool IsPossible(this StartGameEvt start) =>
        start is { StartingSeatId: 0 or 1, Rolls: { Count: >= 1 and <= MostOpeningThrows } rolls } && rolls.TrueForAll(static roll => IsRoll(roll.Dice));

    public static bool IsRoll([NotNullWhen(true)] List<int>? dice) => dice is [>= 1 and <= 6, >= 1 and <= 6];

    /// <summary>
    /// The game has ended and counts for nobody, whomever the server names: both have got back what they had put up. That is so when one of them
    /// hasn't come back since the server was off.
    /// </summary>
    public static bool IsVoid(this GameWonEvt end) =>
        end.PerSeatData is [{ CoinEarnings: > 0 and var one }, { CoinEarnings: var other }] && one == other;

    private static bool IsPossible(BoardStatePerSeat side)
    {
        var points = side.BoardCheckers ?? [];
        return side is { BarCheckers: >= 0, HomeCheckers: >= 0 }
            && points.All(static point => point is { Key: >= 0 and < GameBoardRules.PointCount, Value: >= 0 })
            && points.Values.Sum(static count => count) + side.BarCheckers + side.HomeCheckers <= GameController.CheckersOfASide;
    }

    /// <summary>The dice may still lie in the cup.</summary>
    private static bool IsPossible(ActivePlayerState turn)
    {
        if (turn.ScheduledDiceRoll is [_, ..] && !IsRoll(turn.ScheduledDiceRoll)) return false;
        if (!IsRoll(turn.DiceRoll)) return turn is { RolledDice: false, DiceRoll: null or [] };
        List<int> left = turn.DiceRoll[0] == turn.DiceRoll[1] ? [.. turn.DiceRoll, .. turn.DiceRoll] : [.. turn.DiceRoll];
        return (turn.ConsumedDiceRolls ?? []).TrueForAll(left.Remove);
    }
}
