using Engine;

namespace Externals;

/// <summary>One of several things of which the player chooses one.</summary>
public sealed class ItemInSelectableGroup : Component
{
    /// <summary>Shown on the chosen one.</summary>
    public SceneObject SelectedIndicator { get; set; } = null!;

    public Image Icon { get; set; } = null!;

    public Button Btn { get; set; } = null!;

    public bool IsSelected => SelectedIndicator.Active;

    public void SetSelected(bool selected) => SelectedIndicator.Active = selected;

    public void SetSprite(Picture? sprite) => Icon.Picture = sprite;
}
