using System.Numerics;

namespace Engine;

/// <summary>What the rest of the program needs of layout.</summary>
public static class Layouts
{
    /// <summary>The content of this rectangle has another natural size now; it is laid out within this frame.</summary>
    public static void Changed(RectTransform rect) => rect.SceneObject.World?.Layout.Changed(rect);

    /// <summary>Lays out at once, for who must know sizes and places before the frame ends.</summary>
    public static void RebuildNow(RectTransform rect)
    {
        if (rect.SceneObject.World is not { } world) return;
        world.Layout.Changed(rect);
        world.Layout.Run();
    }

    /// <summary>The size that the content of a rectangle would like to have.</summary>
    public static Vector2 PreferredSize(RectTransform rect) =>
        new(LayoutSize.Of(rect, Axis.X).Preferred, LayoutSize.Of(rect, Axis.Y).Preferred);
}
