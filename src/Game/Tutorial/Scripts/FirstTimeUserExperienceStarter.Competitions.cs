/*
 * Builds the guided tours of the tournament and arena panels, and a short one about resuming after
 * a loss, as ordered lists of stages that a TutorialState runs. A panel tour waits for its panel,
 * locks it open through BeginTour, walks through its pages and releases it through EndTour. The
 * skip callback set in between swaps the remaining stages for a short cleanup. Highlights are
 * passed as functions of the scene's container, so they are looked up only when a stage needs
 * them.
 */
using Engine;
using Externals;
using static Game.HostessPosition;
using static Game.HostessState;
using static Game.TutorialResources;
using static Game.TutorialStage_WaitForButtonClick.Indicator;
using static Game.TutorialTags;
using static Zuvo.Localization.LocText;

namespace Game;

// The tours of tournament and arena, and of taking back a loss there. Each counts as shown from its beginning.
public sealed partial class FirstTimeUserExperienceStarter
{
    /// <summary>
    /// These strings are the keys the flags are stored under. With another value, a flag already
    /// stored would no longer be found, and the tour would count as not yet shown.
    /// </summary>
    public const string
        TOURNAMENT_TUTORIAL_SHOWN_KEY = "TOURNAMENT_TUTORIAL_SHOWN_KEY",
        RESUME_TOURNAMENT_ARENA_TUTORIAL_SHOWN_KEY = "RESUME_TOURNAMENT_ARENA_TUTORIAL_SHOWN_KEY";

    /// <summary>
    /// The tour stores this key in its first stage, so it turns false as soon as the tour begins,
    /// even if the player leaves midway.
    /// </summary>
    public bool ShouldShowResumeTournamentArenaTutorial => !ZuvoPlayerPrefs.GetBool(RESUME_TOURNAMENT_ARENA_TUTORIAL_SHOWN_KEY);

    /// <summary>
    /// Doesn't check whether the tour was shown before; a caller that cares asks
    /// ShouldShowResumeTournamentArenaTutorial first.
    /// </summary>
    public void StartResumeTournamentArenaTutorial() => tutorialState.SetTutorialStages(GetResumeTournamentArenaTutorial(), "ResumeTournamentArena");

    /// <summary>
    /// The allowed tag moves from the hostess's button to the continue button before the second
    /// text, because the stage after that text waits for a click on the continue button. The last
    /// three stages take back the click block, the fade and the hostess; without them these would
    /// outlast the tour.
    /// </summary>
    public static List<TutorialStage> GetResumeTournamentArenaTutorial() =>
    [
        new TutorialStage_Action(static () => Store(RESUME_TOURNAMENT_ARENA_TUTORIAL_SHOWN_KEY)),
        Allow(HOSTESS_BUTTON_TAG),
        new TutorialStage_ShowBackgroundAreaFade(),
        Report("resume_tournament_arena_1"),
        Tell(NEUTRAL, POS_L_1, RESUME_TUTORIAL_TEXT_1),
        Allow(CONTINUE_BUTTON_TAG),
        Say(ARMSCROSSED, POS_L_1, RESUME_TUTORIAL_TEXT_2),
        new TutorialStage_ShowBackgroundAreaFade(CONTINUE_BUTTON_TAG, radius: 300),
        new TutorialStage_WaitForButtonClick(CONTINUE_BUTTON_TAG, skipIfDisabled: true, HAND),
        Report("resume_tournament_arena_2"),
        new TutorialStage_UnblockUIClicks(),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_HideHostess(),
    ];

