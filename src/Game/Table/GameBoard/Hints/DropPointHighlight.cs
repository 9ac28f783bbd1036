using System.Numerics;
using Engine;

namespace Game;

/// <summary>Which way a point points from the rail.</summary>
public enum DropPointDirection
{
    UP,
    DOWN,
}

/// <summary>Shows that a held checker can be dropped on a point.</summary>
public sealed class DropPointHighlight : Highlight
{
    /// <summary>Marks where the checker would come to lie.</summary>
    public SpaceGraphic? Seat { get => Companion; init => Companion = value; }

    /// <param name="position">The outer end of the point.</param>
    /// <param name="direction">The way to its tip.</param>
    /// <param name="isIllegal">The dice reach it, the rules forbid it.</param>
    /// <param name="seat">Where the checker would come to lie; null when it needs no mark.</param>
    public void Show(Vector3 position, DropPointDirection direction, bool isIllegal, Vector3? seat)
    {
        if (!TryShow(isIllegal)) return;
        Transform.Position = position;
        Transform.LocalEulerAngles = new Vector3(0, direction == DropPointDirection.DOWN ? 180 : 0, 0);
        if (Seat is null) return;
        Seat.SceneObject.Active = seat is not null && !isIllegal;
        if (seat is { } place) Seat.Transform.Position = place;
    }
}

/// <summary>Shows that a held checker can be borne off. It fills the tray, and so is built one unit wide and deep.</summary>
public sealed class HomeDropPointHighlight : Highlight
{
    public void Show(Box3 bounds, bool isIllegal)
    {
        if (!TryShow(isIllegal)) return;
        Transform.Position = bounds.Center;
        Transform.LocalScale = new Vector3(bounds.Size.X, 1, bounds.Size.Z);
    }
}
