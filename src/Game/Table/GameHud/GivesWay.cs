using Engine;

namespace Game;

/// <summary>Its text is not seen while another stands in the same place.</summary>
public sealed class GivesWay(Label text, SceneObject place) : Component
{
    protected override void OnUpdated() => text.Alpha = place.Children.Any(static other => other.Active) ? 0 : 1;

    protected override void OnDisabled() => text.Alpha = 1;
}
