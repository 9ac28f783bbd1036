/*
 * Builds the list of stages for a lesson that leads through a short game: opening the table,
 * lights and marks, the player's moves, the opponent's turn, and the ways to leave. The whole list
 * is made before any game scene is there, and the stages are then run in order. Furnish, one of
 * the first, stores the scene's container and the helpers made from it, and later stages use these
 * fields. Whatever needs the table must therefore stand after Furnish and inside a callback.
 */
using System.Numerics;
using Board;
using Engine;
using Externals;
using static Game.HostessPosition;
using static Game.HostessState;

namespace Game;

/// <summary>A lesson for those who write lessons: in a short game it shows what the stages can do beyond what the first game needs.</summary>
/// <param name="playsWhite">Which checkers the player at this device has.</param>
public sealed class SampleLesson(bool playsWhite)
{
    private const int PlayerId = 10, OpponentId = 20, PointsASecond = 10;

    /// <summary>
    /// These fields and the table are null until Furnish has run.
    /// </summary>
    private TutorialTileIndicator trail = null!;
    private TutorialTargetSlotIndicatorController targets = null!;
    private TutorialRewardParticleSpawner rewards = null!;
    private Container table = null!;
    /// <summary>
    /// Seconds that the marks have been under way. It isn't set back, so each run of the lesson
    /// needs a new SampleLesson.
    /// </summary>
    private float walked;

    /// <summary>
    /// The order matters: the first group fills the fields that the callbacks of the others read.
    /// </summary>
    public List<TutorialStage> GetStages() => [.. OpenTheTable(), .. Lights(), .. OwnMoves(), .. OpponentsTurn(), .. WaysOut()];

    /// <summary>
    /// Has no button, so the stages after it decide how long the text stands: a touch, a delay or a
    /// move.
    /// </summary>
    private static TutorialStage_ShowHostess Say(string text) => new(NEUTRAL, POS_R_1, text);

    private static TutorialStage_ShowHostessButton Tell(string text) => new(HAPPY, POS_R_1, text, "Go on");

    /// <summary>Until the player has touched the screen, and let go of it.</summary>
    private static TutorialStage[] Touch() =>
        [new TutorialStage_TouchToSkip(), new TutorialStage_WaitFunc(static () => !ZuvoInput.GetMouseButton(0)), new TutorialStage_HideHostess()];

    /// <summary>
    /// Rolling and moving by themselves are switched off before anything is played, so that the
    /// later stages can set the dice and wait for the player's own move. Furnish comes after the
    /// change of scene because it needs the container of the game.
    /// </summary>
    private TutorialStage[] OpenTheTable() =>
    [
        new TutorialStage_StartTutorialGame(),
        new TutorialStage_WaitForSceneChange("Game"),
        new TutorialStage_AssignTutorialQuitToPauseButton(),
        new TutorialStage_SetEscCloseDialogs(false),
        new TutorialStage_SetAutoRoll(false),
        new TutorialStage_SetControllerUserAutoMoves(false),
        new TutorialStage_Action(Furnish),
        new TutorialStage_Delay(2),
    ];

    private void Furnish(Container scene)
    {
        table = scene;
        table.Resolve<TutorialProgressBar>().SetStageCount(4);
        (trail, targets) = (table.CreateComponent<TutorialTileIndicator>(), table.CreateComponent<TutorialTargetSlotIndicatorController>());
        rewards = new TutorialRewardParticleSpawner
        {
            MainCamera = table.Resolve<Camera>("MainCamera"), ParticleTemplate = TableBursts.Doubles, TutorialRewardChips = GameSounds.Named("Coins"),
        };
        // The spawner was made with new and not by the container, so its injected fields must be
        // filled by hand before it joins the scene.
        table.Inject(rewards);
        trail.SceneObject.AddComponent(rewards);
    }

    /// <summary>
    /// The marks get as long as it takes to pass every point at ten a second. The cast keeps the
    /// fraction: 24 points would take 2.4 seconds, where whole numbers would give 2 and cut the
    /// walk short.
    /// </summary>
    private TutorialStage[] Lights() =>
    [
        new TutorialStage_SetProgressBar(1),
        new TutorialStage_FlashScreen(),
        new TutorialStage_SetTint(TutorialTintMode.FOCUS_BOARD),
        new TutorialStage_SetHomeIndicatorActive(true),
        Say("After the flash, all but the board lies in the shade, and a frame stands round your home. Touch the screen to go on."),
        .. Touch(),
        new TutorialStage_SetHomeIndicatorActive(false),
        new TutorialStage_SetTint(TutorialTintMode.FOCUS_ALL),
        new TutorialStage_ShowCircleHighlight(TutorialTags.PAUSE_MENU_BUTTON_TAG, radius: 180),
        Say("A ring leaves one thing in the light."),
        .. Touch(),
        new TutorialStage_HideCircleHighlight(),
        Say("Marks that pass by themselves show the way of your checkers."),
        new TutorialStage_TimedUpdate((float)GameBoardRules.PointCount / PointsASecond, Walk),
        new TutorialStage_HideHostess(),
    ];

