/*
 * Small helpers on a quest: whether it is done, its parameters for analytics, and its translated
 * description.
 */
using DataMainServer.Quests;
using Zuvo.Localization;

namespace Game;

public static class QuestExtensions
{
    /// <summary>
    /// Progress beyond the target still counts as complete: 6 of 5 is as good as 5 of 5.
    /// </summary>
    public static bool IsComplete(this Quest quest) => quest.ProgressCurrent >= quest.ProgressTarget;

    internal static Dictionary<string, object> ToAnalytics(this Quest quest, int? multiplier = null)
    {
        var parameters = new Dictionary<string, object> { ["QuestType"] = quest.QuestType, ["RewardCoins"] = quest.RewardCoins };
        // Left out when no multiplier is given, so plain claims carry no such parameter.
        if (multiplier is { } times) parameters["Multiplier"] = times;
        return parameters;
    }
}

/// <summary>
/// The translation key is built from the enum's name, WIN_GAMES giving WIN_GAMES_QUEST, so renaming
/// a quest type also needs a new key.
/// </summary>
public static class QuestDescription
{
    /// <summary>Without the target, which screens show apart.</summary>
    public static string Get(Quest quest) => Translator.T($"{quest.QuestType}_QUEST");
}
