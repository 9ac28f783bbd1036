/*
 * Applies the rules to a table and tells the others what has happened. Ready starts the game once
 * both seats are ready and have paid; then each turn goes from Roll through Move and TakeBack to
 * EndTurn, which sets up the next. End finishes a game, however it was decided. The state is all
 * in the Table, whose Turn holds the dice and the moves made so far.
 */
using Board;
using DataGameServer;

namespace LocalServer;

/// <summary>
/// The course of a game, from ready to won, the same for people and for the computer. A method that answers false has changed nothing: the call
/// was against the rules.
/// </summary>
public sealed class Referee(Audience audience, Cashier cashier, Random luck, Features features)
{
    private const int HighestDie = 6;

    /// <summary>A table keeps the first rolls of each seat; an ordinary game has fewer than fifty.</summary>
    private const int MostRolls = 150;

    private readonly DiceRollGenerator dice = new(luck.Next);

    /// <summary>Once both seats are ready, the stakes are taken and the game begins. If one of the two can't pay, the table is void.</summary>
    public void Ready(Table table, int seat)
    {
        // One who rejoined just before the start says it again.
        if (table.Phase != TablePhase.Created || table.Seats[seat].IsReady) return;
        table.Seats[seat].IsReady = true;
        audience.Everyone(table).PushSeatReady(new SeatReadyEvt { SeatId = seat });
        // The first to be ready only waits; the second one's call goes on.
        if (!table.Seats[1 - seat].IsReady) return;

        if (cashier.TryTakeStakes(table))
        {
            Start(table);
            return;
        }
        // Afterwards IsReady tells who could have paid: a seat that is short of coins loses it,
        // the other keeps it.
        foreach (var poor in table.Seats) poor.IsReady = cashier.CanAfford(poor, table.Room.Stake);
        table.Phase = TablePhase.Void;
    }

    /// <summary>
    /// Throws nothing: the dice have been fixed since the turn was set up, and this uncovers them.
    /// It works once in a turn.
    /// </summary>
    public bool Roll(Table table, int seat)
    {
        if (!MayPlay(table, seat) || table.Turn.IsRolled) return false;
        table.Turn.IsRolled = true;
        if (table.Seats[seat].Rolls.Count < MostRolls) table.Seats[seat].Rolls.Add(table.Turn.Roll);
        if (table.Turn.Roll[0] == table.Turn.Roll[1])
        {
            table.Seats[seat].Note(Deed.RollDouble);
            if (table.Turn.Roll[0] == HighestDie) table.Seats[seat].Note(Deed.RollSixes);
        }
        // The roller is left out because he got these dice with the end of the turn before.
        audience.AllBut(table, seat).PushDiceRolled(new DiceRolledEvt { SeatId = seat, DiceRolls = [.. table.Turn.Roll] });
        return true;
    }

    public bool Move(Table table, int seat, TableMove move)
    {
        if (!MayPlay(table, seat) || !table.Turn.IsRolled || !MovesLeft(table).Exists(move.IsSameAs)) return false;
        // Keeps the board's version of the move, which is what TakeBack and the count of hits rely
        // on.
        table.Turn.Moves.Add(table.Board.Make(seat, move));
        // Told before the game may end, so that the others see the last checker go before they
        // hear who won.
        Tell(table, seat, move, undo: null);
        if (table.Board.HasBorneOffAll(seat)) End(table, seat, Ending.BorneOff);
        return true;
    }

    /// <param name="move">The last move, as it was made.</param>
    public bool TakeBack(Table table, int seat, TableMove move)
    {
        // Moves come back one by one, the latest first. The caller must also agree on whether it
        // hit, or his board differs from this one.
        if (!MayPlay(table, seat) || table.Turn.Moves is not [.., var last] || !last.IsSameAs(move) || last.DidHit != move.DidHit) return false;
        table.Turn.Moves.RemoveAt(table.Turn.Moves.Count - 1);
        table.Board.TakeBack(seat, last);
        Tell(table, seat, last, new UndoData { CheckerWasHit = last.DidHit });
        return true;
    }

    public bool EndTurn(Table table, int seat)
    {
        // The turn can't end while any legal move is left. If there was none from the start, it
        // ends without a move.
        if (!MayPlay(table, seat) || !table.Turn.IsRolled || MovesLeft(table).Count > 0) return false;
        // Counted now, because the turn that holds the moves is replaced below.
        int next = 1 - seat, hits = table.Turn.Moves.Count(move => move.DidHit);
        if (hits > 0) table.Seats[seat].Note(Deed.HitChecker, hits);
        // Not a single move was possible, which is credited to the opponent.
        if (table.Turn.Moves.Count == 0) table.Seats[next].Note(Deed.BlockOpponent);
        table.Seats[seat].HasHit |= hits > 0;
        table.Seats[next].WasHit |= hits > 0;
        table.Seats[seat].TurnsUntilBoardSwitch = Math.Max(0, table.Seats[seat].TurnsUntilBoardSwitch - 1);
        // The new turn is built from the old one before it takes its place. Its dice are thrown
        // here, ahead of the call that rolls them.
        table.Turn = new Turn
        {
            Number = table.Turn.Number + 1, Seat = next, Roll = Throw(table), FollowsHit = table.Turn.Moves.Exists(move => move.DidHit),
        };
        table.Clock.StartTurn(next, TimeLimits.Grace, TimeLimits.Grace);

        int reserve = table.Clock.ReserveOf(next).WholeSeconds();
        // Three versions of one event: only the next player learns the coming dice. The one who
        // has finished and the watchers are told without them.
        audience.Only(table, seat).PushEndSelfTurn(
            new EndSelfTurnEvt { SeatId = seat, NextRemainingHardTimeout = reserve, BoardSwitchCooldown = BoardWaitOf(seat) });
        audience.Only(table, next).PushEndTurn(new EndTurnEvt
        {
            SeatId = seat,
            NextRemainingHardTimeout = reserve,
            BoardSwitchCooldown = BoardWaitOf(next),
            NextScheduledDiceRoll = [.. table.Turn.Roll],
        });
        audience.Only(table, Seat.Nobody).PushEndTurn(new EndTurnEvt { SeatId = seat, NextRemainingHardTimeout = reserve });
        return true;

        BoardSwitchCooldownChangedInfo BoardWaitOf(int receiver) => new() { NextBoardSwitchCooldown = table.BoardWaitOf(receiver) };
    }

