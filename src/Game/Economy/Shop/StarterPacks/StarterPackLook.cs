/*
 * Builds three views of one starter pack: a dialog of its own, a strip for the coin store and a
 * ware for the longer store. Each makes a buy button and a coins label and hands them, with the
 * product id, to a StoreDialogPurchaseButton. The strip and the ware also carry a component that
 * ties them to their pack, by which they are shown or hidden. The dialog and the strip share the
 * row of features, which is cut twice: by the pack's level when it is built, and by the player's
 * level when each feature is created.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;
using Pack = Game.StarterPackManager.ItemInfo;

namespace Game;

/// <summary>A starter pack as a dialog, as a strip of the coin store, and as a ware of the longer stall.</summary>
public static class StarterPackLook
{
    public static ScreenObject Dialog(Pack pack)
    {
        var dialog = new DialogFadeTo();
        var buy = new GlazedButton { Kind = ButtonKind.Lemon };
        var coins = StallLook.SlipWords(size: 22);
        var view = Notice.View(StallLook.Seaside(canvas => PaintHero(canvas, pack), hasLedge: true), 190);
        // Hung on the finished view without keeping its world place, so that the offsets just
        // given count from the bottom of the view.
        StallLook.Slip("Coins", coins, Theme.Ink).Placed(At.Bottom, -142, 10, 132, 36).Transform.SetParent(view.Transform, keepWorldPlace: false);
        // The panel is named by the last part of the dialog's path, "StarterPackDialog" for the
        // level 12 pack, and that name is passed on below as the origin of a purchase.
        var panel = Notice.Panel(
            Path.GetFileName(pack.DialogName),
            640,
            StallLook.Awning(LocText.STORE_STARTER_PACK, Theme.Bloom),
            view,
            Notice.Row(Notice.Title(Headline(pack))),
            Notice.Room("Features", 92, Features(pack).Placed(At.Center, 0, 0, 568, 92)),
            Notice.Buttons(buy),
            StoreDialog.CloseButton(dialog));
        buy.SceneObject.Name = "Buy-" + pack.ProductId;
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        panel.AddComponent(Seller(pack, buy, coins, isAmountNamed: false, panel.Name));
        return DialogScreen.Around(dialog, panel);
    }

    /// <summary>Switched off.</summary>
    public static ScreenObject Strip(Pack pack)
    {
        var buy = new GlazedButton { Kind = ButtonKind.Sea };
        var coins = Writing.Line("", Theme.Strong(19, Theme.InkSoft));
        var features = Features(pack).Placed(At.Right, -196, 0, 430, 92);
        var kind = Writing.Line(LocText.STORE_STARTER_PACK, Theme.Strong(16, Theme.BloomDeep));
        // Kept in an array because the Reshaped handler below changes the width of the three lines
        // together.
        ScreenObject[] lines =
        [
            Line(kind, 34),
            Line(Writing.Line(Headline(pack), Theme.Round(28)), 2),
            Line(coins, -32),
        ];
        // Starts inactive. StoreDialog finds the StarterPackItem on this very object and switches
        // the object on when its level is the one to show, so that component must not move to a
        // child.
        var strip = new ScreenObject($"StarterPack{pack.Level}")
        {
            Active = false,
            Components =
            [
                new Well { Tone = Theme.Bloom }, new LayoutElement { PreferredHeight = 124 }, new ReadingOrder(),
                TallDialog.Letters(kind, 17.5f), new StarterPackItem(pack), Seller(pack, buy, coins, isAmountNamed: true),
            ],
            Children =
            [
                new ScreenObject("Seal") { Place = (At.Left, 18, 0, 96, 96), Components = [new LevelSeal { Level = pack.Level }] },
                .. lines, features,
                new ScreenObject("Buy-" + pack.ProductId) { Place = (At.Right, -24, 2, 152, 58), Components = [buy] },
            ],
        };

        // In the narrow store of a tall window there is room for the words only.
        strip.Rect.Reshaped += () =>
        {
            // Exactly 900 still counts as narrow: the features go and each line shrinks from 306
            // to 212. The handler changes children only, so the strip's own size, which it reacts
            // to, is left alone.
            features.Active = strip.Rect.Width > 900;
            foreach (var line in lines) line.Rect.Width = features.Active ? 306 : 212;
        };
        return strip;

        static ScreenObject Line(Label label, float y) => new("Line") { Place = (At.Left, 130, y, 306, 38), Components = [label] };
    }

    public static ScreenObject Ware(Pack pack)
    {
        var buy = new GlazedButton { Kind = ButtonKind.Sea };
        var coins = Writing.Line("", Theme.Round(26), At.Center);
        var slip = StallLook.Slip("Level", StallLook.SlipWords(Headline(pack), 15), Theme.Bloom).Placed(At.Top, 0, -170, 164, 26);
        var seal = new ScreenObject("Seal") { Place = (At.TopRight, 2, -14, 60, 60), Components = [new LevelSeal { Level = pack.Level }] };
        var ware = StallLook.Ware(pack.ProductId, Wares.Bowl, coins, buy, slip, seal);
        // Sits on the ware itself since it switches its own object on and off, at start and after
        // a successful purchase, by whether a pack of this level is still valid.
        ware.AddComponent(new StarterPackPanel { Level = pack.Level });
        ware.AddComponent(new StoreDialogPurchaseButton { ProductId = pack.ProductId, BuyButton = buy, CoinsText = coins });
        return ware;
    }

    private static string Headline(Pack pack) => Translator.T(LocKey.STARTER_PACK_INSTANT_LEVEL_X, pack.Level);

    /// <summary>
    /// Only the dialog passes an origin. The strip leaves it null, and StoreDialog hands its own
    /// origin to SetUp for everything inside it.
    /// </summary>
    private static StoreDialogPurchaseButton Seller(Pack pack, Button buy, Label coins, bool isAmountNamed, string? origin = null) =>
        new() { ProductId = pack.ProductId, BuyButton = buy, CoinsText = coins, AddChipsText = isAmountNamed, Origin = origin };

    /// <summary>What opens on the way to its level.</summary>
    private static ScreenObject Features(Pack pack)
    {
        (int Level, Thing Thing, string Name)[] features =
        [
            (MainMenuUI.LeaderboardsLevel, BandTile.Podium, LocText.LEADERBOARDS_BUTTON),
            (MainMenuUI.QuestsLevel, Things.Compass, LocText.CHALLENGES_BUTTON),
            (MainMenuUI.TournamentsLevel, Things.Amphora, LocText.TOURNAMENT_BUTTON),
        ];
        // A feature is listed when the pack reaches its level, equality included: a pack of level
        // 12 shows a feature that opens at 12 but not one that opens at 13. HideFromLevel then
        // takes away what the player already has, so the row may end up empty.
        return new ScreenObject("Opens")
        {
            Components = [new RowLayout { Spacing = 6, Alignment = At.Center }, new ReadingOrder()],
            Children =
            [
                .. features.Where(feature => feature.Level <= pack.Level).Select(static feature => new ScreenObject("Feature")
                {
                    Components = [new LayoutElement { PreferredWidth = 136, PreferredHeight = 92 }, new HideFromLevel(feature.Level)],
                    Children =
                    [
                        new ScreenObject("Thing")
                        {
                            Place = (At.Top, 0, 0, 60, 60), Components = [new ThingGraphic { Thing = feature.Thing }],
                        },
                        new ScreenObject("Name")
                        {
                            Fill = new(0, 64, 0, 0), Components = [Writing.Line(feature.Name, Theme.Caption, At.Center)],
                        },
                    ],
                }),
            ],
        };
    }

    private static void PaintHero(SKCanvas canvas, Pack pack)
    {
        // The bowl stands 150 left of the middle and a second picture 150 right of it: the emblem
        // for the product of the level 20 pack, the stacks for any other product. The seal between
        // them shows the level.
        Wares.Bowl.Paint(canvas, -150, 26, 130);
        (pack.ProductId == IAPProductIdList.StarterPackLevelBoost2 ? CollectionsDialog.Emblem : Wares.Stacks).Paint(canvas, 150, 26, 130);
        LevelSeal.Paint(canvas, 0, 0, 78, pack.Level);
    }

    /// <summary>For what opens at a level: a player who has reached it needs no pack for that.</summary>
    private sealed class HideFromLevel(int level) : Component
    {
        [Inject] private readonly UserRepStorage user = null!;

        protected override void OnCreated()
        {
            // Checked once, on creation, so a level gained while the view is open doesn't hide the
            // feature. Without user data the comparison with null is false and the feature stays
            // visible.
            if (user.UserRepData?.Level >= level) SceneObject.Active = false;
        }
    }
}
