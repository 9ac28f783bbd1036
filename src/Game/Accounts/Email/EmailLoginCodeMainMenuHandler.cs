/*
 * Handles login codes that arrive as deep links. TryProcessLink takes the code out of a link and
 * sends it to the server; Follow then picks a dialog by the status of the answer, or signs in
 * through Switch. Dialogs go through ShowNext into the start sequence, so they take their turn
 * with those shown at the start. When the address belongs to no account yet, a yes leads to
 * LinkAccountWithEmail, which records the address in the storage and confirms it with TellSecured.
 */
using DataMainServer.AuthEmail;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Follows the link of a login mail: to the account that has the address, or to giving it to this one.</summary>
public sealed class EmailLoginCodeMainMenuHandler(
    MainServerConnection mainServer, DeepLinkManager deepLinks, StartSequence startSequence, DialogManager dialogs,
    AuthenticationManager authentication, UserRepStorage userRepStorage, EmailLoginInfoForAuthRepStorage storage)
    : IInitializable, IDisposable
{
    /// <summary>Below it, a player has nothing to leave behind.</summary>
    private const int LevelWorthAsking = 3;

    public void Initialize()
    {
        // Links may have arrived before this object existed. The list is copied because
        // TryProcessLink consumes links while the loop runs.
        foreach (var link in deepLinks.UnconsumedLinks.ToList()) TryProcessLink(link);
        deepLinks.OnHandleLink += TryProcessLink;
    }

    public void Dispose() => deepLinks.OnHandleLink -= TryProcessLink;

    private static void TellFailure() => InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);

    private void TryProcessLink(DeepLinkManager.Link link)
    {
        if (!DeepLinkParsers.EmailLoginCode.TryParseValue(link, out string? code)) return;
        // Links of other kinds were left unconsumed above. This one is consumed even if its code
        // is blank, so it isn't tried again.
        deepLinks.ConsumeLink(link);
        if (string.IsNullOrWhiteSpace(code)) return;
        LogUtil.Log("Processing a login code.");
        mainServer.AuthEmailService.ProcessLoginLinkCode(new ProcessLoginLinkCodeReq { LoginCode = code })
            .DelayUntilAuthenticated().SetTarget(dialogs)
            .OnComplete(answer => ShowNext(() => Follow(answer)))
            .OnFailed(TellFailure);
    }

    /// <summary>
    /// Place 0 puts it ahead of what still waits. The function may return null when there is
    /// nothing to show, as after a sign-in without a question.
    /// </summary>
    private void ShowNext(Func<ConfirmationDialog?> open) => startSequence.InsertDialog(0, () => open()?.GetComponent<DialogSimple>());

    /// <summary>
    /// The first case must stay before the second: it catches a link to the account already in use,
    /// where signing in again would be pointless.
    /// </summary>
    private ConfirmationDialog? Follow(ProcessLoginLinkCodeRes answer) => answer.Status switch
    {
        ProcessLoginLinkCodeStatus.FOUND_EXISTING_ACCOUNT when answer.FoundUserRep?.UserId == authentication.AuthenticatedUserId =>
            TellSecured(answer.Email),
        ProcessLoginLinkCodeStatus.FOUND_EXISTING_ACCOUNT => Switch(answer),
        ProcessLoginLinkCodeStatus.REQUIRES_ACCOUNT_LINKING => Ask(
            EmailQuestions.Open(dialogs, EmailQuestions.WarningPath, answer.Email ?? ""), LocText.DO_YOU_WANT_LOGIN_EMAIL,
            () => LinkAccountWithEmail(answer.Email), cancelable: true),
        ProcessLoginLinkCodeStatus.CODE_NOT_FOUND => dialogs.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!
            .Set(LocText.EMAIL_LOGIN_TITLE, LocText.EMAIL_LOGIN_TEXT_EXPIRED, null, LocText.OK_BUTTON, cancelable: true),
        _ => null,
    };

    private ConfirmationDialog? Switch(ProcessLoginLinkCodeRes answer)
    {
        if (answer is not { FoundUserRep: { } found, AuthToken: { } token }) return null;
        // At level 3 the player is asked before leaving his account; at level 2, or while his data
        // is not loaded, the sign-in follows at once.
        if (userRepStorage.UserRepData is { Level: >= LevelWorthAsking } own)
        {
            string question = Translator.T(LocKey.EMAIL_LOGIN_TEXT_CONFIRM, found.Name, found.Level, GameUtil.FormatChips(found.Coins));
            return Ask(EmailQuestions.OpenSwitch(dialogs, own, found), question, SignIn, cancelable: false);
        }
        SignIn();
        return null;

        void SignIn() => authentication.AuthenticateUserAndAddAsPrimaryTokenUponSuccess(token);
    }

    /// <summary>
    /// No carries no action of its own, so only Yes changes anything.
    /// </summary>
    private static ConfirmationDialog Ask(ConfirmationDialog dialog, string question, Action onYes, bool cancelable) => dialog.Set(
        LocText.EMAIL_LOGIN_TITLE, question, null, LocText.NO_BUTTON, onYes, LocText.YES_BUTTON, cancelable,
        leftButtonColor: ConfirmationDialog.ButtonColor.GREY, rightButtonColor: ConfirmationDialog.ButtonColor.GREEN);

    private void LinkAccountWithEmail(string? email) =>
        mainServer.AuthEmailService.LinkAccountWithEmail(new LinkAccountWithEmailReq { Email = email })
            .DelayUntilAuthenticated().SetTarget(dialogs)
            .OnComplete(_ =>
            {
                // Raises OnUpdate, by which the email buttons of the menu refresh themselves.
                storage.MarkAsUsing(email);
                ShowNext(() => TellSecured(email));
            })
            .OnFailed(TellFailure);

    private ConfirmationDialog TellSecured(string? email) => EmailQuestions.Open(dialogs, EmailQuestions.LinkedPath, email ?? "")
        .Set(LocText.EMAIL_LOGIN_TITLE, Translator.T(LocKey.EMAIL_LOGIN_TEXT_SECURED, ""), null, LocText.OK_BUTTON, cancelable: true);
}
