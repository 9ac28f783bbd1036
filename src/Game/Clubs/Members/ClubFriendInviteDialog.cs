using DataMainServer;
using DataMainServer.ClubService;
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.InGameNotificationManagerSingleton;

namespace Game;

/// <summary>The player's friends, to be invited into his club. An invitation also goes into their conversation.</summary>
public sealed class ClubFriendInviteDialog : ClubUserListDialog
{
    public const string Path = "UI/ClubFriendInviteDialog";

    [Inject] private readonly ClubInfoRepresentation clubInfo = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;

    public static ScreenObject Build() =>
        new ClubFriendInviteDialog().Build("ClubFriendInvite", LocText.FRIEND_INVITE, Things.Letter, LocText.FRIENDLIST_IS_EMPTY);

    public bool CanInvite(UserRep userRep, out string reason)
    {
        var club = clubInfo.SelfClubInfo;
        int level = club?.BasicClubInfo?.RequiredLevel() ?? ClubRights.OpeningLevel;
        reason = club?.BlackListedUserIds?.Contains(userRep.UserId!) == true ? LocText.BLOCKED
            : club?.UserIdsInvitedToClub?.Exists(invitation => invitation.InvitedUserId == userRep.UserId) == true ? LocText.INVITED
            : club?.MemberList?.Count >= clubInfo.MaxClubMemberCount ? LocText.CLUB_FULL
            : userRep.Level < level ? Translator.T(LocKey.MINIMUM_LVL_X, level)
            : userRep.BasicClubInfo is not null || clubInfo.GetClubMemberInfo(userRep.UserId) is not null ? LocText.ALREADY_IN_CLUB
            : "";
        return reason.Length == 0;
    }

    protected override void OnStarted()
    {
        clubInfo.OnUserIdsInvitedToClubChanged += ShowFriends;
        clubInfo.OnMemberListCountChanged += ShowFriends;
        ShowFriends();
    }

    protected override void OnDestroyed()
    {
        clubInfo.OnUserIdsInvitedToClubChanged -= ShowFriends;
        clubInfo.OnMemberListCountChanged -= ShowFriends;
    }

    protected override void Fill(ClubUserRow row, UserRep user)
    {
        row.Set(user, ClubHelpers.ViewProfile(Dialogs, user.UserId));
        row.ShowClub(user.BasicClubInfo);
        if (!CanInvite(user, out string reason)) row.Offer(reason, deed: null);
        else row.Offer(Translator.LocalizedToUpper(LocText.INVITE), () => Invite(user, row));
    }

    private void ShowFriends() => Show(friendsManager.GetAll().Select(static friend => friend.UserRep));

    private void Invite(UserRep friend, ClubUserRow row)
    {
        row.MainButton.Interactable = false;
        Ask("SendInvitationToUser", Service.SendInvitationToUser(new() { TargetUserId = friend.UserId }), answer =>
        {
            if (answer.Status != SendInviationStatus.SUCCESS)
            {
                LogUtil.LogError($"SendInvitationToUser failed - {answer.Status}");
                Fail();
                return;
            }
            if (row.Exists()) row.Offer(Translator.LocalizedToUpper(LocText.INVITE_SENT), deed: null);
            Suggest(friend);
        }, Fail);

        void Fail()
        {
            DisplayNotification(LocText.UNKNOWN_ERROR);
            ShowFriends();
        }
    }

    private void Suggest(UserRep friend)
    {
        var suggestion = new ChatMessageJson<ClubJoinSuggestionData>
        {
            Type = CustomJsonType.CLUB_JOIN_SUGGESTION, DataT = new() { ClubId = clubInfo.SelfClubId },
        };
        Ask(
            "SendMessageToUser",
            mainServer.PrivateChatService.SendMessageToUser(new() { Message = suggestion.ToMessage(), TargetUserId = friend.UserId }),
            static _ => DisplayNotification(LocText.INVITATION_SENT, notificationType: InGameNotificationType.POSITIVE));
    }
}
