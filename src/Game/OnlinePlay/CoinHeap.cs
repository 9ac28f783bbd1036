/*
 * Paints three coins, two at the bottom corners and the last at the top centre.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What lies on the table for the winner.</summary>
public sealed class CoinHeap : Graphic
{
    protected override object? Likeness => true;

    protected override float Overhang => 12;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        // At width 100 a coin measures 56, and the lower centres lie at 28 and 72.
        float coin = size.Width * 0.56f;
        Things.Coin.Paint(canvas, coin / 2, size.Height - (coin / 2), coin);
        Things.Coin.Paint(canvas, size.Width - (coin / 2), size.Height - (coin / 2), coin);
        Things.Coin.Paint(canvas, size.Width / 2, coin / 2, coin);
    }
}
