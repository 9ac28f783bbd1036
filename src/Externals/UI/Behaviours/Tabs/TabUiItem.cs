using Engine;

namespace Externals;

/// <summary>A page, and the button that opens it unless a strip of tabs does.</summary>
public class TabUiItem
{
    public required SceneObject Page { get; init; }

    public Button? Button { get; init; }
}

/// <summary>Has marks that show whether its page is open.</summary>
public sealed class TabUiItem2 : TabUiItem
{
    public IReadOnlyList<SceneObject> SelectedBtnIndicators { get; init; } = [];

    public IReadOnlyList<SceneObject> UnselectedBtnIndicators { get; init; } = [];
}
