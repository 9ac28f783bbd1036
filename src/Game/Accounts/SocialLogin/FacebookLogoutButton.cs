using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Makes the button beside it end the social login, after a warning. It is seen only while there is one.</summary>
public sealed class FacebookLogoutButton : Component
{
    [Inject] private readonly IFacebookManager facebook = null!;
    [Inject] private readonly AuthenticationManager authentication = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnStarted()
    {
        GetComponent<Button>()!.Clicked += () => dialogManager.CreateDialog<ConfirmationDialog>(ConfirmationDialog.Path)!.Set(
            LocText.LOG_OUT_FROM_FACEBOOK, LocText.FACEBOOK_LOG_OUT_WARNING, null, LocText.NO_BUTTON, LogOut, LocText.YES_BUTTON,
            cancelable: true);
        facebook.OnLoginStateChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => facebook.OnLoginStateChanged -= Refresh;

    private void Refresh() => SceneObject.Active = facebook is { IsSupported: true, IsLoggedIn: true };

    private void LogOut()
    {
        facebook.LogOut();
        authentication.RevertToLastGuestAccount();
    }
}
