/*
 * Works out, for each type a tween can move, the value part of the way, the sum of two values and
 * the length of the way. Blend<T>.Usual hands out the blend for T, taken from Blends.BuiltIn when
 * Blend<T> is first used, unless another has been set. A type without a built-in blend fails only
 * when Usual is read. Share is not held to 0 to 1, so blends of whole numbers and colours keep
 * their results in range themselves.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>How a value of type <typeparamref name="T"/> gets from one place to another.</summary>
public abstract class Blend<T>
{
    /// <summary>
    /// Each T has a static field of its own. BuiltIn returns null for a type it does not list, and
    /// the cast passes that on.
    /// </summary>
    private static Blend<T>? usual = Blends.BuiltIn(typeof(T)) as Blend<T>;

    /// <summary>The straight way. Set it once to make tweens of a type of your own possible.</summary>
    public static Blend<T> Usual
    {
        get => usual ?? throw new NotSupportedException(
            $"Nothing says how to blend two values of type {typeof(T).Name}; set Blend<{typeof(T).Name}>.Usual.");
        set => usual = value;
    }

    /// <summary>The value after a share of the way: 0 is the start, 1 exactly the end; some eases reach beyond both.</summary>
    public abstract T Between(T from, T to, float share);

    /// <summary>
    /// The order counts for turns, where value comes first and by is applied after it.
    /// </summary>
    public abstract T Sum(T value, T by);

    /// <summary>How long the way is, for tweens that go at a given speed.</summary>
    public abstract float Distance(T from, T to);
}

internal static class Blends
{
    /// <summary>
    /// Matches the exact type only, so an enum or a nullable gets null. The result is an object
    /// because T is known here only at run time.
    /// </summary>
    public static object? BuiltIn(Type type) =>
        type == typeof(float) ? new FloatBlend()
        : type == typeof(double) ? new DoubleBlend()
        : type == typeof(int) ? new IntBlend()
        : type == typeof(long) ? new LongBlend()
        : type == typeof(Vector2) ? new Vector2Blend()
        : type == typeof(Vector3) ? new Vector3Blend()
        : type == typeof(Quaternion) ? new TurnBlend()
        : type == typeof(SKColor) ? new ColorBlend()
        : null;

    private sealed class FloatBlend : Blend<float>
    {
        /// <summary>
        /// The end is returned as it is, since rounding could miss it: from 1e8 to 1 the difference
        /// rounds to -1e8, and the sum would give 0.
        /// </summary>
        public override float Between(float from, float to, float share) => share == 1 ? to : from + ((to - from) * share);
        public override float Sum(float value, float by) => value + by;
        public override float Distance(float from, float to) => Math.Abs(to - from);
    }

    private sealed class DoubleBlend : Blend<double>
    {
        public override double Between(double from, double to, float share) => share == 1 ? to : from + ((to - from) * share);
        public override double Sum(double value, double by) => value + by;
        public override float Distance(double from, double to) => (float)Math.Abs(to - from);
    }

    private sealed class IntBlend : Blend<int>
    {
        /// <summary>
        /// Widened to double first, as to - from may not fit an int. Halves round to the even
        /// number: 0 to 5 at 0.5 gives 2. Saturating holds an ease that overshoots at the limits of
        /// int.
        /// </summary>
        public override int Between(int from, int to, float share) =>
            share == 1 ? to : int.CreateSaturating(Math.Round(from + (((double)to - from) * share)));

        public override int Sum(int value, int by) => value + by;
        public override float Distance(int from, int to) => (float)Math.Abs((double)to - from);
    }

    /// <summary>
    /// The offset is added in Int128, so that overshooting near the limits of long stops there
    /// instead of wrapping round.
    /// </summary>
    private sealed class LongBlend : Blend<long>
    {
        // Balances outgrow what a double counts exactly; only the part of the way is rounded, never the ends.
        public override long Between(long from, long to, float share) =>
            share == 1 ? to : long.CreateSaturating(from + (Int128)Math.Round(((double)to - from) * share));

        public override long Sum(long value, long by) => value + by;
        public override float Distance(long from, long to) => (float)Math.Abs((double)to - from);
    }

    private sealed class Vector2Blend : Blend<Vector2>
    {
        public override Vector2 Between(Vector2 from, Vector2 to, float share) => share == 1 ? to : from + ((to - from) * share);
        public override Vector2 Sum(Vector2 value, Vector2 by) => value + by;
        public override float Distance(Vector2 from, Vector2 to) => Vector2.Distance(from, to);
    }

    private sealed class Vector3Blend : Blend<Vector3>
    {
        public override Vector3 Between(Vector3 from, Vector3 to, float share) => share == 1 ? to : from + ((to - from) * share);
        public override Vector3 Sum(Vector3 value, Vector3 by) => value + by;
        public override float Distance(Vector3 from, Vector3 to) => Vector3.Distance(from, to);
    }

    /// <summary>The shortest way round; its length is in degrees.</summary>
    private sealed class TurnBlend : Blend<Quaternion>
    {
        /// <summary>
        /// Slerp takes the shorter arc; normalizing keeps rounding from letting the length drift
        /// from 1.
        /// </summary>
        public override Quaternion Between(Quaternion from, Quaternion to, float share) =>
            share == 1 ? to : Quaternion.Normalize(Quaternion.Slerp(from, to, share));

        public override Quaternion Sum(Quaternion value, Quaternion by) => by * value;

        /// <summary>
        /// A quaternion and its negative are the same turn, hence Abs, which keeps the result
        /// within 180. Clamp stops a dot rounded above 1 from making Acos return NaN. A quarter
        /// turn has a dot of about 0.707: 2 * 45 = 90.
        /// </summary>
        public override float Distance(Quaternion from, Quaternion to) =>
            2 * MathF.Acos(Math.Clamp(Math.Abs(Quaternion.Dot(from, to)), 0, 1)) * (180 / MathF.PI);
    }

    private sealed class ColorBlend : Blend<SKColor>
    {
        public override SKColor Between(SKColor from, SKColor to, float share) => share == 1 ? to : new(
            Channel(from.Red, to.Red, share), Channel(from.Green, to.Green, share),
            Channel(from.Blue, to.Blue, share), Channel(from.Alpha, to.Alpha, share));

        /// <summary>
        /// With a share of 1 Channel only clamps: 200 + 100 becomes 255. Alpha is added like the
        /// rest.
        /// </summary>
        public override SKColor Sum(SKColor value, SKColor by) => new(
            Channel(value.Red, value.Red + by.Red, 1), Channel(value.Green, value.Green + by.Green, 1),
            Channel(value.Blue, value.Blue + by.Blue, 1), Channel(value.Alpha, value.Alpha + by.Alpha, 1));

        /// <summary>
        /// One channel going from 0 to 255 counts as 1, so opaque black to opaque white is about
        /// 1.73.
        /// </summary>
        public override float Distance(SKColor from, SKColor to) => new Vector4(
            to.Red - from.Red, to.Green - from.Green, to.Blue - from.Blue, to.Alpha - from.Alpha).Length() / byte.MaxValue;

        /// <summary>
        /// Takes ints, because sums reach 510. The clamp must come before the cast, which would not
        /// hold the value at 0 or 255.
        /// </summary>
        private static byte Channel(int from, int to, float share) =>
            (byte)Math.Clamp(MathF.Round(from + ((to - from) * share)), byte.MinValue, byte.MaxValue);
    }
}
