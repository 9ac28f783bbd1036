/*
 * Fetches clubs, by filter or by typed name, and rebuilds the list from the answer. Buttons, the
 * filter dialog and invitation changes all end in Refresh, which sends one request and records it
 * in underWay; End accepts an answer only if it still matches that record, then Show replaces the
 * rows. Quiet refreshes, caused by invitations, leave the list uncovered and keep its scroll
 * position. Clicks on rows leave the page through its two events.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;

namespace Game;

/// <summary>The clubs among which the player may choose: those recommended or filtered, or those whose name he has typed.</summary>
public sealed partial class ClubSearchPage : Component
{
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly Container container = null!;
    /// <summary>
    /// Kept between searches and replaced by Open or the filter dialog. It is sent only while the
    /// search field is empty.
    /// </summary>
    private GetClubsReq filter = Recommended;
    /// <summary>
    /// The text and filter of the latest request, or null when no answer is awaited.
    /// </summary>
    private (string Text, GetClubsReq Filter)? underWay;
    private bool isQuiet;

    public event Action<BasicClubInfo>? JoinOrRequestClicked, ClubClicked;

    /// <summary>
    /// One shared instance that every page starts with, so it must not be modified; the filter
    /// dialog builds a new request instead.
    /// </summary>
    private static GetClubsReq Recommended { get; } = new()
    {
        FilterType = FilterType.RECOMMENDED, MinRequiredLevel = 0, IgnoreMemberAquireMethod = true, OnlyNotFull = true,
        OnlyWithLowerMinLevelThanSender = false,
    };

    /// <summary>
    /// Resets the filter but not the typed text, which still decides the kind of search if there is
    /// any.
    /// </summary>
    public void Open() => Filter(Recommended);

    public void RefreshGetSearch() => Refresh(quietly: false);

    protected override void OnCreated()
    {
        // Held until the page is destroyed, so it also fires while the page is hidden; Refresh
        // then returns early.
        model.OnUserClubInvitationsDataChanged += FollowInvitations;
        refreshButton.Clicked += RefreshGetSearch;
        searchButton.Clicked += RefreshGetSearch;
        searchField.Submitted += _ => RefreshGetSearch();
        searchField.TextChanged += _ => FollowText();
        filterButton.Clicked += () => dialogManager.CreateDialog<ClubFiltersDialog>(ClubFiltersDialog.Path)!.Set(filter, Filter);
        clearButton.Clicked += () =>
        {
            searchField.Text = "";
            // Called directly, so that the buttons are right whether or not assigning Text raises
            // TextChanged.
            FollowText();
            RefreshGetSearch();
        };
        FollowText();
    }

    protected override void OnDestroyed() => model.OnUserClubInvitationsDataChanged -= FollowInvitations;

    private void FollowInvitations() => Refresh(quietly: true);

    /// <summary>Asks once for the same, and shows only the answer to the latest search.</summary>
    /// <param name="quietly">What stands there can be read and used meanwhile.</param>
    private void Refresh(bool quietly)
    {
        var search = (searchField.Text, filter);
        // Drops a repeat of the request under way, a quiet refresh while any request is out, and
        // anything while the page is inactive. A loud search for other text goes through: after
        // "abc", a search for "abd" replaces the record, and the answer to "abc" is ignored in
        // End.
        if (search == underWay || (quietly && underWay is not null) || !IsActive) return;
        (underWay, isQuiet) = (search, quietly);
        if (!quietly) cover.FadeIn();
        if (searchField.Text.Length == 0)
        {
            mainServer.ClubService.GetClubs(filter).SetTarget(this)
                .OnComplete(answer => End(answer.ResultList)).OnFailed(() => Fail("GetClubs failed."));
        }
        else
        {
            mainServer.ClubService.SearchClub(new() { TextToSearch = searchField.Text }).SetTarget(this)
                .OnComplete(answer => End(answer.ResultList)).OnFailed(() => Fail("SearchClub failed."));
        }

        void Fail(string error)
        {
            LogUtil.LogError(error);
            End(results: null);
        }

        void End(List<GetSearchClubsResItem>? results)
        {
            if (search != underWay) return;
            // Cleared before showing, for otherwise the same search could not be sent again.
            underWay = null;
            Show(results);
        }
    }

    private void Filter(GetClubsReq options)
    {
        filter = options;
        RefreshGetSearch();
    }

    private void FollowText()
    {
        // The filter is not sent with a name search, so its button is off while there is text.
        bool hasText = searchField.Text.Length > 0;
        (searchButton.Interactable, clearButton.SceneObject.Active, filterButton.Interactable) = (hasText, hasText, !hasText);
    }

    /// <param name="results">Null when they could not be had.</param>
    private void Show(List<GetSearchClubsResItem>? results)
    {
        // A quiet refresh has no cover, so the player may be in the middle of using a row that is
        // about to be destroyed.
        if (isQuiet) World.Input.Interrupt(SceneObject);
        cover.FadeOut();
        list.Content.SceneObject.DestroyChildren();
        (nothingFound.Active, failure.Active, sticky.Row) = (results is [], results is null, null);
        // A new search starts at the top; a quiet one leaves the player where he was reading.
        if (!isQuiet) list.VerticalNormalizedPosition = 1;
        // Collected so that one row can be suggested at the end: the first that is both invited
        // and open, or else the first that is open.
        List<ClubSearchGetItem> rows = [];
        foreach (var result in results?.Where(static result => result.ClubInfo is not null) ?? [])
        {
            var row = container.Create(ClubSearchGetItem.Template, list.Content);
            rows.Add(row);
            row.SceneObject.Name = $"Club {result.ClubInfo!.ClubName}";
            Fill(row, result);
            // Only the first club with a pending request becomes the sticky row; later ones stay
            // ordinary.
            if (sticky.Row is not null || !model.HasRequestFor(result.ClubInfo.Id)) continue;
            sticky.Row = row.SceneObject;
            foreach (var copy in stickyCopies) Fill(copy, result);
        }
        (rows.Find(static row => row.IsInvited && row.IsOpen) ?? rows.Find(static row => row.IsOpen))?.Suggest();

        // The events are read at the click, so it does not matter whether a listener was added
        // before or after the rows were made.
        void Fill(ClubSearchGetItem row, GetSearchClubsResItem result) =>
            row.Set(result, club => JoinOrRequestClicked?.Invoke(club), club => ClubClicked?.Invoke(club));
    }
}
