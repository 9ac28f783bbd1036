using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Makes the flat camera on its object see a map from its left to its right marker, and from the top one down.</summary>
public sealed class CameraAlignWithMap : Component
{
    /// <summary>Has the children "CameraMarkers/markerLeft", "markerRight" and "markerTop".</summary>
    public Transform? MapSpriteTransform { get; set; }

    /// <summary>The share by which the view is then widened about its middle.</summary>
    public float OrtographicSizePadding { get; init; }

    protected override void OnLateUpdated()
    {
        if (Marker("CameraMarkers/markerLeft") is not { } left || Marker("CameraMarkers/markerRight") is not { } right
            || Marker("CameraMarkers/markerTop") is not { } top) return;
        var camera = GetComponent<Camera>()!;
        float height = (right.X - left.X) / camera.Aspect;
        Transform.Position = Transform.Position with { X = (left.X + right.X) / 2, Y = top.Y - (height / 2) };
        camera.Height = height * (1 + OrtographicSizePadding);
    }

    private Vector3? Marker(string path) => MapSpriteTransform.OrNull()?.SceneObject.Find(path)?.Transform.Position;
}

/// <summary>Lets the camera on its object paint into the part of the window that a rectangle of a screen takes.</summary>
public sealed class CameraViewFitUI : Component
{
    public required RectTransform Target { get; init; }

    /// <summary>It begins at the window's left edge instead, as wide as it was.</summary>
    public bool ClampToLeft { get; init; }

    /// <summary>In pixels.</summary>
    public Vector2 Shift { get; init; }

    protected override void OnLateUpdated()
    {
        Vector2 min = Target.ToScreen(Target.Bounds.Min), size = Target.ToScreen(Target.Bounds.Max) - min;
        var corner = (ClampToLeft ? min with { X = 0 } : min) + Shift;
        var window = new Vector2(World.Display.Size.Width, World.Display.Size.Height);
        GetComponent<Camera>()!.Viewport = (corner / window, (corner + size) / window);
    }
}

/// <summary>In a window that is narrower than it was made for, the camera on its object keeps its shape along the lower edge.</summary>
public sealed class CameraViewportFit : Component
{
    public float TargetWidth { get; init; } = 1080;

    public float TargetHeight { get; init; } = 1920;

    protected override void OnLateUpdated()
    {
        float wanted = World.Display.Size.Width * TargetHeight / TargetWidth;
        GetComponent<Camera>()!.Viewport = (Vector2.Zero, new Vector2(1, MathF.Min(1, wanted / World.Display.Size.Height)));
    }
}

/// <summary>Jolts its object, and leaves it where it was.</summary>
public sealed class CameraShake : Component
{
    public void Shake(float strength, float seconds)
    {
        Tweens.Complete(this);
        Transform.ShakePosition(new Vector3(strength), seconds).For(this);
    }
}

/// <summary>Puts its rectangle over an object in space, once.</summary>
public sealed class SetPositionToWorldSpaceTransform : Component
{
    public required Camera MainCamera { get; init; }

    public required Transform WorldLocator { get; init; }

    protected override void OnStarted() => Transform.LocalPosition =
        new Vector3(((RectTransform)Transform.Parent!).FromScreen(MainCamera.WorldToScreen(WorldLocator.Position).AsVector2()), 0);
}
