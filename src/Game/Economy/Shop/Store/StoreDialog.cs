/*
 * Runs the coin store. On creation it wires the footer's buttons; on start it lets the packs grow
 * in one after another, shows the lowest valid starter pack and sets up the products. Which strip
 * is shown is recorded only in the strips' Active flags: ShowPack sets them, ShownPack reads them,
 * and the switch button goes on from there. Origin should be set before the start, when it is
 * passed on with the products.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// The coin store: six packs, and below them the starter pack while the player can use one. Its foot leads to the other wares.
/// </summary>
public sealed partial class StoreDialog : ZuvoBehaviour
{
    public const string Path = "UI/CoinStoreDialog";

    private const float EntranceSeconds = 0.15f, FirstEntrance = 0.17f, BetweenEntrances = 0.05f;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly StarterPackManager starterPacks = null!;

    public string? Origin { get; set; }

    public required IReadOnlyList<Transform> Entrances { get; init; }

    /// <summary>One for each pack; at most one is shown.</summary>
    public required IReadOnlyList<StarterPackItem> StarterPanels { get; init; }

    public required Button SwitchButton { get; init; }

    public required Button GiftboxesButton { get; init; }

    public required Button PromoCodeButton { get; init; }

    /// <summary>
    /// Null while no strip is shown, in which case there is no next pack to switch to either.
    /// </summary>
    private StarterPackItem? ShownPack => StarterPanels.FirstOrDefault(static panel => panel.SceneObject.Active);

    public void GetProducts() => StoreDialogPurchaseButton.SetUp(dialog.SceneObject, store, Origin);

    public void SwitchToNextStarterPack()
    {
        // With both packs valid this goes from 12 to 20 and back to 12. With just the shown one
        // valid, the next is the same pack, so the call returns false and nothing changes.
        if (starterPacks.TryGetNextValidStarterPackLevel(ShownPack, out int level)) ShowPack(level);
    }

    protected override void OnCreated()
    {
        PromoCodeButton.Clicked += () => dialogs.CreateDialog(PromoCodeDialog.Path);
        // The origin is read at the click and not here, so one that is set after creation still
        // counts.
        GiftboxesButton.Clicked += () => GiftboxSellOfferDialog.Open(dialogs, GiftboxSellOfferDialog.V1Path, $"{Origin}/{dialog.Name}");
        SwitchButton.Clicked += SwitchToNextStarterPack;
    }

    protected override void OnStarted()
    {
        foreach (var (index, ware) in Entrances.Index())
        {
            ware.LocalScale = Vector3.Zero;
            // The first pack starts after 0.17 seconds and each next one 0.05 later, so the sixth
            // starts at 0.42 and is full size at 0.57.
            ware.ScaleTo(1, EntranceSeconds).Delay(FirstEntrance + (BetweenEntrances * index));
        }
        if (starterPacks.ShouldPromoteStartedPack(out var pack, requiredLevel: 0)) ShowPack(pack.Level);
        // Has to follow ShowPack, because the answer depends on which strip is shown. The button
        // is hidden when there is no other pack to go to.
        SwitchButton.SceneObject.Active = starterPacks.TryGetNextValidStarterPackLevel(ShownPack, out _);
        GetProducts();
        Analytics.Event("CoinsStoreShown");
    }

    private void ShowPack(int level)
    {
        // Sets every strip, so the former one is hidden in the same pass; a level that no strip
        // has hides them all.
        foreach (var panel in StarterPanels) panel.SceneObject.Active = panel.Level == level;
    }
}
