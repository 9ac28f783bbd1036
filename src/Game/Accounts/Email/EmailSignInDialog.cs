/*
 * Takes an email address, checks it and asks the server to mail a login link. VerifyEmail runs at
 * each change and enables the send button; TrySend, reached by the button or by submitting the
 * text, tidies the address and may ask about its domain before Send. The answer leads to ShowSent,
 * which keeps the dialog open with new words, or to Refuse, which lets the player try again. The
 * dialog closes when a login link arrives, whose code EmailLoginCodeMainMenuHandler processes.
 */
using System.Text.RegularExpressions;
using DataMainServer.AuthEmail;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Asks for an address, and has the server send a link to it.</summary>
public sealed partial class EmailSignInDialog : ZuvoBehaviour
{
    public const string Path = "UI/EmailSignInDialog";

    private const double TypoLikeness = 0.85;
    private const float PromptDelay = 1.5f;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly DeepLinkManager deepLinks = null!;
    [Inject] private readonly TestMailbox mailbox = null!;
    private bool emailTypedInAnalyticSent;

    private static string GmailDomain => FirebaseRemote.String(FirebaseRemoteKeysOfAddresses.GmailDomain, "gmail.com");

    /// <summary>
    /// The part after the @ needs a dot and at least two characters behind the last one:
    /// mail.example.org passes, example and example.c don't. Spaces around the address fail too, so
    /// callers trim first.
    /// </summary>
    public static bool IsValidEmail(string email) => AddressPattern().IsMatch(email);

    /// <summary>
    /// Text without an @, or with more than one, gives "".
    /// </summary>
    public static string GetTypedDomain(string email) => email.Split('@') is [_, var domain] ? domain.ToLowerInvariant() : "";

    protected override void OnStarted()
    {
        Analytics.Event("EmailSignInDialogShown");
        sendButton.Interactable = false;
        sendButton.Clicked += TrySend;
        input.Submitted += _ => TrySend();
        input.TextChanged += VerifyEmail;
        input.EditEnded += _ => FixEmail();
        mailboxButton.Clicked += () => mailbox.Open(input.Text, dialogManager);
        deepLinks.OnHandleLink += CloseAtLoginLink;
        input.Select();
    }

    protected override void OnDestroyed() => deepLinks.OnHandleLink -= CloseAtLoginLink;

    [GeneratedRegex(@"^[\w\.-]+@([\w-]+\.)+[\w-]{2,}$")]
    private static partial Regex AddressPattern();

    private void VerifyEmail(string email)
    {
        // Trimmed only for the check, so a space at the end doesn't count as an error while
        // typing; FixEmail changes the text itself later.
        bool isValid = IsValidEmail(email.Trim());
        (sendButton.Interactable, invalidText.SceneObject.Active) = (isValid, !isValid);
        // Each change stops the hand and starts its delay anew, so it points at the button only
        // after a pause in typing.
        sendPrompt.Stop();
        if (isValid) sendPrompt.PlayClick(sendButton.Rect, PromptDelay);
        if (isValid || emailTypedInAnalyticSent) return;
        emailTypedInAnalyticSent = true;
        Analytics.Event("EmailSignInDialog_ValidEmailTypedIn");
    }

    private void FixEmail() => input.Text = input.Text.Trim().ToLowerInvariant();

    private void TrySend()
    {
        // Submitting from the text box doesn't pass through the button, so its state is checked
        // here as well.
        if (!sendButton.Interactable || sendButton.IsWaiting) return;
        // Must come before the domain is read: EmailQuestions marks the domain by its length at
        // the end of the text, where a trailing space would shift it.
        FixEmail();
        sendPrompt.Stop();
        string domain = GetTypedDomain(input.Text);
        // The configured domain itself is sent at once, as is one whose score is not above the
        // limit; a higher score asks the player first.
        if (domain == GmailDomain || TypoScorer.GetStringLevenshteinDistance(domain, GmailDomain) <= TypoLikeness) Send();
        else
        {
            EmailQuestions.Open(dialogManager, EmailQuestions.ConfirmPath, input.Text, doubted: domain).Set(
                LocText.CONFIRM_AREYOUSURE, LocText.ARE_YOU_SURE_THIS_EMAIL_IS_CORRECT, null, LocText.NO_BUTTON, Send, LocText.YES_BUTTON,
                cancelable: true);
        }
    }

    private void Send()
    {
        (sendButton.IsWaiting, input.Interactable) = (true, false);
        mainServer.AuthEmailService.SendEmailLoginLink(new SendEmailLoginLinkReq { Email = input.Text }).SetTarget(this)
            .OnComplete(answer =>
            {
                if (answer.Status == SendEmailLoginLinkStatus.SUCCESS) ShowSent(answer.IsProvidedEmailAlreadyLinkedToGameAccount);
                else if (answer.Status == SendEmailLoginLinkStatus.RATE_LIMITED) Refuse(LocText.TOO_MANY_EMAILS_SENT_NOTIFICAITION);
                else Refuse(LocText.UNKNOWN_ERROR);
            })
            .OnFailed(() => Refuse(LocText.UNKNOWN_ERROR));
    }

    private void ShowSent(bool hasAccount)
    {
        Analytics.Event("EmailSendClick");
        title.Text = LocText.VERIFICATION_EMAIL_SENT;
        // The input stays locked after success, so its text is still the address the mail went to.
        prompt.Text = hasAccount ? LocText.CHECK_EMAIL_ACCOUNT_RECOVERY_PROMPT : LocText.CHECK_EMAIL_PROMPT;
        (sendButton.SceneObject.Active, mailboxButton.SceneObject.Active) = (false, mailbox.LinkFor(input.Text) is not null);
    }

    private void Refuse(string why)
    {
        InGameNotificationManagerSingleton.DisplayNotification(why, notificationType: InGameNotificationType.NEGATIVE);
        (sendButton.IsWaiting, input.Interactable) = (false, true);
    }

    private void CloseAtLoginLink(DeepLinkManager.Link link)
    {
        // Only looks at the link and leaves it unconsumed, so that it can still be processed.
        if (DeepLinkParsers.EmailLoginCode.CanParse(link)) dialog.CloseDialog();
    }
}
