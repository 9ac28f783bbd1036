using DataGameServer;

namespace LocalServer;

/// <summary>The cube: an offer before the roll, and its answer.</summary>
public sealed class Doubling(Referee referee, Audience audience, Cashier cashier)
{
    public bool MayOffer(Table table, int seat) =>
        table is { Phase: TablePhase.Running, Turn.IsRolled: false, Cube.OfferedAt: null }
        && table.Turn.Seat == seat && table.Cube.IsFreeTo(seat) && cashier.CanAfford(table.Seats[seat], RaiseOf(table));

    public static bool IsAsked(Table table, int seat) => table.Cube.OfferedAt is not null && table.Turn.Seat != seat;

    /// <summary>When a double counts as declined. While the player who is asked is disconnected, he has longer.</summary>
    public static TimeSpan? AnswerDue(Table table)
    {
        var due = table.Cube.OfferedAt + table.Clock.Limits.Answer;
        return due < table.Cube.AnswerBy && table.Seats[1 - table.Turn.Seat].AwayUntil is not null ? table.Cube.AnswerBy : due;
    }

    /// <summary>When the offer is withdrawn because the player who made it is disconnected: shortly after he has gone.</summary>
    public static TimeSpan? LapsesAt(Table table) => table.Seats[table.Turn.Seat].AwayUntil - TimeLimits.ToReturn + Attendance.Flicker;

    /// <summary>Gives the player who is asked time to answer when he comes back.</summary>
    public static void OfferAgain(Table table, int seat)
    {
        if (!IsAsked(table, seat)) return;
        var latest = table.Cube.AnswerBy - table.Clock.Limits.Answer;
        if (table.Cube.OfferedAt < latest) table.Cube.OfferedAt = table.Clock.Now < latest ? table.Clock.Now : latest;
    }

    public void Offer(Table table, int seat)
    {
        table.Cube.OfferedAt = table.Clock.Now;
        table.Cube.AnswerBy = table.Clock.Now + TimeLimits.ToReturn + table.Clock.Limits.Answer;
        table.Clock.Stop();
        table.Seats[seat].Note(Deed.OfferDouble);
        audience.AllBut(table, seat).PushDoubleRequested(
            new DoubleRequestedEvt { SeatId = seat, RequestedDoubleValue = 2 * table.Cube.Value });
    }

    public void Answer(Table table, bool takes)
    {
        var (doubler, taker) = (table.Turn.Seat, 1 - table.Turn.Seat);
        table.Cube.OfferedAt = null;
        if (takes)
        {
            cashier.Raise(table, RaiseOf(table));
            (table.Cube.Value, table.Cube.LastDoubler) = (2 * table.Cube.Value, doubler);
            // This goes before the answer, which clients show with the stake. That isn't always doubled: see Cashier.Raise.
            foreach (var attendee in audience.At(table))
            {
                long stake = attendee.IsWatcher ? table.LargerStake() : table.Seats[attendee.Seat].Stake;
                attendee.Socket.PushBetCoinsChanged(new BetCoinsChangedEvt { BetCoins = stake });
            }
        }
        audience.AllBut(table, taker).PushDoubleResponse(
            new DoubleResponseEvt { SeatId = taker, Accepted = takes, NewDoubleValue = table.Cube.Value });
        if (!takes)
        {
            referee.End(table, doubler, Ending.DoubleDeclined);
            return;
        }
        table.Clock.StartTurn(doubler, TimeLimits.Grace, TimeLimits.Grace);
        audience.Everyone(table).PushSoftTimeoutReset(new SoftTimeoutResetEvt { SeatId = doubler });
    }

    public void Withdraw(Table table)
    {
        table.Cube.OfferedAt = null;
        audience.Everyone(table).PushDoubleResponse(
            new DoubleResponseEvt { SeatId = table.Turn.Seat, Accepted = false, NewDoubleValue = table.Cube.Value });
        table.Clock.GoOn(table.Turn.Seat);
    }

    private static long RaiseOf(Table table) => table.Cube.Value * table.Room.Stake;
}
