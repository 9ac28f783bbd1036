using Engine;

namespace Game;

/// <summary>Its row stands in the middle, and as far to the left as it must when it would reach what stands at its right.</summary>
/// <param name="reach">From the middle to the row's end.</param>
public sealed class StepsAside(RowLayout row, float reach) : Component
{
    protected override void OnUpdated()
    {
        float width = row.PreferredSize.X - row.Padding.Right;
        row.Padding = new(0, 0, MathF.Max(0, width - (2 * reach)), 0);
    }
}
