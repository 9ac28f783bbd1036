using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>One particle. Positions and velocities are in the space its emitter simulates in.</summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;

    /// <summary>At birth; curves of the emitter multiply it.</summary>
    public float Size;

    /// <summary>In degrees.</summary>
    public float Angle;

    /// <summary>Degrees in a second.</summary>
    public float Spin;

    /// <summary>At birth; gradients of the emitter multiply it.</summary>
    public SKColor Color;

    /// <summary>Seconds since its birth.</summary>
    public float Age;

    /// <summary>Seconds from birth to death.</summary>
    public float Lifetime;

    /// <summary>Always the same for a particle, and different for each.</summary>
    public uint Seed;

    /// <summary>Free for whoever steers the particles.</summary>
    public Vector4 Custom;

    /// <summary>The share of its life that has passed.</summary>
    public readonly float Share => Lifetime > 0 ? Math.Min(1, Age / Lifetime) : 1;

    internal readonly float Mixture => (Seed & 0xFFFF) / 65535f;
}

/// <summary>Particles born at one moment of an emitter's cycle.</summary>
public readonly record struct ParticleBurst(float Time, int Count);

/// <summary>Whether particles move with their emitter, stay behind in the world, or move with something else.</summary>
public enum ParticleSpace { Local, World, Custom }
