using DataMainServer.ClubService;
using Engine;
using Externals;
using NetworkClient.MainServer;
using Zuvo.Localization;
using static Externals.OptionButtonItem;
using static Game.InGameNotificationManagerSingleton;

namespace Game;

/// <summary>What one member may do to another. The outcome comes with the server's push; he is told when somebody stays.</summary>
public static class ClubHelpers
{
    /// <param name="itemData">To whom.</param>
    /// <param name="selfMemberInfo">The player; null when he is no member.</param>
    /// <param name="rpcTarget">Answers are dropped when it is gone.</param>
    /// <param name="diContainer">Of the screen.</param>
    /// <param name="chatMessageData">The line of the chat that was touched, if any.</param>
    public static List<OptionData> GetOptionsOnMember(
        ClubMemberWithUserRepAndClashPoints? itemData, ClubMemberWithUserRepAndClashPoints? selfMemberInfo, EngineObject rpcTarget,
        Container diContainer, MessageData? chatMessageData = null)
    {
        List<OptionData> options = [];
        if (selfMemberInfo?.ClubMember is not { Rank: var rank } self) return options;
        var deeds = new Deeds(diContainer, rpcTarget);
        if (chatMessageData is { MessageDeleted: false, UserId: { } author } && author != self.UserId
            && rank.DeletesMessagesOf(itemData?.ClubMember?.Rank))
            Add(ButtonColor.Red, LocText.CLUB_CHAT_OPTION_REMOVE_ALL_USER_MESSAGES, () => deeds.RemoveMessages(author));
        if (itemData is not { UserRep: { } user, ClubMember: { UserId: { } userId } target }) return options;
        if (userId == self.UserId || target.Rank >= rank) return options;

        if (rank.Expels()) AddAsking(ButtonColor.Red, LocText.KICK, () => deeds.Kick(userId));
        if (rank == ClubMemberRank.Leader)
        {
            AddAsking(ButtonColor.Red, LocText.KICK_AND_BLOCK, () => deeds.Block(userId));
            var powers = deeds.Club.SelfClubInfo?.OfficerPowers ?? ClubMemberRank.Officer;
            if (target.Rank.IsOfficer())
                Add(ButtonColor.Red, LocText.DEMOTE, () => deeds.Rank("Demote", userId, ClubMemberRank.NormalMember));
            else Add(ButtonColor.Green, LocText.PROMOTE_TO_OFFICER, () => deeds.Rank("Promote", userId, powers));
            AddAsking(ButtonColor.Blue, LocText.TRANSFER_LEADERSHIP, () => deeds.HandOver(userId));
        }
        if (options.Count == 0) return options;
        var profile = ViewProfile(deeds.Dialogs, userId, canAdd: true);
        return [.. options, profile with { TextTranslated = Translator.LocalizedToUpper(profile.TextTranslated) }];

        void Add(ButtonColor color, string text, Action deed) => options.Add(new(color, Translator.LocalizedToUpper(text), deed));

        void AddAsking(ButtonColor color, string text, Action deed) =>
            Add(color, text, () => Confirm(deeds.Dialogs, text, Reading.Quote(user.GetLocalizationFixedName(), LocText.CONFIRM_AREYOUSURE), deed));
    }

    public static OptionData ViewProfile(DialogManager dialogs, string? userId, bool canAdd = false, bool canBlock = false) =>
        new(ButtonColor.Blue, LocText.VIEW_PROFILE,
            () => PlayerProfileUI.Open(dialogs).SetUserProfile(userId, canAdd: canAdd, canBlock: canBlock, canOpenClubDialog: false))
        {
            AllowDirectUseIfThisIsOnlyOption = true,
        };

    /// <summary>Asks before something that can't be taken back.</summary>
    public static ConfirmationDialog Confirm(DialogManager dialogs, string title, string content, Action onYes)
    {
        var question = dialogs.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!;
        question.Picture.Thing = Things.House;
        return question.Set(
            title, content, null, LocText.NO_BUTTON, onYes, LocText.YES_BUTTON, cancelable: true,
            leftButtonColor: ConfirmationDialog.ButtonColor.GREEN, rightButtonColor: ConfirmationDialog.ButtonColor.RED);
    }

    private sealed class Deeds(Container services, EngineObject owner)
    {
        public DialogManager Dialogs => services.Resolve<DialogManager>();

        public ClubInfoRepresentation Club => services.Resolve<ClubInfoRepresentation>();

        private IServiceClubService Service => services.Resolve<MainServerConnection>().ClubService;

        public void RemoveMessages(string userId) => Service.RemovePlayerMessagesFromClubChat(new() { UserId = userId }).SetTarget(owner)
            .OnComplete(_ => services.Resolve<ClubChatInvalidator>().Invalidate())
            .OnFailed(static () => LogUtil.LogError("RemovePlayerMessagesFromClubChat failed"));

        public void Kick(string userId) => Service.KickMember(new() { UserIdToKick = userId }).NotSettingTargetOnPurpose()
            .OnComplete(static answer =>
            {
                if (!Succeeded("Kick", answer.Status) && answer.Status != RemoveClubMemberStatus.FAIL_TARGET_DOESNT_BELONG_TO_CLUB)
                    DisplayNotification(LocText.UNKNOWN_ERROR);
            })
            .OnFailed(static () => Fail("Kick"));

        /// <summary>The server removes him in the same step. He and his messages go even if the blacklist has no room for him.</summary>
        public void Block(string userId) => Service.AddToBlacklist(new() { UserId = userId }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                TellUnlessBlocked(answer.Status);
                if (!Succeeded("Block", answer.Status)) Kick(userId);
                RemoveMessages(userId);
            })
            .OnFailed(static () => Fail("Block"));

        public void Rank(string deed, string userId, ClubMemberRank rank) =>
            Service.ChangeMemberRank(new() { TargetUserId = userId, NewRank = rank }).SetTarget(owner)
                .OnComplete(answer => Succeeded(deed, answer.Status)).OnFailed(() => LogUtil.LogError($"{deed} failed"));

        public void HandOver(string userId) => Service.TransferLeaderRank(new() { TargetUserId = userId }).SetTarget(owner)
            .OnComplete(static answer => Succeeded("Transfer leadership", answer.Status))
            .OnFailed(static () => LogUtil.LogError("Transfer leadership failed"));

        private static void Fail(string deed)
        {
            LogUtil.LogError($"{deed} failed");
            DisplayNotification(LocText.UNKNOWN_ERROR);
        }
    }

    internal static void TellUnlessBlocked(AddToBlacklistStatus status)
    {
        if (status is AddToBlacklistStatus.SUCCESS or AddToBlacklistStatus.FAIL_ALREADY_BLACKLISTED) return;
        DisplayNotification(status == AddToBlacklistStatus.FAIL_MAX_LIST_CAPACITY_REACHED ? LocText.CLUB_BLACKLIST_FULL : LocText.UNKNOWN_ERROR);
    }

    /// <summary>Logs any status but success, which is 0 in every answer about clubs.</summary>
    internal static bool Succeeded<TStatus>(string deed, TStatus status) where TStatus : struct, Enum
    {
        if (status.Equals(default(TStatus))) return true;
        LogUtil.LogError($"{deed} failed. Status {status}");
        return false;
    }
}
