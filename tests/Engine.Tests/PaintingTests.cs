/*
 * Tests painting through an offscreen view: a test puts coloured squares on one screen, changes
 * the scene, runs frames of the test world and only then reads single pixels or the number of
 * paints. The constructor builds the view on the world and then the screen that Add hangs its
 * squares under. A square added at (100, 100) covers the pixels from 100 to 200 both ways, which
 * is where the coordinates in the tests come from. Dispose adds a last check on the log to each
 * test.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>What a screen looks like, pixel by pixel, and when it is painted.</summary>
public sealed class PaintingTests : IDisposable
{
    private static readonly SKColor Paper = SKColors.White, Red = SKColors.Red, Blue = SKColors.Blue;

    private readonly TestWorld test = new();
    private readonly OffscreenView view;
    private readonly SceneObject screen;

    public PaintingTests()
    {
        view = new OffscreenView(test.World) { Background = Paper };
        screen = test.Put(new ScreenObject("Screen") { Components = [new ScreenCanvas()] });
    }

    public void Dispose()
    {
        // An error in the log fails a test even if its pixels were right, so a test that provokes
        // one has to clear the log before it ends.
        Assert.DoesNotContain(test.Log, line => line.Level == LogLevel.Error);
        view.Dispose();
        test.Dispose();
    }

    [Fact]
    public void Nothing_is_painted_while_nothing_changes()
    {
        var thing = Add(100, 100, Red);
        int recipes = 0;
        // The counter never falls below zero, so this paints red each time; the condition is there
        // to count how often the recipe runs.
        thing.GetComponent<Painted>()!.Draw = (canvas, _) => canvas.Clear(recipes++ >= 0 ? Red : Blue);
        test.Frames(10);
        Assert.Equal((1, 1), (view.PaintCount, recipes));

        // A move costs one more paint but no new run of the recipe: the picture already drawn is
        // used again at 150 to 250, so x = 120 shows paper.
        thing.Rect.AnchoredPosition += new Vector2(50, 0);
        test.Frames(10);
        Assert.Equal((2, 1), (view.PaintCount, recipes));
        Assert.Equal((Paper, Red), (view.PixelAt(120, 150), view.PixelAt(170, 150)));

        thing.GetComponent<Painted>()!.Repaint();
        test.Frames(10);
        Assert.Equal((3, 2), (view.PaintCount, recipes));
    }

    [Fact]
    public void What_moved_roughly_is_sharp_again_at_rest()
    {
        var thing = Add(100, 100, Red);
        test.Frames(1);
        // Half a unit to the right leaves the pixel column at x = 100 only half covered, so the
        // moving frame shows a mix of red and paper there.
        thing.Rect.AnchoredPosition += new Vector2(0.5f, 0);
        test.Frames(1);
        Assert.NotEqual(Red, view.PixelAt(100, 150));
        // After a frame without movement the square must sit on whole pixels. It may settle to
        // either side, hence red or paper, but no mix.
        test.Frames(1);
        Assert.Contains(view.PixelAt(100, 150), (SKColor[])[Red, Paper]);

        // A scale of 1.005 turns 100 into 100.5, again no whole number. Three frames are given to
        // settle; after them the paint count must stand still.
        thing.Rect.LocalScale = new Vector3(1.005f);
        test.Frames(3);
        int painted = view.PaintCount;
        test.Frames(5);
        Assert.Equal(painted, view.PaintCount);
        Assert.Equal(Red, view.PixelAt(150, 150));
    }

    [Theory]
    [InlineData(1280, 720, 150, 150)]
    [InlineData(2560, 1440, 300, 300)]
    [InlineData(1280, 1440, 150, 150)]
    [InlineData(2560, 720, 150, 150)]
    public void A_screen_keeps_its_size_in_a_window_of_any_shape(int width, int height, int x, int y)
    {
        Add(100, 100, Red);
        test.World.Display.Resize(width, height);
        test.Frames(2);
        Assert.Equal(Red, view.PixelAt(x, y));
        // The smaller ratio decides, so 1280 by 720 units fit and the other side gains room: a
        // window of 2560 by 720 gives min(2, 1) = 1 and a screen of 2560 by 720 units. At 2560 by
        // 1440 the scale is 2, which puts the point 150 at pixel 300.
        float scale = Math.Min(width / 1280f, height / 720f);
        Assert.Equal(new Vector2(width / scale, height / scale), screen.Rect.Size);
    }

    [Fact]
    public void Later_ones_cover_earlier_ones_unless_their_order_says_otherwise()
    {
        var below = Add(100, 100, Red);
        Add(100, 100, Blue);
        test.Frames(1);
        Assert.Equal(Blue, view.PixelAt(150, 150));

        // Order 1 beats the later sibling, which has no override. Disabling the component must
        // bring the sibling order back without removing it.
        var lifted = below.AddComponent(new SortingOverride { Order = 1 });
        test.Frames(1);
        Assert.Equal(Red, view.PixelAt(150, 150));

        lifted.Enabled = false;
        test.Frames(1);
        Assert.Equal(Blue, view.PixelAt(150, 150));

        below.Rect.SetAsLastSibling();
        test.Frames(1);
        Assert.Equal(Red, view.PixelAt(150, 150));

        // A canvas of greater depth covers the first screen whatever the order inside that one,
        // and uncovers it when it is made inactive.
        var dialog = test.Put(new ScreenObject("Dialog") { Components = [new ScreenCanvas { Depth = 5 }, Flat(Blue)] });
        test.Frames(1);
        Assert.Equal(Blue, view.PixelAt(150, 150));
        dialog.Active = false;
        test.Frames(1);
        Assert.Equal(Red, view.PixelAt(150, 150));
    }

    [Fact]
    public void A_group_fades_everything_in_it_once()
    {
        var panel = Add(100, 100, Red);
        var child = new ScreenObject("Child") { Components = [Flat(Red)] };
        // Places the child at x = 200 to 300, beside the panel, so both pixels show one layer of
        // red. If the alpha were applied to the child twice, its green would be about 191 instead
        // of 127.
        child.Rect.Place(At.TopRight, 100, 0, 100, 100);
        child.Transform.SetParent(panel.Transform, keepWorldPlace: false);
        var group = panel.AddComponent(new GroupAlpha { Alpha = 0.5f });
        test.Frames(1);
        Assert.InRange(view.PixelAt(150, 150).Green, 125, 129);
        Assert.Equal(view.PixelAt(150, 150), view.PixelAt(250, 150));

        // A button on the panel does not let the panel shine through.
        var button = new ScreenObject("Button") { Components = [Flat(Blue)] };
        button.Rect.Place(At.Center, 0, 0, 20, 20);
        button.Transform.SetParent(panel.Transform, keepWorldPlace: false);
        test.Frames(1);
        // The group is blended as one picture: blue first covers red, then half of it over white
        // gives about (127, 127, 255). Fading each graphic by itself would give about (127, 64,
        // 191).
        Assert.InRange(view.PixelAt(150, 150).Red, 125, 129);
        Assert.InRange(view.PixelAt(150, 150).Green, 125, 129);
        Assert.Equal(255, view.PixelAt(150, 150).Blue);

        child.AddComponent(new GroupAlpha { IgnoresParents = true });
        test.Frames(1);
        Assert.Equal(Red, view.PixelAt(250, 150));

        group.Alpha = 0;
        test.Frames(1);
        Assert.Equal(Paper, view.PixelAt(150, 150));
    }

    [Fact]
    public void A_mask_shows_its_subtree_only_inside_its_shape()
    {
        var panel = Add(100, 100, Red);
        var mask = panel.AddComponent(new Mask());
        var child = new ScreenObject("Child") { Components = [Flat(Blue)] };
        // Negative margins make the child reach from 50 to 250, so the mask has something to cut
        // off at the panel's edges of 100 and 200.
        child.Rect.Stretch(-50, -50, -50, -50);
        child.Transform.SetParent(panel.Transform, keepWorldPlace: false);
        test.Frames(1);
        Assert.Equal((Paper, Blue, Blue), (view.PixelAt(90, 150), view.PixelAt(101, 101), view.PixelAt(150, 150)));

        // The corner's arc is centred on (140, 140). Pixel (101, 101) lies about 55 away, beyond
        // the radius of 40, so the panel's own red must vanish there as well.
        mask.Radius = 40;
        test.Frames(1);
        Assert.Equal((Paper, Blue), (view.PixelAt(101, 101), view.PixelAt(150, 150)));

        (mask.Radius, mask.Softness) = (0, 30);
        test.Frames(1);
        Assert.Equal(Blue, view.PixelAt(150, 150));
        // Blue holds no red and paper holds 255, so the red channel tells how far the edge has
        // faded at each place.
        byte nearEdge = view.PixelAt(108, 150).Red, further = view.PixelAt(120, 150).Red;
        Assert.True(nearEdge > further && nearEdge < 255, $"The edge fades: {nearEdge}, {further}");
        Assert.Equal(Paper, view.PixelAt(98, 150));
    }

    [Fact]
    public void A_graphic_can_be_shown_in_part()
    {
        var face = Add(100, 100, Red).GetComponent<Painted>()!;
        // For each way, a point that the first fifth uncovers; its mirror image through the centre
        // (150, 150) must stay paper. FromLeft shows 100 to 120, so 110 is red and 190 is not.
        // Clockwise opens 72 degrees from the top, and (160, 110) lies at about 14.
        var open = new Dictionary<FillWay, (int X, int Y)>
        {
            [FillWay.FromLeft] = (110, 150), [FillWay.FromRight] = (190, 150), [FillWay.FromTop] = (150, 110),
            [FillWay.FromBottom] = (150, 190), [FillWay.Clockwise] = (160, 110), [FillWay.CounterClockwise] = (140, 110),
        };
        face.Fill = 0.2f;
        foreach (var (way, (x, y)) in open)
        {
            face.FillWay = way;
            test.Frames(1);
            // The way stands on both sides only so that a failure names its case.
            Assert.Equal((way, Red, Paper), (way, view.PixelAt(x, y), view.PixelAt(300 - x, 300 - y)));
        }
    }

    [Fact]
    public void The_pointer_goes_through_where_a_graphic_has_nothing()
    {
        var face = Add(100, 100, Red).GetComponent<Painted>()!;
        face.Draw = static (canvas, size) => canvas.DrawCircle(size.Width / 2, size.Height / 2, 50, new SKPaint { Color = Red });
        // With the threshold untouched the whole rectangle counts, even a corner the circle leaves
        // empty: (2, 2) is about 68 from the centre and the radius is 50. Points are in the
        // graphic's own coordinates, not the screen's.
        Assert.True(face.Contains(new Vector2(2, 2)));
        face.HitThreshold = 0.5f;
        Assert.False(face.Contains(new Vector2(2, 2)));
        Assert.True(face.Contains(new Vector2(50, 50)));
        Assert.False(face.Contains(new Vector2(150, 50)));
    }

    [Fact]
    public void Effects_change_colours_and_follow_their_values()
    {
        var face = Add(100, 100, Red).GetComponent<Painted>()!;
        // Expected colours 10 pixels inside the left and right edges. A half wipe changes sides at
        // x = 150; the hole's centre (10, 50) is in the graphic's own units and lands on pixel
        // (110, 150).
        var effects = new (Effect Effect, SKColor At110, SKColor At190)[]
        {
            (new ColorShift { Hue = 240 }, Blue, Blue),
            (new GradientMap { Colors = [Blue, Blue] }, Blue, Blue),
            (new CutOff { Amount = 1 }, Paper, Paper),
            (new Wipe { Progress = 0.5f, Next = Plain(Blue) }, Blue, Red),
            (new Wipe { Progress = 0.5f, Next = Plain(Blue), FromRight = true }, Red, Blue),
            (new LightSweep { Progress = 0 }, Red, Red),
            (new RoundHole { Center = new SKPoint(10, 50), Radius = 20 }, Paper, Red),
            (new ScanLines { Strength = 0 }, Red, Red),
        };
        foreach (var (effect, left, right) in effects)
        {
            face.Effect = effect;
            test.Frames(1);
            Assert.Equal((effect.GetType().Name, left, right), (effect.GetType().Name, view.PixelAt(110, 150), view.PixelAt(190, 150)));
        }

        var wipe = new Wipe { Next = Plain(Blue) };
        face.Effect = wipe;
        test.Frames(1);
        Assert.Equal(Red, view.PixelAt(150, 150));
        // The effect is not assigned again: changing its value must be enough to bring a new
        // paint.
        wipe.Progress = 1;
        test.Frames(1);
        Assert.Equal(Blue, view.PixelAt(150, 150));
    }

    [Fact]
    public void Screens_not_seen_for_long_give_their_pictures_up()
    {
        const int screens = 60;
        var painted = new int[screens];
        var all = Enumerable.Range(0, screens).Select(i =>
        {
            // Each page counts its drawings in its own slot and starts inactive, so that it is not
            // drawn before its turn.
            var page = new ScreenObject($"Page {i}") { Active = false, Components = [new Painted { Draw = (_, _) => painted[i]++ }] };
            page.Rect.Stretch();
            page.Transform.SetParent(screen.Transform, keepWorldPlace: false);
            return page;
        }).ToArray();
        void Show(int i)
        {
            foreach (var page in all) page.Active = page == all[i];
            test.Frames(2);
        }
        for (int i = 0; i < screens; i++) Show(i);
        Assert.All(painted, times => Assert.Equal(1, times));
        // The last page but one still has its picture and is not drawn again. Page 0, with 59
        // others shown since, has lost its picture and is drawn a second time.
        Show(screens - 2);
        Show(0);
        Assert.Equal((2, 1), (painted[0], painted[screens - 2]));
    }

    [Fact]
    public void A_failing_graphic_is_logged_and_the_others_are_shown()
    {
        Add(100, 100, Red).GetComponent<Painted>()!.Draw = static (_, _) => throw new InvalidOperationException("No brush");
        Add(300, 100, Blue);
        test.Frames(1);
        Assert.Single(test.Log, line => line.Text.Contains("No brush"));
        // Asks for another paint, in which the same failure must not be logged a second time.
        test.World.Invalidate();
        test.Frames(1);
        Assert.Single(test.Log, line => line.Text.Contains("No brush"));
        // Keeps the expected error from failing the test in Dispose.
        test.Log.Clear();
        Assert.Equal(Blue, view.PixelAt(350, 150));
    }

    private static Painted Flat(SKColor color) => new() { Draw = (canvas, _) => canvas.Clear(color) };

    private static Picture Plain(SKColor color) => PictureComposer.Compose(new Vector2(10, 10), 1, canvas => canvas.Clear(color));

    /// <summary>A square of 100 at a place as on a design sheet.</summary>
    private ScreenObject Add(float x, float y, SKColor color)
    {
        var thing = new ScreenObject(color.ToString()) { Components = [Flat(color)] };
        thing.Rect.Box(x, y, 100, 100);
        thing.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        return thing;
    }
}
