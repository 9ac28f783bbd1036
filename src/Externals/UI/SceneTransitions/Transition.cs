using Engine;

namespace Externals;

/// <summary>The work is done.</summary>
public delegate void TransitionDoneDelegate();

/// <summary>Work that runs while the screen is covered. It calls back exactly once, when it is done.</summary>
public delegate void TransitionDelegate(TransitionDoneDelegate onDone);

/// <summary>Makes a fade at the moment it is needed.</summary>
public delegate TransitionBase TransitionInstantiateHandler();

/// <summary>
/// Covers the screen, changes what is behind, and uncovers it again:
/// <code>var fade = new CrossFade(); Transition.LoadScene(scenes, "MainMenu", fade.In, fade.Out);</code>
/// Several may run at a time; whoever wants only one keeps count himself.
/// </summary>
public static class Transition
{
    public static void TransitionScene(
        TransitionDelegate onExecuteTransition,
        TransitionInstantiateHandler fadeInHandler,
        TransitionInstantiateHandler fadeOutHandler,
        Action? onTransitionComplete = null)
    {
        fadeInHandler().Fade(() => onExecuteTransition(() =>
        {
            // Within the same call the first cover has gone: nothing is painted between the two.
            var uncovering = fadeOutHandler();
            uncovering.AwaitsScene = true;
            uncovering.Fade(() => onTransitionComplete?.Invoke());
        }));
    }

    /// <param name="scenes">Knows the scene.</param>
    /// <param name="levelName">The scene that replaces the present one.</param>
    /// <param name="fadeInHandler">Makes the fade that covers the screen.</param>
    /// <param name="fadeOutHandler">Makes the fade that uncovers it.</param>
    /// <param name="onTransitionComplete">Called when the new scene lies open.</param>
    /// <param name="onBeforeLoadLevel">Called when the screen is covered, just before the present scene ends.</param>
    /// <param name="bind">Further bindings for the new scene's container.</param>
    public static void LoadScene(
        SceneLoader scenes,
        string levelName,
        TransitionInstantiateHandler fadeInHandler,
        TransitionInstantiateHandler fadeOutHandler,
        Action? onTransitionComplete = null,
        Action? onBeforeLoadLevel = null,
        Action<Container>? bind = null)
    {
        TransitionScene(Load, fadeInHandler, fadeOutHandler, onTransitionComplete);

        void Load(TransitionDoneDelegate onDone)
        {
            onBeforeLoadLevel?.Invoke();
            scenes.Load(levelName, bind);
            onDone();
        }
    }
}
