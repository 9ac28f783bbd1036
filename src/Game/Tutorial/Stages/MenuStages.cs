/*
 * Steers the main menu during a tour. The bet room stages pass their work to TellingStage as a
 * function on MainMenuUI; the others act in Begin. The override on the room's button outlasts its
 * stage and runs only when the player taps.
 */
using Engine;
using Externals;

namespace Game;

public sealed class TutorialStage_ShowMainMenuBetRooms(bool findClosestBet) : TellingStage<MainMenuUI>(menu => menu.ShowBetRooms(findClosestBet));

public sealed class TutorialStage_BetRoomPage(int pageIndex, bool instant) : TellingStage<MainMenuUI>(menu =>
{
    menu.ShowBetRooms(findClosestBet: false);
    menu.BetRoomsPanel.SetPage(pageIndex, instant);
});

/// <summary>The next tap on the first room finds an easy opponent, and that search can't be given up.</summary>
public sealed class TutorialStage_AssignFakeMatchMakingToRoomButton : TutorialStage
{
    [Inject] private readonly DialogManager dialogManager = null!;

    public override void Begin() =>
        TutorialFilterTag.Find(TutorialTags.BET_ROOM_BUTTON_0_0_TAG).GetComponent<BetRoomButton>()!.SetOnBetClickOverride(room =>
        {
            // Taken off first, so that the override serves a single tap.
            room.SetOnBetClickOverride(null);
            var search = dialogManager.CreateDialog<MatchMakingDialog>(MatchMakingDialog.Path)!;
            search.SetFakeGameTarget(room.RoomInfo!, easyAI: true);
            search.SetDisallowCanceling(true);
        });
}

public sealed class TutorialStage_ShowWelcomeBonusIfAvailable : TutorialStage
{
    [Inject] private readonly WelcomeBonusManager welcomeBonus = null!;
    [Inject] private readonly WelcomeBonusMainMenuButton menuButton = null!;

    public override void Begin()
    {
        // Without an active bonus nothing opens and the script goes on, so a later stage can't
        // count on a dialog being there.
        if (welcomeBonus.IsActive()) menuButton.ShowDialog();
    }
}