    /// <summary>
    /// Wraps the panel tour with the way in and the way out. The inner list ends by unblocking
    /// clicks, so the allowed tags are set anew before the player is shown the close button.
    /// Waiting for the panel to close works only after the inner list, since its EndTour is what
    /// permits closing again. The reports "tournament0" and "tournament11" frame the inner 1 to 10.
    /// </summary>
    public static List<TutorialStage> GetFullTournamentTutorial() =>
    [
        Report("tournament0"),
        Allow(HOSTESS_BUTTON_TAG, CONFIRMATION_DIALOG_TAG, TOURNAMENT_BUTTON_TAG),
        Voice(clip_hey),
        Say(HAPPY, POS_R_1, TOURNAMENT_OPEN_TUTORIAL_PAGE_1_HOSTESS_TEXT),
        new TutorialStage_WaitForButtonClick(TOURNAMENT_BUTTON_TAG, skipIfDisabled: true, ARROW_FROM_TOP),
        new TutorialStage_HideHostess(),
        Allow(HOSTESS_BUTTON_TAG, CONFIRMATION_DIALOG_TAG),
        .. GetTournamentTutorial(),
        Wait(0.35f),
        Allow(HOSTESS_BUTTON_TAG, CONFIRMATION_DIALOG_TAG, TOURNAMENT_CLOSE_BUTTON_TAG, TOURNAMENT_BUTTON_TAG),
        Voice(clip_aha1),
        Say(HAPPY, POS_L_1, TOURNAMENT_CLOSE_TUTORIAL_PAGE_1_HOSTESS_TEXT),
        new TutorialStage_ShowButtonHand(TOURNAMENT_CLOSE_BUTTON_TAG),
        new TutorialStage_WaitForTournamentPanelClosed(),
        new TutorialStage_HideHand(),
        new TutorialStage_HideHostess(),
        new TutorialStage_UnblockUIClicks(),
        Report("tournament11"),
    ];

    /// <summary>
    /// The panel must have loaded before BeginTour, which resolves it, and BeginTour must precede
    /// the first text, which shows the skip button only if the callback is set. A page that flashes
    /// a highlight switches it off after its text. A new highlight also belongs in the BeginTour
    /// call, or skipping on its page would leave it flashing. Pages 2 and 7 set no fade of their
    /// own and keep that of the page before.
    /// </summary>
    public static List<TutorialStage> GetTournamentTutorial() =>
    [
        new TutorialStage_Action(static () => Store(TOURNAMENT_TUTORIAL_SHOWN_KEY)),
        Report("tournament1"),
        new TutorialStage_WaitForSceneChange("MainMenu"),
        new TutorialStage_WaitForTournamentPanelToLoad(),
        BeginTour<TournamentPanel>(RanksHighlight, RewardHighlight, EnterRankHighlight, PlayHighlight, TimeLeftHighlight, TournamentTrophyHighlight),
        Report("tournament2"),
        Allow(HOSTESS_BUTTON_TAG, SKIP_BUTTON_TAG, CONFIRMATION_DIALOG_TAG),
        new TutorialStage_ShowBackgroundAreaFade(RanksHighlight, radius: 800),
        new TutorialStage_FlashIndicatorCanvasGroup(RanksHighlight, true),
        Voice(clip_ok1),
        Tell(HAPPY, POS_R_3, TOURNAMENT_TUTORIAL_PAGE_1_HOSTESS_TEXT),
        new TutorialStage_FlashIndicatorCanvasGroup(RanksHighlight, false),
        Report("tournament3"),
        Wait(0.35f),
        Voice(clip_aha1),
        Tell(NEUTRAL, POS_R_2, TOURNAMENT_TUTORIAL_PAGE_2_HOSTESS_TEXT),
        Report("tournament4"),
        Wait(0.35f),
        new TutorialStage_ShowBackgroundAreaFade(RewardHighlight, radius: 250),
        new TutorialStage_FlashIndicatorCanvasGroup(RewardHighlight, true),
        Voice(clip_hmhm1),
        Tell(HAPPY, POS_L_2, TOURNAMENT_TUTORIAL_PAGE_3_HOSTESS_TEXT),
        new TutorialStage_FlashIndicatorCanvasGroup(RewardHighlight, false),
        new TutorialStage_ShowBackgroundAreaFade(),
        Wait(0.35f),
        Voice(clip_hmhm3),
        Tell(HAPPY, POS_L_2, TOURNAMENT_TUTORIAL_PAGE_4_HOSTESS_TEXT),
        Report("tournament5"),
        Wait(0.35f),
        new TutorialStage_ShowBackgroundAreaFade(EnterRankHighlight, radius: 250),
        new TutorialStage_FlashIndicatorCanvasGroup(EnterRankHighlight, true),
        Voice(clip_ok4),
        Tell(ARMSCROSSED, POS_R_2, TOURNAMENT_TUTORIAL_PAGE_5_HOSTESS_TEXT),
        new TutorialStage_FlashIndicatorCanvasGroup(EnterRankHighlight, false),
        Report("tournament6"),
        Wait(0.35f),
        new TutorialStage_ShowBackgroundAreaFade(PlayHighlight, radius: 300),
        new TutorialStage_FlashIndicatorCanvasGroup(PlayHighlight, true),
        Voice(clip_alright1),
        Tell(NEUTRAL, POS_R_3, TOURNAMENT_TUTORIAL_PAGE_6_HOSTESS_TEXT),
        new TutorialStage_FlashIndicatorCanvasGroup(PlayHighlight, false),
        Report("tournament7"),
        Wait(0.35f),
        Voice(clip_aha2),
        Tell(NEUTRAL, POS_R_3, TOURNAMENT_TUTORIAL_PAGE_7_HOSTESS_TEXT),
        Report("tournament8"),
        Wait(0.35f),
        new TutorialStage_ShowBackgroundAreaFade(TimeLeftHighlight, radius: 300),
        new TutorialStage_FlashIndicatorCanvasGroup(TimeLeftHighlight, true),
        Voice(clip_hmhm2),
        Tell(NEUTRAL, POS_R_1, TOURNAMENT_TUTORIAL_PAGE_8_HOSTESS_TEXT),
        new TutorialStage_FlashIndicatorCanvasGroup(TimeLeftHighlight, false),
        Report("tournament9"),
        Wait(0.35f),
        new TutorialStage_ShowBackgroundAreaFade(TournamentTrophyHighlight, radius: 600),
        new TutorialStage_FlashIndicatorCanvasGroup(TournamentTrophyHighlight, true),
        Voice(clip_aha3),
        Tell(HAPPY, POS_L_1, TOURNAMENT_TUTORIAL_PAGE_9_HOSTESS_TEXT),
        new TutorialStage_FlashIndicatorCanvasGroup(TournamentTrophyHighlight, false),
        new TutorialStage_ShowBackgroundAreaFade(),
        Report("tournament10"),
        Wait(0.35f),
        Voice(clip_ok1),
        Tell(CHEER, POS_R_1, TOURNAMENT_TUTORIAL_PAGE_10_HOSTESS_TEXT),
        new TutorialStage_HideBackgroundAreaFade(),
        EndTour<TournamentPanel>(),
        new TutorialStage_UnblockUIClicks(),
    ];

