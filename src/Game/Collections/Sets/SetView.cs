using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One set, as a page of a <see cref="CollectionView"/>.</summary>
public interface ISetView
{
    /// <summary>With the item's id.</summary>
    event Action<int>? OnUnlockedItemClicked;

    /// <inheritdoc cref="OnUnlockedItemClicked"/>
    event Action<int>? OnItemVisuallySelected;

    void Set(string collectionId, int setId);

    void Show();

    void Hide();

    /// <summary>It is shown, and was asked for again.</summary>
    void Ping();
}

/// <summary>A set in the collections. A tap only marks an item; it is put on when the page goes.</summary>
public sealed partial class SetView : ZuvoBehaviour, ISetView
{
    private const float FirstPop = 0.1f, BetweenPops = 0.025f;
    private const int ItemsAFrame = 4;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly ISetsNewMark setsNewMark = null!;
    [Inject] private readonly ItemSources sources = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private readonly List<CollectableMenuItem> items = [];
    private readonly Queue<Collectable> toSpawn = [];
    private ICollectableManager manager = null!;
    private ISelectableManager selectableManager = null!;
    private ICollectableUsageTracker usage = null!;
    private CollectableMenuItem? highlighted;
    private bool isShown, isChosen;

    /// <summary>Of locked items too.</summary>
    public event Action<int>? OnUnlockedItemClicked;

    public event Action<int>? OnItemVisuallySelected;

    public string? CollectionId { get; private set; }

    public int SetId { get; private set; } = -1;

    private CollectableConfigData Config => manager.Config!;

    private bool SupportsSelecting => selectableManager.SelectableConfig is { EnableSelectingInMenuDialog: true };

    private bool HasReward => Config.CollectionDialog_ShouldDisplayRewardView && SetId > CollectablesServiceConstants.DefaultSetId;

    /// <summary>Everybody's first, then the finest, those from giftboxes, the latest season's, and by name.</summary>
    public static IEnumerable<Collectable> InOrder(IEnumerable<Collectable> items) => items
        .OrderByDescending(static item => item.IsUnlockedByDefault).ThenByDescending(static item => item.Tier)
        .ThenByDescending(static item => item.CanDropFromGiftbox).ThenByDescending(static item => item.BoundSeasonPassNumber)
        .ThenBy(static item => item.LocalizedName, StringComparer.CurrentCulture).ThenBy(static item => item.Id);

    public void Set(string collectionId, int setId)
    {
        (CollectionId, SetId) = (collectionId, setId);
        manager = container.Resolve<ICollectableManager>(collectionId);
        selectableManager = container.Resolve<ISelectableManager>(collectionId);
        usage = container.Resolve<ICollectableUsageTracker>(collectionId);
        manager.OnOwnedCollectableInfoChange += RefreshUI;
        selectableManager.OnActiveSelectableChange += FollowActiveItem;
        dialog.OnFadingOut += ReportSelection;
    }

    public void Show()
    {
        if (CollectionId is null) throw new InvalidOperationException("Show called before Set");
        isShown = true;
        fade.FadeIn();
        if (items.Count == 0)
        {
            var set = container.Resolve<ICollectionSets>(CollectionId).GetSet(SetId);
            foreach (var collectable in InOrder(sources.Shown(set, manager))) toSpawn.Enqueue(collectable);
        }
        SpawnItems();
        Ping();
        setsNewMark.MarkAsKnown(CollectionId, SetId);
    }

    public void Hide()
    {
        if (CollectionId is null) throw new InvalidOperationException("Hide called before Set");
        ReportSelection();
        isShown = false;
        Highlight(null);
        fade.FadeOut();
    }

    public void Ping() => rewardView.TryClaim();

    protected override void OnUpdated()
    {
        if (toSpawn.Count > 0) SpawnItems();
    }

    protected override void OnDisabled() => ReportSelection();

