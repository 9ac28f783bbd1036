/*
 * Holds the script until the game at the table has reached some point. The simple stages compare
 * the state of the injected GameController whenever IsDone is read; the others set a flag from an
 * event or a callback. The opponent stages also cause what they wait for: Begin passes a queue
 * call to the ControllerTutorial, together with the callback that sets the flag.
 */
using Engine;

namespace Game;

/// <summary>Waits for something in the game at the table.</summary>
public abstract class WaitingForGameStage : WaitingStage
{
    [Inject] protected GameController Game { get; private set; } = null!;
}

public sealed class TutorialStage_WaitControllerTurn(int targetController) : WaitingForGameStage
{
    /// <summary>
    /// Already true if that controller has the turn when the stage begins;
    /// WaitForControllerTurnStart waits for a new turn instead.
    /// </summary>
    protected override bool IsDone => Game.GetCurrentControllerId() == targetController;
}

public sealed class TutorialStage_WaitForControllerTurnStart : WaitingForGameStage
{
    /// <summary>
    /// The count when the stage began: if it was 4, the stage is done at 5, and the turn then
    /// running does not count.
    /// </summary>
    private int turnsBefore;

    protected override bool IsDone => Game.TurnCount > turnsBefore;

    public override void Begin() => turnsBefore = Game.TurnCount;
}

public sealed class TutorialStage_WaitForControllerState(params ControllerTurnState[] states) : WaitingForGameStage
{
    /// <summary>
    /// Any one of the given states is enough; with none given the stage would never be done.
    /// </summary>
    protected override bool IsDone => states.Contains(Game.GetCurrentController().TurnState);
}

public sealed class TutorialStage_WaitForGameEnd : WaitingForGameStage
{
    protected override bool IsDone => Game.GameState == GameController.State.DONE;
}

public sealed class TutorialStage_WaitForControllerUserMove : WaitingForGameStage
{
    /// <summary>
    /// Kept from Begin because the turn may have passed on by the time End runs, and the handlers
    /// must come off the same controller they were added to.
    /// </summary>
    private ControllerUser player = null!;
    private bool hasMoved;

    protected override bool IsDone => hasMoved;

    public override void Begin()
    {
        // The user must have the turn by now, or the cast throws.
        player = (ControllerUser)Game.GetCurrentController();
        // A move on the board, an entry from the bar and a bear-off are separate events, so all
        // three are needed to catch whatever the player does.
        player.OnCheckerMoved += Moved;
        player.OnCheckerExitBar += Entered;
        player.OnCheckerBearOff += BorneOff;
    }

    public override void End()
    {
        player.OnCheckerMoved -= Moved;
        player.OnCheckerExitBar -= Entered;
        player.OnCheckerBearOff -= BorneOff;
    }

    /// <summary>
    /// Without this a cancelled stage would stay subscribed to the player's events.
    /// </summary>
    public override void Cancel() => End();

    private void Moved(int from, int to, bool didHit, int[] rolls) => hasMoved = true;

    private void Entered(int to, bool didHit, int[] rolls) => hasMoved = true;

    private void BorneOff(int from, int[] rolls) => hasMoved = true;
}

/// <summary>Tells the opponent, whose turn it must be, to do one thing, and waits until it has.</summary>
public abstract class OpponentStage(Action<ControllerTutorial, Action> queue) : WaitingForGameStage
{
    private bool done;

    protected override bool IsDone => done;

    /// <summary>
    /// The cast throws unless the opponent has the turn, so a stage that waits for that turn
    /// belongs before this one.
    /// </summary>
    public override void Begin() => queue((ControllerTutorial)Game.GetCurrentController(), () => done = true);
}

public sealed class TutorialStage_OpponentMove(int sourcePoint, int dieRollToConsume)
    : OpponentStage((opponent, onDone) => opponent.QueueMove(sourcePoint, dieRollToConsume, onDone));

public sealed class TutorialStage_OpponentBearOff(int sourcePoint, int dieRollToConsume)
    : OpponentStage((opponent, onDone) => opponent.QueueBearOff(sourcePoint, dieRollToConsume, onDone));

public sealed class TutorialStage_OpponentExitBar(int dieRollToConsume)
    : OpponentStage((opponent, onDone) => opponent.QueueExitBar(dieRollToConsume, onDone));

/// <summary>
/// Done only after TurnDone has run, since the opponent calls onDone behind it.
/// </summary>
public sealed class TutorialStage_OpponentEndTurn() : OpponentStage(static (opponent, onDone) => opponent.QueueEndTurn(onDone));