    /// <summary>
    /// Runs in the same order as the tournament tour: wait for the panel, lock it, show the pages,
    /// then hide the fade, release the panel and unblock clicks. Three of the six pages flash a
    /// highlight, and those three are what BeginTour is given. The list itself holds no Store
    /// stage.
    /// </summary>
    public static List<TutorialStage> GetArenaTutorial() =>
    [
        Report("arena1"),
        new TutorialStage_WaitForSceneChange("MainMenu"),
        Allow(HOSTESS_BUTTON_TAG, SKIP_BUTTON_TAG, CONFIRMATION_DIALOG_TAG),
        new TutorialStage_WaitForArenaPanelToLoad(),
        BeginTour<ArenaPanel>(StagesHighlight, EnterHighlight, ArenaTrophyHighlight),
        Report("arena2"),
        Allow(HOSTESS_BUTTON_TAG, SKIP_BUTTON_TAG, CONFIRMATION_DIALOG_TAG),
        Report("arena3"),
        Wait(0.35f),
        new TutorialStage_ShowBackgroundAreaFade(),
        Voice(clip_ok1),
        Tell(NEUTRAL, POS_L_1, ARENA_TUTORIAL_PAGE_1_HOSTESS_TEXT),
        Report("arena4"),
        Wait(0.35f),
        new TutorialStage_ShowBackgroundAreaFade(StagesHighlight, radius: 800),
        new TutorialStage_FlashIndicatorCanvasGroup(StagesHighlight, true),
        Voice(clip_aha1),
        Tell(NEUTRAL, POS_R_3, ARENA_TUTORIAL_PAGE_2_HOSTESS_TEXT),
        new TutorialStage_FlashIndicatorCanvasGroup(StagesHighlight, false),
        Report("arena5"),
        Wait(0.35f),
        new TutorialStage_ShowBackgroundAreaFade(EnterHighlight, radius: 400),
        new TutorialStage_FlashIndicatorCanvasGroup(EnterHighlight, true),
        Voice(clip_hmhm1),
        Tell(NEUTRAL, POS_R_2, ARENA_TUTORIAL_PAGE_3_HOSTESS_TEXT),
        new TutorialStage_FlashIndicatorCanvasGroup(EnterHighlight, false),
        Report("arena6"),
        Wait(0.35f),
        new TutorialStage_ShowBackgroundAreaFade(ArenaTrophyHighlight, radius: 600),
        new TutorialStage_FlashIndicatorCanvasGroup(ArenaTrophyHighlight, true),
        Voice(clip_ok2),
        Tell(HAPPY, POS_L_1, ARENA_TUTORIAL_PAGE_4_HOSTESS_TEXT),
        new TutorialStage_FlashIndicatorCanvasGroup(ArenaTrophyHighlight, false),
        new TutorialStage_ShowBackgroundAreaFade(),
        Report("arena7"),
        Wait(0.35f),
        Voice(clip_aha2),
        Tell(NEUTRAL, POS_R_1, ARENA_TUTORIAL_PAGE_5_HOSTESS_TEXT),
        Report("arena8"),
        Wait(0.35f),
        Voice(clip_ok1),
        Tell(CHEER, POS_R_1, ARENA_TUTORIAL_PAGE_6_HOSTESS_TEXT),
        new TutorialStage_HideBackgroundAreaFade(),
        EndTour<ArenaPanel>(),
        new TutorialStage_UnblockUIClicks(),
    ];

