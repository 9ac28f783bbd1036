/*
 * Builds the tree of a row and paints its level. Three entries share Build: Template for ordinary
 * rows, BuildFinal for a taller one with a slip, and BuildInfinite for one without a free card,
 * whose place holds the boost panel. FreeItem has to be given in the initializer, since Build
 * reads it to choose the cards. Set later changes the parts kept in fields here, and reaches the
 * island, number and route through ShowLevel.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class BattlePassLevelView
{
    public static readonly Template<BattlePassLevelView> Template =
        new(static () => new BattlePassLevelView { FreeItem = new() }.Build(Height, cell: 104));

    /// <summary>
    /// The island reaches 56 to either side of the row's middle. The cards, 262 wide about 208,
    /// begin at 77 and end at 339, so they clear it and the pair spans 678.
    /// </summary>
    private const float Height = 124, Island = 112;

    /// <summary>On both sides of the island, and from its middle to theirs: together they take the whole chart.</summary>
    private const float CardWidth = 262, CardX = 208;

    private static readonly Thing Reached = Disc(Theme.Bloom), Ahead = Disc(Theme.SeaDeep);

    private readonly GroupAlpha fade = new();
    private readonly ThingGraphic island = new() { HasShadow = false }, levelDisc = new() { HasShadow = false };
    private readonly Label levelText = Writing.Line("", Theme.Round(24, SKColors.White), At.Center);
    private readonly Painted sailed = new()
    {
        Draw = static (canvas, size) => SeaChart.PaintRoute(canvas, size, Theme.Bloom, 4), FillWay = FillWay.FromTop,
    };

    private readonly ScreenObject currentLevelObj = new("Boat") { Components = [new ThingGraphic { Thing = Things.Boat }] };
    /// <summary>
    /// Only BuildInfinite puts this button, the badge and the indicator into a tree, so Set touches
    /// them for the infinite level alone.
    /// </summary>
    private readonly GlazedButton boostButton = new() { Text = LocText.BOOST, Kind = ButtonKind.Sea };
    private readonly Badge remainingInfiniteLevels = new();
    private readonly ScreenObject boostActiveIndicator = new("Boosted") { Components = [new ThingGraphic { Thing = SeaChart.Boost }] };

    public static ScreenObject BuildFinal()
    {
        var row = new BattlePassLevelView { FreeItem = new() }.Build(184, cell: 112);
        Add(row, StallLook.Slip("Final", StallLook.SlipWords(LocText.FINAL_PRIZE), Theme.Bloom).Placed(At.Top, 0, -14, 200, 34));
        row.Active = false;
        return row;
    }

    public static ScreenObject BuildInfinite()
    {
        var view = new BattlePassLevelView();
        var row = view.Build(156, cell: 104);
        var words = new Label
        {
            Text = LocText.INFINITY_LV_SEASON_PASS_BOOST, Style = Theme.Heading, Alignment = At.Center, BestFit = true,
        };
        // Stands where the free card would. The button and the indicator share one place, and Set
        // shows one or the other by whether the boost is owned.
        Add(row, new ScreenObject("Endless")
        {
            Place = (At.Bottom, -CardX, 6, CardWidth, 124),
            Components = [new Panel()],
            Children =
            [
                new ScreenObject("Words") { Place = (At.Top, 0, -8, 226, 52), Components = [words] },
                new ScreenObject("BoostLevels") { Place = (At.Bottom, 0, 14, 190, 46), Components = [view.boostButton] },
                view.boostActiveIndicator.Placed(At.Bottom, 0, 14, 52, 52),
            ],
        });
        Add(row, new ScreenObject("Waiting") { Place = (At.Bottom, CardX - (CardWidth / 2) + 6, 98, 30, 30), Components = [view.remainingInfiniteLevels] });
        row.Active = false;
        return row;
    }

    private static Thing Disc(SKColor color) => Thing.Sunlit(pen => pen.Disc(32, 32, 31, SKColors.White).Disc(32, 32, 27, color));

    private static void PaintRouteAhead(SKCanvas canvas, SKSize size) =>
        SeaChart.PaintRoute(canvas, size, Theme.SeaDeep.Alpha(0.45f), 2.5f);

    private static void Add(ScreenObject row, ScreenObject part) => part.Transform.SetParent(row.Transform, keepWorldPlace: false);

    /// <summary>Everything stands on the row's lower part; what the row is taller than usual is open sea.</summary>
    private ScreenObject Build(float height, float cell)
    {
        const float middle = Height / 2;
        // For the usual height of 124, route is 124 - 62 + 28 = 90, and the painted strip is 60
        // long: from 28 above the row's top to 32 below it, where the island, a later child,
        // covers its end. A row of 184 makes it 120 long.
        float route = height - middle + 28;
        return new ScreenObject("Level")
        {
            Components = [this, fade, new LayoutElement { PreferredHeight = height }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Route")
                {
                    Place = (At.Top, 0, 28, 40, route - 30),
                    Components = [new Painted { Draw = PaintRouteAhead }],
                    Children = [new ScreenObject("Sailed") { Fill = new(0), Components = [sailed] }],
                },
                new ScreenObject("Island") { Place = (At.Bottom, 0, middle - (Island / 2), Island, Island), Components = [island] },
                new ScreenObject("Number")
                {
                    Place = (At.Bottom, 0, middle - 26, 50, 50),
                    Components = [levelDisc],
                    Children = [new ScreenObject("Text") { Fill = new(3, 0), Components = [levelText] }],
                },
                currentLevelObj.Placed(At.Bottom, -46, middle + 16, 60, 60),
                .. FreeItem is null ? [] : new[] { FreeItem.Build("Free", cell, side: -1).Placed(At.Bottom, -CardX, 10, CardWidth, cell) },
                PaidItem.Build("Paid", cell, side: 1).Placed(At.Bottom, CardX, 10, CardWidth, cell),
            ],
        };
    }

    /// <summary>
    /// Levels count from 0 and read from 1, so level 4 shows 5. The sailed strip fills from the top
    /// by fill, and at 1 or more the number's disc changes from Ahead to Reached.
    /// </summary>
    private void ShowLevel(int level, float fill)
    {
        (SceneObject.Name, levelText.Text, sailed.Fill) = ($"Level{level}", $"{level + 1}", fill);
        (island.Thing, levelDisc.Thing) = (SeaChart.IslandOf(level), fill >= 1 ? Reached : Ahead);
    }
}
