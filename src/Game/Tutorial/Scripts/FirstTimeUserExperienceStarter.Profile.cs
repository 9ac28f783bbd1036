using Engine;
using Externals;
using static Game.HostessPosition;
using static Game.HostessState;
using static Game.TutorialTags;
using static Zuvo.Localization.LocText;

namespace Game;

// After the first match: a picture, a name, and the welcome gift that was held back for them.
public sealed partial class FirstTimeUserExperienceStarter
{
    public const string ProfileTour = "Avatar and name setup tutorial";

    public List<TutorialStage> GetAvatarAndNameSetupTutorial() =>
    [
        new TutorialStage_Action(() => AvatarAndNameTutorialScheduled = false),
        Allow(HOSTESS_BUTTON_TAG),
        new TutorialStage_ShowBackgroundAreaFade(),
        Wait(0.5f),
        new TutorialStage_CreateDialogSimple(UploadPhotoAvatarDialog.Path),
        Wait(0.5f),
        new TutorialStage_ShowHostessButton(HAPPY, POS_L_1, AVATAR_AND_NAME_TUTORIAL_1, OK_BUTTON, waitForClick: false),
        new TutorialStage_WaitForAnyClick(),
        new TutorialStage_HideHostess(),
        new TutorialStage_HideHand(),
        WaitForRelease(),
        new TutorialStage_UnblockUIClicks(),
        new TutorialStage_HideBackgroundAreaFade(),
        WaitForAnswer("avatarNameSetup_1"),
        Report("avatarNameSetup_1"),
        // The next dialog would blur the one that is still leaving into its backdrop.
        Wait(0.4f),
        new TutorialStage_Action(static scene => scene.Resolve<DialogManager>().CreateDialog<NameChangeDialog>(NameChangeDialog.Path)!.ForceFreeChange()),
        Allow(HOSTESS_BUTTON_TAG),
        new TutorialStage_ShowBackgroundAreaFade(),
        Wait(0.5f),
        new TutorialStage_ShowHostessButton(HAPPY, POS_L_1, AVATAR_AND_NAME_TUTORIAL_2, OK_BUTTON, waitForClick: false),
        new TutorialStage_WaitForAnyClick(),
        Wait(0.1f),
        new TutorialStage_HideHostess(),
        new TutorialStage_HideHand(),
        WaitForRelease(),
        new TutorialStage_UnblockUIClicks(),
        new TutorialStage_HideBackgroundAreaFade(),
        // The tap on her button took the focus from the field.
        new TutorialStage_Action(static _ => World.Current.Find<NameChangeDialog>()?.NewNameInput.Select()),
        WaitForAnswer("avatarNameSetup_2"),
        Report("avatarNameSetup_2"),
        Wait(0.4f),
        new TutorialStage_ShowWelcomeBonusIfAvailable(),
    ];

    /// <summary>Else the end of the click that has sent her away would count as one beside the dialog, and close it.</summary>
    private static TutorialStage_WaitFunc WaitForRelease() => new(static () => !ZuvoInput.GetMouseButton(0));

    private static TutorialStage_WaitForCurrentDialogSimpleCloseAndMonitorUserRep WaitForAnswer(string tag) =>
        new(() => SendAnalyticsEvent(tag + "_success"), () => SendAnalyticsEvent(tag + "_fail"));
}
