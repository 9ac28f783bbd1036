using DataGameServer;

namespace LocalServer;

/// <summary>A game with a winner, as the features that count games learn of it. Void tables are no games.</summary>
public sealed record FinishedGame
{
    /// <summary>A game that somebody gives up counts in contests once each player has rolled so often, the opening throw included.</summary>
    private const int FewestRolls = 3;

    public required string Id { get; init; }

    /// <summary>Says the game's kind, mode and stake.</summary>
    public required Room Room { get; init; }

    /// <summary>
    /// Whether the players were found by a search, and not by invitation or code. A rematch is like the game before. Boards for wins and the season's
    /// pass ask for no more than this.
    /// </summary>
    public bool IsMatched { get; init; } = true;

    /// <inheritdoc cref="Table.IsAmongFriends"/>
    public bool IsAmongFriends { get; init; }

    /// <summary>Whether the result was drawn by lot, for a game between residents.</summary>
    public bool IsDrawn { get; init; }

    public required DateTime StartedAt { get; init; }

    public required IReadOnlyList<FinishedSeat> Seats { get; init; }

    public required int WinnerSeat { get; init; }

    public GameWinType WinType { get; init; } = GameWinType.NORMAL;

    /// <summary>Running out of time counts as resigning.</summary>
    public GameWinReason Reason { get; init; } = GameWinReason.BEAROFF_ALL_CHECKERS;

    public int Cube { get; init; } = 1;

    /// <summary>
    /// Whether rankings, clubs, events with rooms of their own and ranked events count the win: the players were found by a search, and have played to
    /// the end or at least for a few rolls each.
    /// </summary>
    public bool CountsInContests => IsMatched
        // Players take turns, and the beginner's list lacks the opening throw: so both have had as many turns as the longer list has rolls.
        && (Reason == GameWinReason.BEAROFF_ALL_CHECKERS || Seats.Max(seat => seat.Rolls.Count) >= FewestRolls);

    /// <summary>
    /// Whether the hot board, ranked events and the advent calendar count it: for these, a game with a friend is none, though a search has found him.
    /// </summary>
    public bool IsAmongStrangers => IsMatched && !IsAmongFriends;

    public FinishedSeat Winner => Seats[WinnerSeat];

    public FinishedSeat Loser => Seats[1 - WinnerSeat];

    /// <summary>What has gone from the loser to the winner.</summary>
    public long CoinsWon => Winner.Earnings.CoinEarnings - Winner.Staked;

    /// <summary>The seats that have an account.</summary>
    public IEnumerable<(string UserId, FinishedSeat Seat, bool HasWon)> Players =>
        Seats.Index().Where(seat => seat.Item.UserId is not null).Select(seat => (seat.Item.UserId!, seat.Item, seat.Index == WinnerSeat));
}

/// <param name="UserId">Null for a nameless bot, and for an account that was deleted meanwhile.</param>
/// <param name="Staked">Doubles included.</param>
public sealed record FinishedSeat(string? UserId, long Staked)
{
    /// <summary>The rolls of this seat, in their order.</summary>
    public IReadOnlyList<(int First, int Second)> Rolls { get; init; } = [];

    /// <summary>How many checkers the player has borne off.</summary>
    public int BorneOff { get; init; }

    /// <inheritdoc cref="LocalServer.Seat.HasHit"/>
    public bool HasHit { get; init; }

    /// <inheritdoc cref="LocalServer.Seat.WasHit"/>
    public bool WasHit { get; init; }

    /// <inheritdoc cref="LocalServer.Seat.Deeds"/>
    public IReadOnlyDictionary<Deed, int> Deeds { get; init; } = new Dictionary<Deed, int>();

    /// <summary>The board that this seat had chosen, if it has told.</summary>
    public int? BoardId { get; init; }

    /// <summary>As the end of the game tells it. The table fills in the coins; features add what they give.</summary>
    public GameWonPerSeatData Earnings { get; init; } = new();
}
