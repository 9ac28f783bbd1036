using DataGameServer;

namespace LocalServer;

/// <summary>All that there is to one game. It is stored after every change, and read again for the next.</summary>
[StoredAs("Table")]
public sealed class Table
{
    public required string Id { get; init; }

    /// <summary>The room as it was when the table was opened: its stake holds for the whole game.</summary>
    public required Room Room { get; init; }

    public required Seat[] Seats { get; init; }
    public required TableBoard Board { get; init; }
    public required TableClock Clock { get; init; }
    public required DateTime CreatedAt { get; init; }

    /// <summary>The two have chosen each other, by an invitation or a code: no search has found them.</summary>
    public bool IsPrivate { get; init; }

    /// <summary>The two were friends when they sat down.</summary>
    public bool IsAmongFriends { get; init; }

    public TablePhase Phase { get; set; }
    public DateTime? StartedAt { get; set; }
    public DateTime? EndedAt { get; set; }
    public GameWonEvt? Result { get; set; }
    public Turn Turn { get; set; } = new();
    public Cube Cube { get; init; } = new();

    /// <summary>Dice that fall before chance takes over; see <see cref="TableSetup"/>.</summary>
    public Queue<int> ChosenDice { get; init; } = [];

    /// <summary>The look that the board has been switched to, or 0.</summary>
    public int BoardId { get; set; }

    public int BoardSwitcher { get; set; } = Seat.Nobody;

    public Visitor? Visitor { get; set; }

    public bool IsOver() => Phase is TablePhase.Done or TablePhase.Void;

    /// <summary>Whether whoever looks for a game to watch may find this one. Private games, and those against a nameless bot, aren't listed.</summary>
    public bool IsOnShow() => !IsOver() && (Phase == TablePhase.Running || !HasPeople())
        && !IsPrivate && !Clock.IsHalted && Seats.All(seat => seat.UserId is not null);

    public bool HasPeople() => Seats.Any(seat => seat.Computer is null);

    /// <summary>While the opponent of the seat on turn is disconnected, that seat's clock stands. It may play on.</summary>
    public bool AwaitsReturn() => Clock.Running != Seat.Nobody && Seats[1 - Clock.Running] is { AwayUntil: not null };

    public void RunUntil(DateTime time) => Clock.RunUntil(time, holdsTurn: AwaitsReturn());

    public int SeatOf(string userId) => Array.FindIndex(Seats, seat => seat.UserId == userId);
}

[StoredAs("TablePhase")]
public enum TablePhase
{
    Created,
    Running,
    Done,

    /// <summary>Given up before it started. Nothing is kept of it.</summary>
    Void,
}

public sealed class Seat
{
    public const int Nobody = -1;

    /// <summary>Null for a nameless bot, whose coins are the house's.</summary>
    public string? UserId { get; init; }

    /// <summary>Null for a person.</summary>
    public ComputerSeat? Computer { get; init; }

    public byte[] TokenHash { get; init; } = [];

    /// <summary>The player has sat down, and the game may begin.</summary>
    public bool IsReady { get; set; }

    /// <summary>
    /// Nothing has been heard of the player since the server last started, or its machine last woke. He may not know that the game goes on, so he
    /// can't lose it by staying away.
    /// </summary>
    public bool IsMissing { get; set; }

    /// <summary>The coins that this seat has paid so far, doubles included.</summary>
    public long Stake { get; set; }

    /// <summary>While its player is disconnected: when he loses the game, in the table's own time.</summary>
    public TimeSpan? AwayUntil { get; set; }

    public List<int[]> Rolls { get; init; } = [];

    /// <summary>It has sent a checker to the bar. Like <see cref="WasHit"/>, it is known once the turn is over.</summary>
    public bool HasHit { get; set; }

    /// <summary>It has begun a turn with a checker on the bar.</summary>
    public bool WasHit { get; set; }

    public bool HasSentEmote { get; set; }

    /// <summary>How often it has done what quests ask for. They count it when the game ends.</summary>
    public Dictionary<Deed, int> Deeds { get; init; } = [];

    public int DiceId { get; set; }

    /// <summary>The board that this seat has switched to last.</summary>
    public int? BoardId { get; set; }

    public bool BringsBoard { get; set; }
    public int TurnsUntilBoardSwitch { get; set; }

    /// <summary>Null until the player has answered.</summary>
    public bool? WantsRematch { get; set; }

    public void Note(Deed deed, int times = 1) => Deeds[deed] = Deeds.GetValueOrDefault(deed) + times;
}

public sealed class Turn
{
    /// <summary>0 is played with the opening roll.</summary>
    public int Number { get; init; }

    public int Seat { get; init; }

    /// <summary>Thrown as the turn begins. Until it is rolled, only its own seat knows it.</summary>
    public int[] Roll { get; init; } = [];

    public bool IsRolled { get; set; }
    public List<TableMove> Moves { get; init; } = [];

    /// <summary>The turn before this one has sent a checker to the bar.</summary>
    public bool FollowsHit { get; init; }

    public List<int> DicePlayed() => [.. Moves.SelectMany(move => move.Dice)];

    /// <summary>The dice that are still to be played, in the order of the roll. A double has four.</summary>
    public int[] DiceLeft()
    {
        List<int> dice = Roll[0] == Roll[1] ? [.. Roll, .. Roll] : [.. Roll];
        foreach (int die in DicePlayed()) dice.Remove(die);
        return [.. dice];
    }
}

public sealed class Cube
{
    public const int Highest = 64;

    public int Value { get; set; } = 1;
    public int LastDoubler { get; set; } = Seat.Nobody;

    public bool IsFreeTo(int seat) => Value < Highest && LastDoubler != seat;

    /// <summary>While the seat on turn waits for the answer to its double: when it asked, in the table's own time.</summary>
    public TimeSpan? OfferedAt { get; set; }

    /// <summary>The latest end of the offer. A player who has lost his connection is asked again when he is back, but not for longer than this.</summary>
    public TimeSpan AnswerBy { get; set; }
}
