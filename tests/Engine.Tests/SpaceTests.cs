/*
 * Checks how a small 3D world turns into pixels, pointer hits and repaints. The constructor joins
 * the world, a view of 400 by 200 pixels and a main camera; a test then puts graphics before that
 * camera, advances the world with Frames and reads back single pixels, whole captures, hits or
 * counts of paintings. Pixels show what was painted last, so Frames has to come between a change
 * and a look at them. Many expected numbers follow from the camera's angle and the size of the
 * view, and shift if either is changed.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

public sealed class SpaceTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly OffscreenView view;
    /// <summary>
    /// Half the visible height equals the distance at this angle, so the 200 rows give 100 / z
    /// pixels per unit: 20 at a distance of 5, and 10 at 10.
    /// </summary>
    private readonly Camera camera = new() { FieldOfView = 90 };

    public SpaceTests()
    {
        view = new OffscreenView(test.World, 400, 200);
        test.Put(new SceneObject("Camera") { Tag = Camera.MainTag, Components = [camera] });
    }

    public void Dispose()
    {
        view.Dispose();
        test.Dispose();
    }

    /// <summary>
    /// One colour fills the whole area, so a single pixel tells which sheet lies there.
    /// </summary>
    private static SpacePicture Sheet(SKColor color, float width = 2, float height = 2) => new()
    {
        Size = new(width, height), TakesPointer = true,
        Draw = (canvas, size) =>
        {
            using var paint = new SKPaint { Color = color };
            canvas.DrawRect(0, 0, size.Width, size.Height, paint);
        },
    };

    /// <summary>
    /// Hands back the graphic and not its scene object, so a test keeps the concrete type and can
    /// go on to set Order, Effect or Alpha.
    /// </summary>
    private T Put<T>(Vector3 place, T thing) where T : SpaceGraphic
    {
        test.Put(new SceneObject(typeof(T).Name) { Components = [thing] }).Transform.Position = place;
        return thing;
    }

    [Fact]
    public void Points_of_the_world_and_of_the_screen_match()
    {
        Assert.Same(camera, Camera.Main);
        AssertNear(new(200, 100, 5), camera.WorldToScreen(new(0, 0, 5)));
        // At a distance of 5, 5 units are 100 pixels, hence 200 + 100 and 100 + 100. Y grows
        // upwards here, and z keeps the distance, without which there would be no way back to the
        // world.
        AssertNear(new(300, 200, 5), camera.WorldToScreen(new(5, 5, 5)));
        AssertNear(new(0.75f, 1, 5), camera.WorldToViewport(new(5, 5, 5)));

        camera.Transform.Position = new(3, 10, -4);
        camera.Transform.LookAt(new(0, 0, 2));
        // With the camera moved, tilted and confined to a quarter of the view, a mistake in one
        // conversion can't hide behind zeros as it could at the origin.
        camera.Viewport = (new(0.5f, 0), new(1, 0.5f));
        foreach (bool isFlat in (bool[])[false, true])
        {
            camera.IsFlat = isFlat;
            var place = new Vector3(0.7f, 0.2f, 1.5f);
            var point = camera.WorldToScreen(place);
            AssertNear(place, camera.ScreenToWorld(point));
            AssertNear(place, camera.ViewportToWorld(camera.WorldToViewport(place)));
            var ray = camera.ScreenPointToRay(new(point.X, point.Y));
            // The plane lies at the height of the place, 0.2, so the ray through its screen point
            // has to meet the plane at that very place.
            Assert.True(new Plane3(Vector3.UnitY, new Vector3(0, 0.2f, 0)).TryHit(ray, out float distance));
            AssertNear(place, ray.At(distance));
        }
    }

    [Fact]
    public void Rays_meet_planes_and_boxes()
    {
        var down = new Ray(new(0, 5, 0), -Vector3.UnitY);
        // For a level plane only the height of its point matters, not the 9s: from y 5 down to y 1
        // is 4.
        var floor = new Plane3(Vector3.UnitY, new Vector3(9, 1, 9));
        Assert.True(floor.TryHit(down, out float distance));
        Assert.Equal(4, distance);
        Assert.False(floor.TryHit(new Ray(new(0, 5, 0), Vector3.UnitY), out _));
        Assert.False(floor.TryHit(new Ray(new(0, 5, 0), Vector3.UnitX), out _));

        // The second vector is the full size, so the box reaches from (-1, 0, -2) to (1, 2, 2),
        // and the ray from y 5 meets its top after 3.
        var box = new Box3(new(0, 1, 0), new(2, 2, 4));
        Assert.True(box.TryHit(down, out distance));
        Assert.Equal(3, distance);
        // This ray starts within the box, which counts as a hit at distance 0 and not at the far
        // side.
        Assert.True(box.TryHit(new Ray(new(0, 1, 0), Vector3.UnitX), out distance));
        Assert.Equal(0, distance);
        Assert.False(box.TryHit(new Ray(new(5, 5, 0), -Vector3.UnitY), out _));
        Assert.False(box.TryHit(new Ray(new(0, 5, 0), Vector3.UnitY), out _));
        Assert.True(box.TryHit(new Ray(new(1, 5, 0), -Vector3.UnitY), out _)); // along its very side
        Assert.Equal(new Vector3(1, 2, 0.5f), box.ClosestPoint(new(7, 7, 0.5f)));
        Assert.True(box.Contains(new(1, 1, 2)));
    }

    [Fact]
    public void Nearer_things_lie_above_unless_they_are_ordered()
    {
        var near = Put(new(0, 0, 5), Sheet(SKColors.Red));
        var far = Put(new(0, 0, 10), Sheet(SKColors.Blue, 8, 8));
        test.Frames(2);
        // Red is 2 * 20 pixels wide, from 180 to 220, and blue 8 * 10, from 160 to 240; so 225
        // lies on blue beside the red, and 245 past both.
        Assert.Equal([SKColors.Red, SKColors.Blue, SKColors.Black], new[] { 200, 225, 245 }.Select(x => view.PixelAt(x, 100)));

        far.Order = 1;
        test.Frames(2);
        Assert.Equal(SKColors.Blue, view.PixelAt(200, 100));
        // The pointer has to follow the order of painting, or a click would go to something that
        // isn't seen there.
        Assert.True(test.World.Input.TryHit(new(200, 100), out var hit));
        Assert.Same(far.SceneObject, hit.Object);
        AssertNear(new(0, 0, 10), hit.WorldPoint);

        far.TakesPointer = false;
        // No frame passes before this: the hit test heeds the new value at once and goes on to the
        // sheet beneath.
        Assert.True(test.World.Input.TryHit(new(200, 100), out hit));
        Assert.Same(near.SceneObject, hit.Object);

        far.SceneObject.Layer = LayerNames.Index("Hidden");
        camera.Layers = ~LayerNames.Mask("Hidden");
        // The far sheet drops out by its layer and the near one by standing behind the camera, so
        // the black pixel needs both rules. The missing hit rests on the second, as the far sheet
        // takes no pointer any more.
        near.SceneObject.Transform.Position = new(0, 0, -5);
        test.Frames(2);
        Assert.Equal(SKColors.Black, view.PixelAt(200, 100));
        Assert.False(test.World.Input.TryHit(new(200, 100), out _));
    }

    [Fact]
    public void Perspective_narrows_what_leans_away()
    {
        var sheet = Put(new(0, 0, 5), Sheet(SKColors.Red, 4, 8));
        sheet.Transform.LocalEulerAngles = new(60, 0, 0); // its upper edge away from the viewer
        test.Frames(2);
        int Width(int row) => Enumerable.Range(0, 400).Count(x => view.PixelAt(x, row) == SKColors.Red);
        // Four units are 400 / depth pixels wide, and the lean of 60 degrees adds up * sin 60 to
        // the depth of 5: about 53 pixels at 3 and 167 at -3.
        int Expected(float up) => (int)Math.Round(2 * 2 * 100 / (5 + (up * MathF.Sin(MathF.PI / 3))));
        var top = camera.WorldToScreen(sheet.Transform.TransformPoint(new(0, 3, 0)));
        var bottom = camera.WorldToScreen(sheet.Transform.TransformPoint(new(0, -3, 0)));
        // Screen points count y upwards but PixelAt counts rows downwards, hence 200 minus y. The
        // lower row gets more tolerance, since near the viewer the width changes faster from row
        // to row.
        Assert.InRange(Width(200 - (int)top.Y), Expected(3) - 2, Expected(3) + 2);
        Assert.InRange(Width(200 - (int)bottom.Y), Expected(-3) - 4, Expected(-3) + 4);
    }

    [Fact]
    public void A_disc_shows_its_face_or_its_side()
    {
        var disc = Put(new(0, 0, 5), new SpaceDisc
        {
            Radius = 1, Thickness = 0.6f, Layers = [new(0, 1, SKColors.Lime)],
            Draw = static canvas =>
            {
                using var paint = new SKPaint { Color = SKColors.Red, IsAntialias = true };
                canvas.DrawCircle(0, 0, 100, paint);
            },
        });
        disc.Transform.LocalEulerAngles = new(-90, 0, 0); // its upper face to the viewer
        foreach (int frames in (int[])[1, 3]) // turning at first, then at rest
        {
            test.Frames(frames);
            Assert.Equal(SKColors.Red, view.PixelAt(200, 100));
            Assert.Equal(SKColors.Red, view.PixelAt(217, 100));
            // The radius is about 20 pixels: 17 to one side is still on the disc, but 17 both ways
            // is some 24 from its centre. A square face would fail here.
            Assert.Equal(SKColors.Black, view.PixelAt(217, 117));
        }
        disc.Transform.LocalEulerAngles = default;
        test.Frames(3);
        var side = view.PixelAt(200, 100);
        // The bounds leave room for a shaded lime, yet rule out the red face, white and the black
        // background.
        Assert.True(side.Green > 100 && side.Red < 120, $"{side}");
        Assert.Equal(SKColors.Black, view.PixelAt(200, 112));
    }

    [Fact]
    public void A_large_leaning_picture_looks_the_same_in_motion_and_at_rest()
    {
        var sheet = new SpacePicture
        {
            Size = new(9, 6),
            Draw = static (canvas, size) =>
            {
                using var paint = new SKPaint();
                for (int i = 0; i < 18; i++)
                {
                    paint.Color = i % 2 == 0 ? SKColors.White : SKColors.Navy;
                    canvas.DrawRect(i * 50, 0, 50, size.Height, paint);
                }
            },
        };
        Put(new(0, -0.5f, 2.6f), sheet).Transform.LocalEulerAngles = new(50, 0, 0);
        test.Frames(3);
        using var atRest = view.Capture();
        for (int i = 1; i <= 4; i++)
        {
            // Four such steps are far too small to be seen, but they change the position in each
            // frame, so both captures should show the same stripes.
            sheet.Transform.LocalPosition += new Vector3(0, 0, 0.00002f);
            test.Frames(1);
        }
        using var moving = view.Capture();
        int different = 0;
        for (int x = 0; x < 400; x++)
        {
            for (int y = 0; y < 200; y++)
            {
                // White has a red of 255 and navy of 0, so a pixel counts when it has changed its
                // stripe, not when a smooth edge came out a little differently. The limit of 400
                // is half a percent of the view.
                if (Math.Abs(atRest.GetPixel(x, y).Red - moving.GetPixel(x, y).Red) > 200) different++;
            }
        }
        Assert.True(different < 400, $"{different} pixels differ.");
    }

    [Fact]
    public void The_sides_of_a_large_picture_stay_straight_while_it_moves()
    {
        var sheet = Put(new(0, 0, 2.8f), Sheet(SKColors.White, 9, 6));
        sheet.Reach = 10;
        sheet.Transform.LocalEulerAngles = new(2, 0, 0);
        for (int i = 0; i < 4; i++)
        {
            sheet.Transform.LocalPosition += new Vector3(0, 0, 0.01f);
            test.Frames(1);
        }
        using var moving = view.Capture();
        // The sum of red over the left half of a row gives the place of the left side to a
        // fraction of a pixel. The sheet is taller than the view, so its side crosses all of these
        // rows.
        float[] sides = [.. Enumerable.Range(5, 190).Select(y => Enumerable.Range(0, 200).Sum(x => moving.GetPixel(x, y).Red / 255f))];
        Assert.True(MathF.Abs(sides[^1] - sides[0]) > 4, "It leans too little to tell.");
        // An even slant spreads some 11 pixels over 190 rows, far less than 0.6 for each, whereas
        // a side broken into steps would jump somewhere.
        Assert.All(sides.Zip(sides.Skip(1)), static pair => Assert.InRange(MathF.Abs(pair.Second - pair.First), 0, 0.6f));
    }

    [Fact]
    public void When_a_camera_comes_to_rest_its_things_are_sharpened_a_few_at_a_time()
    {
        const int count = 9;
        int paintings = 0;
        for (int i = 0; i < count; i++)
        {
            var sheet = Put(new(i - 4, 0, 5), new SpacePicture { Draw = (canvas, _) => { paintings++; canvas.Clear(SKColors.Red); } });
            sheet.Transform.LocalEulerAngles = new(50, 0, 0);
        }
        test.Frames(1);
        camera.Transform.Position = new(0, 0.1f, 0);
        test.Frames(1);
        // Nine after two frames means one painting for each picture: the camera's step has added
        // none.
        Assert.Equal(count, paintings);
        for (int frame = 0; frame < 20; frame++)
        {
            int before = paintings;
            test.Frames(1);
            // At most three in a frame, so the nine repaintings take three frames or more; twenty
            // leave ample room.
            Assert.InRange(paintings - before, 0, 3);
        }
        Assert.Equal(2 * count, paintings);
        int frames = view.PaintCount;
        test.Frames(5);
        Assert.Equal(frames, view.PaintCount);
    }

    [Fact]
    public void A_large_picture_that_comes_to_rest_is_painted_on_another_thread()
    {
        int lastThread = 0;
        // The rounds run in turn, false first, so shown[0] is painted on this thread and shown[1]
        // aside. Each sheet is destroyed at the end of its round, or it would lie in the next
        // picture too.
        SKColor[][] shown = [.. new[] { false, true }.Select(isAside =>
        {
            var sheet = Put(new(0, 0, 5), new SpacePicture
            {
                Size = new(6, 4), IsDrawnAside = isAside,
                Draw = (canvas, size) =>
                {
                    lastThread = Environment.CurrentManagedThreadId;
                    canvas.Clear(SKColors.Navy);
                    using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
                    canvas.DrawOval(size.Width / 2, size.Height / 2, 200, 130, paint);
                },
            });
            sheet.Transform.LocalEulerAngles = new(50, 0, 0);
            test.Frames(8);
            Assert.Equal(isAside, lastThread != Environment.CurrentManagedThreadId);
            using var picture = view.Capture();
            sheet.SceneObject.Destroy();
            return picture.Pixels;
        })];
        Assert.Equal(shown[0], shown[1]);
    }

    [Fact]
    public void A_large_picture_that_is_still_transparent_is_painted_on_another_thread()
    {
        // It may be wanted in the very moment between its last stroke and its end: then it is painted here.
        Assert.Contains(Enumerable.Range(0, 5), _ =>
        {
            int paintings = 0, lastThread = 0;
            var sheet = Put(new(0, 0, 5), new SpacePicture
            {
                Size = new(6, 4), IsDrawnAside = true, Alpha = 0,
                Draw = (canvas, _) =>
                {
                    canvas.Clear(SKColors.Navy);
                    // Noted before the count goes up, so whoever reads a count of 1 also finds the
                    // thread of that painting. A later painting on the test's thread would
                    // overwrite it, and the round would return false.
                    lastThread = Environment.CurrentManagedThreadId;
                    Interlocked.Increment(ref paintings);
                },
            });
            test.Frames(2);
            Assert.NotEqual(SKColors.Navy, view.PixelAt(200, 100));
            Assert.True(SpinWait.SpinUntil(() => Volatile.Read(ref paintings) == 1, TimeSpan.FromSeconds(30)));
            sheet.Alpha = 1;
            test.Frames(1);
            Assert.Equal(SKColors.Navy, view.PixelAt(200, 100));
            sheet.SceneObject.Destroy();
            return lastThread != Environment.CurrentManagedThreadId;
        });
    }

    [Fact]
    public void A_tumbling_box_stays_in_motion_while_others_come()
    {
        int paintings = 0;
        var box = Put(new(0, 0, 5), new SpaceBox { Draw = (_, _, _) => paintings++ });
        for (int frame = 0; frame < 8; frame++)
        {
            box.Transform.LocalEulerAngles = new(20, 20 + frame, 0);
            for (int i = 0; frame == 5 && i < 20; i++) Put(new(0, 0, 9), Sheet(SKColors.Red));
            test.Frames(1);
        }
        // Turned about two axes, the box shows three faces. Three paintings thus mean one for
        // each, with none added by the tumbling or by the twenty newcomers.
        Assert.Equal(3, paintings);
    }

    [Fact]
    public void A_box_that_was_too_near_is_seen_without_having_to_move()
    {
        camera.Near = 10;
        Put(new(0, 0, 5), new SpaceBox { Shading = 0, Draw = static (_, canvas, _) => canvas.Clear(SKColors.Red) });
        test.Frames(2);
        camera.Near = 1;
        test.World.Invalidate();
        test.Frames(2);
        Assert.Equal(SKColors.Red, view.PixelAt(200, 100));
    }

    [Fact]
    public void A_leaning_board_is_wiped_into_another()
    {
        using var next = SKSurface.Create(new SKImageInfo(8, 8));
        next.Canvas.Clear(SKColors.Blue);
        var wipe = new Wipe { Next = new Picture(next.Snapshot()), Softness = 0 };
        var sheet = Put(new(0, 0, 5), Sheet(SKColors.Red, 4, 4));
        sheet.Transform.LocalEulerAngles = new(50, 0, 0);
        sheet.Effect = wipe;
        // The checks count on about a tenth of a second per frame: five frames bring the wipe near
        // its half. The sheet spans 160 to 240, so 180 is already blue and 220 is not.
        Tweens.Value(0f, 1f, 1, share => wipe.Progress = share).Ease(Ease.Linear);
        test.Frames(5);
        Assert.Equal((SKColors.Blue, SKColors.Red), (view.PixelAt(180, 100), view.PixelAt(220, 100)));
        test.Frames(6);
        Assert.Equal(SKColors.Blue, view.PixelAt(220, 100));
    }

    [Theory]
    [InlineData(0, 0, 0, BoxFace.Front)]
    [InlineData(0, 90, 0, BoxFace.Right)]
    [InlineData(0, -90, 0, BoxFace.Left)]
    [InlineData(0, 180, 0, BoxFace.Back)]
    [InlineData(-90, 0, 0, BoxFace.Top)]
    [InlineData(90, 0, 0, BoxFace.Bottom)]
    public void A_box_shows_the_face_that_is_turned_to_the_viewer(float x, float y, float z, BoxFace expected)
    {
        SKColor[] colors = [SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.Yellow, SKColors.Cyan, SKColors.Magenta];
        var box = Put(new(0, 0, 5), new SpaceBox
        {
            Size = new(2), Shading = 0, TakesPointer = true,
            Draw = (face, canvas, size) =>
            {
                canvas.Clear(colors[(int)face]);
                using var mark = new SKPaint { Color = SKColors.White };
                canvas.DrawRect(0, 0, size.Width / 4, size.Height / 4, mark); // upper left
            },
        });
        box.Transform.LocalEulerAngles = new(x, y, z);
        test.Frames(2);
        Assert.Equal(colors[(int)expected], view.PixelAt(200, 100));
        // The front is 4 away, at 25 pixels per unit, and spans 175 to 225, with its mark ending
        // near 187. White on the left alone shows that the face is neither mirrored nor turned.
        Assert.Equal((SKColors.White, colors[(int)expected]), (view.PixelAt(180, 80), view.PixelAt(220, 80)));
        Assert.True(test.World.Input.TryHit(new(200, 100), out var hit));
        AssertNear(new(0, 0, 4), hit.WorldPoint);
    }

    [Fact]
    public void A_trail_follows_and_then_catches_up()
    {
        var trail = Put(new(-3, 0, 5), new Trail { Seconds = 0.5f, HeadWidth = 1, TailWidth = 1, TailColor = SKColors.White });
        trail.Transform.MoveTo(new(3, 0, 5), 1).Ease(Ease.Linear);
        test.Frames(10);
        // At 6 units a second, half a second of trail is 3 units: after about one second it
        // reaches from x 0 to 3, pixels 200 to 260.
        Assert.Equal(SKColors.White, view.PixelAt(240, 100));
        Assert.Equal(SKColors.Black, view.PixelAt(170, 100));
        test.Frames(7);
        // The seven frames outlast the trail's 0.5 seconds, so its last points are gone, and after
        // that the view has no reason to paint.
        Assert.Empty(trail.Points);
        Assert.Equal(SKColors.Black, view.PixelAt(240, 100));
        int painted = view.PaintCount;
        test.Frames(10);
        Assert.Equal(painted, view.PaintCount);
    }

    /// <summary>
    /// The tolerance absorbs the rounding of floats, and is the same for world units and for
    /// pixels.
    /// </summary>
    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} instead of {expected}");
}
