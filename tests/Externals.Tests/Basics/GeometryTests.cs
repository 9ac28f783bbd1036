/*
 * Checks the numeric and spatial helpers: bounding and remapping, colours, vectors and rays,
 * rectangles on a canvas, and paths in the object tree. Expected values are worked out by hand
 * from simple inputs, with a small tolerance where trigonometry rounds. The rectangle tests build
 * a parent or container first, because sizes and positions are relative to it. Pixel positions
 * also depend on the size given to the display.
 */
using System.Numerics;
using SkiaSharp;

namespace Externals.Tests;

public sealed class GeometryTests : LibraryTest
{
    [Fact]
    public void Numbers_are_bounded_and_mapped()
    {
        // With bounds in the wrong order the lower one is tried first, so 5 against 10 and 0 gives
        // 10.
        Assert.Equal([10, 0, 3, 5], new[] { 5.Clamp(10, 0), (-1).Clamp(0, 5), 3.Clamp(0, 5), 9.Clamp(0, 5) });
        // Remap does not stop at the ends: 15 from 0..10 becomes 150. A source range without width
        // gives 100 here and no division by zero.
        Assert.Equal((150, 100, 50.0), (15f.Remap(0, 10, 0, 100), 3f.RemapDivBy0Safe(1, 1, 0, 100), 5.0.Remap(0, 10, 0, 100)));
        Assert.Equal((0, 1.5f), (FloatExtensions.InverseLerpUnclamped(2, 2, 7), FloatExtensions.InverseLerpUnclamped(0, 10, 15)));
    }

    /// <summary>
    /// Text has alpha last, SKColor's number has it first, so 40 moves to the front. Short forms
    /// double each digit: F80 is FF8800.
    /// </summary>
    [Theory]
    [InlineData("#FF8000", 0xFFFF8000)]
    [InlineData("#FF800040", 0x40FF8000)]
    [InlineData("#F80", 0xFFFF8800)]
    [InlineData("red", 0xFFFF0000)]
    public void Colours_are_read_from_texts(string text, uint color) => Assert.Equal(new SKColor(color), ColorExtensions.FromHtml(text));

    /// <summary>
    /// Unreadable texts give white and one log line. The exception is #FF80, whose digits stand for
    /// red FF, green FF, blue 88 and alpha 00.
    /// </summary>
    [Theory]
    [InlineData("FF8000")]
    [InlineData("#FF80")]
    [InlineData("#GG8000")]
    [InlineData("")]
    public void What_is_no_colour_is_white(string text)
    {
        // Four digits are a short form with alpha.
        if (text == "#FF80") Assert.Equal(new SKColor(0x00FFFF88), ColorExtensions.FromHtml(text));
        else Assert.Equal((SKColors.White, "Could not parse html string " + text), (ColorExtensions.FromHtml(text), Log.Single()));
    }

