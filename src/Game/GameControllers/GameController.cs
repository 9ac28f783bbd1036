/*
 * Describes the table in two layers. GameControllerBase finds seats by id, by position or by whose
 * turn it is; GameController adds the state of the game, its events, the winner and undo. Seats
 * are passed around mostly as integer ids, and an id is not a position in Controllers, so the two
 * kinds of number must not be mixed.
 */
using Board;
using Externals;

namespace Game;

/// <summary>
/// NORMAL is zero, so a WinType that was never assigned reads as NORMAL too and does not prove by
/// itself that anybody has won.
/// </summary>
public enum WinType
{
    NORMAL,
    GAMMON,
    BACKGAMMON,
}

/// <summary>Hands the turn from seat to seat.</summary>
public abstract class GameControllerBase : ZuvoBehaviour
{
    public IReadOnlyList<ControllerBase> Controllers => throw new NotImplementedException();
    /// <summary>
    /// Read from the list each time, so it follows any change in Controllers.
    /// </summary>
    public int ControllerCount => Controllers.Count;

    /// <summary>
    /// Takes an id: GameLauncher seats its players as 10 and 20, while their positions in a list of
    /// two are 0 and 1.
    /// </summary>
    public ControllerBase GetController(int controllerId) => throw new NotImplementedException();
    public int GetControllerIndex(int controllerId) => throw new NotImplementedException();
    public ControllerBase GetControllerByIndex(int index) => throw new NotImplementedException();
    public int GetControllerId(ControllerBase controller) => throw new NotImplementedException();
    public int GetCurrentControllerId() => throw new NotImplementedException();
    public ControllerBase GetCurrentController() => throw new NotImplementedException();
    public int GetNextControllerId(int controllerId) => throw new NotImplementedException();
}

/// <summary>Runs the table: sets it up, takes the turns, knows the winner.</summary>
public abstract class GameController : GameControllerBase
{
    public enum State
    {
        CREATED,
        RUNNING,
        DONE,
    }

    /// <summary>The controller's id, and whether the turn opens a new game.</summary>
    public event Action<int, bool>? OnControllerTurnBefore { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<int, bool>? OnControllerTurnAfter { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<int>? OnControllerTurnDone { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    /// <summary>
    /// Brings the id and the kind of win together, so a handler needs no second look at the game.
    /// </summary>
    public event Action<int, WinType>? OnControllerWon { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action? OnGamePreStarted { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action<int, bool>? OnGameStarted { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public int TurnCount => throw new NotImplementedException();
    public int WinnerControllerId => throw new NotImplementedException();
    public WinType WinType => throw new NotImplementedException();
    public State GameState => throw new NotImplementedException();
    public bool UndoAllowed { get; set; } = true;

    public void Undo() => throw new NotImplementedException();
    /// <summary>
    /// A colour has no fixed direction: GameLauncher passes the direction of white for each game,
    /// FORWARD or REVERSED.
    /// </summary>
    public ControllerDirection GetDirectonForColor(CheckerColor color) => throw new NotImplementedException();
    public CheckerColor GetColorForDirection(ControllerDirection direction) => throw new NotImplementedException();
    /// <summary>
    /// May be null, unlike the lookups by id and index, so callers must allow for an empty
    /// direction.
    /// </summary>
    public ControllerBase? GetControllerByDirection(ControllerDirection direction) => throw new NotImplementedException();
}
