using DataMainServer;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// A toast that can show another player, and then leads to the conversation with him, or to the friends if he is none yet.
/// </summary>
public sealed class InGameNotification : InGameNotificationBase
{
    [Inject] private readonly FriendsManager? friendsManager = null;
    [Inject] private readonly ConversationPanelGetter? conversationPanelGetter = null;
    [Inject] private readonly DialogManagerBridgeProject? dialogs = null;
    private UserRep? friendUserRep;

    public required UserView UserView { get; init; }

    public required Button OpenChatButton { get; init; }

    public required Button OpenFriendsButton { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        OpenChatButton.Clicked += OnChatButton;
        OpenFriendsButton.Clicked += OnChatButton;
    }

    protected override void AfterDisplay(object? extraData)
    {
        if (extraData is not (null or UserRep))
            LogUtil.LogError("InGameNotification: extraData is not a UserRep. Will display as if it was null.");
        friendUserRep = extraData as UserRep;
        bool isFriend = friendsManager?.IsYourFriend(friendUserRep?.UserId) ?? false;
        UserView.SceneObject.Active = friendUserRep is not null;
        UserView.Set(friendUserRep, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        OpenChatButton.SceneObject.Active = isFriend;
        OpenFriendsButton.SceneObject.Active = friendUserRep is not null && !isFriend;
    }

    protected override void OnPanelClick()
    {
        if (friendUserRep is null) base.OnPanelClick();
        else OnChatButton();
    }

    private void OnChatButton()
    {
        CompleteWithAnimation();
        var friend = friendsManager?.Get(friendUserRep?.UserId)?.UserRep;
        var (panel, pauseMenu) = (conversationPanelGetter?.MainMenuFriendsPanel, conversationPanelGetter?.PauseMenuPanel);
        if (panel is null && pauseMenu is null or { IsGameOver: true }) return;
        // Both panels lie beneath all dialogs: the chat would open unseen, and take the keys.
        if (dialogs?.DialogManager is { } manager && manager.ActiveDialogs.Exists(IsCovering))
        {
            if (friend is null) manager.CreateDialog(ConversationListDialog.Path);
            // In a second chat with him, what the player has begun to write would be missing.
            else if (manager.ForemostDialog!.SceneObject.GetComponentInChildren<ConversationPanel>()?.RecipientUserRep?.UserId != friend.UserId)
                manager.CreateDialog<ChatDialog>(ChatDialog.Path)!.StartConversation(friend);
        }
        else if (friend is null)
        {
            panel?.Show();
            pauseMenu?.Show();
        }
        else
        {
            panel?.ShowConversation(friend);
            pauseMenu?.ShowConversation(friend);
        }
    }

    private static bool IsCovering(IDialog dialog) => dialog.SceneObject.GetComponentInChildren<FocusScope>() is { IsOffer: false };
}
