using DataMainServer.Matchmaking;

namespace LocalServer;

/// <summary>How long a mode lets its players take.</summary>
/// <param name="Turn">The time for each turn.</param>
/// <param name="Reserve">More time for the whole game, used when a turn's time is up.</param>
/// <param name="Answer">The time to answer a double: what the client's dialog counts down, and a little for the way.</param>
public sealed record TimeLimits(TimeSpan Turn, TimeSpan Reserve, TimeSpan Answer)
{
    public static readonly TimeSpan ToGetReady = TimeSpan.FromSeconds(30), ToReturn = TimeSpan.FromSeconds(60);

    /// <summary>Time for the client's animations, which its clock doesn't show: for a turn, for the opening, and for each tie in it.</summary>
    public static readonly TimeSpan
        Grace = TimeSpan.FromSeconds(2), FirstGrace = TimeSpan.FromSeconds(10), TieGrace = TimeSpan.FromSeconds(3);

    /// <summary>What is left of the first turn's grace when the clients have shown the opening.</summary>
    public static readonly TimeSpan GraceAfterOpening = TimeSpan.FromSeconds(5);

    private static readonly TimeLimits Usual = new(TimeSpan.FromSeconds(25), TimeSpan.FromSeconds(120), TimeSpan.FromSeconds(18));
    private static readonly TimeLimits Blitz = new(TimeSpan.Zero, TimeSpan.FromSeconds(180), TimeSpan.FromSeconds(9));

    public static TimeLimits Of(GameMode mode) => mode == GameMode.BLITZ ? Blitz : Usual;
}

/// <summary>
/// A table's own time, and the seats' clocks in it. It runs with the server's, except that it stands from a restart until somebody is
/// back: so every deadline of a table is kept in this time, and none has to be moved.
/// </summary>
public sealed class TableClock
{
    public required TimeLimits Limits { get; init; }

    /// <summary>What each seat has left for the whole game. Of the running turn it isn't taken off yet.</summary>
    public required TimeSpan[] Reserves { get; init; }

    /// <summary>The server's time for which <see cref="Now"/> holds.</summary>
    public required DateTime ReckonedAt { get; set; }

    public TimeSpan Now { get; set; }

    /// <summary>The server has been restarted, and nobody has rejoined yet.</summary>
    public bool IsHalted { get; set; }

    /// <summary>While halted: the server's time by which a player must have rejoined. It is set when one of them signs in.</summary>
    public DateTime? RejoinBy { get; set; }

    /// <summary>Whose clock runs.</summary>
    public int Running { get; set; } = Seat.Nobody;

    /// <summary>When the running turn's time is up, its grace included. After that the reserve runs.</summary>
    public TimeSpan TurnEndsAt { get; set; }

    /// <summary>The part of the running turn's time that clients don't show.</summary>
    public TimeSpan Unseen { get; set; }

    /// <summary>What was left of the turn's time when the clocks were stopped.</summary>
    public TimeSpan TurnKept { get; set; }

    public static TableClock Of(GameMode mode, DateTime now)
    {
        var limits = TimeLimits.Of(mode);
        return new TableClock { Limits = limits, Reserves = [limits.Reserve, limits.Reserve], ReckonedAt = now, TurnKept = limits.Turn };
    }

    /// <param name="holdsTurn">The time of who is on turn stands meanwhile.</param>
    public void RunUntil(DateTime time, bool holdsTurn)
    {
        if (time <= ReckonedAt) return;
        if (!IsHalted)
        {
            Now += time - ReckonedAt;
            if (holdsTurn) TurnEndsAt += time - ReckonedAt;
        }
        ReckonedAt = time;
    }

    /// <summary>Leaves out the time until then: the server's machine has slept.</summary>
    public void Skip(DateTime time)
    {
        if (time <= ReckonedAt) return;
        RejoinBy += time - ReckonedAt;
        ReckonedAt = time;
    }

    public DateTime ToServerTime(TimeSpan moment) => ReckonedAt + (moment - Now);

    /// <param name="unseen">What is left of the grace when the clients' clocks start.</param>
    public void StartTurn(int seat, TimeSpan grace, TimeSpan unseen)
    {
        Stop();
        (Running, Unseen, TurnEndsAt) = (seat, unseen, Now + grace + Limits.Turn);
    }

    /// <summary>Lets the clock run on, with the time that was left when it was stopped.</summary>
    public void GoOn(int seat) => (Running, Unseen, TurnEndsAt) = (seat, TimeSpan.Zero, Now + TurnKept);

    public void EndGrace()
    {
        if (TurnEndsAt > Now + Limits.Turn) (Unseen, TurnEndsAt) = (TimeSpan.Zero, Now + Limits.Turn);
    }

    public void Stop()
    {
        if (Running == Seat.Nobody) return;
        (Reserves[Running], TurnKept) = (ReserveOf(Running), TurnLeft());
        Running = Seat.Nobody;
    }

    /// <summary>What is left of the turn's time, as clients show it.</summary>
    public TimeSpan TurnLeft() => Running == Seat.Nobody ? TurnKept : Within(TurnEndsAt - Unseen - Now, Limits.Turn);

    public TimeSpan ReserveOf(int seat) => seat == Running ? Within(RunsOutAt() - Now, Reserves[seat]) : Reserves[seat];

    /// <summary>What is left of the reserve, as clients show it: there it runs as soon as the turn's time without its grace is over.</summary>
    public TimeSpan ShownReserveOf(int seat) => seat == Running ? Within(RunsOutAt() - Unseen - Now, Reserves[seat]) : Reserves[seat];

    public TimeSpan RunsOutAt() => TurnEndsAt + Reserves[Running];

    private static TimeSpan Within(TimeSpan span, TimeSpan most) => TimeSpan.FromTicks(Math.Clamp(span.Ticks, 0, most.Ticks));
}
