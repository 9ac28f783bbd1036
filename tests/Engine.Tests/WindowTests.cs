/*
 * Opens real GameWindow objects on an in-memory screen and judges them by the pixels, frame counts
 * and stored settings they leave behind. Where a player acts, Play keeps the window running on the
 * test's own thread while the player's code runs on another and then asks the world to quit. That
 * code polls: Expect rereads the screen until a colour appears, and Pace waits until enough new
 * frames had the wanted rhythm. A test with a screen creates it first and the window last, so that
 * disposal in reverse order closes the window while its display still exists.
 */
using System.Diagnostics;
using System.Numerics;
using System.Reflection;
using SDL;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>The real window on a virtual screen, with a player before it.</summary>
public sealed class WindowTests
{
    /// <summary>
    /// All have full alpha, because ColorAt builds opaque colours and Expect compares for equality,
    /// alpha included.
    /// </summary>
    private static readonly SKColor Sea = new(0xFF10A5AE), Lemon = new(0xFFFFCC2F), Ink = new(0xFF0F3A50);
    /// <summary>
    /// The limit of a wait, not its length: waits end as soon as their condition holds, so only a
    /// failing test takes this long.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    [Theory]
    [InlineData(WindowPainter.Automatic)]
    [InlineData(WindowPainter.OpenGl)]
    public void It_shows_the_world_takes_clicks_resizes_and_closes(WindowPainter painter)
    {
        using var screen = new VirtualScreen();
        // GetTempFileName creates the file it names. Deleting it leaves a free path, so the store
        // starts without any saved size or place.
        string memory = Path.GetTempFileName();
        File.Delete(memory);
        var store = new PreferenceStore(memory);

        using (var world = new World())
        using (var window = new GameWindow(world, "Window under test", store, painter))
        {
            // Draw leaves plain white, yet the screen must show Sea: Color tints what is drawn, so
            // the click has to change nothing else.
            var face = new Painted { Color = Sea, Draw = static (canvas, _) => canvas.Clear(SKColors.White) };
            var button = new Button();
            button.Clicked += () => face.Color = Lemon;
            var thing = new ScreenObject("Button") { Components = [face, button] };
            thing.Rect.Place(At.Center, 0, 0, 200, 100);
            var root = new ScreenObject("Screen")
            {
                Components = [new ScreenCanvas(), new Painted { Draw = static (canvas, _) => canvas.Clear(Ink) }],
                Children = [thing],
            };
            root.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);

            Play(world, () =>
            {
                // The screen is 1600 by 900 and its middle, 800, 450, is where the pointer rests.
                // The points looked at keep clear of it: this one lies 70 left of the middle and
                // 30 above, on the button; the next lies 320 above, on the background.
                Expect(screen, Sea, 730, 420);
                Expect(screen, Ink, 800, 130);
                screen.Do("mousemove 800 450 click 1");
                Expect(screen, Lemon, 730, 420);

                // Each --sync makes xdotool wait until its step has taken effect, so the window
                // has its new size and place before the next look.
                screen.Do("search --sync --name \"Window under test\" windowsize --sync 1000 400 windowmove --sync 100 100");
                // Now 400 high: the button is smaller, and stands in the new middle.
                Expect(screen, Lemon, 580, 310);
                // The window now covers 100 to 1100 across and 100 to 500 down, so its middle is
                // 600, 300. Background only 50 below that middle shows that the button has shrunk
                // with the window.
                Expect(screen, Ink, 600, 350);

                screen.Do("key F11");
                Expect(screen, Ink, 2, 2);
                // Together with 2, 2 this proves that the window reaches both far corners of the
                // screen.
                Expect(screen, Ink, 1597, 897);
                screen.Do("key F11");
                // Outside the window, which starts at 100, 100 again, the empty screen is black.
                Expect(screen, SKColors.Black, 2, 2);
                Expect(screen, Lemon, 580, 310);
                PressCloseButton();
                // This must be checked before the player returns, since Play then requests the
                // quit itself and the check would prove nothing.
                Assert.True(SpinWait.SpinUntil(() => world.QuitRequested, Patience));
            }, window);
            Assert.True(window.PaintCount > 2);
            // Greek letters and a character beyond 16 bits show whether the text survives the way
            // to the clipboard and back.
            window.ClipboardText = "Καλημέρα 🎲";
            Assert.Equal("Καλημέρα 🎲", window.ClipboardText);
        }
        // Looked at after window and world are disposed. It has to be the size and place given by
        // xdotool, not the 1600 by 900 of the full screen in between.
        Assert.Equal((1000, 400, 100, 100), (store.GetInt("width"), store.GetInt("height"), store.GetInt("x"), store.GetInt("y")));
        File.Delete(memory);
    }

    [Fact]
    public void In_a_new_size_the_last_frame_fills_it_until_the_next_is_painted()
    {
        using var screen = new VirtualScreen();
        using var world = new World();
        using var window = new GameWindow(world, "Slow");
        // A gate in front of painting. It starts open so that the first frames get through; once
        // it is reset, Draw stops inside Wait.
        using var mayPaint = new ManualResetEventSlim(true);
        var color = Sea;
        var slow = new Painted
        {
            Live = true,
            Draw = (canvas, _) =>
            {
                mayPaint.Wait();
                canvas.Clear(color);
            },
        };
        new ScreenObject("Screen") { Components = [new ScreenCanvas(), slow] }.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        Play(world, () =>
        {
            try
            {
                Expect(screen, Sea, 700, 420);
                color = Lemon;
                mayPaint.Reset();
                screen.Do("search --sync --name Slow windowmove --sync 0 0 windowsize --sync 1580 880");
                // This point is 10 pixels inside the new lower right corner. Painting is held up
                // and color is already Lemon, so Sea here comes from an earlier frame stretched to
                // the new size.
                Expect(screen, Sea, 1570, 870);
            }
            finally
            {
                // Opened even if a check fails, as a Draw left waiting could hang the test instead
                // of letting it report.
                mayPaint.Set();
            }
            Expect(screen, Lemon, 1570, 870);
        }, window);
    }

    [Fact]
    public void It_rests_while_nothing_moves_and_wakes_for_other_threads()
    {
        using var screen = new VirtualScreen();
        using var world = new World();
        using var window = new GameWindow(world, "Resting");
        var pace = new Pace(world, window);
        int paintingsAtRest = 0;
        Play(world, () =>
        {
            // A busy machine makes pauses longer, which is no fault of the window.
            pace.Await(10, static pauses => pauses.Average() > 0.07, "rest");
            paintingsAtRest = window.PaintCount;
            pace.Await(10, static pauses => pauses.Average() > 0.07, "rest");
            paintingsAtRest = window.PaintCount - paintingsAtRest;
            // One quick answer is enough. Slow attempts are repeated until Patience runs out, so a
            // busy machine doesn't fail the test.
            for (var watch = Stopwatch.StartNew(); !Wakes();) Assert.True(watch.Elapsed < Patience, "Another thread doesn't wake it.");
        }, window);
        Assert.Equal(0, paintingsAtRest);

        // Sooner than it would have looked around by itself.
        bool Wakes()
        {
            // Waits for a frame to begin first, so that the measuring starts right after it. At
            // rest the next one is more than 0.07 seconds away on average, so one within 0.05 is
            // owed to the wake.
            long before = world.Time.FrameCount;
            while (world.Time.FrameCount == before) Thread.Yield();
            before++;
            var watch = Stopwatch.StartNew();
            World.Wake();
            while (world.Time.FrameCount == before) Thread.Yield();
            return watch.Elapsed.TotalSeconds < 0.05;
        }
    }

    /// <summary>The seconds between the frames of a window.</summary>
    private sealed class Pace
    {
        /// <summary>
        /// Filled by the window's thread and read by the player's, hence locked at every access.
        /// </summary>
        private readonly List<double> frames = [];

        public Pace(World world, GameWindow window)
        {
            var watch = Stopwatch.StartNew();
            int painted = 0;
            world.OnFrame(FramePhase.Input, () =>
            {
                double pause = watch.Elapsed.TotalSeconds;
                watch.Restart();
                lock (frames) frames.Add(pause);
                // An unchanged count means that nothing was painted since the last frame.
                // Otherwise the pause just measured is booked as painting time, and counts once
                // even if several paintings fell into it.
                if (window.PaintCount == painted) return;
                painted = window.PaintCount;
                (Paintings, SecondsPainting) = (Paintings + 1, SecondsPainting + pause);
            });
        }

        public int Paintings { get; private set; }

        /// <summary>From each painting to the frame after it.</summary>
        public double SecondsPainting { get; private set; }

        /// <summary>Until the last so many frames, all of them new, were as they should be.</summary>
        public void Await(int count, Predicate<List<double>> isRight, string what)
        {
            // Frames from before the call don't count. With 40 recorded and a count of 10, nothing
            // is judged until there are 50; after that the last ten are judged anew at every look,
            // so a slow start is forgiven.
            int from = Count();
            for (var watch = Stopwatch.StartNew(); ; Thread.Sleep(2))
            {
                lock (frames)
                {
                    if (frames.Count - from >= count && isRight(frames[^count..])) return;
                }
                if (watch.Elapsed > Patience) Assert.Fail($"There is no {what}.");
            }

            int Count()
            {
                lock (frames) return frames.Count;
            }
        }
    }

    private sealed class Walker : Component
    {
        /// <summary>
        /// Changes the picture in each update without any input, which gives the window a reason to
        /// keep going.
        /// </summary>
        protected override void OnUpdated() => Rect.AnchoredPosition += Vector2.UnitX;
    }

    [Fact]
    public void What_moves_by_itself_moves_at_the_pace_of_the_display()
    {
        using var screen = new VirtualScreen();
        using var world = new World();
        using var window = new GameWindow(world, "Moving");
        var walker = new ScreenObject("Walker") { Components = [new Painted { Live = true, Draw = static (canvas, _) => canvas.Clear(Lemon) }, new Walker()] };
        var root = new ScreenObject("Screen") { Components = [new ScreenCanvas()], Children = [walker] };
        root.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        var pace = new Pace(world, window);
        Play(world, () =>
        {
            pace.Await(60, static pauses => pauses.Average() < 1 / 20.0, "motion");
            screen.Do("search --name Moving windowunmap --sync");
            // Five frames at more than 0.2 seconds each on average: an unmapped window still runs
            // frames, but slowly.
            pace.Await(5, static pauses => pauses.Average() > 0.2, "rest while it is minimised");
            screen.Do("search --name Moving windowmap --sync");
            pace.Await(60, static pauses => pauses.Average() < 1 / 20.0, "motion afterwards");
        }, window);
        const double Jitter = 0.2;
        // Allows about 70 paintings a second, with Jitter for imprecise measuring: 140 paintings
        // must have taken more than 1.8 seconds.
        Assert.True(pace.SecondsPainting + Jitter > pace.Paintings / 70.0, "It is faster than the display.");
    }

    [Fact]
    public void When_the_graphics_card_loses_everything_it_is_painted_anew()
    {
        using var screen = new VirtualScreen();
        using var test = new TestWorld();
        using var window = new GameWindow(test.World, "Losing", painter: WindowPainter.OpenGl);
        var root = new ScreenObject("Screen") { Components = [new ScreenCanvas(), new Painted { Draw = static (canvas, _) => canvas.Clear(Sea) }] };
        test.Put(root);
        test.Frames(2);
        Expect(screen, Sea, 300, 300);

        // Private fields are fetched by name, so renaming them breaks this test when it runs, not
        // when it is compiled.
        var canvas = Hidden(window, "canvas");
        ((GRContext)Hidden(canvas, "context")).AbandonContext();
        // Nothing in the scene has changed, so the repaint has to be asked for.
        test.World.Invalidate();
        test.Frames(1);
        Assert.Contains("painted anew", Assert.Single(test.Log).Text);
        // Sea could be left over from before the loss; only a new colour proves that painting
        // reaches the screen again.
        root.GetComponent<Painted>()!.Draw = static (canvas, _) => canvas.Clear(Lemon);
        test.Frames(1);
        Expect(screen, Lemon, 300, 300);

        static object Hidden(object owner, string field) =>
            owner.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(owner)!;
    }

    [Fact]
    public void A_window_from_a_larger_display_is_made_to_fit()
    {
        using var screen = new VirtualScreen();
        string memory = Path.GetTempFileName();
        // Both x and width exceed the 1600 pixels of this screen, while the height of 800 fits
        // into its 900 and has to stay.
        File.WriteAllText(memory, """{ "Int": { "x": 2000, "y": 100, "width": 3000, "height": 800 } }""");
        using (var world = new World())
        using (new GameWindow(world, "From elsewhere", new PreferenceStore(memory))) Assert.Equal((1600, 800), (world.Display.Size.Width, world.Display.Size.Height));
        File.Delete(memory);
    }

    [Fact]
    public void Without_a_display_it_says_so()
    {
        // This holds for the whole process. Tests that need a display set it again by creating
        // their own VirtualScreen.
        VirtualScreen.UseDisplay(null);
        using var world = new World();
        var problem = Assert.Throws<NoDisplayException>(() => new GameWindow(world, "Nowhere"));
        Assert.Contains("needs a display", problem.Message);
    }

    // Without a window manager there is no frame with such a button.
    private static unsafe void PressCloseButton()
    {
        var closing = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED };
        SDL3.SDL_PushEvent(&closing);
    }

    /// <summary>Lets a player act while the window runs, and ends it whatever happens to him.</summary>
    private static void Play(World world, Action player, GameWindow window)
    {
        var acting = Task.Run(() =>
        {
            try
            {
                player();
            }
            finally
            {
                // Without this a failed player would leave Run going forever. The wake spares a
                // resting window the wait for its next frame.
                world.RequestQuit();
                World.Wake();
            }
        });
        window.Run();
        // Rethrows the player's own exception, so a failed assertion in the other thread fails the
        // test with its own message.
        acting.GetAwaiter().GetResult();
    }

    private static void Expect(VirtualScreen screen, SKColor color, int x, int y)
    {
        var seen = SKColor.Empty;
        for (var watch = Stopwatch.StartNew(); watch.Elapsed < Patience; Thread.Sleep(20))
        {
            // Each look reads the screen afresh, because the painting happens independently of
            // this thread. The last colour seen goes into the message.
            seen = screen.ColorAt(x, y);
            if (seen == color) return;
        }
        Assert.Fail($"At {x}, {y} there is {seen} instead of {color}.");
    }
}
