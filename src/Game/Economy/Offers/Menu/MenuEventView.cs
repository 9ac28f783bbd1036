using Engine;
using Externals;

namespace Game;

/// <summary>Watches the events pager: it never stands empty, and turns only when it has more than one page.</summary>
public sealed partial class MenuEventView : ZuvoBehaviour
{
    private const int EventsLevel = 5;
    private const float CheckSeconds = 0.5f;

    [Inject] private readonly UserRepStorage user = null!;

    public required ZuvoHorizontalScrollSnap_Dynamic Pages { get; init; }

    public required ZuvoHorizontalScrollSnap_DynamicWithPaginationAndAutoRefresh Refresher { get; init; }

    public required SceneObject EventComingSoonView { get; init; }

    public required SceneObject TooLowLevelView { get; init; }

    public Transform PageParent => Pages.ScrollRect.Content;

    /// <returns>Whether a placeholder came or went.</returns>
    public bool RefreshEventComingSoonOrTooLowLevel()
    {
        bool isEmpty = Pages.Pages.All(page => page == EventComingSoonView || page == TooLowLevelView);
        bool isTooLow = user.UserRepData?.Level < EventsLevel;
        return SetButtons(isEmpty && !isTooLow, isEmpty && isTooLow);
    }

    public bool SetButtons(bool eventComingSoonActive, bool tooLowLevelActive)
    {
        bool isChanged = (EventComingSoonView.Active, TooLowLevelView.Active) != (eventComingSoonActive, tooLowLevelActive);
        (EventComingSoonView.Active, TooLowLevelView.Active) = (eventComingSoonActive, tooLowLevelActive);
        return isChanged;
    }

    protected override void OnStarted()
    {
        Refresher.DisableAutoRefresh();
        RunNextFrame(() => Check(pagesBefore: -1));
    }

    private void Check(int pagesBefore)
    {
        bool isChanged = RefreshEventComingSoonOrTooLowLevel();
        int count = Pages.PageCount;
        Pages.ScrollRect.Horizontal = Pages.Pagination!.SceneObject.Active = count > 1;
        Refresher.TryRefreshUi(force: isChanged || count != pagesBefore);
        RunAfter(CheckSeconds, () => Check(count));
    }
}
