using System.Numerics;

namespace Engine.Tests;

public sealed class LayoutTests : IDisposable
{
    private readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    /// <summary>A text of one line that wraps when it gets too narrow.</summary>
    private sealed class Words(float length) : Component, ILayoutSource
    {
        public int Asked { get; private set; }

        public float Length
        {
            get => length;
            set
            {
                length = value;
                Layouts.Changed(Rect);
            }
        }

        public Vector2 PreferredSize
        {
            get
            {
                Asked++;
                return new Vector2(length, 20 * MathF.Ceiling(length / MathF.Max(1, Rect.Width)));
            }
        }
    }

    private static ScreenObject Text(float length) => new("Text") { Components = [new Words(length)] };

    /// <summary>Left, top, width and height within the parent, as on a design sheet.</summary>
    private static (float, float, float, float) PlaceOf(SceneObject thing)
    {
        var (min, max) = thing.Rect.Bounds;
        var outer = ((RectTransform)thing.Rect.Parent!).Bounds;
        var at = thing.Rect.LocalPosition;
        return (at.X + min.X - outer.Min.X, outer.Max.Y - at.Y - max.Y, max.X - min.X, max.Y - min.Y);
    }

    [Fact]
    public void A_row_gives_each_child_what_its_content_asks()
    {
        var row = test.Put(new ScreenObject("Row")
        {
            Box = (0, 0, 400, 100),
            Components = [new RowLayout { Padding = new(10, 20), Spacing = 5, Alignment = At.Center }],
            Children =
            [
                Text(100),
                new ScreenObject("Icon") { Box = (0, 0, 30, 30) },
                new ScreenObject("Free") { Box = (1, 2, 3, 4), Components = [new LayoutElement { Ignore = true }] },
                new ScreenObject("Off") { Active = false },
                new ScreenObject("Wish") { Components = [new Words(500), new LayoutElement { PreferredWidth = 40, PreferredHeight = 60 }] },
            ],
        });
        test.Frames(1);
        Assert.Equal(
            [(110, 40, 100, 20), (215, 35, 30, 30), (1, 2, 3, 4), (250, 20, 40, 60)],
            row.Children.Where(child => child.Active).Select(PlaceOf));
        Assert.Equal(new Vector2(200, 100), Layouts.PreferredSize(row.Rect));
    }

    public static TheoryData<float, float[]> Widths => new()
    {
        { 500, [100, 250, 150] }, // 200 left over, one part and two
        { 300, [100, 150, 50] },
        { 200, [75, 75, 50] }, // short by 100 of the 150 that can be given up
        { 100, [50, 0, 50] },
    };

    [Theory, MemberData(nameof(Widths))]
    public void Room_left_over_is_shared_and_want_of_room_too(float width, float[] expected)
    {
        var row = test.Put(new ScreenObject("Row")
        {
            Box = (0, 0, width, 20),
            Components = [new RowLayout()],
            Children =
            [
                new ScreenObject { Components = [new LayoutElement { MinWidth = 50, PreferredWidth = 100 }] },
                new ScreenObject { Components = [new LayoutElement { PreferredWidth = 150, FlexibleWidth = 1 }] },
                new ScreenObject { Components = [new LayoutElement { MinWidth = 50, FlexibleWidth = 1 }] },
            ],
        });
        test.Frames(1);
        Assert.Equal(expected, row.Children.Select(child => MathF.Round(child.Rect.Width)));
    }

    [Fact]
    public void Stretched_children_follow_the_size_in_both_directions()
    {
        var column = test.Put(new ScreenObject("Column")
        {
            Box = (0, 0, 300, 200),
            Components = [new ColumnLayout { ExpandWidth = true, ExpandHeight = true }],
            Children = [new ScreenObject("A"), new ScreenObject("B")],
        });
        test.Frames(1);
        column.Rect.Size = new Vector2(120, 60);
        test.Frames(1);
        Assert.Equal([(0, 0, 120, 30), (0, 30, 120, 30)], column.Children.Select(PlaceOf));
    }

    [Fact]
    public void A_list_grows_with_the_text_in_its_rows()
    {
        var words = new Words(100);
        var list = test.Put(new ScreenObject("List")
        {
            Box = (0, 0, 200, 0),
            Components =
            [
                new ColumnLayout { Padding = new(10), Spacing = 4, ExpandWidth = true },
                new SizeFitter { Height = FitMode.Preferred },
            ],
            Children =
            [
                new ScreenObject("Row") { Components = [new RowLayout()], Children = [new ScreenObject { Components = [words] }] },
                Text(50),
            ],
        });
        test.Frames(1);
        Assert.Equal(64, list.Rect.Height);

        words.Length = 500; // three lines in a row of 180
        test.Frames(1);
        Assert.Equal(104, list.Rect.Height);

        list.Rect.Width = 520;
        test.Frames(1);
        Assert.Equal(64, list.Rect.Height);

        list.Find("Row")!.Active = false;
        Layouts.RebuildNow(list.Rect);
        Assert.Equal(40, list.Rect.Height);
    }

