using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Something that can be seen in space, by cameras that show its object's layer.</summary>
public abstract class SpaceGraphic : Component
{
    private SKColor color = SKColors.White;
    private SKPaint? brush;
    private float alpha = 1;
    private int order;

    internal static List<SpaceGraphic> Active { get; } = [];

    /// <summary>Multiplies every colour; white leaves all as it is.</summary>
    public SKColor Color
    {
        get => color;
        set
        {
            if (color == value) return;
            // Fading leaves the tint, and with it the brush.
            if (color.WithAlpha(0) != value.WithAlpha(0))
            {
                brush?.Dispose();
                brush = null;
            }
            color = value;
            Invalidate();
        }
    }

    public float Alpha { get => alpha; set => Change(ref alpha, value); }

    /// <summary>Higher ones lie above, whatever their distance: what rests on a large thing must not sink behind it.</summary>
    public int Order { get => order; set => Change(ref order, value); }

    /// <summary>Can be met by the pointer.</summary>
    public bool TakesPointer { get; set; }

    public Tween<float> FadeTo(float alpha, float seconds) =>
        Tweens.To(this, static g => g.Alpha, static (g, v) => g.Alpha = v, alpha, seconds);

    public Tween<SKColor> ColorTo(SKColor color, float seconds) =>
        Tweens.To(this, static g => g.Color, static (g, v) => g.Color = v, color, seconds);

    /// <summary>Where a ray first meets the thing.</summary>
    public abstract bool TryHit(in Ray ray, out Vector3 place);

    protected internal override void OnEnabled()
    {
        Active.Add(this);
        World.Display.Expect();
        Invalidate();
    }

    protected internal override void OnDisabled()
    {
        Active.Remove(this);
        World.InvalidateSpace();
    }

    protected internal override void OnDestroyed() => brush?.Dispose();

    protected float Opacity => alpha * (color.Alpha / 255f);

    /// <param name="toWindow">From the world to pixels; see <see cref="Camera.ToWindow"/>.</param>
    internal abstract void Show(PaintContext context, Camera camera, in Matrix4x4 toWindow);

    /// <summary>Eight points around the thing, in the world.</summary>
    internal abstract void GetCorners(Span<Vector3> corners);

    /// <summary>For copying what was painted, with the present colour and opacity.</summary>
    private protected SKPaint Brush
    {
        get
        {
            if (brush is null)
            {
                brush = new SKPaint();
                var tint = color.WithAlpha(255);
                if (tint != SKColors.White) brush.ColorFilter = SKColorFilter.CreateBlendMode(tint, SKBlendMode.Modulate);
            }
            brush.Color = SKColors.White.WithAlpha((byte)MathF.Round(Math.Clamp(Opacity, 0, 1) * 255));
            return brush;
        }
    }

    private protected void Invalidate()
    {
        if (IsActive) World.InvalidateSpace();
    }

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Invalidate();
    }
}
