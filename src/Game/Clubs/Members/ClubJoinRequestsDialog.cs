/*
 * Lists the players who want to join the club and offers to accept, refuse or block each of them.
 * OnStarted fetches the requests through Load, and Show in the base class calls Fill for each user
 * in the answer. A successful accept or refusal runs Load again, naming the user just answered. A
 * successful block loads nothing: the row stays and its two buttons go dead.
 */
using DataMainServer;
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Those who have asked to join.</summary>
public sealed class ClubJoinRequestsDialog : ClubUserListDialog
{
    public const string Path = "UI/ClubJoinRequestsDialog";

    public static ScreenObject Build() =>
        new ClubJoinRequestsDialog().Build("ClubJoinRequests", LocText.JOIN_REQUESTS, Things.Letter, LocText.NO_JOIN_REQUESTS);

    /// <summary>What the player is told who has accepted a request; null where there is nothing to tell.</summary>
    public static string? NewsOf(AddUserStatus status) => status switch
    {
        AddUserStatus.FAIL_SENDER_NO_PERMISSIONS => LocText.NO_PERMISSIONS,
        AddUserStatus.FAIL_CLUB_FULL => LocText.CLUB_FULL,
        AddUserStatus.FAIL_TARGET_DOESNT_MEET_REQUIREMENTS => LocText.PLAYER_LEVEL_IS_TOO_LOW,
        AddUserStatus.FAIL_TARGET_WAS_ALREADY_IN_CLUB => LocText.PLAYER_ALREADY_JOIN_A_DIFFERENT_CLUB,
        _ => null,
    };

    protected override void OnStarted() => Load();

    protected override void Fill(ClubUserRow row, UserRep user)
    {
        row.Set(user, ClubHelpers.ViewProfile(Dialogs, user.UserId), new(OptionButtonItem.ButtonColor.Red, LocText.BLOCK_BUTTON, Block));
        row.Offer(
            LocText.ACCEPT_BUTTON,
            () => Ask("AcceptInvitationRequest", Service.AcceptInvitationRequest(new() { UserId = user.UserId }), answer => Accepted(answer, user)));
        row.OfferToo(LocText.REFUSE, () => Ask(
            "DenyInvitationRequest", Service.DenyInvitationRequest(new() { UserId = user.UserId }),
            answer => Expect("DenyInvitationRequest", answer.Status, () => Load(user))));

        // Blocking ends his request, so the buttons of his row would only be refused.
        void Block() => Ask(
            "AddToBlacklist", Service.AddToBlacklist(new() { UserId = user.UserId }),
            answer =>
            {
                ClubHelpers.TellUnlessBlocked(answer.Status);
                Expect("AddToBlacklist", answer.Status, () => row.MainButton.Interactable = row.SecondButton.Interactable = false);
            });
    }

    /// <summary>
    /// The user just answered is passed on to Show, which then does not take the loss of his row
    /// for a surprise. The first load has nobody to name.
    /// </summary>
    private void Load(UserRep? answered = null) =>
        Ask("GetSelfClubRequests", Service.GetSelfClubRequests(new()), answer => Show(answer.UserReps, answered));

    /// <summary>
    /// A status with news, such as FAIL_CLUB_FULL, is told to the player and the list is loaded
    /// afresh, so the dialog stays open. A status without news goes to Expect: success loads the
    /// list, anything else closes the dialog.
    /// </summary>
    private void Accepted(AcceptInvitationRequestRes answer, UserRep user)
    {
        if (NewsOf(answer.Status) is not { } news)
        {
            Expect("AcceptInvitationRequest", answer.Status, () => Load(user));
            return;
        }
        InGameNotificationManagerSingleton.DisplayNotification(news);
        Load(user);
    }
}
