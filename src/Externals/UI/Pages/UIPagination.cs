using System.Numerics;
using Engine;

namespace Externals;

/// <summary>One page of a <see cref="UIPagination"/>, as large as its parent.</summary>
public class UIPage : Component
{
    public string PageName { get; set; } = "";

    /// <summary>By its anchors, so that it keeps that size when the window changes.</summary>
    public void SetRectSize() =>
        (Rect.AnchorMin, Rect.AnchorMax, Rect.Pivot, Rect.SizeDelta) = (At.BottomLeft, At.TopRight, At.Center, Vector2.Zero);

    /// <summary>The page has arrived.</summary>
    public virtual void Activate() { }

    /// <summary>The page begins to leave.</summary>
    public virtual void Deactivate() { }

    protected override void OnEnabled() => SetRectSize();
}

/// <summary>Shows one of the <see cref="UIPage"/>s below it, and slides from one to another. After the last comes the first.</summary>
public sealed class UIPagination : Component
{
    /// <summary>In each frame the pages cover this many times the frame's seconds of the way that is left.</summary>
    private const float Speed = 15;

    private UIPage[] pages = [];
    private (UIPage Page, float Goal)? leaving;

    public enum Transition { FORWARD = 0, BACK = 1, NONE = 2 }

    /// <summary>As soon as a slide begins.</summary>
    public event Action? OnPageChange;

    public int CurrentIndex { get; private set; }

    public int TotalPages => pages.Length;

    public UIPage Current => pages[CurrentIndex];

    public bool IsSliding => leaving is not null;

    /// <summary>False for the page that is shown, for one that isn't there, and during a slide.</summary>
    public bool SwitchTo(int index, Transition transition)
    {
        if (leaving is not null || index == CurrentIndex || index < 0 || index >= TotalPages) return false;
        var old = Current;
        CurrentIndex = index;
        float way = transition switch { Transition.FORWARD => -1, Transition.BACK => 1, _ => 0 } * (Reading.IsFromRight ? -1 : 1);
        leaving = (old, way * old.Rect.Width);
        Current.SceneObject.Active = true;
        Current.Rect.AnchoredPosition = new Vector2(-way * Current.Rect.Width, 0);
        old.Deactivate();
        if (way == 0) Finish(old);
        OnPageChange?.Invoke();
        return true;
    }

    /// <inheritdoc cref="SwitchTo(int, Transition)"/>
    public bool SwitchTo(string pageName, Transition transition) => SwitchTo(GetPageIndex(pageName), transition);

    public void SwitchToNext() => SwitchTo(CurrentIndex + 1 < TotalPages ? CurrentIndex + 1 : 0, Transition.FORWARD);

    public void SwitchToPrevious() => SwitchTo((CurrentIndex > 0 ? CurrentIndex : TotalPages) - 1, Transition.BACK);

    /// <summary>-1 when no page has this name.</summary>
    public int GetPageIndex(string pageName)
    {
        int index = Array.FindIndex(pages, page => page.PageName == pageName);
        if (index < 0) LogUtil.LogWarning("Page not found: " + pageName);
        return index;
    }

    protected override void OnCreated()
    {
        pages = [.. SceneObject.GetComponentsInChildren<UIPage>(includeInactive: true)];
        foreach (var (index, page) in pages.Index()) page.SceneObject.Active = index == CurrentIndex;
        if (TotalPages > 0) Current.Rect.AnchoredPosition = Vector2.Zero;
    }

    protected override void OnUpdated()
    {
        if (leaving is not var (old, goal)) return;
        // No more than a frame at work: the time until the slide began was rest.
        float share = Speed * MathF.Min(World.Time.Delta, 1 / 30f);
        old.Rect.AnchoredPosition = Vector2.Lerp(old.Rect.AnchoredPosition, new Vector2(goal, 0), share);
        Current.Rect.AnchoredPosition *= 1 - share;
        if (Current.Rect.AnchoredPosition.Length() <= 1) Finish(old);
    }

    private void Finish(UIPage old)
    {
        Current.Rect.AnchoredPosition = Vector2.Zero;
        old.SceneObject.Active = false;
        leaving = null;
        Current.Activate();
    }
}

/// <summary>Keeps a row of dots in step with a <see cref="UIPagination"/>.</summary>
public sealed class UIPageIndicators : Component
{
    public required UIPagination Pagination { get; init; }

    public required PageDots PageIndicators { get; init; }

    public void SetCurrentPage() => (PageIndicators.Pages, PageIndicators.Page) = (Pagination.TotalPages, Pagination.CurrentIndex);

    protected override void OnStarted() => SetCurrentPage();

    protected override void OnEnabled()
    {
        SetCurrentPage();
        Pagination.OnPageChange += SetCurrentPage;
    }

    protected override void OnDisabled() => Pagination.OnPageChange -= SetCurrentPage;
}
