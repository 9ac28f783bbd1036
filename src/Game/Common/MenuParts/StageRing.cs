using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A ring of arcs that fill one after the other, clockwise from the top.</summary>
public sealed class StageRing : Graphic
{
    private const float Width = 7, GapDegrees = 16, Steps = 240;

    public int Stages { get; set => Change(ref field, Math.Max(1, value)); } = 1;

    /// <summary>Of all stages together. It moves in steps that can be seen, and rests between them.</summary>
    public float FillAmount { get; set => Change(ref field, MathF.Round(value * Steps) / Steps); }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var ring = SKRect.Create(size).Grow(-Width / 2);
        using var pen = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = Width, StrokeCap = SKStrokeCap.Round };
        float each = 360f / Stages, sweep = each - GapDegrees;
        for (int stage = 0; stage < Stages; stage++)
        {
            float start = (stage * each) + (GapDegrees / 2) - 90, filled = Math.Clamp((FillAmount * Stages) - stage, 0, 1);
            pen.Color = Theme.Well.Shade(0.06f);
            canvas.DrawArc(ring, start, sweep, useCenter: false, pen);
            pen.Color = filled > 0.99f ? Theme.Lemon : Theme.Sea;
            if (filled > 0.01f) canvas.DrawArc(ring, start, sweep * filled, useCenter: false, pen);
        }
    }
}
