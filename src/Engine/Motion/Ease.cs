namespace Engine;

/// <summary>
/// How a motion spreads over its time: from the share of time that has passed (0 to 1) to the share of the way. A lambda
/// or a <see cref="Curve"/> serves as one too.
/// </summary>
public sealed class Ease(Func<float, float> curve)
{
    private const float Overshoot = 1.70158f;

    public static readonly Ease
        Linear = new(static t => t),
        InSine = In(Sine), OutSine = Out(Sine), InOutSine = InOut(Sine),
        InQuad = In(Quad), OutQuad = Out(Quad), InOutQuad = InOut(Quad),
        InCubic = In(Cubic), OutCubic = Out(Cubic), InOutCubic = InOut(Cubic),
        InQuart = In(Quart), OutQuart = Out(Quart), InOutQuart = InOut(Quart),
        InQuint = In(Quint), OutQuint = Out(Quint), InOutQuint = InOut(Quint),
        InExpo = In(Expo), OutExpo = Out(Expo), InOutExpo = InOut(Expo),
        InCirc = In(Circ), OutCirc = Out(Circ), InOutCirc = InOut(Circ),
        InBack = In(Back(Overshoot)), OutBack = Out(Back(Overshoot)), InOutBack = InOut(Back(Overshoot * 1.525f)),
        InElastic = In(Elastic(0.3f)), OutElastic = Out(Elastic(0.3f)), InOutElastic = InOut(Elastic(0.45f)),
        InBounce = In(Bounce), OutBounce = Out(Bounce), InOutBounce = InOut(Bounce);

    /// <summary>The share of the way after this share of the time. It may leave 0 to 1 in between.</summary>
    public float At(float time) => time < 1 ? curve(time) : MathF.Round(curve(1), 5); // so that a motion ends exactly where it was sent

    public static implicit operator Ease(Func<float, float> curve) => new(curve);

    public static implicit operator Ease(Curve curve) => new(curve.At);

    // Each family is written once, as it starts from rest; arriving at rest is the same curve turned about its middle.
    private static Ease In(Func<float, float> f) => new(f);

    private static Ease Out(Func<float, float> f) => new(t => 1 - f(1 - t));

    private static Ease InOut(Func<float, float> f) => new(t => t < 0.5f ? f(2 * t) / 2 : 1 - (f(2 - (2 * t)) / 2));

    private static float Sine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);

    private static float Quad(float t) => t * t;

    private static float Cubic(float t) => t * t * t;

    private static float Quart(float t) => t * t * t * t;

    private static float Quint(float t) => t * t * t * t * t;

    private static float Expo(float t) => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1));

    private static float Circ(float t) => 1 - MathF.Sqrt(Math.Max(0, 1 - (t * t)));

    private static Func<float, float> Back(float overshoot) => t => t * t * (((overshoot + 1) * t) - overshoot);

    private static Func<float, float> Elastic(float period) => t =>
        t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - (period / 4)) * MathF.Tau / period);

    private static float Bounce(float t)
    {
        // A falling ball seen backwards: each leap is a parabola about its own middle, lower than the one before.
        const float steepness = 7.5625f, unit = 1 / 2.75f;
        float left = 1 - t;
        return left switch
        {
            < unit => 1 - Leap(0, 0),
            < 2 * unit => 1 - Leap(1.5f, 0.75f),
            < 2.5f * unit => 1 - Leap(2.25f, 0.9375f),
            _ => 1 - Leap(2.625f, 0.984375f),
        };

        float Leap(float middle, float top) => (steepness * (left - (middle * unit)) * (left - (middle * unit))) + top;
    }
}
