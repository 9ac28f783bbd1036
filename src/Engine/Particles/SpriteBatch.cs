using SkiaSharp;

namespace Engine;

/// <summary>
/// Copies one picture to many places in a single call. Skia takes whole arrays, so there is one set for each order of
/// magnitude; places that are not needed have no size.
/// </summary>
internal sealed class SpriteBatch : IDisposable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private readonly Set?[] sets = new Set?[16];
    private readonly SKPaint paint = new();
    private SKImage image = null!;
    private Set set = null!;
    private int next;

    public void Begin(SKImage sprite, int count)
    {
        int magnitude = 0;
        while (16 << magnitude < count) magnitude++;
        set = sets[magnitude] ??= new Set(16 << magnitude);
        image = sprite;
        next = 0;
    }

    public void Add(float x, float y, float size, float degrees, SKColor color)
    {
        float scale = size / image.Width;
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

    public void Dispose() => paint.Dispose();

    private sealed class Set(int size)
    {
        public SKRect[] Sprites { get; } = new SKRect[size];
        public SKRotationScaleMatrix[] Places { get; } = new SKRotationScaleMatrix[size];
        public SKColor[] Colors { get; } = new SKColor[size];
    }
}
