using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// A line round a button, which runs out as the ring round the player does. Its rectangle is the button's, larger by
/// <see cref="Reach"/>.
/// </summary>
public sealed class CountdownEdge : Graphic
{
    public const float Reach = 8;

    private const float Width = 4;

    public CountdownEdge() => (TakesPointer, FillWay) = (false, FillWay.CounterClockwise);

    protected override object? Likeness => true;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var button = new SKSize(size.Width - (2 * Reach), size.Height - (2 * Reach));
        using var edge = Shape.Round(SKRect.Create(size).Grow(-Width / 2), ButtonFace.RadiusOf(button) + Reach - (Width / 2));
        canvas.Line(edge, Width, Theme.LemonDeep);
    }
}
