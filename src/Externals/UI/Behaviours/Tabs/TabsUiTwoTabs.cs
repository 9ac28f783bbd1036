using Engine;

namespace Externals;

/// <summary>A left and a right page, each with any number of buttons that open it.</summary>
public sealed class TabsUiTwoTabs : Component
{
    private bool selectedAnything;

    public required SceneObject LeftPage { get; init; }

    public required SceneObject RightPage { get; init; }

    /// <summary>Marks which page is open.</summary>
    public required SceneObject LeftSelected { get; init; }

    public required SceneObject RightSelected { get; init; }

    /// <summary>Takes the place of both marks when there is nothing to choose.</summary>
    public SceneObject? OneOption { get; init; }

    public IReadOnlyList<Button> OpenLeftButton { get; init; } = [];

    public IReadOnlyList<Button> OpenRightButton { get; init; } = [];

    public void SelectLeft() => Select(isLeft: true);

    public void SelectRight() => Select(isLeft: false);

    public void SetOnlyOneTab()
    {
        LeftSelected.Active = RightSelected.Active = false;
        OneOption?.Active = true;
    }

    protected override void OnStarted()
    {
        foreach (var button in OpenLeftButton) button.Clicked += SelectLeft;
        foreach (var button in OpenRightButton) button.Clicked += SelectRight;
        if (!selectedAnything) SelectLeft();
    }

    private void Select(bool isLeft)
    {
        selectedAnything = true;
        if (OneOption is not { ActiveInHierarchy: true }) (LeftSelected.Active, RightSelected.Active) = (isLeft, !isLeft);
        (LeftPage.Active, RightPage.Active) = (isLeft, !isLeft);
    }
}
