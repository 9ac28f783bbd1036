/*
 * Paints the sea into a tall bitmap, once its picture is prepared, and looks for more than one
 * colour in a row five pixels above the bottom edge.
 */
using Externals;
using SkiaSharp;

namespace Tests.Stage;

public sealed class SeaViewTests
{
    [Fact]
    public async Task The_sea_reaches_the_foot_of_a_tall_window()
    {
        await SeaView.Picture.Prepare();
        using var seen = new SKBitmap(200, 400);
        using var canvas = new SKCanvas(seen);
        SeaView.Paint(canvas, SKRect.Create(200, 400), from: 0, horizon: 160);
        var foot = Enumerable.Range(0, seen.Width).Select(x => seen.GetPixel(x, 395));
        Assert.True(foot.Distinct().Count() > 1, "The foot of the window is one flat colour.");
    }
}
