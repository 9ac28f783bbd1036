/*
 * Opens the club's chat from the club dialog and shows on the button how many other members are
 * online and whether a message is unread. While enabled, it listens to the club model and to the
 * record of the last read message. A click closes the dialog and then picks the place for the
 * chat: the start sequence, the main menu's friends panel or the pause menu of a running game.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Leads from the club dialog to the club's chat, and tells how many of the others are here.</summary>
public sealed class ClubChatButton : Component
{
    private readonly GlazedButton button = new() { Text = LocText.OPEN_CHAT, Sign = Signs.Chat, Kind = ButtonKind.Sea };
    private readonly Label onlineText = Writing.Line("", Theme.Strong(15, Theme.LeafDeep), At.Center);
    private readonly ScreenObject unreadMark = new("ClubNews")
    {
        Place = (At.TopRight, 8, 8, 26, 26), Components = [new Badge { Text = "!" }],
    };
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly LastReadClubMessage lastRead = null!;
    [Inject] private readonly ConversationPanelGetter panels = null!;
    [Inject] private readonly IDialog dialog = null!;
    /// <summary>
    /// This and the next field are null where the container has no such object; OpenChat treats
    /// that as the case not applying.
    /// </summary>
    [Inject] private readonly StartSequence? startSequence = null;
    [Inject] private readonly GameController? gameController = null;

    public ScreenObject Build() => new("ClubChat")
    {
        Active = false, Components = [button, this],
        Children =
        [
            new ScreenObject("Online") { Place = (At.Top, 0, 21, 156, 20), Components = [onlineText, TallDialog.Letters(onlineText, 16)] }
                .InTallDialog(static place => place.Place(At.Top, 0, 23, 156, 24)),
            unreadMark,
        ],
    };

    protected override void OnCreated() => button.Clicked += OpenChat;

    protected override void OnEnabled()
    {
        model.OnOnlineMembersCountChange += ShowOnlineCount;
        model.OnChatMessagePreviewChanged += ShowUnreadMark;
        lastRead.OnChange += ShowUnreadMark;
        // Events that came while the button was disabled were missed, so both displays are brought
        // up to date at once.
        ShowOnlineCount();
        ShowUnreadMark();
    }

    protected override void OnDisabled()
    {
        model.OnOnlineMembersCountChange -= ShowOnlineCount;
        model.OnChatMessagePreviewChanged -= ShowUnreadMark;
        lastRead.OnChange -= ShowUnreadMark;
    }

    private void OpenChat()
    {
        dialog.CloseDialog();
        // While start-up tasks still wait and the friends panel is not on screen, the chat goes to
        // the front of that queue, so it comes before the tasks that remain. A null sequence makes
        // the comparison false and falls through to the panels.
        if (startSequence?.GetCount() > 0 && panels.MainMenuFriendsPanel is not { IsShown: true })
            startSequence.Insert(0, new OpenClubChatAndWaitTillClosed());
        else if (panels.MainMenuFriendsPanel is { } friendsPanel) friendsPanel.ShowClubConversation();
        else if (gameController is { GameState: not GameController.State.DONE }) panels.PauseMenuPanel?.ShowClubConversation();
    }

    private void ShowUnreadMark() => unreadMark.Active = !lastRead.DidReadLast;

    private void ShowOnlineCount()
    {
        // The player counts as online himself, so one is taken off: 5 members online show as 4,
        // while 1 or 0 hides the line.
        int others = model.OnlineClubMembersNow - 1;
        (onlineText.Text, onlineText.SceneObject.Active) = (Translator.T(LocKey.ONLINE_X, others), others > 0);
    }
}
