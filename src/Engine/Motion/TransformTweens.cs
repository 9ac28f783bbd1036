using System.Numerics;

namespace Engine;

/// <summary>Motions of transforms and rectangles. Turns and scales are those among the parent's children.</summary>
public static class TransformTweens
{
    extension(Transform transform)
    {
        /// <summary>To a place in the world.</summary>
        public Tween<Vector3> MoveTo(Vector3 place, float seconds) =>
            Tweens.To(transform, static t => t.Position, static (t, v) => t.Position = v, place, seconds);

        public Tween<float> MoveXTo(float x, float seconds) =>
            Tweens.To(transform, static t => t.Position.X, static (t, v) => t.Position = t.Position with { X = v }, x, seconds);

        public Tween<float> MoveYTo(float y, float seconds) =>
            Tweens.To(transform, static t => t.Position.Y, static (t, v) => t.Position = t.Position with { Y = v }, y, seconds);

        public Tween<float> MoveZTo(float z, float seconds) =>
            Tweens.To(transform, static t => t.Position.Z, static (t, v) => t.Position = t.Position with { Z = v }, z, seconds);

        public Tween<Vector3> MoveLocalTo(Vector3 place, float seconds) =>
            Tweens.To(transform, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v, place, seconds);

        /// <summary>Through places in the world, at even speed.</summary>
        /// <param name="rounded">Bends smoothly through the places; otherwise straight from one to the next.</param>
        public Tween<Vector3> MoveAlong(Vector3[] places, float seconds, bool rounded = true) =>
            Tweens.To(transform, static t => t.Position, static (t, v) => t.Position = v, new Along(places, rounded), default, seconds);

        public Tween<Vector3> ScaleTo(Vector3 scale, float seconds) =>
            Tweens.To(transform, static t => t.LocalScale, static (t, v) => t.LocalScale = v, scale, seconds);

        public Tween<Vector3> ScaleTo(float scale, float seconds) => transform.ScaleTo(new Vector3(scale), seconds);

        /// <summary>The shortest way to a turn.</summary>
        public Tween<Quaternion> TurnTo(Quaternion turn, float seconds) =>
            Tweens.To(transform, static t => t.LocalRotation, static (t, v) => t.LocalRotation = v, turn, seconds);

        /// <summary>The shortest way to a turn.</summary>
        public Tween<Quaternion> TurnTo(Vector3 degrees, float seconds) => transform.TurnTo(Angles.FromEuler(degrees), seconds);

        /// <summary>The shortest way to a turn in the world.</summary>
        public Tween<Quaternion> TurnWorldTo(Quaternion turn, float seconds) =>
            Tweens.To(transform, static t => t.Rotation, static (t, v) => t.Rotation = v, turn, seconds);

        /// <summary>Counts the angles as they stand: 720 are two whole turns. Relative and endless, it spins.</summary>
        public Tween<Vector3> SpinTo(Vector3 degrees, float seconds) =>
            Tweens.To(transform, static t => t.LocalEulerAngles, static (t, v) => t.LocalEulerAngles = v, degrees, seconds);

        /// <summary>Knocks the object and lets it swing back to its place.</summary>
        /// <param name="swings">Half swings in a second; one at least.</param>
        /// <param name="elasticity">How far it swings through to the other side, 0 to 1.</param>
        public Tween<Vector3> PunchPosition(Vector3 by, float seconds, int swings = 10, float elasticity = 1) =>
            Position(transform, new Punch(Count(swings, seconds, 1), elasticity), by, seconds);

        /// <inheritdoc cref="PunchPosition"/>
        public Tween<Vector3> PunchScale(Vector3 by, float seconds, int swings = 10, float elasticity = 1) =>
            Scale(transform, new Punch(Count(swings, seconds, 1), elasticity), by, seconds);

        /// <inheritdoc cref="PunchPosition"/>
        public Tween<Vector3> PunchTurn(Vector3 degrees, float seconds, int swings = 10, float elasticity = 1) =>
            Turn(transform, new Punch(Count(swings, seconds, 1), elasticity), degrees, seconds);

        /// <summary>Trembles about the place and ends where it began.</summary>
        /// <param name="strength">How far along each axis.</param>
        /// <param name="jolts">Changes of direction in a second.</param>
        /// <param name="fades">Calms down towards the end; switch it off for endless shaking.</param>
        public Tween<Vector3> ShakePosition(Vector3 strength, float seconds, int jolts = 10, bool fades = true) =>
            Position(transform, new Shake(Count(jolts, seconds, 2), fades), strength, seconds);

        /// <inheritdoc cref="ShakePosition"/>
        public Tween<Vector3> ShakeTurn(Vector3 degrees, float seconds, int jolts = 10, bool fades = true) =>
            Turn(transform, new Shake(Count(jolts, seconds, 2), fades), degrees, seconds);
    }

    extension(RectTransform rect)
    {
        /// <summary>To a distance from its anchors.</summary>
        public Tween<Vector2> AnchorTo(Vector2 place, float seconds) =>
            Tweens.To(rect, static r => r.AnchoredPosition, static (r, v) => r.AnchoredPosition = v, place, seconds);

        public Tween<float> AnchorXTo(float x, float seconds) =>
            Tweens.To(rect, static r => r.AnchoredPosition.X, static (r, v) => r.AnchoredPosition = r.AnchoredPosition with { X = v },
                x, seconds);

        public Tween<float> AnchorYTo(float y, float seconds) =>
            Tweens.To(rect, static r => r.AnchoredPosition.Y, static (r, v) => r.AnchoredPosition = r.AnchoredPosition with { Y = v },
                y, seconds);
    }

    private static Tween<Vector3> Position(Transform transform, Blend<Vector3> way, Vector3 strength, float seconds) =>
        Tweens.To(transform, static t => t.LocalPosition, static (t, v) => t.LocalPosition = v, way, strength, seconds).Ease(Ease.Linear);

    private static Tween<Vector3> Scale(Transform transform, Blend<Vector3> way, Vector3 strength, float seconds) =>
        Tweens.To(transform, static t => t.LocalScale, static (t, v) => t.LocalScale = v, way, strength, seconds).Ease(Ease.Linear);

    private static Tween<Vector3> Turn(Transform transform, Blend<Vector3> way, Vector3 strength, float seconds) =>
        Tweens.To(transform, static t => t.LocalEulerAngles, static (t, v) => t.LocalEulerAngles = v, way, strength, seconds)
            .Ease(Ease.Linear);

    private static int Count(int inASecond, float seconds, int atLeast) => Math.Max(atLeast, (int)MathF.Round(inASecond * seconds));
}
