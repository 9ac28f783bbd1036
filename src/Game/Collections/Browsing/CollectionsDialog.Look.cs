/*
 * Builds the object tree of the collections dialog, its emblem and the two ways in from the menu,
 * a tile and an advert page, which both carry an OpenCollectionsButton. Build joins the dialog
 * component, the side panel, the root of the views and the tab row, and lays them out for the wide
 * and the tall dialog. The AddTab overloads are used later, when the dialog starts, to fill the
 * tab row with one tab for each collection and one for the trophies.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;
using static Game.BrowsingLook;

namespace Game;

public sealed partial class CollectionsDialog
{
    /// <summary>Three dice, none like the other: the collections' own sign.</summary>
    public static readonly Thing Emblem = new(static pen =>
    {
        // The two smaller dice are drawn first and turned opposite ways; the larger one comes last
        // and so lies over them.
        pen.Small(15, 42, 0.5f, die => die.Turned(-14, face => Face(face, Theme.Leaf, SKColors.White, 32, 32)));
        pen.Small(49, 42, 0.5f, die => die.Turned(14, face => Face(face, Theme.Aegean, SKColors.White, 19, 19, 45, 45)));
        pen.Small(32, 30, 0.66f, face => Face(face, Theme.Bloom, Theme.Lemon, 19, 19, 45, 19, 32, 32, 19, 45, 45, 45));

        // The places are pairs of x and y, one pair for each pip: two numbers make a one, four a
        // two, and the ten of the front die a five.
        static void Face(ThingPen pen, SKColor body, SKColor pips, params float[] places) =>
            pen.Part("M18 4 H46 Q60 4 60 18 V46 Q60 60 46 60 H18 Q4 60 4 46 V18 Q4 4 18 4 Z", body).Dots(5.4f, pips, places);
    });

    /// <summary>
    /// Width of the chances button in the tall dialog. The tab row's right margin there counts on
    /// it: Margin + 62 + 112 + 8 = Margin + 182, while the button reaches to Margin + 56 + 112 =
    /// Margin + 168 from the right, which leaves 14 between them. Change the three places together.
    /// </summary>
    private const float TallChances = 112;

    /// <summary>The chosen item, which is also seen on its shelf, isn't shown there a second time.</summary>
    private static readonly Vector2 TallReference = new(760, 720);

    private readonly GlazedButton chancesButton = new() { Text = LocText.GIFTBOX_CHANCES_TITLE };
    /// <summary>
    /// Parent of the collection views, which CreateView adds one by one as their tabs are first
    /// shown.
    /// </summary>
    private readonly ScreenObject viewRoot = new("Views") { Fill = new(0) };
    private readonly ScreenObject tabRow = new("Tabs")
    {
        Components = [new RowLayout { Spacing = 6, Alignment = At.Left }],
    };
    /// <summary>
    /// Filled in by Build, since the panel is made there together with its own objects; OnStarted
    /// and CreateView rely on it.
    /// </summary>
    private CollectionsDialogSidePanel sidePanel = null!;

    /// <summary>
    /// Makes the dialog without any tabs or views: those need injected services, which the
    /// component has only once it is running.
    /// </summary>
    public static ScreenObject Build()
    {
        var (collections, all, side) = (new CollectionsDialog(), new GroupAlpha(), CollectionsDialogSidePanel.Build());
        var dialog = new DialogSimpleFade { RootCanvasGroup = all, FullscreenDialog = true };
        var (canvas, close) = (new ScreenCanvas(), new GlazedButton { Sign = Signs.Close });
        close.Clicked += dialog.UI_Quit;
        // The panel component is fetched from its finished tree, so that the dialog and the tree
        // share the same instance.
        collections.sidePanel = side.GetComponent<CollectionsDialogSidePanel>()!;
        return new ScreenObject("CollectionsMainMenuDialog")
        {
            Components =
            [
                canvas, all, dialog, collections, TallDialog.Reference(canvas, TallReference),
                new SetIapPurchaseSuccessAnimation(),
                new SetIndividualItemPurchaseSuccessAnimation(), new ReadingOrder(),
            ],
            Children =
            [
                new ScreenObject("Wall") { Fill = new(0), Components = [new PlasterWall()] },
                new ScreenObject("Banner") { Components = [new CollectionBanner()] }.Across(0, 0, 0, BannerHeight),
                collections.viewRoot,
                side.NotInTallDialog(),
                collections.tabRow.Across(Margin, 12, Margin + SidePanelWidth + Gap, 58)
                    .InTallDialog(static place => place.Across(Margin, 12, Margin + 62 + TallChances + 8, 58)),
                new ScreenObject("Chances")
                {
                    Place = (At.TopRight, -Margin - 62, -16, SidePanelWidth - 62, 46), Components = [collections.chancesButton],
                }.InTallDialog(static place => place.Place(At.TopRight, -Margin - 56, -16, TallChances, 50)),
                new ScreenObject("CloseCollections") { Place = (At.TopRight, -Margin, -15, 48, 48), Components = [close] },
            ],
        };
    }

    /// <summary>The tile in the menu's blue band.</summary>
    public static ScreenObject Tile() => BandTile.Build(
        OpenCollectionsButton.TileId, new TileButton { Text = LocText.COLLECTION, Thing = Emblem }, new OpenCollectionsButton());

    /// <summary>The page in the menu's advert panel.</summary>
    public static ScreenObject ShowDicePage() => AdvertCard.Page(
        "DicePage", Emblem, Theme.Sea, LocText.OFFER_TRY_OUT_DICE, LocText.DICE_GAME_PANEL_SEE_ALL_TEXT,
        static _ => new OpenCollectionsButton());

    /// <summary>
    /// Config must not be null here; OnStarted filters out managers without one. The icon is the
    /// item that the config names, looked up in the collection's own list.
    /// </summary>
    private TopCollectionSelectBtn AddTab(ICollectableManager manager) => AddTab(
        manager.CollectionId, manager.Config!.Translated_CollectionName,
        new ItemGraphic { Item = container.Resolve<ICollectableList>(manager.CollectionId).GetItemById(manager.Config.ShownByItemId) });

    /// <summary>
    /// The trophies have no manager to ask, so name and picture are given here. CreateView
    /// recognises their tab by this same id.
    /// </summary>
    private TopCollectionSelectBtn AddTrophyTab() =>
        AddTab(TrophyCollectionId, LocText.TROPHIES_LABEL, new ThingGraphic { Thing = Things.Amphora });

    /// <summary>
    /// Both other overloads end here. The tab is only put into the row; the caller adds it to the
    /// list of tabs, whose index becomes its number.
    /// </summary>
    private TopCollectionSelectBtn AddTab(string collectionId, string name, Graphic icon)
    {
        var tab = TopCollectionSelectBtn.Build(collectionId, name, icon);
        // Reading decides on which side the new tab goes, so its place in the row needn't equal
        // its index in the list.
        Reading.Append(tabRow.Transform, tab.Transform);
        return tab.GetComponent<TopCollectionSelectBtn>()!;
    }
}
