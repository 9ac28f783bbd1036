using SkiaSharp;

namespace Engine;

/// <summary>A rich picture that is painted once, on all cores, when somebody first wants to show it.</summary>
/// <param name="width">In units.</param>
/// <param name="height">In units.</param>
/// <param name="pixelsPerUnit">How fine it is.</param>
/// <param name="needs">What must be ready before.</param>
/// <param name="paint">Called on several threads at a time.</param>
public sealed class PreparedPicture(
    float width, float height, float pixelsPerUnit, IReadOnlyList<IPrepared> needs, Action<SKCanvas> paint) : IPrepared
{
    private readonly Lock door = new();
    private volatile SKImage? image;
    private Task? work;

    public SKImage? Image => image;

    public bool IsReady => image is not null;

    public Task Prepare()
    {
        lock (door) return work ??= BackgroundWork.Run(Make);
    }

    private async Task Make()
    {
        try
        {
            await Task.WhenAll(needs.Select(need => need.Prepare()));
            image = Paint((int)MathF.Ceiling(width * pixelsPerUnit), (int)MathF.Ceiling(height * pixelsPerUnit));
        }
        catch (Exception exception)
        {
            // Nobody awaits the work: whoever shows the picture goes on without it.
            EngineLog.Exception(exception);
        }
    }

    /// <summary>Each thread paints a band of rows.</summary>
    private SKImage Paint(int columns, int rows)
    {
        var info = new SKImageInfo(columns, rows);
        using var pixels = SKData.Create(info.BytesSize64);
        int bands = Math.Clamp(Environment.ProcessorCount - 1, 1, Math.Max(1, rows / 32));
        BackgroundWork.Share(bands, band =>
        {
            int top = rows * band / bands, bottom = rows * (band + 1) / bands;
            using var surface = SKSurface.Create(new SKImageInfo(columns, bottom - top), pixels.Data + (top * info.RowBytes), info.RowBytes);
            surface.Canvas.Clear();
            surface.Canvas.Translate(0, -top);
            surface.Canvas.Scale(pixelsPerUnit);
            paint(surface.Canvas);
        });
        return SKImage.FromPixels(info, pixels, info.RowBytes);
    }
}
