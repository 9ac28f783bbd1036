using DataGameServer;

namespace LocalServer;

/// <summary>
/// A table as it is told to one who joins it. Nobody gets the same: each sees it from his own side, and only his own coming
/// roll.
/// </summary>
internal static class TableSnapshot
{
    public static GameConfigData Config(this Table table) => new()
    {
        SoftTimeoutSecs = table.Clock.Limits.Turn.WholeSeconds(),
        HardTimeoutSecs = table.Clock.Limits.Reserve.WholeSeconds(),
        MaxDoubleValue = Cube.Highest,
    };

    /// <param name="receiver">A seat, or <see cref="Seat.Nobody"/> for a watcher.</param>
    public static GameState SnapshotFor(this Table table, int receiver, Audience audience)
    {
        var now = table.Clock.ReckonedAt;
        return new GameState
        {
            GameId = table.Id,
            RunningState = table.Phase switch
            {
                TablePhase.Created => GameRunningState.CREATED,
                TablePhase.Running => GameRunningState.RUNNING,
                _ => GameRunningState.DONE,
            },
            DataStructCreationTimeTicksUtc = now.Ticks,
            GameCreatedSecsAgo = SecondsSince(table.CreatedAt),
            GameStartedSecsAgo = SecondsSince(table.StartedAt),
            TurnNumber = table.Turn.Number,
            BoardSeat0 = CheckersOf(table.Board.Seats[0]),
            BoardSeat1 = CheckersOf(table.Board.Seats[1]),
            GameSeat0 = SeatState(0),
            GameSeat1 = SeatState(1),
            ActivePlayer = TurnFor(table, receiver),
            CurrentBetDoublingValue = table.Cube.Value,
            LastDoublingRequesterSeatId = table.Cube.LastDoubler,
            ActiveDoublingRequest = table.Cube.OfferedAt is not { } offeredAt ? null : new GameActiveDoublingRequest
            {
                RequesterSeatId = table.Turn.Seat,
                RequestedSecondsAgo = (table.Clock.Now - offeredAt).TotalSeconds,
                RequestedDoublingValue = 2 * table.Cube.Value,
            },
            WinState = table.Result is not { } result ? null : new GameWinState
            {
                WinnerSeatId = result.SeatId, WonSecsAgo = SecondsSince(table.EndedAt), GameWonEvt = result,
            },
            CurrentBoardId = table.BoardId,
            LastBoardSwitcherSeatId = table.BoardSwitcher,
            CooldownBoardSwitchTurns = table.BoardWaitOf(receiver),
        };

        int SecondsSince(DateTime? moment) => (int)(now - (moment ?? now)).TotalSeconds;

        // Residents lose no line; they leave a finished table when they have had enough of it.
        bool HasMovedOn(Seat resident) => table.Phase == TablePhase.Done && resident.WantsRematch == false;

        GameStatePerSeat SeatState(int seat) => new()
        {
            // While the game runs, clients read from it whether it would be void without him.
            Ready = table.Phase == TablePhase.Created ? table.Seats[seat].IsReady : !table.Seats[seat].IsMissing,
            Connected = table.Seats[seat].Computer is null ? audience.SocketOf(table, seat) is not null : !HasMovedOn(table.Seats[seat]),
            ActiveDiceId = table.Seats[seat].DiceId,
            RemainingHardTimeout = table.Clock.ShownReserveOf(seat).WholeSeconds(),
            RealRemainingHardTimeout = table.Clock.ShownReserveOf(seat).TotalSeconds,
        };
    }

    /// <summary>Sends again what clients learn only from events, to one who joins after them.</summary>
    public static void TellWhatSnapshotLacks(this Table table, TableSocket socket)
    {
        foreach (var (number, seat) in table.Seats.Index())
        {
            if (table.Phase == TablePhase.Created && seat.BringsBoard)
                socket.PushDeclaredIntentToUseInitialBoard(new DeclaredIntentToUseInitialBoardEvt { SeatId = number });
            if (table.Phase == TablePhase.Running && seat.AwayUntil is not null)
                socket.PushSeatDisconnected(table.AbsenceOf(number));
        }
    }

    public static SeatDisconnectedEvt AbsenceOf(this Table table, int seat) => new()
    {
        SeatId = seat,
        RemainingSecondsBeforeDisconnectionTimeout = (table.Seats[seat].AwayUntil!.Value - table.Clock.Now).TotalSeconds,
    };

    /// <summary>How many turns this seat must wait for its next board. Nobody is told of the other's wait: his client would ignore the switch.</summary>
    public static int BoardWaitOf(this Table table, int receiver) =>
        receiver == Seat.Nobody ? 0 : table.Seats[receiver].TurnsUntilBoardSwitch;

    /// <summary>What watchers are shown as the stake.</summary>
    public static long LargerStake(this Table table) => Math.Max(table.Room.Stake, table.Seats.Max(seat => seat.Stake));

    public static int WholeSeconds(this TimeSpan span) => (int)Math.Ceiling(span.TotalSeconds);

    private static BoardStatePerSeat CheckersOf(SeatCheckers checkers) => new()
    {
        BoardCheckers = checkers.Points.Index().Where(point => point.Item > 0)
            .ToDictionary(point => (sbyte)point.Index, point => (sbyte)point.Item),
        BarCheckers = (sbyte)checkers.Bar,
        HomeCheckers = (sbyte)checkers.Off,
    };

    private static ActivePlayerState TurnFor(Table table, int receiver)
    {
        var turn = table.Turn;

        // The opening roll is one die of each seat, and the receiver's comes first. Watchers sit behind seat 0.
        bool isOtherDieFirst = turn.Number == 0 && Math.Max(receiver, 0) != turn.Seat;
        return new ActivePlayerState
        {
            SeatId = turn.Seat,
            RolledDice = turn.IsRolled,
            DiceRoll = !turn.IsRolled ? [] : isOtherDieFirst ? [turn.Roll[1], turn.Roll[0]] : [.. turn.Roll],
            ConsumedDiceRolls = turn.DicePlayed(),
            ScheduledDiceRoll = !turn.IsRolled && receiver == turn.Seat ? [.. turn.Roll] : [],
            RemainingSoftTimeout = table.Clock.TurnLeft().TotalSeconds,
        };
    }
}
