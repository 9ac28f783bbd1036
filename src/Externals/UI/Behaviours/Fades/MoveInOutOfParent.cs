using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Slides out of its parent's rectangle and back, by the parent's full width or height.</summary>
public sealed class MoveInOutOfParent : MoveInOut
{
    public enum Direction { Left = 0, Right = 1, Up = 2, Down = 3 }

    /// <summary>The side on which it leaves.</summary>
    public Direction Side { get; set; }

    protected override void SetUp()
    {
        var room = Rect.Parent is RectTransform parent ? parent.Size : Vector2.Zero;
        Offset = Side switch
        {
            Direction.Left => new Vector2(-room.X, 0),
            Direction.Right => new Vector2(room.X, 0),
            Direction.Up => new Vector2(0, room.Y),
            _ => new Vector2(0, -room.Y),
        };
        base.SetUp();
        if (DisableByDefault && AllowDisablingSceneObject) SceneObject.Active = false;
    }
}
