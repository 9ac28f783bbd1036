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
        if (model.SelfClubInfo?.BasicClubInfo is { } own) AskToLeave(own, club);
        else if (model.UserClubInvitationsData?.ClubIdThatYouHaveARequestFor is { } askedId) AskToWithdraw(askedId, club);
        else Enter(club);
    }

    private void AskToLeave(BasicClubInfo own, BasicClubInfo club) => ClubHelpers.Confirm(
        dialogManager, Translator.LocalizedToUpper(LocText.LEAVE_CURRENT_CLUB_QUESTION),
        Translator.T(LocKey.CHANGE_CLUB_TEXT, own.ClubName ?? "", club.ClubName ?? ""),
        () => mainServer.ClubService.LeaveClub(new()).SetTarget(this)
            .OnComplete(answer =>
            {
                if (answer.Status == RemoveClubMemberStatus.SUCCESS) Enter(club);
                else if (answer.Status != RemoveClubMemberStatus.FAIL_TARGET_IS_LEADER)
                    LogUtil.LogError($"Unexpected fail in LeaveClub {answer.Status}");
                else DisplayNotification(Translator.LocalizedToUpper(LocText.LEADER_CANT_LEAVE_CLUB));
            })
            .OnFailed(static () => LogUtil.LogError("Unexpected fail in LeaveClub.")));

    private void AskToWithdraw(string askedId, BasicClubInfo club)
    {
        var question = ClubHelpers.Confirm(
            dialogManager, Translator.LocalizedToUpper(LocText.CONFIRM_QUIT_TEXT), LocText.CANCEL_PREVIOUS_REQUEST_QUESTION,
            () => Enter(club));
        mainServer.ClubService.GetFullClubInfoForOutsiders(new() { ClubId = askedId }).SetTarget(question).OnComplete(answer =>
        {
            if (answer.FullClubInfo?.BasicClubInfo?.ClubName is { } name)
                question.ChangeContent(Translator.T(LocKey.CANCEL_PREVIOUS_REQUEST_QUESTION_X, name));
        });
    }

    private void Enter(BasicClubInfo club)
    {
        if (userRepStorage.UserRepData is not { Level: >= ClubRights.OpeningLevel } player)
            DisplayNotification(LocText.LEVEL_TOO_LOW_TITLE);
        else if (club.MemberAquireMethod == MemberAquireMethod.Join) Join(club);
        else Request(club, player.UserId);
    }

    private void Join(BasicClubInfo club) => mainServer.ClubService.JoinClub(new() { ClubId = club.Id }).SetTarget(this)
        .OnComplete(answer =>
        {
            if (answer.Status == AddUserStatus.SUCCESS)
            {
                DisplayNotification(LocText.JOINED_CLUB, notificationType: InGameNotificationType.POSITIVE);
                return;
            }
            Outdated?.Invoke();
            DisplayNotification(answer.Status == AddUserStatus.FAIL_CLUB_FULL ? LocText.CLUB_FULL : LocText.UNKNOWN_ERROR);
        })
        .OnFailed(static () => DisplayNotification(LocText.UNKNOWN_ERROR));

    private void Request(BasicClubInfo club, string? userId) => mainServer.ClubService
        .RequestInvitation(new() { InvitationRequest = new() { ClubId = club.Id, InvitingUserId = userId } }).SetTarget(this)
        .OnComplete(answer =>
        {
            if (answer.RequestInviationStatus != RequestInviationStatus.SUCCESS)
            {
                LogUtil.LogError($"Request club invitation complete res: {answer.RequestInviationStatus}");
                return;
            }
            DisplayNotification(Translator.LocalizedToUpper(LocText.REQUEST_SENT));
            Outdated?.Invoke();
        })
        .OnFailed(static () => LogUtil.LogError("Request club invitation failed."));
}
