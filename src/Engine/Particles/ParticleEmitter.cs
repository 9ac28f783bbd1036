using System.Numerics;

namespace Engine;

/// <summary>
/// Lets particles fly: sparks, dust, coins on their way into a counter. It works on a screen and in space, and moves its
/// particles after everything else has moved in the frame.
/// </summary>
public sealed partial class ParticleEmitter : Component
{
    private Particle[] particles = [];
    private int count;
    private float time, owed;
    private bool emits;
    private ScreenParticles? onScreen;

    public event Action<Particle>? Born;

    /// <summary>Reached the <see cref="Target"/>, and so dies.</summary>
    public event Action<Particle>? Hit;

    /// <summary>Its life is over, also by a hit.</summary>
    public event Action<Particle>? Died;

    /// <summary>Seconds in which all bursts come; with <see cref="Loops"/> again and again.</summary>
    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>Starts as if it had been running for a whole cycle.</summary>
    public bool StartsWarm { get; set; }

    public bool PlaysWhenEnabled { get; set; } = true;

    /// <summary>Switched off, no particle is born by itself; those that live go on.</summary>
    public bool EmissionEnabled { get; set; } = true;

    /// <summary>Particles in a second.</summary>
    public float Rate { get; set; }

    public IReadOnlyList<ParticleBurst> Bursts { get; set; } = [];

    /// <summary>No more live at the same time.</summary>
    public int Capacity { get; set; } = 500;

    /// <summary>Particles are born anywhere in a box of this size about the emitter.</summary>
    public Vector3 Area { get; set; }

    public Vector3 Direction { get; set; } = Vector3.UnitY;

    /// <summary>How far they stray from the direction, in degrees; 180 is every way.</summary>
    public float Spread { get; set; } = 180;

    public FloatRange Lifetime { get; set; } = 1;

    /// <summary>At birth, in units a second.</summary>
    public FloatRange Speed { get; set; } = 1;

    public FloatRange Size { get; set; } = 1;

    /// <summary>At birth, in degrees.</summary>
    public FloatRange Angle { get; set; }

    /// <summary>Degrees in a second.</summary>
    public FloatRange Spin { get; set; }

    public Vector3 Gravity { get; set; }

    /// <summary>The share of its speed that a particle loses in a second.</summary>
    public float Drag { get; set; }

    public ParticleSpace Space { get; set; }

    /// <summary>What particles move with when <see cref="Space"/> says so.</summary>
    public Transform? CustomSpace { get; set; }

    /// <summary>Particles are steered there; one that comes within <see cref="HitDistance"/> hits it and dies.</summary>
    public Transform? Target { get; set; }

    /// <summary>How strongly the target draws them over a life; particles arrive at the latest at its end.</summary>
    public Curve Pull { get; set; } = Curve.Smooth((0, 0), (1, 1));

    public float HitDistance { get; set; }

    public bool IsPlaying => emits;

    /// <summary>All that live, to be read and changed in place.</summary>
    public Span<Particle> Particles => particles.AsSpan(0, count);

    /// <summary>More can be seen, or is still to come.</summary>
    public bool IsAlive(bool includeChildren = true)
    {
        if (emits || count > 0) return true;
        if (!includeChildren) return false;
        foreach (var emitter in SceneObject.GetComponentsInChildren<ParticleEmitter>())
        {
            if (emitter.emits || emitter.count > 0) return true;
        }
        return false;
    }

    /// <summary>Starts its cycle, if it is not running.</summary>
    public void Play()
    {
        if (emits) return;
        emits = true;
        time = owed = 0;
        if (!StartsWarm || count > 0) return;
        const float step = 1 / 30f;
        for (float warm = Math.Max(Duration, Lifetime.Max); warm > 0; warm -= step) Step(step);
    }

    /// <summary>Lets no more particles be born; those that live go on.</summary>
    public void Stop() => emits = false;

    public void Clear()
    {
        count = 0;
        Redraw();
    }

    /// <summary>Lets particles be born at once.</summary>
    public void Emit(int number)
    {
        for (int i = 0; i < number && count < Capacity; i++) Emit();
    }

    protected internal override void OnCreated()
    {
        if (Transform is RectTransform) SceneObject.AddComponent(onScreen = new ScreenParticles(this));
        else SceneObject.AddComponent(new SpaceParticles(this) { Order = Order });
    }

    protected internal override void OnEnabled()
    {
        if (PlaysWhenEnabled) Play();
    }

    protected internal override void OnDisabled()
    {
        emits = false;
        count = 0;
        Redraw();
    }

    protected internal override void OnLateUpdated()
    {
        if (!emits && count == 0) return;
        Step(World.Time.Delta);
        Redraw();
    }

