using SkiaSharp;

namespace Engine;

/// <summary>
/// Copies one picture to many places in a single call. Skia takes whole arrays, so there is one set for each order of
/// magnitude; places that are not needed have no size.
/// </summary>
internal sealed class SpriteBatch : IDisposable
{
    /// <summary>What is soft is painted so much smaller, and stretched.</summary>
    private const int Coarseness = 4;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private readonly Set?[] sets = new Set?[16];
    private readonly SKPaint paint = new();
    private SKImage image = null!;
    private Set set = null!;
    private int next;
    private SKRect reach;
    private SKSurface? coarse;

    public void Begin(SKImage sprite, int count)
    {
        int magnitude = 0;
        while (16 << magnitude < count) magnitude++;
        set = sets[magnitude] ??= new Set(16 << magnitude);
        image = sprite;
        next = 0;
        reach = SKRect.Empty;
    }

    public void Add(float x, float y, float size, float degrees, SKColor color)
    {
        float scale = size / image.Width, side = size * 0.75f;
        var area = new SKRect(x - side, y - side, x + side, y + side);
        reach = next == 0 ? area : SKRect.Union(reach, area);
        set.Sprites[next] = new SKRect(0, 0, image.Width, image.Height);
        set.Places[next] = SKRotationScaleMatrix.CreateDegrees(scale, degrees, x, y, image.Width / 2f, image.Height / 2f);
        set.Colors[next++] = color;
    }

    public void Draw(SKCanvas canvas, float opacity, bool glows)
    {
        for (int i = next; i < set.Places.Length; i++) set.Places[i] = default;
        paint.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(opacity, 0, 1) * 255));
        paint.BlendMode = glows ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        canvas.DrawAtlas(image, set.Sprites, set.Places, set.Colors, SKBlendMode.Modulate, Smooth, paint);
    }

    /// <summary>For large soft dots: many of them, one upon the other, take a fraction of the time.</summary>
    /// <param name="canvas">Its units are pixels.</param>
    /// <param name="opacity">Of all.</param>
    public void DrawSoft(SKCanvas canvas, float opacity)
    {
        var clip = canvas.DeviceClipBounds;
        int columns = (clip.Width / Coarseness) + 2, rows = (clip.Height / Coarseness) + 2;
        var area = SKRect.Intersect(reach, clip);
        if (area.IsEmpty) return;
        if (coarse is null || coarse.Canvas.DeviceClipBounds.Size != new SKSizeI(columns, rows))
        {
            coarse?.Dispose();
            coarse = SKSurface.Create(new SKImageInfo(columns, rows));
        }
        var small = coarse.Canvas;
        small.Clear();
        small.Save();
        small.Scale(1f / Coarseness);
        small.Translate(-clip.Left, -clip.Top);
        Draw(small, opacity, glows: false);
        small.Restore();
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Translate(clip.Left, clip.Top);
        canvas.Scale(Coarseness);
        coarse.Draw(canvas, 0, 0, Smooth, null);
        canvas.Restore();
    }

    public void Dispose()
    {
        paint.Dispose();
        coarse?.Dispose();
    }

    private sealed class Set(int size)
    {
        public SKRect[] Sprites { get; } = new SKRect[size];
        public SKRotationScaleMatrix[] Places { get; } = new SKRotationScaleMatrix[size];
        public SKColor[] Colors { get; } = new SKColor[size];
    }
}
