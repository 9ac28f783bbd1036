/*
 * Puts a ConversationPanel into a dialog of its own. Build makes the panel and hands its component
 * to ChatDialog, and StartConversation passes the recipient on to it.
 */
using DataMainServer;
using Engine;
using Externals;

namespace Game;

/// <summary>A conversation by itself, for screens that have no place for one.</summary>
public sealed class ChatDialog : ZuvoBehaviour
{
    public const string Path = "UI/ChatDialog";

    [Inject] private readonly IDialog dialog = null!;

    public required ConversationPanel ConversationPanel { get; init; }

    public static ScreenObject Build()
    {
        var panel = ConversationPanel.Build();
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("Chat")
        {
            Place = (At.Center, 0, 0, 680, 672), Children = [panel],
            Components = [new ChatDialog { ConversationPanel = panel.GetComponent<ConversationPanel>()! }],
        });
    }

    public void StartConversation(UserRep recipient) => ConversationPanel.StartConversation(recipient);

    /// <summary>
    /// The panel only reports that its close button was pressed; without this line the press would
    /// leave the dialog open.
    /// </summary>
    protected override void OnCreated() => ConversationPanel.OnCloseButtonClick += dialog.CloseDialog;
}
