using Engine;

namespace Externals;

/// <summary>Makes the flat camera on its object see exactly this width, in whatever window.</summary>
public sealed class CameraFitWidth : Component
{
    public required float Width { get; init; }

    protected override void OnLateUpdated()
    {
        var camera = GetComponent<Camera>()!;
        camera.Height = Width / camera.Aspect;
    }
}

/// <summary>Keeps a camera like another one, in what is chosen.</summary>
public sealed class CopyCameraProperties : Component
{
    public Camera? Source { get; set; }

    /// <summary>The one on the same object unless set.</summary>
    public Camera Target { get => field ??= GetComponent<Camera>()!; set; }

    public bool PixelRect { get; set; } = true;

    public bool OrtographicSize { get; set; } = true;

    public bool FieldOfView { get; set; }

    /// <summary>Place, turn and scale.</summary>
    public bool Placement { get; set; }

    /// <summary>Whether it is flat, and how near it sees.</summary>
    public bool ProjectionMatrix { get; set; }

    public bool CullingMask { get; set; }

    public void CopyNow()
    {
        if (!Source.Exists())
        {
            EngineLog.Error("CopyCameraProperties is missing Source Camera");
            return;
        }
        if (PixelRect) Target.Viewport = Source.Viewport;
        if (OrtographicSize) Target.Height = Source.Height;
        if (FieldOfView) Target.FieldOfView = Source.FieldOfView;
        if (ProjectionMatrix) (Target.IsFlat, Target.Near) = (Source.IsFlat, Source.Near);
        if (CullingMask) Target.Layers = Source.Layers;
        if (!Placement) return;
        var (from, to) = (Source.Transform, Target.Transform);
        (to.Position, to.Rotation, to.LocalScale) = (from.Position, from.Rotation, from.LocalScale);
    }

    protected override void OnLateUpdated() => CopyNow();
}

/// <summary>Goes along with a camera whose world is a hundred times smaller.</summary>
public sealed class CopyFromARCamera : Component
{
    private const float Scale = 100;

    public required Camera OtherCam { get; init; }

    protected override void OnUpdated() =>
        (Transform.Position, Transform.LocalRotation) = (OtherCam.Transform.Position * Scale, OtherCam.Transform.LocalRotation);
}
