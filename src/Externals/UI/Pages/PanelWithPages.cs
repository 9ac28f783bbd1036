/*
 * Keeps an index that the two buttons move by one, scrolls the view to that page, and sets dots,
 * text and buttons from the index, not from where the view stands.
 */
using Engine;
using Zuvo.Localization;

namespace Externals;

/// <summary>Two buttons that scroll a view from one of its pages to the next, and say which part it is.</summary>
public sealed class PanelWithPages : ZuvoBehaviour
{
    private int currentPageIndex;

    public required IReadOnlyList<RectTransform> Pages { get; init; }

    public required ScrollRectPosition ScrollRectPosition { get; init; }

    public required Button LeftButton { get; init; }

    public required Button RightButton { get; init; }

    public PageDots? PageIndicators { get; init; }

    public Label? PagesText { get; init; }

    public void GoLeft() => GoTo(currentPageIndex - 1);

    public void GoRight() => GoTo(currentPageIndex + 1);

    /// <summary>The view stays where it is.</summary>
    public void SetFirstPageInstantly() => Mark(0);

    protected override void OnStarted()
    {
        SetFirstPageInstantly();
        LeftButton.Clicked += GoLeft;
        RightButton.Clicked += GoRight;
    }

    private void GoTo(int index)
    {
        // Outside the range nothing moves, so GoLeft at 0 and GoRight at the last page have no
        // effect.
        if (index < 0 || index >= Pages.Count) return;
        ScrollRectPosition.ScrollTo(Pages[index], animate: true);
        // Marked at once, not when the scroll arrives, so a second click meanwhile counts on from
        // the new page.
        Mark(index);
    }

    private void Mark(int index)
    {
        currentPageIndex = index;
        PageIndicators?.Pages = Pages.Count;
        PageIndicators?.Page = index;
        PagesText?.Text = Translator.T(LocKey.PART_X_TEXT, $"{index + 1}/{Pages.Count}");
        LeftButton.Interactable = index > 0;
        RightButton.Interactable = index < Pages.Count - 1;
    }
}