    /// <summary>A game that runs is lost; one that has not begun is called off.</summary>
    public void Resign(Table table, int seat)
    {
        // The table is then void, so the next line returns and nobody wins or pays.
        if (table.Phase == TablePhase.Created) table.Phase = TablePhase.Void;
        if (table.Phase != TablePhase.Running) return;
        audience.Everyone(table).PushSeatLeft(new SeatLeftEvt { SeatId = seat, Reason = LeaveGameReason.RESIGN });
        End(table, 1 - seat, Ending.Resigned);
    }

    /// <summary>
    /// Needs a game that has begun, since the Cashier reads its starting time.
    /// </summary>
    public void End(Table table, int winner, Ending ending)
    {
        table.Clock.Stop();
        (table.Phase, table.EndedAt, table.Cube.OfferedAt, table.Clock.IsHalted) = (TablePhase.Done, table.Clock.ReckonedAt, null, false);
        table.Result = cashier.Settle(table, winner, ending);
        audience.Everyone(table).PushGameWon(table.Result);
    }

    /// <summary>
    /// While a double is unanswered, neither seat can roll, move, take back or end the turn.
    /// </summary>
    private static bool MayPlay(Table table, int seat) =>
        table.Phase == TablePhase.Running && table.Turn.Seat == seat && table.Cube.OfferedAt is null;

    private static List<TableMove> MovesLeft(Table table) => table.Board.FindMoves(table.Turn.Seat, table.Turn.DiceLeft());

    private void Start(Table table)
    {
        // The opening is thrown again until the dice differ. The ties are kept, because clients
        // are sent all the throws.
        List<int[]> throws = [Throw(table)];
        while (throws[^1][0] == throws[^1][1]) throws.Add(Throw(table));
        int[] deciding = throws[^1];
        // The first die is seat 0's, the second seat 1's: 3 and 5 let seat 1 start.
        int starter = deciding[0] > deciding[1] ? 0 : 1;

        (table.Phase, table.StartedAt) = (TablePhase.Running, table.Clock.ReckonedAt);
        features.Tell(feature => feature.GameBegan(table));
        // The starter plays the deciding dice, higher first, so 3 and 5 become 5 and 3. As they
        // count as rolled, he can neither roll nor double in this turn.
        table.Turn = new Turn { Seat = starter, Roll = [deciding.Max(), deciding.Min()], IsRolled = true };
        // Each tie adds to the grace: three throws mean two ties, so twice TieGrace on top of
        // FirstGrace.
        table.Clock.StartTurn(
            starter, TimeLimits.FirstGrace + (TimeLimits.TieGrace * (throws.Count - 1)), TimeLimits.GraceAfterOpening);
        audience.Everyone(table).PushStartGame(
            new StartGameEvt { StartingSeatId = starter, Rolls = throws.ConvertAll(pair => new StartGameRoll { Dice = [.. pair] }) });
    }

    /// <summary>
    /// Chosen dice are used in pairs; a single one left over stays in the queue.
    /// </summary>
    private int[] Throw(Table table) =>
        table.ChosenDice.Count >= 2 ? [table.ChosenDice.Dequeue(), table.ChosenDice.Dequeue()] : dice.RollDice();

    /// <summary>
    /// A move and its undo are sent as the same kind of event; undo is null for a move just made.
    /// </summary>
    private void Tell(Table table, int seat, TableMove move, UndoData? undo)
    {
        var others = audience.AllBut(table, seat);
        var (source, target, used) = (move.Source, move.Target, move.Dice.ToList());
        if (source == BoardMove.NOT_SET)
            others.PushCheckerExitBar(new CheckerExitBarEvt { SeatId = seat, TargetPos = target, RollsConsumed = used, Undo = undo });
        else if (target == BoardMove.NOT_SET)
            others.PushCheckerBearOff(new CheckerBearOffEvt { SeatId = seat, SourcePos = source, RollsConsumed = used, Undo = undo });
        else
            others.PushCheckerMoved(
                new CheckerMovedEvt { SeatId = seat, SourcePos = source, TargetPos = target, RollsConsumed = used, Undo = undo });
    }
}
