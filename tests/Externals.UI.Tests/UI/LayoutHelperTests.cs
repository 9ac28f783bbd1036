/*
 * Checks helpers that size, place, tint or style elements according to their contents, parents or
 * neighbours. The tests build a small tree with Put, let frames pass with Wait where layout has to
 * run, and compare sizes, offsets, colours or text styles with worked values. Several then change
 * an input and wait again, to see that the helper follows. Gauge and HeightAtStart are small
 * components that stand in the tree to record what they are given or what they see.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Externals.UI.Tests;

public sealed class LayoutHelperTests : WidgetTest
{
    [Theory]
    [InlineData(ZuvoFillableImage.Origin.Left, 0, 0, -100, 0)]
    [InlineData(ZuvoFillableImage.Origin.Right, 100, 0, 0, 0)]
    [InlineData(ZuvoFillableImage.Origin.Top, 0, 10, 0, 0)]
    [InlineData(ZuvoFillableImage.Origin.Bottom, 0, 0, 0, -10)]
    public void A_bar_is_shortened_on_the_side_away_from_its_origin(
        ZuvoFillableImage.Origin origin, float left, float bottom, float right, float top)
    {
        var holder = Put(new ScreenObject("Track") { Box = (0, 0, 200, 20) });
        var bar = new ZuvoFillableImage { From = origin };
        Put(new ScreenObject("Bar") { Fill = default, Components = [TestScreen.Face(), bar] }, holder.Transform);
        // Half of the track is cut off on the far side: 200 x 0.5 = 100 for a bar from the left or
        // right, 20 x 0.5 = 10 for one from the top or bottom.
        bar.Set(0.5f, 0);
        Assert.Equal((new Vector2(left, bottom), new Vector2(right, top)), (bar.Rect.OffsetMin, bar.Rect.OffsetMax));
        bar.Set(1, 0.2f);
        Wait(0.1);
        Assert.InRange(bar.FillAmount, 0.6f, 0.9f);
        Wait(0.2);
        Assert.Equal((Vector2.Zero, Vector2.Zero), (Rounded(bar.Rect.OffsetMin), Rounded(bar.Rect.OffsetMax)));
        // Set limits the amount to 1, so 1.4 ends as a full bar.
        bar.Set(1.4f, 0.3f);
        Wait(0.4);
        Assert.Equal(1, bar.FillAmount);
        // Without the limit the bar may outgrow its track, but even with a duration of 0 this
        // shows a frame later. Width and height then add up to 300 + 20 or 200 + 30, against 220
        // for a full bar.
        bar.SetWithoutClamp(1.5f, 0, Ease.Linear);
        Assert.Equal(Vector2.Zero, Rounded(bar.Rect.OffsetMax));
        Wait(0.02);
        Assert.True(bar.Rect.Width + bar.Rect.Height > 225);

        holder.Rect.Size = new Vector2(400, 40);
        // The track has been resized, so the bar must measure it anew before an amount is set.
        bar.RecalcUI(resetOffsets: true);
        bar.Set(0.5f, 0);
        // The comparison relies on Left and Right coming before Top in the enum.
        Assert.Equal(origin < ZuvoFillableImage.Origin.Top ? new Vector2(200, 40) : new Vector2(400, 20), Rounded(bar.Rect.Size));
    }

    [Fact]
    public void A_forced_update_lays_out_before_the_frame_does()
    {
        var cell = new ScreenObject("Cell") { Components = [new LayoutElement { PreferredHeight = 37 }] };
        Put(new ScreenObject("Column") { Components = [new ColumnLayout()], Children = [cell] });
        // The gauge reads the cell's height when it starts. It finds 37 because the updater has
        // the layout done by then; without that it would read a height not yet laid out.
        var gauge = Put(new HeightAtStart(cell.Rect), new CanvasForceUpdater());
        Wait(0.05);
        Assert.Equal(37, gauge.Height);
    }

    [Fact]
    public void A_graphic_that_fills_itself_keeps_its_rectangle()
    {
        var gauge = new Gauge();
        // The gauge is IFillable, so it receives the amount and the rectangle keeps its width of
        // 100.
        var bar = Put(new ZuvoFillableImage(), gauge);
        bar.Set(0.3f, 0);
        Assert.Equal((0.3f, 100), (gauge.FillAmount, bar.Rect.Width));
        var face = TestScreen.Face();
        // With IsFilledType the amount goes to the graphic's own Fill instead of to the offsets.
        var clock = Put(new ZuvoFillableImage { IsFilledType = true }, face);
        clock.Set(0.7f, 0);
        Assert.Equal((0.7f, 100), (face.Fill, clock.Rect.Width));
    }

    [Fact]
    public void Content_may_ask_for_a_size_but_a_rectangle_can_ask_for_more()
    {
        var area = Put(new ScreenObject("Area") { Box = (0, 0, 200, 10) });
        var content = new LayoutElement { PreferredWidth = 120, PreferredHeight = 30 };
        var fitter = Put(new ContentSizeFitterZuvo { HorizontalFit = FitMode.Preferred, MinSizeAreaRect = area.Rect }, content);
        Wait(0.02);
        // The larger of the two widths wins, 200 over 120. The height stays at 100 because no
        // vertical fit is set.
        Assert.Equal(new Vector2(200, 100), fitter.Rect.Size);
        // Now 80 is less than the preferred 120, so the content decides.
        area.Rect.Width = 80;
        Wait(0.02);
        Assert.Equal(120, fitter.Rect.Width);
        fitter.VerticalFit = FitMode.Preferred;
        fitter.SetDirty();
        Wait(0.02);
        Assert.Equal(30, fitter.Rect.Height);
        // The log text carries markup, which is stripped before comparing. It names the preferred
        // height of 30 and the area's 10.
        Assert.Contains(Screen.Test.Log, static line => Regex.Replace(line.Text, "<.*?>", "").EndsWith("SetLayoutVertical: 30 - 10"));
    }

    [Theory]
    [InlineData(3, 400, 60)]
    [InlineData(5, 400, 10)]
    public void A_short_list_stands_in_the_middle(int rows, float viewport, float top)
    {
        var list = new ColumnLayout { Padding = new Edges(0, 10, 0, 10), Spacing = 10 };
        var view = Put(new ScreenObject("View") { Box = (0, 0, 200, viewport) });
        Put(new ScreenObject("List")
        {
            Place = (At.Top, 0, 0, 200, 100),
            Components = [list, new SizeFitter { Height = FitMode.Preferred }, new VerticalCenterAndThenDown { Viewport = view.Rect, Vertical = list }],
            Children =
            [
                .. Enumerable.Range(0, rows).Select(_ => new ScreenObject("Row") { Box = (0, 0, 200, 80) }),
                new ScreenObject("Off") { Active = false, Box = (0, 0, 200, 80) },
                new ScreenObject("Gap") { Active = false, Components = [new VerticalCenterAndThenDown_IgnoreMark()] },
            ],
        }, view.Transform);
        Wait(0.1);
        Assert.Equal(top, list.Padding.Top);
    }

    [Fact]
    public void Things_follow_the_sizes_of_others()
    {
        var room = Put(new ScreenObject("Room") { Box = (0, 0, 400, 300) });
        var scaled = Put(new ModifyLocalScaleToMatchTargetRTWidth { ReferenceRect = room.Rect, TargetSize = new Vector2(200, 300) });
        var pushed = Put(new AnimationPositionHelper { RelationRect = room.Rect, Side = AnimationPositionHelper.Direction.FromTop, Offset = 0.5f });
        Wait(0.02);
        // The reference is 400 by 300 and the target 200 by 300, which gives factors of 2 and 1.
        Assert.Equal(new Vector3(2, 1, 1), scaled.Rect.LocalScale);
        // Half of the room's height of 300 is 150, upwards.
        Assert.Equal(new Vector2(0, 150), pushed.Rect.AnchoredPosition);
        // With the aspect preserved both axes get the smaller factor, 1.
        scaled.PreserveAspect = true;
        pushed.Offset = 0;
        Wait(0.02);
        Assert.Equal((Vector3.One, Vector2.Zero), (scaled.Rect.LocalScale, pushed.Rect.AnchoredPosition));
    }

    [Theory]
    [InlineData(1000, 500, 16, 9, 888.9f, 500)]
    [InlineData(1000, 1000, 16, 9, 1000, 562.5f)]
    [InlineData(1000, 500, 0, 9, 100, 100)]
    public void A_rectangle_keeps_its_proportion_in_its_parent(float width, float height, float x, float y, float expectedWidth, float expectedHeight)
    {
        var outer = Put(new ScreenObject("Outer") { Box = (0, 0, width, height) });
        var fitter = new RectTransformAspectRatioFitter { TargetAspectRatio = new Vector2(x, y) };
        Put(new ScreenObject("Inner") { Components = [fitter] }, outer.Transform);
        Wait(0.02);
        Assert.Equal(new Vector2(expectedWidth, expectedHeight), Rounded(fitter.Rect.Size));
    }

    [Fact]
    public void A_frame_round_nothing_hides_itself()
    {
        var empty = Put(new ScreenObject("Empty") { Components = [new DisableIfHasNoActiveChildren()], Children = [new ScreenObject { Active = false }] });
        var full = Put(new ScreenObject("Full") { Components = [new DisableIfHasNoActiveChildren()], Children = [new ScreenObject()] });
        Wait(0.05);
        Assert.Equal((false, true), (empty.Active, full.Active));
    }

    [Fact]
    public void Everything_below_an_object_can_be_tinted_and_gets_its_colours_back()
    {
        var sign = new Painted { Color = new SKColor(200, 100, 50, 200) };
        var tint = new ColorMultiplier { MultiplierColor = new SKColor(255, 0, 255, 128) };
        var thing = Put(new ScreenObject("Thing") { Components = [tint], Children = [new ScreenObject { Active = false, Components = [sign] }] });
        // Each channel is multiplied and divided by 255, so the alpha becomes 200 x 128 / 255 =
        // 100. The child is tinted although it is inactive.
        Assert.Equal(new SKColor(200, 0, 50, 100), sign.Color);
        var late = TestScreen.Face();
        thing.AddComponent(late);
        // The late graphic is picked up by the recalculation. The sign must not be tinted twice,
        // which would halve its alpha again.
        tint.ForceRecalculate();
        Wait(0.02);
        Assert.Equal((new SKColor(200, 0, 50, 100), new SKColor(255, 0, 255, 128)), (sign.Color, late.Color));
        tint.Enabled = false;
        Assert.Equal((new SKColor(200, 100, 50, 200), SKColors.White), (sign.Color, late.Color));
    }

    [Fact]
    public void A_text_is_written_as_large_as_its_box_allows()
    {
        var text = new Label { Text = "9", Style = new TextStyle { Size = 30, Shadow = new TextShadow(SKColors.Black, 3) } };
        Put(new ScreenObject("Box") { Box = (0, 0, 120, 60), Components = [text, new BetterTextBestFit()] });
        Wait(0.02);
        float alone = text.Style.Size;
        Assert.InRange(alone, 35, 60);
        text.Text = "9 999 999";
        Wait(0.02);
        Assert.InRange(text.Style.Size, 12, alone - 10);
        // The shadow keeps its proportion to the letters: 3 at size 30 is one tenth.
        Assert.Equal(text.Style.Size / 10, text.Style.Shadow!.Y, 0.001f);
        text.Text = string.Join(' ', Enumerable.Repeat("far too long", 20));
        Wait(0.02);
        // However long the text, the size does not fall below 10 here.
        Assert.Equal(10, text.Style.Size);
    }

    [Theory]
    [InlineData(60, "a much longer word", 25, 40)]
    [InlineData(20, "a much longer word", 20, 20)]
    public void Texts_side_by_side_are_written_in_one_size(float height, string second, float least, float most)
    {
        Label[] texts = [new() { Text = "Play", MaxLines = 1 }, new() { Text = second, MaxLines = 1 }];
        Put(new ScreenObject("Left") { Box = (0, 0, 300, height), Components = [texts[0]] });
        Put(new ScreenObject("Right") { Box = (300, 0, 300, height), Components = [texts[1]] });
        Put(new FontSizeKeepConsistent { Texts = texts });
        Wait(0.05);
        // The longer text needs the smaller size, and the short one has to take it over although
        // its box would allow more.
        Assert.Equal(texts[0].Style.Size, texts[1].Style.Size);
        Assert.InRange(texts[0].Style.Size, least, most);
    }

    [Fact]
    public void A_text_is_found_by_its_tag()
    {
        var header = new Label { Text = "Shop" };
        var texts = new TextExtension { LookupTag = LookupTag.Tags.Header };
        Put(new ScreenObject("Dialog")
        {
            Components = [texts],
            Children =
            [
                new ScreenObject { Components = [new Label { Text = "Untagged" }] },
                new ScreenObject { Active = false, Components = [header, new LookupTag { Tag = LookupTag.Tags.Header }] },
            ],
        });
        texts.Text = "Rules";
        texts.Color = SKColors.Red;
        Assert.Equal(("Rules", SKColors.Red), (header.Text, header.Style.Color));
    }

    [Fact]
    public void A_text_has_the_letters_of_its_style_unless_it_brings_its_own()
    {
        // The plain label still has the default style and takes the theme's heading; the other has
        // a style of its own and keeps it.
        var (plain, own) = (new Label(), new Label { Style = Theme.Headline });
        Put(new StylizableText { Look = StylizableText.Style.Header }, plain);
        var styled = Put(new StylizableText { Look = StylizableText.Style.Header }, own);
        Assert.Equal((Theme.Heading, Theme.Headline), (plain.Style, own.Style));
        Assert.Equal("Some properties on text are copied from Stylizable/Texts/Text_Header", styled.GetComponent<HierarchyComment>()!.Comment);
    }

    private sealed class Gauge : Component, IFillable
    {
        public float FillAmount { get; set; }
    }

    private sealed class HeightAtStart(RectTransform measured) : Component
    {
        public float Height { get; private set; }

        /// <summary>
        /// Measures once, at the start, so later layout does not alter the result.
        /// </summary>
        protected override void OnStarted() => Height = measured.Height;
    }

    [Fact]
    public void A_sum_that_is_known_late_gets_the_room_it_needs()
    {
        var sum = new Price();
        Put(new ScreenObject("Line")
        {
            Rect = { SizeDelta = new(400, 40) }, Components = [new RowLayout { ExpandHeight = true }],
            Children = [new ScreenObject("Sum") { Components = [sum] }],
        });
        Wait(0.1);
        float before = sum.Rect.Width;
        // The longer text arrives after the row has been laid out. The row must be laid out again,
        // giving at least 40 more in width while staying within the line's 400.
        sum.Amount = "100,000";
        Wait(0.1);
        Assert.InRange(sum.Rect.Width, before + 40, 400);
    }
}
