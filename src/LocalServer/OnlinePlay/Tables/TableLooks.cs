/*
 * Handles players' messages about dice and boards, each inside a change of the table, and pushes
 * what was accepted to those who sit there or watch. Ownership is asked of the features that
 * implement the keeper interface, and one refusal is enough to drop the request. Board requests
 * pass through SwitchBoard, which sets the table's look and the seat's wait.
 */
using DataGameServer;

namespace LocalServer;

/// <summary>Implemented by the feature that knows which looks a player may show.</summary>
public interface ILookKeeper
{
    bool OwnsDice(string userId, int diceId);

    bool OwnsBoard(string userId, int boardId);
}

/// <summary>
/// The dice and boards that the players bring along. A change that isn't allowed is ignored, since the game goes on without it.
/// </summary>
public sealed class TableLooks(Tables tables, Audience audience, Features features) : Feature, IGameServiceHandler<TableSocket>
{
    private const int OwnTurnsBetweenSwitches = 2;

    /// <summary>
    /// With no keeper among the features, All is true and every look passes.
    /// </summary>
    private IEnumerable<ILookKeeper> Keepers => features.All.OfType<ILookKeeper>();

    public void ChangeActiveDiceId(TableSocket socket, ChangeActiveDiceIdMsg message) => tables.Change(socket, (table, sender) =>
    {
        // Watchers are ruled out first, before their seat serves as an index. Choosing the current
        // dice again pushes nothing.
        if (sender.IsWatcher || table.Seats[sender.Seat].DiceId == message.ActiveDiceId
            || !Keepers.All(keeper => keeper.OwnsDice(sender.UserId, message.ActiveDiceId)))
            return;
        table.Seats[sender.Seat].DiceId = message.ActiveDiceId;
        audience.AllBut(table, sender.Seat).PushActiveDiceIdChanged(
            new ActiveDiceIdChangedEvt { SeatId = sender.Seat, ActiveDiceId = message.ActiveDiceId });
    });

    public void DeclareIntentToUseInitialBoard(TableSocket socket, DeclareIntentToUseInitialBoardMsg message) =>
        tables.Change(socket, (table, sender) =>
        {
            // The flag lets each seat declare this only once.
            if (sender.IsWatcher || table.Seats[sender.Seat].BringsBoard) return;
            table.Seats[sender.Seat].BringsBoard = true;
            audience.Everyone(table).PushDeclaredIntentToUseInitialBoard(new DeclaredIntentToUseInitialBoardEvt { SeatId = sender.Seat });
        });

    public void ChangeActiveBoardId(TableSocket socket, ChangeActiveBoardIdMsg message) => tables.Change(socket, (table, sender) =>
    {
        if (!sender.IsWatcher && Keepers.All(keeper => keeper.OwnsBoard(sender.UserId, message.ActiveBoardId)))
            SwitchBoard(table, sender.Seat, message.ActiveBoardId);
    });

    /// <summary>Within a <see cref="Tables.Change(string, Action{Table})"/>.</summary>
    public void SwitchBoard(Table table, int seat, int boardId)
    {
        // The wait is the seat's own: after seat 0 switches, its count is 2, while seat 1 may
        // still switch at once. Ownership isn't checked here, so callers must do it.
        if (table.IsOver() || table.Seats[seat].TurnsUntilBoardSwitch > 0) return;
        (table.BoardId, table.BoardSwitcher) = (boardId, seat);
        (table.Seats[seat].BoardId, table.Seats[seat].TurnsUntilBoardSwitch) = (boardId, OwnTurnsBetweenSwitches);
        foreach (var attendee in audience.At(table))
        {
            // Sent one by one, because the wait depends on the receiver's seat.
            attendee.Socket.PushActiveBoardIdChanged(new ActiveBoardIdChangedEvt
            {
                SeatId = seat, ActiveBoardId = boardId, NextBoardSwitchCooldown = table.BoardWaitOf(attendee.Seat),
            });
        }
    }
}
