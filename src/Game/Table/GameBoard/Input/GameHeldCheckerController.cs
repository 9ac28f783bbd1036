/*
 * Holds at most one checker and takes it from pick-up to drop or back. OnUpdated reads the
 * pointer: Press looks through the side stacks, then the board, and PickUp stores what was found
 * in checkerBeingHeld together with its way back. OnLateUpdated moves it and shows where it would
 * land, until Release or a revert ends the hold. A pick-up needs a running game, AllowPickUp and a
 * move provider, the last two set from outside. Undo, pause, the back key and the end of the game
 * share one revert.
 */
using System.Numerics;
using Board;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Turns what the pointer does into moves of checkers: a press picks one up, a release drops it, a quick tap plays its
/// largest die. It knows no rules; whose turn it is lends them. An accepted drop tells: attempt (when dragged over the
/// board), success (on a point), then moved, left the bar or borne off, then dropped.
/// </summary>
public sealed partial class GameHeldCheckerController : ZuvoBehaviour, IGameUndoManagerObserver, IGameHeldCheckerControllerStack, IKeyInputHandler
{
    /// <summary>Before the pause menu: who puts a checker back doesn't want to leave.</summary>
    private const int BackKeyPriority = 10;

    /// <summary>
    /// After a pause the first press is counted and taken off again by OnLateUpdated in the same
    /// frame. Five more quick ones fill the counter, and a seventh within the half second is
    /// refused. From then on about one press per half second gets through.
    /// </summary>
    private const int CLICK_COUNTER_TO_COSIDER_SPAMMING = 5;
    private const double CLICKER_COUNTER_FALLOFF_TIME = 0.5;

    private readonly List<(int Priority, IGameCheckerStack Stack)> checkerStacks = [];
    /// <summary>
    /// Filled at each pick-up and used for a dragged drop. A revert leaves it as it is, since the
    /// next pick-up clears it first.
    /// </summary>
    private readonly List<BoardMove> checkerDropPositions = [];
    [Inject] private readonly GameBoard gameBoard = null!;
    [Inject("MainCamera")] private readonly Camera mainCamera = null!;
    [Inject] private readonly IGameUndoManager undoManager = null!;
    [Inject] private readonly IInGameAudioPlayer inGameAudioPlayer = null!;
    [Inject] private readonly GameHeldTilePositionController heldCheckerPositionController = null!;
    [Inject] private readonly Lazy<GameController> gameController = null!;
    [Inject] private readonly CheckerMover checkerMover = null!;
    [Inject] private readonly HapticFeedbackUniversal hapticFeedbackUniversal = null!;
    [Inject] private readonly KeyInputHandler? keyInputHandler = null;
    private CheckerBeingHeld? checkerBeingHeld;
    private IGameHeldCheckerControllerFilter? filter;
    private ICheckerMoveProvider? checkerMoveProvider;
    private double pressTime;
    private Vector2 pressScreenPosition;
    private int antiSpamClicksCounter;
    private double lastClicksCounterDecrementTime = double.MinValue;

    public event Action<GameChecker>? OnCheckerPicked;

    /// <summary>The last event of a drop; true when it was a tap.</summary>
    public event Action<GameChecker, bool>? OnCheckerDropped;

    /// <summary>From point to point; true when it hit.</summary>
    public event Action<GameChecker, bool, BoardMove>? OnCheckerMoved;

    public event Action<GameChecker, bool, BoardMove>? OnCheckerExitBar;

    public event Action<GameChecker, BoardMove>? OnCheckerBearOff;

    public event Action<GameChecker>? OnCheckerReverted;

    public event Action<GameChecker>? OnBoardCheckerDropByPlayerSuccess;

    public event Action<GameChecker>? OnBoardCheckerDropByPlayerAttempt;

    public bool AllowDropToBoard { get; set; }

    /// <summary>
    /// Asked only at a press, so turning it off doesn't take a held checker out of the hand.
    /// </summary>
    public bool AllowPickUp { get; set; }

    /// <summary>A held checker moves in this plane.</summary>
    public required Plane3 MovePlane { get; init; }

    public GameChecker? CheckerBeingHeld => checkerBeingHeld?.Checker;

    public object? CheckerBeingHeldSource => checkerBeingHeld?.PickupSource;

    public bool IsCheckerBeingHeld => checkerBeingHeld != null;

