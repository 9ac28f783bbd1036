/*
 * Checks that layouts and a pair of accounts follow the reading direction, by comparing the
 * middles of parts on the screen. Both tests run once for each direction and measure through
 * MiddleOf.
 */
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class ReadingOrderTests
{
    [Theory, InlineData(false), InlineData(true)]
    public void Rows_and_grids_begin_where_reading_does_also_for_what_joins_them_later(bool fromRight)
    {
        ScreenObject row = Holder(new RowLayout { Padding = new(20, 0, 0, 0) }),
            grid = Holder(new GridLayout { Padding = new(20, 0, 0, 0), CellSize = new(50) });
        // FixedOrder keeps the keys from turning round, although the pad around them is put in
        // reading order: 25 and 75 hold for both directions.
        var keys = new ScreenObject("Keys")
        {
            Fill = new(0), Components = [new GridLayout { CellSize = new(50) }, new FixedOrder()], Children = [Cell("1"), Cell("2")],
        };
        var pad = new ScreenObject("Pad") { Fill = new(0), Children = [keys] }.InReadingOrder();
        using var stage = BareScreen.With(fromRight, row, grid, pad);
        stage.Frames(2);
        // Two ways to join later, through Reading.Append and by a plain SetParent, must both put
        // the newcomer last in reading.
        Reading.Append(row.Transform, Cell("Third").Transform);
        Cell("Third").Transform.SetParent(grid.Transform, keepWorldPlace: false);
        stage.Frames(2);

        // The padding of 20 and half a cell give 45, then 50 more for each cell. From the right it
        // is counted from 1280: 1280 - 45 = 1235. Cells are found by name, since the order of the
        // children may be turned.
        Assert.All([row, grid], holder => Assert.Equal(
            fromRight ? [1235, 1185, 1135] : [45f, 95, 145],
            ((string[])["First", "Second", "Third"]).Select(name => MiddleOf(holder.Children.Single(cell => cell.Name == name)))));
        Assert.Equal([25f, 75], keys.Children.Select(MiddleOf));

        static ScreenObject Holder(LayoutGroup layout) =>
            new("Holder") { Fill = new(0), Components = [layout, new ReadingOrder()], Children = [Cell("First"), Cell("Second")] };

        static ScreenObject Cell(string name) =>
            new(name) { Components = [new LayoutElement { PreferredWidth = 50, PreferredHeight = 50 }] };
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_arrow_between_two_accounts_points_from_the_old_one_to_the_new_one(bool fromRight)
    {
        // "iw" is the older code for Hebrew, which is read from the right.
        using var stage = new OnlineStage(language: fromRight ? "iw" : "en");
        stage.Show(new AccountPair().Build());
        var pair = stage.See("Pair")!;

        Assert.Equal(fromRight, MiddleOf(pair.Children.First()) > MiddleOf(pair.Children.Last()));
    }

    /// <summary>
    /// Rounded, so that the middles can be compared with whole numbers.
    /// </summary>
    private static float MiddleOf(SceneObject part) => MathF.Round(TutorialPlaces.On((RectTransform)part.Transform)().X);
}
