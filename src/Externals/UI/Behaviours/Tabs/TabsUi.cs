/*
 * Two ways to tell the open page's button from the others, built on TabPages, which keeps the
 * pages and the selection. SelectTab calls ShowSelected for open and closed tabs alike, so each
 * call handles both cases.
 */
using Engine;

namespace Externals;

/// <summary>Pages whose buttons show another picture while theirs is open.</summary>
public sealed class TabsUi : TabPages<TabUiItem>
{
    public Picture? SelectedButtonSprite { get; set; }

    public Picture? NotSelectedButtonSprite { get; set; }

    protected override TabUiItem MakeItem(Button? button, SceneObject page) => new() { Button = button, Page = page };

    protected override void ShowSelected(TabUiItem tab, bool isSelected)
    {
        var sprite = isSelected ? SelectedButtonSprite : NotSelectedButtonSprite;
        // A tab under a strip has no button to change, and a null picture leaves the button's
        // present one in place.
        if (sprite is not null) tab.Button?.GetComponent<Image>()?.Picture = sprite;
    }
}

/// <summary>Pages whose buttons have marks that are switched on and off.</summary>
public sealed class TabsUiEnablesGameobjects : TabPages<TabUiItem2>
{
    protected override TabUiItem2 MakeItem(Button? button, SceneObject page) => new() { Button = button, Page = page };

    protected override void ShowSelected(TabUiItem2 tab, bool isSelected)
    {
        foreach (var mark in tab.SelectedBtnIndicators) mark.Active = isSelected;
        foreach (var mark in tab.UnselectedBtnIndicators) mark.Active = !isSelected;
    }
}
