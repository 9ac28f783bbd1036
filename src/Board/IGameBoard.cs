namespace Board;

/// <summary>What the rules need to know of the 24 points.</summary>
public interface IGameBoard
{
    ICheckerPoint GetCheckerPoint(int position);

    Checker? GetCheckerOnTop(int position);

    /// <summary>Whether one stands on any point, on top or not. Bars and homes are not looked at.</summary>
    bool HasCheckersOfColor(CheckerColor color);
}

public interface ICheckerPoint
{
    int Count { get; }

    Checker? Top { get; }
}

public interface ICheckerBars
{
    int GetBarCount(ControllerDirection direction);
}
