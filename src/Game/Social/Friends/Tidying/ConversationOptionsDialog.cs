/*
 * Offers three removals for one person, each behind a ConfirmationDialog. Set has to be called
 * before OnStarted runs, because OnStarted reads the user and the conversation once to turn
 * buttons on or off and to wire them. Confirm holds what the three have in common. Whichever
 * request is sent, its answer ends in Close or Fail, and both close the dialog.
 */
using DataMainServer;
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The three ways to part from somebody: end the friendship, block him, or just forget what was written.</summary>
public sealed class ConversationOptionsDialog : Component
{
    public const string Path = "UI/ConversationOptionsDialog";

    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly ConversationsManager conversationsManager = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    private readonly UserView userView = SocialLook.HeroUser(30);
    private readonly GlazedButton
        deleteConversationButton = new() { Text = LocText.DELETE_CONVERSATION_BUTTON, Sign = Signs.Bin },
        removeFriendButton = new() { Text = LocText.REMOVE_FRIEND_BUTTON, Sign = Signs.Minus },
        blockUserButton = new() { Text = LocText.BLOCK_USER_BUTTON, Sign = Signs.Barred, Kind = ButtonKind.Terracotta };

    public Conversation? Conversation { get; private set; }

    public UserRep UserRep { get; private set; } = new();

    public static ScreenObject Build()
    {
        var options = new ConversationOptionsDialog();
        var screen = SocialLook.Prompt(
            "ConversationOptions", new DialogSimple(), options, options.userView, Theme.Sea,
            Notice.Buttons(54, options.deleteConversationButton),
            Notice.Buttons(54, options.removeFriendButton), Notice.Buttons(54, options.blockUserButton));
        // Confirm later fetches this group without a null check, so it must be there before a
        // button can be clicked.
        options.SceneObject.GetOrAddComponent<GroupAlpha>();
        return screen;
    }

    public void Set(Conversation? conversation, UserRep userRep)
    {
        (Conversation, UserRep) = (conversation, userRep);
        userView.Show(userRep);
    }

    protected override void OnStarted()
    {
        string userId = UserRep.UserId ?? "";
        removeFriendButton.Interactable = friendsManager.IsYourFriend(userId);
        // With no conversation the button is off, and that is what lets its handler below use
        // Conversation without a check.
        deleteConversationButton.Interactable = Conversation is not null;
        Confirm(removeFriendButton, LocText.REMOVE_FRIEND_BUTTON, () => friendsManager.RemoveFriend(userId, Close, Fail, this));
        Confirm(blockUserButton, LocText.BLOCK_USER_DIALOG_TITLE, () => friendsManager.BlockUser(userId, Close, Fail, this));
        Confirm(deleteConversationButton, LocText.DELETE_CONVERSATION_BUTTON,
            () => conversationsManager.RemoveConversation(Conversation!.ConversationId, Close, Fail, this));
    }

    /// <summary>
    /// Nothing is sent until Yes, the right-hand button, is clicked. That click first turns off the
    /// options, so a second request can't be started while one is under way. Nothing turns them on
    /// again, since both outcomes close the dialog.
    /// </summary>
    private void Confirm(Button button, string title, Action act) => button.Clicked += () =>
        dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
            title, LocText.CONFIRM_AREYOUSURE, onLeftClick: null, LocText.NO_BUTTON, () =>
            {
                GetComponent<GroupAlpha>()!.Interactable = false;
                act();
            }, LocText.YES_BUTTON, cancelable: true,
            leftButtonColor: ConfirmationDialog.ButtonColor.GREEN, rightButtonColor: ConfirmationDialog.ButtonColor.RED);

    /// <summary>
    /// The answer itself is dropped; that it came is enough to close.
    /// </summary>
    private void Close(object answer) => dialog.CloseDialog();

    private void Fail()
    {
        SocialToasts.Failed();
        dialog.CloseDialog();
    }
}
