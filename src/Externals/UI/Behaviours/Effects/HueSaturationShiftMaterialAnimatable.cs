/*
 * Carries three animated values over to the material on the same object. OnStarted looks the
 * material up once, and without one OnLateUpdated does nothing.
 */
using Engine;

namespace Externals;

/// <summary>Three values for an animation to drive; the material beside it follows where they really change.</summary>
public sealed class HueSaturationShiftMaterialAnimatable : Component
{
    /// <summary>
    /// Measured against the material's own value, so slow changes add up: from 0.5, 0.505 is held
    /// back, 0.52 is passed on.
    /// </summary>
    private const float LeastChange = 0.01f;

    private HueSaturationShiftMaterial? material;

    public float HueShift { get; set; }

    public float SaturationShift { get; set; }

    public float LightnessShift { get; set; }

    protected override void OnStarted() => material = GetComponent<HueSaturationShiftMaterial>();

    protected override void OnLateUpdated()
    {
        if (material is null) return;
        if (Differ(SaturationShift, material.SaturationShift)) material.SaturationShift = SaturationShift;
        if (Differ(HueShift, material.HueShift)) material.HueShift = HueShift;
        if (Differ(LightnessShift, material.LightnessShift)) material.LightnessShift = LightnessShift;
    }

    private static bool Differ(float a, float b) => MathF.Abs(a - b) > LeastChange;
}
