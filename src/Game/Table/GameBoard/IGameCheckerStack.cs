using System.Numerics;
using Engine;

namespace Game;

public enum GameHeldCheckerDropResult
{
    ACCEPT,
    IGNORE,
    NOT_ACCEPT,
}

/// <summary>A place beside the points where checkers stand: a bar or a home.</summary>
public interface IGameCheckerStack
{
    bool AllowDrop { get; set; }

    bool AllowPick { get; set; }

    int Count { get; }

    GameChecker? Peek();

    GameChecker? Pop();

    Vector3 GetPosForChecker(int index);

    Quaternion GetRotationForChecker(int index);

    GameChecker? GetCheckerToPick(Ray tapRay);

    void RemovedPickedChecker(GameChecker checker);

    void PlaceChecker(GameChecker checker, bool setPosition);

    GameHeldCheckerDropResult DropChecker(GameChecker checker, CheckerMover.PlaceCheckerAnimation animation);

    bool IsHittingArea(Ray tapRay);

    void PickedChecker(GameChecker checker);

    void HoveringChecker(Vector3 checkerDropWorldPos, GameChecker checker, float holdSeconds, Vector3 holdStartPosition);
}

/// <summary>Knows the stacks that a held checker can come from or go to.</summary>
public interface IGameHeldCheckerControllerStack
{
    void AddCheckerStack(int priority, IGameCheckerStack stack);

    void RemoveCheckerStack(IGameCheckerStack stack);
}

/// <summary>For scenes with side stacks where nobody picks up checkers.</summary>
public sealed class GameHeldTileControllerStackDummy : IGameHeldCheckerControllerStack
{
    public void AddCheckerStack(int priority, IGameCheckerStack stack) { }

    public void RemoveCheckerStack(IGameCheckerStack stack) { }
}
