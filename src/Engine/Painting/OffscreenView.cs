using SkiaSharp;

namespace Engine;

/// <summary>Shows the world in a picture in memory instead of a window: for tests, and for saving what a screen looks like.</summary>
public sealed class OffscreenView : IDisposable
{
    private readonly World world;
    private readonly PaintContext context = new();
    private SKSurface surface;
    private int skipped, skippedSinceLook;
    private bool isNew = true;

    public OffscreenView(World world, int width = 1280, int height = 720, float density = 1)
    {
        this.world = world;
        world.Display.Resize(width, height, density);
        surface = CreateSurface();
        world.Display.Resized += Resized;
        world.OnFrame(FramePhase.Painted, PaintOrSkip);
        world.Invalidate();
    }

    /// <summary>How often the world asked to be painted.</summary>
    public int PaintCount { get; private set; }

    /// <summary>So many paintings in a row are left out while nobody looks. Whoever looks gets the last frame all the same.</summary>
    public int Skips { get; set; }

    public SKColor Background { get; set; } = SKColors.Black;

    /// <summary>Saves what is seen with several times as many pixels along each side, and leaves the display as it was.</summary>
    public static void SaveEnlarged(World world, int factor, string path)
    {
        var (size, density) = (world.Display.Size, world.Display.Density);
        using (var large = new OffscreenView(world, size.Width * factor, size.Height * factor, density * factor))
        {
            world.Layout.Run();
            large.skippedSinceLook = int.MaxValue;
            large.SavePng(path);
        }
        world.Display.Resize(size.Width, size.Height, density);
    }

    /// <summary>What the last painting left, as a copy.</summary>
    public SKBitmap Capture()
    {
        CatchUp();
        var copy = new SKBitmap(surface.Canvas.DeviceClipBounds.Width, surface.Canvas.DeviceClipBounds.Height);
        using var image = surface.Snapshot();
        image.ReadPixels(copy.Info, copy.GetPixels(), copy.RowBytes, 0, 0);
        return copy;
    }

    public SKColor PixelAt(int x, int y)
    {
        CatchUp();
        using var pixels = surface.PeekPixels();
        return pixels.GetPixelColor(x, y);
    }

    public void SavePng(string path)
    {
        CatchUp();
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    public void Dispose()
    {
        world.Display.Resized -= Resized;
        world.RemoveOnFrame(FramePhase.Painted, PaintOrSkip);
        surface.Dispose();
    }

    private void PaintOrSkip()
    {
        PaintCount++;
        if (++skipped > Skips) Paint();
        else skippedSinceLook++;
    }

    /// <summary>More than once: the blur behind a dialog is made over three paintings.</summary>
    private void CatchUp()
    {
        for (int owed = Math.Min(skippedSinceLook, 3); owed > 0; owed--) Paint();
        skippedSinceLook = 0;
    }

    private void Paint()
    {
        skipped = 0;
        context.Begin(surface.Canvas, world.Display.Size);
        world.Display.Paint(context, Background, isNew);
        isNew = false;
        if (context.IsRough) world.Invalidate();
    }

    private void Resized()
    {
        surface.Dispose();
        surface = CreateSurface();
        isNew = true;
        world.Invalidate();
    }

    private SKSurface CreateSurface() => SKSurface.Create(new SKImageInfo(world.Display.Size.Width, world.Display.Size.Height));
}
