/*
 * Builds the coin store and holds pieces that the longer store uses too: the widths, the coin
 * wares, the footer and the close button. Build makes the packs and a hidden strip for each
 * starter pack, lays them out above the footer, and hands the same objects to the StoreDialog
 * component, which brings in the packs and chooses the strip. Packs arranges the wares on shelves,
 * and changes both their layout and the panel's width when the window becomes tall or stops being
 * so.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class StoreDialog
{
    internal const float Width = 1140;

    /// <summary>Three packs beside each other.</summary>
    internal const float TallWidth = (3 * (StallLook.WareWidth + BetweenPacks)) - BetweenPacks + (2 * Notice.Side);

    /// <summary>
    /// Three packs have two gaps between them, 24 in all. TallWidth counts one gap with each pack,
    /// which is why it takes one off again.
    /// </summary>
    private const float BetweenPacks = 12;

    public static ScreenObject Build()
    {
        var dialog = new DialogFadeTo();
        // Put into an array at once, because CoinPacks builds new objects each time it is
        // enumerated. The panel and the Entrances below must refer to the same ones, or the
        // entrance would move packs that aren't on screen.
        ScreenObject[] packs = [.. CoinPacks()];
        ScreenObject[] starters = [.. StarterPackManager.StarterPackItems.Select(StarterPackLook.Strip)];
        GlazedButton code = new() { Text = LocText.STORE_GIFT_CODE }, next = new() { Text = LocText.STORE_OTHER_PACK, Sign = Signs.Again };
        GlazedButton boxes = new() { Text = LocText.STORE_GIFTBOXES }, charges = new() { Text = LocText.CHARGES_TEXT };
        var advert = AdvertLook.WatchButton();
        advert.Kind = ButtonKind.Plaster;
        var panel = Notice.Panel(
            "CoinStoreDialog",
            Width,
            [
                StallLook.Awning(LocText.STORE_BUTTON),
                Packs(packs),
                .. starters,
                Footer(boxes, charges, code, advert, next),
                CloseButton(dialog),
            ]);
        // Comes after the panel, since it is Footer that puts each button on a scene object.
        advert.SceneObject.AddComponent(new StoreDialogWatchAdOfferPanel(advert, advert.Text));
        // The charges button gets its action from this component, while the gift boxes, code and
        // next buttons are wired in StoreDialog.OnCreated.
        charges.SceneObject.AddComponent(new OpenChargesStoreButton());
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        // Entrances must keep the order of the packs, as the delay of each entrance follows from
        // its index. Each strip must have a StarterPackItem on itself, since the lookup takes that
        // for granted.
        panel.AddComponent(new StoreDialog
        {
            Entrances = [.. packs.Select(static pack => pack.Transform)],
            StarterPanels = [.. starters.Select(static starter => starter.GetComponent<StarterPackItem>()!)],
            SwitchButton = next,
            GiftboxesButton = boxes,
            PromoCodeButton = code,
        });
        return DialogScreen.Around(dialog, panel);
    }

    /// <summary>In a tall window the second half of them stands below the first, and the store is as wide as one half.</summary>
    private static ScreenObject Packs(ScreenObject[] packs)
    {
        // Six packs make two shelves of three. Arrange counts on there being two: moving the first
        // shelf to the end swaps a pair, but would only rotate a longer row.
        const int onShelf = 3;
        var beside = new RowLayout { Spacing = BetweenPacks, Alignment = At.Center };
        // Starts switched off, so that only one of the two layouts places the shelves at a time.
        var below = new ColumnLayout { Spacing = BetweenPacks, Alignment = At.Center, Enabled = false };
        // Declared ahead because Arrange refers to it. It is null until the object below is
        // complete, so Arrange must not run while that is still being built.
        ScreenObject shelves = null!;
        return shelves = new ScreenObject("Packs")
        {
            Components = [beside, below, new ReadingOrder(), new TallDialog(Arrange)],
            Children =
            [
                .. packs.Chunk(onShelf).Select(static shelf => new ScreenObject("Shelf")
                {
                    Components = [new RowLayout { Spacing = BetweenPacks, Alignment = At.Center }], Children = shelf,
                }),
            ],
        };

        void Arrange(bool isTall)
        {
            // When reading from the right, each call also swaps the shelves, so two calls in a row
            // with the same value would leave them in the wrong order.
            LayoutGroup former = isTall ? beside : below, next = isTall ? below : beside;
            (former.Enabled, next.Enabled) = (false, true);
            // Rows may run from the right, columns always run down.
            if (Reading.IsFromRight) shelves.Transform.GetChild(0).SetAsLastSibling();
            // The parent is the dialog's panel, so the shelves must have been put into it before
            // this runs.
            shelves.Parent!.Rect.Width = isTall ? TallWidth : Width;
        }
    }

    /// <summary>
    /// Evaluated lazily: each enumeration makes a fresh set of wares, so a caller that needs them
    /// twice has to store them.
    /// </summary>
    internal static IEnumerable<ScreenObject> CoinPacks() => Wares.CoinPacks.Select(static pack =>
    {
        bool isPopular = pack.ProductId == IAPProductIdList.CoinsPack3;
        var buy = new GlazedButton { Kind = isPopular ? ButtonKind.Lemon : ButtonKind.Sea };
        Label amount = Writing.Line("", Theme.Round(26), At.Center), discount = StallLook.SlipWords();
        // Passed to the purchase button together with its label, so that the button has the whole
        // slip at hand and not just its words.
        var slip = StallLook.Slip("Discount", discount, Theme.Bloom).Placed(At.TopRight, 2, -26, 78, 32);
        var favourite = StallLook.SlipWords(LocText.STORE_MOST_POPULAR, 15);
        var popular = StallLook.Slip("Popular", favourite, Theme.Aegean);
        popular.AddComponent(TallDialog.Letters(favourite, 17));
        // Each pack gets this slip, but it is active only on CoinsPack3, the one that also has the
        // lemon button.
        popular.Placed(At.Top, 0, -170, 140, 26).Active = isPopular;
        var ware = StallLook.Ware(pack.ProductId, pack.Picture, amount, buy, slip, popular);
        ware.AddComponent(new StoreDialogPurchaseButton
        {
            ProductId = pack.ProductId, BuyButton = buy, CoinsText = amount, DiscountText = discount, DiscountRoot = slip,
        });
        return ware;
    });

    internal static ScreenObject Footer(params GlazedButton[] buttons) => new("Footer")
    {
        Components = [new RowLayout { Spacing = 16, Alignment = At.Center }, new ReadingOrder()],
        Children =
        [
            .. buttons.Select(static button => new ScreenObject("Button")
            {
                Components = [button, new LayoutElement { PreferredWidth = 240, PreferredHeight = 44 }],
                Children = [FingerRoom.InTheOpen(44)],
            }),
        ],
    };

    /// <summary>It lies on the awning.</summary>
    internal static ScreenObject CloseButton(FadingDialog dialog)
    {
        // Only the first child, the button itself, is moved to the corner. The cast needs that
        // child to be a ScreenObject, so a change to what Notice.Close builds can break it here.
        var corner = Notice.Close(dialog);
        ((ScreenObject)corner.Children.First()).Placed(At.TopRight, -20, 4, 44, 44);
        return corner;
    }
}
