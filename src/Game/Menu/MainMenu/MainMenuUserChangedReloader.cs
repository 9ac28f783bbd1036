using Engine;

namespace Game;

/// <summary>The menu is built for one player. When another signs in meanwhile, he comes in by the door.</summary>
public sealed class MainMenuUserChangedReloader(AuthenticationManager authenticationManager, SceneTransition sceneTransition)
    : IInitializable, IDisposable
{
    private string? lastKnownUserId;

    public void Initialize()
    {
        lastKnownUserId = authenticationManager.AuthenticatedUserId;
        authenticationManager.OnAuthenticationStateChanged += Follow;
    }

    public void Dispose() => authenticationManager.OnAuthenticationStateChanged -= Follow;

    private void Follow(AuthenticationState state, AuthenticationState before)
    {
        if (state != AuthenticationState.AUTHENTICATED || authenticationManager.AuthenticatedUserId == lastKnownUserId) return;
        lastKnownUserId = authenticationManager.AuthenticatedUserId;
        sceneTransition.Load(AuthenticationUI.SceneName);
    }
}
