/*
 * Builds the dice statistics dialog from fixed coordinates: a column of six single faces on the
 * left and a six by six grid of pairs on the right, with dice as headings. Build makes the cells
 * first, collects their RollDistributionItem components into the two lists that Show fills later,
 * and places the same cells on screen. The order of those lists is the link between layout and
 * data. ToneOf gives each filled cell its ground colour.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class UserDiceRollStatsDialog
{
    /// <summary>
    /// Shared by cells and heading dice, so that they stay in line: row 2 starts at 178 + 2 * 56 =
    /// 290, column 5 at 328 + 5 * 82 = 738.
    /// </summary>
    private const float FirstRow = 178, RowStep = 56, FirstColumn = 328, ColumnStep = 82, DieSize = 40;

    public static ScreenObject Build()
    {
        var six = Enumerable.Range(0, Faces).ToArray();
        // Must be an array: a lazy query would run again for the children below and build other
        // cells than those in the item list.
        var faces = six.Select(static row => Cell(96, row, 132)).ToArray();
        // Rows outside, columns inside, so a cell's index is row * 6 + column, the order in which
        // Show lists the pairs. Row 2, column 4 is index 16, which Show reads as 16 / 6 + 1 = 3
        // and 16 % 6 + 1 = 5.
        var pairs = six.SelectMany(row => six.Select(column => Cell(FirstColumn + (column * ColumnStep), row, 76)))
            .ToArray();
        var stats = new UserDiceRollStatsDialog
        {
            LoadingPanel = new ScreenObject("Loading") { Place = (At.Center, 0, -20, 64, 64), Components = [new Spinner()] },
            Content = new GroupAlpha { Alpha = 0.2f, BlocksPointer = false }, MoreRollsGroup = new FadeInOut(),
            ProgressSlider = new ProgressBar { Tone = Theme.Sea }, ProgressText = Writing.Line("", Theme.Number, At.Center),
            DiceDistributionItems = [.. faces.Select(static cell => cell.GetComponent<RollDistributionItem>()!)],
            RollDistributionItems = [.. pairs.Select(static cell => cell.GetComponent<RollDistributionItem>()!)],
        };
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("DiceRollStats")
        {
            Place = (At.Center, 0, 0, 854, 592),
            Components = [new DialogFrame { Title = LocText.DICE_ROLL_STATS_DIALOG_TITLE, Thing = Things.Die }, stats],
            Children =
            [
                new ScreenObject("Content")
                {
                    // One group holds captions, dice and cells, so that they are dimmed and faded
                    // in together. With too few rolls Show returns before that fade, and they stay
                    // dim.
                    Fill = new(0), Components = [stats.Content],
                    Children =
                    [
                        Caption(40, 188, LocText.DICE_ROLL_STATS_FACES), Caption(FirstColumn, 486, LocText.DICE_ROLL_STATS_PAIRS),
                        .. six.Select(static row => Die(row, 42, FirstRow + (row * RowStep) + 4)), .. faces,
                        .. six.Select(static row => Die(row, FirstColumn - 54, FirstRow + (row * RowStep) + 4)),
                        .. six.Select(static column => Die(column, FirstColumn + (column * ColumnStep) + 18, FirstRow - 52)), .. pairs,
                    ],
                },
                new ScreenObject("Warning")
                {
                    Place = (At.Bottom, 0, 20, 780, 52), Components = [Notice.Text(LocText.DICE_ROLL_STATS_DIALOG_WARNING)],
                },
                new ScreenObject("MoreRolls")
                {
                    Place = (At.Center, 0, -20, 460, 250), Components = [new GroupAlpha(), stats.MoreRollsGroup, new Panel()],
                    Children =
                    [
                        new ScreenObject("Picture")
                        {
                            Place = (At.Top, 0, -20, 80, 80), Components = [new ThingGraphic { Thing = Things.Hourglass }],
                        },
                        new ScreenObject("Words")
                        {
                            Place = (At.Top, 0, -106, 400, 56), Components = [Notice.Text(LocText.DICE_ROLL_STATS_MORE_ROLLS)],
                        },
                        new ScreenObject("Progress") { Place = (At.Bottom, 0, 60, 360, 18), Components = [stats.ProgressSlider] },
                        new ScreenObject("Count") { Place = (At.Bottom, 0, 20, 360, 32), Components = [stats.ProgressText] },
                    ],
                },
                stats.LoadingPanel,
            ],
        });
    }

    /// <summary>
    /// Ends at 90 + 28 = 118, just above the column dice, which start at 178 - 52 = 126.
    /// </summary>
    private static ScreenObject Caption(float x, float width, string text) =>
        new("Caption") { Box = (x, 90, width, 28), Components = [Writing.Line(text, Theme.Name, At.Center)] };

    /// <summary>
    /// The index counts from zero, so 0 draws a one.
    /// </summary>
    private static ScreenObject Die(int index, float x, float y) =>
        new("Die") { Box = (x, y, DieSize, DieSize), Components = [new DieGraphic { Value = index + 1 }] };

    /// <summary>What comes often is warm, what comes seldom is cool, and what is as it should be has no colour.</summary>
    /// <param name="luck">From -1 for far too seldom to 1 for far too often.</param>
    internal static SKColor ToneOf(float luck) => Theme.Well.Mix(luck > 0 ? Theme.Terracotta : Theme.Sea, MathF.Abs(luck));

    private static ScreenObject Cell(float x, int row, float width)
    {
        // Texts are empty and the ground neutral until Set is called; with too few rolls they stay
        // so.
        var item = new RollDistributionItem
        {
            Label = Writing.Line("", Theme.Round(19), At.Center), Tooltip = new(), Ground = new() { Tone = Theme.Well, Radius = 14 },
        };
        // The 6 taken off the row step is the gap between rows; pair cells likewise are 76 wide at
        // a step of 82.
        return new ScreenObject("Cell")
        {
            Box = (x, FirstRow + (row * RowStep), width, RowStep - 6),
            Components = [item.Ground, item, item.Tooltip],
            Children = [new ScreenObject("Count") { Fill = new(4), Components = [item.Label] }],
        };
    }
}
