using Engine;
using Externals;

namespace Game;

/// <summary>Stands on a dialog that offers the social login, and closes it when the player has logged in.</summary>
public sealed class FacebookLoginDialog(Button loginButton) : Component
{
    private const string SHOWN_KEY = "FacebookLoginDialog_SHOWN_KEY";

    [Inject] private readonly IFacebookManager facebook = null!;
    [Inject] private readonly IDialog dialog = null!;

    protected override void OnStarted()
    {
        if (!FacebookLoginButton.IsOffered(facebook)) return;
        ZuvoPlayerPrefs.SetBool(SHOWN_KEY, true);
        Analytics.Event("FacebookOnlyDialogShown");
        loginButton.Clicked += static () => Analytics.Event("FacebookOnlyDialogLoginClicked");
        facebook.OnLoginStateChanged += CloseWhenLoggedIn;
    }

    protected override void OnDestroyed() => facebook.OnLoginStateChanged -= CloseWhenLoggedIn;

    private void CloseWhenLoggedIn()
    {
        if (facebook.IsLoggedIn) dialog.CloseDialog();
    }
}
