/*
 * Checks that graphics which look alike share one painted picture, and that the picture outlives
 * its users for a while. A test graphic counts its paintings in a static field, so the count tells
 * how often a picture was made and not how often it was shown. Kept pictures are shared beyond a
 * single world, so each test first calls KeptPicture.ForgetUnused.
 */
using SkiaSharp;

namespace Engine.Tests;

public sealed class SharedPictureTests
{
    /// <summary>
    /// Raised with Interlocked because Paint may run on several threads at once.
    /// </summary>
    private static int paintings;

    [Theory]
    [InlineData(2)]
    [InlineData(40)]
    public void Graphics_alike_are_painted_once_and_kept_for_the_next_that_come(int count)
    {
        // A red picture left by another test would spare the first painting and make the counts
        // too low.
        KeptPicture.ForgetUnused();
        paintings = 0;
        using var test = new TestWorld();
        using var view = new OffscreenView(test.World, 400, 400);
        var screen = test.Put(new ScreenObject("Screen") { Components = [new ScreenCanvas { Reference = new(400, 400) }] });

        var first = Put(screen, count, i => SKColors.Red);
        test.Frames(2);
        Assert.Equal(1, paintings);
        Assert.Equal(SKColors.Red, view.PixelAt(5, 5));

        // The colours are opaque and differ by i in their lowest part, so no two tiles can share
        // and each needs a painting of its own.
        Put(screen, count, i => new SKColor((uint)(0xFF000000 + i)));
        test.Frames(2);
        Assert.Equal(1 + count, paintings);

        // One tile leaves the shared red picture; its neighbours keep it, so just one painting is
        // added.
        first.GetComponentInChildren<Tile>()!.Tone = SKColors.Lime;
        test.Frames(2);
        Assert.Equal(2 + count, paintings);

        // Nobody uses the red picture now, yet the new red tiles find it still kept and the count
        // stays the same.
        first.Destroy();
        Put(screen, count, i => SKColors.Red);
        test.Frames(2);
        Assert.Equal(2 + count, paintings);
        Assert.Equal(SKColors.Red, view.PixelAt(5, 5));
        Assert.DoesNotContain(test.Log, line => line.Level == LogLevel.Error);
    }

    [Fact]
    public void What_fails_on_another_thread_is_told_in_its_turn_and_stops_nobody()
    {
        KeptPicture.ForgetUnused();
        using var test = new TestWorld();
        using var view = new OffscreenView(test.World, 400, 400);
        var screen = test.Put(new ScreenObject("Screen") { Components = [new ScreenCanvas { Reference = new(400, 400) }] });
        // One tile of 20 throws while it is painted. The others lie in the same place and must
        // still show red.
        Put(screen, 20, i => i == 3 ? SKColor.Empty : SKColors.Red);
        test.Frames(2);
        Assert.Single(test.Log, line => line.Text.Contains("can't be painted"));
        Assert.Equal(SKColors.Red, view.PixelAt(5, 5));
    }

    /// <summary>
    /// All tiles cover the same square of 20 by 20 in the upper left corner, so the pixel at (5, 5)
    /// shows the one on top.
    /// </summary>
    private static SceneObject Put(SceneObject screen, int count, Func<int, SKColor> tone)
    {
        var group = new ScreenObject("Group")
        {
            Fill = new(0),
            Children = [.. Enumerable.Range(0, count).Select(i => new ScreenObject("Tile") { Box = (0, 0, 20, 20), Components = [new Tile { Tone = tone(i) }] })],
        };
        group.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        return group;
    }

    private sealed class Tile : Graphic
    {
        private SKColor tone;

        public SKColor Tone { get => tone; set => ChangeContent(ref tone, value); }

        /// <summary>
        /// The colour alone decides what the tile looks like, so equal colours mean equal pictures.
        /// </summary>
        protected override object? Likeness => tone;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            if (tone == SKColor.Empty) throw new InvalidOperationException("No colour.");
            Interlocked.Increment(ref paintings);
            canvas.Clear(tone);
        }
    }
}
