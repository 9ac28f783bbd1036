using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The lower part of the terrace wall, painted in sea, with the frieze along its upper edge.</summary>
public sealed class Dado : GrownGraphic
{
    protected override IReadOnlyList<IPrepared> Materials { get; } = [Engine.Materials.Plaster];

    protected override object? Likeness => Engine.Materials.Plaster.IsReady;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var wall = Shape.Rectangle(SKRect.Create(size));
        canvas.Fill(wall, Theme.Sea.Tint(0.08f), Theme.SeaDeep.Tint(0.12f));
        using (var relief = Engine.Materials.Plaster.Paint()) canvas.Fill(wall, relief, SKBlendMode.Multiply);
        canvas.ClipRect(SKRect.Create(size.Width, Frieze.Height));
        Frieze.Paint(canvas, size.Width);
    }
}
