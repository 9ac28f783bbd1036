using Engine;
using Externals;

namespace Game;

/// <summary>What all dialogs at the end of a game have in common: the way back, by button and by the back key.</summary>
public abstract class GameEndDialogBase : ZuvoBehaviour, IKeyInputHandler
{
    private const int BackKeyPriority = 10;

    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    [Inject] private readonly SafeMainMenuSceneOpener mainMenuSceneOpener = null!;

    public virtual bool KeyDown(Key key) => key == Key.Escape && OnBackPressed();

    protected override void OnStarted()
    {
        keyInputHandler.AddListener(BackKeyPriority, this);
        // The other may end the game while the player is moving a checker.
        World.Input.Interrupt(SceneObject);
    }

    protected override void OnDestroyed() => keyInputHandler.RemoveListener(this);

    protected virtual bool OnBackPressed()
    {
        GoToMainMenu();
        return true;
    }

    protected void GoToMainMenu() => mainMenuSceneOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
}