    [Fact]
    public void A_bubble_fits_its_text_where_the_row_leaves_its_size_alone()
    {
        ScreenObject Bubble(params Component[] more) => new("Bubble")
        {
            Box = (0, 0, 50, 20),
            Components = [new RowLayout { Padding = new(10, 0) }, new SizeFitter { Width = FitMode.Preferred }, .. more],
            Children = [Text(100)],
        };
        var row = test.Put(new ScreenObject("Row")
        {
            Components = [new RowLayout { ControlWidth = false }],
            Children = [Bubble(), Bubble(), Bubble(new LayoutElement { Ignore = true })],
        });
        test.Frames(1);
        Assert.Equal([(0, 120), (120, 120), (0, 120)], row.Children.Select(PlaceOf).Select(place => (place.Item1, place.Item3)));
    }

    [Theory]
    [InlineData(0, 250, 2, 3)]
    [InlineData(0, 330, 3, 2)]
    [InlineData(0, 50, 1, 5)]
    [InlineData(4, 100, 4, 2)]
    public void A_grid_fills_its_rows(int columns, float width, int perRow, int rows)
    {
        var grid = test.Put(new ScreenObject("Grid")
        {
            Box = (0, 0, width, 10),
            Components =
            [
                new GridLayout { CellSize = new(100, 50), Spacing = new(10, 5), Padding = new(5, 0), Columns = columns },
                new SizeFitter { Height = FitMode.Preferred },
            ],
            Children = Enumerable.Range(0, 5).Select(_ => new ScreenObject()).ToArray(),
        });
        test.Frames(1);
        Assert.Equal((rows * 55) - 5, grid.Rect.Height);
        Assert.Equal(
            Enumerable.Range(0, 5).Select(i => (5f + (i % perRow * 110), i / perRow * 55f, 100f, 50f)),
            grid.Children.Select(PlaceOf));
    }

    [Theory]
    [InlineData(AspectMode.FitInParent, 200, 100)]
    [InlineData(AspectMode.CoverParent, 600, 300)]
    [InlineData(AspectMode.WidthControlsHeight, 50, 25)]
    [InlineData(AspectMode.HeightControlsWidth, 80, 40)]
    public void A_picture_keeps_its_shape(AspectMode mode, float width, float height)
    {
        var picture = new ScreenObject("Picture") { Box = (0, 0, 50, 40), Components = [new AspectFitter { Mode = mode, Ratio = 2 }] };
        var frame = test.Put(new ScreenObject("Frame") { Box = (0, 0, 10, 10), Children = [picture] });
        test.Frames(1);
        frame.Rect.Size = new Vector2(200, 300);
        test.Frames(1);
        Assert.Equal(new Vector2(width, height), picture.Rect.Size);
    }

    [Fact]
    public void Only_what_changed_is_laid_out_and_an_idle_frame_costs_nothing()
    {
        var words = Enumerable.Range(0, 50).Select(i => new Words(50 + i)).ToArray();
        var list = test.Put(new ScreenObject("List")
        {
            Box = (0, 0, 300, 0),
            Components = [new ColumnLayout(), new SizeFitter { Height = FitMode.Preferred }],
            Children = words.Select(word => new ScreenObject("Row")
            {
                Components = [new RowLayout()],
                Children = [new ScreenObject { Components = [word] }],
            }).ToArray(),
        });
        test.Frames(3);

        int Asked() => words.Where(word => word != words[10]).Sum(word => word.Asked);
        int asked = Asked();
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        test.Frames(10);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - allocated);

        words[10].Length = 90;
        test.Frames(1);
        Assert.Equal(90, words[10].Rect.Width);
        Assert.Equal(1000, list.Rect.Height);
        Assert.Equal(asked, Asked());
    }

    [Fact]
    public void Sizes_that_depend_on_each_other_are_reported_not_endless()
    {
        Words first = new(50), second = new(50);
        foreach (var words in new[] { first, second })
        {
            test.Put(new ScreenObject("Rival") { Components = [words, new SizeFitter { Width = FitMode.Preferred }] });
        }
        first.Rect.Reshaped += () => second.Length = first.Rect.Width + 1;
        second.Rect.Reshaped += () => first.Length = second.Rect.Width + 1;
        test.Frames(1);
        Assert.Contains(test.Log, line => line.Text.Contains("never comes to rest"));
    }
}
