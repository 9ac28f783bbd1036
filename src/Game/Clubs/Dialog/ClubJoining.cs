/*
 * Leads a player into a club through a chain of checks and questions. JoinOrRequest first asks a
 * member whether he will leave his club, then EnterInsteadOfAsked asks about a request pending at
 * a third club, and Enter finally joins or sends a request. The club to leave travels along as
 * leavingId, null when there is none. Outdated is raised when the server's answer shows that a
 * list of clubs may be stale.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.InGameNotificationManagerSingleton;

namespace Game;

/// <summary>Joins a club or asks to, once the player has agreed to give up the club or the request that he has.</summary>
public sealed class ClubJoining : Component
{
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    /// <summary>What a list of clubs shows no longer holds.</summary>
    public event Action? Outdated;

    public void JoinOrRequest(BasicClubInfo club)
    {
        // The question of leaving comes up only if he may join right away. If he can only send a
        // request, he keeps his club, so there is nothing to give up yet.
        if (model.SelfClubInfo?.BasicClubInfo is { } own && model.MayJoin(club)) AskToLeave(own, club);
        else EnterInsteadOfAsked(club, leavingId: null);
    }

    /// <summary>The server lets him leave this club and join the other in one step.</summary>
    private void AskToLeave(BasicClubInfo own, BasicClubInfo club) => ClubHelpers.Confirm(
        dialogManager, Translator.LocalizedToUpper(LocText.LEAVE_CURRENT_CLUB_QUESTION),
        Translator.T(LocKey.CHANGE_CLUB_TEXT, own.ClubName ?? "", club.ClubName ?? ""),
        () =>
        {
            // The rank is read when he confirms and not when he is asked, so a change in between
            // counts. A leader is stopped here, before anything is sent to the server.
            if (model.GetClubMemberInfo(userRepStorage.UserRepData?.UserId)?.Rank == ClubMemberRank.Leader)
                DisplayNotification(Translator.LocalizedToUpper(LocText.LEADER_CANT_LEAVE_CLUB));
            else EnterInsteadOfAsked(club, own.Id);
        });

    private void EnterInsteadOfAsked(BasicClubInfo club, string? leavingId)
    {
        // A pending request for this same club raises no question; only one for a different club
        // does.
        if (model.UserClubInvitationsData?.ClubIdThatYouHaveARequestFor is { } askedId && askedId != club.Id) AskToWithdraw(askedId, club, leavingId);
        else Enter(club, leavingId);
    }

    private void AskToWithdraw(string askedId, BasicClubInfo club, string? leavingId)
    {
        var question = ClubHelpers.Confirm(
            dialogManager, Translator.LocalizedToUpper(LocText.CONFIRM_QUIT_TEXT), LocText.CANCEL_PREVIOUS_REQUEST_QUESTION,
            () => Enter(club, leavingId));
        // The question appears at once in general words, and the club's name is put in when the
        // server answers. Without a name, the general words stay.
        mainServer.ClubService.GetFullClubInfoForOutsiders(new() { ClubId = askedId }).SetTarget(question).OnComplete(answer =>
        {
            if (answer.FullClubInfo?.BasicClubInfo?.ClubName is { } name)
                question.ChangeContent(Translator.T(LocKey.CANCEL_PREVIOUS_REQUEST_QUESTION_X, name));
        });
    }

    private void Enter(BasicClubInfo club, string? leavingId)
    {
        // Missing user data fails the pattern too and counts as too low a level.
        if (userRepStorage.UserRepData is not { Level: >= ClubRights.OpeningLevel }) DisplayNotification(LocText.LEVEL_TOO_LOW_TITLE);
        else if (model.MayJoin(club)) Join(club, leavingId);
        else Request(club);
    }

    /// <summary>
    /// Sends both clubs in one call, so the player is not left without a club between leaving and
    /// joining. A null leavingId means that he leaves none.
    /// </summary>
    private void Join(BasicClubInfo club, string? leavingId) => mainServer.ClubService
        .JoinClub(new() { ClubId = club.Id, LeavingClubId = leavingId }).SetTarget(this)
        .OnComplete(answer =>
        {
            // ClubInGameNotifications welcomes him.
            if (answer.Status == AddUserStatus.SUCCESS) return;
            // Whoever has invited him has left the club or lost his rank, so the player asks to be let in.
            if (answer.Status == AddUserStatus.FAIL_INCORRECT_CLUB_MEMBER_ACQUIRE_METHOD)
            {
                // Request raises Outdated itself once it is answered, so it is not raised here.
                Request(club);
                return;
            }
            // Reached when the server refuses, for example because the club is full: the list that
            // offered it is then refreshed. A call that fails without an answer only shows the
            // error.
            Outdated?.Invoke();
            DisplayNotification(answer.Status == AddUserStatus.FAIL_CLUB_FULL ? LocText.CLUB_FULL : LocText.UNKNOWN_ERROR);
        })
        .OnFailed(static () => DisplayNotification(LocText.UNKNOWN_ERROR));

    /// <summary>A member stays in his club: he is invited once he is accepted.</summary>
    private void Request(BasicClubInfo club) => mainServer.ClubService
        .RequestInvitation(new() { InvitationRequest = new() { ClubId = club.Id, InvitingUserId = userRepStorage.UserRepData?.UserId } })
        .SetTarget(this)
        .OnComplete(answer =>
        {
            // Raised on success and refusal alike, since either can change what the list should
            // show for this club.
            Outdated?.Invoke();
            if (answer.RequestInviationStatus == RequestInviationStatus.SUCCESS)
            {
                DisplayNotification(Translator.LocalizedToUpper(LocText.REQUEST_SENT));
                return;
            }
            LogUtil.LogError($"Request club invitation complete res: {answer.RequestInviationStatus}");
            DisplayNotification(LocText.UNKNOWN_ERROR);
        })
        .OnFailed(static () =>
        {
            LogUtil.LogError("Request club invitation failed.");
            DisplayNotification(LocText.UNKNOWN_ERROR);
        });
}
