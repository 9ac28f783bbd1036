using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The flights of coins and charges. The pieces burst out together, hang for a moment, and are drawn home one by one.</summary>
public sealed class EarningAnimations
{
    /// <summary>The first piece arrives then, and the last before half a second more has passed.</summary>
    private const float FirstHit = 0.8f, LastHit = 1.27f;

    /// <summary>A handful, tossed up from a point.</summary>
    public Template<ShakeOnParticleHit> DefaultCoinsAnimation { get; } = new(static () =>
        Flight(Things.Coin, new() { Bursts = [new(0, 20)], Spread = 65, Speed = (260, 720), Size = (38, 50) }));

    /// <summary>A heap that rises from the whole width of a button.</summary>
    public Template<ShakeOnParticleHit> LargeRectCoinsAnimation { get; } = new(static () =>
        Flight(Things.Coin, new() { Bursts = [new(0, 36)], Area = new(280, 70, 0), Spread = 50, Speed = (120, 620), Size = (40, 56) }));

    /// <summary>A few, in a tight ring.</summary>
    public Template<ShakeOnParticleHit> SmallCircleCoinsAnimation { get; } = new(static () =>
        Flight(Things.Coin, new() { Bursts = [new(0, 14)], Speed = (240, 360), Size = (32, 42) }));

    /// <summary>They leave a panel by its right side, and cross no words.</summary>
    public Template<ShakeOnParticleHit> CoinsSidewaysAnimation { get; } = new(static () =>
        Flight(Things.Coin, new() { Bursts = [new(0, 16)], Direction = Vector3.UnitX, Spread = 32, Speed = (260, 900), Size = (36, 48) }));

    /// <summary>Many, in a wide ring.</summary>
    public Template<ShakeOnParticleHit> LargeCircleCoinsAnimation { get; } = new(static () =>
        Flight(Things.Coin, new() { Bursts = [new(0, 40)], Speed = (680, 1000), Size = (42, 56) }));

    public Template<ShakeOnParticleHit> DefaultChargesAnimation { get; } = new(static () =>
        Flight(Things.Bolt, new() { Bursts = [new(0, 12)], Speed = (280, 560), Size = (44, 58) }, new ParticleEmitter
        {
            PlaysWhenEnabled = false, Draw = Piece(Things.Bolt), Direction = -Vector3.UnitY, Spread = 75, Speed = (200, 340),
            Gravity = new(0, -1100, 0), Lifetime = 0.55f, Size = 38, Spin = (-420, 420),
        }));

    /// <summary>Experience, on its way to the bar of the level.</summary>
    public Template<ShakeOnParticleHit> XpAnimation { get; } = new(static () =>
        Flight(Things.Star, new() { Bursts = [new(0, 12)], Speed = (240, 420), Size = (28, 38) }));

    /// <summary>The same, by the left side.</summary>
    public Template<ShakeOnParticleHit> XpSidewaysAnimation { get; } = new(static () =>
        Flight(Things.Star, new() { Bursts = [new(0, 9)], Direction = -Vector3.UnitX, Spread = 40, Speed = (180, 420), Size = (24, 34) }));

    /// <summary>The screen on which one flight takes place.</summary>
    internal static ScreenObject Sky(string name, Component flight, params SceneObject[] children) => new(name)
    {
        Components = [new ScreenCanvas { Depth = EarningDepths.Flights }, new GroupAlpha { BlocksPointer = false }, flight],
        Children = children,
    };

    private static Action<SKCanvas, SKSize> Piece(Thing thing) =>
        (canvas, size) => thing.Paint(canvas, size.Width / 2, size.Height * 0.46f, size.Width * 0.84f);

    /// <param name="thing">What flies.</param>
    /// <param name="pieces">How they set out; the rest is the same for all flights.</param>
    /// <param name="rebound">For a currency with a limit.</param>
    private static ScreenObject Flight(Thing thing, ParticleEmitter pieces, ParticleEmitter? rebound = null)
    {
        var source = new ScreenObject("Source") { Place = (At.Center, 0, 0, 1, 1), Components = [pieces] };
        var target = new ScreenObject("Target") { Place = (At.Center, 0, 0, 1, 1), Components = rebound is null ? [] : [rebound] };
        (pieces.PlaysWhenEnabled, pieces.Duration, pieces.Lifetime) = (false, FirstHit, (FirstHit, LastHit));
        (pieces.Draw, pieces.ColorOverLife, pieces.Angle, pieces.Spin) = (Piece(thing), null, (-20, 20), (-50, 50));
        (pieces.Target, pieces.Drag) = (target.Transform, 4.5f);
        pieces.Pull = Curve.Straight((0, 0), (0.3f, 0), (0.7f, 0.7f), (1, 1.1f));
        pieces.SizeOverLife = Curve.Smooth((0, 0.2f), (0.12f, 1), (0.7f, 1), (1, 0.75f));
        var ends = new UIParticlesSourceAndTarget { SourceParticleSystem = pieces, Source = source.Rect, Target = target.Rect };
        var flight = new ShakeOnParticleHit { SourceAndTarget = ends, Rebound = rebound, WorkOnParticleSystemCallbacks = rebound is null };
        var sky = Sky("Flight", flight, source, target);
        sky.AddComponent(ends);
        return sky;
    }
}
