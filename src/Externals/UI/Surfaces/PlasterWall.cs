using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The wall behind every screen: plaster, and the shadow of the olive tree over the terrace.</summary>
public sealed class PlasterWall : GrownGraphic
{
    private bool isShaded = true;

    /// <summary>Leaves of the olive tree throw their shadow on the wall from both sides.</summary>
    public bool IsShaded { get => isShaded; set => ChangeContent(ref isShaded, value); }

    protected override IReadOnlyList<Material> Materials { get; } = [Engine.Materials.Plaster];

    protected override object? Likeness => (isShaded, Engine.Materials.Plaster.IsReady);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var all = Shape.Rectangle(SKRect.Create(size));
        using var plaster = Engine.Materials.Plaster.Paint();
        canvas.Fill(all, plaster);
        if (!isShaded) return;
        Olive.Shade(canvas, -60, size.Height * 0.28f, 12, 330, 0.20f, 3);
        Olive.Shade(canvas, size.Width + 50, size.Height * 0.42f, 150, 330, 0.20f, 5);
    }
}
