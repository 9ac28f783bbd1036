/*
 * Leads the player from a typed code to another account in two requests. Find sends the code; a
 * hit goes to Show, which keeps the token and reveals both accounts, and anything else goes to
 * Refuse, which clears the box for another try. Accept signs in with the kept token, and the
 * connection's OnAuthenticated event then closes the dialog or frees the button again.
 */
using System.Numerics;
using DataMainServer.AuthGeneratedTicket;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Takes the code of another device, shows whose it is, and switches to that account.</summary>
public sealed partial class TicketAuthInputDialog : ZuvoBehaviour
{
    public const string Path = "UI/TicketAuthInputDialog";

    private const int CodeLength = 10;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly AuthenticationManager authenticationManager = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly IDialog dialog = null!;
    /// <summary>
    /// Null until Show stores the token of the account found; Accept does nothing without it.
    /// </summary>
    private string? currentAuthToken;

    protected override void OnStarted()
    {
        codeInput.TextChanged += KeepDigits;
        codeInput.Submitted += _ => Find();
        findButton.Clicked += Find;
        acceptButton.Clicked += Accept;
        mainServer.OnAuthenticated += Authenticated;
        codeInput.Select();
    }

    /// <summary>
    /// The connection is injected and not owned by the dialog, so the handler must go, or a later
    /// sign-in would call a destroyed dialog.
    /// </summary>
    protected override void OnDestroyed() => mainServer.OnAuthenticated -= Authenticated;

    private void KeepDigits(string typed)
    {
        string digits = string.Concat(typed.Where(char.IsAsciiDigit).Take(CodeLength));
        // Writes back only what differs, so a change raised by this very assignment ends at the
        // second pass. A pasted 12-34-56-78-90 becomes 1234567890.
        if (digits != typed) codeInput.Text = digits;
    }

    private void Find()
    {
        // The Enter key comes here without the button, so the wait is checked here too. An empty
        // box doesn't parse and sends nothing.
        if (findButton.IsWaiting || !long.TryParse(codeInput.Text, out long code)) return;
        findButton.IsWaiting = true;
        mainServer.AuthGeneratedTicketService.FindTicket(new FindTicketReq { Code = code }).SetTarget(this)
            .OnComplete(answer =>
            {
                if (answer.Result == FindTicketResult.FOUND) Show(answer);
                else Refuse(answer.Result == FindTicketResult.RATE_LIMITED ? LocText.CODE_ALREADY_IN_USE : LocText.USER_NOT_FOUND_INFO);
            })
            .OnFailed(() =>
            {
                LogUtil.LogError("Failed to find ticket");
                Refuse(LocText.NOTIFICATION_ERROR_COMMON);
            });
    }

    private void Show(FindTicketRes found)
    {
        currentAuthToken = found.AuthToken;
        (codeEntryPanel.Active, userInfoPanel.Active) = (false, true);
        accounts.Set(userRepStorage.UserRepData, found.FoundUserRep);
    }

    private void Refuse(string why)
    {
        InGameNotificationManagerSingleton.DisplayNotification(why);
        (codeInput.Text, findButton.IsWaiting) = ("", false);
        Transform.ShakePosition(new Vector3(20, 0, 0), 0.3f, jolts: 20);
        codeInput.Select();
    }

    private void Accept()
    {
        if (string.IsNullOrEmpty(currentAuthToken)) return;
        acceptButton.Interactable = false;
        authenticationManager.AuthenticateUserAndAddAsPrimaryTokenUponSuccess(currentAuthToken);
    }

    private void Authenticated(bool success)
    {
        // Success closes the dialog. After a failure the token is still kept, so the player can
        // press the button again.
        if (success) dialog.CloseDialog();
        else acceptButton.Interactable = true;
    }
}
