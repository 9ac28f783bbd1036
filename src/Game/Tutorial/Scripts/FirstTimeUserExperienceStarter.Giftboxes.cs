/*
 * Guides the player through claiming a full row of win points and through putting a new item to
 * use. Each tour is a list of stages for TutorialState, and each stores its own key near its
 * start, so one that is broken off later is not offered again. The ShouldShow properties read
 * these keys; the lists themselves do not check them, so the caller has to ask first. Both block
 * clicks while they run and unblock them towards the end.
 */
using System.Numerics;
using Externals;
using static Game.HostessPosition;
using static Game.HostessState;
using static Game.TutorialStage_WaitForButtonClick.Indicator;
using static Game.TutorialTags;
using static Zuvo.Localization.LocText;

namespace Game;

// The tours of the first full row of win points, and of the first new item.
public sealed partial class FirstTimeUserExperienceStarter
{
    /// <summary>
    /// These values are the keys under which the player's preferences are saved. Changing one would
    /// lose what is stored, and a tour already seen would be due again.
    /// </summary>
    public const string
        GIFTBOXES_TUTORIAL_CLAIM_SHOWN = "GIFTBOXES_TUTORIAL_CLAIM_SHOWN",
        GIFTBOXES_TUTORIAL_NEW_DICE_DIALOG_SHOWN = "GIFTBOXES_TUTORIAL_NEW_DICE_DIALOG_SHOWN",
        GIFTBOXES_TUTORIAL_NEW_COLLECTABLES_DIALOG_SHOWN = "GIFTBOXES_TUTORIAL_NEW_COLLECTABLES_DIALOG_SHOWN";

    /// <summary>
    /// Turns false when the claim tour's second stage runs, so a tour dropped while dialogs are
    /// still open remains due.
    /// </summary>
    public bool ShouldShowGiftboxClaimTutorial => !ZuvoPlayerPrefs.GetBool(GIFTBOXES_TUTORIAL_CLAIM_SHOWN);

    public bool ShouldShowGiftboxNewCollectablesDialogTutorial => !ZuvoPlayerPrefs.GetBool(GIFTBOXES_TUTORIAL_NEW_COLLECTABLES_DIALOG_SHOWN);

    /// <summary>
    /// Replaces the stages that wait, while one already running goes on to its end.
    /// </summary>
    public void StartNewCollectableTutorial() => tutorialState.SetTutorialStages(GetGiftboxNewCollectableTutorial(), "NewCollectables");

    /// <summary>
    /// The progress panel is moved under the fade's parent to stand out from the darkened menu. It
    /// has to go back to its own parent before that fade is hidden, or it would stay in the wrong
    /// place.
    /// </summary>
    public static List<TutorialStage> GetGiftboxClaimTutorial() =>
    [
        new TutorialStage_WaitForAllDialogsToGetClosed(),
        new TutorialStage_Action(static () => Store(GIFTBOXES_TUTORIAL_CLAIM_SHOWN)),
        Allow(),
        new TutorialStage_ShowMainMenuBetRooms(findClosestBet: false),
        Wait(0.2f),
        new TutorialStage_ShowBackgroundFade(TutorialBackgroundFade.MenuTag),
        Wait(0.2f),
        new TutorialStage_SetTransformParent(GiftboxClaimMenuPanel.ProgressTag, TutorialBackgroundFade.MenuTag),
        Say(CHEER, POS_R_1, GIFTBOX_TUTORIAL_TEXT_1),
        Report("winpoint_claim1"),
        Allow(GIFTBOX_CLAIM_BUTTON_TAG),
        new TutorialStage_WaitForButtonClick(GIFTBOX_CLAIM_BUTTON_TAG, skipIfDisabled: true, HAND, new Vector2(0, -12)),
        Report("winpoint_claim2"),
        new TutorialStage_HideHostess(),
        new TutorialStage_SetTransformParent(GiftboxClaimMenuPanel.ProgressTag, GiftboxClaimMenuPanel.ParentTag),
        new TutorialStage_HideBackgroundFade(TutorialBackgroundFade.MenuTag),
        new TutorialStage_UnblockUIClicks(),
    ];

    /// <summary>
    /// Waits until the area fade is free, as this tour uses the same one. The way out is lit after
    /// the fade is shown, as a second bright spot beside the item. The hand is started separately
    /// because it points at the equip button while the awaited click is on the item, hence NONE
    /// there.
    /// </summary>
    public static List<TutorialStage> GetGiftboxNewCollectableTutorial() =>
    [
        new TutorialStage_Action(static () => Store(GIFTBOXES_TUTORIAL_NEW_COLLECTABLES_DIALOG_SHOWN)),
        new TutorialStage_WaitFuncWithContainer(static scene => !scene.Resolve<TutorialBackgroundAreaFade>().IsShown),
        Allow(),
        Report("new_collectable1"),
        Wait(0.5f),
        Allow(GIFTBOX_DICE_ITEM_TAG),
        new TutorialStage_ShowBackgroundAreaFade(NewCollectableUnlockedDialog.ItemButtonTag, radius: 450),
        new TutorialStage_Action(static scene => scene.Resolve<TutorialBackgroundAreaFade>()
            .LightUp(TutorialPlaces.On(TutorialFilterTag.Find(NewCollectableUnlockedDialog.WayOutTag).Rect))),
        Say(HAPPY, POS_R_4, A_NEW_ITEM_BEAUTIFUL_CLICK_IT_TO_START_USING_IT),
        new TutorialStage_StartIndicatingElement(NewCollectableUnlockedDialog.EquipButtonTag, TutorialStage_StartIndicatingElement.Direction.HAND),
        new TutorialStage_WaitForButtonClick(NewCollectableUnlockedDialog.ItemButtonTag, skipIfDisabled: true, NONE),
        new TutorialStage_EndIndicatingElement(usingHand: true),
        Report("new_collectable2"),
        new TutorialStage_HideHostess(),
        new TutorialStage_HideBackgroundAreaFade(),
        new TutorialStage_ShowBackgroundAreaFade(),
        Allow(HOSTESS_BUTTON_TAG),
        Tell(NEUTRAL, POS_R_4, ENJOY_YOU_NEW_ITEM),
        Report("new_collectable3"),
        new TutorialStage_UnblockUIClicks(),
        new TutorialStage_HideBackgroundAreaFade(),
    ];
}
