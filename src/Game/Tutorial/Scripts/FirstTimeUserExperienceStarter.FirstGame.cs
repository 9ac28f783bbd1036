/*
 * Writes a whole backgammon lesson as one flat list of stages, which StartGameTutorial hands to
 * TutorialState to run one after the other. The dice are fixed with ScheduleRolls, so a roll has
 * to be scheduled before the turn that throws it, and the written moves must fit both its numbers
 * and the checkers that earlier moves have left. The parts also lean on each other for the clicks
 * let through, the lit area and the hostess, which one part may set and a later one use or clear.
 * A part can therefore not be moved, dropped or changed alone.
 */
using Board;
using static Game.HostessPosition;
using static Game.HostessState;
using static Game.TutorialResources;
using static Game.TutorialTags;
using static Zuvo.Localization.LocText;

namespace Game;

// The first game. The player moves from point 0 to 23; every roll and every move of both sides is written here.
public sealed partial class FirstTimeUserExperienceStarter
{
    /// <summary>
    /// All parts are built here at once, before the first stage runs. What a part reads directly,
    /// such as the mixer's snapshot or the checker color, is fixed at this moment; only the lambdas
    /// read later. As a stage is used once, a second run needs a new call and not the old list.
    /// </summary>
    public List<TutorialStage> GetFirstGameTutorial() =>
    [
        .. LayTheTable(), .. Welcome(), .. FirstMove(), .. OpponentsReply(), .. Hitting(), .. ClosedDoor(), .. ADouble(), .. JumpAhead(),
        .. BearingOff(), .. OpponentBearsOff(), .. LastRoll(),
    ];

    /// <summary>
    /// Puts the pause menu, the skip button and the confirmation dialog before the given tags, so
    /// that a step which narrows the clicks still leaves the player a way to leave. With no tags,
    /// just these three are passed. Write the full list in a new call, as the script does, and not
    /// only what is new.
    /// </summary>
    private static TutorialStage_BlockUIClicks AllowBesideWaysOut(params string[] tags) =>
        Allow([PAUSE_MENU_BUTTON_TAG, SKIP_BUTTON_TAG, CONFIRMATION_DIALOG_TAG, .. tags]);

    /// <summary>
    /// The start is counted before the wait for the Game scene, so a game that is left while
    /// loading has still been started. The stages after the wait are given that scene's services.
    /// Automatic rolls, automatic moves and undo are switched off because later stages wait for the
    /// player's own roll and then for one exact move after another; a move made or taken back in
    /// between would leave a board the script does not expect.
    /// </summary>
    private TutorialStage[] LayTheTable() =>
    [
        new TutorialStage_StartTutorialGame(),
        new TutorialStage_Action(() => localStats.Modify(static stats => stats.TutorialStarted++)),
        new TutorialStage_WaitForSceneChange("Game"),
        AllowBesideWaysOut(HOSTESS_BUTTON_TAG),
        new TutorialStage_TransitionToSnapshot(mixer.SnapshotTutorialLowMusic, 0),
        new TutorialStage_SpawnMusicDJ(),
        new TutorialStage_AssignTutorialQuitToPauseButton(),
        new TutorialStage_SetSkipButtonActive(true),
        new TutorialStage_SetAutoRoll(false),
        new TutorialStage_SetUndoAllowed(false),
        new TutorialStage_SetControllerUserAutoMoves(false),
        new TutorialStage_SetPickableCheckerIndicatorActive(false),
        Report("1"),
        new TutorialStage_SetAllowedPickPoints([]),
        new TutorialStage_SetAllowedDropPoints([]),
        Wait(2),
        new TutorialStage_ShowBackgroundAreaFade(),
    ];

