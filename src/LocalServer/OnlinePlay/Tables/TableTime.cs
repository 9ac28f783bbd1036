namespace LocalServer;

/// <summary>What happens at a table without a message: time runs out, and residents and bots play.</summary>
public sealed class TableTime(Referee referee, Doubling doubling, ComputerPlayer computer, SmallTalk smallTalk, Visitors visitors)
{
    /// <summary>A game among residents that nobody has watched for so long isn't played out: it is over.</summary>
    private static readonly TimeSpan LongestUnseen = TimeSpan.FromMinutes(2);

    /// <summary>When something happens next without a message, in the server's time; null if nothing will.</summary>
    public DateTime? NextDue(Table table) => Next(table)?.Due;

    /// <summary>Brings a table up to now: everything that was due since its last change happens, each at its own moment.</summary>
    public void RunUntil(Table table, DateTime now)
    {
        if (!table.HasPeople() && table.Clock.ReckonedAt < now - LongestUnseen)
        {
            table.RunUntil(now);
            referee.Resign(table, 1 - table.Turn.Seat);
            return;
        }
        while (Next(table) is var (due, happen) && due <= now)
        {
            table.RunUntil(due);
            happen();
            Notice(table);
        }
        table.RunUntil(now);
    }

    /// <summary>Lets residents and bots look, after every change, whether there is something for them to do.</summary>
    public void Notice(Table table)
    {
        for (int seat = 0; seat < table.Seats.Length; seat++)
        {
            if (table.Seats[seat].Computer is null) continue;
            computer.Notice(table, seat);
            smallTalk.Notice(table, seat);
        }
        visitors.Notice(table);
    }

    private (DateTime Due, Action Happen)? Next(Table table)
    {
        if (table.Clock.IsHalted) return table.Clock.RejoinBy is { } rejoinBy ? (rejoinBy, () => Abandon(table)) : null;
        if (Deadlines(table).Where(deadline => deadline.At is not null).ToList() is not { Count: > 0 } deadlines) return null;
        var (at, happen) = deadlines.MinBy(deadline => deadline.At);
        return (table.Clock.ToServerTime(at!.Value), happen);
    }

    private IEnumerable<(TimeSpan? At, Action Happen)> Deadlines(Table table)
    {
        if (table.Phase == TablePhase.Void) yield break;
        foreach (var (number, seat) in table.Seats.Index())
        {
            yield return (seat.Computer?.StepsAt, () => computer.Step(table, number));
            yield return (seat.Computer?.Remark?.At, () => smallTalk.Speak(table, number));
            if (table.Phase == TablePhase.Running) yield return (seat.AwayUntil, () => referee.End(table, 1 - number, Ending.Resigned));
        }

        if (table.Phase == TablePhase.Created)
        {
            yield return (TimeLimits.ToGetReady, () => table.Phase = TablePhase.Void);
        }
        else if (table.Cube.OfferedAt is not null)
        {
            yield return (Doubling.AnswerDue(table), () => doubling.Answer(table, takes: false));
            yield return (Doubling.LapsesAt(table), () => doubling.Withdraw(table));
        }
        else if (table.Phase == TablePhase.Running && !table.AwaitsReturn())
        {
            yield return (table.Clock.RunsOutAt(), () => referee.End(table, 1 - table.Turn.Seat, Ending.Resigned));
        }
    }

    /// <summary>Ends a game to which nobody has come back after a restart. Of two people, the one on turn loses.</summary>
    private void Abandon(Table table)
    {
        table.Clock.IsHalted = false;
        referee.Resign(table, table.Seats[table.Turn.Seat].Computer is null ? table.Turn.Seat : 1 - table.Turn.Seat);
    }
}
