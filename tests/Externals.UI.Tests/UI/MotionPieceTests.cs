/*
 * Tests for small pieces that move, place or shape things: curves, parallax, shuffled loops,
 * trails, picture fitting and plane values. Those that need a screen put their components into the
 * test screen, let simulated time pass with Wait and then read the transform or rectangle the
 * component has written. The components work during frames, so a change to their input shows only
 * after the next Wait. The curve sampling and Plane2D tests call the code directly and need no
 * frames.
 */
using System.Numerics;
using SkiaSharp;

namespace Externals.UI.Tests;

public sealed class MotionPieceTests : WidgetTest
{
    [Fact]
    public void A_curve_is_sampled_from_end_to_end_and_takes_sixteen_points()
    {
        // A step of 0.1 gives 1 / 0.1 + 1 = 11 points, since both ends are included. A step of
        // 0.02 gives 51, and leaving the step out gives 101, even for an empty list.
        var line = BezierCurve.PointList3([new(0, 0, 0), new(10, 20, 0)], 0.1f);
        Assert.Equal((11, 51, 101), (line.Count, BezierCurve.PointList3([default], 0.02f).Count, BezierCurve.PointList3([]).Count));
        Assert.True(Vector3.Distance(new(3, 6, 0), line[3]) < 1e-4f && Vector3.Distance(new(10, 20, 0), line[^1]) < 1e-4f);
        // Halfway, three points weigh 1/4, 1/2 and 1/4: x is 2.5 + 2.5 = 5 and y is 10 / 2 = 5.
        Assert.Equal(new Vector3(5, 5, 0), BezierCurve.Point3(0.5f, [new Vector2(0, 0), new(5, 10), new(10, 0)]));
        List<Vector3> many = [.. Enumerable.Range(0, 17).Select(i => new Vector3(i))];
        // Progress outside 0 to 1 is held at the ends. The curve ends at 15 and not 16 because the
        // seventeenth point is cut from the caller's own list, so the second call finds 16 points
        // and logs nothing more.
        Assert.Equal((new Vector3(0), new Vector3(15)), (BezierCurve.Point3(-0.5f, many), BezierCurve.Point3(2, many)));
        Assert.Equal(16, many.Count);
        Assert.Single(Screen.Test.Log, line => line.Text.StartsWith("You have used more than 16 control points."));
    }

    [Fact]
    public void An_object_follows_a_curve_that_moves()
    {
        ScreenObject from = new("From") { Place = (At.Center, -100, 0, 10, 10) }, to = new("To") { Place = (At.Center, 100, 0, 10, 10) };
        Put(from);
        Put(to);
        var path = Put(new BezierCurveComponent { Points = [from.Transform, to.Transform] });
        // Both calls must return the same list object, so a caller holds the path's own list and
        // not a copy.
        Assert.Same(path.GetVec3PtsBezier(), path.GetVec3PtsBezier());
        // The end lies 100 right of the middle of a 1280 by 720 screen, so 640 + 100 = 740.
        Assert.Equal(new Vector3(740, 360, 0), path.GetScreenPositionPts()[1]);
        var mover = Put(new MoveOnBezierCurve_Animation { Path = path });
        Wait(0.1);
        Assert.Equal(-100, mover.Transform.Position.X, 0.01f);
        mover.Progress = 1;
        Wait(0.1);
        Assert.Equal(100, mover.Transform.Position.X, 0.01f);
        // Only the end point is moved. The mover must follow at unchanged progress, so the path
        // has to be read again while it runs.
        to.Rect.AnchoredPosition = new(100, 50);
        Wait(0.1);
        Assert.Equal(50, mover.Transform.Position.Y, 0.01f);
    }

    [Fact]
    public void A_picture_leans_towards_the_middle_of_the_screen()
    {
        var picture = new ScreenObject("Picture");
        var window = new ScreenObject("Window") { Components = [new ParallaxPositionEffect { ParallaxImg = picture.Rect, Strength = 40 }], Children = [picture] };
        Put(window);
        Wait(0.1);
        Assert.Equal(Vector2.Zero, picture.Rect.AnchoredPosition);
        // This is half the screen in both directions, which brings the shift to its full Strength
        // of 40, pointing back to the middle.
        window.Rect.AnchoredPosition = new(640, 360);
        Wait(0.1);
        Assert.Equal(40, picture.Rect.AnchoredPosition.Length(), 0.1f);
        Assert.True(picture.Rect.AnchoredPosition is { X: < 0, Y: < 0 });
    }

    [Fact]
    public void Copies_of_a_looping_thing_start_anywhere()
    {
        var places = Enumerable.Range(0, 5).Select(_ =>
        {
            // Declared before it is built because the Play lambda captures the variable. The
            // lambda runs later, when the animator is assigned.
            Animator animator = null!;
            animator = new Animator
            {
                States = [new("Swing") { Loops = true, Play = motion => motion.Append(animator.Rect.MoveLocalTo(new(100, 0, 0), 1).Ease(Ease.Linear)) }],
            };
            Put(new ShuffleAnimator(), animator);
            return animator;
        }).ToArray();
        Wait(0.05);
        // Without a shuffled start, all five would have the same progress after the same 0.05
        // seconds.
        Assert.Equal(5, places.Select(animator => MathF.Round((float)animator.Progress(), 4)).Distinct().Count());
    }

