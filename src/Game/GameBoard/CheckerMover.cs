using Externals;

namespace Game;

/// <summary>The one that moves checkers: on the board at once, to the eye after it.</summary>
public sealed class CheckerMover : ZuvoBehaviour
{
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
    public event Action<GameChecker, IGameCheckerStack, int>? OnCheckerPlacedToStack { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <returns>How long it takes, in seconds.</returns>
    public float PlaceCheckerTo(GameChecker checker, int targetPositionIndex, PlaceCheckerAnimation anim, float animDelay = 0, Action? onDone = null) =>
        throw new NotImplementedException();

    public float HitAndPlaceCheckerTo(
        GameChecker checker, int targetPositionIndex, PlaceCheckerAnimation hitAnim, PlaceCheckerAnimation removeAnim, float animDelay = 0, Action? onDone = null) =>
        throw new NotImplementedException();

    public float PlaceCheckerToStack(GameChecker checker, IGameCheckerStack targetStack, PlaceCheckerAnimation anim, float animDelay = 0, Action? onDone = null) =>
        throw new NotImplementedException();

    public void SetAnimationPlug(IAnimationPlug? plug) => throw new NotImplementedException();
}
