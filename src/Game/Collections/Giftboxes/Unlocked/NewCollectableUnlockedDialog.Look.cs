/*
 * Builds the dialog that lists newly won items in a row that scrolls sideways, and the template
 * for one item of that row. Build leaves the row empty and the footer hidden. The component fills
 * the row from ItemTemplate when it starts, and then calls FitTo, which needs the finished list to
 * choose the width and the button's colour.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class NewCollectableUnlockedDialog
{
    /// <summary>
    /// The 64 below the tile hold the button, which is 54 high and stands 8 above the lower edge,
    /// so it ends 2 short of the tile.
    /// </summary>
    private const float TileWidth = 204, TileHeight = 272, ItemHeight = TileHeight + 64;

    private static readonly Template<NewItem> ItemTemplate = new(static () =>
    {
        var use = new GlazedButton { Text = LocText.EQUIP_BUTTON, Kind = ButtonKind.Sea };
        var tile = ItemTiles.Lively().Placed(At.Top, 0, 0, TileWidth, TileHeight);
        var button = new ScreenObject("Use") { Place = (At.Bottom, 0, 8, TileWidth - 28, 54), Components = [use] };
        return new ScreenObject("NewItem")
        {
            Components =
            [
                new LayoutElement { MinWidth = TileWidth, PreferredWidth = TileWidth, PreferredHeight = ItemHeight },
                new NewItem { Item = tile.GetComponent<CollectableMenuItem>()!, EquipButton = use },
            ],
            Children = [tile, button],
        };
    });

    /// <summary>A single item needs less room, and leaves nothing to choose.</summary>
    private void FitTo(List<NewItem> items)
    {
        // Two tiles take 2 × 204 + 12 = 420. From three on, the panel keeps the 760 that Build
        // gave it.
        if (items.Count <= 2) Rect.Width = Notice.Width;
        // Matches a list of exactly one item. With more, the buttons stay alike, so that none
        // stands out.
        if (items is [{ EquipButton: GlazedButton only }]) only.Kind = ButtonKind.Lemon;
    }

    public static ScreenObject Build()
    {
        var (dialog, close) = (new DialogSimple(), new GlazedButton { Sign = Signs.Close });
        // The component gets this same button as CloseButton, and a running tour adds its own
        // handler to it.
        close.Clicked += dialog.UI_Quit;
        // As wide as its tiles together: three take 3 × 204 + 2 × 12 = 636, four take 852, which
        // is more than the panel's 760 and has to be scrolled.
        var items = new ScreenObject("Items")
        {
            Rect = { AnchorMin = At.Bottom, AnchorMax = At.Top, SizeDelta = new(0, 0) },
            Components = [new RowLayout { Spacing = 12, Alignment = At.Center }, new SizeFitter { Width = FitMode.Preferred }],
        };
        var footer = Notice.Row(Notice.Text());
        // Hidden until Set finds that the collection wants a footer. Set looks for the label next
        // to the Footer component, so both must sit on this row.
        footer.Active = false;
        var panel = Notice.Panel(nameof(NewCollectableUnlockedDialog), 760,
            Notice.Crest(Things.Gift, Theme.Bloom),
            Notice.Row(Notice.Title(LocText.NEW_ITEM_UNLOCKED)),
            footer,
            Notice.Room("Shelf", ItemHeight, new ScreenObject("Window")
            {
                Fill = new(-24, 0),
                Components =
                    [new Mask(), new Painted { Live = true }, new ScrollView { Horizontal = true, Vertical = false }, new SideFades()],
                Children = [items],
            }),
            Notice.Close(close));
        panel.AddComponent(new NewCollectableUnlockedDialog
        {
            ItemsRoot = items.Rect, CloseButton = close, Footer = footer.AddComponent(new UsingDiceConsumesXChargesText()),
        });
        return DialogScreen.Celebrating(dialog, panel);
    }
}
