/*
 * Fades between stacked pages by their alpha, and keeps a page's object active only while it is
 * shown or fading out. DialogPageSwitcher looks pages up by id and holds the current id.
 * DialogPageSwitcherUIButtons, on the same object, keeps an index into its own list of ids and
 * hands the switcher the id found there. Calling the switcher directly doesn't move that index, so
 * buttons and number follow only turns made through their own component.
 */
using Engine;

namespace Externals;

/// <summary>Pages that lie on top of each other, and fade from one into another.</summary>
public sealed class DialogPageSwitcher : Component
{
    public readonly record struct PageDefinition(string Id, GroupAlpha Item);

    public required IReadOnlyList<PageDefinition> Pages { get; init; }

    public string StartPageID { get; init; } = "";

    public float FadeTime { get; init; } = 0.2f;

    public Ease FadeEase { get; init; } = Ease.Linear;

    public string CurrentPageID { get; private set; } = "";

    public void SwitchToPage(string pageId)
    {
        if (pageId == CurrentPageID) return;
        if (Catch(CurrentPageID) is { } old) old.FadeTo(0, FadeTime).Ease(FadeEase).OnComplete(() => old.SceneObject.Active = false);
        CurrentPageID = pageId;
        // With an unknown id the old page still fades out, and none takes its place.
        if (Catch(pageId) is not { } page) return;
        page.SceneObject.Active = true;
        page.FadeTo(1, FadeTime).Ease(FadeEase);
    }

    public void SwitchToPageInstant(string pageId)
    {
        CurrentPageID = pageId;
        foreach (var (id, page) in Pages)
        {
            // A fade still running would go on changing the alpha set below, and could switch the
            // page off at its end.
            Tweens.Kill(page);
            (page.Alpha, page.SceneObject.Active) = (id == pageId ? 1 : 0, id == pageId);
        }
    }

    protected override void OnCreated() => SwitchToPageInstant(StartPageID);

    /// <summary>Stops a page's fade: left to run, it would switch off a page that has been called back.</summary>
    private GroupAlpha? Catch(string pageId)
    {
        // No match yields a default PageDefinition, whose Item is null; of pages sharing an id the
        // last is taken.
        GroupAlpha? page = Pages.LastOrDefault(page => page.Id == pageId).Item;
        if (page is not null) Tweens.Kill(page);
        return page;
    }
}

/// <summary>Beside a <see cref="DialogPageSwitcher"/>: two buttons that lead through its pages, and the page's number.</summary>
public sealed class DialogPageSwitcherUIButtons : Component
{
    private int currentPageIndex;

    public required Button ButtonPrev { get; init; }

    public required Button ButtonNext { get; init; }

    public Label? PageNumbers { get; init; }

    /// <summary>Their ids in order; all the switcher's unless set.</summary>
    public IReadOnlyList<string> Pages { get => field ??= [.. PageSwitcher.Pages.Select(static page => page.Id)]; init; }

    public int StartPageIndex { get; init; }

    private DialogPageSwitcher PageSwitcher => GetComponent<DialogPageSwitcher>()!;

    public void SwitchToPage(int pageNo)
    {
        // Past either end the page stays: with 3 pages, index 3 becomes 2, whose id is already
        // current, so nothing fades. An empty list makes Math.Clamp throw.
        currentPageIndex = Math.Clamp(pageNo, 0, Pages.Count - 1);
        PageSwitcher.SwitchToPage(Pages[currentPageIndex]);
        UpdateState();
    }

    public void UI_NextPage() => SwitchToPage(currentPageIndex + 1);

    public void UI_PrevPage() => SwitchToPage(currentPageIndex - 1);

    protected override void OnStarted()
    {
        ButtonPrev.Clicked += UI_PrevPage;
        ButtonNext.Clicked += UI_NextPage;
        currentPageIndex = StartPageIndex;
        PageSwitcher.SwitchToPageInstant(Pages[currentPageIndex]);
        UpdateState();
    }

    private void UpdateState()
    {
        PageNumbers?.Text = $"{currentPageIndex + 1}/{Pages.Count}";
        ButtonPrev.Interactable = currentPageIndex > 0;
        ButtonNext.Interactable = currentPageIndex < Pages.Count - 1;
    }
}
