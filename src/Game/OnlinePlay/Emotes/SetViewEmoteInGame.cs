using Engine;
using Externals;

namespace Game;

/// <summary>
/// One set of emotes, to be picked from: a row of those that move, the finest in its middle, above a row of the still ones. A row that
/// grows too long for its usual tiles has smaller ones.
/// </summary>
public sealed class SetViewEmoteInGame : Component, ISetView
{
    /// <summary>Of those that were used last and most.</summary>
    private const int MostRecentStill = 10, MostRecentAnimated = 5;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly ISetsNewMark setsNewMark = null!;
    [Inject] private readonly ItemSources sources = null!;
    private readonly List<EmoteCollectableMenuItem> animatedItems = [], stillItems = [];
    private ICollectionSets? sets;
    private ICollectableManager manager = null!;
    private int setId;
    private bool isDirty = true;

    public event Action<int>? OnUnlockedItemClicked;

    /// <summary>Never raised: an emote is sent, not marked.</summary>
    public event Action<int>? OnItemVisuallySelected { add { } remove { } }

    public required FadeInOut Fade { get; init; }

    public required RectTransform AnimatedEmoteContainer { get; init; }

    public required RectTransform NotAnimatedEmoteContainer { get; init; }

    /// <summary>Of a tile in each of the rows.</summary>
    public required float AnimatedSize { get; init; }

    public required float StillSize { get; init; }

    /// <summary>Builds the tile of one emote.</summary>
    public required Func<ScreenObject> Item { get; init; }

    public void Set(string collectionId, int setId)
    {
        (this.setId, sets) = (setId, container.Resolve<ICollectionSets>(collectionId));
        manager = container.Resolve<ICollectableManager>(collectionId);
        manager.OnOwnedCollectableInfoChange += MarkDirty;
        sets.OnMostRecentMostUsedReset += MarkDirty;
    }

    public void Show()
    {
        if (sets is null) throw new InvalidOperationException("Show called before Set");
        Fade.FadeIn();
        Refresh();
        setsNewMark.MarkAsKnown(manager.CollectionId, setId);
    }

    public void Hide() => Fade.FadeOut();

    public void Ping() { }

    protected override void OnUpdated() => Refresh();

    protected override void OnDestroyed()
    {
        if (sets is null) return;
        manager.OnOwnedCollectableInfoChange -= MarkDirty;
        sets.OnMostRecentMostUsedReset -= MarkDirty;
    }

    private void MarkDirty() => isDirty = true;

    private void Refresh()
    {
        if (!isDirty || sets?.GetSet(setId) is not { } set) return;
        isDirty = false;
        var emotes = sources.Shown(set, manager).ToLookup(static emote => emote.Tier == SelectableItemTier.Common);
        List<Collectable> still = [.. emotes[true]], animated = [.. emotes[false]];
        if (!set.IsRealSet) (still, animated) = ([.. still.Take(MostRecentStill)], [.. animated.Take(MostRecentAnimated)]);
        else
        {
            (still, animated) = ([.. SetView.InOrder(still)], [.. SetView.InOrder(animated)]);
            if (animated.Find(static emote => emote.Tier == SelectableItemTier.Legendary) is { } finest)
            {
                animated.Remove(finest);
                animated.Insert(animated.Count / 2, finest);
            }
        }
        Fill(AnimatedEmoteContainer, animatedItems, animated, AnimatedSize);
        Fill(NotAnimatedEmoteContainer, stillItems, still, StillSize);
    }

    private void Fill(RectTransform row, List<EmoteCollectableMenuItem> items, List<Collectable> emotes, float size)
    {
        var grid = row.GetComponent<GridLayout>()!;
        grid.CellSize = new(Math.Min(size, ((row.Width + grid.Spacing.X) / Math.Max(1, emotes.Count)) - grid.Spacing.X));
        while (items.Count < emotes.Count)
        {
            items.Add(ItemTiles.Add<EmoteCollectableMenuItem>(row, Item()));
            items[^1].Clicked += OnItemClicked;
        }
        foreach (var (index, item) in items.Index())
        {
            item.SceneObject.Active = index < emotes.Count;
            if (emotes.ElementAtOrDefault(index) is not { } emote) continue;
            item.SceneObject.Name = $"Emote {emote.Id}";
            item.ShowLegendaryBackground(emote.Tier == SelectableItemTier.Legendary);
            item.Set(emote, manager.GetCardsToUnlock(emote.Id));
            item.HideUnlockedFragments();
        }
    }

    private void OnItemClicked(CollectableMenuItem item)
    {
        if (manager.IsUnlocked(item.CurrentId)) OnUnlockedItemClicked?.Invoke(item.CurrentId);
        else sources.Explain(item.CurrentSelectable!, namesPastSeason: true);
    }
}
