/*
 * Loops a warning while the local player's turn runs on after the soft timeout is used up. Warn
 * starts it from the clock's updates, and it lasts until a turn begins or ends, the clock stops or
 * somebody wins. In a blitz game nothing is subscribed, so the component stays silent.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Ticks while the player lives on the time that he has for the whole game.</summary>
public sealed class GameHardTimeoutSound : Component
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly TimeoutMultiClock timeoutMultiClock = null!;
    [Inject] private readonly GameAudioMixerGroupsData groupsData = null!;
    /// <summary>
    /// Null when no controller is a ControllerUser. No id equals null, so Warn then never starts
    /// the sound.
    /// </summary>
    private ControllerBase? assignedController;

    /// <summary>Holds the warning.</summary>
    public required AudioSource Source { get; init; }

    protected override void OnStarted()
    {
        // A blitz game is played on that time from its first second.
        if (BlitzTimerView.ShouldUseBlitzTimer(container)) return;
        Source.Group = groupsData.GroupGame;
        assignedController = gameController.Controllers.FirstOrDefault(static player => player is ControllerUser);
        gameController.OnControllerTurnBefore += StopWithTurn;
        gameController.OnControllerTurnAfter += StopWithTurn;
        gameController.OnControllerWon += StopWithGame;
        timeoutMultiClock.OnTimerStop += StopWithClock;
        timeoutMultiClock.OnTimerUpdate += Warn;
    }

    protected override void OnDestroyed()
    {
        // After a blitz game these handlers were never added, and removing them does nothing.
        gameController.OnControllerTurnBefore -= StopWithTurn;
        gameController.OnControllerTurnAfter -= StopWithTurn;
        gameController.OnControllerWon -= StopWithGame;
        timeoutMultiClock.OnTimerStop -= StopWithClock;
        timeoutMultiClock.OnTimerUpdate -= Warn;
    }

    private void Warn(int id, float softTimeout, float hardTimeout)
    {
        // Updates keep coming while the sound plays, and IsPlaying keeps them from starting it
        // over. With 3 left of the soft timeout nothing happens; at 0 the loop begins.
        if (softTimeout > 0 || id != assignedController?.ControllerId || gameController.GameState != GameController.State.RUNNING || Source.IsPlaying) return;
        Source.Loops = true;
        Source.Play();
    }

    /// <summary>
    /// Stops for any controller's turn, whoever it belongs to.
    /// </summary>
    private void StopWithTurn(int controllerId, bool isStartTurn) => Source.Stop();

    private void StopWithGame(int controllerId, WinType winType) => Source.Stop();

    private void StopWithClock(int id, float softTimeout, float hardTimeout) => Source.Stop();
}
