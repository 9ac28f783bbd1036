namespace LocalServer;

/// <summary>Now and then a resident brings out his own board, once in a game, and never over the board of his opponent.</summary>
public sealed class ResidentBoards(Lazy<TableLooks> tableLooks, ActiveItems activeItems, Random luck)
{
    private const double ChanceInATurn = 0.01;

    public void BeforeRoll(Table table, int seat)
    {
        if (table.BoardSwitcher != Seat.Nobody || table.Seats[seat] is not { UserId: { } residentId, Computer.IsObliging: false }) return;
        if (luck.Chance(ChanceInATurn) && activeItems.BoardOf(residentId) is > 0 and int boardId)
            tableLooks.Value.SwitchBoard(table, seat, boardId);
    }
}
