/*
 * Plays a sound for each checker that is placed on a home stack, with pitch and volume taken from
 * its number there. The component listens to the checker mover only while enabled. Play finds the
 * checker's owner by colour, leaves out other stacks and the final checker, and lets ChooseSound
 * pick the clip, where null means silence.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Each checker that comes home sounds higher and louder than the one before. The last has a sound of its own.</summary>
public sealed class BearOffIncreasingPitchSound : Component
{
    [Inject] private readonly GameLaunchSettings gameLaunchSettings = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly CheckerMover checkerMover = null!;
    [Inject] private readonly GameAudioMixerGroupsData groupsData = null!;

    public required AudioSource AudioSource { get; init; }

    public AudioClip? PlayerSound { get; init; }

    public AudioClip? OpponentSound { get; init; }

    public bool PlayOnlyForLocalPlayer { get; init; }

    /// <summary>For the first checker, and what they would be for the last.</summary>
    public (float Min, float Max) Pitch { get; init; } = (1, 1);

    /// <inheritdoc cref="Pitch"/>
    public (float Min, float Max) Volume { get; init; } = (1, 1);

    protected override void OnStarted() => AudioSource.Group = groupsData.GroupGame;

    protected override void OnEnabled() => checkerMover.OnCheckerPlacedToStack += Play;

    protected override void OnDisabled() => checkerMover.OnCheckerPlacedToStack -= Play;

    private void Play(GameChecker checker, IGameCheckerStack targetStack, int newCheckerCount)
    {
        var owner = gameController.Controllers.FirstOrDefault(player => player.CheckerColor == checker.Color);
        // The count is compared as well, because the owner may have borne off all while an earlier
        // checker is still being reported: with a number below the stack's count, that one still
        // sounds.
        bool isLast = owner is { HasBorneOffAll: true } && newCheckerCount == targetStack.Count;
        if (targetStack is not CheckerHomeStack || isLast || ChooseSound(owner) is not { } sound) return;
        // Number 1 gets Pitch.Min and the side's full number gets Pitch.Max, with the rest in
        // between.
        AudioSource.Pitch = FloatExtensions.Remap(newCheckerCount, 1, GameController.CheckersOfASide, Pitch.Min, Pitch.Max);
        AudioSource.Volume = FloatExtensions.Remap(newCheckerCount, 1, GameController.CheckersOfASide, Volume.Min, Volume.Max);
        AudioSource.PlayOnce(sound);
    }

    private AudioClip? ChooseSound(ControllerBase? owner)
    {
        bool isOwn = owner is ControllerUser;
        bool hasOneLocalPlayer = gameLaunchSettings.HasOnlyOneLocalPlayer();
        // Here only the one local player's own checkers sound. Otherwise, unless there is exactly
        // one local player, both sides share PlayerSound.
        if (PlayOnlyForLocalPlayer) return isOwn && hasOneLocalPlayer ? PlayerSound : null;
        return isOwn || !hasOneLocalPlayer ? PlayerSound : OpponentSound;
    }
}