    /// <summary>From the space in which the particles move to the world.</summary>
    internal Matrix4x4 SpaceToWorld => Space switch
    {
        ParticleSpace.Local => Transform.ToWorld,
        ParticleSpace.Custom when CustomSpace.Exists() => CustomSpace.ToWorld,
        _ => Matrix4x4.Identity,
    };

    private void Redraw()
    {
        if (onScreen is not null) onScreen.Redraw();
        else if (HasOwner) SceneObject.World?.InvalidateSpace();
    }

    private void Step(float seconds)
    {
        Move(seconds);
        if (emits) Advance(seconds);
    }

    private void Advance(float seconds)
    {
        while (emits)
        {
            float end = Math.Min(time + seconds, Duration);
            if (EmissionEnabled)
            {
                foreach (var burst in Bursts)
                {
                    if (burst.Time >= time && (burst.Time < end || (burst.Time == end && end == Duration))) Emit(burst.Count);
                }
                owed += Rate * (end - time);
                int due = (int)(owed + 0.001f); // sums of frame times fall a trace short
                Emit(due);
                owed -= due;
            }
            seconds -= end - time;
            time = end;
            if (time < Duration) return;
            time = 0;
            emits = Loops && Duration > 0;
            if (seconds <= 0) return;
        }
    }

    private void Move(float seconds)
    {
        var target = Target.Exists() ? ToSpace(Target.Position) : (Vector3?)null;
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            particle.Velocity = (particle.Velocity + (Gravity * seconds)) * Math.Max(0, 1 - (Drag * seconds));
            particle.Position += particle.Velocity * seconds;
            particle.Angle += particle.Spin * seconds;
            bool hasHit = target is { } place && Steer(ref particle, place, seconds);
            if (particle.Age < particle.Lifetime && !hasHit)
            {
                if (kept != i) particles[kept] = particle;
                kept++;
                continue;
            }
            var dead = particle;
            if (hasHit) Tell(Hit, dead);
            Tell(Died, dead);
        }
        count = Math.Min(kept, count);
    }

    /// <summary>Takes off the share of the way that lets the particle arrive with the end of its life.</summary>
    private bool Steer(ref Particle particle, Vector3 target, float seconds)
    {
        float left = particle.Lifetime - particle.Age;
        float share = left <= 0 ? 1 : Math.Min(1, seconds / left * Pull.At(particle.Share));
        particle.Position = Vector3.Lerp(particle.Position, target, share);
        return left <= 0 || Vector3.Distance(particle.Position, target) <= HitDistance;
    }

    private void Emit()
    {
        if (count == particles.Length) Array.Resize(ref particles, Math.Clamp(count * 2, 16, Math.Max(16, Capacity)));
        var place = (new Vector3(SharedRandom.Value, SharedRandom.Value, SharedRandom.Value) - new Vector3(0.5f)) * Area;
        var way = Stray();
        if (Space != ParticleSpace.Local)
        {
            place = ToSpace(Transform.TransformPoint(place));
            way = Vector3.Transform(way, Transform.Rotation);
        }
        uint seed = (uint)SharedRandom.Range(int.MinValue, int.MaxValue);
        particles[count++] = new Particle
        {
            Position = place, Velocity = way * Speed.Pick(), Size = Size.Pick(), Angle = Angle.Pick(), Spin = Spin.Pick(),
            Lifetime = Lifetime.Pick(), Seed = seed,
            Color = Color.At(Duration > 0 ? time / Duration : 0, (seed & 0xFFFF) / 65535f),
        };
        if (Born is not null) Tell(Born, particles[count - 1]);
    }

    /// <summary>A direction within the cone; on a screen within its plane.</summary>
    private Vector3 Stray()
    {
        float turn = SharedRandom.Range(-1f, 1f) * Spread * (MathF.PI / 180);
        var (sin, cos) = MathF.SinCos(turn);
        var straight = Direction == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(Direction);
        var aside = Transform is RectTransform ? -Vector3.UnitZ : Vector3.Transform(
            Vector3.Cross(straight, MathF.Abs(straight.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX),
            Quaternion.CreateFromAxisAngle(straight, SharedRandom.Value * MathF.Tau));
        return (straight * cos) + (Vector3.Cross(Vector3.Normalize(aside), straight) * sin);
    }

    private Vector3 ToSpace(Vector3 place) =>
        Space != ParticleSpace.World && Matrix4x4.Invert(SpaceToWorld, out var back) ? Vector3.Transform(place, back) : place;

    private static void Tell(Action<Particle>? listener, in Particle particle)
    {
        try
        {
            listener?.Invoke(particle);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }
}
