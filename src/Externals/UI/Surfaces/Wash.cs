using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// A breath of its <see cref="Graphic.Color"/> over whatever lies below. Over a whole wall it costs a tenth of what tinting the
/// wall's picture would.
/// </summary>
public sealed class Wash : Graphic
{
    private readonly SKPaint flat = new();

    protected override bool IsCached => false;

    protected override void Paint(SKCanvas canvas, SKSize size) => canvas.DrawRect(SKRect.Create(size), flat);

    protected override void Paint(SKCanvas canvas, SKSize size, SKPaint brush)
    {
        flat.Color = Color.WithAlpha(brush.Color.Alpha);
        Paint(canvas, size);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        flat.Dispose();
    }
}
