using DataMainServer.AuthFacebook;
using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A login at the network leads to the account that has that profile, or gives it to this one. A logout leaves it.</summary>
public sealed class FacebookAuthentication(
    FacebookManager facebook, ISocialNetwork network, MainServerConnection mainServer, AuthenticationManager authentication,
    FacebookSelfData selfData, FacebookPictureUpdater pictureUpdater, UserRepStorage userRepStorage, AppsFlyerWrapper attribution)
    : IInitializable, ITickable
{
    /// <summary>Also while the account is being looked up.</summary>
    private bool authenticatedWithFB;

    public void Initialize() => mainServer.OnConnectionStateChanged += isConnected => authenticatedWithFB &= isConnected;

    public void Tick()
    {
        if (authenticatedWithFB && !facebook.IsLoggedIn) OnFacebookLoggedOut();
        else if (!authenticatedWithFB && facebook.IsLoggedIn && mainServer.IsAuthenticated)
        {
            authenticatedWithFB = true;
            if (!authentication.HasFacebookToken) OnFacebookLoggedIn();
        }
    }

    private void OnFacebookLoggedIn()
    {
        attribution.SendEventOnlyOnce("firstFBlogin");
        Analytics.ConversionEventOneTime("FirstFacebookLogin");
        mainServer.AuthFacebookService.FindFacebookAuth(new FindFacebookAuthReq { FacebookToken = network.AccessToken })
            .NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                if (!facebook.IsLoggedIn) return;
                if (answer is not { Found: true, AuthToken: { } token }) UpgradeToFacebookAccount(authentication.AuthenticatedToken!);
                else
                {
                    LogUtil.Log("Found user facebook authentication.");
                    authentication.SetFacebookAuthToken(token);
                    authentication.AuthenticateUser(token);
                }
            })
            .OnFailed(() => GiveUp("The Facebook account could not be looked up."));
    }

    private void OnFacebookLoggedOut()
    {
        authenticatedWithFB = false;
        if (authentication.HasFacebookToken) authentication.RevertToLastGuestAccount();
    }

    private void UpgradeToFacebookAccount(string token) => mainServer.AuthFacebookService
        .UpgradeToFacebookAuth(new UpgradeToFacebookAuthReq { AuthToken = token, FacebookToken = network.AccessToken })
        .NotSettingTargetOnPurpose()
        .OnComplete(answer =>
        {
            Analytics.Event("UpgradeAccountToFacebook", new() { ["Success"] = answer.Success });
            if (!answer.Success) GiveUp("Upgrate to facebook account failed. Facebook token already used for different account.");
            else if (facebook.IsLoggedIn)
            {
                authentication.SetFacebookAuthToken(token);
                selfData.GetMe(me => TakeName(me.FirstName));
                pictureUpdater.UpdateFacebookPicture();
                LogUtil.Log("Account upgraded to facebook successful");
            }
        })
        .OnFailed(() =>
        {
            Analytics.Event("UpgradeAccountToFacebookFail");
            GiveUp("Binding the account to Facebook failed.");
        });

    private void TakeName(string name) =>
        mainServer.UserService.SetDisplayName(new SetDisplayNameReq { Name = name }).NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                if (answer.Result == SetDisplayNameResult.ACCEPTED) userRepStorage.SaveNewName(name);
                else LogUtil.Log(answer.Result == SetDisplayNameResult.REJECTED ? "Name rejected" : "Name is waiting for verification.");
            })
            .OnFailed(static () => LogUtil.LogError("Failed to set the user name"));

    private void GiveUp(string error)
    {
        LogUtil.LogError(error);
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        facebook.LogOut();
        authenticatedWithFB = false;
    }
}
