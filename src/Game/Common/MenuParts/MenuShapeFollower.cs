using Engine;

namespace Game;

/// <summary>Arranges itself anew whenever the window gives the menu another shape.</summary>
public abstract class MenuShapeFollower : Component
{
    private MainMenuAspectRatioHandler? menu;

    /// <summary>Null in a wide menu, and outside of it.</summary>
    protected TallMenu? Tall => menu?.Tall;

    protected override void OnEnabled()
    {
        menu = SceneObject.GetComponentInParent<MainMenuAspectRatioHandler>();
        menu?.Changed += Fit;
        Fit();
    }

    protected override void OnDisabled() => menu?.Changed -= Fit;

    protected abstract void Fit();
}
