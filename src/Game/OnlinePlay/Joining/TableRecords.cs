using DataGameServer;

namespace Game;

internal static class TableRecords
{
    /// <summary>
    /// The game has ended without a winner, whichever seat the record names, and both have their stakes back: one of them hasn't returned since
    /// the server was restarted.
    /// </summary>
    public static bool IsVoid(this GameWonEvt end) =>
        end.PerSeatData is [{ CoinEarnings: > 0 and var one }, { CoinEarnings: var other }] && one == other;
}
