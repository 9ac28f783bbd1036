namespace Engine;

/// <summary>
/// Lifts a subtree out of the order of its screen: it is painted as a layer of its own, above all of the same depth whose
/// order is lower (a screen has 0). Masks further up do not cut it.
/// </summary>
public sealed class SortingOverride : ScreenLayer
{
    public override ScreenCanvas? Canvas => SceneObject.GetComponentInParent<ScreenCanvas>();
}
