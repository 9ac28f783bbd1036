/*
 * Makes the pause menu give way when the game controller reports a winner, whoever won and
 * however, and stops listening when destroyed.
 */
using Engine;

namespace Game;

/// <summary>The end of a game must not be missed.</summary>
public sealed class ClosePauseMenuOnWon : Component
{
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly PauseMenuPanel pauseMenu = null!;

    protected override void OnCreated() => gameController.OnControllerWon += Close;

    protected override void OnDestroyed() => gameController.OnControllerWon -= Close;

    private void Close(int winner, WinType winType) => pauseMenu.GiveWay();
}
