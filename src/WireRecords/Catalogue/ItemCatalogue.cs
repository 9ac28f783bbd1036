using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace DataMainServer.CollectablesService;

/// <summary>What client and server must agree upon about one item.</summary>
/// <param name="Tier">1 common, 2 rare, 3 legendary.</param>
public sealed record CatalogueItem(string CollectionId, int Id, int Tier, int SetId)
{
    /// <summary>A set is shown in the collections only when one of its items says so, also a set that everybody has.</summary>
    public bool CanDropFromGiftbox { get; init; } = true;

    public bool IsUnlockedByDefault { get; init; }

    /// <summary>The season in which it can be won, or -1.</summary>
    public int BoundSeasonPassNumber { get; init; } = UnassignedBoundSeasonPassNumber;

    /// <summary>The group of rooms whose own board this is, or -1.</summary>
    public int BoundGroupId { get; init; } = -1;

    /// <summary>Its cards are drawn for giftboxes.</summary>
    public bool IsDrawn => CanDropFromGiftbox && !IsUnlockedByDefault;
}

/// <summary>
/// Every item that can be collected. A new one needs a line here, its name among the texts, and its design in the game's
/// <c>Collections/Designs</c>. Ids are stored with the players: never give one to another item.
/// </summary>
public static class ItemCatalogue
{
    public const int CardsToUnlock = 4;

    /// <summary>So many seasons of the pass have items of their own; then they come round again.</summary>
    public const int SeasonLooks = 12;

    /// <summary>A set is written as the tiers of its items in the order of their ids: common, rare, Legendary.</summary>
    private const string TierLetters = "crL";

    public static readonly IReadOnlyList<string> CollectionIds =
        [BoardsCollectablesId, AvatarFramesCollectablesId, EmotesCollectablesId, DiceCollectablesId];

    private static readonly ILookup<string, CatalogueItem> Collections = Dice().Concat(Boards()).Concat(Frames()).Concat(Emotes())
        .Concat(OfSeasons()).OrderBy(static item => item.Id).ToLookup(static item => item.CollectionId);

    private static readonly Dictionary<(string, int), CatalogueItem> ById =
        Collections.SelectMany(static items => items).ToDictionary(static item => (item.CollectionId, item.Id));

    /// <summary>In the order of their ids; none of a collection that doesn't exist.</summary>
    public static IEnumerable<CatalogueItem> Of(string collectionId) => Collections[collectionId];

    public static IEnumerable<CatalogueItem> OfSet(string collectionId, int setId) => Of(collectionId).Where(item => item.SetId == setId);

    /// <param name="season">From 1.</param>
    public static IEnumerable<CatalogueItem> OfSeason(string collectionId, int season) =>
        Of(collectionId).Where(item => item.BoundSeasonPassNumber == FirstSeasonLike(season));

    /// <summary>The one to which its items are bound. A number that names no season stays as it is.</summary>
    public static int FirstSeasonLike(int season) => ((season - 1) % SeasonLooks) + 1;

    public static CatalogueItem? Find(string? collectionId, int itemId) => ById.GetValueOrDefault((collectionId ?? "", itemId));

    private static IEnumerable<CatalogueItem> Dice() => Sets(DiceCollectablesId, firstSet: 0, firstId: 0,
        "cccccrrL", // the terrace
        "cccLccrr", // the harbour
        "Lcrccrcc", // breakfast
        "cccrLcrc", // gems
        "cccrLrcc", // metals
        "crrccLcc", // weather
        "rcLcrccc", // the night sky
        "ccrrLccc", // flowers
        "ccrrcLcc", // animals
        "cccrrccL", // the deep
        "crccLrcc", // sweets
        "crLrcccc", // myths
        "ccLrcrcc", // music
        "ccrcrcLc", // travels
        "rccrcccL", // cloth
        "ccrLrccc", // the witching hour
        "rcccLccr", // winter
        "ccccrcLr", // spring
        "ccrLccrc", // love
        "rccccLrc", // toys
        "rcLcccrc", // inventions
        "rccccrLc", // royalty
        "crcccrLc") // luck
        .Select(static item => item.Id == 0 ? Everybodys(item) : item);

