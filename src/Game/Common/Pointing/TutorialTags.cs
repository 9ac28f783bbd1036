/*
 * Names shared by the objects that carry a TutorialFilterTag and the tours that look for them.
 * TutorialFilterTag.Find throws when nothing in the running scene bears the name, so both sides
 * have to use the same constant.
 */
namespace Game;

/// <summary>What a tutorial may point at, wherever it is on the screen.</summary>
public static class TutorialTags
{
    /// <summary>
    /// Find compares the text exactly, capitals included; two constants with equal text would lead
    /// to the same object.
    /// </summary>
    public const string
        CONFIRMATION_DIALOG_TAG = "ConfirmationDialog", HOSTESS_BUTTON_TAG = "HostessButton", ROLL_BUTTON_TAG = "RollButton",
        DONE_BUTTON_TAG = "DoneButton", UNDO_BUTTON_TAG = "UndoButton", PAUSE_MENU_BUTTON_TAG = "PauseMenuButton", SKIP_BUTTON_TAG = "SkipButton",
        COLLECT_BONUS_BUTTON_TAG = "CollectBonusButton", BET_ROOM_BUTTON_0_0_TAG = "BetRoomButton0x0", MAIN_MENU_COINS_TAG = "MainMenuCoinsText",
        MAIN_MENU_AVATAR_BUTTON_TAG = "MainMenuAvatarImage", CLOSE_PROFILE_BUTTON_TAG = "CloseProfileButton",
        MENU_MINI_FACEBOOK_BUTTON_TAG = "MenuMiniFacebookButton", TOURNAMENT_BUTTON_TAG = "TournamentButton",
        TOURNAMENT_CLOSE_BUTTON_TAG = "TournamentCloseButton", GIFTBOX_CLAIM_BUTTON_TAG = "GiftboxClaimButton",
        GIFTBOX_DICE_ITEM_TAG = "GiftboxDiceItem", CONTINUE_BUTTON_TAG = "ContinueButton";
}
