/*
 * Builds a sheet of widgets that work through other components: tabs that switch pages, a
 * scrolling row with its two buttons, a tinted card beside a plain one, and a change between two
 * pictures. The parts are made first and kept in locals, because the same instance has to be both
 * placed in the tree and handed to the component that steers it. What must wait until the scene
 * runs, the tint and the change of pictures, goes through Begin, which calls its action on start.
 */
using System.Numerics;
using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage.Gallery;

/// <summary>Pages under a strip of tabs, a row of pictures with its buttons, what a tint makes of widgets, and a change of pictures half-way.</summary>
public static class PageSheet
{
    /// <summary>
    /// Boards picks from these with i % 3, so a shorter array would be read past its end and a
    /// fourth skin would not appear.
    /// </summary>
    private static readonly BoardSkin[] Skins = [BoardSkins.Terrace, BoardSkins.Grove, BoardSkins.Lagoon];

    /// <summary>
    /// Makes a new tree at each call, so the left-to-right and right-to-left sheets do not share
    /// objects.
    /// </summary>
    public static SceneObject Build()
    {
        // The one strip goes to TabsUi and into the tree below it; a second instance would be
        // shown without switching anything.
        var tabs = new Tabs { Names = ["Friends", "Club", "World"] };
        // The numbers are first portraits: 2 to 4, 5 to 7, and 7 to 9, so there must be ten
        // portraits at least.
        ScreenObject[] pages = [Page("Friends", 2), Page("Club", 5), Page("World", 7)];
        var tinted = Card(900, 336);
        // Colours the card with all it contains, when the scene starts and not while the tree is
        // being built. The plain card above it has the same content, for comparison.
        tinted.AddComponent(new Begin(() => ColorUtils.ColorAllImagesAndParticlesInside(tinted, Theme.InkSoft.Tint(0.55f))));
        return new ScreenObject("Pages")
        {
            Fill = new(0),
            Components = [new PlasterWall { IsShaded = false }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Panel")
                {
                    // The pages go to TabsUi and are children too. They all have the same box, so
                    // they lie on top of one another unless just one is shown.
                    Box = (32, 32, 780, 270),
                    Components = [new Panel(), new TabsUi { Strip = tabs, Tabs = pages.Select(page => new TabUiItem { Page = page }) }],
                    Children = [new ScreenObject("Strip") { Box = (24, 20, 732, 48), Components = [tabs] }, .. pages],
                },
                Boards(),
                Card(900, 32),
                tinted,
                Change(),
            ],
        };
    }

    /// <summary>
    /// Each row bears the page's name as its player's, which tells in the picture which page is
    /// open.
    /// </summary>
    private static ScreenObject Page(string name, int first) => new(name)
    {
        Box = (24, 84, 732, 170),
        Children =
        [
            .. Enumerable.Range(0, 3).Select(i => new ScreenObject("Row")
            {
                Box = (0, i * Theme.RowHeight, 732, Theme.RowHeight),
                Components = [new RankingRow { Place = i + 1, Portrait = Portraits.All[first + i], PlayerName = name, Note = "Level 9", Score = "1,200" }],
            }),
        ],
    };

    /// <summary>The row stands at its left end: there is more to the right, which is backward.</summary>
    private static ScreenObject Boards()
    {
        // These four are made ahead since the scroll helper refers to them while they sit on the
        // objects "Less" and "More".
        var (left, right) = (new GlazedButton { Sign = Signs.Left }, new GlazedButton { Sign = Signs.Right });
        var (more, less) = (new FadeAndMoveInOut(), new FadeAndMoveInOut());
        // Anchored and pivoted at the left, the row grows to the right as the fitter takes on its
        // preferred width: 6 * 250 + 5 * 16 = 1580.
        var content = new ScreenObject("Content")
        {
            Rect = { AnchorMin = At.Left, AnchorMax = At.Left, Pivot = At.Left },
            Components = [new RowLayout { Spacing = 16 }, new SizeFitter { Width = FitMode.Preferred, Height = FitMode.Preferred }],
            Children =
            [
                .. Enumerable.Range(0, 6).Select(i => new ScreenObject("Board")
                {
                    Components = [new TableGraphic { Skin = Skins[i % 3] }, new LayoutElement { PreferredWidth = 250, PreferredHeight = 150 }],
                }),
            ],
        };
        // One press scrolls by 266, a board of 250 and its gap of 16. Change the board's width or
        // the spacing, and this has to change too.
        return new ScreenObject("Boards")
        {
            Box = (32, 336, 780, 210),
            Components = [new Panel()],
            Children =
            [
                new ScreenObject("View")
                {
                    // The view is 780 - 2 * 84 = 612 wide, less than the row's 1580, so there is
                    // something to scroll. Each button ends at 16 + 52 = 68, which leaves 16
                    // before the view.
                    Fill = new(84, 24, 84, 24),
                    Components =
                    [
                        new Mask(), new Painted { Live = true }, new ScrollView { Content = content.Rect, Horizontal = true, Vertical = false },
                        new ScrollHelperButtons
                        {
                            ScrollForwardBtn = left, ScrollForwardIndicator = less, ScrollBackwardBtn = right, ScrollBackwardIndicator = more,
                            BtnClickBehaviour = ScrollHelperButtons.ScrollBtnClickBehaviour.ScrollConstantValue, ScrollConstantValueFactor = 266,
                        },
                    ],
                    Children = [content],
                },
                new ScreenObject("Less") { Place = (At.Left, 16, 0, 52, 52), Components = [new GroupAlpha(), less, left] },
                new ScreenObject("More") { Place = (At.Right, -16, 0, 52, 52), Components = [new GroupAlpha(), more, right] },
            ],
        };
    }

    /// <summary>
    /// Portrait and name hang from the top and the button stands on the bottom, so a taller card
    /// would gain its space between them.
    /// </summary>
    private static ScreenObject Card(float x, float y) => new("Card")
    {
        Box = (x, y, 340, 270),
        Components = [new Panel()],
        Children =
        [
            new ScreenObject("Portrait") { Place = (At.Top, 0, -24, 110, 110), Components = [new PlayerPicture { Portrait = Portraits.All[4] }] },
            new ScreenObject("Name") { Place = (At.Top, 0, -146, 300, 30), Components = [Writing.Line("Zoë Laurent", Theme.Name, At.Center)] },
            new ScreenObject("Play") { Place = (At.Bottom, 0, 24, 200, 56), Components = [new GlazedButton { Text = "Play", Kind = ButtonKind.Sea }] },
        ],
    };

    private static ScreenObject Change()
    {
        // Captured by the action below, so both pictures are composed when the scene starts and
        // not during Build.
        var change = new TextureTransition();
        return new ScreenObject("Change")
        {
            Box = (32, 580, 780, 110),
            Components = [new Image(), change, new Begin(() => change.Set(Plain(Theme.Sea), Plain(Theme.Lemon)))],
        };
    }

    /// <summary>
    /// The size repeats that of the box in Change; keep the two alike, or the picture has to be
    /// stretched.
    /// </summary>
    private static Picture Plain(SKColor color) => PictureComposer.Compose(new Vector2(780, 110), 1, canvas =>
    {
        // Made inside the callback, so the shape lives for as long as the drawing needs it and is
        // disposed of right after.
        using var shape = Shape.Round(new SKRect(0, 0, 780, 110), Theme.PanelRadius);
        canvas.Fill(shape, color);
    });

    /// <summary>
    /// Lets a tree that is written as one expression run code once its component has started.
    /// </summary>
    private sealed class Begin(Action action) : Component
    {
        protected override void OnStarted() => action();
    }
}
