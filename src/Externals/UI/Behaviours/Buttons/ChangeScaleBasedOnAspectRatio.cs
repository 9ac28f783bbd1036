using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Makes an object larger or smaller with the shape of the window.</summary>
public sealed class ChangeScaleBasedOnAspectRatio : Component
{
    public float ScaleAtMinAspectRatio { get; set; } = 1;

    public float ScaleAtMaxAspectRatio { get; set; } = 1;

    /// <summary>Width divided by height; narrower windows change nothing more.</summary>
    public float MinAspectRatio { get; set; } = 1.33f;

    public float MaxAspectRatio { get; set; } = 2.22f;

    protected override void OnUpdated()
    {
        var window = World.Display.Size;
        float ratio = (float)window.Width / window.Height;
        float range = MaxAspectRatio - MinAspectRatio;
        float share = ratio <= MinAspectRatio ? 0 : ratio >= MaxAspectRatio ? 1 : (ratio - MinAspectRatio) / range;
        Transform.LocalScale = new Vector3(float.Lerp(ScaleAtMinAspectRatio, ScaleAtMaxAspectRatio, share));
    }
}
