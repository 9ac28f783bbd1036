using System.Numerics;
using Engine;

namespace Game;

/// <summary>The board as it stands on the table. Its checkers lie with their middles in the plane of the origin, so the wood is half a checker lower.</summary>
public static class BoardViewLook
{
    /// <summary>Where the view shows the board's material.</summary>
    public const string Wood = "Wood";

    /// <summary>Of one checker.</summary>
    public const float Radius = BoardPlan.CheckerRadius / BoardPlan.Unit, Thickness = 0.2f;

    /// <summary>All of the board's wood.</summary>
    public static readonly Box3 Bounds = new(
        BoardPlan.InSpace(BoardPlan.Width / 2, BoardPlan.Middle, -Thickness / 2), new Vector3(BoardPlan.Width, 0, BoardPlan.Height) / BoardPlan.Unit);

    private const float Step = BoardPlan.CheckerStep / BoardPlan.Unit;

    /// <summary>Of checkers that stand on their edge, side by side.</summary>
    private const float TrayStep = 0.228f;

    /// <summary>What lies flat is below, in this order.</summary>
    public const int WoodOrder = -20, LightOrder = -10;

    public static SceneObject Build()
    {
        var forwardHome = Home(isUpper: false);
        var reversedHome = Home(isUpper: true);
        var forwardBar = Bar(isUpper: true);
        var reversedBar = Bar(isUpper: false);
        var board = new BoardModel();
        var (view, opening) = BoardOpeningLook.Build(board);
        return new SceneObject("Board")
        {
            Components =
            [
                view,
                new GameBoardPositionsCalculated
                {
                    XOffset = 1.2f, ZOffset = 5.6f, Spacing = new(1.2f, Thickness, Step), PointBoundsSize = new(1.2f, 0.4f, 1.2f),
                },
                new BoardHomesAndBars { ForwardHome = forwardHome, ReversedHome = reversedHome, ForwardBar = forwardBar, ReversedBar = reversedBar },
                new HighlightProperties { ForwardHomeBounds = TrayBox(isUpper: false), ReversedHomeBounds = TrayBox(isUpper: true) },
            ],
            Children =
            [
                new SceneObject(Wood)
                {
                    Transform = { LocalPosition = BoardPlan.InSpace(BoardPlan.Width / 2, BoardPlan.Middle, -Thickness / 2), LocalEulerAngles = new(90, 0, 0) },
                    Components = [board],
                },
                opening,
                Stand("ForwardHome", forwardHome, TrayStart(isUpper: false), new(-90, 0, 0)),
                Stand("ReversedHome", reversedHome, TrayStart(isUpper: true), new(-90, 0, 0)),
                Stand("ForwardBar", forwardBar, new(0, 0, Step), default),
                Stand("ReversedBar", reversedBar, new(0, 0, -Step), default),
            ],
        };
    }

    private static SceneObject Stand(string name, GameCheckerStack stack, Vector3 place, Vector3 turn) =>
        new(name) { Transform = { LocalPosition = place, LocalEulerAngles = turn }, Components = [stack] };

    private static CheckerHomeStack Home(bool isUpper)
    {
        var box = TrayBox(isUpper);
        return new() { Area = box with { Center = box.Center - TrayStart(isUpper) }, CheckerOffset = isUpper ? -TrayStep : TrayStep };
    }

    /// <summary>Hit checkers wait in the half through which they come back.</summary>
    private static CheckerBarStack Bar(bool isUpper)
    {
        float step = isUpper ? Step : -Step;
        return new() { Area = new(new(0, 0, 2 * step), new(1.2f, 0.6f, 5 * Step)), Offset = new(0, Thickness, step) };
    }

    private static Vector3 TrayStart(bool isUpper)
    {
        // Those that stand farther from the viewer seem to lean away from him.
        float fromRail = (TrayStep / 2 * BoardPlan.Unit) + (isUpper ? 8 : 2);
        return BoardPlan.InSpace(BoardPlan.TrayMiddle, isUpper ? BoardPlan.Top + fromRail : BoardPlan.Bottom - fromRail);
    }

    private static Box3 TrayBox(bool isUpper)
    {
        float middle = isUpper ? BoardPlan.Top + (BoardPlan.TrayHeight / 2) : BoardPlan.Bottom - (BoardPlan.TrayHeight / 2);
        return new(BoardPlan.InSpace(BoardPlan.TrayMiddle, middle), new Vector3(BoardPlan.Tray, 20, BoardPlan.TrayHeight) / BoardPlan.Unit);
    }
}
