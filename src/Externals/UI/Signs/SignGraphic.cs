using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>One of the <see cref="Signs"/>, as large as fits into its rectangle.</summary>
public sealed class SignGraphic : Graphic
{
    private string sign = Signs.Done;
    private SKColor ink = Theme.Ink;
    private float? weight;

    public string Sign { get => sign; set => ChangeContent(ref sign, value); }

    public SKColor Ink { get => ink; set => ChangeContent(ref ink, value); }

    /// <summary>Of its line, on the sheet of 24; chosen by the sign unless told otherwise.</summary>
    public float? Weight { get => weight; set => ChangeContent(ref weight, value); }

    protected override object? Likeness => (sign, ink, weight, Reading.IsFromRight);

    protected override void Paint(SKCanvas canvas, SKSize size) =>
        canvas.Sign(sign, size.Width / 2, size.Height / 2, ink, MathF.Min(size.Width, size.Height), weight);
}
