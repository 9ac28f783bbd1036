using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The list by itself, where there is no panel for it: a row opens its conversation in a dialog.</summary>
public sealed class ConversationListDialog(ConversationList list) : Component
{
    public const string Path = "UI/ConversationListDialog";

    [Inject] private readonly DialogManager dialogManager = null!;

    /// <summary>Stands ready to be sent in the conversation that is opened.</summary>
    public string Draft { get; set; } = "";

    public static ScreenObject Build()
    {
        const float least = 340;
        var list = ConversationList.Build();
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("ConversationListDialog")
        {
            Place = (At.Center, 0, 0, PauseMenuConversations.ListWidth, 600), Children = [list],
            Components =
            [
                new DialogFrame { Title = LocText.CONVERSATION_LIST_TITLE, Thing = CafeArt.TwoCups },
                new ConversationListDialog(list.GetComponent<ConversationList>()!),
                new GrowsWithList(list.GetComponentInChildren<ScrollList>()!, least) { Least = least },
            ],
        });
    }

    protected override void OnCreated()
    {
        // Its chat has a place in the panels only.
        list.ClubConversationItem.SceneObject.Active = false;
        list.OnListItemClick += row =>
        {
            var panel = dialogManager.CreateDialog<ConversationPanel>(ChatDialog.Path)!;
            panel.OpenConversation(row.Conversation, row.UserRep);
            panel.Input.Proposal = Draft;
        };
    }
}
