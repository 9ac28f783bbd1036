/*
 * Loads one club from the server, shows it and offers what the player's rank there allows. Set
 * names the club and covers the page, Load asks for it, and Show fills the page, hands the members
 * to the list and lifts the cover. Events of the model lead back to Load through Refresh, or just
 * redraw the request count or the join button. Leaving and disbanding cover the page again until
 * the server has answered.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.InGameNotificationManagerSingleton;

namespace Game;

/// <summary>One club, the player's own or another: what it is, who is in it, and what he may do there.</summary>
public sealed partial class ClubPanel : ZuvoBehaviour
{
    private const float BetweenTrophies = 0.1f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly ClubClashMediumInfoRepStorage clash = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly IDialog dialog = null!;
    private FullClubInfoForOutsiders? clubInfo;
    /// <summary>
    /// While isLoading is set, Refresh sends no second request but sets isStale, and Show then
    /// loads once more after drawing. Three changes during one load thus cost one further load.
    /// </summary>
    private bool isLoading, isStale;

    /// <summary>The player wants into the club that is shown.</summary>
    public event Action<BasicClubInfo>? JoinOrRequestClicked;

    /// <summary>Only a member can tap the club's rank.</summary>
    public event Action? ClashRankClicked;

    public string? OpendedClubId { get; private set; }

    public void Set(string? clubId)
    {
        // The id is stored before Load, which reads it. Until the answer comes the page offers
        // neither offices nor joining, so no button of the former club can act on this one.
        OpendedClubId = clubId;
        cover.FadeIn();
        ShowButtons(rank: null);
        joinButton.SceneObject.Active = cannotJoinText.SceneObject.Active = false;
        memberList.ShowWeek();
        Load();
    }

    protected override void OnCreated()
    {
        model.OnMemberListCountChanged += Refresh;
        model.OnMembersRankChanged += FollowRanks;
        model.OnRequestsToJoinChanged += ShowRequestCount;
        model.OnUserClubInvitationsDataChanged += ShowJoinButton;
        // The button is shown only after ShowJoinButton has found a BasicClubInfo, which is why
        // neither value is checked here.
        joinButton.Clicked += () => JoinOrRequestClicked?.Invoke(clubInfo!.BasicClubInfo!);
        inviteButton.Clicked += () => dialogManager.CreateDialog(ClubFriendInviteDialog.Path);
        (GlazedButton Button, OptionButtonItem.ButtonColor Color, Action Open)[] offices =
        [
            (applicationsButton, OptionButtonItem.ButtonColor.Blue, () => dialogManager.CreateDialog(ClubJoinRequestsDialog.Path)),
            (blacklistButton, OptionButtonItem.ButtonColor.Blue, () => dialogManager.CreateDialog(ClubBlacklistDialog.Path)),
            (editButton, OptionButtonItem.ButtonColor.Blue,
                () => dialogManager.CreateDialog<ClubEditDialog>(ClubEditDialog.Path)!.Set(SafeClosure(Refresh))),
            (leaveButton, OptionButtonItem.ButtonColor.Red,
                () => ClubHelpers.Confirm(dialogManager, LocText.LEAVE_YOUR_CLUB_QUESTION, LocText.CONFIRM_AREYOUSURE, Leave)),
            (disbandButton, OptionButtonItem.ButtonColor.Red, AskToDisband),
        ];
        foreach (var (button, _, open) in offices) button.Clicked += open;
        // The menu offers the offices whose own button is active. ShowButtons sets those flags in
        // a tall window too, where the row around the buttons is hidden, so they serve both
        // layouts.
        menu.Set(() =>
        [
            .. offices.Where(static office => office.Button.SceneObject.Active)
                .Select(static office => new OptionButtonItem.OptionData(office.Color, office.Button.Text, office.Open)),
        ]);
        rankButton.Clicked += () => ClashRankClicked?.Invoke();
    }

    /// <summary>
    /// Show returns early on an inactive page and leaves the cover as it is, so the cover is taken
    /// off here.
    /// </summary>
    protected override void OnDisabled() => cover.FadeOut(0);

    protected override void OnDestroyed()
    {
        model.OnMemberListCountChanged -= Refresh;
        model.OnMembersRankChanged -= FollowRanks;
        model.OnRequestsToJoinChanged -= ShowRequestCount;
        model.OnUserClubInvitationsDataChanged -= ShowJoinButton;
    }

    /// <summary>
    /// The ids are not needed, since the whole club is loaded again.
    /// </summary>
    private void FollowRanks(List<string> changed) => Refresh();

    private void Refresh()
    {
        if (OpendedClubId is null || model.SelfClubInfo is null || !IsActive) return;
        // A change that comes during a load may be newer than its answer.
        if (isLoading) isStale = true;
        else Load();
    }

    private void Load()
    {
        // The id is kept for comparison: if Set has named another club meanwhile, this answer is
        // dropped, and isLoading stays set for the newer request.
        string? clubId = OpendedClubId;
        (isLoading, isStale) = (true, false);
        mainServer.ClubService.GetFullClubInfoForOutsiders(new() { ClubId = clubId }).SetTarget(this)
            .OnComplete(answer =>
            {
                if (clubId == OpendedClubId) Show(answer);
            })
            .OnFailed(() => GiveUp("GetFullClubInfoForOutsiders failed"));
    }

    private void GiveUp(string why)
    {
        if (ZuvoDebugCheck.IsDebugWeakCheck()) LogUtil.Log(why);
        dialog.CloseDialog();
    }

    private void Show(GetFullClubInfoForOutsidersRes answer)
    {
        // Cleared first, because ShowJoinButton and the Refresh at the end would otherwise take
        // the load as still running.
        isLoading = false;
        if (answer is not { Status: GetFullClubInfoForOutsidersStatus.SUCCESS, FullClubInfo: { BasicClubInfo: { } club } info })
        {
            GiveUp($"GetFullClubInfoForOutsiders failed: {answer.Status}");
            return;
        }
        if (!IsActive) return;
        cover.FadeOut();
        clubInfo = info;
        var members = info.MemberList ?? [];
        // Null in a club that is not the player's. The list compares this entry with its rows to
        // tint the player's own, so it must come from the same members.
        var self = members.Find(member => member.UserRep?.UserId == userRepStorage.UserRepData?.UserId);
        clubView.Set(club);
        descriptionText.Text = club.Description ?? "";
        // Has to follow the new description, whose height it measures in a tall window.
        ShareHeights();
        membersText.Text = $"{members.Count}/{model.MaxClubMemberCount}";
        // The rank counts from 0 and is negative when there is none: 0 shows as 1, and -1 as a
        // dash.
        lastWeekRankText.Text = info.LastWeekRank < 0 ? "-" : $"{info.LastWeekRank + 1}";
        lastWeekCoinsText.Text = GameUtil.FormatChips(Math.Max(0, info.LastWeekCoins));
        lastClashText.Text = info.LastClashScore < 0 ? "-" : $"{info.LastClashScore}";
        rankView.Set(info.ClashRank);
        ShowTrophies(info.TrophyList ?? []);
        // Must come before ShowJoinButton, which takes an active invite button as the sign that
        // the player is a member.
        ShowButtons(self?.ClubMember?.Rank);
        ShowJoinButton();
        memberList.Set(members, self);
        if (isStale) Refresh();
    }

    private void ShowTrophies(List<string> trophies)
    {
        trophyShelf.DestroyChildren();
        noTrophies.Active = trophies.Count == 0;
        // Equal ids become one trophy with a count, the most frequent first: a, b, a gives a with
        // 2, then b with 1. Each fades in 0.1 seconds after the one before.
        var won = trophies.CountBy(static id => id).OrderByDescending(static trophy => trophy.Value);
        foreach (var (index, (id, count)) in won.Index())
        {
            var trophy = container.Create(TrophyTemplate, trophyShelf.Transform);
            trophy.SetTrophy(id, count);
            trophy.GetComponent<TrophyRenderSingleFrameUI>()!.SetTrophy(id);
            trophy.GetComponent<AutoFadeInAfterTime>()!.DelaySeconds = index * BetweenTrophies;
        }
    }

    /// <param name="rank">Null hides them all.</param>
    private void ShowButtons(ClubMemberRank? rank)
    {
        // Set before ShareHeights and ShowMenu, which read it. The request count comes last, as
        // its menu badge depends on whether the applications button is active.
        hasOffices = rank is not null;
        ShareHeights();
        inviteButton.SceneObject.Active = rank is not null;
        rankButton.Interactable = rank is not null && clash.ClashFeatureEnabledServerSide;
        applicationsButton.SceneObject.Active = rank?.HandlesRequests() == true;
        blacklistButton.SceneObject.Active = rank?.HoldsOffice() == true;
        editButton.SceneObject.Active = disbandButton.SceneObject.Active = rank == ClubMemberRank.Leader;
        leaveButton.SceneObject.Active = rank is not (null or ClubMemberRank.Leader);
        ShowMenu();
        ShowRequestCount();
    }

    private void ShowRequestCount()
    {
        // Counts the requests to the player's own club, whichever club is shown; no club or no
        // list gives 0.
        int count = model.SelfClubInfo?.RequestsToJoinClub?.Count ?? 0;
        (requestsBadge.Text, requestsBadge.SceneObject.Active) = (Badge.Count(count), count > 0);
        (menuBadge.Text, menuBadge.SceneObject.Active) = (requestsBadge.Text, count > 0 && applicationsButton.SceneObject.Active);
    }

    /// <summary>In a tall window one button stands for all that a member may do beside inviting.</summary>
    private void ShowMenu() => (menuButton.Active, officeButtons.Active) = (isTall && hasOffices, !isTall);

    private void ShowJoinButton()
    {
        // Members get no join button. For others a level that is too low is named before a full
        // club, and either text replaces the button. A comparison with null is false, so an
        // unknown level or member list does not bar the player here. With neither reason, the
        // model decides between joining at once, a request already sent, which disables the
        // button, and a new request.
        if (isLoading || clubInfo?.BasicClubInfo is not { } club || inviteButton.SceneObject.Active) return;
        cannotJoinText.Text =
            userRepStorage.UserRepData?.Level < club.RequiredLevel() ? Translator.T(LocKey.MINIMUM_LVL_X, club.RequiredLevel())
            : clubInfo.MemberList?.Count >= model.MaxClubMemberCount ? LocText.CLUB_FULL
            : "";
        cannotJoinText.SceneObject.Active = cannotJoinText.Text.Length > 0;
        joinButton.SceneObject.Active = !cannotJoinText.SceneObject.Active;
        (joinButton.Text, joinButton.Interactable) = model.MayJoin(club) ? (LocText.JOIN, true)
            : model.HasRequestFor(club.Id) ? (LocText.REQUEST_SENT, false)
            : (LocText.REQUEST, true);
    }

    private void Leave()
    {
        cover.FadeIn();
        // An answer closes the dialog whatever its status; a failed call only lifts the cover.
        mainServer.ClubService.LeaveClub(new()).SetTarget(this).OnFailed(FailQuietly).OnComplete(answer =>
        {
            ClubHelpers.Succeeded("LeaveClub", answer.Status);
            dialog.CloseDialog();
        });
    }

    private void AskToDisband()
    {
        var (club, question) = (model.SelfClubInfo, dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!);
        // One member gives true, two give false, and so does a missing list, because null < 2 is
        // false. Without true the button for disbanding cannot be clicked.
        bool isAlone = club?.MemberList?.Count < 2;
        string warning = Translator.T(LocKey.DISBAND_YOUR_CLUB_WARNING, club?.BasicClubInfo?.ClubName ?? "");
        question.Picture.Thing = Things.House;
        question.Set(
            LocText.DISBAND_YOUR_CLUB_QUESTION, isAlone ? warning : $"{warning}\n{LocText.CANT_DISBAND_WITH_OTHER_MEMBERS}",
            null, LocText.CANCEL_BUTTON, Disband, LocText.DISBAND_BUTTON, cancelable: true,
            leftButtonColor: ConfirmationDialog.ButtonColor.GREEN, rightButtonColor: ConfirmationDialog.ButtonColor.RED,
            canClickRight: isAlone);
    }

    private void Disband()
    {
        cover.FadeIn();
        mainServer.ClubService.DisbandClub(new()).SetTarget(this).OnFailed(FailQuietly).OnComplete(answer =>
        {
            cover.FadeOut();
            // The server may still find other members although the question saw one alone. That
            // case has its own notice, and the dialog stays open.
            if (answer.Status == DisbandClubStatus.FAIL_CLUB_HAS_OTHER_MEMBERS)
                DisplayNotification(LocText.CANT_DISBAND_WITH_OTHER_MEMBERS);
            else if (ClubHelpers.Succeeded("DisbandClub", answer.Status)) dialog.CloseDialog();
        });
    }

    /// <summary>
    /// Unlike GiveUp, this keeps the dialog open, so the player can try again.
    /// </summary>
    private void FailQuietly() => cover.FadeOut();
}
