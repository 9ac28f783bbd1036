using SkiaSharp;

namespace Engine;

public sealed partial class ParticleEmitter
{
    private const float DrawnSide = 100;
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    private Picture? picture;
    private Action<SKCanvas, SKSize>? draw;
    private SKImage? sprite;

    /// <summary>What every particle shows; without one it is drawn by <see cref="Draw"/>, or a soft dot.</summary>
    public Picture? Picture
    {
        get => picture;
        set
        {
            picture = value;
            ForgetSprite();
        }
    }

    /// <summary>Draws a particle, 100 by 100 large, in white or in full colour; <see cref="Color"/> multiplies it.</summary>
    public Action<SKCanvas, SKSize>? Draw
    {
        get => draw;
        set
        {
            draw = value;
            ForgetSprite();
        }
    }

    /// <summary>Adds its light to what lies below, as sparks do.</summary>
    public bool Glows { get; set; }

    /// <summary>In space: higher ones lie above, whatever their distance.</summary>
    public int Order { get; init; }

    /// <summary>At birth; a gradient runs over the emitter's cycle.</summary>
    public ParticleColor Color { get; set; } = SKColors.White;

    /// <summary>Multiplies the colour over each particle's life.</summary>
    public ParticleColor? ColorOverLife { get; set; } = new Gradient((0, SKColors.White)) { Alphas = [(0.6f, 1), (1, 0)] };

    /// <summary>Multiplies the colour by how fast a particle is, within <see cref="SpeedOfColor"/>.</summary>
    public ParticleColor? ColorBySpeed { get; set; }

    public FloatRange SpeedOfColor { get; set; } = (0, 1);

    /// <summary>Multiplies the size over each particle's life.</summary>
    public Curve? SizeOverLife { get; set; }

    protected internal override void OnDestroyed() => ForgetSprite();

    /// <summary>Nothing about them is sharp.</summary>
    internal bool AreSoft => picture is null && draw is null && !Glows;

    /// <summary>A picture for particles that are about this many pixels large: it is scaled well once, and then copied fast.</summary>
    internal SKImage SpriteFor(float pixels)
    {
        int side = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Clamp(pixels, 16, 512));
        if (sprite is not null && sprite.Width != side) ForgetSprite();
        return sprite ??= PaintSprite(side);
    }

    internal SKColor ColorOf(in Particle particle)
    {
        var color = particle.Color;
        if (ColorOverLife is { } life) color = Multiply(color, life.At(particle.Share, particle.Mixture));
        if (ColorBySpeed is { } speed)
        {
            float share = (particle.Velocity.Length() - SpeedOfColor.Min) / Math.Max(1e-6f, SpeedOfColor.Max - SpeedOfColor.Min);
            color = Multiply(color, speed.At(Math.Clamp(share, 0, 1), particle.Mixture));
        }
        return color;
    }

    internal float SizeOf(in Particle particle) => SizeOverLife is null ? particle.Size : particle.Size * SizeOverLife.At(particle.Share);

    private static SKColor Multiply(SKColor a, SKColor b) => new(
        (byte)(a.Red * b.Red / 255), (byte)(a.Green * b.Green / 255), (byte)(a.Blue * b.Blue / 255), (byte)(a.Alpha * b.Alpha / 255));

    private void ForgetSprite()
    {
        sprite?.Dispose();
        sprite = null;
    }

    private SKImage PaintSprite(int side)
    {
        using var surface = SKSurface.Create(new SKImageInfo(side, side, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var place = new SKRect(0, 0, side, side);
        if (picture is not null)
        {
            surface.Canvas.DrawImage(picture.Image, place.AspectFit(new SKSize(picture.Image.Width, picture.Image.Height)), Smooth);
            return surface.Snapshot();
        }
        if (draw is not null)
        {
            surface.Canvas.Scale(side / DrawnSide);
            draw(surface.Canvas, new SKSize(DrawnSide, DrawnSide));
            return surface.Snapshot();
        }
        using var shader = SKShader.CreateRadialGradient(
            new SKPoint(place.MidX, place.MidY), side / 2f, [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        surface.Canvas.DrawRect(place, paint);
        return surface.Snapshot();
    }
}
