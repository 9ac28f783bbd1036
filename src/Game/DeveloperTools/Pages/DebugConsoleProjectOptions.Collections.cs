/*
 * Changes giftbox and collectable state, and prints what the client tracks about it. Services that
 * exist per collection are resolved by the enum member's name, so renaming a member changes which
 * registration is found. Unlocking and locking happen on the server, and Store then puts the
 * returned state into the local provider under the same collection id. Tickets and win points are
 * also server requests, while usage data and tutorial flags are changed locally.
 */
using DataMainServer.CollectablesService;
using DataMainServer.Giftboxes;
using Engine;
using Externals;
using static Game.FirstTimeUserExperienceStarter;

namespace Game;

/// <summary>Giftboxes and what comes out of them.</summary>
public sealed partial class DebugConsoleProjectOptions
{
    /// <summary>
    /// Written by RecordTimeBoards and handed to the tracker by GetGiftboxChangesBoards. Until a
    /// time is recorded it holds the DateTime default, the earliest possible moment.
    /// </summary>
    private DateTime recordedTime;

    /// <summary>Their names are the collections' ids.</summary>
    public enum CollectionIds { Boards = 0, AvatarFrames = 1, Emotes = 2, Dice = 3 }

    [Option("Giftboxes")] public int BoxAmount { get; set; } = 1;

    [Option("Giftboxes", Shortcut = "Shift+G+1")] public void AddTicketTier1() => AddTicket(GiftboxType.NORMAL_TIER1);

    [Option("Giftboxes", Shortcut = "Shift+G+2")] public void AddTicketTier2() => AddTicket(GiftboxType.NORMAL_TIER2);

    [Option("Giftboxes", Shortcut = "Shift+G+3")] public void AddTicketTier3() => AddTicket(GiftboxType.NORMAL_TIER3);

    [Option("Giftboxes")] public int WinPointsAmount { get; set; } = 1;

    /// <summary>
    /// A negative amount takes points away, but no more than the local manager counts: with 5
    /// points, typing -8 sends -5. Positive amounts pass unchanged.
    /// </summary>
    [Option("Giftboxes")]
    public void AddWinPoint() => Ask(
        Server.GiftboxesService.DEBUG_AddWinPoints(new() { WinPointCount = Math.Max(WinPointsAmount, -Get<WinPointManager>().WinPoints) }),
        "Added giftbox win point", "Failed to add giftbox win point");

    [Option("Giftboxes")] public void RemoveLocalDiceStatsData() => UsageOf(CollectionIds.Dice).RemoveLocalData();

    [Option("Giftboxes")] public void PrintTrackerBoards() => Get<CollectionGiftboxTracker>($"{CollectionIds.Boards}").Print();

    [Option("Giftboxes")] public void RecordTimeBoards() => recordedTime = TimeGetter.UtcNow;

    [Option("Giftboxes")] public void GetGiftboxChangesBoards() => Get<CollectionGiftboxTracker>($"{CollectionIds.Boards}").GetChanges(recordedTime);

    /// <summary>
    /// The flags are set to false, not deleted, and one Save after the loop writes them all.
    /// </summary>
    [Option("Giftboxes")]
    public void ResetGiftboxTutorials()
    {
        string[] keys =
            [GIFTBOXES_TUTORIAL_CLAIM_SHOWN, GIFTBOXES_TUTORIAL_NEW_DICE_DIALOG_SHOWN, GIFTBOXES_TUTORIAL_NEW_COLLECTABLES_DIALOG_SHOWN];
        foreach (string key in keys) ZuvoPlayerPrefs.SetBool(key, false);
        ZuvoPlayerPrefs.Save();
    }

    /// <summary>
    /// Makes a single log message for all dice. Concat adds no separator, so the semicolon at the
    /// end of each entry is what divides them.
    /// </summary>
    [Option("Dice")]
    public void PrintAllDiceStatsToConsole()
    {
        var usage = UsageOf(CollectionIds.Dice);
        EngineLog.Info(string.Concat(Get<ICollectableList>($"{CollectionIds.Dice}").GetAllItems().Select(dice =>
            $"{dice.NameKey} lastUseTime: {usage.GetLastActivationTimeFor(dice.Id)}, throws: {usage.GetUseCountFor(dice.Id)}, "
            + $"new: {usage.IsNew(dice.Id)};")));
    }

    [Option("Collectables")] public CollectionIds CollectionId { get; set; } = CollectionIds.AvatarFrames;

    [Option("Collectables")] public void RemoveStatsData() => UsageOf(CollectionId).RemoveLocalData();

    /// <summary>
    /// Sends one request per real set: a collection with 12 sets makes 12 calls, and each
    /// successful answer is stored on its own.
    /// </summary>
    [Option("Collectables")]
    public void UnlockAllCollectables() => Get<ICollectionSets>($"{CollectionId}").GetAllRealSets().ForEach(set => Unlock(set.Id));

    [Option("Collectables")] public int SetId { get; set; } = 1;

    [Option("Collectables")] public void UnlockAllCollectablesWithSet() => Unlock(SetId);

    [Option("Collectables")]
    public void LockAllCollectables()
    {
        // The id is copied before asking, as the tester can pick another collection while the
        // request runs. The answer must be stored under the collection that was asked for.
        string id = $"{CollectionId}";
        Ask(Server.CollectablesService.DEBUG_MarkAllAsUncollected(new() { CollectionId = id }), answer => Store(answer.StateAfter, id));
    }

    /// <summary>
    /// HidePanel is passed as the callback, so the panel closes once the answer is in, not at the
    /// press.
    /// </summary>
    private void AddTicket(GiftboxType type) => Ask(
        Server.GiftboxesService.DEBUG_AddGiftboxTicket(new() { TypeToGive = type, BoxCount = BoxAmount }),
        "Added giftbox ticket", "Failed to add giftbox ticket", _ => HidePanel());

    private ICollectableUsageTracker UsageOf(CollectionIds collection) => Get<ICollectableUsageTracker>($"{collection}");

    /// <summary>
    /// Always acts on the collection chosen in CollectionId; setId only picks the set within it.
    /// The id is held in a local for the same reason as in LockAllCollectables.
    /// </summary>
    private void Unlock(int setId)
    {
        string id = $"{CollectionId}";
        Ask(Server.CollectablesService.DEBUG_MarkAllAsCollected(new() { CollectionId = id, SetId = setId }), answer => Store(answer.StateAfter, id));
    }

    private void Store(GetCollectionRes? state, string collectionId) => Get<CollectableManagerAuthInfoProvider>().Set(state, collectionId);
}
