/*
 * Builds the longer store: five segments of wares in one row that scrolls sideways, above a footer
 * with buttons that jump to a segment. Build makes the buttons, the scroll view and the segments,
 * lays them out, and last hands the same objects to the SegmentedStoreDialog component, which
 * scrolls and jumps while the dialog is open. BundleWare makes the ware that holds coins and
 * charges together, which is sold through a StoreOfferPurchaseButton.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class SegmentedStoreDialog
{
    /// <summary>The server's offers.json must list the same.</summary>
    public static readonly PersonalizedStoreOffer Bundle = new(IAPProductIdList.PersonalizedTier5) { Coins = 50_000, Charges = 200 };

    public static ScreenObject Build()
    {
        var dialog = new DialogFadeTo();
        var scroll = new ScrollView { Horizontal = true, Vertical = false };
        GlazedButton code = new() { Text = LocText.STORE_GIFT_CODE }, toCoins = new() { Text = LocText.COINS_TEXT };
        var toCharges = new GlazedButton { Text = LocText.CHARGES_TEXT };
        // Kept in a variable because it is used twice: as a ware among the offers, and as the
        // TimedOffer that the component may switch off.
        var bundle = BundleWare();
        (StoreSegment Kind, ScreenObject Wares)[] segments =
        [
            (StoreSegment.Default, Segment("Offers", [.. StarterPackManager.StarterPackItems.Select(StarterPackLook.Ware), bundle])),
            (StoreSegment.Coins, Segment("Coins", [.. StoreDialog.CoinPacks()])),
            (StoreSegment.Charges, Segment("Charges", [.. ChargeWares.All("", hasFavourite: false)])),
            (StoreSegment.Giftbox, Segment("Giftboxes", GiftboxPurchasePanel.Wares())),
            (StoreSegment.FreeBonuses, Segment("Free", [FreeRewardStoreItem.Build(), WatchAdForRewardStoreItem.Build()])),
        ];
        // The mask cuts off wares that are scrolled out of sight. The counter reaches 20 past its
        // room on both sides, and the row's padding of 20 brings the first and last wares back in
        // line.
        var counter = new ScreenObject("Counter")
        {
            Fill = new(-20, 0), Components = [new Mask(), new Painted { Live = true }, scroll, new SideFades(), new ReadingOrder()],
            Children =
            [
                new ScreenObject("Segments")
                {
                    // The size starts at 0 because the anchors stretch the row to the counter's
                    // full height and the SizeFitter takes its width from the wares.
                    Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.TopLeft, Pivot = At.Left, SizeDelta = new(0, 0) },
                    Components =
                    [
                        new RowLayout { Padding = new(20, 0, 20, 12), Spacing = 44, Alignment = At.Left },
                        new SizeFitter { Width = FitMode.Preferred },
                    ],
                    Children = [.. segments.Select(static segment => segment.Wares)],
                },
            ],
        };
        var panel = Notice.Panel(
            "SegmentedStoreDialog",
            StoreDialog.Width,
            StallLook.Awning(LocText.STORE_BUTTON),
            Notice.Room("Wares", StallLook.WareHeight + 16, counter),
            StoreDialog.Footer(toCoins, toCharges, code),
            StoreDialog.CloseButton(dialog));
        panel.AddComponent(TallDialog.Width(StoreDialog.TallWidth, StoreDialog.Width));
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        // Runs after the segments are complete. ToDictionary throws if a kind is listed twice, so
        // each StoreSegment may have one row only. The rects are stored and not their positions,
        // since ScrollTo has to read where the layout has put them by then.
        panel.AddComponent(new SegmentedStoreDialog
        {
            Scroll = scroll,
            Segments = segments.ToDictionary(static segment => segment.Kind, static segment => segment.Wares.Rect),
            JumpButtons = [(toCoins, StoreSegment.Coins), (toCharges, StoreSegment.Charges)],
            TimedOffer = bundle,
            PromoCodeButton = code,
        });
        return DialogScreen.Around(dialog, panel);
    }

    /// <param name="wares">Each a <see cref="StallLook.Ware"/>, or as large.</param>
    private static ScreenObject Segment(string name, SceneObject[] wares) =>
        new(name) { Components = [new RowLayout { Spacing = 12, Alignment = At.Left }], Children = wares };

    private static ScreenObject BundleWare()
    {
        var buy = new GlazedButton { Kind = ButtonKind.Sea };
        // Both labels are also given to the purchase button below, which is what ties them to the
        // offer.
        Label coins = Writing.Line("", Theme.Round(26), At.Center), charges = StallLook.SlipWords();
        var picture = new Thing(static pen => pen.Put(Wares.Cup, 27, 36, 54).Disc(51, 44, 13, Theme.Plaster).Put(Things.Bolt, 51, 44, 21));
        // It stays under the bolt: the ware is turned round in languages read from the right, its picture is not.
        var (corner, inwards) = Reading.IsFromRight ? (At.TopLeft, 4) : (At.TopRight, -4);
        // The sign goes with the corner: 4 inwards is -4 from the right edge but +4 from the left.
        // Changing the corner alone would push the slip out over the edge.
        var slip = StallLook.Slip("Charges", charges, Theme.SeaDeep).Placed(corner, inwards, -164, 64, 30);
        var ware = StallLook.Ware("Bundle", picture, coins, buy, slip);
        // The button takes the whole offer, 50,000 coins and 200 charges, and not just a product
        // id as the other wares do.
        ware.AddComponent(new StoreOfferPurchaseButton { Offer = Bundle, BuyButton = buy, CoinsText = coins, ChargesText = charges });
        return ware;
    }
}
