using SkiaSharp;

namespace Engine;

/// <summary>
/// When a dialog or a whole screen appears, dozens of pictures are missing at once. A first round through the views, which
/// draws nothing, finds those that may be shared; they are then painted on all cores before the frame itself begins.
/// </summary>
internal sealed class PicturesAhead : IDisposable
{
    /// <summary>Fewer newcomers are painted as they come.</summary>
    private const int WorthIt = 12;

    private readonly Dictionary<SharedPicture.Key, (SKRectI Place, Action<SKCanvas> Paint)> missing = [];
    private SKNoDrawCanvas? nowhere;
    private SKSizeI size;
    private int newcomers;

    public void Expect() => newcomers++;

    public void ExpectAll() => newcomers = WorthIt;

    public void Paint(Display display, PaintContext context)
    {
        int expected = newcomers;
        newcomers = 0;
        if (expected < WorthIt || context.Canvas is not { } canvas) return;
        if (nowhere is null || size != context.Size)
        {
            nowhere?.Dispose();
            size = context.Size;
            nowhere = new SKNoDrawCanvas(size.Width, size.Height);
        }
        context.Begin(nowhere, size, this);
        display.PaintViews(context);
        context.Begin(canvas, size);
        PaintMissing();
    }

    public void Add(in SharedPicture.Key key, SKRectI place, Action<SKCanvas> paint)
    {
        if (!SharedPicture.IsKnown(key)) missing.TryAdd(key, (place, paint));
    }

    public void Dispose() => nowhere?.Dispose();

    private void PaintMissing()
    {
        if (missing.Count == 0) return;
        var work = missing.ToArray();
        missing.Clear();
        var pictures = new SKImage?[work.Length];
        BackgroundWork.ShareNow(work.Length, i =>
        {
            try
            {
                pictures[i] = KeptPicture.PaintImage(work[i].Key.Shape, work[i].Value.Place, work[i].Value.Paint);
            }
            catch (Exception)
            {
                // It fails again in its turn, where its name is known.
            }
        });
        for (int i = 0; i < work.Length; i++)
        {
            if (pictures[i] is { } picture) SharedPicture.Stock(work[i].Key, picture);
        }
    }
}
