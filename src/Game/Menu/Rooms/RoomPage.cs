using Engine;
using SkiaSharp;

namespace Game;

/// <summary>One page of the <see cref="RoomPanel"/>.</summary>
public sealed class RoomPage : Component
{
    /// <summary>The light of its place, which falls on the wall.</summary>
    public SKColor BackgroundColor { get; init; } = SKColors.Transparent;

    /// <summary>Its title.</summary>
    public required string DifficultyName { get; init; }

    /// <summary>Also while the page is far from view, and so switched off.</summary>
    public IEnumerable<BetRoomButton> Rooms => SceneObject.GetComponentsInChildren<BetRoomButton>(includeInactive: true);
}
