using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The round white thing that is moved in switches and sliders.</summary>
internal sealed class KnobGraphic : Graphic
{
    protected override object? Likeness => true;

    protected override float Overhang => 12;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var knob = Shape.Circle(size.Width / 2, size.Height / 2, size.Height / 2);
        Surfaces.Knob(canvas, knob);
    }
}
