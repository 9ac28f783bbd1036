/*
 * Lays out the dialog for deleting the account: warning, user ID, the code beside the box to copy
 * it into, and the two buttons. The controls are fields of the component, so Build places the very
 * objects that OnStarted later fills and connects. Cancel needs nothing from the component and is
 * connected here.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class DeleteAccountDialog
{
    private readonly GlazedButton deleteButton = new() { Text = LocText.DELETE_ACCOUNT_FOREVER, Kind = ButtonKind.Terracotta };
    /// <summary>
    /// The limit lies above the code's 8 digits, so a ninth digit typed by mistake stays in the box
    /// and counts as a mismatch.
    /// </summary>
    private readonly TextBox validationInput = new() { Hint = LocText.PROMO_CODE_PLACEHOLDER, CharacterLimit = 12 };
    private readonly Label codeText = Writing.Line("", Theme.Round(32, Theme.TerracottaDeep), At.Center);
    private readonly Label userIdText = Writing.Line("", Theme.Plain(15), At.Center);

    public static ScreenObject Build()
    {
        var (dialog, deletion) = (new DialogSimple(), new DeleteAccountDialog());
        var cancel = new GlazedButton { Text = LocText.CANCEL_BUTTON, Kind = ButtonKind.Lemon };
        cancel.Clicked += dialog.UI_Quit;
        var panel = Notice.Panel(
            "DeleteAccount",
            OwnPortrait.Crest(),
            Notice.Row(Notice.Title(LocText.DELETE_ACCOUNT)),
            Notice.Row(Notice.Text(LocText.DELETE_ACCOUNT_WARNING_TEXT)),
            Notice.Row(deletion.userIdText),
            Notice.Room(
                "Code", 56,
                new ScreenObject("Shown") { Place = (At.Left, 0, 0, 236, 56), Components = [deletion.codeText] },
                new ScreenObject("Input") { Place = (At.Right, 0, 0, 236, 56), Components = [deletion.validationInput] }),
            Notice.Buttons(deletion.deleteButton, cancel));
        panel.AddComponent(deletion);
        return DialogScreen.Around(dialog, panel);
    }
}
