/*
 * Draws the living particles of a ParticleEmitter, on a screen or in space. The emitter adds one
 * of the two views to its own scene object when created, and both read its particles anew at each
 * drawing, so they hold no copy. Each takes positions from the particles' space to canvas
 * coordinates, asks the emitter for sprite, size and colour, and fills a SpriteBatch, where Begin
 * must come before Add and Add before Draw.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Shows an emitter's particles on a screen, in the order of the tree.</summary>
internal sealed class ScreenParticles : Graphic
{
    private readonly ParticleEmitter emitter;
    private readonly SpriteBatch sprites = new();

    public ScreenParticles(ParticleEmitter emitter)
    {
        this.emitter = emitter;
        TakesPointer = false;
    }

    protected override bool IsCached => false;

    /// <summary>Particles fly where they like, and turn.</summary>
    internal override SKRect PaintedArea
    {
        get
        {
            var (toRect, corner, scale) = Measure();
            var area = SKRect.Empty;
            foreach (ref var particle in emitter.Particles)
            {
                var place = Vector3.Transform(particle.Position, toRect);
                // A whole size on each side, not half, leaves room for turned squares, whose
                // corners lie about 0.71 sizes from the middle.
                float reach = emitter.SizeOf(particle) * scale;
                var around = new SKRect(place.X - corner.X - reach, corner.Y - place.Y - reach, place.X - corner.X + reach, corner.Y - place.Y + reach);
                // The first rectangle replaces the empty one, as a union would draw the origin
                // into the area.
                area = area.IsEmpty ? around : SKRect.Union(area, around);
            }
            return area;
        }
    }

    public void Redraw() => Invalidate();

    protected override void Paint(SKCanvas canvas, SKSize extent)
    {
        var particles = emitter.Particles;
        if (particles.Length == 0) return;
        var (toRect, corner, scale) = Measure();
        var pixels = canvas.TotalMatrix;
        // The length of the matrix's first column is pixels per unit, even on a turned canvas: 30
        // units at 2 pixels each make 60, so a sprite 64 wide.
        sprites.Begin(emitter.SpriteFor(emitter.Size.Max * scale * new Vector2(pixels.ScaleX, pixels.SkewY).Length()), particles.Length);
        foreach (ref var particle in particles)
        {
            var place = Vector3.Transform(particle.Position, toRect);
            float size = emitter.SizeOf(particle) * scale;
            // Y grows upwards in the rectangle but downwards on the canvas, so both height and
            // angle change sign.
            sprites.Add(place.X - corner.X, corner.Y - place.Y, size, -particle.Angle, emitter.ColorOf(particle));
        }
        sprites.Draw(canvas, 1, emitter.Glows);
    }

    protected internal override void OnDestroyed()
    {
        // The sprite is not disposed here, since it belongs to the emitter.
        sprites.Dispose();
        base.OnDestroyed();
    }

    /// <summary>From the particles' space to the rectangle's own, where its upper left corner lies there, and how much larger things are.</summary>
    private (Matrix4x4 ToRect, Vector2 Corner, float Scale) Measure()
    {
        // Local particles already are in the rectangle's space, as both components share one
        // transform; others go through the world first.
        var toRect = emitter.Space == ParticleSpace.Local ? Matrix4x4.Identity : emitter.SpaceToWorld * Transform.FromWorld;
        return (toRect, new Vector2(Rect.Bounds.Min.X, Rect.Bounds.Max.Y), Scale(toRect));
    }

    /// <summary>
    /// Measures only how long the x axis becomes, so scaling is taken to be even.
    /// </summary>
    internal static float Scale(in Matrix4x4 matrix) => new Vector3(matrix.M11, matrix.M12, matrix.M13).Length();
}

/// <summary>Shows an emitter's particles in space; they always face the camera.</summary>
internal sealed class SpaceParticles(ParticleEmitter emitter) : SpaceGraphic
{
    /// <summary>In pixels; from there on nobody sees whether soft dots are painted finely.</summary>
    private const float Large = 64;

    private readonly SpriteBatch sprites = new();

    public override bool TryHit(in Ray ray, out Vector3 place)
    {
        place = default;
        return false;
    }

    protected internal override void OnDestroyed()
    {
        sprites.Dispose();
        base.OnDestroyed();
    }

    internal override void Show(PaintContext context, Camera camera, in Matrix4x4 toWindow)
    {
        var particles = emitter.Particles;
        if (particles.Length == 0) return;
        var toWorld = emitter.SpaceToWorld;
        float scale = ScreenParticles.Scale(toWorld);
        float largest = emitter.Size.Max * scale * camera.PixelsPerUnitAt(Transform.Position);
        sprites.Begin(emitter.SpriteFor(largest), particles.Length);
        foreach (ref var particle in particles)
        {
            var place = Vector3.Transform(particle.Position, toWorld);
            var seen = Vector4.Transform(place, toWindow);
            // Skipped before the division by W; Draw empties the places left over.
            if (seen.Z < camera.Near) continue;
            float size = emitter.SizeOf(particle) * scale * camera.PixelsPerUnitAt(place);
            sprites.Add(seen.X / seen.W, seen.Y / seen.W, size, -particle.Angle, emitter.ColorOf(particle));
        }
        // Places are in window pixels by now, and DrawSoft counts on such units.
        context.Canvas.ResetMatrix();
        if (emitter.AreSoft && largest >= Large) sprites.DrawSoft(context.Canvas, Opacity);
        else sprites.Draw(context.Canvas, Opacity, emitter.Glows);
    }

    internal override void GetCorners(Span<Vector3> corners) => corners.Fill(Transform.Position);
}
