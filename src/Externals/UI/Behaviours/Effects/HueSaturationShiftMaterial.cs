using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Shifts the colours of the graphic beside it, for as long as it is switched on.</summary>
public sealed class HueSaturationShiftMaterial : Component
{
    private const float Turn = 360;

    /// <summary>As far as two colours can be apart: all of them change.</summary>
    private const float Everywhere = 1.74f;

    private readonly ColorShift shift = new() { KeyStart = Everywhere, KeyRange = Everywhere };
    private Graphic? graphic;

    /// <summary>A share of a whole turn through all hues.</summary>
    public float HueShift { get => shift.Hue / Turn; set => shift.Hue = value * Turn; }

    /// <summary>-1 is grey.</summary>
    public float SaturationShift { get => shift.Saturation; set => shift.Saturation = value; }

    /// <summary>-1 is black, 1 is white.</summary>
    public float LightnessShift { get => shift.Lightness; set => shift.Lightness = value; }

    /// <summary>Only colours near this one change, from <see cref="KeyStart"/> on less and less.</summary>
    public SKColor KeyColor { get => shift.Key; set => shift.Key = value; }

    public float KeyStart { get => shift.KeyStart; set => shift.KeyStart = value; }

    public float KeyRange { get => shift.KeyRange; set => shift.KeyRange = value; }

    protected override void OnEnabled()
    {
        graphic = GetComponent<Graphic>();
        if (graphic is null) LogUtil.LogError("No Graphic component was found.");
        else graphic.Effect = shift;
    }

    protected override void OnDisabled() => graphic?.Effect = null;
}
