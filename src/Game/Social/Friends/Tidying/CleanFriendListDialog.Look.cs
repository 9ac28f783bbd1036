/*
 * Builds the screens of the tidying dialog and of the suggestion that leads to it. Build ties the
 * loading sign, the remove button and the rows' GroupAlpha to the CleanFriendListDialog that later
 * drives them. BuildSuggestion only offers a button, whose OpenCleanFriendListDialog opens the
 * tidying.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class CleanFriendListDialog
{
    public const string SuggestionPath = "UI/CleanFriendListSuggestionDialog";

    public static ScreenObject Build()
    {
        var loading = SocialLook.Loading();
        var remove = new GlazedButton { Text = LocText.CLEAN_UP_FRIEND_LIST_BTN, Sign = Signs.Bin, Kind = ButtonKind.Terracotta };
        // The rows start at alpha 0 and stay unseen until CreateItems has made them all. The
        // dialog has to be a DialogFadeTo, because OpenCleanFriendListDialog asks for that type by
        // Path.
        return UserListLook.Dialog(
            "CleanFriendList",
            (LocText.CLEAN_FRIEND_LIST_DIALOG_TITLE, LocText.SELECTED_PROFILES_WILL_BE_REMOVED, LocText.FRIENDLIST_IS_EMPTY),
            Emblems.WateringCan,
            parts => new CleanFriendListDialog
            {
                Parts = parts, Content = parts.Rows.SceneObject.AddComponent(new GroupAlpha { Alpha = 0 }),
                Loading = loading.GetComponent<GroupAlpha>()!, RemoveButton = remove,
            },
            foot: 104, [loading, new ScreenObject("Remove") { Place = (At.Bottom, 0, 30, 300, 58), Components = [remove] }],
            new DialogFadeTo());
    }

    /// <summary>For a player whose list is nearly full.</summary>
    public static ScreenObject BuildSuggestion()
    {
        var dialog = new DialogSimple();
        var tidy = new GlazedButton { Text = LocText.CLEAN_UP_FRIEND_LIST_BTN, Kind = ButtonKind.Lemon };
        var terrace = Notice.Room("View", 230, new ScreenObject("Picture") { Fill = new(-20, -4, -20, 4), Children = [CafeArt.Terrace()] });
        var panel = Notice.Panel(
            "CleanFriendListSuggestion", terrace, Notice.Row(Notice.Title(LocText.FRIEND_LIST_CLEAN_UP_TITLE)),
            Notice.Row(Notice.Text(LocText.FRIEND_LIMIT_CLOSE_SUBHEADER)), Notice.Buttons(tidy), Notice.Close(dialog));
        // It goes on the button's own object, where it looks for its Button. FadesBack keeps its
        // default, so the tidying shrinks into this button before the suggestion closes.
        tidy.SceneObject.AddComponent(new OpenCleanFriendListDialog { ClosesHostDialog = true });
        return DialogScreen.Around(dialog, panel);
    }
}
