using Engine;

namespace Game;

/// <summary>Makes the button beside it begin the system's own login. It is seen only while there is one to begin.</summary>
public sealed class AppleLoginButton : Component
{
    [Inject] private readonly IAppleLoginManager login = null!;

    protected override void OnStarted()
    {
        GetComponent<Button>()!.Clicked += login.Login;
        login.OnLoginStateChanged += RefreshUI;
        RefreshUI();
    }

    protected override void OnDestroyed() => login.OnLoginStateChanged -= RefreshUI;

    private void RefreshUI() => SceneObject.Active = login is { Supported: true, LoggedIn: false };
}
