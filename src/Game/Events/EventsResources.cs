using DataMainServer.GameEvents;
using Engine;
using Externals;
using static Game.DialogResources;
using static Game.GameSoundRecipes;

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
        Dialog(BlitzDialog.Path, BlitzDialog.Build);
        Dialog(VipMirvensDialog.Path, VipMirvensDialog.Build);
        Dialog(BlitzEventOffers.PiggyPath, static () => EventPiggyDialog<BlitzEventOffers>.Build(EventTheme.Blitz));
        Dialog(VipMirvensOffers.PiggyPath, static () => EventPiggyDialog<VipMirvensOffers>.Build(EventTheme.Vip));
        Dialog(HypergammonDialog.Path, HypergammonDialog.Build);
        Dialog(KeyEventDialog.Path, KeyEventDialog.Build);
        Dialog(AdventSpecialOfferDialog.Path, AdventSpecialOfferDialog.Build);
        Dialog(RewardGiftboxDialog.Path, RewardGiftboxDialog.Build);
        FoundItemNotes.Register();
        // The latch, the hinge, and small bells inside.
        RewardSoundRecipes.Add("DoorOpens", 1.6f, Loudness.Usual, static sound => sound
            .Strike(Body.Pebble, 700, level: 0.7f).Sing(0.14f, 0.3f, 310, 420, level: 0.12f, quaver: 18)
            .Strike(Body.Coin, 2 * G5, at: 0.42f, level: 0.5f).Strike(Body.Coin, 4 * B4, at: 0.54f, level: 0.5f)
            .Strike(Body.Coin, 2 * D6, at: 0.66f, level: 0.6f).Room(0.15f));
    }
}