    /// <summary>
    /// The 3 and the 1 are scheduled directly before the initial roll, which has 2.25 seconds to
    /// play out before she goes on. The last page is a Say, without a button, so it can stay up
    /// while FirstMove waits for the checker.
    /// </summary>
    private static TutorialStage[] Welcome() =>
    [
        Voice(clip_hey),
        Tell(NEUTRAL, POS_R_1, TUTORIAL_PAGE_1_HOSTESS_TEXT, TUTORIAL_PAGE_1_BUTTON),
        Wait(0.35f),
        Voice(clip_aha2),
        Tell(NEUTRAL, POS_R_1, TUTORIAL_PAGE_2_HOSTESS_TEXT, TUTORIAL_PAGE_2_BUTTON),
        new TutorialStage_HideBackgroundAreaFade(),
        Report("2"),
        new TutorialStage_ScheduleRolls([3, 1]),
        new TutorialStage_DoTutorialInitialRoll(),
        Wait(2.25f),
        Voice(clip_ok3),
        Tell(NEUTRAL, POS_R_2, TUTORIAL_PAGE_3_HOSTESS_TEXT),
        Wait(0.35f),
        Voice(clip_hmhm1),
        Tell(HAPPY, POS_R_2, TUTORIAL_PAGE_4_HOSTESS_TEXT),
        Wait(0.35f),
        Voice(clip_ok5),
        Say(NEUTRAL, POS_L_2, TUTORIAL_PAGE_5_HOSTESS_TEXT),
    ];

    /// <summary>
    /// Plays the 3-1 as two moves that meet: 18 to 19 uses the 1, 16 to 19 uses the 3, and neither
    /// checker is left alone on point 19. Both indicators are switched off once their page is
    /// answered. There is no Allow here, so her button depends on the one in LayTheTable.
    /// </summary>
    private static TutorialStage[] FirstMove() =>
    [
        Report("3"),
        new TutorialStage_ShowPointBackgroundAreaFade(18, 2, radius: 500),
        new TutorialStage_CheckerBoardMove(18, 19),
        new TutorialStage_ShowBackgroundAreaFade(TutorialTableLook.UserDiceRollHighlight, radius: 300),
        new TutorialStage_SetUserDiceRollIndicatorActive(true),
        Voice(clip_ok1),
        Tell(NEUTRAL, POS_L_1, TUTORIAL_PAGE_6_HOSTESS_TEXT),
        new TutorialStage_SetUserDiceRollIndicatorActive(false),
        Wait(0.35f),
        Voice(clip_aha3),
        Say(NEUTRAL, POS_L_LEANING, TUTORIAL_PAGE_7_HOSTESS_TEXT),
        Report("4"),
        new TutorialStage_ShowPointBackgroundAreaFade(18, 2, radius: 500),
        new TutorialStage_CheckerBoardMove(16, 19),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_SetMovementDirectionIndicatorActive(true),
        Voice(clip_great1),
        Tell(HAPPY, POS_R_LEANING, TUTORIAL_PAGE_8_HOSTESS_TEXT),
        new TutorialStage_SetMovementDirectionIndicatorActive(false),
        Wait(0.35f),
        Voice(clip_ok1),
        Say(NEUTRAL, POS_L_1, TUTORIAL_PAGE_9_HOSTESS_TEXT),
        Report("5"),
    ];

    /// <summary>
    /// The opponent's 2-4 is scheduled before the done button is let through, since the tap on it
    /// starts the turn that throws them. The opponent moves downwards, 5 - 4 = 1 and 7 - 2 = 5, so
    /// dieRollToConsume is the number on the die and not its place in the list. The first move
    /// leaves a lone checker on point 1, one step from the player's point 0, which Hitting needs.
    /// The player's 1-5 is likewise scheduled before the opponent's turn ends.
    /// </summary>
    private static TutorialStage[] OpponentsReply() =>
    [
        new TutorialStage_ScheduleRolls([2, 4]),
        new TutorialStage_ShowBackgroundAreaFade(DONE_BUTTON_TAG, radius: 300),
        new TutorialStage_ShowDoneButtonHand(),
        AllowBesideWaysOut(HOSTESS_BUTTON_TAG, DONE_BUTTON_TAG),
        new TutorialStage_WaitForControllerTurnStart(),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_HideHand(),
        new TutorialStage_HideHostess(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.MOVE),
        Wait(1),
        Voice(clip_hmhm2),
        Tell(NEUTRAL, POS_R_1, TUTORIAL_PAGE_10_HOSTESS_TEXT, TUTORIAL_PAGE_10_BUTTON),
        Wait(1),
        new TutorialStage_OpponentMove(5, dieRollToConsume: 4),
        Wait(0.5f),
        new TutorialStage_OpponentMove(7, dieRollToConsume: 2),
        Wait(0.5f),
        new TutorialStage_ShowPointBackgroundAreaFade(1, 0, radius: 400),
        new TutorialStage_ShowBoardPointArrow(1, 0, TutorialArrowDirection.UP),
        Voice(clip_aha2),
        Tell(NEUTRAL, POS_R_1, TUTORIAL_PAGE_11_HOSTESS_TEXT, TUTORIAL_PAGE_11_BUTTON),
        new TutorialStage_HideArrow(),
        Wait(1),
        new TutorialStage_ScheduleRolls([1, 5]),
        new TutorialStage_OpponentEndTurn(),
    ];