    /// <summary>From here on the panel stays open, and the hostess offers to skip the rest.</summary>
    /// <param name="highlights">One of them may be flashing when the player has had enough.</param>
    private static TutorialStage_Action BeginTour<TPanel>(params Func<Container, GroupAlpha>[] highlights) where TPanel : LadderPanel => new(scene =>
    {
        // The pages point at parts of this panel, so it has to stay open under them. Both the
        // regular end and a skip undo this through EndTour.
        scene.Resolve<TPanel>().AllowClose = false;
        var tour = scene.Resolve<TutorialState>();
        // HostessUI reads this callback each time it shows a text, so the skip button appears with
        // the next text, not on one already showing.
        scene.Resolve<HostessUI>().OnSkipCallback = () =>
        {
            // Drops the pages still to come. Within the full tournament tour that includes the
            // closing part, so after a skip nobody is led to the close button.
            tour.ClearTutorialStages();
            // The callback doesn't know which page was open, so it switches off all highlights of
            // the tour. What follows is the same ending as in the full tours: fade, panel, clicks.
            tour.SetTutorialStages(
                [
                    .. highlights.Select(static highlight => new TutorialStage_FlashIndicatorCanvasGroup(highlight, false)),
                    new TutorialStage_HideBackgroundAreaFade(), EndTour<TPanel>(), new TutorialStage_UnblockUIClicks(),
                ],
                "Skipped");
        };
    });

    /// <summary>
    /// TPanel must be the type given to BeginTour; with the other panel, the one on show would stay
    /// locked.
    /// </summary>
    private static TutorialStage_Action EndTour<TPanel>() where TPanel : LadderPanel => new(static scene =>
    {
        scene.Resolve<TPanel>().AllowClose = true;
        // Otherwise the next text of the hostess, in whatever tour, would still offer a skip
        // button, and that would act on this panel.
        scene.Resolve<HostessUI>().OnSkipCallback = null;
    });

    /// <summary>
    /// A function rather than the GroupAlpha itself, because the stage lists are built without a
    /// scene and possibly before the panel has loaded. It may be called only once the container can
    /// resolve the panel.
    /// </summary>
    private static GroupAlpha RanksHighlight(Container scene) => scene.Resolve<TournamentPanel>().RanksHighlight;

    private static GroupAlpha RewardHighlight(Container scene) => scene.Resolve<TournamentPanel>().RankPanel.RewardHighlight;

    private static GroupAlpha EnterRankHighlight(Container scene) => scene.Resolve<TournamentPanel>().RankPanel.EnterRankHighlight;

    private static GroupAlpha PlayHighlight(Container scene) => scene.Resolve<TournamentPanel>().RankPanel.PlayHighlight;

    /// <summary>
    /// The time left stands in the subtitle of the panel's frame, so that is what flashes.
    /// </summary>
    private static GroupAlpha TimeLeftHighlight(Container scene) => scene.Resolve<TournamentPanel>().Frame.SubtitleHighlight;

    private static GroupAlpha TournamentTrophyHighlight(Container scene) => scene.Resolve<TournamentPanel>().Frame.TrophyHighlight;

    private static GroupAlpha StagesHighlight(Container scene) => scene.Resolve<ArenaPanel>().StagesHighlight;

    private static GroupAlpha EnterHighlight(Container scene) => scene.Resolve<ArenaPanel>().EnterHighlight;

    /// <summary>
    /// Like its tournament counterpart it takes the trophy from a panel's frame, but from the
    /// arena's; each tour needs the one of its own panel.
    /// </summary>
    private static GroupAlpha ArenaTrophyHighlight(Container scene) => scene.Resolve<ArenaPanel>().Frame.TrophyHighlight;
}
