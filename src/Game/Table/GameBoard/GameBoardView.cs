using Engine;
using Externals;

namespace Game;

/// <summary>The board that can be seen.</summary>
public sealed class GameBoardView : ZuvoBehaviour
{
    private const string OPEN_TRIGGER = "Open";
    private const float LongestWait = 3;

    [Inject] private readonly IFrameRateControl frameRateControl = null!;
    private readonly List<Action> waiting = [];
    private bool isSeen;

    public required BoardModel Model { get; init; }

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

    /// <summary>
    /// Calls back at once, or as soon as the board is painted and nothing else makes its opening stutter: with the first game of
    /// all, that takes a moment. One that can't be painted keeps nobody waiting for long.
    /// </summary>
    public void WhenSeen(Action action)
    {
        if (isSeen) action();
        else waiting.Add(action);
    }

    public void PlayOpenAnimation()
    {
        frameRateControl.BurstToHighFPS(3);
        BoardAnimator?.Trigger(OPEN_TRIGGER);
        if (BoardOpeningSound is { } sound) RunAfter(OpeningSoundDelay, () => sound.Play());
        if (DustParticlesLeft is { } left) RunAfter(DustParticlesLeftDelay, left.Play);
        if (DustParticlesRight is { } right) RunAfter(DustParticlesRightDelay, right.Play);
    }

    protected override void OnStarted() => StartRoutine(AwaitPicture());

    private IEnumerator<Wait> AwaitPicture()
    {
        double giveUp = World.Time.Now + LongestWait;
        yield return Wait.Until(() => (Model.Picture is not null && !Rehearsal.IsPlaying(World)) || World.Time.Now > giveUp);
        isSeen = true;
        foreach (var action in waiting) action();
        waiting.Clear();
    }
}
