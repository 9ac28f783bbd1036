/*
 * Builds the dialog in which a player changes his name. The component is made before the panel,
 * because it owns the text box, labels, fee and accept button that the panel then lays out, and it
 * is added to the finished panel at the end. Cancelling goes straight to the dialog and needs
 * nothing from the component.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class NameChangeDialog
{
    /// <summary>
    /// In characters, enforced by the text box while typing.
    /// </summary>
    private const int LongestName = 20;

    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var cancel = new GlazedButton { Text = LocText.CANCEL_BUTTON };
        // Wired here because the component is given no reference to this button.
        cancel.Clicked += dialog.UI_Quit;
        var social = new GlazedButton { Text = LocText.NAMECHANGE_DIALOG_FACEBOOK, Sign = Signs.People };
        var name = new NameChangeDialog
        {
            SocialNameButton = social,
            AcceptButton = new GlazedButton { Text = LocText.ACCEPT_BUTTON, Kind = ButtonKind.Lemon },
            NewNameInput = new TextBox { Hint = LocText.NAMECHANGE_DIALOG_PLACEHOLDER, CharacterLimit = LongestName },
            NameTooShortText = Writing.Line(LocText.PLAYER_NAME_TOO_SHORT, Theme.Strong(16, Theme.TerracottaDeep), At.Center),
            CurrentNameText = Writing.Line("", Theme.Round(22, Theme.SeaDeep), At.Center),
            Fee = new ChargesFee(),
        };
        // In the room for the new name, the input takes 56 and the warning 24 of the 84, which
        // leaves 4 between them; the warning starts switched off, with its space already kept. The
        // cast of the accept button holds only as long as a GlazedButton is assigned to it above.
        var panel = Notice.Panel(
            "NameChange",
            OwnPortrait.Crest(),
            Notice.Room("Current", 30, new ScreenObject("Name") { Fill = new(0), Components = [name.CurrentNameText] }),
            Notice.Row(Notice.Title(LocText.NAME_CHANGE_TITLE)),
            Notice.Row(Notice.Text(LocText.NAMECHANGE_DIALOG_FOOTER)),
            Notice.Room(
                "New", 84,
                new ScreenObject("Input") { Place = (At.Top, 0, 0, 400, 56), Components = [name.NewNameInput] },
                new ScreenObject("TooShort") { Active = false, Place = (At.Bottom, 0, 0, 480, 24), Components = [name.NameTooShortText] }),
            Notice.Buttons(44, social),
            name.Fee.Build(),
            Notice.Buttons(cancel, (GlazedButton)name.AcceptButton));
        panel.AddComponent(name);
        return DialogScreen.Around(dialog, panel);
    }
}
