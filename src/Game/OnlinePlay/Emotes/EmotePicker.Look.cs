/*
 * Builds the object tree of the emote picker: a row of tabs, the cost at the left, and pages with
 * a row of moving emotes above a row of still ones. Build creates the controls and gives the same
 * instances to the CollectionView and to the EmotePicker component, whose other half fills and
 * switches them. The pages aren't built here but through the Page template, which the
 * CollectionView receives and which calls BuildPage; a page in turn gets Item for its tiles.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class EmotePicker
{
    /// <summary>
    /// Below the tabs a page needs 118 + 70 = 188, the start and height of the still row in
    /// BuildPage; change them together.
    /// </summary>
    public const float Width = 740, Height = TabsHeight + 188;

    private const float TallTabs = 1.3f;

    private const float TabsHeight = 58, MovingSize = 96, StillSize = 66;

    private static readonly Template<SetViewEmoteInGame> Page = new(BuildPage);

    public static ScreenObject Build()
    {
        var price = new Price { Thing = Things.Bolt, Style = Theme.Round(24), IsCentred = true };
        var cost = new ScreenObject("Cost") { Box = (12, TabsHeight + 22, 80, 40), Components = [price] };
        // Hidden until the picker finds fewer charges than the cost. It lies below the price in
        // the same column, which ends at 92, just before the moving emotes at 96.
        var tooFew = new ScreenObject("TooFewCharges")
        {
            Active = false, Box = (12, TabsHeight + 62, 80, 36),
            Components =
            [
                new Label
                {
                    Text = LocText.DICE_GAME_BUTTON_OUT_OF_CHARGES_TEXT,
                    Style = Theme.Strong(15, Theme.TerracottaDeep) with { LineHeight = 0.8f }, Alignment = At.Top, MaxLines = 2,
                },
            ],
        };
        var tabs = SetTabRow.Build(hasArrows: false).Across(0, 0, 0, TabsHeight - 6);
        // There, the whole picker is shown smaller, and its tabs are the smallest things to press.
        tabs.Rect.Pivot = At.Top;
        // The width is divided by the scale, so that the enlarged row is as wide as the picker
        // again: 740 / 1.3 is about 569. The height grows from 52 to 67.6, measured from the pivot
        // at the top.
        tabs.AddComponent(new TallPlace(At.Top, 0, 10) { Size = new(Width / TallTabs, TabsHeight - 6), Scale = TallTabs });
        var pages = new ScreenObject("Sets") { Fill = new(0, TabsHeight, 0, 0) };
        // The tab row is fetched from the object built above, so that object must carry a
        // SetTabRow.
        var view = new CollectionView
        {
            Fade = new FadeInOut { DisableByDefault = false }, SetViewTemplate = Page, TopSetBtnTemplate = TopSetBtn.Small,
            PageRoot = pages.Rect, TabRow = tabs.GetComponent<SetTabRow>()!, AddRecentMostUsedPseudoSet = true,
        };
        return new ScreenObject("Emotes")
        {
            Place = (At.Center, 0, 0, Width, Height),
            Components =
            [
                new GroupAlpha(), view.Fade, view, new ReadingOrder(),
                new EmotePicker { Sets = view, CostPanel = cost, CostText = price, NotEnoughCharges = tooFew },
            ],
            Children =
            [
                tabs, new ScreenObject("Well") { Box = (0, TabsHeight, Width, 108), Components = [new Well { Tone = Theme.Sea }] }, cost,
                tooFew, pages,
            ],
        };
    }

    /// <summary>
    /// Sizes are given twice, to the grid's cells and to the page that fills them, and must agree.
    /// Six moving emotes take 6 * 96 + 5 * 8 = 616 of 636, ten still ones 732 of 740.
    /// </summary>
    private static ScreenObject BuildPage()
    {
        ScreenObject moving = Row("Moving", (96, 0, Width - 104, 108), MovingSize, 8),
            still = Row("Still", (0, 118, Width, 70), StillSize, 8);
        var page = new SetViewEmoteInGame
        {
            Fade = new(), AnimatedEmoteContainer = moving.Rect, NotAnimatedEmoteContainer = still.Rect, AnimatedSize = MovingSize,
            StillSize = StillSize, Item = Item,
        };
        return new ScreenObject("Set")
        {
            Fill = new(0), Components = [new GroupAlpha(), page.Fade, page, new Painted { Live = true }, new SwipeToChangeSets()],
            Children = [moving, still],
        }.InReadingOrder();
    }

    private static ScreenObject Row(string name, (float, float, float, float) box, float size, float spacing) => new(name)
    {
        Box = box, Components = [new GridLayout { CellSize = new(size), Spacing = new(spacing, 0), Alignment = At.Center }],
    };

    private static ScreenObject Item()
    {
        var tile = ItemTiles.Lively(TileStyle.Bare);
        tile.AddComponent(new ButtonClickScaler());
        return tile;
    }
}
