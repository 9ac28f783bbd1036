/*
 * Holds the tabs of a collection's sets in a scrolling row, with an arrow at either end and a
 * highlight behind the shown tab. The owner adds tabs with Add and calls Mark each time another
 * set is shown; arrow presses are only reported through Stepped, and the owner decides what
 * follows. Mark remembers the shown tab, and Follow, run a frame later, scrolls to it and moves
 * the highlight there.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The tabs of a collection's sets, which scroll, and the highlight that slides to the one that is shown.</summary>
public sealed class SetTabRow : ZuvoBehaviour
{
    private const float SlideSeconds = 0.5f, BetweenPops = 0.035f, ArrowRoom = 60;

    private readonly GlazedButton before = new() { Sign = Signs.Left }, next = new() { Sign = Signs.Right };
    private readonly ScrollRectPosition scroll = new();
    /// <summary>
    /// It lives among the tabs but is ignored by their layout, so that Follow can place it freely.
    /// It stays inactive until Follow has given it a first place.
    /// </summary>
    private readonly ScreenObject indicator = new("Highlight")
    {
        Active = false, Components = [new Well { Tone = Theme.Sea, Radius = 16 }, new LayoutElement { Ignore = true }],
    };
    /// <summary>
    /// Null until the first Mark, which is how Mark knows that the tabs have yet to pop in.
    /// </summary>
    private RectTransform? shown;

    /// <summary>An arrow was pressed: -1 or 1.</summary>
    public event Action<int>? Stepped;

    public static ScreenObject Build(bool hasArrows)
    {
        var tabs = new SetTabRow();
        var (window, row) = BrowsingLook.Sideways("SetTabs", new RowLayout { Spacing = 2, Alignment = At.Left }, tabs.scroll);
        // As a child of the row it scrolls with the tabs and shares their coordinates, so Follow
        // can copy a tab's place unchanged. Add also finds the row through it.
        tabs.indicator.Transform.SetParent(row.Transform, keepWorldPlace: false);
        window.Rect.Stretch(left: hasArrows ? ArrowRoom : 0, right: hasArrows ? ArrowRoom : 0);
        return new ScreenObject("SetRow")
        {
            Components = [tabs, new ReadingOrder()],
            Children =
            [
                window,
                new ScreenObject("PreviousSet") { Active = hasArrows, Place = (At.Left, 12, 2, 40, 40), Components = [tabs.before] }
                    .InTallDialog(static place => place.Place(At.Left, 8, 2, 48, 48)),
                new ScreenObject("NextSet") { Active = hasArrows, Place = (At.Right, -12, 2, 40, 40), Components = [tabs.next] }
                    .InTallDialog(static place => place.Place(At.Right, -8, 2, 48, 48)),
            ],
        };
    }

    /// <summary>After those that it has, in the order of reading.</summary>
    public TopSetBtn Add(Container container, Template<TopSetBtn> template)
    {
        var tab = container.Create(template, indicator.Transform.Parent!);
        // From the left, a new tab simply stays last. From the right it goes to the front, and
        // then the highlight before it, to remain behind the tabs: adding A, B and C leaves
        // highlight, C, B, A.
        if (!Reading.IsFromRight) return tab;
        tab.Transform.SetAsFirstSibling();
        indicator.Transform.SetAsFirstSibling();
        return tab;
    }

    /// <summary>
    /// Dims all tabs but the shown one and sets the arrows, which are off at the ends. On the first
    /// call the tabs also pop in: the shown one after 0.035 s, its neighbours after 0.07 s, the
    /// next after 0.105 s.
    /// </summary>
    public void Mark(IReadOnlyList<TopSetBtn> all, int shownIndex)
    {
        foreach (var (index, tab) in all.Index())
        {
            if (index == shownIndex) tab.SetUiNotSelectedTab();
            else tab.SetUiSelectedTab();
            // From the shown one outwards: so their pictures aren't all painted in one frame.
            if (shown is null) tab.PopIn(BetweenPops * (1 + Math.Abs(index - shownIndex)));
        }
        (before.Interactable, next.Interactable) = (shownIndex > 0, shownIndex < all.Count - 1);
        // Only after the loop, which tests the old value to tell a first call.
        shown = all.ElementAtOrDefault(shownIndex)?.Rect;
        // The tabs may have been added in this very frame, and Follow needs the places that the
        // layout gives them. While the row is inactive nothing is run; OnEnabled catches up.
        if (IsActive) RunNextFrame(Follow);
    }

    protected override void OnCreated()
    {
        before.Clicked += () => Stepped?.Invoke(-1);
        next.Clicked += () => Stepped?.Invoke(1);
        Rect.Reshaped += () =>
        {
            // In another window the row ends elsewhere: it jumps back to the set that is shown.
            indicator.Active = false;
            if (IsActive) RunNextFrame(Follow);
        };
    }

    protected override void OnEnabled() => RunNextFrame(Follow);

    private void Follow()
    {
        if (shown is null) return;
        var rect = indicator.Rect;
        // Scrolls smoothly only if the highlight is already in view; at first, or after a change
        // of shape, it jumps.
        scroll.ScrollTo(shown, animate: indicator.Active);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) = (shown.AnchorMin, shown.AnchorMax, shown.Pivot, shown.Size);
        // Ends a slide that is still running, which would otherwise go on pulling the highlight to
        // the former tab.
        Tweens.Kill(rect);
        // Only the position slides; anchors, pivot and size were taken over at once above.
        if (indicator.Active) rect.AnchorTo(shown.AnchoredPosition, SlideSeconds).Ease(Ease.OutCubic);
        else (rect.AnchoredPosition, indicator.Active) = (shown.AnchoredPosition, true);
    }
}
