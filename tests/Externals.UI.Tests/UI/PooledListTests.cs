/*
 * Tests for a scrolling list that keeps views only for the items near the visible part. Make
 * builds the list with its content, layout and scroll view, and Fill also puts it on the screen,
 * adds numbered items and refreshes it. Shown then reads which items have active rows, and
 * FirstSeen turns the scroll position into a fractional item number, so a jump or a lost item
 * shows up as a wrong number. Adding or removing items only changes the data; the rows follow with
 * the next refresh, either forced or made by the list itself as frames pass.
 */
using System.Numerics;

namespace Externals.UI.Tests;

public sealed class PooledListTests : WidgetTest
{
    /// <summary>
    /// Length of the square view on both sides. FirstSeen measures from its middle, so Make must
    /// use the same value.
    /// </summary>
    private const float Room = 1000;

    [Theory]
    [InlineData(250, 12, 12)]
    [InlineData(250, 100, 20)]
    [InlineData(40, 100, 50)]
    [InlineData(500, 100, 20)]
    [InlineData(250, 1, 1)]
    public void Only_items_near_the_visible_ones_have_views(float rowLength, int count, int views)
    {
        // Rows are 6 apart, so about four rows of 250 fill the view and 20 views are kept, while
        // about 22 rows of 40 fill it and 50 are kept. A list shorter than that has a view for
        // each item.
        var list = Fill(count, rowLength);
        Assert.Equal(Enumerable.Range(0, views), Shown(list));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    [InlineData(true, true)]
    public void Scrolled_to_the_end_and_back_it_shows_every_item_once_and_never_jumps(bool isHorizontal, bool fromRight = false)
    {
        // Set before the list is built and filled, so that its first layout already starts from
        // the right.
        Screen.Input.ReadsFromRight = fromRight;
        var list = Fill(200, 130, isHorizontal);
        Assert.Equal(0, FirstSeen(list), 0.01);
        foreach (int way in new[] { 1, -1 })
        {
            double before = FirstSeen(list);
            // 1200 frames at 3000 a second cover 60000, more than twice the 200 * 136 = 27200 of
            // the list, so the end is reached and pushed against.
            for (int frame = 0; frame < 1200; frame++)
            {
                // Along the list, content moves up, or to the left, or to the right where that is read from.
                list.ScrollRect.Velocity = isHorizontal ? new Vector2((fromRight ? way : -way) * 3000, 0) : new Vector2(0, way * 3000);
                Wait(1 / 60.0);
                double now = FirstSeen(list);
                // One frame moves 50, or about 0.37 of an item with its gap. A slip of a whole
                // item when rows are exchanged would leave this range.
                Assert.InRange((now - before) * way, -0.3, 0.6);
                before = now;
                // The items with views must be one run of numbers without gaps, each shown by
                // exactly one row and in order.
                Assert.Equal(Enumerable.Range(list.ItemStates.Keys.Min(item => item.Number), list.ItemStates.Count), Shown(list));
            }
            list.ScrollRect.Velocity = Vector2.Zero;
            Wait(1);
            Assert.Contains(way > 0 ? 199 : 0, Shown(list));
            // Pushing against the end must not leave the elasticity changed.
            Assert.Equal(0.1f, list.ScrollRect.Elasticity);
        }
        Assert.Equal(0, FirstSeen(list), 0.01);
    }

    [Fact]
    public void Changes_are_shown_in_order_with_the_next_refresh()
    {
        var list = Fill(30, 250);
        // The list becomes -1, 0, 1, 2, then 77 goes in before 2, and removing index 1 takes out
        // the 0. Index 24 now holds 23, so inserting at 25 puts 88 between 23 and 24.
        list.PushHead(new Item(-1));
        list.Insert(3, new Item(77));
        list.RemoveAt(1);
        list.Insert(25, new Item(88));
        list.ForceRefreshView();
        Assert.Equal([-1, 1, 77, 2, 3], Shown(list).Take(5));
        // GetAll is asked here because it also returns items that have no view.
        Assert.Equal([23, 88, 24], list.GetAll().Skip(24).Take(3).Select(item => item.Number));

        list.Clear();
        // No refresh is forced here, so the list must notice the change by itself.
        Wait(1);
        Assert.Empty(Shown(list));
        for (int i = 40; i < 43; i++) list.PushTail(new Item(i));
        // At rest there are only ten frames a second.
        Screen.Test.Frames(6, 0.1);
        Assert.Equal([40, 41, 42], Shown(list));
    }

    [Fact]
    public void A_list_on_a_closed_page_stays_where_it_was()
    {
        var list = Fill(100, 250);
        list.ScrollRect.VerticalNormalizedPosition = 0.2f;
        double before = FirstSeen(list);
        list.SceneObject.Active = false;
        // A refresh while the page is closed must not lose the scroll position, which is compared
        // after reopening.
        list.ForceRefreshView();
        list.SceneObject.Active = true;
        Wait(1);
        Assert.Equal(before, FirstSeen(list), 0.01);
    }

    [Fact]
    public void A_list_filled_anew_while_its_end_was_seen_begins_at_its_start()
    {
        var list = Fill(100, 250);
        for (int i = 0; i < 600; i++)
        {
            // Set anew in each frame to hold the speed. Ten seconds at 5000 go well past the 100 *
            // 256 = 25600 of the list.
            list.ScrollRect.Velocity = new Vector2(0, 5000);
            Wait(1 / 60.0);
        }
        list.Clear();
        // Refilled before any frame passes, so the list never shows itself empty and still has to
        // give up its old position at the end.
        for (int i = 0; i < 100; i++) list.PushTail(new Item(i));
        list.ForceRefreshView();
        Wait(1);
        Assert.Equal(0, FirstSeen(list), 0.01);
    }

    [Fact]
    public void Filled_before_the_first_layout_it_waits_for_its_room()
    {
        var list = Make(130, isHorizontal: false);
        // Without a size the list cannot tell how many rows it needs, so the refresh must create
        // no views. The column below gives it 600 by 700 in its first layout.
        list.Rect.SizeDelta = Vector2.Zero;
        for (int i = 0; i < 100; i++) list.PushTail(new Item(i));
        list.ForceRefreshView();
        Assert.Empty(list.ItemStates);
        Put(new ScreenObject("Column")
        {
            Place = (At.Center, 0, 0, 600, 700),
            Components = [new ColumnLayout { ExpandHeight = true, ExpandWidth = true }],
            Children = [list.SceneObject],
        });
        Wait(1 / 60.0);
        Assert.Equal(30, list.ItemStates.Count);
    }

    [Fact]
    public void A_row_that_was_filled_before_its_screen_is_there_begins_at_the_right_where_that_is_read_from()
    {
        Screen.Input.ReadsFromRight = true;
        var list = Make(130, isHorizontal: true);
        for (int i = 0; i < 100; i++) list.PushTail(new Item(i));
        list.ForceRefreshView();
        Put((ScreenObject)list.SceneObject);
        Wait(0.1);
        Assert.Equal(Enumerable.Range(0, 40), Shown(list));
        Assert.Equal(0, FirstSeen(list), 0.01);
    }

    [Fact]
    public void The_bar_tells_of_all_items_and_leads_to_any()
    {
        var bar = new ScrollBar();
        var track = new ScreenObject("Bar") { Box = (1200, 10, 20, 700), Components = [TestScreen.Face(), bar], Children = [new ScreenObject("Handle")] };
        var list = Fill(1000, 100, bar: bar);
        Put(track);
        Wait(0.1);
        // Place is 1 at the start of the list. Only about 9 of the 1000 items fit, a share of less
        // than 0.01, yet Shown reads 0.08, so the handle stays large enough to grab.
        Assert.Equal((1, 0.08f), (bar.Place, bar.Shown));
        // The handle takes 0.08 * 700 = 56 at the top of the track, from 10 to 66, so 30 hits it.
        // Dragging to 360, the middle of the track, must lead to about item 500.
        Screen.Press(1210, 30);
        Screen.Move(1210, 360);
        Screen.Release(1210, 360);
        Wait(1);
        Assert.InRange(FirstSeen(list), 450, 550);
        Assert.Equal(0.5f, bar.Place, 0.05f);
        Assert.Equal(50, list.ItemStates.Count);
        list.Clear();
        Wait(1);
        Assert.Equal(1, bar.Shown);
        for (int i = 0; i < 3; i++) list.PushTail(new Item(i));
        Wait(1);
        // Three rows of 100 fit into the view, so the handle fills the whole bar.
        Assert.Equal((1, 1), (bar.Place, bar.Shown));
    }

    private QueueObjectPool<Item> Fill(int count, float rowLength, bool isHorizontal = false, ScrollBar? bar = null)
    {
        var list = Make(rowLength, isHorizontal, bar);
        Put((ScreenObject)list.SceneObject);
        for (int i = 0; i < count; i++) list.PushTail(new Item(i));
        list.ForceRefreshView();
        Wait(0.1);
        return list;
    }

    private static QueueObjectPool<Item> Make(float rowLength, bool isHorizontal, ScrollBar? bar = null)
    {
        var list = new QueueObjectPool<Item>
        {
            Template = new Template<Row>(() => new ScreenObject("Row") { Rect = { SizeDelta = new(rowLength) }, Components = [new Row()] }),
        };
        LineLayout line = isHorizontal ? new RowLayout { Spacing = 6 } : new ColumnLayout { Spacing = 6 };
        // Anchors and pivot lie at the edge where the list begins, so the content grows away from
        // that edge.
        var start = isHorizontal ? At.Left : At.Top;
        var content = new ScreenObject("Content")
        {
            Rect = { AnchorMin = start, AnchorMax = start, Pivot = start },
            Components = [line, new SizeFitter { Width = FitMode.Preferred, Height = FitMode.Preferred }],
        };
        var home = new ScreenObject("List")
        {
            Place = (At.Center, 0, 0, Room, Room),
            Components = [new ReadingOrder(), new ScrollView { Content = content.Rect, Horizontal = isHorizontal, Vertical = !isHorizontal, VerticalBar = bar }, list],
            Children = [content],
        };
        // Injection comes once the tree is complete, so that it reaches the list inside it, and
        // before any item is added.
        new Container(home: home).InjectTree(home);
        return list;
    }

    /// <summary>The items in the order in which the player sees them.</summary>
    private static IEnumerable<int> Shown(QueueObjectPool<Item> list)
    {
        // Rows that are inactive are skipped. The children stand from left to right, so the order
        // is turned round where reading begins at the right.
        var numbers = list.ScrollRect.Content.SceneObject.Children.Where(row => row.Active).Select(row => row.GetComponent<Row>()!.Data!.Number);
        return BeginsAtRight(list) ? numbers.Reverse() : numbers;
    }

    private static bool BeginsAtRight(QueueObjectPool<Item> list) => list.ScrollRect.Horizontal && Reading.IsFromRight;

    /// <summary>The item at the beginning of the view, with the part of it that is scrolled away.</summary>
    private static double FirstSeen(QueueObjectPool<Item> list)
    {
        bool isHorizontal = list.ScrollRect.Horizontal;
        // The lowest item with a view may lie far outside the visible part, so the hidden length
        // can be several items long.
        var (item, row) = list.ItemStates.MinBy(entry => entry.Key.Number);
        var place = row.Rect.LocalPosition + list.ScrollRect.Content.LocalPosition;
        var size = row.Rect.Size;
        // Mirrored, so that the formula for the left edge also serves a row that begins at the
        // right.
        if (BeginsAtRight(list)) place.X *= -1;
        // Takes the row's leading edge, measured from the middle of the view, and gives how far it
        // lies beyond the view's edge. With rows of 130, item 10 hidden by 204 gives 10 + 204 /
        // 136 = 11.5. The 6 added below must match the Spacing in Make.
        float hidden = isHorizontal ? -(Room / 2) - (place.X - (size.X / 2)) : place.Y + (size.Y / 2) - (Room / 2);
        return item.Number + (hidden / ((isHorizontal ? size.X : size.Y) + 6));
    }

    private sealed class Item(int number) : ObjectPoolItem
    {
        public int Number => number;
    }

    private sealed class Row : ObjectPoolItemView<Item>;
}
