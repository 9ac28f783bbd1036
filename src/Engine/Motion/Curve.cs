namespace Engine;

/// <summary>A point of a <see cref="Curve"/>, with the steepness at which the curve comes in and goes out.</summary>
public readonly record struct CurveKey(float Time, float Value, float SlopeIn, float SlopeOut);

/// <summary>A value drawn over time through a few points. Before its first and after its last point it stays level.</summary>
public sealed class Curve
{
    public static readonly Curve Line = Straight((0, 0), (1, 1));

    private readonly CurveKey[] keys;

    public Curve(params CurveKey[] keys)
    {
        if (keys.Length == 0) throw new ArgumentException("A curve needs a point.", nameof(keys));
        this.keys = keys;
        Array.Sort(this.keys, static (a, b) => a.Time.CompareTo(b.Time));
    }

    /// <summary>When the last point comes.</summary>
    public float Length => keys[^1].Time;

    /// <summary>From point to point without a bend.</summary>
    public static Curve Straight(params ReadOnlySpan<(float Time, float Value)> points)
    {
        var keys = new CurveKey[points.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            keys[i] = new CurveKey(points[i].Time, points[i].Value,
                i == 0 ? 0 : Slope(points[i - 1], points[i]),
                i == keys.Length - 1 ? 0 : Slope(points[i], points[i + 1]));
        }
        return new Curve(keys);
    }

    /// <summary>Rounded at each point; it starts and arrives level.</summary>
    public static Curve Smooth(params ReadOnlySpan<(float Time, float Value)> points)
    {
        var keys = new CurveKey[points.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            float slope = i == 0 || i == keys.Length - 1 ? 0 : Slope(points[i - 1], points[i + 1]);
            keys[i] = new CurveKey(points[i].Time, points[i].Value, slope, slope);
        }
        return new Curve(keys);
    }

    public float At(float time)
    {
        if (time <= keys[0].Time) return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time) return Between(keys[i - 1], keys[i], time);
        }
        return keys[^1].Value;
    }

    private static float Slope((float Time, float Value) a, (float Time, float Value) b) =>
        b.Time > a.Time ? (b.Value - a.Value) / (b.Time - a.Time) : 0;

    /// <summary>The cubic that meets both points with their slopes.</summary>
    private static float Between(in CurveKey a, in CurveKey b, float time)
    {
        float span = b.Time - a.Time;
        float t = (time - a.Time) / span, t2 = t * t, t3 = t2 * t;
        return (a.Value * ((2 * t3) - (3 * t2) + 1)) + (b.Value * ((3 * t2) - (2 * t3)))
            + (span * ((a.SlopeOut * (t3 - (2 * t2) + t)) + (b.SlopeIn * (t3 - t2))));
    }
}
