/*
 * Pads a rectangle: layouts take Both off its length along an axis and start their children at
 * Before.
 */
namespace Engine;

/// <summary>Distances from the four edges of a rectangle.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }

    public Edges(float sides, float topAndBottom) : this(sides, topAndBottom, sides, topAndBottom) { }

    /// <summary>
    /// Top for the vertical axis, since children are placed from the upper left.
    /// </summary>
    internal float Before(Axis axis) => axis == Axis.X ? Left : Top;

    internal float Both(Axis axis) => axis == Axis.X ? Left + Right : Top + Bottom;
}