    /// <summary>
    /// A change while a checker is held reaches taps and bearing off, which ask the provider at the
    /// release; a drag keeps the moves from the pick-up.
    /// </summary>
    public void SetCheckerMoveProvider(ICheckerMoveProvider checkerMoveProvider) => this.checkerMoveProvider = checkerMoveProvider;

    public void ClearCheckerMoveProvider() => checkerMoveProvider = null;

    public void SetFilter(IGameHeldCheckerControllerFilter? filter) => this.filter = filter;

    public IGameHeldCheckerControllerFilter? GetFilter() => filter;

    public void AddCheckerStack(int priority, IGameCheckerStack stack)
    {
        // Keeps the list in rising priority, equal ones in the order they were added: with 1 and 3
        // present, another 1 goes to index 1 and a 5 to the end. The lowest number is asked first
        // for picks and drops.
        int place = checkerStacks.FindIndex(other => other.Priority > priority);
        checkerStacks.Insert(place < 0 ? checkerStacks.Count : place, (priority, stack));
    }

    public void RemoveCheckerStack(IGameCheckerStack stack) => checkerStacks.RemoveAll(entry => entry.Stack == stack);

    public void RevertHeldChecker()
    {
        if (checkerBeingHeld != null) RevertHeldCheckerInternal(checkerBeingHeld);
    }

    public void BeforeUndo(IGameUndoStep step) => RevertHeldChecker();

    public void AfterUndo(IGameUndoStep step) { }

    public bool KeyDown(Key key)
    {
        // With an empty hand the key is left to the listeners after this one.
        if (checkerBeingHeld is null) return false;
        RevertHeldChecker();
        return true;
    }

    protected override void OnEnabled() => keyInputHandler?.AddListener(BackKeyPriority, this);

    protected override void OnDisabled() => keyInputHandler?.RemoveListener(this);

    protected override void OnStarted()
    {
        undoManager.AddObserver(this);
        gameController.Value.OnControllerWon += EndGame;
    }

    protected override void OnDestroyed()
    {
        undoManager.RemoveObserver(this);
        // Asking for Value here could create the controller only to unsubscribe from it; if it was
        // never created, nothing is subscribed.
        if (gameController.IsValueCreated) gameController.Value.OnControllerWon -= EndGame;
    }

    protected override void OnPaused(bool paused)
    {
        if (paused) RevertHeldChecker();
    }

    protected override void OnUpdated()
    {
        var position = new Vector2(ZuvoInput.mousePosition.X, ZuvoInput.mousePosition.Y);
        if (ZuvoInput.GetMouseButtonDown(0)) Press(position);
        // Comes after Press, so that a press and a release within one frame still pick up and
        // drop.
        if (ZuvoInput.GetMouseButtonUp(0)) Release(position);
        if (World.Input.IsHeld(Key.Backspace)) RevertHeldChecker();
    }

    protected override void OnLateUpdated()
    {
        if (checkerBeingHeld is { } shown) Position(shown);
        // Stands before the return below, as the counter must fall with an empty hand too.
        if (antiSpamClicksCounter > 0 && lastClicksCounterDecrementTime + CLICKER_COUNTER_FALLOFF_TIME < World.Time.UnscaledNow)
        {
            antiSpamClicksCounter--;
            lastClicksCounterDecrementTime = World.Time.UnscaledNow;
        }
        if (checkerBeingHeld is not { } held) return;
        var drop = heldCheckerPositionController.GetHeldCheckerDropPosition();
        foreach (var (_, stack) in checkerStacks) stack.HoveringChecker(drop, held.Checker, held.HoldSeconds, held.HoldStartPosition);
        if (AllowDropToBoard) gameBoard.HoveringChecker(drop, held.Checker);
        else gameBoard.HoveringCheckerNone();
    }

    private void Press(Vector2 position)
    {
        pressTime = ZuvoInput.GetMouseButtonTime(0);
        pressScreenPosition = position;
        if (checkerBeingHeld != null)
        {
            // Reached, for example, after a drop that ended in IGNORE or a revert that failed.
            // This press only puts the checker back; it takes another one to pick up.
            RevertHeldChecker();
            return;
        }
        if (World.Input.TryHit(position, out _)) return;
        if (gameController.Value.GameState != GameController.State.RUNNING || !AllowPickUp) return;
        if (antiSpamClicksCounter >= CLICK_COUNTER_TO_COSIDER_SPAMMING) return;
        antiSpamClicksCounter++;

        var ray = heldCheckerPositionController.GetCheckerPickRay(position);
        foreach (var (_, stack) in checkerStacks)
        {
            // A stack under the pointer that gives no checker doesn't end the search: the later
            // stacks and then the board get their turn.
            if (stack.IsHittingArea(ray) && TryPickFromCheckerStack(stack, ray)) return;
        }
        TryPickFromBoard(ray);
    }

