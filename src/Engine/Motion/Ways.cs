using System.Numerics;

namespace Engine;

/// <summary>Swings about the start and comes to rest there; the goal is the first and widest swing.</summary>
/// <param name="swings">Half swings in all, each weaker than the one before.</param>
/// <param name="elasticity">How far it swings through to the other side: 0 not at all, 1 as far as on this one.</param>
internal sealed class Punch(int swings, float elasticity) : Blend<Vector3>
{
    public override Vector3 Between(Vector3 from, Vector3 to, float share)
    {
        if (share is <= 0 or >= 1) return from;
        float at = share * swings;
        int swing = (int)at;
        float side = swing % 2 == 0 ? 1 : -elasticity;
        return from + (to * (side * (1 - ((float)swing / swings)) * MathF.Sin((at - swing) * MathF.PI)));
    }

    public override Vector3 Sum(Vector3 value, Vector3 by) => value + by;

    public override float Distance(Vector3 from, Vector3 to) => to.Length();
}

/// <summary>Trembles about the start; the goal is how far along each axis.</summary>
/// <param name="jolts">Changes of direction in all.</param>
/// <param name="fades">Comes to rest at the end; otherwise only the ends themselves are at rest, so that loops have no seam.</param>
internal sealed class Shake(int jolts, bool fades) : Blend<Vector3>
{
    private readonly uint seed = (uint)SharedRandom.Range(0, int.MaxValue);

    public override Vector3 Between(Vector3 from, Vector3 to, float share)
    {
        if (share is <= 0 or >= 1) return from;
        float at = share * jolts;
        int last = (int)at;
        float t = at - last;
        var jolt = Vector3.Lerp(Jolt(last), Jolt(last + 1), t * t * (3 - (2 * t)));
        return from + (to * jolt * (fades ? 1 - share : 1));
    }

    public override Vector3 Sum(Vector3 value, Vector3 by) => value + by;

    public override float Distance(Vector3 from, Vector3 to) => to.Length();

    // Each jolt in a random direction is answered by one in the opposite direction.
    private Vector3 Jolt(int index) => index <= 0 || index >= jolts ? Vector3.Zero
        : new Vector3(Side(index, 0), Side(index, 1), Side(index, 2)) * (index % 2 == 0 ? 1 : -1);

    private float Side(int index, uint axis)
    {
        uint x = (((uint)index / 2 * 3) + axis) * 0x9E3779B9u ^ seed;
        x = (x ^ (x >> 16)) * 0x85EBCA6Bu;
        x = (x ^ (x >> 13)) * 0xC2B2AE35u;
        float strength = 0.5f + ((x >> 9) / (float)(1u << 24));
        return (x & 1) == 0 ? strength : -strength;
    }
}

/// <summary>From the start through given points, at even speed; the goal is not needed.</summary>
internal sealed class Along(Vector3[] points, bool rounded) : Blend<Vector3>
{
    private Route? route;

    public override Vector3 Between(Vector3 from, Vector3 to, float share) => RouteFrom(from).At(share);

    public override Vector3 Sum(Vector3 value, Vector3 by) => value + by;

    public override float Distance(Vector3 from, Vector3 to) => RouteFrom(from).Length;

    private Route RouteFrom(Vector3 start) => route ??= new Route([start, .. points], rounded);
}
