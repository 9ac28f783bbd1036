/*
 * Shows the localized price of one product, and writes it again when the id changes or the store
 * raises OnUpdateItems. Subclasses change where the price goes by overriding Show.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Writes a product's price on a button or a label, and keeps it up to date.</summary>
public class PriceTag : ZuvoBehaviour
{
    [Inject] private readonly IAPStore store = null!;
    /// <summary>
    /// False until OnCreated, so an id set earlier is only kept, and is shown by the first Refresh.
    /// </summary>
    private bool isShowing;

    public string ProductId
    {
        get;
        set
        {
            field = value;
            if (isShowing) Refresh();
        }
    } = "";

    public GlazedButton? Button { get; init; }

    public Label? Label { get; init; }

    protected IAPStore Store => store;

    protected override void OnCreated()
    {
        isShowing = true;
        store.OnUpdateItems += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => store.OnUpdateItems -= Refresh;

    protected virtual void Show(string price)
    {
        Button?.Text = price;
        Label?.Text = price;
    }

    private void Refresh()
    {
        // With an empty id the text stays as it was.
        if (ProductId.Length > 0) Show(store.GetLocalizedPriceOfProduct(ProductId));
    }
}
