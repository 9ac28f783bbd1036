using System.Numerics;

namespace Engine;

/// <summary>
/// What the pointer does with one of its buttons. Each button has one of these, used again and again: read it within the
/// call, and keep none of it.
/// </summary>
public sealed class PointerEvent(PointerButton button)
{
    public PointerButton Button { get; } = button;

    /// <summary>In screen points: pixels from the lower left corner, y up.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last event of its kind.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Notches of the wheel: x to the right, y away from the player.</summary>
    public Vector2 Scroll { get; internal set; }

    /// <summary>1 for a single click, 2 for a double click, and so on.</summary>
    public int ClickCount { get; internal set; }

    /// <summary>The foremost object under the pointer.</summary>
    public SceneObject? Hovered { get; internal set; }

    /// <summary>Where in the world <see cref="Hovered"/> was met.</summary>
    public Vector3 WorldPoint { get; internal set; }

    /// <summary>The object that took the press.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object that is dragged, or would be if the pointer moved on.</summary>
    public SceneObject? Dragged { get; internal set; }

    public bool IsDragging { get; internal set; }

    internal bool MayClick { get; set; }

    internal double PressTime { get; set; } = double.NegativeInfinity;

    internal SceneObject? LastPressed { get; set; }
}
