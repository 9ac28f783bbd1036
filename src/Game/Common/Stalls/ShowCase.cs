using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The hero of a bonus or a piggy: a thing on one of the island's <see cref="Stages"/>, between piles of coins.</summary>
public sealed class ShowCase : Graphic
{
    public Thing Thing { get; set => Change(ref field, value); } = Things.Coin;

    public SKColor Tone { get; set => Change(ref field, value); } = Theme.Sea;

    public IslandPlace Place { get; set => Change(ref field, value); }

    /// <summary>How high the piles are, from 0 to 1.</summary>
    public float Wealth { get; set => Change(ref field, value); } = 1;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2, floor = size.Height - Stages.Ledge, thing = floor + 4, up = Place == IslandPlace.Chapel ? 18 : 0;
        using var frame = Shape.Round(SKRect.Create(size), Theme.PanelRadius);
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        Stages.Paint(canvas, Place, size, Tone);
        using var shadow = Shape.Oval(Shape.Box(middle - (thing * 0.36f), floor + 3 - up, thing * 0.78f, 17));
        canvas.Fill(shadow, Theme.Shadow.Alpha(0.18f));
        foreach (var (aside, high, coins) in Stages.PilesOf(Place))
            CoinPiles.Paint(canvas, middle + aside, floor + 16 - high, width: 56, (int)MathF.Round(coins * Wealth));
        Thing.Paint(canvas, middle, floor + 24 - up - (thing / 2), thing);
        canvas.Restore();
        canvas.Hollow(frame, 3, 4, Theme.Shadow.Alpha(0.25f));
    }
}
