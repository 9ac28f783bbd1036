using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Makes the button beside it end the social login, after a warning. It is seen only while there is one.</summary>
public sealed class FacebookLogoutButton : Component
{
    public const string WarningPath = "UI/FacebookLogOutWarningDialog";

    [Inject] private readonly IFacebookManager facebook = null!;
    [Inject] private readonly AuthenticationManager authentication = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    public static ScreenObject BuildWarning()
    {
        var stay = new GlazedButton { Text = LocText.NO_BUTTON, Kind = ButtonKind.Lemon };
        var leave = new GlazedButton { Text = LocText.YES_BUTTON, Kind = ButtonKind.Terracotta };
        var panel = Notice.Panel(
            "LogOutWarning", OwnPortrait.Crest(), Notice.Row(Notice.Title(LocText.LOG_OUT_FROM_FACEBOOK)),
            Notice.Row(Notice.Text(LocText.FACEBOOK_LOG_OUT_WARNING)), Notice.Buttons(stay, leave));
        panel.AddComponent(new ConfirmationDialogSimple { LeftButton = stay, RightButton = leave });
        return DialogScreen.Around(new DialogSimple(), panel);
    }

    protected override void OnStarted()
    {
        GetComponent<Button>()!.Clicked += () =>
            dialogManager.CreateDialog<ConfirmationDialogSimple>(WarningPath)!.Set(onLeftClick: null, onRightClick: LogOut);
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