    /// <summary>
    /// Waits first for ROLLING, which the tap on the roll button brings, and then for MOVE, so that
    /// she speaks of dice already thrown. The 1 goes from 0 to 1 and sends the opponent's checker
    /// to the bar, which is lit only then because it holds nothing earlier. The 5 goes from 11 to
    /// 16. The light of this second move is left on; ClosedDoor moves it to the done button and
    /// later hides it.
    /// </summary>
    private static TutorialStage[] Hitting() =>
    [
        Voice(clip_ok4),
        Say(HAPPY, POS_L_1, TUTORIAL_PAGE_12_HOSTESS_TEXT),
        AllowBesideWaysOut(HOSTESS_BUTTON_TAG, ROLL_BUTTON_TAG),
        Report("6"),
        new TutorialStage_ShowBackgroundAreaFade(ROLL_BUTTON_TAG, radius: 300),
        new TutorialStage_ShowRollButtonHand(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.ROLLING),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_HideHand(),
        new TutorialStage_HideHostess(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.MOVE),
        Voice(clip_wow1),
        Say(NEUTRAL, POS_L_1, TUTORIAL_PAGE_13_HOSTESS_TEXT),
        Report("7"),
        Wait(0.5f),
        new TutorialStage_ShowPointBackgroundAreaFade(1, 0, radius: 400),
        new TutorialStage_CheckerBoardMove(0, 1),
        new TutorialStage_HideBackgroundAreaFade(),
        Wait(1),
        new TutorialStage_ShowBarBackgroundAreaFade(ControllerDirection.REVERSED, 0, radius: 300),
        new TutorialStage_BarArrow(ControllerDirection.REVERSED, 0, TutorialArrowDirection.RIGHT),
        Wait(0.35f),
        Voice(clip_aha3),
        Tell(NEUTRAL, POS_R_LEANING, TUTORIAL_PAGE_14_HOSTESS_TEXT),
        new TutorialStage_HideArrow(),
        Wait(0.35f),
        Voice(clip_ok1),
        Say(HAPPY, POS_R_1, TUTORIAL_PAGE_15_HOSTESS_TEXT),
        Report("8"),
        new TutorialStage_ShowPointBackgroundAreaFade(14, 3, radius: 700),
        new TutorialStage_CheckerBoardMove(11, 16),
        Voice(clip_hmhm1),
        Say(NEUTRAL, POS_L_1, TUTORIAL_PAGE_16_HOSTESS_TEXT),
        Report("9"),
    ];

    /// <summary>
    /// Shows a turn lost on the bar. A 6 would enter at 24 - 6 = 18, where the player still has
    /// several checkers, and a double offers no other number. So no OpponentMove stands here, and
    /// the script ends the turn itself after the page is answered. With another roll, or with point
    /// 18 given up earlier, the opponent could move and the page would be wrong.
    /// </summary>
    private static TutorialStage[] ClosedDoor() =>
    [
        new TutorialStage_ScheduleRolls([6, 6]),
        new TutorialStage_ShowBackgroundAreaFade(DONE_BUTTON_TAG, radius: 300),
        new TutorialStage_ShowDoneButtonHand(),
        AllowBesideWaysOut(HOSTESS_BUTTON_TAG, DONE_BUTTON_TAG),
        new TutorialStage_WaitForControllerTurnStart(),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_HideHand(),
        new TutorialStage_HideHostess(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.MOVE),
        Wait(0.35f),
        new TutorialStage_ShowBarBackgroundAreaFade(ControllerDirection.REVERSED, 0, radius: 400),
        new TutorialStage_BarArrow(ControllerDirection.REVERSED, 0, TutorialArrowDirection.RIGHT),
        Voice(clip_aha3),
        Tell(NEUTRAL, POS_R_LEANING, TUTORIAL_PAGE_17_HOSTESS_TEXT, TUTORIAL_PAGE_17_BUTTON),
        new TutorialStage_HideArrow(),
        new TutorialStage_HideBackgroundAreaFade(),
        Wait(1),
        new TutorialStage_ScheduleRolls([5, 5]),
        new TutorialStage_OpponentEndTurn(),
    ];

