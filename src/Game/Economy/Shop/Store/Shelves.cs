using Engine;
using Externals;

namespace Game;

/// <summary>
/// On the store's row of wares, whose children are two halves of it. Where the window is hardly wider than high, the second half
/// stands below the first, and the dialog is as wide as one of them: everything in it is then shown larger.
/// </summary>
internal sealed class Shelves : Component
{
    private const float Tall = 1.2f;

    private bool areStacked;

    public required RowLayout Beside { get; init; }

    public required ColumnLayout Below { get; init; }

    /// <summary>Of the dialog, with shelves below each other.</summary>
    public required float StackedWidth { get; init; }

    protected override void OnEnabled()
    {
        World.Display.Resized += Fit;
        Fit();
    }

    protected override void OnDisabled() => World.Display.Resized -= Fit;

    private void Fit()
    {
        if (World.Display.Size.Width < World.Display.Size.Height * Tall == areStacked) return;
        areStacked = !areStacked;
        LayoutGroup former = areStacked ? Beside : Below, next = areStacked ? Below : Beside;
        (former.Enabled, next.Enabled) = (false, true);
        // Rows may run from the right, columns always run down.
        if (Reading.IsFromRight) Transform.GetChild(0).SetAsLastSibling();
        ((RectTransform)Transform.Parent!).Width = areStacked ? StackedWidth : StoreDialog.Width;
    }
}
