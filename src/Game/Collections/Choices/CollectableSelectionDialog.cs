using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The player chooses the item of a gift. There is no other way out: the gift waits for his answer.</summary>
public sealed class CollectableSelectionDialog : Component
{
    public const string Path = "UI/DiceDialogs/CollectableSelectionDialog";
    public const int MostItems = 5;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly IDialog dialog = null!;
    private readonly ItemChoice choice = new() { ClaimButton = { Text = LocText.CLAIM_BUTTON } };
    private Action<Collectable?>? onCollectableSelected;

    public static ScreenObject Build()
    {
        var selection = new CollectableSelectionDialog();
        var panel = selection.choice.Panel("CollectableSelectionDialog", MostItems);
        panel.AddComponent(selection);
        return DialogScreen.Around(new DialogSimple { AutoEscapeClose = false, ClickOutsideToClose = false }, panel);
    }

    /// <param name="onCollectableSelected">Gets none from a player who has all such items.</param>
    public void Set(
        string collectionId, SelectableItemTier targetTier, int itemsCount, string callToActionText, string allOwnedText,
        Action<Collectable?> onCollectableSelected)
    {
        this.onCollectableSelected = onCollectableSelected;
        choice.Offer(
            container.Resolve<ICollectableList>(collectionId).GetItemByTier(targetTier),
            container.Resolve<ICollectableManager>(collectionId),
            itemsCount, (callToActionText, allOwnedText), static (row, item) =>
            {
                var tile = ItemTiles.Add<CollectableMenuItem>(row, ItemTiles.Tile());
                tile.Set(item);
                return tile;
            });
    }

    protected override void OnStarted()
    {
        choice.ClaimButton.Clicked += Claim;
        if (onCollectableSelected is not null) return;
        LogUtil.LogError("CollectableSelectionDialog not set - it must be set from script after creation.");
        dialog.CloseDialog();
    }

    private void Claim()
    {
        (var tell, onCollectableSelected) = (onCollectableSelected, null);
        tell?.Invoke(choice.Chosen);
        dialog.CloseDialog();
    }
}
