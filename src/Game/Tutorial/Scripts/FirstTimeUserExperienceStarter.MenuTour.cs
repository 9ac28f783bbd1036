/*
 * Leads the player from the finished first game to the coins and into a first room.
 * GetFirstMenuTutorial joins the parts, and leaves out the bonus and the coins if no bonus can be
 * claimed when the script is built. The last stage stores that the profile tours are due, so they
 * outlast both this scene and a restart.
 */
using static Game.HostessPosition;
using static Game.HostessState;
using static Game.TutorialResources;
using static Game.TutorialStage_WaitForButtonClick.Indicator;
using static Game.TutorialTags;
using static Zuvo.Localization.LocText;

namespace Game;

// The first tour of the menu: the bonus, the coins, the first room.
public sealed partial class FirstTimeUserExperienceStarter
{
    /// <summary>
    /// False while the bonus info is still null, when nothing can be claimed yet, and on the final
    /// stage: with a FinalStageId of 5, stage 4 passes and stage 5 does not.
    /// </summary>
    private bool IsBonusWaiting => bonusInfo.HourlyBonusInfo is { CanClaimNow: true } bonus && bonus.CurrentStage != bonus.FinalStageId;

    /// <summary>
    /// The bonus is looked up once, here; one that arrives while the tour runs does not add its
    /// part.
    /// </summary>
    public List<TutorialStage> GetFirstMenuTutorial() => [.. EnterTheMenu(), .. IsBonusWaiting ? BonusAndCoins() : [], .. FirstRoom()];

    private TutorialStage[] EnterTheMenu() =>
    [
        new TutorialStage_WaitForSceneChange("MainMenu"),
        Allow(HOSTESS_BUTTON_TAG, CONFIRMATION_DIALOG_TAG),
        new TutorialStage_Action(() => localStats.Modify(static stats => stats.MenuTutorialStarted++)),
        Report("m1"),
    ];

    /// <summary>
    /// The light on the coins is left on at the end, and FirstRoom moves it to the room's button.
    /// </summary>
    private static TutorialStage[] BonusAndCoins() =>
    [
        Wait(0.5f),
        Voice(clip_alright2),
        Say(HAPPY, POS_R_1, MENU_TUTORIAL_PAGE_1_HOSTESS_TEXT),
        Allow(HOSTESS_BUTTON_TAG, CONFIRMATION_DIALOG_TAG, COLLECT_BONUS_BUTTON_TAG),
        new TutorialStage_ShowBackgroundAreaFade(COLLECT_BONUS_BUTTON_TAG, radius: 300),
        new TutorialStage_WaitForButtonClick(COLLECT_BONUS_BUTTON_TAG, skipIfDisabled: true, ARROW_FROM_TOP),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_HideHostess(),
        Wait(2.5f),
        new TutorialStage_ShowBackgroundAreaFade(),
        Voice(clip_ok1),
        Tell(HAPPY, POS_L_1, MENU_TUTORIAL_PAGE_2_HOSTESS_TEXT),
        Wait(0.5f),
        new TutorialStage_ShowBackgroundAreaFade(MAIN_MENU_COINS_TAG, radius: 300),
        new TutorialStage_ShowUserCoinTextArrow(),
        Voice(clip_aha1),
        Tell(HAPPY, POS_L_2, MENU_TUTORIAL_PAGE_3_HOSTESS_TEXT),
        new TutorialStage_HideArrow(),
    ];

    /// <summary>
    /// The tour counts as finished as this part begins, so Initialize does not start it again for a
    /// player who leaves before choosing a room. The fake matchmaking is assigned before the room's
    /// button is let through, so the awaited click already meets it.
    /// </summary>
    private TutorialStage[] FirstRoom() =>
    [
        Allow(HOSTESS_BUTTON_TAG, CONFIRMATION_DIALOG_TAG, COLLECT_BONUS_BUTTON_TAG),
        new TutorialStage_Action(() => localStats.Modify(static stats => stats.MenuTutorialFinished++)),
        Report("m2"),
        Voice(clip_hmhm1),
        Say(ARMSCROSSED, POS_R_2, MENU_TUTORIAL_PAGE_4_HOSTESS_TEXT),
        new TutorialStage_AssignFakeMatchMakingToRoomButton(),
        new TutorialStage_BetRoomPage(1, instant: false),
        Wait(0.8f),
        Allow(HOSTESS_BUTTON_TAG, CONFIRMATION_DIALOG_TAG, BET_ROOM_BUTTON_0_0_TAG),
        new TutorialStage_ShowBackgroundAreaFade(BET_ROOM_BUTTON_0_0_TAG, radius: 450),
        new TutorialStage_WaitForButtonClick(BET_ROOM_BUTTON_0_0_TAG, skipIfDisabled: false, HAND),
        new TutorialStage_HideBackgroundAreaFade(),
        Report("m3"),
        new TutorialStage_HideHostess(),
        new TutorialStage_UnblockUIClicks(),
        new TutorialStage_Action(ScheduleProfileTours),
    ];

    /// <summary>
    /// Runs as a stage, not while the script is built. The first key is cleared again when the
    /// avatar and name tour begins.
    /// </summary>
    private void ScheduleProfileTours()
    {
        AvatarAndNameTutorialScheduled = true;
        Store(SHOW_PROFILE_TUTORIAL_KEY);
    }
}
