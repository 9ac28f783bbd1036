using Engine;

namespace Externals;

/// <summary>
/// The scroll view knows only the rows that exist, so the list itself works the scroll bar: it tells of all items, and leads to
/// any of them at once.
/// </summary>
public partial class QueueObjectPool<TPoolObject>
{
    private ScrollBar? bar;

    private void TakeOverBar()
    {
        bar = IsHorizontal ? ScrollRect.HorizontalBar : ScrollRect.VerticalBar;
        if (bar is null) return;
        if (IsHorizontal) ScrollRect.HorizontalBar = null;
        else ScrollRect.VerticalBar = null;
        bar.Moved += GoTo;
        ScrollRect.ValueChanged += _ => ShowOnBar();
    }

    private void ShowOnBar()
    {
        if (bar is null) return;
        if (itemStates.Count == 0)
        {
            bar.Show(FromStart(0), 1);
            return;
        }
        var (row, whole, view) = Measures();
        float before = (leftIdx * row) + (ShareOfWindow * MathF.Max(0, ScrollContentLength - view));
        float share = whole > view ? before / (whole - view) : 0;
        bar.Show(FromStart(share), view / whole);
    }

    private void GoTo(float place)
    {
        if (dirty) FullReset();
        if (itemStates.Count == 0) return;
        var (row, whole, view) = Measures();
        float before = FromStart(place) * MathF.Max(0, whole - view);
        int distance = rightIdx - leftIdx, unseen = distance - (int)(view / row);
        int left = Math.Clamp((int)(before / row) - (unseen / 2), 0, items.Count - 1 - distance);
        ShowWindow(left, left + distance);
        Layouts.RebuildNow(ScrollRect.Content);
        float beyond = ScrollContentLength - view;
        if (beyond > 0) ShareOfWindow = (before - (left * row)) / beyond;
    }

    /// <summary>The length of a row, as far as can be told from those that exist, of the whole list, and of what is seen.</summary>
    private (float Row, float Whole, float View) Measures()
    {
        float row = ScrollContentLength / itemStates.Count;
        return (row, row * items.Count, ScrollViewportLength);
    }
}
