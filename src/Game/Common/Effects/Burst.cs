/*
 * Describes a short effect as a record and turns it into scene objects. Build puts a ring, if it
 * has a width, and the emitters from Particles under one scaled root. Ring, sparks and petals are
 * painted in white by the static methods here and get their colours from the picture or emitter
 * that uses them. Kinds with a count of 0 are left out.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Something happens on the board: a ring of light widens, sparks or petals fly, dust rises.</summary>
public sealed record Burst(string Name)
{
    private const float Seconds = 0.7f, Below = -0.35f;

    public SKColor Color { get; init; } = SKColors.White;

    /// <summary>Of half the petals.</summary>
    public SKColor SecondColor { get; init; } = Theme.Bloom.Tint(0.2f);

    /// <summary>Of a third of them, in place of the other two.</summary>
    public SKColor? ThirdColor { get; init; }

    /// <summary>
    /// Its length decides how many petal emitters Particles makes, one for each colour, and how the
    /// petals are divided.
    /// </summary>
    private SKColor[] PetalColors => ThirdColor is { } third ? [Color, SecondColor, third] : [Color, SecondColor];

    /// <summary>Across, when it has spread; 0 for none.</summary>
    public float Ring { get; init; } = 3.2f;

    public int Sparks { get; init; }

    /// <summary>
    /// Shared out by whole division, the rest being dropped: 20 petals in three colours make 6 of
    /// each, 18 in all.
    /// </summary>
    public int Petals { get; init; }

    public int Dust { get; init; }

    public float Scale { get; init; } = 1;

    /// <summary>
    /// Hands over Build itself rather than a finished object; each call of Build makes new objects.
    /// </summary>
    public Template ToTemplate() => new Template<Transform>(Build);

    public SceneObject Build() => new(Name)
    {
        Transform = { LocalScale = new(Scale) },
        Children = Ring > 0 ? [BuildRing(), .. Particles()] : [.. Particles()],
    };

    public static void PaintPetal(SKCanvas canvas, SKSize size)
    {
        // The margin of 0.06 on the left and the length of 0.88 leave another 0.06 on the right.
        canvas.Translate(size.Width * 0.06f, size.Height / 2);
        using var petal = Shape.Leaf(size.Width * 0.88f, size.Height * 0.32f);
        canvas.Fill(petal, SKColors.White);
    }

    private SceneObject BuildRing()
    {
        var ring = new SpacePicture { Size = new(Ring), Color = Color, Alpha = 0.9f, Draw = PaintRing, Order = -1 };
        // Turned by 90 degrees about x, the picture lies flat. It starts at 0.3 of its size, so a
        // ring of 3.2 begins 0.96 across.
        var place = new SceneObject("Ring") { Transform = { LocalPosition = new(0, Below, 0), LocalEulerAngles = new(90, 0, 0), LocalScale = new(0.3f) } };
        place.AddComponent(ring);
        place.AddComponent(new Animator
        {
            States =
            [
                new("Spread")
                {
                    // Join lets the fading run beside the widening, not after it, so the ring has
                    // vanished when it reaches full size. The animator is added separately because
                    // this lambda needs place, which must be assigned first.
                    Play = line => line.Append(place.Transform.ScaleTo(1, Seconds).Ease(Ease.OutCubic)).Join(ring.FadeTo(0, Seconds).Ease(Ease.InQuad)),
                },
            ],
        });
        return place;
    }

    private IEnumerable<SceneObject> Particles()
    {
        if (Sparks > 0) yield return Flying("Sparks", Sparks, new ParticleEmitter
        {
            Lifetime = (0.4f, 0.8f), Speed = (4, 8), Drag = 3.5f, Gravity = new(0, -6, 0), Size = (0.12f, 0.3f), Angle = (0, 360),
            Color = Color, Draw = PaintSpark, Order = -1,
        });
        // Wide from the beginning: born in one point, they would be a blob. Then the wind from the sea has them.
        foreach (var color in Petals > 0 ? PetalColors : []) yield return Flying("Petals", Petals / PetalColors.Length, new ParticleEmitter
        {
            Lifetime = (1, 2.2f), Speed = (3, 15), Drag = 3, Gravity = new(1.6f, -4, -1), Area = new(1.6f, 0.6f, 1.6f), Size = (0.2f, 0.42f),
            SizeOverLife = Curve.Smooth((0, 0.1f), (0.12f, 1), (1, 0.9f)), Angle = (0, 360), Spin = (-260, 260),
            Color = color, Draw = PaintPetal, Order = 1,
        });
        if (Dust > 0) yield return Flying("Dust", Dust, new ParticleEmitter
        {
            Lifetime = (0.5f, 1), Speed = (1.5f, 4), Drag = 3, Size = (0.5f, 1.1f), SizeOverLife = Curve.Smooth((0, 0.5f), (1, 1.6f)),
            Color = Theme.Plaster.Alpha(0.4f), Order = -1,
        });
    }

    /// <summary>They fly to all sides, close above the board.</summary>
    private static SceneObject Flying(string name, int count, ParticleEmitter emitter)
    {
        (emitter.Duration, emitter.Bursts, emitter.Direction, emitter.Spread) = (0.1f, [new(0, count)], Vector3.UnitY, 88);
        // The emitter passed in is changed, not copied: duration, burst, direction and spread set
        // above replace what the caller gave.
        return new SceneObject(name) { Components = [emitter] };
    }

    private static void PaintRing(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2;
        // White throughout, with only alpha changing, so the blend has no grey in it. At 100
        // across, the light peaks 43 from the middle and is gone at 50, which hides the circle's
        // edge.
        SKColor[] colors = [SKColors.White.Alpha(0), SKColors.White.Alpha(0.1f), SKColors.White, SKColors.White.Alpha(0)];
        using var shader = SKShader.CreateRadialGradient(new(middle, middle), middle, colors, [0, 0.55f, 0.86f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawCircle(middle, middle, middle, paint);
    }

    /// <summary>Four points, like the sun on water.</summary>
    public static void PaintSpark(SKCanvas canvas, SKSize size)
    {
        // The control points lie near the middle and draw the sides inwards. At 100 across, the
        // waist is 9 and the first control point 59, 41, so that side passes through 67, 33 where
        // a straight one would pass 75, 25. A larger waist makes a fatter star.
        float middle = size.Width / 2, waist = size.Width * 0.09f;
        using var star = Shape.Build(path =>
        {
            path.MoveTo(middle, 0);
            path.QuadTo(middle + waist, middle - waist, size.Width, middle);
            path.QuadTo(middle + waist, middle + waist, middle, size.Height);
            path.QuadTo(middle - waist, middle + waist, 0, middle);
            path.QuadTo(middle - waist, middle - waist, middle, 0);
        });
        canvas.Fill(star, SKColors.White);
    }
}
