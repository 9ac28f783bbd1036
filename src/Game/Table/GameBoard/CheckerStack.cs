using Board;

namespace Game;

/// <summary>The checkers that stand on one place, the lowest first.</summary>
public sealed class CheckerStack(int capacity = 0) : List<GameChecker>(capacity), ICheckerPoint
{
    Checker? ICheckerPoint.Top => Peek()?.Checker;

    public GameChecker? Peek() => Count > 0 ? this[^1] : null;

    public GameChecker? Pop()
    {
        var top = Peek();
        if (top != null) RemoveAt(Count - 1);
        return top;
    }

    public bool HasCheckerOfColor(CheckerColor color) => Peek()?.Color == color;
}