    /// <summary>
    /// A double is played four times, so 5-5 becomes 11 to 16 twice and 16 to 21 twice, each with a
    /// stage of its own. The pick and drop points are emptied before the roll and again before the
    /// first move, to keep the checkers still while she explains. The turn is not ended here but in
    /// JumpAhead, on the new board.
    /// </summary>
    private static TutorialStage[] ADouble() =>
    [
        new TutorialStage_SetAllowedPickPoints([]),
        new TutorialStage_SetAllowedDropPoints([]),
        new TutorialStage_ShowBoardPointArrow(18, 4, TutorialArrowDirection.DOWN),
        Say(NEUTRAL, POS_L_2, TUTORIAL_PAGE_18_HOSTESS_TEXT),
        AllowBesideWaysOut(HOSTESS_BUTTON_TAG, ROLL_BUTTON_TAG),
        Report("10"),
        new TutorialStage_ShowPointBackgroundAreaFade(20, 3, radius: 700),
        new TutorialStage_ShowRollButtonHand(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.ROLLING),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_HideArrow(),
        new TutorialStage_HideHand(),
        new TutorialStage_HideHostess(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.MOVE),
        Wait(0.125f),
        new TutorialStage_ShowBackgroundAreaFade(TutorialTableLook.UserDiceRollHighlight, radius: 300),
        new TutorialStage_SetUserDiceRollIndicatorActive(true),
        Voice(clip_ok1),
        Tell(NEUTRAL, POS_L_1, TUTORIAL_PAGE_19_HOSTESS_TEXT, TUTORIAL_PAGE_19_BUTTON),
        new TutorialStage_SetUserDiceRollIndicatorActive(false),
        new TutorialStage_SetAllowedPickPoints([]),
        new TutorialStage_SetAllowedDropPoints([]),
        Report("11"),
        new TutorialStage_ShowPointBackgroundAreaFade(14, 4, radius: 800),
        new TutorialStage_CheckerBoardMove(11, 16),
        new TutorialStage_CheckerBoardMove(11, 16),
        Voice(clip_hmhm3),
        Say(HAPPY, POS_R_3, TUTORIAL_PAGE_20_HOSTESS_TEXT),
        Report("12"),
        new TutorialStage_ShowPointBackgroundAreaFade(18, 2, radius: 800),
        new TutorialStage_CheckerBoardMove(16, 21),
        new TutorialStage_HideHostess(),
        new TutorialStage_CheckerBoardMove(16, 21),
        new TutorialStage_ShowBackgroundAreaFade(),
        AllowBesideWaysOut(HOSTESS_BUTTON_TAG),
        Voice(clip_aha1),
        Tell(NEUTRAL, POS_R_1, TUTORIAL_PAGE_21_HOSTESS_TEXT),
        Wait(0.35f),
        Voice(clip_ok2),
        Tell(NEUTRAL, POS_R_2, TUTORIAL_PAGE_22_HOSTESS_TEXT, TUTORIAL_PAGE_22_BUTTON),
        new TutorialStage_HideBackgroundAreaFade(),
    ];

    /// <summary>
    /// Swaps the board while the scanlines are on. Later parts depend on the preset: the player
    /// needs one checker on 18, two on 19, two on 20 and one on 21, with no others, or the game
    /// would not end after LastRoll; the opponent needs one on 6 and one on 1. The 6-6 is scheduled
    /// before the turn ends and is thrown by the player in BearingOff.
    /// </summary>
    private TutorialStage[] JumpAhead() =>
    [
        new TutorialStage_SetScanlinesActive(true),
        Wait(0.5f),
        new TutorialStage_RecreateBoardState(BearingOffPreset(playsWhite: settings.CheckerColor)),
        Wait(0.85f),
        new TutorialStage_SetScanlinesActive(false),
        Wait(0.6f),
        new TutorialStage_ScheduleRolls([6, 6]),
        new TutorialStage_UserControllerEndTurn(USER_CONTROLLER_ID),
    ];

