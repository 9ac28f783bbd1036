/*
 * Adds accept and decline buttons to the row of a club's system message, and hides the row when
 * its request can no longer be answered. Show decides this when the row is filled; later both club
 * events lead to FollowClub, which tests CanBeAnswered again. A click locks the buttons and asks
 * the server, and End unlocks them and tells of a failure. Success does not hide the row here:
 * that waits until a club event finds the request gone from the list.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A request to join, for those who may answer it. Once there is nothing to answer, the row is gone for good.</summary>
public sealed class SystemClubMessageListItem : SystemClubMessageNonInteractiveListItem
{
    public static new readonly Template<ClubChatRow> Template = new(() => new SystemClubMessageListItem().Build());

    private readonly GlazedButton accept = new() { Text = LocText.ACCEPT_BUTTON, Kind = ButtonKind.Sea },
        decline = new() { Text = LocText.DECLINE_BUTTON };
    private readonly FadeInOut spinner = new();
    [Inject] private readonly MainServerConnection mainServer = null!;

    /// <summary>
    /// A list that is null yields null, and null == true is false, so it counts as nothing to
    /// answer. SelfClubInfo is touched only after the checks before it have held.
    /// </summary>
    private bool CanBeAnswered => MessageDataWithUserRep.UserRep is not null && Sender is null && Club.SelfMember.CanHandleInvRequest()
        && Club.SelfClubInfo!.RequestsToJoinClub?.Exists(request => request.InvitingUserId == Data.UserId) == true;

    protected override void Show()
    {
        base.Show();
        // This only switches off, so a row that the base has just hidden for its empty text stays
        // hidden.
        if (!CanBeAnswered) SceneObject.Active = false;
    }

    protected override void OnCreated()
    {
        accept.Clicked += Accept;
        decline.Clicked += Decline;
        Club.OnMemberListCountChanged += FollowClub;
        Club.OnRequestsToJoinChanged += FollowClub;
    }

    protected override void OnDestroyed()
    {
        // Mirrors OnCreated; a handler left behind would let the club go on calling a destroyed
        // row.
        Club.OnMemberListCountChanged -= FollowClub;
        Club.OnRequestsToJoinChanged -= FollowClub;
    }

    private void FollowClub()
    {
        // A hidden row stops here, so no event brings it back, and the list is sorted only when a
        // row really vanishes.
        if (!SceneObject.Active || CanBeAnswered) return;
        SceneObject.Active = false;
        Transform.Parent!.SceneObject.GetComponentInParent<MessageList>()?.Sort();
    }

    private void Accept()
    {
        ShowWaiting(true);
        // NewsOf is asked for each status, success too, so its words can appear without any
        // failure.
        mainServer.ClubService.AcceptInvitationRequest(new() { UserId = Data.UserId }).SetTarget(this)
            .OnComplete(answer => End(
                answer.Status == AddUserStatus.SUCCESS ? null : $"AcceptInvitationRequest failed, got {answer.Status}",
                ClubJoinRequestsDialog.NewsOf(answer.Status)))
            .OnFailed(() => End("AcceptInvitationRequest failed"));
    }

    private void Decline()
    {
        ShowWaiting(true);
        mainServer.ClubService.DenyInvitationRequest(new() { UserId = Data.UserId }).SetTarget(this)
            .OnComplete(
                answer => End(answer.Status == DenyInvitationStatus.SUCCESS ? null : $"DenyInvitationRequest failed, got {answer.Status}"))
            .OnFailed(() => End("DenyInvitationRequest failed"));
    }

    /// <summary>
    /// The failure goes to the log, the news to the player. A failure without news falls back to
    /// the unknown error; with neither, nothing is shown.
    /// </summary>
    private void End(string? failure, string? news = null)
    {
        ShowWaiting(false);
        if (failure is not null)
        {
            LogUtil.LogError(failure);
            news ??= LocText.UNKNOWN_ERROR;
        }
        if (news is not null) InGameNotificationManagerSingleton.DisplayNotification(news);
    }

    private void ShowWaiting(bool isWaiting)
    {
        // Both buttons lock together, so that a request being accepted cannot be declined before
        // the answer is in.
        accept.Interactable = decline.Interactable = !isWaiting;
        if (isWaiting) spinner.FadeIn();
        else spinner.FadeOut();
    }

    private ScreenObject Build() => Build("Request", new(10, 8, 10, 11), ClubChatLook.Sized(
        "Answers", 240, 40,
        new ScreenObject("AcceptRequest") { Box = (0, 0, 116, 40), Components = [accept] },
        new ScreenObject("DeclineRequest") { Box = (124, 0, 116, 40), Components = [decline] },
        new ScreenObject("Waiting")
        {
            Active = false, Fill = new(0), Components = [new GroupAlpha(), spinner],
            Children = [new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 32, 32), Components = [new Spinner()] }],
        }));
}
