using BackgammonAI;
using Board;

namespace LocalServer;

/// <summary>One seat's checkers, on points as they are numbered on the wire: in from the bar on 0 to 5, home on 18 to 23.</summary>
public sealed class SeatCheckers
{
    public int[] Points { get; init; } = new int[GameBoardRules.PointCount];
    public int Bar { get; set; }
    public int Off { get; set; }
}

/// <summary>A move as it was made, so that it can be taken back. The bar and the tray are <see cref="BoardMove.NOT_SET"/>.</summary>
public sealed record TableMove(int Source, int Target, int[] Dice, bool DidHit = false)
{
    public static TableMove Of(BoardMove move) => new(move.Source, move.Target, move.RollsUsed);

    public bool IsSameAs(TableMove other) => Source == other.Source && Target == other.Target && Dice.SequenceEqual(other.Dice);
}

/// <summary>The checkers of both seats. What they may do is asked of the same rules by which the client offers moves.</summary>
public sealed record TableBoard(SeatCheckers[] Seats)
{
    /// <summary>The rules are always asked from the mover's side, who is given this colour and direction.</summary>
    private const CheckerColor Mover = CheckerColor.Black;
    private const ControllerDirection Forward = ControllerDirection.FORWARD;

    private const int CheckersOfASide = 15;
    private const int HomePoints = 6;
    private const int None = BoardMove.NOT_SET;

    /// <summary>Black takes seat 0.</summary>
    public static TableBoard From(BoardPreset preset) => new(
    [
        Place(preset.BlackBoardCheckers, preset.BlackBarCheckers, preset.BlackHomeCheckers),
        Place(preset.WhiteBoardCheckers, preset.WhiteBarCheckers, preset.WhiteHomeCheckers),
    ]);

    /// <summary>Whether a game can begin so: each side with something to play and at most fifteen, and no point held by both.</summary>
    public static bool IsPossible(BoardPreset preset) =>
        IsPossible(preset.BlackBoardCheckers, preset.BlackBarCheckers, preset.BlackHomeCheckers)
        && IsPossible(preset.WhiteBoardCheckers, preset.WhiteBarCheckers, preset.WhiteHomeCheckers)
        && !preset.BlackBoardCheckers.Any(black => black.Count > 0
            && preset.WhiteBoardCheckers.Any(white => white.Count > 0 && white.Point == Mirror(black.Point)));

    public bool HasBorneOffAll(int seat) => Seats[seat].Bar == 0 && !Seats[seat].Points.AsSpan().ContainsAnyExcept(0);

    /// <summary>How badly a seat has lost once the other has borne off all.</summary>
    public DataGameServer.GameWinType DefeatOf(int seat) => Seats[seat] switch
    {
        { Off: > 0 } => DataGameServer.GameWinType.NORMAL,
        var loser when loser.Bar > 0 || loser.Points.AsSpan(0, HomePoints).ContainsAnyExcept(0) => DataGameServer.GameWinType.BACKGAMMON,
        _ => DataGameServer.GameWinType.GAMMON,
    };

    /// <summary>Every move that a player is offered, those of several dice too.</summary>
    public List<TableMove> FindMoves(int seat, int[] dice)
    {
        if (dice.Length == 0) return [];
        var board = SeenFrom(seat);
        var moves = Seats[seat].Bar is > 0 and var waiting
            ? GameBoardRules.FindPossibleBarExitDropPoints(board, waiting, Mover, Forward, useOnlyOneRoll: waiting > 1, dice, out _)
            : GameBoardRules.FindLegalMoves(board, Mover, Forward, dice)
                .SelectMany(checker => checker.BearOffMove is { } off ? [.. checker.PossibleMoves, off] : checker.PossibleMoves);
        return [.. moves.Select(TableMove.Of)];
    }

    /// <summary>All that a computer player is shown.</summary>
    public AIInput ToInput(int seat, int[] dice)
    {
        var board = SeenFrom(seat);
        return new AIInput(board, board, Mover, Forward) { DiceRolls = [.. dice] };
    }

    /// <summary>The legal moves into which a computer player's plan turns.</summary>
    public List<TableMove> Follow(List<CheckerOperation> plan, int seat, int[] dice)
    {
        var (board, left, moves) = (SeenFrom(seat), dice.ToList(), new List<TableMove>());
        while (left.Count > 0 && PlannedTurn.TakeNextMove(board, board, Mover, Forward, [.. left], plan) is { } move)
        {
            left.Remove(move.RollsUsed[0]);
            moves.Add(TableMove.Of(move) with { DidHit = board.Make(move, Forward) });
        }
        return moves;
    }

    public TableMove Make(int seat, TableMove move)
    {
        var made = move with { DidHit = move.Target != None && Seats[1 - seat].Points[Mirror(move.Target)] == 1 };
        Shift(seat, made, 1);
        return made;
    }

    public void TakeBack(int seat, TableMove made) => Shift(seat, made, -1);

    private static int Mirror(int point) => GameBoardRules.PointCount - 1 - point;

    private static SeatCheckers Place(IEnumerable<SetupElement> onBoard, int bar, int off)
    {
        var checkers = new SeatCheckers { Bar = bar, Off = off };
        foreach (var (point, count) in onBoard) checkers.Points[Mirror(point)] += count;
        return checkers;
    }

    private static bool IsPossible(IReadOnlyList<SetupElement> onBoard, int bar, int off) =>
        onBoard.All(stack => stack is { Point: >= 0 and < GameBoardRules.PointCount, Count: >= 0 and <= CheckersOfASide })
        && bar is >= 0 and <= CheckersOfASide && off >= 0
        && onBoard.Sum(stack => stack.Count) + bar is > 0 and var inPlay && off <= CheckersOfASide - inPlay;

    private static SetupElement[] ToSetup(SeatCheckers checkers) =>
        [.. checkers.Points.Select((count, point) => new SetupElement(Mirror(point), count)).Where(stack => stack.Count > 0)];

    private void Shift(int seat, TableMove move, int by)
    {
        var (own, other) = (Seats[seat], Seats[1 - seat]);
        if (move.Source == None) own.Bar -= by;
        else own.Points[move.Source] -= by;
        if (move.Target == None) own.Off += by;
        else own.Points[move.Target] += by;
        if (!move.DidHit) return;
        other.Points[Mirror(move.Target)] -= by;
        other.Bar += by;
    }

    private VirtualGameBoard SeenFrom(int seat)
    {
        var (own, other) = (Seats[seat], Seats[1 - seat]);
        var preset = new BoardPreset
        {
            BlackBoardCheckers = ToSetup(own), BlackBarCheckers = own.Bar, BlackHomeCheckers = own.Off,
            WhiteBoardCheckers = ToSetup(other), WhiteBarCheckers = other.Bar, WhiteHomeCheckers = other.Off,
        };
        return new VirtualGameBoard(preset, forwardColor: Mover);
    }
}
