using DataMainServer.Quests;

namespace LocalServer.Tests;

public static class TestQuests
{
    public const long Reward = 1500;

    /// <summary>In place of those that were dealt, from the first slot on. The player learns of them at his next sign-in.</summary>
    public static void DealQuests(this TestServer server, string userId, params (QuestType Type, int Done, int Target)[] quests) =>
        server.Do<Shelf<Quests.Logbook>>(shelf => shelf.Change(userId, book => book.Quests =
        [
            .. quests.Select((quest, index) => new Quest
            {
                SlotNo = index + 1, QuestType = quest.Type, ProgressCurrent = quest.Done, ProgressTarget = quest.Target,
                RewardCoins = Reward, AcquireTimestamp = server.Get<ServerClock>().Stamp(),
            }),
        ]));

    /// <summary>One of his own, for what late positions leave no time to do. He learns of it at his next sign-in.</summary>
    public static void CompleteQuest(this TestServer server, string userId) => server.Do<Shelf<Quests.Logbook>>(shelf => shelf.Change(userId, book =>
    {
        if (book.Quests.Find(quest => quest.ProgressCurrent < quest.ProgressTarget) is { } quest) quest.ProgressCurrent = quest.ProgressTarget;
    }));

    public static List<Quest> QuestsOf(this TestServer server, string userId) => server.Get<Shelf<Quests.Logbook>>().Of(userId).Quests;

    public static void CountClaims(this TestServer server, string userId, int claims) => server.Do<Shelf<QuestWeeks.Tally>>(
        shelf => shelf.Put(userId, new(TournamentRules.WeekAt(server.Now), claims)));
}
