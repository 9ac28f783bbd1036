/*
 * Fills the shelves of a loaded profile a few things at a time, so that no single frame has to
 * create them all. Show schedules the trophies, adds a tab for each collection that may be
 * displayed, and calls back once the trophies are there. Fill does the spreading for both and
 * returns the number of frames, which only the trophies' caller uses.
 */
using DataMainServer.User;
using Engine;
using Externals;

namespace Game;

/// <summary>A player's trophies, and beside them a tab for each collection that profiles show.</summary>
public sealed partial class ProfileShelves : ZuvoBehaviour
{
    /// <summary>A rich profile is filled over several frames.</summary>
    private const int ItemsAFrame = 5, MostTrophyFrames = 15;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly AllCollectionResolver collections = null!;
    [Inject] private readonly CollectableProvider collectableProvider = null!;

    public required TabsUi Tabs { get; init; }

    public required Shelf Trophies { get; init; }

    /// <param name="profile">Whose things.</param>
    /// <param name="onDone">The trophies stand; items may still be coming.</param>
    public void Show(GetProfileInfoRes profile, Action onDone)
    {
        var trophies = (profile.EarnedTrophies ?? []).OrderByDescending(static trophy => trophy.Value).ToList();
        // Five a frame until that would take too long, then more, so that 15 frames are enough.
        // With 40 trophies it stays at 5 and takes 8 frames; with 150 it is 150 / 15 + 1 = 11 a
        // frame and takes 14.
        int aFrame = Math.Max(ItemsAFrame, (trophies.Count / MostTrophyFrames) + 1);
        int frames = Fill(Trophies, trophies, aFrame, trophy =>
        {
            var item = container.Create(TrophyTemplate, Trophies.Items);
            item.SceneObject.Name = $"trophy_{trophy.Key}";
            item.SetTrophy(trophy.Key, trophy.Value);
            item.SceneObject.GetComponentInChildren<TrophyRenderSingleFrameUI>(includeInactive: true)!.SetTrophy(trophy.Key);
        });

        if (profile.UserCollectionsAuthInfo?.Collections is { } owned)
        {
            // The filter also drops managers without a Config, which is why the sorting and
            // AddCollection can use it unchecked. The descending order becomes the order of the
            // tabs.
            foreach (var manager in collections.ResolveAll<ICollectableManager>()
                .Where(static manager => manager.Config is { SupportsDisplayingInUserProfileDialog: true })
                .OrderByDescending(static manager => manager.Config!.OrderImportanceInMenuCollectionsDialog))
            {
                // A collection of which the player has no record still gets its tab, with an empty
                // dictionary and so the empty picture.
                AddCollection(
                    manager, owned.Find(state => state.CollectionId == manager.CollectionId)?.UserState?.OwnedPiecesByItemId ?? []);
            }
        }
        // The last trophies come in frame number frames, so one more is waited. The first
        // collection is then selected if there is one, otherwise the trophies.
        RunAfterFrames(frames + 1, () =>
        {
            Tabs.SelectTab(Tabs.TabsCount > 1 ? 1 : 0);
            onDone();
        });
    }

    private void AddCollection(ICollectableManager manager, Dictionary<int, int> pieces)
    {
        // Placed beside the trophy shelf, under the same parent, so that the tabs switch between
        // pages in one area.
        var shelf = container.Create(ShelfTemplate, Trophies.Transform.Parent);
        Tabs.AddDynamically(manager.Config!.Translated_CollectionName, shelf.SceneObject);
        // Pieces short of the unlocking count are left out, as are items this client does not
        // know. The empty picture depends on what remains, not on what the record holds.
        var items = pieces.Where(static item => item.Value >= CollectableManager.CARDS_TO_UNLOCK)
            .Select(item => collectableProvider.Get(item.Key, manager.CollectionId))
            .Where(static item => item.IsKnownToClient).OrderByDescending(static item => item.Tier).ToList();
        // The number of frames is ignored: 40 items take 8 frames, and the profile may appear
        // before they are all there.
        Fill(shelf, items, ItemsAFrame, item => container.Create(ItemTemplate, shelf.Items).Set(item));
    }

    /// <returns>The frames that it takes.</returns>
    private int Fill<T>(Shelf shelf, List<T> things, int aFrame, Action<T> create)
    {
        shelf.Empty.Active = things.Count == 0;
        int frames = 0;
        // Each chunk is tied to its own later frame: 12 things at 5 a frame come as 5, 5 and 2 in
        // frames 1, 2 and 3, and 3 is returned. An empty list schedules nothing and gives 0.
        foreach (var chunk in things.Chunk(aFrame)) RunAfterFrames(++frames, () => Array.ForEach(chunk, create));
        return frames;
    }

    public sealed class Shelf : Component
    {
        public required Transform Items { get; init; }

        public required SceneObject Empty { get; init; }
    }
}

/// <summary>A die or a board on a shelf of a profile.</summary>
public sealed class PlayerProfileDice : Component
{
    public required ItemGraphic Picture { get; init; }

    public required Label NameText { get; init; }

    /// <summary>One is on, by the item's tier.</summary>
    public required IReadOnlyDictionary<SelectableItemTier, SceneObject> TierTags { get; init; }

    public void Set(Collectable item)
    {
        (Picture.Item, NameText.Text) = (item, item.LocalizedName);
        // Sets the other tags off as well, so an item can be replaced by one of another tier.
        foreach (var (tier, tag) in TierTags) tag.Active = tier == item.Tier;
    }
}
