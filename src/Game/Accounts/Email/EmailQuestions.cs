/*
 * Adds a row with an address or a pair of accounts to a ConfirmationDialog. The two Build methods
 * each fill one of the two constructor values and leave the other null, so Open works only with a
 * path to a dialog with an address, and OpenSwitch with one for accounts. Both return the
 * ConfirmationDialog, on which the caller still has to call Set for the words and buttons.
 */
using DataMainServer;
using Engine;
using Externals;

namespace Game;

/// <summary>Confirmations that show an address, or two accounts, below their words.</summary>
public sealed class EmailQuestions(Label? address, AccountPair? accounts) : Component
{
    public const string ConfirmPath = "UI/ConfirmationEmailDialog", WarningPath = "UI/EmailLoginWarningDialog",
        LinkedPath = "UI/AccountIsLinkedWithEmailDialog", SwitchPath = "UI/EmailLoginSwitchConfirmDialog";

    private Label? Address => address;

    private AccountPair? Accounts => accounts;

    public static ScreenObject BuildWithAddress()
    {
        var address = new Label { Style = Theme.Round(22, Theme.SeaDeep), Alignment = At.Center, Markup = true, MaxLines = 3 };
        return Around(Notice.Row(address), new EmailQuestions(address, null));
    }

    public static ScreenObject BuildWithAccounts()
    {
        var accounts = new AccountPair();
        return Around(accounts.Build(), new EmailQuestions(null, accounts));
    }

    /// <param name="doubted">An ending of the address that may be mistyped; it stands out.</param>
    public static ConfirmationDialog Open(DialogManager dialogs, string path, string email, string doubted = "")
    {
        var view = dialogs.CreateDialog<EmailQuestions>(path)!;
        // The ending must not be longer than the address, or the range throws. Of 13 characters
        // with the doubted "gmial.com", the first 4 stay plain and the last 9 turn bold and
        // coloured. The mask keeps the six hex digits of the colour. Both parts are escaped
        // because the label reads markup.
        view.Address!.Text = TextMarkup.Escape(email[..^doubted.Length])
            + (doubted == "" ? "" : $"<b><color=#{(uint)Theme.Terracotta & 0xFFFFFF:X6}>{TextMarkup.Escape(doubted)}</color></b>");
        return view.GetComponent<ConfirmationDialog>()!;
    }

    public static ConfirmationDialog OpenSwitch(DialogManager dialogs, UserRep? own, UserRep found)
    {
        var view = dialogs.CreateDialog<EmailQuestions>(SwitchPath)!;
        view.Accounts!.Set(own, found);
        return view.GetComponent<ConfirmationDialog>()!;
    }

    private static ScreenObject Around(ScreenObject row, EmailQuestions view)
    {
        var dialog = ConfirmationDialog.BuildWith(Things.Letter, row);
        dialog.AddComponent(view);
        return dialog;
    }
}
