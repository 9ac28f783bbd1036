/*
 * Builds a small square gear button and pins it to one of eight places along the window's edge.
 * Setting Position moves it at once, and OnCreated starts it at the bottom left.
 */
using System.Numerics;
using Engine;

namespace Externals;

public enum PinAlignment
{
    TopLeft = 0,
    TopRight = 1,
    BottomLeft = 2,
    BottomRight = 3,
    CenterLeft = 4,
    CenterRight = 5,
    TopCenter = 6,
    BottomCenter = 7,
}

/// <summary>The small button at the window's edge that opens the developers' console.</summary>
public sealed class ConsoleTrigger : Component
{
    public const string ObjectName = "DebugConsoleTrigger";

    private const float Size = 34, Margin = 4;

    /// <summary>
    /// Indexed by the number of a PinAlignment, so both must keep the same order.
    /// </summary>
    private static readonly Vector2[] Places =
        [At.TopLeft, At.TopRight, At.BottomLeft, At.BottomRight, At.Left, At.Right, At.Top, At.Bottom];

    public GlazedButton Button { get; } = new() { Sign = Signs.Gear, Kind = ButtonKind.Terracotta, TakesFocus = false };

    public bool IsEnabled { get => SceneObject.Active; set => SceneObject.Active = value; }

    public PinAlignment Position
    {
        get;
        set
        {
            var at = Places[(int)(field = value)];
            // Points from the edge towards the centre; an axis on which the place is already
            // central gets no margin.
            var inwards = (At.Center - at) * 2 * Margin;
            Rect.Place(at, inwards.X, inwards.Y, Size, Size);
        }
    }

    public ScreenObject Build() => new(ObjectName) { Components = [Button, this] };

    protected override void OnCreated() => Position = PinAlignment.BottomLeft;
}
