/*
 * Wraps single calls to the table's services as stages of the tutorial. A TellingStage has its
 * service injected by type, and Begin hands it to the delegate from the constructor, so such a
 * stage is little more than a delegate with its captured arguments. TutorialGameStage first casts
 * the game to TutorialGameController, and the indicator stages based on
 * TutorialStage_SetTransformActive name an object instead. FlashScreen is the one stage here that
 * waits, for a callback from the flasher.
 */
using Board;
using Engine;

namespace Game;

public sealed class TutorialStage_StartTutorialGame : TutorialStage
{
    [Inject] private readonly GameLauncher gameLauncher = null!;

    public override void Begin() => gameLauncher.LaunchTutorial();
}

/// <summary>Tells one of the table's services one thing, and is done.</summary>
public abstract class TellingStage<TService>(Action<TService> tell) : TutorialStage where TService : class
{
    /// <summary>
    /// Filled by injection before Begin can use it; the type argument alone decides which service
    /// it is.
    /// </summary>
    [Inject] private readonly TService service = null!;

    public override void Begin() => tell(service);
}

/// <summary>
/// The cast throws if another kind of game is running, so these stages belong only in a lesson
/// begun with the tutorial game.
/// </summary>
public abstract class TutorialGameStage(Action<TutorialGameController> tell) : TellingStage<GameController>(game => tell((TutorialGameController)game));

/// <summary>
/// Unlike the stages built on TutorialGameStage, this one does nothing when the game is of another
/// kind.
/// </summary>
public sealed class TutorialStage_DoTutorialInitialRoll() : TellingStage<GameController>(static game => (game as TutorialGameController)?.DoInitialRoll());

/// <summary>
/// The rolls are joined into one run of dice: [3, 1] and [6, 6] are handed over as 3, 1, 6, 6.
/// </summary>
public sealed class TutorialStage_ScheduleRolls(params int[][] rollsToSchedule)
    : TellingStage<DiceRollGeneratorScheduled>(dice => dice.SetScheduledDiceRoll(rollsToSchedule.SelectMany(static roll => roll)));

/// <summary>
/// An empty array forbids every point; to lift the limit, use the Clear stage.
/// </summary>
public sealed class TutorialStage_SetAllowedPickPoints(int[] points) : TutorialGameStage(game => game.SetAllowedPickPoints(points));

public sealed class TutorialStage_ClearAllowedPickPoints() : TutorialGameStage(static game => game.ClearAllowedPickPoints());

public sealed class TutorialStage_SetAllowedDropPoints(int[] points) : TutorialGameStage(game => game.SetAllowedDropPoints(points));

public sealed class TutorialStage_ClearAllowedDropPoints() : TutorialGameStage(static game => game.ClearAllowedDropPoints());

public sealed class TutorialStage_SetControllerUserAutoMoves(bool allowAutoMoves) : TellingStage<GameController>(game =>
{
    /// <summary>
    /// Reaches all user controllers of the game, whether or not it is their turn.
    /// </summary>
    foreach (var player in game.Controllers.OfType<ControllerUser>()) player.AutoMoves = allowAutoMoves;
});

public sealed class TutorialStage_SetUndoAllowed(bool undoAllowed) : TellingStage<GameController>(game => game.UndoAllowed = undoAllowed);

public sealed class TutorialStage_SetAllowDropToTable(bool allow) : TellingStage<GameHeldCheckerController>(hand => hand.AllowDropToBoard = allow);

/// <summary>For this table only: however the lesson ends, the player's own choice is as it was.</summary>
public sealed class TutorialStage_SetAutoRoll(bool active) : TellingStage<HUD>(hud => hud.OverrideAutoRoll(active));

public sealed class TutorialStage_RevertHeldTile() : TellingStage<GameHeldCheckerController>(static hand => hand.RevertHeldChecker());

/// <summary>
/// Must run in the opponent's turn: the cast throws when the current controller is the user's.
/// </summary>
public sealed class TutorialStage_OpponentAllowAutoMoves(bool allow)
    : TellingStage<GameController>(game => ((ControllerTutorial)game.GetCurrentController()).SetAutoMove(allow));

public sealed class TutorialStage_UserControllerEndTurn(int nextControllerId = -1) : TellingStage<GameController>(game =>
{
    /// <summary>
    /// Scheduled before EndTurn, so that the choice is known when the turn passes on. With -1 the
    /// order of turns is left as it is.
    /// </summary>
    if (nextControllerId != -1) game.ScheduleNextController(nextControllerId);
    ((ControllerUser)game.GetCurrentController()).EndTurn();
});

public sealed class TutorialStage_SetPickableCheckerIndicatorActive(bool active) : TellingStage<PickableCheckerIndicator>(marks => marks.SetActive(active));

public sealed class TutorialStage_SetHomeIndicatorActive(bool active) : TutorialStage_SetTransformActive(TutorialTableLook.HomeIndicator, active);

public sealed class TutorialStage_SetUserDiceRollIndicatorActive(bool active)
    : TutorialStage_SetTransformActive(TutorialTableLook.UserDiceRollHighlight, active);

public sealed class TutorialStage_SetMovementDirectionIndicatorActive(bool active)
    : TutorialStage_SetTransformActive(TutorialTableLook.MovementDirectionIndicator, active);

public sealed class TutorialStage_SetTint(TutorialTintMode tintMode) : TellingStage<TutorialTintController>(tints => tints.SetTintMode(tintMode));

public sealed class TutorialStage_SetScanlinesActive(bool active) : TellingStage<TutorialScanlinesEffect>(effect =>
{
    if (active) effect.StartEffect();
    else effect.StopEffect();
});

/// <summary>Done when the screen is all white.</summary>
public sealed class TutorialStage_FlashScreen : WaitingStage
{
    [Inject] private readonly TutorialScreenFlasher flasher = null!;
    /// <summary>
    /// Never set back, so a stage object can wait for one flash only.
    /// </summary>
    private bool done;

    protected override bool IsDone => done;

    /// <summary>
    /// The callback comes between the fade in and the fade out, so the next stage can change the
    /// table while white still covers it.
    /// </summary>
    public override void Begin() => flasher.FlashScreen(() => done = true);
}