    [Fact]
    public void A_thing_stays_over_what_another_camera_shows()
    {
        // Both cameras stand at the origin, and far shows ten times the height of near. The label
        // must therefore be at ten times the hero's x and y to cover it, while z stays 5.
        Camera near = new() { IsFlat = true, Height = 10 }, far = new() { IsFlat = true, Height = 100 };
        var hero = Screen.Test.Put(new SceneObject("Hero") { Transform = { LocalPosition = new(2, 1, 5) } });
        Screen.Test.Put(new SceneObject("Near") { Components = [near] });
        Screen.Test.Put(new SceneObject("Far") { Components = [far] });
        var label = new AttachCameraPoint();
        Screen.Test.Put(new SceneObject("Label") { Components = [label] });
        label.Initialize(hero.Transform, near, far);
        Wait(0.1);
        Assert.True(Vector3.Distance(new(20, 10, 5), label.Transform.Position) < 0.01f);
    }

    [Theory]
    [InlineData(3, new[] { 0.3f, 0.05f, 0 })]
    [InlineData(2, new[] { 0.05f, 0 })]
    [InlineData(1, new[] { 0f })]
    public void A_trail_rises_towards_its_end(int points, float[] heights)
    {
        // With 100 seconds of life no point expires during the test, so the count depends on the
        // moves alone.
        var trail = new Trail { Seconds = 100 };
        var comet = Screen.Test.Put(new SceneObject("Comet") { Components = [trail, new TrailRendererYAxisOverride()] });
        Wait(0.1);
        // Drops what the first frames left behind, so that each turn of the loop accounts for one
        // point.
        trail.Points.Clear();
        for (int i = 0; i < points; i++)
        {
            comet.Transform.Position += Vector3.UnitX;
            Wait(1 / 60.0);
        }
        Assert.Equal(heights, trail.Points.Select(point => MathF.Round(point.Y, 3)));
    }

    [Theory]
    [InlineData(AspectMode.FitInParent, 100, 100)]
    [InlineData(AspectMode.CoverParent, 200, 200)]
    [InlineData(null, 30, 40)]
    public void A_rectangle_takes_the_shape_of_its_picture(AspectMode? mode, float width, float height)
    {
        var image = new Image { Picture = Plain(50, 50) };
        var fitter = new ImageAspectRatioFitter { AspectMode = mode };
        var thing = new ScreenObject("Image") { Place = (At.Center, 0, 0, 30, 40), Components = [image, fitter] };
        Put(new ScreenObject("Frame") { Place = (At.Center, 0, 0, 200, 100), Children = [thing] });
        Wait(0.1);
        Assert.Equal(new Vector2(width, height), thing.Rect.Size);
        // The true ratio is 1 / 2000 = 0.0005, but the fitter goes no lower than 0.001. It keeps
        // the ratio up to date even when no mode is set.
        image.Picture = Plain(1, 2000);
        Wait(0.1);
        Assert.Equal(0.001f, fitter.AspectRatio);
    }

    [Fact]
    public void A_rectangle_without_size_or_picture_waits_for_both()
    {
        var thing = new ScreenObject("Image") { Fill = default, Components = [new Image(), new ImageAspectRatioFitter { AspectMode = AspectMode.FitInParent }] };
        var frame = Put(new ScreenObject("Frame") { Place = (At.Center, 0, 0, 0, 0), Children = [thing] });
        Wait(0.1);
        frame.Rect.SizeDelta = new(200, 100);
        Wait(0.1);
        // Without a picture the ratio counts as 1, so the largest square in 200 by 100 is taken.
        // The 80 by 20 picture then makes it 4 to 1.
        Assert.Equal(new Vector2(100), thing.Rect.Size);
        thing.GetComponent<Image>()!.Picture = Plain(80, 20);
        Wait(0.1);
        Assert.Equal(new Vector2(200, 50), thing.Rect.Size);
    }

    [Fact]
    public void Lines_in_the_plane_are_equal_by_value()
    {
        var line = new Plane2D(1, 0, 2);
        Assert.Equal(5, line.Dot(new Vector2(3, 5)));
        // Equality allows a small difference: 1e-6 still counts as equal, 1e-4 does not.
        Assert.True(line == new Plane2D(new Vector3(1, 1e-6f, 2)) && line.Equals((object)new Plane2D(new Plane3(Vector3.UnitX, 2))));
        Assert.True(line != new Plane2D(1, 0, 2.0001f) && !line.Equals(null));
        Assert.Equal("{Normal:<1, 0> D:2}", line.ToString());
    }

    private static Picture Plain(float width, float height) =>
        PictureComposer.Compose(new Vector2(width, height), 1, static canvas => canvas.Clear(SKColors.White));
}
