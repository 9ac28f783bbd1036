using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The hero of a bonus or a piggy: a thing on a plaster ledge before a glazed wall, between piles of coins.</summary>
public sealed class ShowCase : Graphic
{
    private const float Ledge = 30;
    private const int RayCount = 18;

    /// <summary>From the middle outwards: how far aside, and how many coins at most.</summary>
    private static readonly (float Aside, int Coins)[] Piles = [(-184, 4), (190, 5), (-132, 8), (138, 10), (-222, 1)];

    public Thing Thing { get; set => Change(ref field, value); } = Things.Coin;

    public SKColor Tone { get; set => Change(ref field, value); } = Theme.Sea;

    /// <summary>How high the piles are, from 0 to 1.</summary>
    public float Wealth { get; set => Change(ref field, value); } = 1;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2, floor = size.Height - Ledge, thing = floor + 4;
        using var frame = Shape.Round(SKRect.Create(size), Theme.PanelRadius);
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        canvas.Fill(frame, Tone.Shade(0.35f), Tone.Tint(0.12f));
        PaintRays(canvas, middle, floor * 0.62f, size.Width);

        using var ledge = Shape.Rectangle(new SKRect(0, floor, size.Width, size.Height));
        canvas.Fill(ledge, Theme.Plaster, Theme.Well);
        using var shadow = Shape.Oval(Shape.Box(middle - (thing * 0.36f), floor + 3, thing * 0.78f, 17));
        canvas.Fill(shadow, Theme.Shadow.Alpha(0.18f));
        foreach (var (aside, coins) in Piles)
            CoinPiles.Paint(canvas, middle + aside, floor + 16, width: 56, (int)MathF.Round(coins * Wealth));
        Thing.Paint(canvas, middle, floor + 24 - (thing / 2), thing);
        canvas.Restore();
        canvas.Hollow(frame, 3, 4, Theme.Shadow.Alpha(0.25f));
    }

    private static void PaintRays(SKCanvas canvas, float x, float y, float reach)
    {
        using var ray = Shape.Polygon(new(x, y), new(x + reach, y - (reach * 0.085f)), new(x + reach, y + (reach * 0.085f)));
        canvas.Save();
        for (int i = 0; i < RayCount; i++)
        {
            canvas.RotateDegrees(360f / RayCount, x, y);
            canvas.Fill(ray, SKColors.White.Alpha(0.07f));
        }
        canvas.Restore();
        using var halo = Shape.Circle(x, y, y * 0.86f);
        canvas.Fill(halo, SKColors.White.Alpha(0.16f));
    }
}
