using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using DataMainServer.VipMirvens;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Where the items come from that a player lacks, and so which of them he is shown at all.</summary>
public sealed class ItemSources(
    FeatureAuthStateRepStorage<VipMirvensAuthInfo> vip, UserRepStorage userRepStorage, BattlePassRepresentation pass)
{
    private const string SeasonTag = "season";

    /// <summary>-1 before the first season.</summary>
    public int HighestPlayedSeasonPassNumber => pass.HighestPlayedSeasonPassNumber;

    /// <summary>The seasons' items take turns: the thirteenth season offers those of the first again.</summary>
    public int SeasonOfLatestItems => ItemCatalogue.FirstSeasonLike(HighestPlayedSeasonPassNumber);

    public bool IsVipBoard(Collectable item) => item is SelectableBoard && vip.Data?.BoardIdOfWinnableBoard == item.Id;

    /// <summary>Of the items outside the numbered sets, those are left out that he can't have and never could.</summary>
    public IEnumerable<Collectable> Shown(SetInfo set, ICollectableManager manager) => set.Items.Where(item =>
        set.Id != CollectablesServiceConstants.DefaultSetId || item.DisplayAsIfCanDropFromGiftbox || manager.IsUnlocked(item.Id)
        || item.IsFromOldOrCurrentSeasonPass(HighestPlayedSeasonPassNumber)
        || (IsVipBoard(item) && userRepStorage.UserRepData?.Level >= GameEventsManager.GetRequiredLevel(GameEventId.VIP_MIRVENS)));

    /// <summary>Says in a toast how a locked item is to be had.</summary>
    /// <param name="namesPastSeason">By its number.</param>
    public void Explain(Collectable item, bool namesPastSeason = false)
    {
        if (!item.IsKnownToClient) Tell(LocText.UNKNOWN_ITEM_UPDATE_GAME_PLZ);
        else if (item.DisplayAsIfCanDropFromGiftbox) Tell(LocText.OPEN_MORE_GIFTBOX_TO_UNLOCK_THIS_ITEM);
        else if (IsVipBoard(item)) Tell(LocText.COLLECTION_DIALOG_SEASONAL_ITEM_CLICKED_NOTIFICATION_VIP_BOARD);
        else if (item.IsFromOldOrCurrentSeasonPass(HighestPlayedSeasonPassNumber))
            TellOfSeason(item.BoundSeasonPassNumber, namesPastSeason);
        else LogUtil.LogError($"Dont know how to handle item {item.Id} {item.CollectionId}. Nothing will happen after click.");
    }

    private static void Tell(string text) => InGameNotificationManagerSingleton.DisplayNotification(text, autoHideAll: true);

    private void TellOfSeason(int season, bool namesPastSeason)
    {
        bool isCurrent = season == SeasonOfLatestItems;
        string text = isCurrent ? LocText.COLLECTION_DIALOG_SEASONAL_ITEM_CLICKED_NOTIFICATION_CURRENT_SEASON
            : namesPastSeason ? Translator.T(LocKey.COLLECTION_DIALOG_SEASONAL_ITEM_CLICKED_NOTIFICATION, season)
            : LocText.COLLECTION_DIALOG_SEASONAL_ITEM_CLICKED_NOTIFICATION_2;
        InGameNotificationManagerSingleton.HideNotificationTag(SeasonTag, clearAllScheduled: true);
        InGameNotificationManagerSingleton.DisplayNotification(
            text, SeasonTag, notificationType: isCurrent ? InGameNotificationType.POSITIVE : InGameNotificationType.NORMAL);
    }
}
