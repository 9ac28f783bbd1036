/*
 * Gives the hints their common wiring: picks, drops and reverts of the held checker, and the turns
 * of local players. While such a turn lasts, MoveProvider is the active controller, and subclasses
 * ask it for moves; otherwise it is null. Drops and reverts both end in OnReleased unless a
 * subclass treats reverts differently. Overrides of the enabling and turn methods must call the
 * base, or the events or the provider are lost.
 */
using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>Shows something of what the player whose turn it is can do.</summary>
public abstract class MoveHint : ZuvoBehaviour
{
    [Inject] protected GameBoard GameBoard { get; private set; } = null!;
    [Inject] protected GameHeldCheckerController HeldCheckerController { get; private set; } = null!;
    [Inject] protected GameController GameController { get; private set; } = null!;

    /// <summary>Only during a turn of a player at this device.</summary>
    protected ICheckerMoveProvider? MoveProvider { get; private set; }

    protected override void OnEnabled()
    {
        HeldCheckerController.OnCheckerPicked += OnPicked;
        HeldCheckerController.OnCheckerDropped += OnDropped;
        HeldCheckerController.OnCheckerReverted += OnReverted;
        foreach (var controller in GameController.Controllers)
        {
            // Other controllers are passed over, so their turns leave MoveProvider null and give
            // no hints.
            if (controller is not ControllerUser user) continue;
            user.OnTurnActive += OnTurnActive;
            user.OnTurnDone += OnTurnDone;
        }
    }

    protected override void OnDisabled()
    {
        HeldCheckerController.OnCheckerPicked -= OnPicked;
        HeldCheckerController.OnCheckerDropped -= OnDropped;
        HeldCheckerController.OnCheckerReverted -= OnReverted;
        foreach (var controller in GameController.Controllers)
        {
            // Taken from every controller without a type check; removing a handler that was not
            // added does nothing.
            controller.OnTurnActive -= OnTurnActive;
            controller.OnTurnDone -= OnTurnDone;
        }
    }

    protected abstract void OnPicked(GameChecker checker);

    /// <summary>The player has let go of it, wherever it goes.</summary>
    protected abstract void OnReleased();

    protected virtual void OnReverted(GameChecker checker) => OnReleased();

    /// <summary>
    /// The handler is attached only to ControllerUser, and the cast relies on that type being a
    /// move provider.
    /// </summary>
    protected virtual void OnTurnActive(ControllerBase controller) => MoveProvider = (ICheckerMoveProvider)controller;

    protected virtual void OnTurnDone(ControllerBase controller) => MoveProvider = null;

    /// <summary>
    /// A checker with no stable board position is taken to come from the bar. Null means that no
    /// local turn is running, so callers must allow for it.
    /// </summary>
    protected List<BoardMove>? MovesOf(GameChecker checker) => checker.LastStableBoardPosition is { } place
        ? MoveProvider?.GetPossibleMoves(place.PointIndex) : MoveProvider?.GetBarExitMoves();

    private void OnDropped(GameChecker checker, bool didTap) => OnReleased();
}
