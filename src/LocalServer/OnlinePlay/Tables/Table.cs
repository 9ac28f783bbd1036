using DataGameServer;

namespace LocalServer;

/// <summary>All that there is to one game. It is stored after every change, and read again for the next.</summary>
[StoredAs("Table")]
public sealed class Table
{
    public required string Id { get; init; }

    /// <summary>As it was when the table was opened: its stake holds for the whole game.</summary>
    public required Room Room { get; init; }

    public required Seat[] Seats { get; init; }
    public required TableBoard Board { get; init; }
    public required TableClock Clock { get; init; }
    public required DateTime CreatedAt { get; init; }

    /// <summary>Two who chose each other, by an invitation or a code, and not through a search.</summary>
    public bool IsPrivate { get; init; }

    /// <summary>They were friends when they sat down, whatever they are by its end.</summary>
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

    /// <summary>
    /// For whoever looks for a game to watch: not a private one, nor one of a newcomer or against a nameless bot. Residents have begun by the
    /// time that anybody looks.
    /// </summary>
    public bool IsOnShow() => !IsOver() && (Phase == TablePhase.Running || !HasPeople())
        && !IsPrivate && !Clock.IsHalted && Seats.All(seat => seat.UserId is not null);

    public bool HasPeople() => Seats.Any(seat => seat.Computer is null);

    /// <summary>Ready for the game to begin, and not only a while ago. The computer never leaves its seat.</summary>
    public bool IsThere(int seat) => Seats[seat] is { IsReady: true } one && (one.Computer is not null || Clock.Now < one.ReadyUntil);

    /// <summary>Whoever is on turn knows that the other has lost the line: to wait for him costs no time, and he may play on.</summary>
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

    /// <summary>Two who hit each other for ever do no more in a game than others in their longest.</summary>
    private const int MostOfDeed = 20;

    /// <summary>Null for a nameless bot, whose coins are the house's.</summary>
    public string? UserId { get; init; }

    /// <summary>Null for a person.</summary>
    public ComputerSeat? Computer { get; init; }

    public byte[] TokenHash { get; init; } = [];

    /// <summary>Once the game runs, all are but who hasn't been heard since the server was off, or its machine slept.</summary>
    public bool IsReady { get; set; }

    /// <summary>Before the game: so long what it has said holds, in the table's own time.</summary>
    public TimeSpan ReadyUntil { get; set; }

    /// <summary>What it has put up so far: as much as the other, unless an earlier build has doubled.</summary>
    public long Stake { get; set; }

    /// <summary>While its line is down: when it loses, in the table's own time.</summary>
    public TimeSpan? AwayUntil { get; set; }

    /// <summary>
    /// When the other was to have won, as he was told while its line was down. So long he may have left his window, and finds time to play when he
    /// comes back at that moment.
    /// </summary>
    public TimeSpan PromisedUntil { get; set; }

    /// <summary>The first of them, when two who hit each other for ever go on for days.</summary>
    public List<int[]> Rolls { get; init; } = [];

    /// <summary>In a turn that is over.</summary>
    public bool HasHit { get; set; }

    /// <summary>It has begun a turn with a checker on the bar.</summary>
    public bool WasHit { get; set; }

    public bool HasSentEmote { get; set; }

    /// <summary>How often it has done what quests ask for. That counts once the game does, with its end.</summary>
    public Dictionary<Deed, int> Deeds { get; init; } = [];

    public int DiceId { get; set; }

    /// <summary>The last that it has switched to.</summary>
    public int? BoardId { get; set; }

    public bool BringsBoard { get; set; }
    public int TurnsUntilBoardSwitch { get; set; }

    /// <summary>Null until it has said.</summary>
    public bool? WantsRematch { get; set; }

    public void Note(Deed deed, int times = 1) => Deeds[deed] = Math.Min(MostOfDeed, Deeds.GetValueOrDefault(deed) + times);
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

    /// <summary>So many moves.</summary>
    public int TakenBack { get; set; }

    /// <summary>The turn before this one has sent a checker to the bar.</summary>
    public bool FollowsHit { get; init; }

    public List<int> DicePlayed() => [.. Moves.SelectMany(move => move.Dice)];

    /// <summary>In the order of the roll, a double as four.</summary>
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

    /// <summary>The offer ends by then, however often the one who is asked loses the line and comes back.</summary>
    public TimeSpan AnswerBy { get; set; }
}
