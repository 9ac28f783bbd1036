using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// The panel of great moments: a plaster slab with an arched head. Who or what is celebrated stands in the head, its middle
/// 106 below the top. At least 400 wide.
/// </summary>
public sealed class Stele : Graphic
{
    /// <summary>From the top to the shoulders.</summary>
    public const float Shoulder = 154;

    protected override object? Likeness => true;

    protected override float Overhang => Surfaces.SlabReach;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var stele = Outline(size);
        Surfaces.Slab(canvas, stele, hidden: new SKRect(12, Shoulder + 12, size.Width - 12, size.Height - 12));
    }

    private static SKPath Outline(SKSize size) => Shape.Build(path =>
    {
        const float corner = 28, foot = Theme.DialogRadius;
        float x = size.Width / 2, right = size.Width, bottom = size.Height;
        path.MoveTo(0, Shoulder + corner);
        path.QuadTo(0, Shoulder, corner, Shoulder);
        path.LineTo(x - 162, Shoulder);
        path.QuadTo(x - 138, Shoulder, x - 132, Shoulder - 26);
        path.CubicTo(x - 118, 54, x - 66, 0, x, 0);
        path.CubicTo(x + 66, 0, x + 118, 54, x + 132, Shoulder - 26);
        path.QuadTo(x + 138, Shoulder, x + 162, Shoulder);
        path.LineTo(right - corner, Shoulder);
        path.QuadTo(right, Shoulder, right, Shoulder + corner);
        path.LineTo(right, bottom - foot);
        path.QuadTo(right, bottom, right - foot, bottom);
        path.LineTo(foot, bottom);
        path.QuadTo(0, bottom, 0, bottom - foot);
        path.Close();
    });
}
