/*
 * Builds the object tree of the menu scene anew on each call of Build. The builder methods for the
 * zones return an object placed for the ordinary layout and hang a second placement on it with
 * InTallMenu, so a change of position usually has to be made twice. Build first makes the pieces
 * that several others need, then hands the same instances to the tree and to the components that
 * steer it. MainMenuUI, the aspect ratio handler and the opening animation therefore act on the
 * very objects that are on screen, not on copies.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The scene "MainMenu": a wall of the terrace in three rows. What stands in each zone is listed in the file beside.</summary>
public static partial class MainMenuLook
{
    public const string SceneName = "MainMenu";

    /// <summary>
    /// Top bar, middle and tile row share this width in the ordinary layout, so offsets inside them
    /// can be reckoned against 1280.
    /// </summary>
    private const float Width = 1280, Margin = Theme.ScreenMargin;

    public static IEnumerable<SceneObject> Build()
    {
        // One wash serves twice: the room panel receives it as an argument, and the terrace
        // carries it as a component. It takes no pointer because it lies on the same object as the
        // whole menu.
        var light = new Wash { TakesPointer = false };
        var camera = new SceneObject("Camera") { Components = [new MainMenuCameraGyroscope()] };
        var rooms = RoomPanel.Build(light, camera.Transform, out var roomName);
        // The canvas made here is mounted on the terrace further down. When MainMenuUI switches it
        // off, it is the terrace's canvas that goes. The rooms object must carry a RoomPanel,
        // since the result of the lookup is used without a check.
        var menu = new MainMenuUI { BetRoomsPanel = rooms.GetComponent<RoomPanel>()!, MainMenuCanvas = new ScreenCanvas() };
        var cards = LeftColumn();
        // This can only follow the menu: Tiles takes its buttons and locks from it, and Middle
        // takes the finished rooms and cards in.
        var (topBar, middle, tiles) = (TopBar(), Middle(rooms, cards), Tiles(menu));
        // Anchored to both bottom corners with no extra width, the band is as wide as its parent,
        // and SizeDelta sets only its height. Its tagged child has no size and marks a point 200
        // below the band, outside the screen.
        var band = new ScreenObject("Band")
        {
            Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom, SizeDelta = new(0, MenuMeasures.Band) },
            Components = [new Dado()],
            Children =
            [
                tiles,
                new ScreenObject("UnderScreen")
                {
                    Place = (At.Bottom, 0, -200, 0, 0),
                    Components = [new TransformTagMono { Tag = TransformTag.MAIN_MENU_FROM_UNDER_SCREEN }],
                },
            ],
        }.InTallMenu(static (band, tall) => band.SizeDelta = new(0, tall.Band));
        // Shared by the start sequence and the terrace: the sequence holds the reference, while
        // the component sits on the terrace and so covers the controls under it. The middle has a
        // GroupAlpha of its own for the opening animation.
        var controls = new GroupAlpha();
        // Later children are drawn over earlier ones, so band and top bar lie over the middle, and
        // the profile prompt over all three. The handler looks for an AdvertPanel among the cards
        // and uses it unchecked, so one of the cards has to contain one.
        return
        [
            new SceneObject("Installers") { Components = [new CommonSceneInstaller(), new MainMenuInstaller()] },
            camera,
            new SceneObject("Menu") { Components = [menu, new StartSequence { MenuControls = controls }] },
            new ScreenObject("Terrace")
            {
                Components =
                [
                    menu.MainMenuCanvas, new PlasterWall(), light, controls, new ReadingOrder(),
                    new MainMenuAspectRatioHandler
                    {
                        Rows = [topBar.Rect, middle.Rect, tiles.Rect], ScrollView = middle.Rect, Tiles = tiles.GetComponent<RowLayout>()!,
                        Cards = cards.GetComponent<ColumnLayout>()!, Adverts = cards.GetComponentInChildren<AdvertPanel>()!.SceneObject,
                    },
                    new InitialMainMenuAnim
                    {
                        TopBarRect = topBar.Rect, BottomBarRect = band.Rect, RoomNameRect = roomName.Rect,
                        ContentRect = middle.Rect, ContentCanvasGroup = middle.GetComponent<GroupAlpha>()!,
                    },
                ],
                Children = [middle, band, topBar, ProfileClickPromptView.Build(), WatchAdEarnCoinsProcessor.Build()],
            },
            new SceneObject("Sounds") { Components = Sounds() },
            .. AboveAll(),
        ];
    }

    /// <summary>
    /// Offsets count from the right edge, hence the minus signs. Ordinarily the gift stands 68
    /// further in than the 50 wide corner button, which leaves 18 between them. The offer row is
    /// inset by 280 on the left and 548 on the right, so 452 of the 1280 remain for it. If the
    /// gift, the corner or a counter moves, check these insets too, in both layouts.
    /// </summary>
    private static ScreenObject TopBar() => new ScreenObject("TopBar")
    {
        Place = (At.Top, 0, 0, Width, MenuMeasures.TopBar),
        Children =
        [
            UserInfoUI.Build(),
            new ScreenObject("OfferRow")
            {
                Fill = new(280, 8, 548, 6), Components = [new RowLayout { Spacing = 6, Alignment = At.Right }, new MiniOfferOrderer()],
                Children = OfferRow(),
            }.InTallMenu(static (row, tall) =>
            {
                // A broad tall menu keeps everything in one line. A narrow one has no room for
                // that: the offers drop to 80 below the top, beside the charge counter at 88, and
                // the right inset keeps that counter's width and 8 more free.
                if (tall.IsBroad) row.Stretch(262, 8, 466, 6);
                else row.Stretch(TallMenu.Margin, 80, TallMenu.Margin + CounterLook.ChargesWidth + 8, 0);
            }),
            Counter(CoinCounter(), -350).InTallMenu(static (counter, tall) =>
                counter.AnchoredPosition = new(-TallMenu.Margin - (tall.IsBroad ? 262 : 58), -17)),
            Counter(ChargeCounter(), -184).InTallMenu(static (counter, tall) =>
                counter.AnchoredPosition = tall.IsBroad ? new(-TallMenu.Margin - 112, -17) : new(-TallMenu.Margin, -88)),
            new ScreenObject("Gift") { Place = (At.TopRight, -Margin - 68, -18, 50, 50), Children = WaitingGift() }
                .InTallMenu(static (gift, tall) => gift.AnchoredPosition = new(-TallMenu.Margin - (tall.IsBroad ? 56 : 254), -16)),
            new ScreenObject("Corner") { Place = (At.TopRight, -Margin, -18, 50, 50), Children = Corner() }
                .InTallMenu(static (corner, _) => corner.AnchoredPosition = new(-TallMenu.Margin, -16)),
        ],
    }.InTallMenu(static (bar, tall) => bar.SizeDelta = new(tall.Size.X, tall.TopBar));

    /// <summary>
    /// Keeps the counter's own width and sets only position and height. It returns the same object,
    /// so that the caller can go on with InTallMenu.
    /// </summary>
    private static ScreenObject Counter(ScreenObject counter, float x)
    {
        counter.Rect.Place(At.TopRight, x, -20, counter.Rect.Width, CounterLook.Height);
        return counter;
    }

    /// <summary>
    /// Half the difference of the two bars moves the zone to the centre of the free space: with a
    /// band of 160 and a top bar of 80 it would sit 40 above the screen's centre. Inside, the
    /// screens take the full height less BelowArches and are raised by half of that, so the strips
    /// keep the bottom to themselves and exactly Arches is left for the rooms. In a tall menu the
    /// middle fills what the bars leave, and the arcade covers all of it.
    /// </summary>
    private static ScreenObject Middle(ScreenObject rooms, ScreenObject cards) => new ScreenObject("Middle")
    {
        Place = (At.Center, 0, (MenuMeasures.Band - MenuMeasures.TopBar) / 2, Width, MenuMeasures.Arches + MenuMeasures.BelowArches),
        Components = [new GroupAlpha(), new ShowQueueContainerSizeRectTransform()],
        // What stands in the place of the arches covers the cards of a tall menu.
        Children =
        [
            cards,
            new ScreenObject("Arcade")
            {
                Fill = new(Margin + MenuMeasures.LeftColumn + 14, 0, 10, 0),
                Children =
                [
                    Strip("BelowArchesLeft", -1, BelowArchesLeft()),
                    Strip("BelowArchesRight", 1, BelowArchesRight()),
                    new ScreenObject("Screens")
                    {
                        Rect =
                        {
                            AnchorMin = At.Bottom, AnchorMax = At.Top, AnchoredPosition = new(0, MenuMeasures.BelowArches / 2),
                            SizeDelta = new(Panorama.Width, -MenuMeasures.BelowArches),
                        },
                        Children = [rooms, .. InPlaceOfArches()],
                    }.InTallMenu(static (screens, tall) =>
                        screens.Stretch(TallMenu.BesidePage, 0, TallMenu.BesidePage, tall.Cards + TallMenu.Turner - 8)),
                ],
            }.InTallMenu(static (arcade, _) => arcade.Stretch()),
        ],
    }.InTallMenu(static (middle, tall) => middle.Stretch(0, tall.TopBar, 0, tall.Band));

    private static ScreenObject LeftColumn()
    {
        var cards = Cards();
        // The position in the list is cast to the enum, so the order of Cards() must follow the
        // order of TallMenuCard. Inserting a card at the front would give each later one its
        // neighbour's place in the tall menu.
        foreach (var (index, card) in cards.Index()) card.InTallMenu((TallMenuCard)index);
        // Anchored to the bottom left and top left corners, the column is as high as the middle
        // and only its width is fixed. In a tall menu it spreads over the whole middle, and the
        // cards take their places one by one.
        return new ScreenObject("LeftColumn")
        {
            Rect =
            {
                AnchorMin = At.BottomLeft, AnchorMax = At.TopLeft, Pivot = At.Left,
                AnchoredPosition = new(Margin, 2), SizeDelta = new(MenuMeasures.LeftColumn, 0),
            },
            Components = [new ColumnLayout { Spacing = 14, Alignment = At.Center }], Children = cards,
        }.InTallMenu(static (column, _) => column.Stretch());
    }

    /// <summary>
    /// The side is -1 or 1 and mirrors the offset from the centre. The outer edge ends 12 inside
    /// the panorama: with a panorama of 824 and a strip of 300 the centre lies at 250 and the edge
    /// at 400, where the panorama ends at 412. The sign also picks the card for the tall menu.
    /// </summary>
    private static ScreenObject Strip(string name, int side, SceneObject[] content) => new ScreenObject(name)
    {
        Place = (At.Bottom, side * (Panorama.Width - 24 - MenuMeasures.Strip.X) / 2, 16, MenuMeasures.Strip.X, MenuMeasures.Strip.Y),
        Components = [new RowLayout { Alignment = At.Center, ExpandWidth = true }], Children = content,
    }.InTallMenu(side < 0 ? TallMenuCard.LeftStrip : TallMenuCard.RightStrip);

    /// <summary>
    /// The row is a child of the band, so its 16 count from the band's lower edge, and in a tall
    /// menu it fills the band.
    /// </summary>
    private static ScreenObject Tiles(MainMenuUI menu) => new ScreenObject("Tiles")
    {
        Place = (At.Bottom, 0, 16, Width, MenuMeasures.Tile.Y),
        Components = [new RowLayout { Alignment = At.Center }], Children = BlueBand(menu).InTallBand(),
    }.InTallMenu(static (row, _) => row.Stretch());
}
