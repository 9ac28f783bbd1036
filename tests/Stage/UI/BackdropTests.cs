/*
 * Checks that a Backdrop keeps covering the whole screen while the window changes its size, by
 * reading pixels near the far corner after each frame.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Tests.Stage;

public sealed class BackdropTests
{
    [Fact]
    public void Behind_a_dialog_the_screen_stays_in_the_shade_while_the_window_changes()
    {
        using var stage = new Stage();
        new ScreenObject("Screen")
        {
            Components = [new ScreenCanvas(), new Painted { Draw = static (canvas, _) => canvas.Clear(SKColors.White) }],
            Children = [new ScreenObject("Backdrop") { Fill = new(0), Components = [new Backdrop()] }],
        }.Transform.SetParent(stage.World.Root.Transform, keepWorldPlace: false);
        using var view = new OffscreenView(stage.World);
        stage.Run(1);
        // The wall is pure white, 255, so a red of 200 or less shows that the shade lies over it.
        Assert.InRange(view.PixelAt(4, 4).Red, 0, 200);
        foreach (var (width, height) in ((int, int)[])[(1900, 720), (1280, 900)])
        {
            stage.World.Display.Resize(width, height);
            for (int i = 0; i < 60; i++)
            {
                stage.World.Frame();
                // Asked in every frame, as a single bright one would be seen as a flash. After the
                // second resize the point is (1276, 896), below the earlier height of 720.
                Assert.InRange(view.PixelAt(width - 4, height - 4).Red, 0, 200);
            }
        }
    }
}
