/*
 * Runs scene transitions and judges them by the colour of a pixel in a small offscreen view. Each
 * scene is a wall of one colour, and the constructor loads the red one, so every test starts with
 * a current scene to leave. The tests then step through frames, collect colours and callbacks, and
 * compare their order. One scene holds a picture whose readiness the test decides, which shows how
 * long a cover waits.
 */
using SkiaSharp;

namespace Externals.UI.Tests;

public sealed class TransitionTests : WidgetTest
{
    private readonly OffscreenView view;
    private readonly SceneLoader scenes;
    private readonly SlowPicture slow = new();

    public TransitionTests()
    {
        view = new OffscreenView(Screen.Test.World, 64, 36);
        scenes = new SceneLoader(Screen.Test.World, new Container());
        // Registering only stores how to build a scene. "Red" is loaded and given time here
        // because the tests read scenes.Current without a null check.
        scenes.Register("Red", () => [Wall(SKColors.Red)]);
        scenes.Register("Blue", () => [Wall(SKColors.Blue)]);
        scenes.Register("Slow", () => [Wall(SKColors.Blue, new Grown(slow))]);
        scenes.Load("Red");
        Wait(0.1);
    }

    public static TheoryData<string> Kinds => ["canvas", "space", "pattern", "at once"];

    public override void Dispose()
    {
        // The view was made over the screen's world, so it goes before the base class disposes of
        // the screen.
        view.Dispose();
        base.Dispose();
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void The_old_scene_goes_then_the_new_one_comes_and_neither_flashes_up(string kind)
    {
        var told = new List<string>();
        // The last callback runs when the screen is covered and the old scene is still the current
        // one, hence "covered Red". The one before it runs at the very end.
        Transition.LoadScene(
            scenes, "Blue", () => Make(kind, FadeType.IN), () => Make(kind, FadeType.OUT), () => told.Add("complete"),
            () => told.Add("covered " + scenes.Current!.Name));
        var seen = new List<SKColor>();
        // Ends once both callbacks have come, or after 200 frames, some 3.3 seconds, so a
        // transition that hangs fails below instead of looping forever.
        while (told.Count < 2 && seen.Count < 200)
        {
            Wait(1 / 60.0);
            seen.Add(view.PixelAt(20, 20));
        }
        Wait(0.1);
        Assert.Equal(["covered Red", "complete"], told);
        Assert.Equal(SKColors.Blue, view.PixelAt(20, 20));
        // A list equal to its own sorted copy never turns back: red may only fall and blue only
        // rise, so neither scene flashes up again.
        Assert.Equal(seen.OrderByDescending(color => color.Red).Select(color => color.Red), seen.Select(color => color.Red));
        Assert.Equal(seen.OrderBy(color => color.Blue).Select(color => color.Blue), seen.Select(color => color.Blue));
        // At least one frame must be all but black, and none may show both colours. This holds for
        // the kind that takes no time as well.
        Assert.Contains(seen, color => color is { Red: < 3, Blue: < 3 });
        Assert.DoesNotContain(seen, color => color is { Red: > 2, Blue: > 2 });
        Assert.DoesNotContain(Screen.Test.World.KeptRoot.Children, kept => kept.Name.Contains("Transition"));
    }

    [Fact]
    public void A_cover_stays_until_a_scene_built_in_a_long_frame_is_complete()
    {
        Transition.LoadScene(scenes, "Slow", () => Make("pattern", FadeType.IN), () => Make("pattern", FadeType.OUT));
        while (scenes.Current!.Name != "Slow") Wait(1 / 60.0);
        // A single frame of a whole second is longer than the 0.4 seconds of the pattern. The
        // cover must stay all the same, as the picture is not ready.
        Screen.Test.Frames(1, 1);
        Wait(0.5);
        Assert.Equal(SKColors.Black, view.PixelAt(20, 20));
        slow.IsReady = true;
        Wait(0.1);
        // A tenth of a second after the picture is ready the scene may only just begin to show.
        // The uncovering starts from then and does not count the time spent waiting.
        Assert.InRange(view.PixelAt(20, 20).Blue, 0, 60);
        Wait(0.5);
        Assert.Equal(SKColors.Blue, view.PixelAt(20, 20));

        slow.IsReady = false;
        Transition.LoadScene(scenes, "Slow", () => Make("canvas", FadeType.IN), () => Make("canvas", FadeType.OUT));
        // The picture never gets ready this time, yet the cover must be gone after 3.5 seconds, so
        // the waiting has a limit.
        Wait(3.5);
        Assert.Equal(SKColors.Blue, view.PixelAt(20, 20));
    }

    [Fact]
    public void Of_a_cross_fade_the_old_scene_stays_in_view_until_the_new_one_is_complete_and_then_gives_way_to_it()
    {
        var fade = new CrossFade();
        bool isOver = false;
        // Both halves come from one CrossFade object, unlike the other tests, which make a
        // separate transition for each half.
        Transition.LoadScene(scenes, "Slow", fade.In, fade.Out, () => isOver = true);
        while (scenes.Current!.Name != "Slow") Wait(1 / 60.0);
        Wait(0.5);
        Assert.Equal(SKColors.Red, view.PixelAt(20, 20));

        slow.IsReady = true;
        var seen = new List<SKColor>();
        while (!isOver && seen.Count < 200)
        {
            Wait(1 / 60.0);
            seen.Add(view.PixelAt(20, 20));
        }
        Assert.Equal(SKColors.Blue, seen[^1]);
        Assert.Contains(seen, static color => color is { Red: > 20, Blue: > 20 });
        // Red and blue add up to about 255 in every frame, so the fade never dips to black. The
        // range leaves room for rounding.
        Assert.All(seen, static color => Assert.InRange(color.Red + color.Blue, 250, 260));
    }

    [Fact]
    public void Nothing_covered_can_be_pressed()
    {
        int clicks = 0;
        var button = new Button();
        button.Clicked += () => clicks++;
        Put(new ScreenObject("Button") { Place = (At.Center, 0, 0, 400, 400), Components = [TestScreen.Face(), button] }, scenes.Current!.Root.Find("Wall")!.Transform);
        Wait(0.1);
        // Selecting the button lets Enter reach it, so the keyboard is tested along with the
        // pointer.
        button.Select();
        Screen.Click(32, 18);
        Assert.Equal(1, clicks);
        bool isOver = false;
        Make("space", FadeType.IN).Fade(() => isOver = true);
        Screen.Click(32, 18);
        Screen.Hit(Key.Enter);
        // The fade has begun but is not over, and neither the click nor Enter may count. Once it
        // is over, Enter counts again and makes it two.
        Assert.Equal((1, false), (clicks, isOver));
        Wait(1);
        Assert.True(isOver);
        Screen.Hit(Key.Enter);
        Assert.Equal(2, clicks);
    }

    private static ScreenObject Wall(SKColor color, Component? other = null) => new("Wall")
    {
        Components = [new ScreenCanvas(), new Painted { Live = true, Draw = (canvas, _) => canvas.DrawColor(color) }, other ?? new LayoutElement()],
    };

    /// <summary>
    /// Any other name, such as "pattern", gives the cut-off pattern, which takes 0.4 seconds where
    /// the timed fades take 0.2.
    /// </summary>
    private static TransitionBase Make(string kind, FadeType type) => kind switch
    {
        "canvas" => new CanvasFade(type, 0.2f),
        "at once" => new CanvasFade(type, 0),
        "space" => new SpaceFade(type),
        _ => new MaterialTransitionType(new CutOff(), type, 0.4f),
    };

    private sealed class CanvasFade : CanvasColorFadeType
    {
        /// <summary>
        /// IN covers the scene, from clear to black, and OUT uncovers it, from black to clear.
        /// </summary>
        public CanvasFade(FadeType type, float seconds) : base(seconds) =>
            (ColorStart, ColorEnd) = type == FadeType.IN ? (SKColors.Black.WithAlpha(0), SKColors.Black) : (SKColors.Black, SKColors.Black.WithAlpha(0));
    }

    private sealed class SpaceFade : ColorFadeType
    {
        public SpaceFade(FadeType type) : base(0.2f) =>
            (ColorStart, ColorEnd) = type == FadeType.IN ? (SKColors.Black.WithAlpha(0), SKColors.Black) : (SKColors.Black, SKColors.Black.WithAlpha(0));
    }

    /// <summary>
    /// Prepare finishes at once while IsReady stays as the test set it, so readiness depends on the
    /// flag alone.
    /// </summary>
    private sealed class SlowPicture : IPrepared
    {
        public bool IsReady { get; set; }

        public Task Prepare() => Task.CompletedTask;
    }

    private sealed class Grown(SlowPicture picture) : GrownGraphic
    {
        protected override IReadOnlyList<IPrepared> Materials => [picture];

        /// <summary>
        /// Paints nothing, so the colour of the wall stays visible at the pixel that is read.
        /// </summary>
        protected override void Paint(SKCanvas canvas, SKSize size) { }
    }
}
