/*
 * Builds the scene objects of the conversation list. Build makes the parts first, then gives the
 * same instances to the ConversationList component, which fills and switches them, and to the
 * children, where they are seen. ButtonRow makes a row of fixed height around one button and its
 * behaviour.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ConversationList
{
    /// <summary>It fills a <see cref="DialogFrame"/> below the title.</summary>
    public static ScreenObject Build()
    {
        // The rows need a parent of their own: RowPool makes each row it hands out the last
        // sibling, which in the list itself would push it below the tidy-up row.
        var rows = new ScreenObject("Rows") { Components = [new ColumnLayout { ExpandWidth = true }] };
        var tidy = ButtonRow(
            "TidyUp", new GlazedButton { Text = LocText.CLEAN_FRIEND_LIST_DIALOG_TITLE, Sign = Signs.Bin },
            new OpenCleanFriendListDialog());
        var (nobody, loading) = (SocialLook.Nobody(LocText.FRIENDLIST_IS_EMPTY, 360), SocialLook.Loading());
        var club = new ClubConversationItem();
        return new ScreenObject("ConversationList")
        {
            Fill = new(20, 92, 8, 22),
            Components =
            [
                new ConversationList
                {
                    // A part that is handed over here must also stand among the children below, or
                    // the component would change something that nobody sees.
                    ClubConversationItem = club, RowContainer = rows.Transform, CleanFriendListRow = tidy,
                    EmptyListPanel = nobody.GetComponent<GroupAlpha>()!, LoadingPanel = loading.GetComponent<GroupAlpha>()!,
                },
            ],
            Children =
            [
                new ScreenObject("List")
                {
                    Fill = new(0), Components = [new ScrollList { Spacing = 4 }],
                    Children = [ConversationListFriendRequests.Build(), KnownPeopleRow.Build(), club.Build(), rows, tidy],
                },
                nobody, loading,
            ],
        };
    }

    internal static ScreenObject ButtonRow(string name, GlazedButton button, Component behaviour) => Notice.Room(
        name + "Row", 68, new ScreenObject(name) { Fill = new(10, 8, 10, 14), Components = [button, behaviour] });
}
