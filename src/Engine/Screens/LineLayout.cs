using System.Numerics;

namespace Engine;

/// <summary>Children side by side, from left to right.</summary>
public sealed class RowLayout() : LineLayout(Axis.X);

/// <summary>Children below each other, from the top down.</summary>
public sealed class ColumnLayout() : LineLayout(Axis.Y);

/// <summary>
/// Children one after the other. Each gets the size its content would like; what asks for none keeps its own. Flexible
/// children share the room that is left over.
/// </summary>
public abstract class LineLayout : LayoutGroup
{
    private readonly List<LayoutSize> sizes = [];
    private readonly Axis line;
    private bool controlWidth = true, controlHeight = true, expandWidth, expandHeight;

    private protected LineLayout(Axis line) => this.line = line;

    public float Spacing { get => Gaps.X; set => Gaps = new Vector2(value); }

    /// <summary>False leaves the children's widths alone.</summary>
    public bool ControlWidth { get => controlWidth; set => Set(ref controlWidth, value); }

    public bool ControlHeight { get => controlHeight; set => Set(ref controlHeight, value); }

    /// <summary>All children are flexible: together they fill the width.</summary>
    public bool ExpandWidth { get => expandWidth; set => Set(ref expandWidth, value); }

    public bool ExpandHeight { get => expandHeight; set => Set(ref expandHeight, value); }

    private protected override bool Controls(Axis axis) => axis == Axis.X ? controlWidth : controlHeight;

    private protected override LayoutSize Measure(Axis axis, List<RectTransform> children)
    {
        float min = 0, preferred = 0, flexible = 0;
        foreach (var size in Ask(children, axis))
        {
            if (axis == line)
            {
                min += size.Min;
                preferred += size.Preferred;
                flexible += size.Flexible;
            }
            else
            {
                min = MathF.Max(min, size.Min);
                preferred = MathF.Max(preferred, size.Preferred);
                flexible = MathF.Max(flexible, size.Flexible);
            }
        }
        float around = Padding.Both(axis) + (axis == line ? Spacing * Math.Max(0, children.Count - 1) : 0);
        return new LayoutSize(min + around, preferred + around, flexible);
    }

    private protected override void Arrange(Axis axis, List<RectTransform> children, float room)
    {
        if (axis == line) ArrangeAlong(axis, children, room);
        else ArrangeAcross(axis, children, room);
    }

    private void ArrangeAlong(Axis axis, List<RectTransform> children, float room)
    {
        room -= Spacing * Math.Max(0, children.Count - 1);
        float min = 0, preferred = 0, flexible = 0;
        var asked = Ask(children, axis);
        foreach (var size in asked)
        {
            (min, preferred, flexible) = (min + size.Min, preferred + size.Preferred, flexible + size.Flexible);
        }
        float left = MathF.Max(0, room - preferred);
        float share = flexible > 0 ? left / flexible : 0;
        // Too little room: everybody gives way in the same measure, down to the least size.
        float given = preferred > min ? Math.Clamp((room - min) / (preferred - min), 0, 1) : 1;
        float at = Padding.Before(axis) + (flexible > 0 ? 0 : Lead(axis, left));
        for (int i = 0; i < children.Count; i++)
        {
            var size = asked[i];
            float slot = size.Min + ((size.Preferred - size.Min) * given) + (size.Flexible * share);
            Fill(children[i], axis, at, slot);
            at += slot + Spacing;
        }
    }

    private void ArrangeAcross(Axis axis, List<RectTransform> children, float room)
    {
        foreach (var child in children)
        {
            var size = SizeOf(child, axis);
            float length = size.Flexible > 0 ? MathF.Max(size.Min, room) : Math.Clamp(room, size.Min, size.Preferred);
            Fill(child, axis, Padding.Before(axis) + Lead(axis, room - length), length);
        }
    }

    private void Fill(RectTransform child, Axis axis, float start, float slot)
    {
        if (Controls(axis)) Put(child, axis, start, slot);
        else Put(child, axis, start + Lead(axis, slot - child.Size.Along(axis)), null);
    }

    private List<LayoutSize> Ask(List<RectTransform> children, Axis axis)
    {
        sizes.Clear();
        foreach (var child in children) sizes.Add(SizeOf(child, axis));
        return sizes;
    }

    private LayoutSize SizeOf(RectTransform child, Axis axis)
    {
        bool expands = axis == Axis.X ? expandWidth : expandHeight;
        float own = child.Size.Along(axis);
        if (!Controls(axis)) return new LayoutSize(own, own, expands ? 1 : 0);
        if (LayoutSize.TryRead(child, axis, out var size)) return expands ? size with { Flexible = MathF.Max(1, size.Flexible) } : size;
        // Its own size is what the layout made it last time, if it stretches.
        return expands ? new LayoutSize(0, 0, 1) : new LayoutSize(own, own, 0);
    }
}
