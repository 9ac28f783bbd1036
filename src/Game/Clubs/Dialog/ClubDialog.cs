/*
 * Runs the club dialog: it shows one of four pages, reacts to tabs and clicks, and keeps in step
 * with the player's club. Open creates the dialog without choosing a page, so the caller has to
 * call one of the opening methods straight after. Those go through ShowPage, which switches the
 * pages, the tabs and the buttons. Several of these dialogs can be open at once, for instance
 * another's club above the player's own. When the club changes, the newest one updates itself and
 * the older ones withdraw.
 */
using DataMainServer.ClubService;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The home of clubs: finding one, founding one, a club's page and the clash. Whoever creates it opens one of its pages at once.
/// It follows the player's club as the server changes it.
/// </summary>
public sealed partial class ClubDialog : Component
{
    public const string Path = "UI/ClubDialog";

    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly FirstClubJoinRewardDisplayer firstJoinReward = null!;
    [Inject] private readonly ClubClashMediumInfoRepStorage clash = null!;
    [Inject] private readonly TooltipWithOptionsManager tooltips = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    /// <summary>
    /// Set at the first visit to the clash page and not cleared, so a battle diverts the player
    /// from his own club's page only until then. Without it, the tab of his club would keep leading
    /// to the clash during a battle.
    /// </summary>
    private bool wasClashPageOpened;

    /// <summary>In the order of the tabs. A player without a club finds the page that founds one at <see cref="Own"/>.</summary>
    private enum Tab { Search, Own, Clash }

    /// <summary>
    /// Set by OpenClubPanel even when a battle then diverts to the clash page. OnStarted compares
    /// it to find dialogs on the same club.
    /// </summary>
    public string? LastOpenedClubId { get; private set; }

    /// <summary>The oldest first, without those that are leaving.</summary>
    private List<ClubDialog> OpenedInstanceList =>
    [
        .. dialogManager.ActiveDialogs.Where(static open => open.CurrentState != DialogState.FADING_OUT)
            .Select(static open => open.SceneObject.GetComponentInChildren<ClubDialog>()).OfType<ClubDialog>(),
    ];

    public static ClubDialog Open(DialogManager dialogs) => dialogs.CreateDialog<ClubDialog>(Path)!;

    /// <summary>The same as a task, for a queue that waits until it has gone.</summary>
    public static BehaviourDialog Queued(DialogManager dialogs, Action<ClubDialog> openPage) => new(() =>
    {
        // The page is opened before the dialog is handed to the queue, so the queue does not get
        // one without a page.
        var club = Open(dialogs);
        openPage(club);
        return club.dialog;
    });

    public void SetAsClubMemberWannabe(bool startWithSearch)
    {
        if (startWithSearch) OpenSearchPanel();
        else OpenCreatePanel();
    }

    public void OpenSearchPanel()
    {
        ShowPage(searchPage, Tab.Search);
        searchPage.Open();
    }

    public void OpenCreatePanel() => ShowPage(createPage, Tab.Own);

    /// <param name="clubId">Null for the player's own, whose battle comes first while it has one.</param>
    public void OpenClubPanel(string? clubId = null)
    {
        LastOpenedClubId = clubId ?? model.SelfClubId;
        if (LastOpenedClubId is null) LogUtil.LogError("_clubIdToOpen should never be null here.");
        bool isOwn = LastOpenedClubId == model.SelfClubId;
        // OpenClubClashPanel sets the flag, so the next call for the own club gets past this
        // check.
        if (isOwn && clash.IsClientSideBattlePhaseNow && !wasClashPageOpened)
        {
            OpenClubClashPanel();
            return;
        }
        // Another's club has no tab, and null hides the tabs and the leaderboard button.
        ShowPage(clubPanel, isOwn ? Tab.Own : null);
        clubPanel.Set(LastOpenedClubId);
    }

    public void OpenClubClashPanel()
    {
        wasClashPageOpened = true;
        ShowPage(clashPage, Tab.Clash);
        clashPage.Set();
    }

    public void CloseDialog() => dialog.CloseDialog();

