using Engine;

namespace Game;

/// <param name="Title">Stands above its first item.</param>
public sealed record PickerSection(string Title, IReadOnlyList<Collectable> Items);

/// <summary>What a picker at the table lists, section by section; none is empty.</summary>
/// <param name="HasMoreLocked">Not all locked items are listed.</param>
public sealed record PickerPlan(IReadOnlyList<PickerSection> Sections, bool HasMoreLocked)
{
    private const int MostRecent = 3, MostNew = 3, MostLocked = 5;

    public static PickerPlan Of(
        ICollectableList list, ICollectableManager manager, ISelectableManager selectable, ICollectableUsageTracker usage)
    {
        var texts = selectable.SelectableConfig!;
        var byOwning = list.GetAllItems().Where(static item => !item.IsUnlockedByDefault).ToLookup(item => manager.IsUnlocked(item.Id));
        var used = byOwning[true].Where(item => LastUsed(item) is not null).OrderByDescending(LastUsed).ToList();
        var recent = used.Take(MostRecent).ToList();
        var fresh = byOwning[true].Except(recent).Where(item => usage.IsNew(item.Id))
            .OrderBy(static _ => SharedRandom.Range(0f, 1f)).Take(MostNew).ToList();
        var rest = byOwning[true].Except(recent).Except(fresh)
            .OrderByDescending(item => item.Id == selectable.ActiveSelectableId).ThenByDescending(LastUsed)
            .ThenByDescending(static item => item.Tier).ThenBy(static item => item.LocalizedName, StringComparer.CurrentCulture);
        var locked = byOwning[false].Where(static item => item.DisplayAsIfCanDropFromGiftbox)
            .OrderBy(item => manager.GetCardsToUnlock(item.Id)).ToList();
        PickerSection[] sections =
        [
            new(texts.TranslatedText_DefaultCollectionName, [list.GetItemById(manager.DefaultCollectableId)]),
            new(texts.TranslatedText_RecentlyUsedCollectionName, recent),
            new(texts.TranslatedText_TryNewCollectionName, fresh),
            new(texts.TranslatedText_UnlockedNewCollectionName, [.. rest]),
            new(texts.TranslatedText_LockedCollectionName, [.. locked.Take(MostLocked)]),
        ];
        return new PickerPlan(Array.FindAll(sections, static section => section.Items.Count > 0), locked.Count > MostLocked);

        DateTime? LastUsed(Collectable item) => usage.GetLastActivationTimeFor(item.Id);
    }
}
