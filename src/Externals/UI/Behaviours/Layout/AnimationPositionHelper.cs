using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Lets an animation move an object by whole widths or heights of some rectangle, whatever its size is.</summary>
public sealed class AnimationPositionHelper : Component
{
    private Vector2 startPos;

    public enum Direction { FromLeft = 0, FromRight = 1, FromBottom = 2, FromTop = 3 }

    /// <summary>The side to which a positive offset leads.</summary>
    public Direction Side { get; set; }

    /// <summary>In sizes of <see cref="RelationRect"/>; this is what is animated.</summary>
    public float Offset { get; set; }

    public RectTransform RelationRect { get; set; } = null!;

    protected override void OnStarted() => startPos = Rect.AnchoredPosition;

    protected override void OnLateUpdated()
    {
        var way = RelationRect.Size * Offset;
        var now = Rect.AnchoredPosition;
        Rect.AnchoredPosition = Side switch
        {
            Direction.FromLeft => now with { X = startPos.X - way.X },
            Direction.FromRight => now with { X = startPos.X + way.X },
            Direction.FromBottom => now with { Y = startPos.Y - way.Y },
            _ => now with { Y = startPos.Y + way.Y },
        };
    }
}
