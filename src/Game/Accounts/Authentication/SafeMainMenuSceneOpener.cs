using Engine;

namespace Game;

/// <summary>The way back to the menu from anywhere. The menu is for those who are signed in; all others get the login screen.</summary>
public sealed class SafeMainMenuSceneOpener(AuthenticationManager authenticationManager, SceneTransition sceneTransition)
{
    /// <param name="extraBindings">For the container of whichever scene it is.</param>
    public void OpenMainMenuOrAuthSceneIfNotAuthenticated(Action<Container>? extraBindings = null)
    {
        bool isSignedIn = authenticationManager.AuthenticationState == AuthenticationState.AUTHENTICATED;
        sceneTransition.Load(isSignedIn ? MainMenuLook.SceneName : AuthenticationUI.SceneName, extraBindings);
    }
}
