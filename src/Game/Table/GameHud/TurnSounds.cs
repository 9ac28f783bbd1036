/*
 * Listens for the end of turns from its creation until it is destroyed, and plays one of two
 * sounds.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>A turn ends with a sound: the player's with one, the opponent's with another.</summary>
public sealed class TurnSounds : Component
{
    [Inject] private readonly GameController gameController = null!;

    public required AudioUnit DoneSound { get; init; }

    public required AudioUnit OpponentDoneSound { get; init; }

    protected override void OnCreated() => gameController.OnControllerTurnDone += Play;

    protected override void OnDestroyed() => gameController.OnControllerTurnDone -= Play;

    private void Play(int controllerId)
    {
        // When AreAlike holds, both seats get DoneSound; otherwise only a seat with a
        // ControllerUser does.
        bool isPlayers = gameController.AreAlike || gameController.GetController(controllerId) is ControllerUser;
        (isPlayers ? DoneSound : OpponentDoneSound).Play();
    }
}
