using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A picture let into a panel: what is drawn is seen through a frame with round corners.</summary>
public sealed class Vignette : GrownGraphic
{
    private Action<SKCanvas, SKSize>? draw;

    public Action<SKCanvas, SKSize>? Draw { get => draw; set => ChangeContent(ref draw, value); }

    public float Radius { get; init; } = 18;

    /// <summary>What the drawing is made of.</summary>
    public IReadOnlyList<IPrepared> Of { get; init; } = [];

    protected override IReadOnlyList<IPrepared> Materials => Of;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var frame = Shape.Round(SKRect.Create(size), Radius);
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        draw?.Invoke(canvas, size);
        canvas.Restore();
        canvas.Hollow(frame, 3, 4, Theme.Shadow.Alpha(0.35f));
    }
}
