/*
 * Builds and times the dialog that invites a player to tie his progress to an e-mail address or a
 * social login. When the component starts, it stores the current UTC ticks under Key, and
 * ShouldShowPromoV1 measures the delay from that stamp. Offer hangs this check on the menu entry,
 * while ShouldShowPromoV2 serves level-ups and says yes just when the first check says no. While
 * it is open, the dialog listens for deep links and closes at one that carries an e-mail login
 * code.
 */
using System.Globalization;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Invites a guest to make the account safe: every few days, and at every tenth level.</summary>
public sealed class SaveYourProgressPromoDialog : Component
{
    public const string Path = "UI/SaveYourProgressDialog1", LevelUpPath = "UI/SaveYourProgressDialog2";
    public const string Key = "SignInWithEmailPromoDialog_v2";

    private const int LinkingCoins = 500;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly DeepLinkManager deepLinks = null!;

    public required SceneObject SignInWithEmail { get; init; }

    public static ScreenObject Build(string title)
    {
        var dialog = new DialogSimple();
        var email = new GlazedButton { Text = LocText.SIGN_IN_WITH_EMAIL_BUTTON, Sign = Signs.Mail, Kind = ButtonKind.Lemon };
        var social = new GlazedButton { Text = LocText.SIGN_IN_WITH_FACEBOOK_BUTTON, Sign = Signs.People };
        var panel = Notice.Panel(
            "SaveYourProgress",
            Notice.Crest(Things.Chest),
            Notice.Row(Notice.Title(title)),
            Notice.Row(Notice.Text($"{LocText.DONT_LOSE_PROGRESS_TEXT}\n{LocText.FACEBOOKLOGIN_DIALOG_FOOTER}")),
            Notice.Room(
                "Bonus", 56,
                new ScreenObject("Coin") { Place = (At.Center, -56, 0, 48, 48), Components = [new ThingGraphic()] },
                new ScreenObject("Sum")
                {
                    Place = (At.Center, 46, 0, 140, 48), Components = [Writing.Line($"+{LinkingCoins}", Theme.Round(36))],
                }),
            ThisComputerNote.Build(),
            Notice.Buttons(social, email),
            Notice.Close(dialog));
        email.SceneObject.AddComponent(new OpenEmailSignInDialog());
        social.SceneObject.AddComponent(new FacebookLoginButton());
        panel.AddComponent(new FacebookLoginDialog(social));
        // Holds the e-mail button's object, so that OfferSocialLoginOnly can hide it after the
        // panel is built.
        panel.AddComponent(new SaveYourProgressPromoDialog { SignInWithEmail = email.SceneObject });
        return DialogScreen.Around(dialog, panel);
    }

    public static bool ShouldShowPromoV1(Container services)
    {
        if (!services.Resolve<EmailLoginInfoForAuthRepStorage>().CanLink) return false;
        // A missing or unreadable stamp counts as never shown, so the promo is due at once.
        if (!long.TryParse(ZuvoPlayerPrefs.GetString(Key), CultureInfo.InvariantCulture, out long shownAt)) return true;
        // A player already logged in through Facebook or Apple gets the key that goes with 168
        // hours, a week; anyone else the one with 48, two days.
        int hours = services.Resolve<IFacebookManager>().IsLoggedIn || services.Resolve<IAppleLoginManager>().LoggedIn
            ? FirebaseRemote.Int(FirebaseRemoteKeys.ShowLoginWithEmailAdvertDelayHours_IfFbOrApple, 168)
            : FirebaseRemote.Int(FirebaseRemoteKeys.ShowLoginWithEmailAdvertDelayHours, 48);
        // With 48 hours, more than 1,728,000,000,000 ticks must have passed; exactly that many is
        // still too early.
        return TimeGetter.UtcNow.Ticks - shownAt > hours * TimeSpan.TicksPerHour;
    }

    /// <summary>
    /// Level 20 passes and 21 doesn't. CanLink is asked again because the first check also says no
    /// when nothing can be linked, and that no must not count as a yes here.
    /// </summary>
    public static bool ShouldShowPromoV2(Container services, int justEarnedLevel) =>
        justEarnedLevel % 10 == 0 && !ShouldShowPromoV1(services) && services.Resolve<EmailLoginInfoForAuthRepStorage>().CanLink;

    /// <summary>Not before a gift.</summary>
    public static void Offer(MenuEntry entry) => entry.Limited.AddDialog(
        Path, ShowRequestInfo.OncePerLaunch("SignInWithEmailPromo", () => entry.Level > 2 && !entry.BringsGift && ShouldShowPromoV1(entry.Services)));

    /// <summary>For a player who wants his picture from the social network; before the first frame.</summary>
    public void OfferSocialLoginOnly() => SignInWithEmail.Active = false;

    protected override void OnStarted()
    {
        // Stamped at the start and not at the close, so the delay runs however the dialog ends.
        // The culture must match the one used for parsing.
        ZuvoPlayerPrefs.SetString(Key, TimeGetter.UtcNow.Ticks.ToString(CultureInfo.InvariantCulture));
        deepLinks.OnHandleLink += CloseAtLoginLink;
    }

    /// <summary>
    /// Without this the manager would keep the destroyed component and call it at the next link.
    /// </summary>
    protected override void OnDestroyed() => deepLinks.OnHandleLink -= CloseAtLoginLink;

    private void CloseAtLoginLink(DeepLinkManager.Link link)
    {
        if (DeepLinkParsers.EmailLoginCode.CanParse(link)) dialog.CloseDialog();
    }
}