    /// <summary>
    /// The roll of 3 and 1 fits the limits set for the first move: 16 and 3 make 19, and so do 18
    /// and 1. The limits and the ban on undo are lifted before the second move, which is free. A
    /// checker still in the hand is sent back before drops are allowed again, or the player could
    /// put it down after all.
    /// </summary>
    private TutorialStage[] OwnMoves() =>
    [
        new TutorialStage_SetProgressBar(2),
        new TutorialStage_ScheduleRolls([3, 1]),
        new TutorialStage_DoTutorialInitialRoll(),
        new TutorialStage_Delay(2.25f),
        new TutorialStage_WaitForControllerState(ControllerTurnState.MOVE),
        new TutorialStage_SetAllowedPickPoints([16, 18]),
        new TutorialStage_SetAllowedDropPoints([19]),
        new TutorialStage_SetUndoAllowed(false),
        new TutorialStage_Action(() => targets.AddIndicators(PlaceOn(19))),
        Say("Only the marked point can be reached now, and the move can't be taken back."),
        new TutorialStage_WaitForControllerUserMove(),
        new TutorialStage_Action(() => targets.ClearIndicators()),
        new TutorialStage_Action(Reward),
        new TutorialStage_ClearAllowedPickPoints(),
        new TutorialStage_ClearAllowedDropPoints(),
        new TutorialStage_SetUndoAllowed(true),
        new TutorialStage_SetAllowDropToTable(false),
        Say("For two seconds the board takes no checker; one that you hold by then goes back."),
        new TutorialStage_Delay(2),
        new TutorialStage_RevertHeldTile(),
        new TutorialStage_SetAllowDropToTable(true),
        Say("And now any move will do."),
        new TutorialStage_WaitForControllerUserMove(),
        new TutorialStage_Action(Reward),
        new TutorialStage_HideHostess(),
    ];

    /// <summary>
    /// The board is set up anew before the turn passes, so the opponent begins with a checker on
    /// the bar. The 2 of his first roll brings it in by command. The 4 waits until the player has
    /// read the text, since only then are his automatic moves allowed.
    /// </summary>
    private TutorialStage[] OpponentsTurn() =>
    [
        new TutorialStage_SetProgressBar(3),
        new TutorialStage_RecreateBoardState(OpponentOnBar()),
        new TutorialStage_Delay(1),
        new TutorialStage_ScheduleRolls([2, 4], [6, 5]),
        new TutorialStage_UserControllerEndTurn(OpponentId),
        new TutorialStage_WaitControllerTurn(OpponentId),
        new TutorialStage_WaitForControllerState(ControllerTurnState.MOVE),
        new TutorialStage_OpponentExitBar(dieRollToConsume: 2),
        Tell("He was told to come in with the two. The four he plays as he likes."),
        new TutorialStage_OpponentAllowAutoMoves(true),
        new TutorialStage_WaitControllerTurn(PlayerId),
    ];

    /// <summary>
    /// Escape closes dialogs again from here on, as it was switched off when the table opened. The
    /// profile is opened first, because the next two stages wait for it to load and to be closed.
    /// </summary>
    private TutorialStage[] WaysOut() =>
    [
        new TutorialStage_SetEscCloseDialogs(true),
        new TutorialStage_Action(() =>
            PlayerProfileUI.Open(table.Resolve<DialogManager>()).SetUserProfile(table.Resolve<UserRepStorage>().UserRepData?.UserId)),
        new TutorialStage_WaitForProfileDialogToLoad(),
        Tell("A lesson can wait until a profile has loaded. Close it, and you are asked whether to leave."),
        new TutorialStage_WaitForCurrentDialogSimpleClose(),
        new TutorialStage_CreateDialogSimple(TutorialExitDialog.Path),
    ];

    /// <summary>
    /// Adds the time of this frame and marks the points reached in it, so a slow frame marks
    /// several. From zero, a frame of 0.25 seconds marks points 0, 1 and 2, and a second one begins
    /// at 2 and goes up to 4. The minimum keeps the walk from going past the last point.
    /// </summary>
    private void Walk(float seconds)
    {
        int from = (int)(walked * PointsASecond);
        walked += seconds;
        for (int point = from; point < Math.Min(walked * PointsASecond, GameBoardRules.PointCount); point++) trail.AddIndicators(PlaceOn(point));
    }

    private void Reward()
    {
        rewards.PlaySoundEffect();
        rewards.SpawnRewardParticles();
    }

    /// <summary>
    /// The number of checkers on the point is used as the place in its stack, so a mark stands
    /// where the stack has grown to when this is called.
    /// </summary>
    private Vector3 PlaceOn(int point) =>
        table.Resolve<IGameBoardPositions>().GetPointPosition(point, table.Resolve<GameBoard>().GetCheckerPoint(point).Count).WorldPos;

    /// <summary>
    /// Adds up to a full set: 1, 5, 3 and 5 make 14 on the board, and one is on the bar. The same
    /// layout serves either colour, and the player's own checkers keep the starting position.
    /// </summary>
    private BoardPreset OpponentOnBar()
    {
        SetupElement[] others = [new(23, 1), new(12, 5), new(7, 3), new(5, 5)];
        return playsWhite
            ? BoardPreset.StartingPosition with { BlackBoardCheckers = others, BlackBarCheckers = 1 }
            : BoardPreset.StartingPosition with { WhiteBoardCheckers = others, WhiteBarCheckers = 1 };
    }
}
