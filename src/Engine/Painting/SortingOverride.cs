namespace Engine;

/// <summary>
/// Lifts a subtree out of the order of its screen: it is painted as a layer of its own, above all of the same depth whose
/// order is lower (a screen has 0). Masks further up do not cut it.
/// </summary>
public sealed class SortingOverride : ScreenLayer
{
    /// <summary>In place of its screen's: it can lie above other screens too.</summary>
    public float? Depth { get; init; }

    public override ScreenCanvas? Canvas => SceneObject.GetComponentInParent<ScreenCanvas>();

    private protected override float DepthOfLayer => Depth ?? base.DepthOfLayer;
}
