/*
 * Lays out the two steps of switching accounts, entering a code and confirming the account found,
 * as two stacks in one panel. The constructor makes both stacks, and Build sets them into the
 * panel and adds the component to it. OnStarted ties the buttons to their work, and Show swaps the
 * stacks once a code is found.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class TicketAuthInputDialog
{
    private readonly TextBox codeInput = new() { Hint = LocText.PROMO_CODE_PLACEHOLDER };
    private readonly GlazedButton findButton = new() { Text = LocText.FIND_USER_BUTTON, Kind = ButtonKind.Lemon };
    private readonly GlazedButton acceptButton = new() { Text = LocText.SWITCH_ACCOUNTS_BUTTON, Kind = ButtonKind.Lemon };
    private readonly AccountPair accounts = new();
    private readonly ScreenObject codeEntryPanel, userInfoPanel;

    private TicketAuthInputDialog()
    {
        codeEntryPanel = Stack(
            "CodeEntry",
            Notice.Row(Notice.Text(LocText.SETTINGS_AUTH_TOKEN_INFO_NO_GEN_BUTTON)),
            Notice.Room("Code", 56, new ScreenObject("Input") { Place = (At.Top, 0, 0, 300, 56), Components = [codeInput] }),
            Notice.Buttons(findButton));
        userInfoPanel = Stack("Found", accounts.Build(), Notice.Buttons(acceptButton));
        // Until Show runs there is neither an account to look at nor a token to accept.
        userInfoPanel.Active = false;
    }

    public static ScreenObject Build()
    {
        // The component comes before the panel, since its constructor creates the stacks that the
        // panel takes as children.
        var (dialog, input) = (new DialogSimple(), new TicketAuthInputDialog());
        var panel = Notice.Panel(
            "SwitchAccount", Notice.Crest(Things.Key), Notice.Row(Notice.Title(LocText.ACCOUNT_SWITCH_TITLE)), input.codeEntryPanel,
            input.userInfoPanel, Notice.Close(dialog));
        panel.AddComponent(input);
        return DialogScreen.Around(dialog, panel);
    }

    private static ScreenObject Stack(string name, params ScreenObject[] rows) =>
        new(name) { Components = [new ColumnLayout { Spacing = 12, ExpandWidth = true }], Children = [.. rows] };
}