    [Fact]
    public void Vectors_turn_round_and_project()
    {
        var (x, y, z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        // Halves go to the even neighbour: 0.5 to 0, 1.5 to 2.
        Assert.Equal(new Vector3(0, -0f, 2), new Vector3(0.5f, -0.5f, 1.5f).Round());
        Assert.Equal((90, -90), (VectorExtensions.AngleSigned(x, y, z), VectorExtensions.AngleSigned(y, x, z)));
        // The result is shifted by half a turn: equal directions give 180 and opposite ones 0.
        Assert.Equal((180, 0), (VectorExtensions.Angle360(x, x, z), VectorExtensions.Angle360(x, -x, z)));
        Assert.Equal(0, VectorExtensions.AngleSigned(x, Vector3.Zero, z));
        Assert.True(Vector2.Distance(Vector2.UnitY, Vector2.UnitX.Rotate(90)) < 1e-6f);
        Assert.Equal((new Vector3(1, 5, 2), new Vector2(1, 3)), (new Vector2(1, 2).ToXZ(5), new Vector3(1, 2, 3).XZtoXY()));

        var ray = new Ray(new Vector3(5, 0, 0), new Vector3(2, 0, 0));
        // The point lies behind the origin and is still met at -3, so the ray counts as an endless
        // line. The direction's length of 2 does not alter the result.
        Assert.Equal(new Vector3(-3, 0, 0), ray.ClosestPoint(new Vector3(-3, 4, 0)));
        // Without a direction the origin is the only point there is.
        Assert.Equal(ray.Origin, (ray with { Direction = Vector3.Zero }).ClosestPoint(y));
        var along = ray with { Direction = x };
        Assert.Equal((4, 16), (along.PointDistance(new Vector3(0, 4, 0)), along.PointDistanceSq(new Vector3(0, 4, 0))));
        // Rotation comes before translation: (5, 0, 0) turns to (0, 5, 0) and then rises to (0, 5,
        // 1). The direction is turned but not moved, and has length 1 afterwards.
        var turned = ray.TransformWithMatrix(Matrix4x4.CreateRotationZ(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0, 1));
        Assert.True(Vector3.Distance(turned.Origin, new Vector3(0, 5, 1)) + Vector3.Distance(turned.Direction, y) < 1e-5f);
        foreach (var target in new[] { x, -z, z, Vector3.Normalize(new Vector3(1, 2, -3)) })
        {
            // CreateWorld points the matrix's z axis against the forward vector, so -target makes
            // z look at the target. The up vector must not be parallel to it, hence the other
            // choice near y.
            var matrix = Matrix4x4.CreateWorld(Vector3.Zero, -target, MathF.Abs(target.Y) > 0.9f ? x : y);
            Assert.True(Vector3.Distance(target, Vector3.Transform(z, Quaternion.Identity.TransformToWorld(matrix))) < 1e-5f);
        }
    }

    [Fact]
    public void Rectangles_grow_about_their_pivot_and_keep_their_shape()
    {
        var parent = new ScreenObject("Parent");
        var child = new ScreenObject("Child");
        child.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        parent.Rect.Place(At.Center, 0, 0, 400, 300);
        var rect = child.Rect.Place(At.BottomLeft, 10, 20, 100, 50);
        // The lower left corner stays at (10, 20) and the upper right one moves to (210, 80).
        rect.SetSize(new Vector2(200, 60));
        Assert.Equal((new Vector2(10, 20), new Vector2(210, 80)), (rect.OffsetMin, rect.OffsetMax));
        // Halving the width from 200 halves the height from 60 to 30; the next step halves both
        // again.
        rect.SetWidthKeepAspect(100);
        Assert.Equal(new Vector2(100, 30), rect.GetSize());
        rect.SetHeightKeepAspect(15);
        Assert.Equal((50, 15), (rect.GetWidth(), rect.GetHeight()));

        rect.FillParent();
        rect.SetLeft(1);
        rect.SetTop(2);
        rect.SetRight(3);
        rect.SetBottom(4);
        // The left and right margins take 1 + 3 from the width, the top and bottom ones 2 + 4 from
        // the height.
        Assert.Equal(new Vector2(400 - 4, 300 - 6), rect.Size);
        var copy = new ScreenObject("Copy");
        // A stretched rectangle takes its size from its parent, so the copy needs the same one
        // before the sizes can agree.
        copy.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        copy.Rect.CopyValuesFrom(rect);
        Assert.Equal((rect.Size, rect.OffsetMin), (copy.Rect.Size, copy.Rect.OffsetMin));
    }

    /// <summary>
    /// The container reaches 200 and 150 from its centre, the item 50 and 25 from its own. At x =
    /// 180 the right edge is at 230, so it moves by -30; at y = 140 the top is at 165, so it moves
    /// by -15.
    /// </summary>
    [Theory]
    [InlineData(180, 100, -30, 0)]
    [InlineData(180, 140, -30, -15)]
    [InlineData(10, 149, 0, -24)]
    [InlineData(-390, -290, 0, 0)]
    public void Popups_are_moved_back_into_sight(float x, float y, float movedX, float movedY)
    {
        var container = new ScreenObject().Rect.Place(At.Center, 0, 0, 400, 300);
        var item = new ScreenObject().Rect.Place(At.Center, x, y, 100, 50);
        item.ChangePositionToEnsureItemFitsInRect(new Vector2(x, y), container);
        Assert.Equal(new Vector2(x + movedX, y + movedY), item.AnchoredPosition);
    }

    [Fact]
    public void Places_on_a_screen_are_found_in_pixels()
    {
        var button = new ScreenObject("Button");
        var root = new ScreenObject("Canvas") { Components = [new ScreenCanvas()], Children = [button] };
        World.Display.Resize(2560, 1440);
        Put(root);
        var rect = button.Rect.Place(At.BottomLeft, 100, 50, 200, 100);
        // One unit is two pixels on this display, so 200 by 100 units cover 400 by 200 pixels.
        Assert.Equal(new Vector2(400, 200), RectTransformUtils.GetScreenSpaceWidthHeight(rect));
        Assert.Equal(new Vector2(200, 100), RectTransformUtils.GetRectAnchorScreenPosition(rect));
        Assert.Equal(new Vector2(400, 200), RectTransformUtils.GetRectCenterScreenPosition(rect));
        // The relative position is held within 0..1, so (5, -1) means the lower right corner: (100
        // + 200) * 2 and 50 * 2.
        Assert.Equal(new Vector2(600, 100), RectTransformUtils.GetRectScreenPosition(rect, new Vector2(5, -1)));
        Assert.Equal(new Vector2(1280, 720), RectTransformUtils.GetRectScreenPosition(rect, Vector3.Zero));
        // The way back: pixel (300, 150) is (150, 75) in units, less the corner at (100, 50). The
        // size below is only halved, since it has no origin.
        Assert.Equal(new Vector2(50, 25), RectTransformUtils.ScreenPointToLocalPointInRectangle(rect, new Vector2(300, 150)));
        Assert.Equal(new Vector2(10, 5), RectTransformUtils.DevicePixelsToLocalSizeInRectangle(rect, new Vector2(20, 10)));
    }

    [Fact]
    public void Objects_say_where_they_stand()
    {
        SceneObject at = new("A0");
        var root = at;
        for (var i = 1; i <= 9; i++)
        {
            var child = new SceneObject($"A{i}");
            child.Transform.SetParent(at.Transform, keepWorldPlace: false);
            at = child;
            // Nine names are written plainly; the tenth level brings the leading dots.
            if (i == 8) Assert.Equal("A0/A1/A2/A3/A4/A5/A6/A7/A8", at.Transform.GetHierarchyLocation());
        }
        Assert.Equal("...A0/A1/A2/A3/A4/A5/A6/A7/A8/A9", at.Transform.GetHierarchyLocation());
        Assert.Equal("/A0/A1", root.Children.Single().Transform.Path());
    }

    [Fact]
    public void Looks_and_switches_change_quietly()
    {
        var image = Put(new ScreenObject("Image")).AddComponent(new Painted { Color = new SKColor(10, 20, 30, 40) });
        image.SetAlpha(0.5f);
        // SetAlpha changes the separate Alpha and leaves the colour itself opaque, so the 40 it
        // had is gone.
        Assert.Equal((new SKColor(10, 20, 30), 0.5f), (image.Color, image.Alpha));
        var toggle = Put(new ScreenObject("Toggle")).AddComponent(new Toggle());
        // Any notification fails the test, so SetIsOn has to change the state without raising the
        // event.
        toggle.ValueChanged += _ => Assert.Fail("A listener heard of it.");
        toggle.SetIsOn(true);
        Assert.True(toggle.IsOn);
    }
}
