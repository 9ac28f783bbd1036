using Engine;
using Externals;

namespace Game;

/// <summary>The services of the timed events.</summary>
public static class EventsBinder
{
    /// <summary>What they keep from scene to scene.</summary>
    public static void Bind(Container project)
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

    public static void BindMenu(Container menu)
    {
        menu.Bind<EventPages>().ToSceneComponent();
        menu.Bind<HotBoardMenu>();
    }

    /// <summary>What follows the player's own online game.</summary>
    public static void BindTable(Container table)
    {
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
