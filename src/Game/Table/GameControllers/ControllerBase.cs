using Board;
using Engine;
using Externals;

namespace Game;

public enum ControllerTurnState
{
    /// <summary>Not this player's turn.</summary>
    IDLE,

    /// <summary>The turn has begun, the dice are in the cup.</summary>
    ROLL,

    ROLLING,

    /// <summary>The dice are known and may be played.</summary>
    MOVE,
}

/// <summary>
/// Plays one seat of the table. An ordinary turn tells: active, roll, roll done, dice set, dice changed with every move,
/// before done, done. A turn whose dice are known beforehand has no roll.
/// </summary>
public abstract class ControllerBase : ZuvoBehaviour
{
    /// <summary>Seconds of thought before a roll that can't be played is shown.</summary>
    private const float BlockedRollDelay = 0.2f;

    [Inject] private readonly DiceRollAnimator diceRollAnimator = null!;
    [Inject] private readonly IDiceRollGenerator diceRollGenerator = null!;
    private DiceRollState? restoredDiceRollState;

    public event Action<int[]>? OnDiceRoll;
    public event Action<int[]>? OnDiceRollDone;

    /// <summary>The dice of the turn are known. The controller itself is the first to hear it.</summary>
    public event Action<DiceRollState>? OnDiceRollStateSet;

    public event Action<DiceRollState>? OnDiceRollStateChange;
    public event Action<ControllerBase>? OnTurnActive;
    public event Action<ControllerBase>? OnBeforeTurnDone;
    public event Action<ControllerBase>? OnTurnDone;

    public int ControllerId { get; private set; }
    public CheckerColor CheckerColor { get; private set; }
    public ControllerDirection Direction { get; private set; }
    public ControllerTurnState TurnState { get; private set; }

    /// <summary>Two values: of this turn, or thrown beforehand for the next.</summary>
    public int[]? DiceRoll { get; private set; }

    public DiceRollState? DiceRollState { get; private set; }
    public bool HasDiceRollState => DiceRollState != null;

    /// <summary>His last checker is home. Online the game goes on for the moment that the server needs to say so.</summary>
    public bool HasBorneOffAll => GameBoardRules.HasWon(HomesAndBars, GameBoard, CheckerColor, Direction);

    /// <summary>Passes the turn on; whoever runs the game sets it.</summary>
    internal Action? TriggerTurnDone { get; set; }

    internal Action? TriggerWin { get; set; }

    [Inject] protected GameBoard GameBoard { get; private set; } = null!;
    [Inject] protected BoardHomesAndBars HomesAndBars { get; private set; } = null!;
    protected CheckerBarStack BarStack { get; private set; } = null!;
    protected CheckerHomeStack HomeStack { get; private set; } = null!;

    public virtual void SetupController(int controllerId, ControllerDirection controllerDirection, CheckerColor checkerColor)
    {
        ControllerId = controllerId;
        Direction = controllerDirection;
        CheckerColor = checkerColor;
        BarStack = HomesAndBars.GetBar(controllerDirection);
        HomeStack = HomesAndBars.GetHome(controllerDirection);
        OnDiceRollStateSet += OnDiceRollSet;
    }

    public virtual void StartThink()
    {
        TurnState = ControllerTurnState.ROLL;
        OnTurnActive?.Invoke(this);
        if (restoredDiceRollState is { } restored)
        {
            SetDiceRollState(restored);
            restoredDiceRollState = null;
        }
        else if (DiceRoll is { } roll)
        {
            SetDiceRollState(roll);
        }
    }

    /// <summary>The next turn plays these dice without a roll.</summary>
    public void SetPreRolledDice(int[] diceRoll) => DiceRoll = diceRoll;

    /// <summary>The next turn goes on where it was interrupted.</summary>
    public void Restore(int[] roll, int[]? consumedDiceRolls)
    {
        DiceRoll = roll;
        restoredDiceRollState = ToState(roll);
        if (consumedDiceRolls != null) restoredDiceRollState.Consume(consumedDiceRolls);
    }

    /// <summary>Tells of a roll that ended while he was away.</summary>
    public void TellOfRoll(int[] roll) => OnDiceRollDone?.Invoke(roll);

    /// <summary>Which dice the player throws.</summary>
    public virtual int GetDiceId() => 0;

