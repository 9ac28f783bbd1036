using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Looks along its forward axis and shows the things in space before it. Screen points are pixels from the lower left;
/// their z is the distance before the camera.
/// </summary>
public sealed partial class Camera : Component
{
    /// <summary>By this tag the scene's most important camera is found.</summary>
    public const string MainTag = "MainCamera";

    private float fieldOfView = 60, height = 10, near = 0.1f, depth;
    private int order;
    private bool isFlat;
    private uint layers = uint.MaxValue, raisedLayers;
    private SKColor? background;
    private (Vector2 Min, Vector2 Max) viewport = (Vector2.Zero, Vector2.One);
    private (Vector2 Middle, float Zoom) framing = (new(0.5f), 1);

    /// <summary>The active camera with the main tag; null when there is none.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in Active)
            {
                if (camera.SceneObject.Tag == MainTag) return camera;
            }
            return null;
        }
    }

    /// <summary>In degrees, from the lower to the upper edge.</summary>
    public float FieldOfView { get => fieldOfView; set => Change(ref fieldOfView, value); }

    /// <summary>Without perspective: distance makes nothing smaller.</summary>
    public bool IsFlat { get => isFlat; set => Change(ref isFlat, value); }

    /// <summary>What a flat camera sees from the lower to the upper edge, in units.</summary>
    public float Height { get => height; set => Change(ref height, value); }

    /// <summary>What is nearer isn't shown.</summary>
    public float Near { get => near; set => Change(ref near, value); }

    /// <summary>Cameras and screens of greater depth lie above.</summary>
    public float Depth { get => depth; set => Change(ref depth, value); }

    /// <summary>Decides between cameras and screens of the same depth.</summary>
    public int Order { get => order; set => Change(ref order, value); }

    /// <summary>The bits of the layers it shows; see <see cref="LayerNames.Mask"/>.</summary>
    public uint Layers { get => layers; set => Change(ref layers, value); }

    /// <summary>The bits of the layers whose things lie above all others, whatever their distance.</summary>
    public uint RaisedLayers { get => raisedLayers; set => Change(ref raisedLayers, value); }

    /// <summary>Painted first; null lets through what lies below.</summary>
    public SKColor? Background { get => background; set => Change(ref background, value); }

    /// <summary>The part of the window it fills, 0 to 1 from the lower left.</summary>
    public (Vector2 Min, Vector2 Max) Viewport { get => viewport; set => Change(ref viewport, value); }

    /// <summary>
    /// Like moving the film behind the lens: where in its part of the window it shows what lies straight ahead (0 to 1 from the lower
    /// left), and how much larger than usual all of it is. Near and far keep their proportions.
    /// </summary>
    public (Vector2 Middle, float Zoom) Framing { get => framing; set => Change(ref framing, value); }

    /// <summary>Width by height.</summary>
    public float Aspect => Area.Width / Area.Height;

    public Vector3 WorldToScreen(Vector3 place)
    {
        var seen = Vector4.Transform(place, ToWindow);
        return new Vector3(seen.X / seen.W, WindowSize.Height - (seen.Y / seen.W), seen.Z);
    }

    /// <summary>From the lower left (0, 0) to the upper right (1, 1) of what the camera shows.</summary>
    public Vector3 WorldToViewport(Vector3 place)
    {
        var point = WorldToScreen(place);
        var area = Area;
        return new Vector3((point.X - area.Left) / area.Width, (point.Y - (WindowSize.Height - area.Bottom)) / area.Height, point.Z);
    }

    /// <summary>The place that is seen at a screen point, z units before the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 point)
    {
        var (origin, direction) = LocalRay(new Vector2(point.X, point.Y));
        return Transform.Position + Vector3.Transform(origin + (direction * point.Z), Transform.Rotation);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var area = Area;
        return ScreenToWorld(new Vector3(
            area.Left + (point.X * area.Width), WindowSize.Height - area.Bottom + (point.Y * area.Height), point.Z));
    }

    /// <summary>All that lies behind a screen point.</summary>
    public Ray ScreenPointToRay(Vector2 point)
    {
        var (origin, direction) = LocalRay(point);
        return new Ray(
            Transform.Position + Vector3.Transform(origin, Transform.Rotation),
            Vector3.Normalize(Vector3.Transform(direction, Transform.Rotation)));
    }

    public Tween<float> FieldOfViewTo(float degrees, float seconds) =>
        Tweens.To(this, static c => c.FieldOfView, static (c, v) => c.FieldOfView = v, degrees, seconds);

    /// <summary>
    /// From the world to the window: x and y in pixels, y down, both still to be divided by w; z is the distance before
    /// the camera.
    /// </summary>
    internal Matrix4x4 ToWindow
    {
        get
        {
            float scale = PixelsAtOne;
            var (x, y) = Middle;
            var turnedBack = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));
            var look = Matrix4x4.CreateTranslation(-Transform.Position) * turnedBack;
            return look * (isFlat
                ? new Matrix4x4(scale, 0, 0, 0, 0, -scale, 0, 0, 0, 0, 1, 0, x, y, 0, 1)
                : new Matrix4x4(scale, 0, 0, 0, 0, -scale, 0, 0, x, y, 1, 1, 0, 0, 0, 0));
        }
    }

    internal float PixelsPerUnitAt(Vector3 place) =>
        PixelsAtOne / (isFlat ? 1 : Math.Max(near, Vector3.Dot(place - Transform.Position, Transform.Forward)));

    private SKSizeI WindowSize => World.Display.Size;

    /// <summary>In the window's pixels, y down.</summary>
    private SKRect Area
    {
        get
        {
            var size = WindowSize;
            return new SKRect(
                viewport.Min.X * size.Width, (1 - viewport.Max.Y) * size.Height,
                viewport.Max.X * size.Width, (1 - viewport.Min.Y) * size.Height);
        }
    }

    /// <summary>Pixels for one unit: anywhere when flat, otherwise at distance 1.</summary>
    private float PixelsAtOne => framing.Zoom * Area.Height / (isFlat ? height : 2 * MathF.Tan(fieldOfView * (MathF.PI / 360)));

    /// <summary>In the window's pixels, y down.</summary>
    private (float X, float Y) Middle
    {
        get
        {
            var area = Area;
            return (area.Left + (framing.Middle.X * area.Width), area.Bottom - (framing.Middle.Y * area.Height));
        }
    }

    /// <summary>From the camera's own point of view; the direction's z is 1.</summary>
    private (Vector3 Origin, Vector3 Direction) LocalRay(Vector2 point)
    {
        var (x, y) = Middle;
        var aside = new Vector3(point.X - x, WindowSize.Height - point.Y - y, 0) / PixelsAtOne * new Vector3(1, -1, 1);
        return isFlat ? (aside, Vector3.UnitZ) : (Vector3.Zero, aside + Vector3.UnitZ);
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActive) World.InvalidateSpace();
    }
}
