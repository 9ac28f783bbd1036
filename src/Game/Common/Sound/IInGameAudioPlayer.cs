/*
 * Lets a game report what happens at the table without knowing whether it is heard. The dummy
 * accepts each call and does nothing, so a silent game runs through the same code and needs no
 * null checks.
 */
using System.Numerics;

namespace Game;

/// <summary>The sounds of a game at the table.</summary>
public interface IInGameAudioPlayer
{
    /// <summary>
    /// Only the three checker calls carry a position; Turn carries an id, the others nothing.
    /// </summary>
    void CheckerPicked(Vector3 position);

    void CheckerPlaced(Vector3 position);

    void CheckerHit(Vector3 position);

    void Undo();

    void Turn(int controllerId);

    void PlayDialogFadeOut();

    void PlayDialogFadeIn();

    void PlayActionDenied();

    /// <summary>The player's last checker is home.</summary>
    void PlayTileWinByPlayer();

    void PlayTileWinByOpponent();

    void PlayStartGame();

    void PlayOpponentStartGame();
}

/// <summary>For games that nobody listens to.</summary>
public sealed class InGameAudioPlayerDummy : IInGameAudioPlayer
{
    /// <summary>
    /// A method added to the interface needs an empty body here too, or this class won't compile.
    /// </summary>
    public void CheckerPicked(Vector3 position) { }

    public void CheckerPlaced(Vector3 position) { }

    public void CheckerHit(Vector3 position) { }

    public void Undo() { }

    public void Turn(int controllerId) { }

    public void PlayDialogFadeOut() { }

    public void PlayDialogFadeIn() { }

    public void PlayActionDenied() { }

    public void PlayTileWinByPlayer() { }

    public void PlayTileWinByOpponent() { }

    public void PlayStartGame() { }

    public void PlayOpponentStartGame() { }
}
