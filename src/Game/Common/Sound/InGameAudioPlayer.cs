/*
 * Turns events at the table and in dialogs into sounds: each method picks one entry of the
 * InGameSounds it was given and starts it. The three checker sounds take a world position, which
 * GetStereoPanning turns into a pan by way of the main camera, while the others play without one.
 * The two tile wins are clips rather than units, and so go through SoundManager2D. Nothing is
 * remembered between calls, so they may come in any order.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>What an <see cref="InGameAudioPlayer"/> plays.</summary>
public sealed class InGameSounds
{
    public required AudioUnit CheckerPicked { get; init; }
    public required AudioUnit CheckerPlaced { get; init; }
    public required AudioUnit CheckerHit { get; init; }
    public required AudioUnit TurnPlayer { get; init; }
    public required AudioUnit TurnAI { get; init; }
    public required AudioUnit UndoSuccess { get; init; }
    public required AudioUnit DialogFadeIn { get; init; }
    public required AudioUnit DialogFadeOut { get; init; }
    public required AudioUnit ActionDenied { get; init; }
    public required AudioUnit StartGame { get; init; }
    public required AudioUnit OpponentStartGame { get; init; }
    public required AudioClip TileWinByPlayer { get; init; }
    public required AudioClip TileWinByOpponent { get; init; }
}

/// <summary>Plays the sounds of the table, each from the side on which it happens, and those of all dialogs.</summary>
public sealed class InGameAudioPlayer(InGameSounds sounds) : IInGameAudioPlayer, IDialog.IAudioPlayer
{
    private const float FarthestPan = 0.65f;
    private const int LocalPlayerId = 3;

    public InGameSounds Sounds { get; } = sounds;

    public void CheckerPicked(Vector3 position) => Sounds.CheckerPicked.Play(pan: GetStereoPanning(position));

    public void CheckerPlaced(Vector3 position) => Sounds.CheckerPlaced.Play(pan: GetStereoPanning(position));

    public void CheckerHit(Vector3 position) => Sounds.CheckerHit.Play(pan: GetStereoPanning(position));

    public void Undo() => Sounds.UndoSuccess.Play();

    /// <summary>
    /// One id has the player's sound, and every other id falls to TurnAI, whoever sits behind it.
    /// </summary>
    public void Turn(int controllerId) => (controllerId == LocalPlayerId ? Sounds.TurnPlayer : Sounds.TurnAI).Play();

    public void PlayDialogFadeOut() => Sounds.DialogFadeOut.Play();

    public void PlayDialogFadeIn() => Sounds.DialogFadeIn.Play();

    public void PlayActionDenied() => Sounds.ActionDenied.Play();

    public void PlayTileWinByPlayer() => SoundManager2D.playOneShotSound(Sounds.TileWinByPlayer);

    public void PlayTileWinByOpponent() => SoundManager2D.playOneShotSound(Sounds.TileWinByOpponent);

    public void PlayStartGame() => Sounds.StartGame.Play();

    public void PlayOpponentStartGame() => Sounds.OpponentStartGame.Play();

    private static float GetStereoPanning(Vector3 position)
    {
        float x = Camera.Main?.WorldToViewport(position).X ?? 0.5f;
        // The view's width from 0 to 1 becomes -0.65 to 0.65: an x of 0.75 gives 0.975 - 0.65 =
        // 0.325. What lies outside the view is held at its edge, and without a main camera x is
        // 0.5, which gives 0, the middle.
        return (Math.Clamp(x, 0, 1) * 2 * FarthestPan) - FarthestPan;
    }
}
