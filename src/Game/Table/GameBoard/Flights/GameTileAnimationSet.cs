using System.Numerics;
using Engine;

namespace Game;

/// <summary>A way in which a checker comes to its new place. The board knows already; only the eye follows.</summary>
public interface IGameTileAnimation
{
    float GetAnimTime(GameChecker gameTile, Vector3 targetPos);

    /// <returns>Its seconds, without the delay.</returns>
    float Animate(GameChecker gameTile, Vector3 targetPos, Quaternion worldRot, float animDelay, Action? onDone);
}

/// <summary>How checkers move on each occasion.</summary>
public sealed class GameTileAnimationSet
{
    // A hand's move: up, over, down, a little tilted on the way. A hop of one point is quick, a way across the board takes longer.
    private static readonly GameTileAnimationData Carry = new()
    {
        AnimTime = 0.36f, AnimTravelSpeed = 17, AdditiveZ = Curve.Smooth((0, 0), (0.42f, 1), (1, 0)),
        RotationTowardsMovement = Curve.Smooth((0, 0), (0.3f, 0.09f), (0.75f, 0.03f), (1, 0)),
    };

    private static readonly GameTileAnimationData Drop = new()
    {
        AnimTime = 0.14f, AnimTravelSpeed = 14, EaseCurveXY = Curve.Smooth((0, 0), (0.6f, 0.94f), (1, 1)), EaseCurveZ = Curve.Straight((0, 0), (0.35f, 0.1f), (1, 1)),
    };

    private static readonly GameTileAnimationData Sweep = new()
    {
        AnimTime = 0.5f, AnimTravelSpeed = 15, AdditiveZ = Curve.Smooth((0, 0), (0.4f, 1.6f), (1, 0)),
        RotationTowardsMovement = Curve.Smooth((0, 0), (0.35f, 0.2f), (1, 0)),
    };

    public IGameTileAnimation PlayerDropToBoard { get; init; } = Drop;
    public IGameTileAnimation PlayerDropAndHit { get; init; } = Drop;
    public IGameTileAnimation PlayerDropToHome { get; init; } = Drop;
    public IGameTileAnimation CheckerMove { get; init; } = Carry;
    public IGameTileAnimation CheckerExitBarMove { get; init; } = Carry;
    public IGameTileAnimation CheckerMoveAndHit { get; init; } = Carry;
    public IGameTileAnimation CheckerBearOff { get; init; } = Carry;
    public IGameTileAnimation CheckerHit { get; init; } = Sweep;
    public IGameTileAnimation Undo { get; init; } = Carry;
    public IGameTileAnimation Revert { get; init; } = Carry;
}

/// <summary>It stands there.</summary>
public sealed class GameTileAnimationInstant : IGameTileAnimation
{
    public static readonly GameTileAnimationInstant Instance = new();

    public float GetAnimTime(GameChecker gameTile, Vector3 targetPos) => 0;

    public float Animate(GameChecker gameTile, Vector3 targetPos, Quaternion worldRot, float animDelay, Action? onDone)
    {
        gameTile.Transform.Position = targetPos;
        gameTile.Transform.Rotation = worldRot;
        onDone?.Invoke();
        return 0;
    }
}
