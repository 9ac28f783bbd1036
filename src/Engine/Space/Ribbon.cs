/*
 * Draws a band on the window by giving each point two edge vertices, one on either side of the
 * path, and filling between them as one triangle strip. Show projects the points anew on each call
 * into buffers kept between frames, then draws them with the colours alone or with the picture's
 * shader multiplied in. That shader is made on first use and lives until the picture changes or
 * the ribbon is destroyed.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A band through points of the world, always seen at its full width, which changes from the first point to the last.</summary>
public class Ribbon : SpaceGraphic
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private SKPoint[] edge = [];
    private SKPoint[] pictured = [];
    private SKColor[] colors = [];
    private Picture? picture;
    private SKShader? texture;
    private float tailWidth, headWidth = 0.2f;
    private SKColor tailColor = SKColors.White.WithAlpha(0), headColor = SKColors.White;

    /// <summary>From its tail to its head; call <see cref="Redraw"/> after a change.</summary>
    public List<Vector3> Points { get; } = [];

    public float TailWidth { get => tailWidth; set => Change(ref tailWidth, value); }

    public float HeadWidth { get => headWidth; set => Change(ref headWidth, value); }

    public SKColor TailColor { get => tailColor; set => Change(ref tailColor, value); }

    public SKColor HeadColor { get => headColor; set => Change(ref headColor, value); }

    /// <summary>Stretched along the ribbon, from its tail on the left to its head; the colours multiply it. None for the colours alone.</summary>
    public Picture? Picture
    {
        get => picture;
        set
        {
            if (picture == value) return;
            picture = value;
            ForgetTexture();
            Invalidate();
        }
    }

    /// <summary>
    /// The list of points is a plain one that reports no changes, so the caller has to.
    /// </summary>
    public void Redraw() => Invalidate();

    public override bool TryHit(in Ray ray, out Vector3 place)
    {
        place = default;
        return false;
    }

    internal override void Show(PaintContext context, Camera camera, in Matrix4x4 toWindow)
    {
        if (Points.Count < 2 || Opacity <= 0.002f) return;
        // The three buffers stay equally long, as DrawVertices demands. They get twice the room
        // needed: 20 points make 80 entries, enough for up to 40 points.
        if (edge.Length < Points.Count * 2)
        {
            edge = new SKPoint[Math.Max(32, Points.Count * 4)];
            pictured = new SKPoint[edge.Length];
            colors = new SKColor[edge.Length];
        }
        var before = Seen(0, toWindow);
        var at = before;
        for (int i = 0; i < Points.Count; i++)
        {
            var after = i + 1 < Points.Count ? Seen(i + 1, toWindow) : at;
            // A single point nearer than this hides the whole ribbon; Z is still the undivided
            // depth here.
            if (at.Z < camera.Near) return;
            float share = i / (Points.Count - 1f);
            float half = float.Lerp(tailWidth, headWidth, share) / 2 * camera.PixelsPerUnitAt(Points[i]);
            // Taken between both neighbours, so the band turns evenly at a bend; at either end the
            // point itself replaces the missing neighbour.
            var along = new Vector2(after.X - before.X, after.Y - before.Y);
            // Points that coincide on the window give no direction, and normalizing zero would
            // yield NaN.
            var aside = along.LengthSquared() > 1e-6f ? Vector2.Normalize(new(-along.Y, along.X)) * half : new Vector2(0, half);
            edge[2 * i] = new SKPoint(at.X + aside.X, at.Y + aside.Y);
            edge[(2 * i) + 1] = new SKPoint(at.X - aside.X, at.Y - aside.Y);
            colors[2 * i] = colors[(2 * i) + 1] = Blend<SKColor>.Usual.Between(tailColor, headColor, share);
            if (picture is not null)
            {
                // For a ribbon running right, aside points down the window, so even vertices take
                // the picture's bottom edge and odd ones its top.
                pictured[2 * i] = new SKPoint(share * picture.Image.Width, picture.Image.Height);
                pictured[(2 * i) + 1] = new SKPoint(share * picture.Image.Width, 0);
            }
            (before, at) = (at, after);
        }
        // The rest of the buffer collapses into the last point: nothing is drawn of it.
        edge.AsSpan(Points.Count * 2).Fill(edge[(Points.Count * 2) - 1]);
        // The vertices are window pixels already; another matrix would move them twice.
        context.Canvas.ResetMatrix();
        if (picture is null)
        {
            context.Canvas.DrawVertices(SKVertexMode.TriangleStrip, edge, colors, Brush);
            return;
        }
        Brush.Shader = texture ??= picture.Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth);
        context.Canvas.DrawVertices(SKVertexMode.TriangleStrip, edge, pictured, colors, SKBlendMode.Modulate, null, Brush);
        Brush.Shader = null;
    }

    protected internal override void OnDestroyed()
    {
        ForgetTexture();
        base.OnDestroyed();
    }

    internal override void GetCorners(Span<Vector3> corners)
    {
        // With 15 points, eight corners take points 0, 2, 4 and so on to 14; with fewer than
        // eight, some repeat.
        for (int i = 0; i < corners.Length; i++) corners[i] = Points.Count == 0 ? Transform.Position : Points[i * (Points.Count - 1) / 7];
    }

    private void ForgetTexture()
    {
        texture?.Dispose();
        texture = null;
    }

    private Vector3 Seen(int index, in Matrix4x4 toWindow)
    {
        var seen = Vector4.Transform(Points[index], toWindow);
        return new Vector3(seen.X / seen.W, seen.Y / seen.W, seen.Z);
    }
}
