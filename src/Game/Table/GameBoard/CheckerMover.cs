/*
 * Carries out checker moves in two steps: the board or stack model changes within the call, and
 * the view follows by an animation. Moves to a point go through PlaceCheckerTo, moves to a bar or
 * home through PlaceCheckerToStack, and a hit combines both with timed effects. They end in Fly,
 * unless a plug takes over a move to a stack. The returned durations let callers time what
 * follows, while the callbacks tell of the landing itself.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>The one that moves checkers: on the board at once, to the eye after it.</summary>
public sealed class CheckerMover : ZuvoBehaviour
{
    [Inject] private readonly GameLaunchSettings gameLaunchSettings = null!;
    [Inject] private readonly GameTileAnimationSet gameAnimData = null!;
    [Inject] private readonly GameBoard gameBoard = null!;
    [Inject] private readonly BoardHomesAndBars homesAndBars = null!;
    [Inject] private readonly IInGameAudioPlayer inGameAudioPlayer = null!;
    [Inject] private readonly IFrameRateControl frameRateControl = null!;
    private IAnimationPlug? animationPlug;

    /// <summary>
    /// Each value names a flight that AnimationOf looks up; a new one needs an arm there too.
    /// </summary>
    public enum PlaceCheckerAnimation
    {
        INSTANT,
        REVERT,
        UNDO,
        PLAYER_DROP_TO_BOARD,
        PLAYER_DROP_AND_HIT,
        PLAYER_DROP_TO_HOME,
        CHECKER_HIT,
        CHECKER_MOVE,
        CHECKER_EXIT_BAR_MOVE,
        CHECKER_MOVE_AND_HIT,
        CHECKER_BEAROFF_TO_HOME,
    }

    public interface IAnimationPlug
    {
        /// <summary>True when the plug moves the checker itself; it then calls back when it is done.</summary>
        bool TryAnimatePlaceCheckerToStack(GameChecker checker, IGameCheckerStack targetStack, out float animDuration, float animDelay, Action onDone);
    }

    /// <summary>A checker has arrived on a bar or at home: which, where, and how many stand there now.</summary>
    public event Action<GameChecker, IGameCheckerStack, int>? OnCheckerPlacedToStack;

    /// <summary>Shown where the player's own checker hits one.</summary>
    public Template? CheckerHitEffectTemplate { get; init; }

    /// <summary>Shown where one of the player's checkers is hit.</summary>
    public Template? CheckerHitEffectTemplateNegative { get; init; }

    public AudioUnit? CheckerHitSound { get; init; }

    public AudioUnit? CheckerHitSoundNegative { get; init; }

    /// <returns>How long it takes, in seconds.</returns>
    public float PlaceCheckerTo(GameChecker checker, int targetPositionIndex, PlaceCheckerAnimation anim, float animDelay = 0, Action? onDone = null)
    {
        // The model moves first and leaves the view where it is; the target's world place is then
        // read from the position that the checker has just been given.
        gameBoard.PlaceCheckerTo(checker, targetPositionIndex, setViewPosition: false);
        var place = checker.LastStableBoardPosition!;
        return Fly(checker, place.WorldPos, place.WorldRot, anim, animDelay, onDone);
    }

    /// <summary>The checker on the target point goes to its bar as soon as it is hit.</summary>
    /// <returns>How long both take, in seconds.</returns>
    public float HitAndPlaceCheckerTo(
        GameChecker checker, int targetPositionIndex, PlaceCheckerAnimation hitAnim, PlaceCheckerAnimation removeAnim, float animDelay = 0, Action? onDone = null)
    {
        // The victim has to be taken off before the other checker is placed, or the newcomer would
        // be the one on top.
        var victim = gameBoard.PopCheckerOnTop(targetPositionIndex);
        // Noted now, because the effect is shown later, when the victim may already be on its way
        // to the bar.
        var place = victim.Transform.Position;
        var bar = homesAndBars.GetBar(gameLaunchSettings.GetDirectonForColor(victim.Color));
        // Whoever hears of the landing may look at the bar, and without a flight that is within the next call.
        bar.PlaceChecker(victim, setPosition: false);
        float coming = PlaceCheckerTo(checker, targetPositionIndex, hitAnim, animDelay, onDone);
        // The hit is timed shortly before the flight ends. With a flight of 0.4 s and a delay of
        // 0.1 s it shows after 0.44 s, and the victim sets off at 0.49 s.
        float hitDelay = (coming * 0.85f) + animDelay;
        float leaving = PlaceCheckerToStack(victim, bar, removeAnim, hitDelay + 0.05f);
        // The player's own side is the one that moves forward.
        bool isOwn = gameLaunchSettings.GetDirectonForColor(checker.Color) == Board.ControllerDirection.FORWARD;
        RunAfter(hitDelay, () => ShowHit(place, isOwn));
        frameRateControl.BurstToHighFPS(coming + leaving);
        return coming + leaving;
    }

    /// <returns>How long it takes, in seconds.</returns>
    public float PlaceCheckerToStack(GameChecker checker, IGameCheckerStack targetStack, PlaceCheckerAnimation anim, float animDelay = 0, Action? onDone = null)
    {
        // A checker without a board position, such as one that is not on a point, has nothing to
        // be removed from.
        if (checker.LastStableBoardPosition is not null) gameBoard.RemoveChecker(checker);
        targetStack.PlaceChecker(checker, setPosition: false);
        // Taken once, so that Finish reports the count of this placement even if further checkers
        // join the stack during the flight. The checker's own slot is count - 1.
        int count = targetStack.Count;
        // Without a plug, or when it declines, the normal flight follows. A plug that accepts must
        // call Finish itself, and Fly's landing steps, PostDrop and the placing sound, don't run
        // here.
        if (animationPlug?.TryAnimatePlaceCheckerToStack(checker, targetStack, out float duration, animDelay, Finish) == true)
        {
            frameRateControl.BurstToHighFPS(duration);
            return duration;
        }
        return Fly(checker, targetStack.GetPosForChecker(count - 1), targetStack.GetRotationForChecker(count - 1), anim, animDelay, Finish);

        // The caller's callback comes before the event, so listeners see whatever it has changed.
        void Finish()
        {
            onDone?.Invoke();
            OnCheckerPlacedToStack?.Invoke(checker, targetStack, count);
        }
    }

    /// <summary>
    /// Null goes back to the normal flights. Moves to a point never ask the plug.
    /// </summary>
    public void SetAnimationPlug(IAnimationPlug? plug) => animationPlug = plug;

    private float Fly(GameChecker checker, Vector3 place, Quaternion turn, PlaceCheckerAnimation anim, float animDelay, Action? onDone)
    {
        // An earlier flight is stopped first, so that two don't pull the same checker to different
        // places.
        checker.StopFlight();
        // On landing the checker is settled first, then the caller hears of it, and the sound
        // comes last, at the target place.
        float duration = AnimationOf(anim).Animate(checker, place, turn, animDelay, () =>
        {
            checker.PostDrop();
            onDone?.Invoke();
            inGameAudioPlayer.CheckerPlaced(place);
        });
        frameRateControl.BurstToHighFPS(duration);
        return duration;
    }

    private void ShowHit(Vector3 place, bool isOwn)
    {
        // This sound plays for either side; the effect and the extra sound below depend on who
        // hits.
        inGameAudioPlayer.CheckerHit(place);
        // For a hit on the player's checker, remote settings can turn off the effect and,
        // separately, the sound; both are on by default. A null template or sound is skipped.
        var template = isOwn ? CheckerHitEffectTemplate
            : FirebaseRemote.Bool(FirebaseRemoteKeys.PlayCheckerHitEffectOpponent, true) ? CheckerHitEffectTemplateNegative : null;
        if (template?.Build() is { } effect)
        {
            // The parent is set before the place: as the world place isn't kept, doing it the
            // other way round would shift the effect.
            effect.Transform.SetParent(Transform, keepWorldPlace: false);
            effect.Transform.Position = place;
            RunAfter(5, () => effect.Destroy());
        }
        var sound = isOwn ? CheckerHitSound
            : FirebaseRemote.Bool(FirebaseRemoteKeys.PlayCheckerHitSoundOpponent, true) ? CheckerHitSoundNegative : null;
        sound?.Play();
    }

    /// <summary>
    /// An unknown value throws only here, when the board or stack has already been changed by the
    /// caller.
    /// </summary>
    private IGameTileAnimation AnimationOf(PlaceCheckerAnimation anim) => anim switch
    {
        PlaceCheckerAnimation.INSTANT => GameTileAnimationInstant.Instance,
        PlaceCheckerAnimation.REVERT => gameAnimData.Revert,
        PlaceCheckerAnimation.UNDO => gameAnimData.Undo,
        PlaceCheckerAnimation.PLAYER_DROP_TO_BOARD => gameAnimData.PlayerDropToBoard,
        PlaceCheckerAnimation.PLAYER_DROP_AND_HIT => gameAnimData.PlayerDropAndHit,
        PlaceCheckerAnimation.PLAYER_DROP_TO_HOME => gameAnimData.PlayerDropToHome,
        PlaceCheckerAnimation.CHECKER_HIT => gameAnimData.CheckerHit,
        PlaceCheckerAnimation.CHECKER_MOVE => gameAnimData.CheckerMove,
        PlaceCheckerAnimation.CHECKER_EXIT_BAR_MOVE => gameAnimData.CheckerExitBarMove,
        PlaceCheckerAnimation.CHECKER_MOVE_AND_HIT => gameAnimData.CheckerMoveAndHit,
        PlaceCheckerAnimation.CHECKER_BEAROFF_TO_HOME => gameAnimData.CheckerBearOff,
        _ => throw new ArgumentOutOfRangeException(nameof(anim)),
    };
}
