/*
 * Rebuilds the position on the table from a preset, using the checkers that are already there.
 * Begin first takes all of both colours off into two queues, then lays each queue out on points,
 * bar and home, and last asks for new pip counts. Collect and Lay both turn the colour into its
 * direction of play to find the right bar and home.
 */
using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>All checkers fly from where they are into a prepared position.</summary>
public sealed class TutorialStage_RecreateBoardState(BoardPreset preset) : TutorialStage
{
    private const CheckerMover.PlaceCheckerAnimation Flight = CheckerMover.PlaceCheckerAnimation.CHECKER_MOVE;

    [Inject] private readonly GameBoard gameBoard = null!;
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;
    [Inject] private readonly CheckerMover checkerMover = null!;
    [Inject] private readonly GameController game = null!;
    [Inject] private readonly PipCountRefreshRequester pipCount = null!;
    [Inject] private readonly BearOffIncreasingPitchSound bearOffSound = null!;

    public override void Begin()
    {
        // Checkers laid at home here are not borne off by a player, so their sound is kept off for
        // a moment.
        bearOffSound.Enabled = false;
        // The table may be gone when the delay ends, hence the OrNull.
        Run.After(1, () => bearOffSound.OrNull()?.Enabled = true);
        // Both colours are lifted before either is laid, or black could be put on a point where
        // white still stands.
        var (black, white) = (Collect(CheckerColor.Black), Collect(CheckerColor.White));
        Lay(black, CheckerColor.Black, preset.BlackBarCheckers, preset.BlackHomeCheckers, preset.BlackBoardCheckers);
        Lay(white, CheckerColor.White, preset.WhiteBarCheckers, preset.WhiteHomeCheckers, preset.WhiteBoardCheckers);
        pipCount.RequestRefresh();
    }

    /// <summary>
    /// Empties the bar, then home, then the points from 0 up, each from the top; the queue hands
    /// the checkers out again in that order.
    /// </summary>
    private Queue<GameChecker> Collect(CheckerColor color)
    {
        var direction = game.GetDirectonForColor(color);
        Queue<GameChecker> checkers = [];
        while (homesAndBars.GetBar(direction).Pop() is { } checker) checkers.Enqueue(checker);
        while (homesAndBars.GetHome(direction).Pop() is { } checker) checkers.Enqueue(checker);
        for (int point = 0; point < GameBoardRules.PointCount; point++)
        {
            while (gameBoard.HasCheckerOfColor(point, color)) checkers.Enqueue(gameBoard.PopCheckerOnTop(point));
        }
        return checkers;
    }

    /// <summary>
    /// The preset must name as many checkers as were collected: Dequeue throws when they run out,
    /// and any left over would be placed nowhere.
    /// </summary>
    private void Lay(Queue<GameChecker> checkers, CheckerColor color, int onBar, int atHome, IReadOnlyList<SetupElement> points)
    {
        var direction = game.GetDirectonForColor(color);
        foreach (var (point, count) in points)
        {
            // The preset counts points as its own colour sees them, so the index is converted for
            // the direction of play.
            for (int i = 0; i < count; i++) checkerMover.PlaceCheckerTo(checkers.Dequeue(), GameBoardRules.ToRealPointIndex(point, direction), Flight);
        }
        // Home comes last: a checker that arrives there while the board is bare would be celebrated as the winning one.
        for (int i = 0; i < onBar; i++) checkerMover.PlaceCheckerToStack(checkers.Dequeue(), homesAndBars.GetBar(direction), Flight);
        for (int i = 0; i < atHome; i++) checkerMover.PlaceCheckerToStack(checkers.Dequeue(), homesAndBars.GetHome(direction), Flight);
    }
}
