/*
 * Shows one collection as a row of set tabs with the page of the chosen set below. Set has to come
 * before Show; the first Show spawns the tabs and picks a set, later ones bring back the page that
 * was left. Tab clicks, arrows and swipes all end in ShowSet, which hides the former page, creates
 * the new one at first need and marks its tab. Pages report taps through events, which feed the
 * side panel and this view's own listeners.
 */
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using static Game.ICollectionView;

namespace Game;

/// <summary>One collection, set by set: a row of tabs above the page of the set that is shown.</summary>
public sealed partial class CollectionView : SlidingView
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly CollectableProvider collectableProvider = null!;
    [Inject] private readonly ItemSources sources = null!;
    /// <summary>
    /// In the order in which the tabs were added; ShowNeighbour steps through it and Mark takes its
    /// indices. A set that was skipped while spawning has no entry.
    /// </summary>
    private readonly List<TopSetBtn> setBtns = [];
    /// <summary>
    /// Pages made so far. They are hidden, not removed, when another set is shown, so a second
    /// visit finds the same page.
    /// </summary>
    private readonly Dictionary<int, ISetView> setViewBySetId = [];
    private CollectionsDialogSidePanel? sidePanel;
    private ICollectableManager manager = null!;

    /// <summary>An emote was tapped; the other collections see to their taps themselves.</summary>
    public event Action<int>? OnItemClicked;

    public event Action<int>? OnItemVisuallySelected;

    /// <summary>Builds an <see cref="ISetView"/>.</summary>
    public required Template SetViewTemplate { get; init; }

    public required Template<TopSetBtn> TopSetBtnTemplate { get; init; }

    public required Transform PageRoot { get; init; }

    public required SetTabRow TabRow { get; init; }

    /// <summary>The first tab holds what the player has used lately or often.</summary>
    public bool AddRecentMostUsedPseudoSet { get; init; }

    public string? CollectionId { get; private set; }

    /// <summary>
    /// Null until the first ShowSet. Hide leaves it as it is, so that the next Show returns to the
    /// same set.
    /// </summary>
    public int? ShownSetId { get; private set; }

    /// <summary>The item in the side panel, if it is one of these; otherwise the one in use.</summary>
    private Collectable SelectedItem => sidePanel?.CurrentItem is { } shown && shown.CollectionId == CollectionId
        ? shown
        : collectableProvider.Get(container.Resolve<ISelectableManager>(CollectionId).ActiveSelectableId, CollectionId);

    /// <summary>
    /// Only records the collection and resolves its manager; the tabs wait for the first Show.
    /// </summary>
    public override void Set(string collectionId, CollectionsDialogSidePanel? sidePanel)
    {
        (CollectionId, this.sidePanel) = (collectionId, sidePanel);
        manager = container.Resolve<ICollectableManager>(collectionId);
    }

    public override void Show(Direction direction, float duration)
    {
        if (CollectionId is null) throw new InvalidOperationException("Show called before Set");
        base.Show(direction, duration);
        // No tabs means a first showing: SpawnSetButtons ends in ShowSet, which shows the page
        // too. Otherwise the page that Hide put away has to be shown again here.
        if (setBtns.Count == 0) SpawnSetButtons();
        else if (ShownSetId is { } setId) setViewBySetId[setId].Show();
        // The dialog's views share one panel, so each decides at its own Show whether it is seen.
        // If the panel still holds another collection's item, SelectedItem falls back to the one
        // in use here.
        if (manager.Config is { CollectionDialog_DisplayRightSidePanel: true }) sidePanel?.ShowPanelWithItem(SelectedItem);
        else sidePanel?.HidePanel();
    }

    public override void Hide(Direction direction, float duration)
    {
        if (ShownSetId is { } setId) setViewBySetId[setId].Hide();
        base.Hide(direction, duration);
    }

    public void ShowSet(int setId)
    {
        // The set is already shown: its page is only pinged, and neither hidden nor marked again.
        if (setId == ShownSetId)
        {
            setViewBySetId[setId].Ping();
            return;
        }
        if (ShownSetId is { } former) setViewBySetId[former].Hide();
        ShownSetId = setId;
        (setViewBySetId.GetValueOrDefault(setId) ?? SpawnSetView(setId)).Show();
        TabRow.Mark(setBtns, setBtns.FindIndex(tab => tab.SetId == setId));
    }

    /// <param name="step">1 for the next tab, -1 for the one before. Beyond the ends nothing happens.</param>
    public void ShowNeighbour(int step)
    {
        // With five tabs and the last one shown, 4 + 1 = 5 lies outside the list and gives null,
        // as does 0 - 1 = -1 at the first, so ShowSet isn't called.
        if (setBtns.ElementAtOrDefault(setBtns.FindIndex(tab => tab.SetId == ShownSetId) + step) is { } next) ShowSet(next.SetId);
    }

    /// <summary>
    /// The dialog calls this when the item in the side panel is tapped: it leads back to the set of
    /// that item.
    /// </summary>
    public void OpenSetWithSelectedItem() => ShowSet(SelectedItem.SetId);

    protected override void OnCreated() => TabRow.Stepped += ShowNeighbour;

    private void SpawnSetButtons()
    {
        var sets = container.Resolve<ICollectionSets>(CollectionId);
        // False sorts before true, so a set that isn't real comes first, then the real ones from
        // the highest id down: ids 1, 2 and 3 give pseudo, 3, 2, 1.
        foreach (var set in (AddRecentMostUsedPseudoSet ? sets.GetAllSets() : sets.GetAllRealSets())
            .OrderBy(static set => set.IsRealSet).ThenByDescending(static set => set.Id))
        {
            var representative = set.IsRealSet ? RepresentativeOf(set) : null;
            // Only a real set needs a representative; the pseudo set goes on with null, for which
            // the tab shows a clock. A real set without one is logged and gets no tab.
            if (set.IsRealSet && representative is null)
            {
                LogUtil.LogError($"Failed to find representative for set {setBtns.Count}(id={set.Id}) in {CollectionId}");
                continue;
            }
            var tab = TabRow.Add(container, TopSetBtnTemplate);
            tab.Set(CollectionId!, set.Id, representative);
            // The loop variable is new in each round, so every handler keeps the id of its own
            // set.
            tab.Button.Clicked += () => ShowSet(set.Id);
            setBtns.Add(tab);
        }
        // Runs after all tabs are in the list, because ShowSet looks up the index of the tab to
        // mark.
        ShowSet(AddRecentMostUsedPseudoSet ? CollectionSets.FakeSetId : SelectedItem.SetId);
    }

    /// <summary>The finest item that giftboxes hold; outside the numbered sets, rather that of the latest season.</summary>
    private Collectable? RepresentativeOf(SetInfo set)
    {
        // Highest tier first, so each Find below returns the finest match. With tiers 3, 2 and 1
        // of which only 2 and 1 pass the giftbox test, tier 2 is taken, unless the season search
        // has already found an item.
        var items = set.Items.OrderByDescending(static item => item.Tier).ToList();
        int season = set.Id == CollectablesServiceConstants.DefaultSetId ? sources.SeasonOfLatestItems : -1;
        return items.Find(item => item.IsBoundToAnySeasonPass && item.BoundSeasonPassNumber == season)
            ?? items.Find(static item => item.DisplayAsIfCanDropFromGiftbox);
    }

    /// <summary>
    /// Creates the page, enters it under its set id and ties it to the collection; ShowSet then
    /// shows it.
    /// </summary>
    private ISetView SpawnSetView(int setId)
    {
        var view = setViewBySetId[setId] = container.CreateTree(SetViewTemplate, PageRoot).GetComponent<ISetView>()!;
        view.Set(CollectionId!, setId);
        view.OnItemVisuallySelected += itemId =>
        {
            Showcase(itemId);
            OnItemVisuallySelected?.Invoke(itemId);
        };
        view.OnUnlockedItemClicked += itemId =>
        {
            // With any other kind of manager the tap ends here: neither the panel nor
            // OnItemClicked hears of it.
            if (manager is not SelectableManager_ClientOnlyServer) return;
            // Being unlocked matters for the panel only; the event below is raised either way.
            if (manager.IsUnlocked(itemId)) Showcase(itemId);
            OnItemClicked?.Invoke(itemId);
        };
        return view;
    }

    private void Showcase(int itemId)
    {
        // Does nothing if the collection has no side panel in its config, or if the view was given
        // none.
        if (manager.Config is { CollectionDialog_DisplayRightSidePanel: true })
            sidePanel?.ShowPanelWithItem(collectableProvider.Get(itemId, CollectionId));
    }
}

/// <summary>On a page of a <see cref="CollectionView"/>: a swipe turns to the next set.</summary>
public sealed class SwipeToChangeSets : SwipeDetector
{
    /// <summary>
    /// A swipe to the left asks for the next set, one to the right for the set before; Turn adapts
    /// this to the direction of reading.
    /// </summary>
    protected override void OnCreated()
    {
        OnLeftSwipe += () => Turn(1);
        OnRightSwipe += () => Turn(-1);
    }

    /// <summary>
    /// Where reading runs from the right the tabs do too, so the step changes sign: a left swipe
    /// then gives -1. Without a CollectionView above it the swipe has no effect.
    /// </summary>
    private void Turn(int step) => SceneObject.GetComponentInParent<CollectionView>()?.ShowNeighbour(Reading.IsFromRight ? -step : step);
}
