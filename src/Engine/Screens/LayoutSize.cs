using System.Numerics;

namespace Engine;

internal enum Axis { X, Y }

internal static class AxisExtensions
{
    public static float Along(this Vector2 vector, Axis axis) => axis == Axis.X ? vector.X : vector.Y;

    public static Vector2 With(this Vector2 vector, Axis axis, float value) =>
        axis == Axis.X ? vector with { X = value } : vector with { Y = value };
}

/// <summary>What something asks of its layout along one axis. Flexible things share the room that is left over.</summary>
internal readonly record struct LayoutSize(float Min, float Preferred, float Flexible)
{
    /// <summary>What a rectangle's components ask for; zero when it has none that ask.</summary>
    public static LayoutSize Of(RectTransform rect, Axis axis) => TryRead(rect, axis, out var size) ? size : default;

    /// <summary>False when nothing on the rectangle asks for a size.</summary>
    public static bool TryRead(RectTransform rect, Axis axis, out LayoutSize size)
    {
        float min = 0, preferred = 0, flexible = 0;
        bool asks = false;
        LayoutElement? wishes = null;
        foreach (var component in rect.SceneObject.ComponentSpan)
        {
            if (!component.Enabled) continue;
            switch (component)
            {
                case LayoutElement element:
                    wishes = element;
                    break;
                case LayoutGroup group:
                    var own = group.Measure(axis);
                    min = MathF.Max(min, own.Min);
                    preferred = MathF.Max(preferred, own.Preferred);
                    flexible = MathF.Max(flexible, own.Flexible);
                    asks = true;
                    break;
                case ILayoutSource source:
                    min = MathF.Max(min, source.MinSize.Along(axis));
                    preferred = MathF.Max(preferred, axis == Axis.X ? source.PreferredWidth : source.PreferredHeight);
                    asks = true;
                    break;
            }
        }
        if (wishes is not null) asks |= wishes.Apply(axis, ref min, ref preferred, ref flexible);
        size = new LayoutSize(min, MathF.Max(min, preferred), flexible);
        return asks;
    }
}
