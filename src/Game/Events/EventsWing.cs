using DataMainServer.GameEvents;
using Engine;
using Externals;
using static Game.GameSoundRecipes;

namespace Game;

/// <summary>The timed events.</summary>
public sealed class EventsWing : Wing
{
    public override void Register()
    {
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

    /// <summary>What they keep from scene to scene.</summary>
    public override void Bind(Container project)
    {
        project.BindInterfacesAndSelf<GameEventsManager>().Eager();
        foreach (var declared in UniversalEvents.All)
        {
            project.BindInterfacesAndSelf<UniversalEventManager>().WithArguments(declared).Eager();
            project.Bind<UniversalEventManager>().WithId(declared.GameEventId)
                .ToMethod(all => all.ResolveAll<UniversalEventManager>().Single(manager => manager.GameEventId == declared.GameEventId));
        }
        project.BindInterfacesAndSelf<SpinningFrenzyEvent>().Eager();
        project.Bind<HotBoard>();
        project.Bind<HotBoardRepStorage>();
        project.BindInterfacesAndSelf<HotBoardRewardClaimer>().Eager();
        project.Bind<LeaderboardEventInfoRepresentation>();
        project.BindInterfacesAndSelf<LeaderboardGameEventManager>().Eager();
        project.BindInterfacesAndSelf<BoardsForWinsRepStorage>().Eager();
        project.Bind<BoardsForWinsHelper>();
        project.BindInterfacesAndSelf<BoardsForWinsClaimer>().Eager();
        project.Bind<BlitzEventOffers>();
        project.Bind<VipMirvensOffers>();
        project.BindInterfaces<EventOfferUsedInformServer<BlitzEventOffers>>().Eager();
        project.BindInterfaces<EventOfferUsedInformServer<VipMirvensOffers>>().Eager();
        project.Bind<HypergammonTimer>();
        project.BindInterfacesAndSelf<KeyGameEvent>();
        project.BindInterfaces<KeyGameEventAnalytics>().Eager();
    }

    public override void BindMenu(Container menu)
    {
        menu.Bind<EventPages>().ToSceneComponent();
        menu.Bind<HotBoardMenu>();
    }

    /// <summary>What follows the player's own online game.</summary>
    public override void BindTable(Container table, GameLaunchSettings settings)
    {
        if (!settings.IsPlayedOnline) return;
        table.BindInterfacesAndSelf<BoardBrawlNetworkGameObserver>().Eager();
        table.BindInterfacesAndSelf<PeaceAndRollNetworkGameObserver>().Eager();
        table.BindInterfacesAndSelf<DiceMadnessPointEarnedReporter>().Eager();
        table.BindInterfacesAndSelf<LuckySevenPointEarnedReporter>().Eager();
        table.BindInterfacesAndSelf<DoubleBlastPointEarnedReporter>().Eager();
        table.BindInterfacesAndSelf<EventGameObserver>().Eager();
        table.BindInterfacesAndSelf<EventEarnings>().Eager();
        table.Bind<IShowQueueContainerSize>().To<ShowQueueContainerSizeRectTransform>().ToTemplate(TablePopouts.Room);
        table.Bind<TablePopouts>().ToTemplate(TablePopouts.Template).Eager();
    }
}
