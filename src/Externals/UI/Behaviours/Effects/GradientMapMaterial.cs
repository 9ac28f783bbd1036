using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Gives the graphic beside it new colours: the first of a row where it is dark, the last where it is light.</summary>
public sealed class GradientMapMaterial : ColorShiftMaterial
{
    private readonly GradientMap map = new();
    private bool hueShiftEnabled;

    /// <summary>From dark to light.</summary>
    public SKColor[] GradientColors { get => map.Colors; set => map.Colors = value; }

    /// <summary>0 leaves the graphic as it is, 1 shows the new colours alone.</summary>
    public float Blend { get => map.Blend; set => map.Blend = value; }

    /// <summary>The new colours are shifted as well.</summary>
    public bool HueShiftEnabled
    {
        get => hueShiftEnabled;
        set
        {
            hueShiftEnabled = value;
            Shift.First = value ? map : null;
            Renew();
        }
    }

    protected override Effect Material => hueShiftEnabled ? Shift : map;
}
