using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>The events' dialogs, by path.</summary>
public static class EventsResources
{
    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Dialog(UniversalEvents.HeartDialog, HeartCollectionEventDialog.Build);
        Dialog(UniversalEvents.CandyCaneDialog, CandyCaneEventDialog.Build);
        Dialog(UniversalEvents.EggDialog, EggCollectionEventDialog.Build);
        Dialog(UniversalEvents.DiceMadnessDialog, DiceMadnessEventDialog.Build);
        Dialog(UniversalEvents.LuckySevenDialog, LuckySevenEventDialog.Build);
        Dialog(UniversalEvents.DoubleBlastDialog, DoubleBlastEventDialog.Build);
        Dialog(HotBoardInfoDialog.Path, HotBoardInfoDialog.Build);
        Dialog(BoardBrawlMenuDialog.PathOf(GameEventId.BOARD_BRAWL), BoardBrawlMenuDialog.BuildBoardBrawl);
        Dialog(BoardBrawlMenuDialog.PathOf(GameEventId.PEACE_AND_ROLL), BoardBrawlMenuDialog.BuildPeaceAndRoll);
        Dialog(
            BoardBrawlRewardsNotificationDialog.BoardBrawlPath,
            static () => BoardBrawlRewardsNotificationDialog.Build(EventTheme.BoardBrawl));
        Dialog(
            BoardBrawlRewardsNotificationDialog.PeaceAndRollPath,
            static () => BoardBrawlRewardsNotificationDialog.Build(EventTheme.PeaceAndRoll));
        Resources.Register(
            HotBoardInfoDialogOpener.OverlayPath,
            static () => new Template<HotBoardInfoDialogOpener>(HotBoardInfoDialogOpener.BuildOverlay));
        FoundItemNotes.Register();
    }

    private static void Dialog(string path, Func<ScreenObject> build) => Resources.Register(path, () => new Template<DialogSimple>(build));
}
