using DataMainServer.GameEvents;
using DataMainServer.PersistentNotifications;
using Externals;

namespace Game;

/// <summary>What the events have to show on entering the menu.</summary>
public static class EventSteps
{
    public static void ShowRankedRewards(MenuEntry entry)
    {
        foreach (var type in new[] { PersistentNotificationType.BoardBrawlReward, PersistentNotificationType.PeaceAndRollReward })
        {
            foreach (var reward in entry.Notifications(type))
                entry.Queue.AddDialog(() => BoardBrawlRewardsNotificationDialog.Open(entry.Get<DialogManager>(), reward));
        }
    }

    /// <summary>They take turns with the offers.</summary>
    public static void CollectEvents(MenuEntry entry)
    {
        if (!entry.FreshLaunch) return;
        foreach (var manager in entry.Services.ResolveAll<UniversalEventManager>())
        {
            if (manager is not { IsEventActive: true, DialogName: { } path }) continue;
            entry.EventsAndOffers.Add((manager.GameEventId, () => entry.Limited.AddDialog(
                () => manager.IsEventActive ? entry.Get<EventPages>().Open(path) : null,
                ShowRequestInfo.EveryEntry(OfferSteps.KeyOf(manager.GameEventId)))));
        }
    }

    public static void ShowRankedEvent(MenuEntry entry)
    {
        var ranked = entry.Get<LeaderboardGameEventManager>();
        if (!ranked.ShouldPlayerSeeEventAsActive) return;
        var kind = ranked.IsBoardBrawlActiveNow ? GameEventId.BOARD_BRAWL : GameEventId.PEACE_AND_ROLL;
        OfferSteps.TryShowOfferDialog(
            entry, entry.Get<GameEventsManager>().GetActiveEvent(kind)!, BoardBrawlMenuDialog.PathOf(kind), ranked.DidQualifyRecently);
        ranked.DidQualifyRecently = false;
    }

    public static void ShowHotBoardResult(MenuEntry entry)
    {
        if (entry.Get<HotBoardRewardClaimer>().HasUnseenResults && entry.Get<HotBoardMenu>().HotRoom is { } room)
            entry.Queue.AddDialog(entry.Dialog<HotBoardInfoDialog>(HotBoardInfoDialog.Path, dialog => dialog.Set(room)));
    }
}
