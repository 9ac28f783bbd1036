using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>A flight drawn by curves, each over the time of the flight from 0 to 1.</summary>
public sealed class GameTileAnimationData : IGameTileAnimation
{
    private static readonly Curve Rise = Curve.Smooth((0, 0), (1, 1)), Level = Curve.Straight((0, 0), (1, 0));

    /// <summary>Added to every delay, in seconds.</summary>
    public float AnimDelayExtra { get; init; }

    public float AnimTime { get; init; } = 0.35f;

    /// <summary>In units a second.</summary>
    public float AnimTravelSpeed { get; init; } = 10;

    /// <summary>0 takes the same time for every way, 1 the same speed.</summary>
    public float AnimTimeSpeedBasedMovementLerp { get; init; } = 0.5f;

    /// <summary>The share of the way over the board.</summary>
    public Curve EaseCurveXY { get; init; } = Rise;

    /// <summary>The share of the way up or down.</summary>
    public Curve EaseCurveZ { get; init; } = Rise;

    /// <summary>Height on top, in units.</summary>
    public Curve AdditiveZ { get; init; } = Level;

    /// <summary>The share of the turn.</summary>
    public Curve EaseRotation { get; init; } = Rise;

    /// <summary>Tilted towards where it goes, in quarter turns.</summary>
    public Curve RotationTowardsMovement { get; init; } = Level;

    public float GetAnimTime(GameChecker gameTile, Vector3 targetPos)
    {
        float bySpeed = Vector3.Distance(gameTile.Transform.Position, targetPos) / AnimTravelSpeed;
        return AnimTime + ((bySpeed - AnimTime) * Math.Clamp(AnimTimeSpeedBasedMovementLerp, 0, 1));
    }

    public float Animate(GameChecker gameTile, Vector3 targetPos, Quaternion worldRot, float animDelay, Action? onDone)
    {
        float seconds = GetAnimTime(gameTile, targetPos) * FirebaseRemote.Float(FirebaseRemoteKeys.CheckerAnimTimeMultiplier, 1);
        var flight = new Flight(this, gameTile.Transform, targetPos, worldRot);
        Tweens.Kill(gameTile.Transform);
        Tweens.Value(0f, 1f, seconds, flight.Show).For(gameTile.Transform).Ease(Ease.Linear).Delay(AnimDelayExtra + animDelay)
            .OnStart(gameTile.View.SwitchToHighQuality)
            .OnComplete(() =>
            {
                gameTile.PostDrop();
                gameTile.Transform.Position = targetPos;
                gameTile.Transform.Rotation = worldRot;
                onDone?.Invoke();
            });
        return seconds;
    }

    private sealed class Flight
    {
        private readonly GameTileAnimationData plan;
        private readonly Transform checker;
        private readonly Vector3 from, to, axis;
        private readonly Quaternion turnedFrom, turnedTo;

        public Flight(GameTileAnimationData plan, Transform checker, Vector3 to, Quaternion turnedTo)
        {
            (this.plan, this.checker, this.to, this.turnedTo) = (plan, checker, to, turnedTo);
            (from, turnedFrom) = (checker.Position, checker.Rotation);
            axis = Ray.Towards(Vector3.Zero, Vector3.Cross(Vector3.UnitY, to - from)).Direction;
        }

        public void Show(float share)
        {
            float over = Math.Clamp(plan.EaseCurveXY.At(share), 0, 1), up = Math.Clamp(plan.EaseCurveZ.At(share), 0, 1);
            var way = to - from;
            checker.Position = from + (way * new Vector3(over, up, over)) + new Vector3(0, plan.AdditiveZ.At(share), 0);

            var turn = Quaternion.Slerp(turnedFrom, turnedTo, plan.EaseRotation.At(share));
            // It lies flat when it lands, whatever the curve says.
            float tilt = plan.RotationTowardsMovement.At(share) * (1 - Math.Clamp((share / 0.05f) - 19, 0, 1));
            checker.Rotation = tilt == 0 || axis == Vector3.Zero ? turn : Quaternion.CreateFromAxisAngle(axis, tilt * MathF.PI / 2) * turn;
        }
    }
}
