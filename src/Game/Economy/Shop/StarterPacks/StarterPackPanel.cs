/*
 * Ties scene objects to starter packs in two ways. StarterPackItem only carries a pack's data for
 * others to read. StarterPackPanel holds a level and switches its own object on or off, at start
 * and after purchases, by asking StarterPackManager whether a pack of that level is still valid.
 */
using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

/// <summary>Says which pack a panel shows.</summary>
public sealed class StarterPackItem(StarterPackManager.ItemInfo pack) : Component
{
    public int Level => pack.Level;

    public IAPProductId IAPProductId => pack.ProductId;

    public string DialogName => pack.DialogName;
}

/// <summary>Is there only while its pack is on offer.</summary>
public sealed class StarterPackPanel : ZuvoBehaviour
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly IAPStore store = null!;

    public required int Level { get; init; }

    public static bool ShouldShow(Container container, int level) =>
        container.Resolve<StarterPackManager>().GetValidStarterPackLevels().Exists(pack => pack.Level == level);

    public void Refresh() => SceneObject.Active = ShouldShow(container, Level);

    protected override void OnStarted()
    {
        store.OnPurchaseSuccess += Refresh;
        Refresh();
    }

    /// <summary>
    /// Ends the subscription made at start, so that the store neither holds nor calls a destroyed
    /// panel.
    /// </summary>
    protected override void OnDestroyed() => store.OnPurchaseSuccess -= Refresh;

    /// <summary>
    /// Fits the event's signature. The product is ignored, because the answer depends on the
    /// player's level and not on what was bought.
    /// </summary>
    private void Refresh(string productId, ProcessPurchaseRes res) => Refresh();
}
