using Engine;
using Externals;

namespace Game;

/// <summary>Covers the menu while the player isn't signed in, and gives it up for the login screen when that isn't soon over.</summary>
public sealed partial class MainMenuAuthenticationHandler : ZuvoBehaviour, IKeyInputHandler
{
    private const float PatienceSeconds = 6;

    /// <summary>Above that of dialogs.</summary>
    private const int BackKeyPriority = 100;

    [Inject] private readonly AuthenticationManager authenticationManager = null!;
    [Inject] private readonly SceneTransition sceneTransition = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    private Routine? timer;

    public required SceneObject OfflineOverlay { get; init; }

    public bool KeyDown(Key key) => OfflineOverlay.Active;

    protected override void OnCreated()
    {
        keyInputHandler.AddListener(BackKeyPriority, this);
        authenticationManager.OnAuthenticationStateChanged += Follow;
    }

    protected override void OnStarted() => Handle(authenticationManager.AuthenticationState);

    protected override void OnDestroyed() => authenticationManager.OnAuthenticationStateChanged -= Follow;

    private void Follow(AuthenticationState state, AuthenticationState before) => Handle(state);

    private void Handle(AuthenticationState state)
    {
        timer?.Stop();
        OfflineOverlay.Active = state != AuthenticationState.AUTHENTICATED;
        if (!OfflineOverlay.Active) return;
        timer = RunAfterIndependent(PatienceSeconds, () => Leave("6 seconds passed with offline overlay on."));
        if (state is AuthenticationState.AUTHENTICATION_FAILED or AuthenticationState.AUTHENTICATED_FROM_ANOTHER_DEVICE) Leave($"{state}");
    }

    private void Leave(string reason)
    {
        LogUtil.LogWarning("Loading Authentication scene. " + reason);
        sceneTransition.Load(AuthenticationUI.SceneName);
    }
}
