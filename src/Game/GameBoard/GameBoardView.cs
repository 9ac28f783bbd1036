/*
 * Announces a spawned board to the scene's board preset, and later plays its opening. Injection
 * calls Create, which passes the scene object to PostSpawn; PlayOpenAnimation then triggers the
 * animator and schedules sound and dust. Animator, sound and emitters are optional, and a missing
 * one is skipped.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The board that can be seen.</summary>
public sealed class GameBoardView : ZuvoBehaviour
{
    private const string OPEN_TRIGGER = "Open";

    [Inject] private readonly IFrameRateControl frameRateControl = null!;

    /// <summary>Unfolds the board when it is triggered.</summary>
    public Animator? BoardAnimator { get; init; }

    public AudioUnit? BoardOpeningSound { get; init; }

    public float OpeningSoundDelay { get; init; }

    public ParticleEmitter? DustParticlesLeft { get; init; }

    public ParticleEmitter? DustParticlesRight { get; init; }

    public float DustParticlesLeftDelay { get; init; }

    public float DustParticlesRightDelay { get; init; }

    [Inject]
    public void Create(GameSceneSetup gameSceneSetup) => gameSceneSetup.Board.PostSpawn(SceneObject);

    public void PlayOpenAnimation()
    {
        // Asked for first, so that the higher frame rate covers the unfolding.
        frameRateControl.BurstToHighFPS(3);
        BoardAnimator?.Trigger(OPEN_TRIGGER);
        // The delays of sound and dust all count from this call, not from one another.
        if (BoardOpeningSound is { } sound) RunAfter(OpeningSoundDelay, () => sound.Play());
        if (DustParticlesLeft is { } left) RunAfter(DustParticlesLeftDelay, left.Play);
        if (DustParticlesRight is { } right) RunAfter(DustParticlesRightDelay, right.Play);
    }
}
