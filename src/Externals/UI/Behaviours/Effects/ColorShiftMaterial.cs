using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Changes the colours of the graphic beside it, for as long as it is switched on.</summary>
public abstract class ColorShiftMaterial : Component
{
    private const float Turn = 360;

    /// <summary>As far as two colours can be apart: all of them change.</summary>
    private const float Everywhere = 1.74f;

    private Graphic? graphic;

    /// <summary>A share of a whole turn through all hues.</summary>
    public float HueShift { get => Shift.Hue / Turn; set => Shift.Hue = value * Turn; }

    /// <summary>-1 is grey.</summary>
    public float SaturationShift { get => Shift.Saturation; set => Shift.Saturation = value; }

    /// <summary>-1 is black, 1 is white.</summary>
    public float LightnessShift { get => Shift.Lightness; set => Shift.Lightness = value; }

    /// <summary>Only colours near this one change, from <see cref="KeyStart"/> on less and less.</summary>
    public SKColor KeyColor { get => Shift.Key; set => Shift.Key = value; }

    public float KeyStart { get => Shift.KeyStart; set => Shift.KeyStart = value; }

    public float KeyRange { get => Shift.KeyRange; set => Shift.KeyRange = value; }

    protected ColorShift Shift { get; } = new() { KeyStart = Everywhere, KeyRange = Everywhere };

    protected virtual Effect Material => Shift;

    protected override void OnEnabled()
    {
        graphic = GetComponent<Graphic>();
        if (graphic is null) LogUtil.LogError("No Graphic component was found.");
        else graphic.Effect = Material;
    }

    protected override void OnDisabled() => graphic?.Effect = null;

    /// <summary>The material became another one.</summary>
    protected void Renew()
    {
        if (IsActive) graphic?.Effect = Material;
    }
}
