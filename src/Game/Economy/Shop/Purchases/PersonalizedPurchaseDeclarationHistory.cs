/*
 * Keeps a short, stored list of what the server was told a personalized purchase shall hold.
 * PersonalizedIAPHelper adds an entry once the server has accepted the declaration and before it
 * starts the purchase. Later a caller hands in rewards, a product id and a time span, and gets the
 * newest entry that matches. The record at the end holds one declaration and decides what counts
 * as a match.
 */
using System.Diagnostics.CodeAnalysis;
using DataMainServer.Giftboxes;
using DataMainServer.InAppPurchase;
using Externals;

namespace Game;

/// <summary>The last declarations, by which a purchase's feedback can tell what it was for.</summary>
public sealed class PersonalizedPurchaseDeclarationHistory
{
    private const string Key = "PersonalizedPurchaseList_Key";
    /// <summary>
    /// Counts the new entry as well: Add puts it before the first 9 of the old ones, and the oldest
    /// drops out.
    /// </summary>
    private const int MostKept = 10;

    /// <summary>The newest first.</summary>
    private List<PersonalizedPurchaseDeclaration> declarationsList = [];

    public PersonalizedPurchaseDeclarationHistory() => Load();

    /// <summary>
    /// Replaces the list in memory with the stored one.
    /// </summary>
    public void Load() => declarationsList = StoredList.Load<PersonalizedPurchaseDeclaration>(Key);

    /// <summary>
    /// Wrapped, because the purchase starts right after Add: a failed write must not stop it.
    /// </summary>
    public void Save() => ZuvoRun.TryRun(Key, () => StoredList.Save(Key, declarationsList));

    public void Add(PersonalizedIapRewards rewards, string productId, string? analyticsOrigin)
    {
        // The dictionaries are copied, so later changes to the rewards don't reach the history.
        // Missing ones become empty.
        var declaration = new PersonalizedPurchaseDeclaration
        {
            Coins = rewards.Coins,
            Charges = rewards.Charges,
            PiggyBreak = rewards.PiggyBreak,
            Giftboxes = new(rewards.Giftboxes ?? []),
            DiceCards = new(rewards.DiceCards ?? []),
            ProductId = productId,
            AnalyticsOrigin = analyticsOrigin ?? "",
            DeclarationDateUtc = TimeGetter.UtcNow,
        };
        declarationsList = [declaration, .. declarationsList.Take(MostKept - 1)];
        Save();
    }

    public bool DidDeclareRecently(
        PersonalizedIapRewards rewards,
        string productId,
        TimeSpan acceptedAsRecentlySpan,
        [NotNullWhen(true)] out PersonalizedPurchaseDeclaration? declaration) =>
        TryGetRecentDeclaration(rewards, productId, acceptedAsRecentlySpan, out declaration);

    public bool TryGetRecentDeclaration(
        PersonalizedIapRewards rewards,
        string productId,
        TimeSpan acceptedAsRecentlySpan,
        [NotNullWhen(true)] out PersonalizedPurchaseDeclaration? declaration)
    {
        // The limit itself is too old: at 12:00 with a span of 10 minutes, an entry from 11:50
        // sharp is refused and one from a moment later is accepted.
        var since = TimeGetter.UtcNow - acceptedAsRecentlySpan;
        // The list runs from new to old, so the first hit is the latest declaration.
        declaration = declarationsList.Find(one => one.DeclarationDateUtc > since && one.HasSameProductAndRewards(rewards, productId));
        return declaration is not null;
    }
}

/// <summary>Tickets, shields and passes are not kept, so rewards that differ only there look alike.</summary>
[StoredAs("PurchaseDeclaration")]
public sealed record PersonalizedPurchaseDeclaration
{
    public long Coins { get; init; }

    public int Charges { get; init; }

    public bool PiggyBreak { get; init; }

    public Dictionary<GiftboxType, int>? Giftboxes { get; init; }

    public Dictionary<int, int>? DiceCards { get; init; }

    public string ProductId { get; init; } = "";

    public string AnalyticsOrigin { get; init; } = "";

    public DateTime DeclarationDateUtc { get; init; }

    /// <summary>
    /// Null equals empty. With equal counts it is enough that each pair of d1 is in d2: {1: 2} and
    /// {1: 3} both have one entry, but the pair differs. An entry with 0 is not the same as a
    /// missing one. d2 can't be null where it is used, since d1 then has entries and the counts
    /// agree.
    /// </summary>
    public static bool AreEqual<TKey>(Dictionary<TKey, int>? d1, Dictionary<TKey, int>? d2) where TKey : notnull =>
        (d1?.Count ?? 0) == (d2?.Count ?? 0) && (d1 ?? []).All(entry => d2!.Contains(entry));

    public bool HasSameProductAndRewards(PersonalizedIapRewards rewards, string productId) =>
        (ProductId, Coins, Charges, PiggyBreak) == (productId, rewards.Coins, rewards.Charges, rewards.PiggyBreak)
        && AreEqual(rewards.DiceCards, DiceCards)
        && AreEqual(rewards.Giftboxes, Giftboxes);
}
