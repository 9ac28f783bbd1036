using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Those whom the club keeps out.</summary>
public sealed class ClubBlacklistDialog : ClubUserListDialog
{
    public const string Path = "UI/BlacklistDialog";

    public static ScreenObject Build() =>
        new ClubBlacklistDialog().Build("ClubBlacklist", LocText.BLOCKED_USERS, Things.Key, LocText.NO_USERS_ADDED_TO_BLACKLIST);

    protected override void OnStarted() => Load();

    protected override void Fill(ClubUserRow row, UserRep user)
    {
        row.Set(user, ClubHelpers.ViewProfile(Dialogs, user.UserId));
        row.Offer(LocText.UNBLOCK_BUTTON, () => Ask(
            "RemoveFromBlacklist", Service.RemoveFromBlacklist(new() { UserId = user.UserId }),
            answer => Expect("RemoveFromBlacklist", answer.Status, () => Load(user))));
    }

    private void Load(UserRep? answered = null) =>
        Ask("GetSelfClubBlacklist", Service.GetSelfClubBlacklist(new()), answer => Show(answer.UserReps, answered));
}