    public override string ToString() => $"{GetType().Name} (id: {ControllerId}, direction: {Direction})";

    /// <summary>What the player does once the dice are known.</summary>
    protected abstract void OnDiceRollSet(DiceRollState diceRollState);

    protected void RollDice(bool instant) => RollDice(diceRollGenerator.RollDice(), instant);

    protected void RollDice(int[] roll, bool instant)
    {
        DiceRoll = roll;
        TurnState = ControllerTurnState.ROLLING;
        OnDiceRoll?.Invoke(roll);
        if (BarStack.IsNotEmpty && GameBoardRules.AreAllBarExitPointsBlocked(GameBoard, CheckerColor, Direction)) RunAfter(BlockedRollDelay, Finish);
        else diceRollAnimator.PlayRollDice(GetDiceId(), roll, Direction, instant, Finish);

        void Finish()
        {
            OnDiceRollDone?.Invoke(roll);
            SetDiceRollState(roll);
        }
    }

    protected void SetDiceRollState(int[] roll) => SetDiceRollState(ToState(roll));

    protected void SetDiceRollState(DiceRollState rollState)
    {
        TurnState = ControllerTurnState.MOVE;
        DiceRollState = rollState;
        OnDiceRollStateSet?.Invoke(rollState);
    }

    protected void ConsumeRolls(int[] rolls)
    {
        if (DiceRollState is not { } state) throw new InvalidOperationException($"{this} plays dice that it doesn't have.");
        state.Consume(rolls);
        OnDiceRollStateChange?.Invoke(state);
    }

    protected void UnconsumeRolls(int[] rolls)
    {
        if (DiceRollState is not { } state) throw new InvalidOperationException($"{this} takes back dice that it doesn't have.");
        state.Unconsume(rolls);
        OnDiceRollStateChange?.Invoke(state);
    }

    /// <summary>For a move that stands on the board, and after which nothing else was played.</summary>
    protected UndoStep.CheckerUndoStep StepBack(BoardMove move, bool didHit) => move switch
    {
        { Target: BoardMove.NOT_SET } => new UndoStep.BearOffStep(HomeStack.Peek()!, move),
        { Source: BoardMove.NOT_SET } => new UndoStep.BarExitStep(GameBoard.GetCheckerOnTop(move.Target)!, didHit, move),
        _ => new UndoStep.BoardMoveStep(GameBoard.GetCheckerOnTop(move.Target)!, didHit, move),
    };

    protected void TurnDone()
    {
        OnBeforeTurnDone?.Invoke(this);
        FinishTurn();
        OnTurnDone?.Invoke(this);
        TriggerTurnDone?.Invoke();
    }

    protected virtual void FinishTurn()
    {
        TurnState = ControllerTurnState.IDLE;
        DiceRoll = null;
        DiceRollState = null;
    }

    /// <summary>Two equal dice are played twice.</summary>
    private static DiceRollState ToState(int[] roll)
    {
        var state = new DiceRollState();
        state.AddRolls(roll);
        if (roll[0] == roll[1]) state.AddRolls(roll);
        return state;
    }
}

/// <summary>Anyone but the player at this device.</summary>
public abstract class ControllerOpponent : ControllerBase
{
    /// <summary>Seconds between the moves of one turn, so that the player can follow.</summary>
    protected const float MoveDelay = 0.7f;

    [Inject] protected AutoMoveQueue AutoMoveQueue { get; private set; } = null!;

    protected void AppendMove(BoardMove move, Action onLanded)
    {
        if (move.Source == BoardMove.NOT_SET) AutoMoveQueue.AppendExitBar(move.Target, BarStack, _ => onLanded());
        else if (move.Target == BoardMove.NOT_SET) AutoMoveQueue.AppendBearOff(move.Source, HomeStack, onLanded);
        else AutoMoveQueue.AppendPlaceCheckerTo(move.Source, move.Target, _ => onLanded());
    }

    /// <summary>Moves a checker; when it has landed its dice are used up, and the next step comes.</summary>
    protected void Play(BoardMove move, Action next)
    {
        AppendMove(move, Land);
        AutoMoveQueue.AppendDelay(MoveDelay);

        void Land()
        {
            ConsumeRolls(move.RollsUsed);
            next();
        }
    }
}
