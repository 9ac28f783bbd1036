/*
 * Translates what clients send into calls of the Referee and of Doubling, inside a change of the
 * table. Calls of play go through Play, which closes the socket when the rules are broken.
 * Requests about doubles and leaving give an answer instead, or throw a Refusal. The three
 * messages for moving a checker end in one TableMove, with NOT_SET for the bar or for bearing off.
 */
using Board;
using DataGameServer;
using DataMainServer.Matchmaking;

namespace LocalServer;

/// <summary>Takes the calls of players at a table, and hands them to the <see cref="Referee"/>.</summary>
public sealed class PlayCalls(
    Tables tables, Referee referee, Doubling doubling, ComputerPlayer computer, Rematches rematches, ServerLog log)
    : Feature, IGameServiceHandler<TableSocket>
{
    /// <summary>
    /// Answers true in any case, so that a repeated or late Ready doesn't cost the player his
    /// connection.
    /// </summary>
    public void Ready(TableSocket socket, ReadyMsg message) => Play(socket, (table, seat) =>
    {
        referee.Ready(table, seat);
        return true;
    });

    public void DiceRolled(TableSocket socket, DiceRolledMsg message) => Play(socket, referee.Roll);

    public void CheckerMoved(TableSocket socket, CheckerMovedMsg message) =>
        Move(socket, message.SourcePos, message.TargetPos, message.RollsConsumed, message.Undo);

    public void CheckerExitBar(TableSocket socket, CheckerExitBarMsg message) =>
        Move(socket, BoardMove.NOT_SET, message.TargetPos, message.RollsConsumed, message.Undo);

    public void CheckerBearOff(TableSocket socket, CheckerBearOffMsg message) =>
        Move(socket, message.SourcePos, BoardMove.NOT_SET, message.RollsConsumed, message.Undo);

    /// <summary>
    /// Ending a turn while a move is still possible counts as breaking the rules and closes the
    /// socket.
    /// </summary>
    public void EndTurn(TableSocket socket, EndTurnMsg message) => Play(socket, referee.EndTurn);

    public void DEBUG_WinGame(TableSocket socket, DebugWinGameMsg message) => Play(socket, (table, seat) =>
    {
        if (table.Phase == TablePhase.Running) referee.End(table, seat, Ending.BorneOff);
        return true;
    });

    /// <summary>The client has shown the opening, and the clock may start. A player can say so only for himself, or for the computer.</summary>
    public void StartBlitzTimeoutCounting(TableSocket socket, StartBlitzTimeoutCountingMsg message) =>
        tables.Change(socket, (table, sender) =>
        {
            // Turn 0 is the opening; in later turns the message has no effect.
            if (sender.IsWatcher || table is not { Room.Mode: GameMode.BLITZ, Phase: TablePhase.Running, Turn.Number: 0 }) return;
            if (table.Turn.Seat != sender.Seat && table.Seats[table.Turn.Seat].Computer is null) return;
            table.Clock.EndGrace();
            computer.StopWaiting(table);
        });

    public DoubleRequestRes DoubleRequest(TableSocket socket, DoubleRequestReq request)
    {
        var answer = new DoubleRequestRes { Result = DoubleRequestResult.FAIL_MAX_DOUBLE_REACHED };
        tables.Change(socket, (table, sender) =>
        {
            // Leaves the answer at FAIL_MAX_DOUBLE_REACHED, which is a result for the client, not
            // a refusal.
            if (table.Cube.Value >= Cube.Highest) return;
            // Also turns away watchers, whose seat is never the one on turn.
            if (!doubling.MayOffer(table, sender.Seat)) throw new Refusal("This is no moment to double");
            doubling.Offer(table, sender.Seat);
            // The cube itself doesn't change before the offer is taken: at 2, this asks for 4
            // while the value stays 2.
            answer = new DoubleRequestRes { Result = DoubleRequestResult.SUCCESS, RequestedDoubleValue = 2 * table.Cube.Value };
        });
        return answer;
    }

    /// <summary>Answers a double. What it costs is reckoned here, not taken from the request.</summary>
    public DoubleResponseRes DoubleResponse(TableSocket socket, DoubleResponseReq request)
    {
        var answer = new DoubleResponseRes();
        tables.Change(socket, (table, sender) =>
        {
            if (!sender.IsWatcher && Doubling.IsAsked(table, sender.Seat)) doubling.Answer(table, request.Accepted);
            else if (!table.IsOver()) throw new Refusal("Nobody has asked");
            // Read after Answer has run: doubled if taken, unchanged if declined.
            answer.NewDoubleValue = table.Cube.Value;
        });
        return answer;
    }

    public LeaveGameRes LeaveGame(TableSocket socket, LeaveGameReq request)
    {
        var answer = new LeaveGameRes { Success = true };
        tables.Change(socket, (table, sender) =>
        {
            if (sender.IsWatcher) return;
            // The client asked to leave only if the game had not begun. It has, so the seat stays
            // and nothing is lost.
            if (request.Reason == LeaveGameReason.RESIGN_IF_NOT_STARTED && table.Phase != TablePhase.Created) answer.Success = false;
            else if (table.IsOver()) rematches.Decline(table, sender.Seat);
            else referee.Resign(table, sender.Seat);
        });
        return answer;
    }

    public GetHardTimeoutRes GetHardTimeout(TableSocket socket, GetHardTimeoutReq request)
    {
        var table = tables.Look(socket);
        return new() { Seat0 = TimeOf(0), Seat1 = TimeOf(1) };

        // The seat that isn't on turn is shown a full turn's time, since only the other's is
        // running.
        SeatTimeOutData TimeOf(int seat) => new()
        {
            CurrentRemainingHardTimeout = table.Clock.ShownReserveOf(seat).WholeSeconds(),
            CurrentRemainingSoftTimeout = (seat == table.Turn.Seat ? table.Clock.TurnLeft() : table.Clock.Limits.Turn).WholeSeconds(),
        };
    }

    private void Move(TableSocket socket, int source, int target, List<int>? dice, UndoData? undo)
    {
        // The hit is known only from an undo. For a new move it is false here, and the Referee
        // records the move that the board returns.
        var move = new TableMove(source, target, [.. dice ?? []], DidHit: undo is { CheckerWasHit: true });
        Play(socket, (table, seat) => undo is null ? referee.Move(table, seat, move) : referee.TakeBack(table, seat, move));
    }

    /// <summary>
    /// Lets the caller's seat play. A call against the rules means that the client shows another board than this one: its socket is closed, so that it
    /// joins again and gets the true one.
    /// </summary>
    private void Play(TableSocket socket, Func<Table, int, bool> play) => tables.Change(socket, (table, sender) =>
    {
        // Once the game is over, late calls are ignored without closing the socket. A watcher who
        // tries to play is treated like a player who breaks the rules.
        if (table.IsOver() || (!sender.IsWatcher && play(table, sender.Seat))) return;
        log.Note($"Table {table.Id}: a message of seat {sender.Seat} breaks the rules.");
        socket.Close();
    });
}