    private static IEnumerable<CatalogueItem> Boards() =>
    [
        Everybodys(new(BoardsCollectablesId, 0, 1, DefaultSetId)),
        .. Sets(BoardsCollectablesId, firstSet: 1, firstId: 1,
            "cccrLr", // the island's rooms
            "ccrcLr", // evenings indoors
            "crcLcr", // the hills
            "cccrrL", // the port
            "ccrcrL", // the bazaar
            "cccrrL", // the city
            "ccrrcL", // the desert
            "crcLrc", // the mountains
            "rccLcr", // gardens
            "crccLr", // antiquity
            "rcrccL", // the stage
            "crcrcL", // journeys
            "cccrrL", // the beach
            "rcLcrc", // autumn
            "Lcrrcc", // haunted places
            "rLcrcc", // winter
            "cccLrr", // spring
            "cLrccr") // romance
            .Select(static item => item.Id <= 5 ? OfRooms(item, item.Id - 1) : item),
        OfRooms(new(BoardsCollectablesId, 109, 3, DefaultSetId), 100),
        .. Sets(BoardsCollectablesId, DefaultSetId, firstId: 110, "crcrc"),
    ];

    private static IEnumerable<CatalogueItem> Frames() => Sets(AvatarFramesCollectablesId, DefaultSetId, firstId: 0, "cccrcrLLcccrcrrL")
        .Select(static item => item.Id == 0 ? Everybodys(item) : item);

    /// <summary>
    /// A new one takes the next free id, in whichever set. Common ones stand still and are sent for nothing; the others move, and cost
    /// charges.
    /// </summary>
    private static IEnumerable<CatalogueItem> Emotes() =>
    [
        .. EmotesOf(DefaultSetId, common: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9], rare: [10, 11, 12, 14, 15], legendary: [13]) // the lemon
            .Select(static item => item with { IsUnlockedByDefault = true }),
        .. EmotesOf(set: 1, common: [16, 17, 18, 19, 20], rare: [21, 22, 23, 24], legendary: [25]), // the cat
        .. EmotesOf(set: 2, common: [26, 27, 28, 29, 30], rare: [31, 32, 33, 34], legendary: [35]), // the octopus
        .. EmotesOf(set: 3, common: [36, 37, 38, 39, 40], rare: [41, 42, 43, 44], legendary: [45]), // the goat
    ];

    private static IEnumerable<CatalogueItem> EmotesOf(int set, int[] common, int[] rare, int[] legendary) =>
        new[] { common, rare, legendary }.SelectMany((ids, index) => ids.Select(id => new CatalogueItem(EmotesCollectablesId, id, index + 1, set)));

    /// <summary>Each has rare dice and legendary ones, a board and a frame.</summary>
    private static IEnumerable<CatalogueItem> OfSeasons() =>
        from index in Enumerable.Range(0, SeasonLooks)
        from item in new CatalogueItem[]
        {
            new(DiceCollectablesId, 184 + (2 * index), 2, DefaultSetId), new(DiceCollectablesId, 185 + (2 * index), 3, DefaultSetId),
            new(BoardsCollectablesId, 115 + index, 3, DefaultSetId), new(AvatarFramesCollectablesId, 16 + index, 2, DefaultSetId),
        }
        select item with { BoundSeasonPassNumber = index + 1, CanDropFromGiftbox = false };

    private static CatalogueItem Everybodys(CatalogueItem item) => item with { IsUnlockedByDefault = true, CanDropFromGiftbox = false };

    private static CatalogueItem OfRooms(CatalogueItem board, int groupId) => board with { BoundGroupId = groupId, CanDropFromGiftbox = false };

    private static IEnumerable<CatalogueItem> Sets(string collectionId, int firstSet, int firstId, params string[] sets) => sets
        .SelectMany((tiers, set) => tiers.Select(letter => (Tier: TierLetters.IndexOf(letter, StringComparison.OrdinalIgnoreCase) + 1, Set: firstSet + set)))
        .Select((item, index) => new CatalogueItem(collectionId, firstId + index, item.Tier, item.Set));
}
