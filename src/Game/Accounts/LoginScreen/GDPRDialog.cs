/*
 * Asks for consent and passes the answer on. Whoever creates the dialog gives it a callback
 * through Set, as AuthenticationUI does right after creating it. The OK button then stores the
 * consent, runs the callback and closes the dialog, in that order. The buttons for the two pages
 * only log an event and open their page, and the question stays.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Asks for consent to the terms and the privacy policy. Nothing but the answer closes it.</summary>
public sealed partial class GDPRDialog : ZuvoBehaviour, IKeyInputHandler
{
    public const string Path = "UI/GDPRDialog";

    private const int BackKeyPriority = 10;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    [Inject] private readonly Consent consent = null!;
    [Inject] private readonly ServerPages pages = null!;
    /// <summary>
    /// Null until Set is called; a press on OK would then store the consent and close, but tell no
    /// one.
    /// </summary>
    private Action? onAccepted;

    public required Button PrivacyPolicyButton { get; init; }

    public required Button TermsOfServiceButton { get; init; }

    public required Button OkButton { get; init; }

    public void Set(Action onAccepted) => this.onAccepted = onAccepted;

    /// <summary>
    /// Answers true for Escape and does nothing else with it, so the key doesn't close the
    /// question.
    /// </summary>
    public bool KeyDown(Key key) => key == Key.Escape;

    protected override void OnStarted()
    {
        Analytics.Event("GDPRDialog_OpenDialog");
        keyInputHandler.AddListener(BackKeyPriority, this);
        PrivacyPolicyButton.Clicked += () => Open("GDPRDialog_OpenPolicy", pages.OpenPrivacyPolicy);
        TermsOfServiceButton.Clicked += () => Open("GDPRDialog_OpenTermsOfService", pages.OpenTermsOfService);
        OkButton.Clicked += Accept;
        OkButton.Select();
    }

    protected override void OnDestroyed() => keyInputHandler.RemoveListener(this);

    private static void Open(string analyticsEvent, Action page)
    {
        Analytics.Event(analyticsEvent);
        page();
    }

    private void Accept()
    {
        // Taken off first, so a second press can't give the consent and run the callback twice.
        OkButton.Clicked -= Accept;
        Analytics.Event("GDPRDialog_CloseDialog");
        // Comes before the callback, which tells the ad manager of the consent and starts the wait
        // for the sign-in.
        consent.Give();
        onAccepted?.Invoke();
        dialog.CloseDialog();
    }
}
