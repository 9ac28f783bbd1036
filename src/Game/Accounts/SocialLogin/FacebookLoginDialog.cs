using Engine;
using Externals;

namespace Game;

/// <summary>Stands on a dialog that offers the social login, and closes it when the player has logged in.</summary>
public sealed class FacebookLoginDialog(Button loginButton) : Component
{
    private const string SHOWN_KEY = "FacebookLoginDialog_SHOWN_KEY";

    [Inject] private readonly IFacebookManager facebook = null!;
    [Inject] private readonly IDialog dialog = null!;

    public static bool ShouldShow_AppleAndFacebook(Container services, bool freshLaunch) =>
        freshLaunch && CanLogIn(services) && services.Resolve<LocalStatsService>().AppStartCount is var starts
        && (starts == 2 || (starts > 2 && starts % 8 == 0));

    public static bool ShouldShow_FacebookOnly(Container services, bool freshLaunch, int justEarnedLevel) =>
        !ShouldShow_AppleAndFacebook(services, freshLaunch) && CanLogIn(services) && justEarnedLevel % 10 == 0;

    protected override void OnStarted()
    {
        if (!FacebookLoginButton.IsOffered(facebook)) return;
        ZuvoPlayerPrefs.SetBool(SHOWN_KEY, true);
        Analytics.Event("FacebookOnlyDialogShown");
        loginButton.Clicked += static () => Analytics.Event("FacebookOnlyDialogLoginClicked");
        facebook.OnLoginStateChanged += CloseWhenLoggedIn;
    }

    protected override void OnDestroyed() => facebook.OnLoginStateChanged -= CloseWhenLoggedIn;

    private static bool CanLogIn(Container services) => services.Resolve<IFacebookManager>() is { IsSupported: true, IsLoggedIn: false };

    private void CloseWhenLoggedIn()
    {
        if (facebook.IsLoggedIn) dialog.CloseDialog();
    }
}
