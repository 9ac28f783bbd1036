using DataMainServer.CollectablesService;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace LocalServer;

/// <summary>
/// The first five emotes of every set that can be collected say this, in this order; the next five say it again, and move.
/// </summary>
public enum Mood { Glad, Sly, Sad, Cross, Startled }

/// <summary>Residents have collected what players of their level would have, and like to show it.</summary>
public sealed class ResidentLooks(Collectables collectables, ActiveItems activeItems, Random luck) : Feature
{
    private const int Moods = 5;
    private const double ChanceOfOwnEmote = 0.6;

    /// <summary>One item for so many levels, and the chance that one of them is in use.</summary>
    private static readonly (string CollectionId, int LevelsPerItem, double ChanceOfUse)[] Tastes =
        [(DiceCollectablesId, 3, 0.6), (BoardsCollectablesId, 6, 1), (AvatarFramesCollectablesId, 9, 0.7), (EmotesCollectablesId, 5, 0)];

    public override void AccountCreated(Account account)
    {
        if (!account.IsResident) return;
        // The same town has the same belongings, whatever else is drawn at its founding.
        var taste = new Random(account.Name.Aggregate(account.Level, static (seed, letter) => unchecked((seed * 31) + letter)));
        foreach (var (collectionId, levelsPerItem, chanceOfUse) in Tastes)
        {
            int count = (account.Level + taste.Next(levelsPerItem)) / levelsPerItem;
            ItemCards[] items = [.. ItemCatalogue.Of(collectionId).Where(static item => item.IsDrawn)
                .OrderBy(item => taste.NextDouble() * item.Tier).Take(count).Select(item => new ItemCards(collectionId, item.Id))];
            collectables.Give(account.Id, items, CollectionModifiedReason.DEFAULT);
            if (items.Length > 0 && taste.Chance(chanceOfUse)) activeItems.Activate(account.Id, collectionId, taste.Pick(items).Id);
        }
    }

    /// <summary>An emote from the resident's collection for this mood, as chats write it. Sometimes, or if it has none, null.</summary>
    public string? OwnEmote(string residentId, Mood mood)
    {
        var owned = collectables.Collected(residentId, EmotesCollectablesId);
        int[] fitting =
        [
            .. ItemCatalogue.Of(EmotesCollectablesId).Where(static emote => emote.SetId != DefaultSetId).GroupBy(static emote => emote.SetId)
                .SelectMany(set => set.Take(2 * Moods).Where((_, place) => place % Moods == (int)mood))
                .Select(static emote => emote.Id).Where(owned.Contains),
        ];
        return fitting.Length > 0 && luck.Chance(ChanceOfOwnEmote) ? $"{EmoteRights.Prefix}{luck.Pick(fitting)}" : null;
    }
}
