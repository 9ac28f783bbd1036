/*
 * Gives all seats one common shape: who sits there, which way and with which colour the seat
 * plays, where its turn stands, and what was rolled. The setters are private to ControllerBase, so
 * subclasses such as ControllerUser can read this state but not assign it. GameControllerBase
 * hands out seats as this type.
 */
using Board;
using Externals;

namespace Game;

/// <summary>
/// IDLE comes first and so has the value zero, which a TurnState holds until something else is
/// assigned.
/// </summary>
public enum ControllerTurnState
{
    /// <summary>Not this player's turn.</summary>
    IDLE,
    ROLL,
    ROLLING,
    MOVE,
}

/// <summary>Plays one seat of the table.</summary>
public abstract class ControllerBase : ZuvoBehaviour
{
    public event Action<int[]>? OnDiceRoll { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<int[]>? OnDiceRollDone { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<DiceRollState>? OnDiceRollStateSet { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<DiceRollState>? OnDiceRollStateChange { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<ControllerBase>? OnTurnActive { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<ControllerBase>? OnBeforeTurnDone { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<ControllerBase>? OnTurnDone { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public int ControllerId { get; private set; }
    public CheckerColor CheckerColor { get; private set; }
    public ControllerDirection Direction { get; private set; }
    public ControllerTurnState TurnState { get; private set; }
    /// <summary>
    /// Null while no roll is held. The getter returns the array itself, so a caller who writes into
    /// it changes this seat's dice.
    /// </summary>
    public int[]? DiceRoll { get; private set; }
    public DiceRollState? DiceRollState { get; private set; }
    /// <summary>
    /// Worked out from DiceRollState at each read, so the two cannot disagree.
    /// </summary>
    public bool HasDiceRollState => DiceRollState != null;

    public virtual void SetupController(int controllerId, ControllerDirection controllerDirection, CheckerColor checkerColor) => throw new NotImplementedException();

    /// <summary>Which dice the player throws.</summary>
    public virtual int GetDiceId() => 0;
}
