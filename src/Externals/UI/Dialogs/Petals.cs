using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Petals instead of paper: bougainvillea, lemon blossom and sea drift down over the screen. They open where they are.</summary>
public sealed class Petals : Graphic
{
    private const int Kinds = 6, Sheet = 48;
    private const float SecondsToOpen = 0.4f, Wind = 0.3f;
    private static readonly SKColor[] Colors =
    [
        Theme.Bloom,
        Theme.Lemon,
        SKColors.White,
        Theme.Bloom.Tint(0.3f),
        Theme.Terracotta,
        Theme.Sea.Tint(0.4f),
    ];
    private static readonly Lazy<SKImage[]> Pictures = new(() => [.. Colors.Select(Picture)]);
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    private static readonly SKRect Place = Shape.Box(-Sheet / 2f, -Sheet / 2f, Sheet, Sheet);

    private readonly Petal[] petals;
    private double start;

    public Petals() : this(46) { }

    public Petals(int count)
    {
        var random = new Random(7);
        petals = new Petal[count];
        for (int i = 0; i < count; i++)
        {
            petals[i] = new Petal(random.NextSingle(), random.NextSingle(), 0.05f + (0.05f * random.NextSingle()),
                0.33f + (0.33f * random.NextSingle()), random.Next(360), 20 + random.Next(70), random.NextSingle() * MathF.Tau);
        }
        TakesPointer = false;
    }

    protected override bool IsCached => false;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        start = World.Time.Realtime;
    }

    protected override void OnUpdated() => Invalidate();

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float time = (float)(World.Time.Realtime - start), height = size.Height + (2 * Sheet), open = MathF.Min(1, time / SecondsToOpen);
        var pictures = Pictures.Value;
        for (int i = 0; i < petals.Length; i++)
        {
            var petal = petals[i];
            float sway = MathF.Sin(petal.Phase + (time * 1.3f));
            float y = (petal.Y + (time * petal.Speed)) % 1;
            canvas.Save();
            // The wind takes the slow ones along.
            float x = (petal.X + (time * Wind * (0.15f - petal.Speed))) % 1;
            canvas.Translate((x * (size.Width + (2 * Sheet))) - Sheet + (sway * 22), (y * height) - Sheet);
            canvas.RotateDegrees(petal.Turn + (time * petal.Spin));
            // It tumbles: seen from the edge, it is narrow.
            canvas.Scale(open * petal.Size, open * petal.Size * (0.65f + (0.35f * MathF.Cos(petal.Phase + (time * 2.1f)))));
            canvas.DrawImage(pictures[i % Kinds], Place, Smooth);
            canvas.Restore();
        }
    }

    private static SKImage Picture(SKColor color)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Sheet * 2, Sheet * 2));
        var canvas = surface.Canvas;
        canvas.Scale(2);
        canvas.Translate(4, Sheet / 2f);
        using var petal = Shape.Leaf(40, 16.8f);
        canvas.Drop(petal, 3, 2.5f, Theme.Shadow.Alpha(0.35f));
        canvas.Fill(petal, color);
        canvas.ClipRect(new SKRect(0, 0, Sheet, Sheet));
        canvas.Fill(petal, color.Shade(0.16f));
        return surface.Snapshot();
    }

    /// <param name="X">Of the screen's width.</param>
    /// <param name="Y">Of its height, at the beginning.</param>
    /// <param name="Speed">Heights a second.</param>
    /// <param name="Size">Of the picture.</param>
    /// <param name="Turn">Degrees at the beginning.</param>
    /// <param name="Spin">Degrees a second.</param>
    /// <param name="Phase">Of swaying and tumbling.</param>
    private readonly record struct Petal(float X, float Y, float Speed, float Size, float Turn, float Spin, float Phase);
}
