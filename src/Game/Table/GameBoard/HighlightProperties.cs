using Board;
using Engine;

namespace Game;

/// <summary>Where a board wants its homes lit when a checker may go there.</summary>
public sealed class HighlightProperties : Component
{
    public required Box3 ForwardHomeBounds { get; set; }

    public required Box3 ReversedHomeBounds { get; set; }

    public Box3 GetHomeBounds(ControllerDirection direction) => direction == ControllerDirection.FORWARD ? ForwardHomeBounds : ReversedHomeBounds;
}
