using Engine;
using Externals;

namespace Game;

/// <summary>Leads from scene to scene through a moment of plaster. The first scene of all is simply there.</summary>
public sealed class SceneTransition(SceneLoader sceneLoader)
{
    private bool transitionInProgress;

    /// <summary>False, and nothing happens, while the screen is being covered for another scene.</summary>
    /// <param name="sceneName">A registered scene.</param>
    /// <param name="bind">Further bindings for its container.</param>
    public bool Load(string sceneName, Action<Container>? bind = null)
    {
        if (sceneLoader.Current is null)
        {
            sceneLoader.Load(sceneName, bind);
            return true;
        }
        if (transitionInProgress) return false;
        transitionInProgress = true;
        Transition.LoadScene(sceneLoader, sceneName, PlasterFade.In, PlasterFade.Out, onBeforeLoadLevel: () => transitionInProgress = false, bind: bind);
        return true;
    }
}
