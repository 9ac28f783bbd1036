using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>How rare an item is.</summary>
public enum SelectableItemTier
{
    Common = 1,
    Rare = 2,
    Legendary = 3,
}

/// <summary>
/// An item that players collect: dice, a board, an emote, a frame for their picture. An id below 0 is that of one which this
/// program doesn't know.
/// </summary>
public record Collectable
{
    private const string UnknownNameKey = LocKey.UNKNOWN_ITEM;

    /// <summary>Of the collection that it belongs to.</summary>
    public string CollectionId { get; internal init; } = "";

    public int Id { get; init; }

    public string NameKey { get; init; } = "";

    public DeferredAssetAlwaysProxy<Picture>? DeferredIcon { get; init; }

    public SelectableItemTier Tier { get; init; } = SelectableItemTier.Common;

    public bool CanDropFromGiftbox { get; init; } = true;

    /// <summary>Everybody has it.</summary>
    public bool IsUnlockedByDefault { get; init; }

    public int SetId { get; init; } = CollectablesServiceConstants.DefaultSetId;

    /// <summary>The season in which it can be won, or -1.</summary>
    public int BoundSeasonPassNumber { get; init; } = CollectablesServiceConstants.UnassignedBoundSeasonPassNumber;

    public bool ForceDisplayAsIfCanDropFromGiftbox { get; set; }

    public bool IsKnownToClient => Id >= 0;

    public string LocalizedName => NameKey.Length == 0 ? "" : Translator.T(NameKey);

    public string LocalizedNameUpper => Translator.LocalizedToUpper(LocalizedName);

    public bool IsBoundToAnySeasonPass => BoundSeasonPassNumber >= 0;

    public bool DisplayAsIfCanDropFromGiftbox => CanDropFromGiftbox || ForceDisplayAsIfCanDropFromGiftbox;

    public bool HasIcon => OverrideIcon is not null || DeferredIcon is { HasAnything: true };

    public Picture? Icon => OverrideIcon ?? DeferredIcon?.Load();

    /// <summary>Of a stand-in.</summary>
    private Picture? OverrideIcon { get; init; }

    public bool IsFromOldOrCurrentSeasonPass(int highestPlayedSeasonPassNumber) =>
        IsBoundToAnySeasonPass && BoundSeasonPassNumber <= highestPlayedSeasonPassNumber;

    /// <summary>Stands in for an item of a collection that this program doesn't know.</summary>
    public static Collectable ItemFromUnknownCollection() => new()
    {
        Id = CollectableManager.COLLECTABLE_FROM_UNKNOWN_COLLECTION_ID, NameKey = UnknownNameKey, CanDropFromGiftbox = false,
        OverrideIcon = Resources.TryLoad<EasilyAccessableImages>(nameof(EasilyAccessableImages), out var images)
            ? images.UnknownCollectableFromUnknownCollectionIcon
            : null,
    };

    /// <summary>Stands in for an item that this program doesn't know: like the usual one, but nobody has it.</summary>
    public static Collectable UnknownItemFromCollection(string collectionId, IReadOnlyList<Collectable> allItems, ICollectableManager? manager)
    {
        if (manager is null) return ItemFromUnknownCollection();
        var template = allItems.FirstOrDefault(item => item.Id == manager.DefaultCollectableId);
        if (template is null)
        {
            LogUtil.LogError("Collection has no default item! Will try to use first item as default");
            template = allItems.Count > 0 ? allItems[0] : null;
        }
        if (template is null)
        {
            LogUtil.LogError("Collection is empty");
            return ItemFromUnknownCollection();
        }
        return template with
        {
            CollectionId = collectionId,
            Id = CollectableManager.UNKNOWN_COLLECTABLE_FROM_KNOWN_COLLECTION_ID,
            CanDropFromGiftbox = false,
            OverrideIcon = manager.Config?.UnknownCollectableIcon?.Load(),
            IsUnlockedByDefault = false,
            Tier = SelectableItemTier.Common,
            NameKey = manager.Config?.UnknownCollectableNameKey ?? UnknownNameKey,
        };
    }
}