    protected override void OnStarted()
    {
        if (model.SelfClubId is { } own)
        {
            // Leaves only the newest dialog on the player's own club. Union adds this one in case
            // the manager does not list it yet, and does not repeat it if it does. With A on the
            // own club, B on another's and this one on the own club, only A is closed.
            foreach (var older in OpenedInstanceList.Union([this]).Where(open => open.LastOpenedClubId == own).SkipLast(1))
                older.CloseDialog();
        }
        // The model and the reward displayer are bound for the whole project and outlive the
        // dialog, so OnDestroyed has to undo these two subscriptions.
        model.OnClubChanged += FollowClub;
        firstJoinReward.Subscribe(ShowFirstJoinReward);
        tabs.Changed += OpenTab;
        leaderboardButton.Clicked += () => dialogManager.CreateDialog<LeaderboardsTabsTwo>(LeaderboardsTabsTwo.Path)!.OpenClubPanel(null);
        searchPage.ClubClicked += OpenFromList;
        searchPage.JoinOrRequestClicked += joining.JoinOrRequest;
        clubPanel.JoinOrRequestClicked += joining.JoinOrRequest;
        clubPanel.ClashRankClicked += OpenClubClashPanel;
        joining.Outdated += searchPage.RefreshGetSearch;
    }

    protected override void OnDestroyed()
    {
        model.OnClubChanged -= FollowClub;
        firstJoinReward.Unsubscribe(ShowFirstJoinReward);
        // The manager may already be gone when everything is torn down together.
        if (tooltips.Exists()) tooltips.HideAllTooltips();
    }

    private void OpenTab(int tab)
    {
        // The middle tab has two meanings: the player's club if he has one, otherwise the page
        // that founds one.
        if ((Tab)tab == Tab.Search) OpenSearchPanel();
        else if ((Tab)tab == Tab.Clash) OpenClubClashPanel();
        else if (model.SelfClubInfo is null) OpenCreatePanel();
        else OpenClubPanel();
    }

    private void OpenFromList(BasicClubInfo club)
    {
        // The player's own club opens in this dialog. Another's opens in a new one, so closing
        // that leads back to the list.
        if (club.Id is null) LogUtil.LogError("Club id was null when trying to open club panel.");
        else (club.Id == model.SelfClubId ? this : Open(dialogManager)).OpenClubPanel(club.Id);
    }

    /// <param name="page">Takes the place of the one that is shown.</param>
    /// <param name="tab">Null for another's club, which has nothing above it.</param>
    private void ShowPage(Component page, Tab? tab)
    {
        tooltips.HideAllTooltips();
        foreach (var other in (Component[])[searchPage, createPage, clubPanel, clashPage]) other.SceneObject.Active = other == page;
        // Comes before Fold and ShowMembership, since both read whether the tabs are active.
        tabs.SceneObject.Active = leaderboardButton.SceneObject.Active = tab is not null;
        Fold();
        tabs.Value = (int)(tab ?? Tab.Own);
        ShowMembership();
    }

    private void ShowMembership()
    {
        bool isMember = model.SelfClubInfo is not null;
        // The order must match the Tab enum, because OpenTab casts the index back. The clash comes
        // last, so leaving it out does not shift the others.
        string[] names = [LocText.SEARCH, isMember ? LocText.MY_CLUB : LocText.CREATE_BUTTON];
        if (clash.ClashFeatureEnabledServerSide) names = [.. names, LocText.CLASH_LABEL];
        // Names are assigned only when they differ, so an unchanged set leaves the tabs alone.
        if (!tabs.Names.SequenceEqual(names)) tabs.Names = names;
        chatButton.SceneObject.Active = isMember && tabs.SceneObject.Active;
    }

    private void FollowClub()
    {
        if (dialog.CurrentState == DialogState.FADING_OUT) return;
        // The list runs from oldest to newest, so only the last dialog goes on to update itself.
        if (OpenedInstanceList.LastOrDefault() != this) dialog.Withdraw();
        else if (model.SelfClubInfo is not null) OpenClubPanel();
        else if (clubPanel.IsActive) OpenClubPanel(clubPanel.OpendedClubId);
        else if (clashPage.IsActive) OpenClubClashPanel();
        else
        {
            ShowMembership();
            searchPage.RefreshGetSearch();
        }
    }

    /// <summary>
    /// Called through the subscription made in OnStarted, with the notification that holds the
    /// gift.
    /// </summary>
    private void ShowFirstJoinReward(PersistentNotification gift) =>
        FirstClubJoinRewardDisplayer.Fill(dialogManager.CreateDialog<ClaimRewardsDialog>(ClaimRewardsDialog.Path)!, gift);
}
