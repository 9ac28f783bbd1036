using DataMainServer.GameEvents;
using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>The events' dialogs and sounds, by path.</summary>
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
        Dialog(BoardBrawlRewardsNotificationDialog.BoardBrawlPath, static () => BoardBrawlRewardsNotificationDialog.Build(EventTheme.BoardBrawl));
        Dialog(BoardBrawlRewardsNotificationDialog.PeaceAndRollPath, static () => BoardBrawlRewardsNotificationDialog.Build(EventTheme.PeaceAndRoll));
        Resources.Register(HotBoardInfoDialogOpener.OverlayPath, static () => new Template<HotBoardInfoDialogOpener>(HotBoardInfoDialogOpener.BuildOverlay));
        FoundItemNotes.Register();

        RewardSoundRecipes.Add("FragmentAppears", 0.7f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.3f, 900, 3200, 0.3f).Strike(Body.Coin, 2 * D6, at: 0.08f, level: 0.5f));
        // Each fragment of a board rings higher than the one before.
        foreach (var (index, note) in new[] { G4, B4, D5, G5 }.Index())
        {
            RewardSoundRecipes.Add($"Fragment{index + 1}", 1.1f, Loudness.Usual, sound => sound
                .Strike(Body.Pebble, 1500, level: 0.5f).Strike(Body.Bar, note, at: 0.02f).Strike(Body.Coin, 4 * note, at: 0.05f, level: 0.25f));
        }
    }

    private static void Dialog(string path, Func<ScreenObject> build) => Resources.Register(path, () => new Template<DialogSimple>(build));
}
