/*
 * Keeps all checkers of a game as stacks: points by real index, bars and homes by direction. The
 * constructor fills them from a preset, and from then on Make alone moves checkers. It checks no
 * rules, so a move has to be found legal before it is played here.
 */
namespace Board;

/// <summary>A whole board without views, with its bars and homes: for a server, and for games that nobody watches.</summary>
public sealed class VirtualGameBoard : IGameBoard, ICheckerBars
{
    private readonly CheckerColor forwardColor;
    private readonly Stack[] points = [.. Enumerable.Range(0, GameBoardRules.PointCount).Select(_ => new Stack())];
    /// <summary>
    /// The direction's number is the index here and in the homes, so FORWARD and REVERSED have to
    /// stay 0 and 1.
    /// </summary>
    private readonly Stack[] bars = [new(), new()];
    private readonly Stack[] homes = [new(), new()];

    /// <param name="forwardColor">The colour that moves FORWARD.</param>
    public VirtualGameBoard(BoardPreset preset, CheckerColor forwardColor)
    {
        this.forwardColor = forwardColor;
        Place(CheckerColor.White, preset.WhiteBoardCheckers, preset.WhiteBarCheckers, preset.WhiteHomeCheckers);
        Place(CheckerColor.Black, preset.BlackBoardCheckers, preset.BlackBarCheckers, preset.BlackHomeCheckers);
    }

    public ICheckerPoint GetCheckerPoint(int position) => points[position];

    public Checker? GetCheckerOnTop(int position) => points[position].Top;

    public bool HasCheckersOfColor(CheckerColor color) => points.Any(point => point.Any(checker => checker.Color == color));

    public int GetBarCount(ControllerDirection direction) => bars[(int)direction].Count;

    public int GetHomeCount(ControllerDirection direction) => homes[(int)direction].Count;

    /// <summary>Plays a move that the rules have found for this side. Whoever is hit goes to its bar.</summary>
    /// <returns>Whether it hit.</returns>
    public bool Make(BoardMove move, ControllerDirection direction)
    {
        // Without a source the checker enters from the bar. An empty stack throws here, before
        // anything has changed.
        var mover = (move.Source == BoardMove.NOT_SET ? bars[(int)direction] : points[move.Source]).Pop();
        if (move.Target == BoardMove.NOT_SET)
        {
            homes[(int)direction].Push(mover);
            return false;
        }

        var target = points[move.Target];
        var hits = target.Top is { } other && other.Color != mover.Color;
        // The hit checker leaves before the mover lands, or Pop would take the mover. One Pop is
        // enough only because the rules let nobody land on two or more of the other side.
        if (hits) bars[(int)direction.Opposite()].Push(target.Pop());
        target.Push(mover);
        return hits;
    }

    private void Place(CheckerColor color, IEnumerable<SetupElement> onBoard, int onBar, int atHome)
    {
        // Preset points count from each side's own home, so the same number means different real
        // points for the two colours.
        var direction = color == forwardColor ? ControllerDirection.FORWARD : ControllerDirection.REVERSED;
        foreach (var (point, count) in onBoard) Add(points[GameBoardRules.ToRealPointIndex(point, direction)], count);
        Add(bars[(int)direction], onBar);
        Add(homes[(int)direction], atHome);

        void Add(Stack stack, int count)
        {
            for (var i = 0; i < count; i++) stack.Push(new Checker(color));
        }
    }

    private sealed class Stack : Stack<Checker>, ICheckerPoint
    {
        public Checker? Top => TryPeek(out var top) ? top : null;
    }
}
