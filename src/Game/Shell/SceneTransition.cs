using Engine;
using Externals;

namespace Game;

/// <summary>Lets each scene give way to the next. The first scene of all is simply there.</summary>
public sealed class SceneTransition(SceneLoader sceneLoader)
{
    private bool transitionInProgress;
    private string? lastScene;

    /// <summary>The screen is being covered for another scene, or the last one has come.</summary>
    public bool IsNextSceneSettled => transitionInProgress || lastScene is not null;

    /// <summary>False, and nothing happens, when <see cref="IsNextSceneSettled"/>.</summary>
    /// <param name="sceneName">A registered scene.</param>
    /// <param name="bind">Further bindings for its container.</param>
    public bool Load(string sceneName, Action<Container>? bind = null)
    {
        if (IsNextSceneSettled) return false;
        Begin(sceneName, bind);
        return true;
    }

    /// <summary>A scene that no other follows. It takes the place of one that is on its way.</summary>
    public void LoadLast(string sceneName)
    {
        lastScene = sceneName;
        if (!transitionInProgress) Begin(sceneName, bind: null);
    }

    private void Begin(string sceneName, Action<Container>? bind)
    {
        if (sceneLoader.Current is null)
        {
            Replace();
            return;
        }
        transitionInProgress = true;
        var fade = new CrossFade();
        Transition.TransitionScene(WhileCovered, fade.In, fade.Out);

        void WhileCovered(TransitionDoneDelegate onDone)
        {
            transitionInProgress = false;
            Replace();
            onDone();
        }

        void Replace() => sceneLoader.Load(lastScene ?? sceneName, lastScene is null ? bind : null);
    }
}
