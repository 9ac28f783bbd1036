/*
 * Describes how a collection presents itself and what its screens allow, in immutable records
 * found by the collection's id. CollectableConfig loads the record under PathOf(id) while it is
 * constructed, so the record has to be registered before the holder is made. A collection with an
 * item in use registers the derived SelectableConfigData under that same path, and
 * SelectableConfig gets it back by a cast. The records store texts as localization keys; the
 * Translated properties look the text up at each read and keep nothing.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>What a collection shows of itself, and what its screens allow.</summary>
public record CollectableConfigData
{
    public required string CollectionNameKey { get; init; }

    /// <summary>What one of its items is called.</summary>
    public required string CollectionItemNameKey { get; init; }

    /// <summary>
    /// When null, Collectable.UnknownItemFromCollection falls back to the general name for unknown
    /// items.
    /// </summary>
    public string? UnknownCollectableNameKey { get; init; }

    public DeferredAssetAlwaysProxy<Picture>? UnknownCollectableIcon { get; init; }

    /// <summary>The item that stands for the whole collection.</summary>
    public int ShownByItemId { get; init; }

    public DeferredAssetAlwaysProxy<Picture>? NoItemsSpriteInUserProfileDialog { get; init; }

    public Pattern? BackgroundPattern { get; init; }

    public SKColor BackgroundColor { get; init; } = SKColors.White;

    public int OrderImportanceInMenuCollectionsDialog { get; init; }

    public bool SupportsDisplayingInUserProfileDialog { get; init; }

    public bool SupportsDisplayingInMenuCollectionsDialog { get; init; } = true;

    public bool ShowUnlockedItemsAfterGiftboxOpening { get; init; } = true;

    public bool FooterTextEnabledInNewXUnlockedDialog { get; init; } = true;

    public bool CollectionDialog_DisplayRightSidePanel { get; init; } = true;

    public bool CollectionDialog_ShouldDisplayRewardView { get; init; } = true;

    public bool CollectionDialog_RemoveSetRowAndMakeSetViewBigger { get; init; }

    public bool AllowBuyingIndividualItems { get; init; } = true;

    public bool AllowBuyingSet { get; init; }

    public string Translated_CollectionName => Translator.T(CollectionNameKey);

    public string Translated_CollectionItemName => Translator.T(CollectionItemNameKey);
}

/// <summary>Of a collection in which one item is in use. Its texts are those of the dice unless it has its own.</summary>
public sealed record SelectableConfigData : CollectableConfigData
{
    public bool EnableSelectingInMenuDialog { get; init; }

    /// <summary>Choosing the active item again is told like a change.</summary>
    public bool AllowSwitchToSameIdAsSelectedBefore { get; init; }

    public DeferredAssetAlwaysProxy<AudioClip>? Sound1 { get; init; }

    public string TooManyChangesKey { get; init; } = LocKey.DICE_GAME_PANEL_TOO_MANY_SELECTIONS_TEXT;

    public string DefaultKey { get; init; } = LocKey.DICE_GAME_PANEL_DEFAULT_DICE_TEXT;

    public string TryNewKey { get; init; } = LocKey.DICE_GAME_PANEL_NEW_DICE_TEXT;

    public string UnlockedKey { get; init; } = LocKey.DICE_GAME_PANEL_UNLOCKED_DICE_TEXT;

    /// <summary>
    /// Translated with an argument, the number of turns, unlike the other keys here, so a text put
    /// in its place needs a slot for it.
    /// </summary>
    public string WaitTurnsKey { get; init; } = LocKey.DICE_GAME_PANEL_TURNS_TO_NEXT_CHANGE_TEXT;

    public string LockedKey { get; init; } = LocKey.DICE_GAME_PANEL_LOCKED_DICE_TEXT;

    public string OpenGiftboxesKey { get; init; } = LocKey.DICE_LOCKED_OPEN_GIFTBOXES;

    public string RecentlyUsedKey { get; init; } = LocKey.RECENTLY_USED_DICE;

    public string NotEnoughChargesKey { get; init; } = LocKey.DICE_GAME_PANEL_NOT_ENOUGH_CHARGES_TEXT;

    public string TranslatedText_TooManyCollectionNameChanges => Translator.T(TooManyChangesKey);

    public string TranslatedText_DefaultCollectionName => Translator.T(DefaultKey);

    public string TranslatedText_TryNewCollectionName => Translator.T(TryNewKey);

    public string TranslatedText_UnlockedNewCollectionName => Translator.T(UnlockedKey);

    public string TranslatedText_LockedCollectionName => Translator.T(LockedKey);

    public string TranslatedText_CollectionNameLockedOpenGiftboxes => Translator.T(OpenGiftboxesKey);

    public string TranslatedText_RecentlyUsedCollectionName => Translator.T(RecentlyUsedKey);

    public string TranslatedText_NotEnoughChargesToSelect => Translator.T(NotEnoughChargesKey);

    public string TranslatedText_WaitXTurnsToChangeUrCollectionName(int turns) => Translator.T(WaitTurnsKey, turns);
}

/// <summary>Holds a collection's configuration, or none when it has none.</summary>
public class CollectableConfig(string collectionId)
{
    /// <summary>
    /// Read once, when the holder is built; a record registered afterwards is not picked up. Null
    /// means that no such record was found under the path.
    /// </summary>
    public CollectableConfigData? Data { get; } = Resources.TryLoad<CollectableConfigData>(PathOf(collectionId), out var data)
        ? data : null;

    /// <summary>
    /// Used by both the registration and the lookup, so that they can't disagree. The collection's
    /// items lie beside it: Collections/X/0007 next to Collections/X/Config.
    /// </summary>
    public static string PathOf(string collectionId) => $"Collections/{collectionId}/Config";
}

/// <inheritdoc/>
public sealed class SelectableConfig(string collectionId) : CollectableConfig(collectionId)
{
    /// <summary>
    /// Null in two cases: the collection has no configuration, or it has a plain
    /// CollectableConfigData. A set Data is therefore no promise that this is set.
    /// </summary>
    public SelectableConfigData? SelectableData => Data as SelectableConfigData;
}
