/*
 * Shows the items a player has just won and lets him put one on. Open creates the dialog and calls
 * Set, which stores the collection and the item ids that OnStarted later turns into tiles.
 * OnStarted also tags the middle item for the tour and starts that tour if it is due. A click on a
 * tile, or on the button below it, ends in Equip, which makes the item the active one and closes
 * the dialog.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Shows the items of a collection that the player has just won. A tap puts one on.</summary>
public sealed partial class NewCollectableUnlockedDialog : ZuvoBehaviour
{
    public const string Path = "UI/DiceDialogs/NewCollectablesUnlockedDialog";

    /// <summary>By these a tour finds the item in the middle, and the way past it.</summary>
    public const string ItemButtonTag = "GiftboxSelectableItemButton", EquipButtonTag = "GiftboxSelectableItemEquipButton", WayOutTag = "GiftboxNoItem";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly CollectableProvider collectables = null!;
    [Inject] private readonly BoardLoader boardLoader = null!;
    /// <summary>
    /// Filled by Add in the order of itemIdsToShow. FitTo and the choice of the middle item depend
    /// on its count.
    /// </summary>
    private readonly List<NewItem> newUnlockedItems = [];
    private IReadOnlyList<int> itemIdsToShow = [];
    /// <summary>
    /// Null before Set, and also after it if the collection has no such manager. Then there is no
    /// footer and no tour, and Equip only closes the dialog.
    /// </summary>
    private ISelectableManager? selectableManager;

    public required Transform ItemsRoot { get; init; }

    public required UsingDiceConsumesXChargesText Footer { get; init; }

    public required Button CloseButton { get; init; }

    public string CollectionId { get; private set; } = "";

    public static bool ShouldShow(GetChangesRes changes) => changes.UnlockedItems.Count > 0;

    /// <summary>
    /// Set has to follow the creation directly, because OnStarted closes a dialog that has no ids
    /// yet.
    /// </summary>
    public static IDialog Open(DialogManager dialogs, string collectionId, IReadOnlyList<int> itemIds)
    {
        var unlocked = dialogs.CreateDialog<NewCollectableUnlockedDialog>(Path)!;
        unlocked.Set(collectionId, itemIds);
        return unlocked.dialog;
    }

    public void Set(string collectionId, int itemIdToShow) => Set(collectionId, [itemIdToShow]);

    public void Set(string collectionId, IReadOnlyList<int> itemIds)
    {
        (CollectionId, itemIdsToShow) = (collectionId, itemIds);
        container.TryResolve(out selectableManager, collectionId);
        if (container.TryResolve<LastSeenUnlockedDialogTimeProvider>(out var lastSeen, collectionId))
            lastSeen.LastSummaryScreenDisplayTimeUtc = TimeGetter.UtcNow;
        // Also returns when there is no manager, or no config. The footer then stays hidden, as
        // Build left it.
        if (selectableManager?.SelectableConfig is not { FooterTextEnabledInNewXUnlockedDialog: true }) return;
        Footer.SceneObject.Active = true;
        Footer.GetComponent<Label>()!.Text = Translator.T(LocKey.USING_ITEM_CONSUMES_X, "").Trim();
        Footer.Show(collectionId);
    }

    /// <summary>The one in the middle.</summary>
    public NewItem? GetNewItemForTutorialPurposes() => newUnlockedItems.ElementAtOrDefault(newUnlockedItems.Count / 2);

    protected override void OnStarted()
    {
        // An empty list means that Set wasn't called or was given nothing. The rest of the method
        // needs at least one item, so it stops here.
        if (itemIdsToShow.Count == 0)
        {
            LogUtil.LogError("Empty list of unlocked items from last giftbox - please make sure nothing overrides it "
                + "or we don't try to show this dialog after opening more than one giftbox at the time.");
            dialog.CloseDialog();
            return;
        }
        foreach (int id in itemIdsToShow) Add(collectables.Get(id, CollectionId));
        FitTo(newUnlockedItems);
        // Can't be null here, since the list isn't empty. The index is Count / 2, rounded down: 0
        // for one item, 1 for two or three, 2 for four.
        var pointedAt = GetNewItemForTutorialPurposes()!;
        TagForTour(pointedAt.Item.SelectableButton, ItemButtonTag);
        TagForTour(pointedAt.EquipButton, EquipButtonTag);
        GameSounds.Named("Success").Play();
        // Comes last, so that the tour finds its buttons tagged.
        TryRunNewItemsTutorial();
    }

    private void TryRunNewItemsTutorial()
    {
        var starter = container.Resolve<FirstTimeUserExperienceStarter>();
        // No tour if the first item shown is already the active one, as there would be nothing to
        // change. Index 0 exists, because OnStarted has already returned on an empty list.
        if (selectableManager is null || selectableManager.ActiveSelectableId == itemIdsToShow[0]
            || !starter.ShouldShowGiftboxNewCollectablesDialogTutorial) return;
        // The player may want to keep what he wears: closing the dialog ends the tour.
        TagForTour(CloseButton, WayOutTag);
        // Added only when the tour is about to start, so that closing the dialog at other times
        // leaves the tutorial state alone.
        CloseButton.Clicked += () => container.Resolve<TutorialStateCleaner>().EndTutorial(container.Resolve<DialogManager>());
        starter.StartNewCollectableTutorial();
    }

    /// <summary>
    /// A button gets two tags: one shared by the buttons of this tour, and one of its own that
    /// tells them apart.
    /// </summary>
    private static void TagForTour(Button button, string name)
    {
        TutorialFilterTag.Put(button, TutorialTags.GIFTBOX_DICE_ITEM_TAG);
        TutorialFilterTag.Put(button, name);
    }

    private void Add(Collectable item)
    {
        // Starts loading a won board while the player is still choosing. The callback is empty
        // because only the loading is wanted here. Boards unknown to this client, or without a
        // path, are passed over.
        if (item is SelectableBoard { IsKnownToClient: true, BoardTexturePathInResources: { Length: > 0 } path })
        {
            LogUtil.Log($"Started preloading board: {path}");
            boardLoader.LoadBoard(path, static _ => { }, useLoadingDialog: false, this);
        }
        var offered = container.Create(ItemTemplate, ItemsRoot);
        offered.Item.SetSelectable(item, 0, item.IsKnownToClient, item.IsUnlockedByDefault);
        // Serves the button below the tile as well, because NewItem passes its clicks on to the
        // tile.
        offered.Item.Clicked += _ => Equip(item);
        newUnlockedItems.Add(offered);
    }

    private void Equip(Collectable item)
    {
        // The client can't show such an item, so the player gets a notice and the dialog stays
        // open for another choice.
        if (!item.IsKnownToClient)
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.UNKNOWN_ITEM_UPDATE_GAME_PLZ);
            return;
        }
        // If the same collection is open behind the dialog, it turns to the item's set, so that
        // the player sees the item there after closing.
        if (World.Find<CollectionView>() is { IsActive: true } behind && behind.CollectionId == item.CollectionId)
            behind.ShowSet(item.SetId);
        selectableManager?.ChangeActiveSelectable(item.Id);
        dialog.CloseDialog();
    }

    /// <summary>A tile, and below it a button that does what a tap on the tile does.</summary>
    public sealed class NewItem : Component
    {
        public required CollectableMenuItem Item { get; init; }

        public required Button EquipButton { get; init; }

        protected override void OnCreated() => EquipButton.Clicked += Item.SelectableButton.Click;
    }
}
