using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Lets a picture lean towards the middle of the screen, the more the farther its object is from there.</summary>
public sealed class ParallaxPositionEffect : ZuvoBehaviour
{
    private const float Nothing = 0.00001f;

    public required RectTransform ParallaxImg { get; init; }

    /// <summary>How far it leans in a corner of the screen, in units.</summary>
    public float Strength { get; set; }

    protected override void OnLateUpdated()
    {
        var window = World.Display.Size;
        var middle = new Vector2(window.Width, window.Height) / 2;
        var way = middle - RectTransformUtils.GetRectAnchorScreenPosition(Transform);
        float length = way.Length();
        var direction = length > Nothing ? way / length : Vector2.Zero;
        ParallaxImg.AnchoredPosition = direction * Strength * Math.Clamp(way.LengthSquared() / middle.LengthSquared(), 0, 1);
    }
}
