using Engine;

namespace Externals;

/// <summary>Lets the hues of the object's <see cref="HueSaturationShiftMaterial"/> wander to and fro.</summary>
public sealed class PulseHueShift : LoopedEffect
{
    /// <summary>Seconds of rest before each way.</summary>
    public float Interval { get; set; }

    /// <summary>Seconds for each way.</summary>
    public float Duration { get; set; } = 2;

    /// <summary>In shares of a whole turn.</summary>
    public float Hue1 { get; set; }

    public float Hue2 { get; set; } = 0.1f;

    public Ease Ease { get; set; } = Ease.Linear;

    protected override bool IsComposedAnew => true;

    protected override void Compose(Sequence lap)
    {
        var material = SceneObject.GetOrAddComponent<HueSaturationShiftMaterial>()!;
        lap.Interval(Interval).Append(ShiftTo(material, Hue2)).Interval(Interval).Append(ShiftTo(material, Hue1));
    }

    private Tween ShiftTo(HueSaturationShiftMaterial material, float hue) =>
        Tweens.To(material, static m => m.HueShift, static (m, v) => m.HueShift = v, hue, Duration).Ease(Ease);
}
