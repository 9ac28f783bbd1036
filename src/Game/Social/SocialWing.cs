using Engine;

namespace Game;

/// <summary>Friends, conversations, private games and gifts.</summary>
public sealed class SocialWing : Wing
{
    public override void Register()
    {
        Resources.Register("Notifications/Notification", static () => new Template<InGameNotificationBase>(ToastLook.Build));
        Dialog(FriendsDialog.Path, FriendsDialog.Build);
        Dialog(FriendListDialog.Path, FriendListDialog.Build);
        Dialog(ConversationListDialog.Path, ConversationListDialog.Build);
        Dialog(FriendRequestsListDialog.Path, FriendRequestsListDialog.Build);
        Dialog(FriendsSentRequestsDialog.Path, FriendsSentRequestsDialog.Build);
        Dialog(BlockedUsersListDialog.Path, BlockedUsersListDialog.Build);
        Dialog(FriendRequestAcceptDialog.Path, FriendRequestAcceptDialog.Build);
        Dialog(ConversationOptionsDialog.Path, ConversationOptionsDialog.Build);
        Dialog(BlockUserDialog.Path, BlockUserDialog.Build);
        Dialog(CleanFriendListDialog.Path, CleanFriendListDialog.Build);
        Dialog(CleanFriendListDialog.SuggestionPath, CleanFriendListDialog.BuildSuggestion);
        Dialog(FacebookFriendsDialog.Path, FacebookFriendsDialog.Build);
        Dialog(FacebookFriendJoinedDialog.Path, FacebookFriendJoinedDialog.Build);

        Dialog(PlayWithFriendsDialog.Path, PlayWithFriendsDialog.Build);
        Dialog(FriendGameInvitationDialog.Path, FriendGameInvitationDialog.Build);
        Dialog(CodeBasedJoiningDialog.Path, CodeBasedJoiningDialog.Build);
        Dialog(SpectateGameDialog.Path, SpectateGameDialog.Build);

        Resources.Register(GiftSpriteList.Path, static () => new GiftSpriteList());
        Dialog(SendGiftDialog.Path, SendGiftDialog.Build);
        Dialog(ClaimGiftDialog.Path, ClaimGiftDialog.Build);
        Dialog(GiftRepayDialog.Path, GiftRepayDialog.Build);
        Dialog(GiftClaimedByFriendDialog.Path, GiftClaimedByFriendDialog.Build);

        Dialog(ChatDialog.Path, ChatDialog.Build);
        ChatSounds.Register();
    }

    public override void Bind(Container project)
    {
        project.BindInterfacesAndSelf<FriendsManager>().Eager();
        project.BindInterfacesAndSelf<FriendsOnlineStateMonitor>().Eager();
        project.BindInterfacesAndSelf<FriendSentRequestsManager>().Eager();
        project.BindInterfacesAndSelf<FriendRequestsManager>().Eager();
        project.Bind<BlockedUsersTracker>().Eager();
        project.Bind<FriendRequestsRejectTracker>().Eager();
        project.Bind<FriendSentRequestsTracker>().Eager();
        project.Bind<FriendGameInvitationState>().Eager();
        project.Bind<ConversationPanelGetter>();
        project.BindInterfacesAndSelf<FacebookFriendsAfterLogin>().Eager();
        project.Bind<ShownGifts>();
        project.Bind<GiftSpriteList>().ToResource(GiftSpriteList.Path);

        project.Bind<PrivateChatForwarder>();
        project.Bind<ConversationMessagesCache>().Eager();
        // It must hear of the very first block.
        project.Bind<ConversationsManager>().Eager();
        project.BindInterfacesAndSelf<MessageNotificationDisplayer>().Eager();
        project.Bind<ITranslator>().To<MainServerTranslatorCached>();
        project.BindInterfacesAndSelf<SetUserLanguageCodeToServer>().Eager();
        project.Bind<ChatDrafts>();
        project.Bind<IUploadDataHelper>().To<UploadDataHelper>();
        project.Bind<ChatMediaLoader>();
        project.Bind<Microphone>().ToNewObject();
        project.Bind<IMicrophoneAccessRequester>().To<MicrophoneAccessRequester>();
        project.Bind<IMicrophoneClipRecorder>().To<MicrophoneClipRecorder>();
        project.Bind<IAudioClipDecoder>().To<AudioClipPlayer>();
    }

    public override void BindMenu(Container menu)
    {
        menu.Bind<TableEntrance>();
        menu.Bind<MainMenuFriendsPanel>().ToSceneComponent().Eager();
        menu.Bind<FriendsButton>().ToSceneComponent();
        menu.Bind<GiftReceivedPanelMainMenu>().ToSceneComponent();
        menu.Bind<FriendGameInvitationInMenu>().ToNewObject().Eager();
    }

    /// <summary>A lesson isn't disturbed: an invitation waits for the menu.</summary>
    public override void BindTable(Container table, GameLaunchSettings settings)
    {
        table.Bind<TableEntrance>();
        if (settings.GameType == GameType.TUTORIAL) return;
        table.Bind<FriendlyGameWaitingUI>().ToTemplate(new Template<FriendlyGameWaitingUI>(FriendlyGameWaitingUI.Build)).Eager();
        table.Bind<FriendGameInvitationInGame>().ToNewObject().Eager();
    }
}