    private bool TryPickFromCheckerStack(IGameCheckerStack stack, Ray ray)
    {
        if (checkerMoveProvider is null || stack.GetCheckerToPick(ray) is not { Dragged: false } checker) return false;
        checkerDropPositions.Clear();
        checkerDropPositions.AddRange(checkerMoveProvider.GetBarExitMoves());
        stack.PickedChecker(checker);
        // The stack's RemovedPickedChecker waits for Finish, so it isn't called for a checker that
        // goes back.
        PickUp(new CheckerBeingHeld(checker, stack)
        {
            OnRemoveFromSource = () => stack.RemovedPickedChecker(checker),
            OnRevert = () =>
            {
                checkerMover.PlaceCheckerToStack(checker, stack, CheckerMover.PlaceCheckerAnimation.REVERT);
                return true;
            },
        });
        return true;
    }

    private void TryPickFromBoard(Ray ray)
    {
        if (checkerMoveProvider is not { } provider) return;
        var closest = gameBoard.GetClosestTopCheckerToRay(ray, gameBoard.GrabDistance, provider.CanPickUp);
        // The point is needed to ask for the moves, so a checker without a stable place can't be
        // picked up from the board.
        if (closest is not { Dragged: false, LastStableBoardPosition: { } place } checker) return;
        if (filter?.CanPickChecker(checker) == false) return;
        checkerDropPositions.Clear();
        checkerDropPositions.AddRange(provider.GetPossibleMoves(place.PointIndex) ?? []);
        gameBoard.PickCheckerUp(checker);
        PickUp(new CheckerBeingHeld(checker, gameBoard)
        {
            OnRevert = () =>
            {
                // Read at the revert, not at the pick-up. Returning false keeps the checker in the
                // hand.
                if (checker.LastStableBoardPosition is not { } last)
                {
                    LogUtil.LogError("Had to revert the checker to board, but couldn't find any suitable position.");
                    return false;
                }
                checkerMover.PlaceCheckerTo(checker, last.PointIndex, CheckerMover.PlaceCheckerAnimation.REVERT);
                return true;
            },
        });
    }

    /// <summary>
    /// The order counts: the flight stops before places are read, CheckerPickedUp stores the tilt
    /// and pointer that Position starts from, and HoldStartPosition is read before Position can
    /// move the checker. Listeners come after that and find the checker in its place in the hand.
    /// </summary>
    private void PickUp(CheckerBeingHeld held)
    {
        var checker = held.Checker;
        checkerBeingHeld = held;
        // It may still be on its way from the move before.
        checker.StopFlight();
        inGameAudioPlayer.CheckerPicked(checker.Transform.Position);
        checker.View.SetLayer(CheckerLayer.RAISED);
        heldCheckerPositionController.CheckerPickedUp(held);
        held.HoldStartPosition = checker.Transform.Position;
        checker.View.SwitchToHighQuality();
        Position(held);
        OnCheckerPicked?.Invoke(checker);
        hapticFeedbackUniversal.SelectionChanged();
    }

    private void Position(CheckerBeingHeld held)
    {
        // Set apart from the movement, because the position controller may leave the checker where
        // it is while the hand only trembles.
        held.Checker.Dragged = true;
        heldCheckerPositionController.UpdateHeldCheckerPosition(held);
    }

    private void RevertHeldCheckerInternal(CheckerBeingHeld held)
    {
        if (held.OnRevert())
        {
            held.Checker.Dragged = false;
            // Emptied before the event, so that a listener asking for another revert finds nothing
            // to put back.
            checkerBeingHeld = null;
            OnCheckerReverted?.Invoke(held.Checker);
        }
        else
        {
            LogUtil.LogError("Had to revert the checker, but OnRevert implementation failed.");
        }
        gameBoard.HoveringCheckerStop();
    }

    private void EndGame(int winner, WinType winType)
    {
        // Nothing in this class turns these on again; they stay off until set from outside.
        AllowDropToBoard = false;
        AllowPickUp = false;
        foreach (var (_, stack) in checkerStacks) stack.AllowDrop = stack.AllowPick = false;
        // The winning checker itself is on its way home; any other would hang in the air.
        if (!isDropping) RevertHeldChecker();
    }
}
