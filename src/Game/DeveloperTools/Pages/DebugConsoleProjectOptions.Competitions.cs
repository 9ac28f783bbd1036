/*
 * Advances the tournament, quests and timed events from the console. The tournament rank is set by
 * a direct debug request, while quest and event progress goes through the client's managers.
 * Before reporting such progress, or joining the board brawl, the actions call AskToBeBelieved; a
 * new action of that kind should keep this order. Event managers are resolved by GameEventId, or
 * all at once to find the active ones.
 */
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The tournament, quests and timed events.</summary>
public sealed partial class DebugConsoleProjectOptions
{
    [Option("Tournament")] public int TournamentRank { get; set; } = 1;

    [Option("Tournament")]
    public void SetTournamentRank() => Ask(
        Server.RankedTournamentService.DEBUG_SetStage(new() { RankNumber = TournamentRank }),
        "DEBUG SetTournamentRankAndPoints success.", "DEBUG SetTournamentRankAndPoints failed..");

    [Option("Quests", Shortcut = "Shift+A+Q")]
    public void MakeAllQuestsClaimable()
    {
        // Each quest gets ten events of its type, so one that needs more takes another run.
        const int Steps = 10;
        AskToBeBelieved();
        var quests = Get<QuestManager>();
        // OrderBy buffers the quests before the first is returned, so handling an event cannot
        // disturb this loop by changing the collection.
        foreach (var quest in quests.Quests.OrderBy(static quest => quest.SlotNo))
        {
            for (int step = 0; step < Steps; step++) quests.HandleQuestEvent(quest.QuestType);
        }
    }

    [Option("Debug")]
    public void EarnCollectionItem()
    {
        // With no active event only the message is logged: AskToBeBelieved is skipped and the
        // ForEach below has nothing to visit.
        var running = Container.ResolveAll<UniversalEventManager>().FindAll(static manager => manager.IsEventActive);
        if (running.Count == 0) EngineLog.Info("No events active");
        else AskToBeBelieved();
        running.ForEach(static manager => manager.SendEarnCollectionItemRequest(
            _ => EngineLog.Info($"{manager.GameEventId} earn success"), () => EngineLog.Info($"{manager.GameEventId} earn fail")));
    }

    /// <summary>
    /// Shared by the three dice events below. It starts at 0, so set it before using them.
    /// </summary>
    [Option("DiceRollEvents")] public int PointsToAdd { get; set; }

    [Option("DiceRollEvents")] public void AddPoints_DiceMadness() => AddPoints(GameEventId.DICE_MADNESS_COLLECTION);

    [Option("DiceRollEvents")] public void AddPoints_DoubleBlast() => AddPoints(GameEventId.DOUBLE_BLAST_COLLECTION);

    [Option("DiceRollEvents")] public void AddPoints_LuckySeven() => AddPoints(GameEventId.LUCKY_SEVEN_COLLECTION);

    [Option("BoardBrawl")] public int BoardBrawlPointsToAdd { get; set; }

    [Option("BoardBrawl")]
    public void AddBoardBrawlPoints()
    {
        AskToBeBelieved();
        Get<LeaderboardGameEventManager>().AddPoints(BoardBrawlPointsToAdd);
    }

    [Option("BoardBrawl")]
    public void JoinBoardBrawl()
    {
        AskToBeBelieved();
        // The room info from the answer is stored before the toast, so the success message appears
        // only once the local state is updated.
        Ask(Server.LeaderboardGameEventService.JoinLeaderboardEvent(new()), answer =>
        {
            Get<LeaderboardEventInfoRepresentation>().SetRoomInfo(answer.SelfRoomInfo);
            Toast(LocText.BOARD_BRAWL_QUALIFICATION_SUCCESS);
        });
    }

    [Option("Advent")] public int AdventKeys { get; set; } = 100;

    [Option("Advent")] public void AdventAddKeys() => Get<KeyGameEvent>().DEBUG_AddKeys(AdventKeys);

    /// <summary>
    /// The kind is the key of the manager, so one method serves all the dice events and sends the
    /// current PointsToAdd to the chosen one.
    /// </summary>
    private void AddPoints(GameEventId kind)
    {
        AskToBeBelieved();
        Get<UniversalEventManager>(kind).SendEarnCollectionItemRequest(points: PointsToAdd);
    }
}