    /// <summary>
    /// Spends 6-6 on four checkers. Point 18 is exactly 24 - 18 = 6 steps from the edge; 19 and 20
    /// are 5 and 4 away, and a 6 may take those only when nothing stands farther back, hence the
    /// order 18, 19, 19, 20. The done button is let through along with the roll button because
    /// neither OpponentBearsOff nor LastRoll sets the allowed clicks again.
    /// </summary>
    private static TutorialStage[] BearingOff() =>
    [
        AllowBesideWaysOut(),
        Wait(1),
        Voice(clip_aha2),
        Say(NEUTRAL, POS_L_1, TUTORIAL_PAGE_23_HOSTESS_TEXT),
        Report("13"),
        AllowBesideWaysOut(HOSTESS_BUTTON_TAG, ROLL_BUTTON_TAG, DONE_BUTTON_TAG),
        new TutorialStage_ShowBackgroundAreaFade(ROLL_BUTTON_TAG, radius: 800),
        new TutorialStage_ShowRollButtonHand(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.ROLLING),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_HideHand(),
        new TutorialStage_HideHostess(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.MOVE),
        Voice(clip_wow2),
        Say(NEUTRAL, POS_L_1, TUTORIAL_PAGE_24_HOSTESS_TEXT),
        Report("14"),
        new TutorialStage_ShowPointBackgroundAreaFade(21, 1, radius: 700),
        new TutorialStage_CheckerBearOff(18),
        new TutorialStage_HideHostess(),
        new TutorialStage_CheckerBearOff(19),
        Voice(clip_hmhm3),
        Say(NEUTRAL, POS_L_1, TUTORIAL_PAGE_25_HOSTESS_TEXT),
        new TutorialStage_CheckerBearOff(19),
        new TutorialStage_HideHostess(),
        new TutorialStage_CheckerBearOff(20),
    ];

    /// <summary>
    /// With 2-3 the opponent goes from 6 to 6 - 3 = 3, then bears off from point 1, which is two
    /// steps from the edge because the points count down to 0. The player's 3-5 must be scheduled
    /// before this turn ends.
    /// </summary>
    private static TutorialStage[] OpponentBearsOff() =>
    [
        Report("15"),
        new TutorialStage_ShowBackgroundAreaFade(DONE_BUTTON_TAG, radius: 300),
        new TutorialStage_ShowDoneButtonHand(),
        new TutorialStage_ScheduleRolls([2, 3]),
        new TutorialStage_WaitForControllerTurnStart(),
        new TutorialStage_HideHand(),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.MOVE),
        new TutorialStage_SetTransformActive(TutorialTableLook.HomeBoardIndicator, true),
        Voice(clip_ok4),
        Tell(NEUTRAL, POS_L_2, TUTORIAL_PAGE_26_HOSTESS_TEXT),
        new TutorialStage_SetTransformActive(TutorialTableLook.HomeBoardIndicator, false),
        Wait(0.5f),
        new TutorialStage_OpponentMove(6, dieRollToConsume: 3),
        Wait(0.5f),
        new TutorialStage_OpponentBearOff(1, dieRollToConsume: 2),
        Wait(0.85f),
        new TutorialStage_ScheduleRolls([3, 5]),
        new TutorialStage_OpponentEndTurn(),
    ];

    /// <summary>
    /// The 5 takes the checker from 20, which is only 4 steps away but has none behind it, and the
    /// 3 fits point 21 exactly. TutorialFinished is raised before the wait for the game's end, so a
    /// player who leaves at the result has still finished; Initialize starts the menu's tour only
    /// when this counter is above zero.
    /// </summary>
    private TutorialStage[] LastRoll() =>
    [
        Voice(clip_aha1),
        Say(NEUTRAL, POS_L_1, TUTORIAL_PAGE_27_HOSTESS_TEXT),
        Report("16"),
        new TutorialStage_SetSkipButtonActive(false),
        new TutorialStage_ShowBackgroundAreaFade(ROLL_BUTTON_TAG, radius: 300),
        new TutorialStage_ShowRollButtonHand(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.ROLLING),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_HideHand(),
        new TutorialStage_HideHostess(),
        new TutorialStage_WaitForControllerState(ControllerTurnState.MOVE),
        Voice(clip_wow1),
        Say(HAPPY, POS_L_1, TUTORIAL_PAGE_28_HOSTESS_TEXT),
        new TutorialStage_ShowPointBackgroundAreaFade(21, 1, radius: 700),
        new TutorialStage_CheckerBearOff(20),
        new TutorialStage_HideHostess(),
        new TutorialStage_CheckerBearOff(21),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_Action(() => localStats.Modify(static stats => stats.TutorialFinished++)),
        Report("17"),
        new TutorialStage_WaitForGameEnd(),
        new TutorialStage_UnblockUIClicks(),
    ];
}
