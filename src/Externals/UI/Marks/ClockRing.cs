using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Time that runs out clockwise from the top. In its last quarter it warms.</summary>
public sealed class ClockRing : Graphic, IFillable
{
    private float fillAmount = 1, width = 7;
    private bool isWarm;

    /// <summary>The part of the time that is left, from 0 to 1.</summary>
    public float FillAmount { get => fillAmount; set => Change(ref fillAmount, Math.Clamp(value, 0, 1)); }

    /// <summary>Warm all the time, for what is left in reserve.</summary>
    public bool IsWarm { get => isWarm; set => Change(ref isWarm, value); }

    /// <summary>Of the line.</summary>
    public float Width { get => width; set => Change(ref width, value); }

    // It moves in nearly every frame, and an arc costs less than a new picture.
    protected override bool IsCached => false;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float x = size.Width / 2, y = size.Height / 2, radius = (MathF.Min(size.Width, size.Height) - width) / 2;
        using var pen = ShapeLayers.Pen(width, Theme.Well.Tint(-0.05f));
        canvas.DrawCircle(x, y, radius, pen);
        if (fillAmount <= 0) return;
        pen.Color = isWarm || fillAmount < 0.25f ? Theme.Terracotta : Theme.Sea;
        var circle = new SKRect(x - radius, y - radius, x + radius, y + radius);
        canvas.DrawArc(circle, -90 + (360 * (1 - fillAmount)), 360 * fillAmount, false, pen);
    }
}
