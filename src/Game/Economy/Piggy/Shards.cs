using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A thing of pottery that has just been broken: its pieces fly apart and fall, with the coins that were in it.</summary>
public sealed class Shards : Graphic
{
    private const int Pieces = 9, Coins = 22;

    public required Thing Thing { get; init; }

    /// <summary>From 0, still whole, to 1, all gone.</summary>
    public float Progress { get; set => Change(ref field, value); }

    protected override bool IsCached => false;

    protected override float Overhang => 1200;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (Progress >= 1) return;
        canvas.Translate(size.Width / 2, size.Height * 0.57f);
        for (int i = 0; i < Coins; i++)
        {
            var place = Flown(i * 2.4f, size.Width * (0.9f + (i % 5 * 0.4f)));
            Things.Coin.Paint(canvas, place.X, place.Y, size.Width * 0.15f * Math.Min(1, Progress * 12), shadow: false);
        }
        for (int i = 0; i < Pieces; i++)
        {
            using var shard = Shape.Polygon([.. Crack(i, size.Width), .. Enumerable.Reverse(Crack(i + 1, size.Width))]);
            canvas.Save();
            canvas.Translate(Flown((i + 0.5f) * MathF.Tau / Pieces, size.Width * 1.6f));
            canvas.RotateDegrees(Progress * (i % 2 == 0 ? 70 : -90));
            canvas.ClipPath(shard, antialias: true);
            Thing.Paint(canvas, 0, -size.Height * 0.07f, size.Width, shadow: false);
            canvas.Restore();
        }
    }

    /// <summary>A zigzag from the middle to beyond the rim; neighbours share it.</summary>
    private static SKPoint[] Crack(int index, float length) =>
    [
        .. Enumerable.Range(0, 7).Select(step =>
            Towards((index * MathF.Tau / Pieces) + (0.2f * MathF.Sin((step * 2.6f) + (index % Pieces * 1.7f))), length * step / 8)),
    ];

    private static SKPoint Towards(float angle, float distance) => new(MathF.Cos(angle) * distance, MathF.Sin(angle) * distance);

    private SKPoint Flown(float angle, float speed) =>
        Towards(angle, speed * Progress) + new SKPoint(0, (2000 * Progress * Progress) - (500 * Progress));
}
