using DataGameServer;

namespace Game;

internal static class TableRecords
{
    /// <summary>
    /// The game has ended and counts for nobody, whomever the server names: both have got back what they had put up. That is so when one of them
    /// hasn't come back since the server was off.
    /// </summary>
    public static bool IsVoid(this GameWonEvt end) =>
        end.PerSeatData is [{ CoinEarnings: > 0 and var one }, { CoinEarnings: var other }] && one == other;
}
