/*
 * Makes the checkers that can be picked up flash. The flashing set is rebuilt when a local
 * player's possible moves update or a held checker is reverted, and cleared on a pick, at the end
 * of a turn, on a win or when switched off. It covers the top checkers of the points that allow a
 * pick-up, and the top of the player's bar when there are moves out of it.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Lets the checkers that may be taken draw attention, if the player likes that.</summary>
public sealed class PickableCheckerIndicator : MoveHint
{
    /// <summary>
    /// Remembers which checkers were set flashing, so the effect is taken off those very ones even
    /// after the tops of the points have changed.
    /// </summary>
    private readonly List<GameChecker> highlightedCheckers = new(6);
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;
    [Inject] private readonly SettingsService settingsService = null!;
    private bool isActive = true;
    private CheckerBarStack? currentPlayerBar;

    private bool Indicate => isActive && settingsService.CheckerHighlightEnabled;

    /// <summary>
    /// Switching off clears at once; switching on lights nothing until the next update of moves or
    /// revert.
    /// </summary>
    public void SetActive(bool active)
    {
        isActive = active;
        if (!active) RemoveHighlights();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        GameController.OnControllerWon += EndGame;
        foreach (var user in GameController.Controllers.OfType<ControllerUser>()) user.OnPossibleMovesUpdate += HighlightCheckers;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        GameController.OnControllerWon -= EndGame;
        foreach (var user in GameController.Controllers.OfType<ControllerUser>()) user.OnPossibleMovesUpdate -= HighlightCheckers;
    }

    protected override void OnTurnActive(ControllerBase controller)
    {
        base.OnTurnActive(controller);
        currentPlayerBar = homesAndBars.GetBar(controller.Direction);
    }

    protected override void OnTurnDone(ControllerBase controller)
    {
        base.OnTurnDone(controller);
        RemoveHighlights();
        currentPlayerBar = null;
    }

    protected override void OnPicked(GameChecker checker) => RemoveHighlights();

    /// <summary>After a drop the legal moves are told anew, and with them what may be taken.</summary>
    protected override void OnReleased() { }

    /// <summary>
    /// A reverted checker leaves the moves as they were, so no update need follow and the flashing
    /// is restored here.
    /// </summary>
    protected override void OnReverted(GameChecker checker) => HighlightCheckers();

    private void HighlightCheckers()
    {
        // Clearing comes before the checks, so checkers lit earlier also stop when the setting has
        // since been turned off or the turn is over.
        RemoveHighlights();
        if (!Indicate || MoveProvider is null) return;
        for (int point = 0; point < Board.GameBoardRules.PointCount; point++)
        {
            if (MoveProvider.CanPickUp(point)) Highlight(GameBoard.GetCheckerOnTop(point));
        }
        // The bar lies outside the numbered points, so the loop does not reach it.
        if (MoveProvider.GetBarExitMoves().Count > 0) Highlight(currentPlayerBar?.Peek());
    }

    private void Highlight(GameChecker? checker)
    {
        // An empty point or a missing bar gives null and adds nothing.
        if (checker is null) return;
        checker.View.SetIndicateFlashEffect(true);
        highlightedCheckers.Add(checker);
    }

    private void RemoveHighlights()
    {
        foreach (var checker in highlightedCheckers) checker.View.SetIndicateFlashEffect(false);
        highlightedCheckers.Clear();
    }

    private void EndGame(int winner, WinType winType) => RemoveHighlights();
}
