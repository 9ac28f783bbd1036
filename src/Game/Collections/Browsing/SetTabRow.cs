using Engine;
using Externals;

namespace Game;

/// <summary>The tabs of a collection's sets, which scroll, and the highlight that slides to the one that is shown.</summary>
public sealed class SetTabRow : ZuvoBehaviour
{
    private const float SlideSeconds = 0.5f, ArrowRoom = 60;

    private readonly GlazedButton before = new() { Sign = Signs.Left }, next = new() { Sign = Signs.Right };
    private readonly ScrollRectPosition scroll = new();
    private readonly ScreenObject indicator = new("Highlight")
    {
        Active = false, Components = [new Well { Tone = Theme.Sea, Radius = 16 }, new LayoutElement { Ignore = true }],
    };
    private RectTransform? shown;

    /// <summary>An arrow was pressed: -1 or 1.</summary>
    public event Action<int>? Stepped;

    public Transform Tabs => indicator.Transform.Parent!;

    public static ScreenObject Build(bool hasArrows)
    {
        var tabs = new SetTabRow();
        var (window, row) = BrowsingLook.Sideways("SetTabs", new RowLayout { Spacing = 2, Alignment = At.Left }, tabs.scroll);
        tabs.indicator.Transform.SetParent(row.Transform, keepWorldPlace: false);
        window.Rect.Stretch(left: hasArrows ? ArrowRoom : 0, right: hasArrows ? ArrowRoom : 0);
        if (Reading.IsFromRight) (tabs.before.Sign, tabs.next.Sign) = (Signs.Right, Signs.Left);
        return new ScreenObject("SetRow")
        {
            Components = [tabs],
            Children =
            [
                window,
                new ScreenObject("PreviousSet") { Active = hasArrows, Place = (At.Left, 12, 2, 40, 40), Components = [tabs.before] },
                new ScreenObject("NextSet") { Active = hasArrows, Place = (At.Right, -12, 2, 40, 40), Components = [tabs.next] },
            ],
        };
    }

    public void Mark(IReadOnlyList<TopSetBtn> all, int shownIndex)
    {
        foreach (var (index, tab) in all.Index())
        {
            if (index == shownIndex) tab.SetUiNotSelectedTab();
            else tab.SetUiSelectedTab();
        }
        (before.Interactable, next.Interactable) = (shownIndex > 0, shownIndex < all.Count - 1);
        shown = all.ElementAtOrDefault(shownIndex)?.Rect;
        if (IsActive) RunNextFrame(Follow);
    }

    protected override void OnCreated()
    {
        before.Clicked += () => Stepped?.Invoke(-1);
        next.Clicked += () => Stepped?.Invoke(1);
    }

    protected override void OnEnabled() => RunNextFrame(Follow);

    private void Follow()
    {
        if (shown is null) return;
        var rect = indicator.Rect;
        scroll.ScrollTo(shown, animate: indicator.Active);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) = (shown.AnchorMin, shown.AnchorMax, shown.Pivot, shown.Size);
        Tweens.Kill(rect);
        if (indicator.Active) rect.AnchorTo(shown.AnchoredPosition, SlideSeconds).Ease(Ease.OutCubic);
        else (rect.AnchoredPosition, indicator.Active) = (shown.AnchoredPosition, true);
    }
}
