/*
 * Makes the tab that stands for one collection in the dialog's tab row: a button with icon and
 * name over a dark recess. CollectionsDialog listens to TabButton, reads CollectionId to create
 * the matching view, and sets IsShown on its tabs whenever another is chosen. IsShown keeps no
 * state of its own but switches the plaster slab and the colour of the name.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The tab of one collection, on painted wall: the shown one is a slab of plaster.</summary>
public sealed class TopCollectionSelectBtn : Component
{
    private readonly Label nameText = Writing.Line("", Theme.Round(20));
    /// <summary>
    /// Enabled while this tab is the shown one; IsShown reads its state from here.
    /// </summary>
    private readonly Panel notSelectableState = new() { Radius = 22, Enabled = false };

    public required string CollectionId { get; init; }

    public Button TabButton { get; } = new();

    public bool IsShown
    {
        get => notSelectableState.Enabled;
        // Slab and text change together: dark ink on the plaster, white on the recess.
        set => (notSelectableState.Enabled, nameText.Style) = (value, Theme.Round(20, value ? Theme.Ink : SKColors.White));
    }

    /// <summary>
    /// The name begins at 66, which is the icon's 10 + 50 and a gap of 6. In the tall dialog the
    /// icon is left out and the name gets 8 on either side.
    /// </summary>
    public static ScreenObject Build(string collectionId, string name, Graphic icon)
    {
        // Setting IsShown to false isn't idle: the setter gives the label its white style, which
        // its initializer doesn't.
        var tab = new TopCollectionSelectBtn { CollectionId = collectionId, IsShown = false };
        tab.nameText.Text = name;
        return new ScreenObject(collectionId + "Tab")
        {
            Components =
            [
                tab, tab.TabButton, new Painted { Draw = PaintRecess }, new ReadingOrder(),
                new TallDialog(isTall => tab.nameText.Alignment = isTall ? At.Center : Reading.IsFromRight ? At.Right : At.Left),
                new LayoutElement { MinWidth = 90, PreferredWidth = 184, PreferredHeight = 58 },
            ],
            Children =
            [
                new ScreenObject("Slab") { Fill = new(0), Components = [tab.notSelectableState] },
                new ScreenObject("Icon") { Place = (At.Left, 10, 0, 50, 46), Components = [icon] }.NotInTallDialog(),
                new ScreenObject("Name") { Fill = new(66, 0, 8, 0), Components = [tab.nameText] }
                    .InTallDialog(static place => place.Stretch(8, 0, 8, 0)),
            ],
        };
    }

    protected override void OnCreated() => TabButton.AddClickSound();

    private static void PaintRecess(SKCanvas canvas, SKSize size)
    {
        // The same radius as the slab's, so the slab covers the recess to its corners.
        using var recess = Shape.Round(SKRect.Create(size), 22);
        canvas.Fill(recess, Theme.Shadow.Alpha(0.38f), Theme.Shadow.Alpha(0.24f));
    }
}
