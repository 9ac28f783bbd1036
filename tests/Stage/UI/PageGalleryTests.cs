/*
 * Lays out pagers, tab sets and pickers in one grid, turns three of them on by a page and saves
 * one picture. The helpers build the cells and wire buttons, labels and marks to the component
 * that drives them, so one object is often both a child on screen and a reference inside that
 * component. The test keeps hold of what it must drive itself and does so only after the stage is
 * made. Besides the picture, it asserts that the stage has no errors.
 */
using Engine;
using Externals;

namespace Tests.Stage;

/// <summary>Ways to turn pages, and to choose one of several things, each caught in the middle of it.</summary>
public sealed class PageGalleryTests
{
    /// <summary>
    /// The order matters: several cells take the first three or four, and MarkedTabs pairs them by
    /// index with its names.
    /// </summary>
    private static readonly Thing[] Wares = [Things.Boat, Things.Amphora, Things.Lemon, Things.Chest, Things.Compass, Things.Star, Things.Gift];

    [Fact]
    public void Ways_to_turn_a_page_and_to_choose()
    {
        var (sliding, row) = (new UIPagination(), Row(out var rowView));
        // Two separate pairs, because each pager needs arrows of its own to place and to listen
        // to.
        Button[] fading = Arrows(), parts = Arrows();
        // The template is the method Item itself, so every entry is built from fresh objects.
        var chosen = new SelectItemFromGroup { Template = new(Item) };
        var choice = new ScreenObject(nameof(SelectItemFromGroup))
        {
            Place = (At.Center, 0, 10, 380, 90), Components = [new RowLayout { Spacing = 12, Alignment = At.Center }, chosen],
        };
        // The picker gets what it needs by injection, before the stage starts it; its entries
        // follow later through Set.
        new Container(home: choice).InjectTree(choice);
        using var stage = BareScreen.With(Cells.Large(
            Sliding(sliding), Fading(fading), Parts(parts), TwoTabs(), MarkedTabs(), Lamps(), choice, row, Touring()));
        // Four entries, with the third, the lemon, chosen from the start. At 82 wide with gaps of
        // 12 they take 364 of the 380 available.
        chosen.Set(Wares.Take(4).Select(static (ware, i) => new SelectItemFromGroup.ItemData(ware.ToPicture(), null, IsSelectedOnStart: i == 2)));
        // Index 3 is the chest, the fourth ware. The layout is rebuilt first, so that the jump
        // reckons with true positions.
        rowView.HorizontalScrollTo(rowView.Content.SceneObject.Children.ElementAt(3).Transform, offset: 40, rebuildLayout: true);
        // Lets everything come to rest on its first page, so the turns below begin from a settled
        // state.
        stage.Settle();
        sliding.SwitchToNext();
        // Index 1 is the right arrow. Clicking it tests the wiring of the buttons too, while the
        // sliding pager above is called directly.
        fading[1].Click();
        parts[1].Click();
        stage.Settle();
        stage.Save("gallery/widgets/choices");
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// Left first, then right: Turner and the test both rely on this order.
    /// </summary>
    private static Button[] Arrows() => [new GlazedButton { Sign = Signs.Left }, new GlazedButton { Sign = Signs.Right }];

    private static ScreenObject Place(string name, params SceneObject[] parts) => new(name) { Place = (At.Center, 0, 14, 380, 180), Children = parts };

    private static ScreenObject Ware(Thing thing, float size = 100) =>
        new("Ware") { Place = (At.Center, 0, 0, size, size), Components = [Cells.Drawn(thing)] };

    /// <summary>
    /// Sits at the bottom with a height of 40. The pagers leave 44 free there, so their pages get
    /// 180 - 44 = 136 of the height.
    /// </summary>
    private static ScreenObject Turner(Button[] arrows, Component between)
    {
        var turner = PagesLook.Turner(arrows[0], between, arrows[1]);
        turner.Rect.Place(At.Bottom, 0, 0, 300, 40);
        return turner;
    }

    private static ScreenObject Sliding(UIPagination pages)
    {
        // Placed on the dots' object and also given to UIPageIndicators, which links it to the
        // pager.
        var dots = new PageDots();
        return Place(
            nameof(UIPagination),
            new ScreenObject("Pages")
            {
                Fill = new(0, 0, 0, 44),
                Components = [new Mask(), new Well(), pages, new UITouchPageSwitch()],
                Children = [.. Wares.Take(3).Select(static ware => new ScreenObject("Page") { Components = [new UIPage()], Children = [Ware(ware)] })],
            },
            new ScreenObject("Dots")
            {
                Place = (At.Bottom, 0, 8, 120, 22), Components = [dots, new UIPageIndicators { Pagination = pages, PageIndicators = dots }],
            });
    }

    private static ScreenObject Fading(Button[] arrows)
    {
        ScreenObject[] pages = [.. Wares.Take(3).Select(static ware => Ware(ware))];
        // Select is lazy, so each GroupAlpha is added when the list for Pages is built below.
        // Reading layers a second time would add another to each page.
        var layers = pages.Select(static (page, i) => new DialogPageSwitcher.PageDefinition($"{i}", page.AddComponent<GroupAlpha>()));
        // The same label stands between the arrows and receives the page number from the buttons'
        // component.
        var number = Writing.Line("", Theme.Number, At.Center);
        return Place(
            nameof(DialogPageSwitcher),
            new ScreenObject("Pages")
            {
                Fill = new(0, 0, 0, 44), Children = pages,
                Components =
                [
                    new Well(),
                    new DialogPageSwitcher { Pages = [.. layers] },
                    new DialogPageSwitcherUIButtons { ButtonPrev = arrows[0], ButtonNext = arrows[1], PageNumbers = number },
                ],
            },
            Turner(arrows, number));
    }

    private static ScreenObject Parts(Button[] arrows)
    {
        // The pages lie side by side at 0, 380 and 760, each as wide as the view, so the content
        // must be 3 * 380 = 1140 wide. Another number of pages needs another width there.
        ScreenObject[] pages =
        [
            .. Wares.Take(3).Select(static (ware, i) => new ScreenObject("Page") { Box = (380 * i, 0, 380, 136), Children = [Ware(ware)] }),
        ];
        // Both are shared: position sits beside the scroll view and is read by PanelWithPages, and
        // text is shown between the arrows.
        var (position, text) = (new ScrollRectPosition(), Writing.Line("", Theme.Body, At.Center));
        return Place(
            nameof(PanelWithPages),
            new ScreenObject("View")
            {
                Fill = new(0, 0, 0, 44),
                Components =
                [
                    new Mask(), new Well(), new ScrollView { Horizontal = true, Vertical = false }, position,
                    new PanelWithPages
                    {
                        Pages = [.. pages.Select(static page => page.Rect)], ScrollRectPosition = position,
                        LeftButton = arrows[0], RightButton = arrows[1], PagesText = text,
                    },
                ],
                Children = [new ScreenObject("Content") { Box = (0, 0, 1140, 136), Children = pages }],
            },
            Turner(arrows, text));
    }

    /// <summary>
    /// Begins 50 below the top, 4 under a tab of height 46. Its x and width should match those of
    /// its tab.
    /// </summary>
    private static ScreenObject Mark(float x, float width = 150) =>
        new("Mark") { Place = (At.Top, x, -50, width, 6), Components = [new ProgressBar { FillAmount = 1 }] };

    private static ScreenObject Tab(string name, float x, Button button, float width = 150) =>
        new(name) { Place = (At.Top, x, 0, width, 46), Components = [button] };

    private static ScreenObject TwoTabs()
    {
        var (left, right) = (new GlazedButton { Text = "Boats" }, new GlazedButton { Text = "Fruit" });
        SceneObject leftMark = Mark(-85), rightMark = Mark(85), boats = Ware(Things.Boat, 90), fruit = Ware(Things.Lemon, 90);
        // Lowered by 36, a page of 90 begins 81 below the top edge, clear of the tabs and of the
        // marks, which end at 56.
        foreach (var page in (SceneObject[])[boats, fruit]) page.Rect.AnchoredPosition = new(0, -36);
        var tabs = Place(nameof(TabsUiTwoTabs), Tab("Left", -85, left), Tab("Right", 85, right), leftMark, rightMark, boats, fruit);
        tabs.AddComponent(new TabsUiTwoTabs
        {
            LeftPage = boats, RightPage = fruit, LeftSelected = leftMark, RightSelected = rightMark, OpenLeftButton = [left], OpenRightButton = [right],
        });
        return tabs;
    }

    private static ScreenObject MarkedTabs()
    {
        string[] names = ["Boats", "Jars", "Fruit"];
        // Each name takes the ware with the same index. Marks and tabs use the same step of 126
        // and width of 110, so three of them span 362 of 380, with gaps of 16.
        TabUiItem2[] tabs =
        [
            .. names.Select(static (name, i) => new TabUiItem2
            {
                Page = Ware(Wares[i], 90), Button = new GlazedButton { Text = name }, SelectedBtnIndicators = [Mark((i - 1) * 126, 110)],
            }),
        ];
        foreach (var tab in tabs) tab.Page.Rect.AnchoredPosition = new(0, -36);
        // All pages and marks are children at once, on top of each other; the component decides
        // which of them are active.
        var place = Place(
            nameof(TabsUiEnablesGameobjects),
            [
                .. tabs.Select(static (tab, i) => Tab("Tab", (i - 1) * 126, tab.Button!, 110)),
                .. tabs.SelectMany(static tab => tab.SelectedBtnIndicators.Append(tab.Page)),
            ]);
        var pages = place.AddComponent(new TabsUiEnablesGameobjects { Tabs = tabs });
        // Opens the middle tab, the jars, before the stage is made.
        pages.SelectTab(1);
        return place;
    }

    /// <summary>Of several lamps one is lit.</summary>
    private static ScreenObject Lamps()
    {
        // The lamps stand at -138, -46, 46 and 138. Their images start without a picture and get
        // it from the group: the star for the active one, here the second, and the coin for the
        // others.
        Button[] buttons = [.. Enumerable.Range(0, 4).Select(static _ => new Button())];
        return new ScreenObject(nameof(ButtonGroup))
        {
            Place = (At.Center, 0, 10, 380, 90),
            Components =
            [
                new ButtonGroup
                {
                    Buttons = buttons, DefaultActiveButton = buttons[1],
                    ActiveButtonSprite = Things.Star.ToPicture(), DeselectedButtonSprite = Things.Coin.ToPicture(),
                },
            ],
            Children =
            [
                .. buttons.Select(static (button, i) => new ScreenObject("Lamp")
                {
                    Place = (At.Center, (i * 92) - 138, 0, 76, 76), Components = [new Image(), button],
                }),
            ],
        };
    }

    /// <summary>
    /// Called once for each entry, so it must return new objects and share none. The frame comes
    /// first among the children and so lies beneath the icon, which is inset by 8 and leaves the
    /// highlighted edge in view.
    /// </summary>
    private static ScreenObject Item()
    {
        var (icon, button) = (new Image(), new Button());
        var frame = new ScreenObject("Frame") { Fill = new(0), Components = [new Panel { IsHighlighted = true }] };
        return new ScreenObject("Item")
        {
            Components =
            [
                new LayoutElement { PreferredWidth = 82, PreferredHeight = 82 }, button,
                new ItemInSelectableGroup { SelectedIndicator = frame, Icon = icon, Btn = button },
            ],
            Children = [frame, new ScreenObject("Icon") { Fill = new(8), Components = [icon] }],
        };
    }

    /// <summary>Jumped to the fourth of its things.</summary>
    private static ScreenObject Row(out ScrollView view) => Strip(nameof(ScrollRectExtensions), view = new() { Horizontal = true, Vertical = false });

    /// <summary>Shows off all that it holds.</summary>
    private static ScreenObject Touring() => Strip(
        nameof(ContainerScrollToAndBackLooped),
        new ScrollView { Horizontal = true, Vertical = false }, new ContainerScrollToAndBackLooped { ScrollTime = 0.4f });

    /// <summary>
    /// The extra parts follow the mask and the well on the same object, so a scroll view moves the
    /// content inside the clipped area.
    /// </summary>
    private static ScreenObject Strip(string name, params Component[] parts) => new(name)
    {
        Place = (At.Center, 0, 10, 380, 100),
        Components = [new Mask(), new Well(), .. parts],
        Children =
        [
            new ScreenObject("Content")
            {
                // Seven wares at 90 each make 630, against a strip of 380, so there are 250 left
                // to scroll. Anchored and pivoted at the left, the content shows its beginning
                // until something moves it.
                Rect = { AnchorMin = At.Left, AnchorMax = At.Left, Pivot = At.Left, SizeDelta = new(Wares.Length * 90, 100) },
                Children =
                [
                    .. Wares.Select(static (ware, i) => new ScreenObject("Ware")
                    {
                        Place = (At.Left, 10 + (i * 90), 0, 70, 70), Components = [Cells.Drawn(ware)],
                    }),
                ],
            },
        ],
    };
}