    protected override void OnDestroyed()
    {
        if (CollectionId is null) return;
        manager.OnOwnedCollectableInfoChange -= RefreshUI;
        selectableManager.OnActiveSelectableChange -= FollowActiveItem;
    }

    /// <summary>A long list takes several frames; they are over before its last items would pop in.</summary>
    private void SpawnItems()
    {
        for (int i = 0; i < ItemsAFrame && toSpawn.TryDequeue(out var collectable); i++)
        {
            var item = AddItem($"Item {collectable.Id}", popDelay: FirstPop + (BetweenPops * items.Count));
            item.Set(collectable);
            item.Clicked += OnItemClicked;
            items.Add(item);
        }
        RefreshUI();
        RefreshActiveItemUI();
        if (toSpawn.Count == 0) RunNextFrame(() => scroll.ScrollTo(highlighted?.Rect, animate: true, delay: 0.1f, ease: Ease.InSine));
    }

    private void RefreshUI()
    {
        foreach (var item in items)
        {
            var collectable = item.CurrentSelectable!;
            item.SetAsHeld(collectable, manager);
            if (!collectable.DisplayAsIfCanDropFromGiftbox) item.HideUnlockedFragments();
            if (item.IsDisplayedAsUnlocked && !collectable.IsUnlockedByDefault && usage.IsNew(collectable.Id)) item.ShowNewEffect();
        }
        highlighted?.ShowGlow();
        if (HasReward)
        {
            rewardView.Set(CollectionId!, SetId);
            buySet.Set(CollectionId!, SetId);
        }
        Arrange(HasReward, hasHint: Config.AllowBuyingIndividualItems && SetId > 0 && items.Exists(static item => item.IsLockImageShown));
        if (isShown && IsActive) setsNewMark.MarkAsKnown(CollectionId!, SetId);
    }

    private void FollowActiveItem(int itemId, ISelectableManager.ChangeReason reason) => RefreshActiveItemUI();

    private void RefreshActiveItemUI()
    {
        if (isShown && SupportsSelecting) Highlight(items.Find(item => item.CurrentId == selectableManager.ActiveSelectableId));
    }

    /// <param name="isChosen">The player has tapped it. Otherwise it is what he uses already.</param>
    private void Highlight(CollectableMenuItem? item, bool isChosen = false)
    {
        this.isChosen = isChosen;
        if (item == highlighted) return;
        highlighted?.SetSelected(false);
        (highlighted = item)?.SetSelected(true);
        if (item is not null) OnItemVisuallySelected?.Invoke(item.CurrentId);
    }

    private void ReportSelection()
    {
        if (!isChosen || highlighted is not { CurrentId: var itemId } || itemId == selectableManager.ActiveSelectableId) return;
        selectableManager.ChangeActiveSelectable(
            itemId, onFail: static () => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON));
    }

    private void OnItemClicked(CollectableMenuItem item)
    {
        var collectable = item.CurrentSelectable!;
        OnUnlockedItemClicked?.Invoke(collectable.Id);
        if (usage.IsNew(collectable.Id)) usage.MarkAsNotNew(collectable.Id);
        item.HideNewEffect();
        if (!manager.IsUnlocked(collectable.Id)) ShowWayTo(collectable);
        else if (SupportsSelecting) Highlight(item, isChosen: true);
    }

    private void ShowWayTo(Collectable locked)
    {
        if (locked.DisplayAsIfCanDropFromGiftbox && Config.AllowBuyingIndividualItems)
            dialogManager.CreateDialog<PurchaseCollectableItemDialog>(PurchaseCollectableItemDialog.Path)!.Set(locked);
        else if (locked is SelectableBoard { HasBoundGroupId: true } board && !sources.IsVipBoard(board))
            dialogManager.CreateDialog<RoomGroupUnlockedDialog>(RoomGroupUnlockedDialog.Path)!.SetBetRoomGroup(board.BoundGroupId);
        else sources.Explain(locked);
    }
}
