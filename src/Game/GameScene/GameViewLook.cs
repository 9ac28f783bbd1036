using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>How the table is seen: the camera above it, the light that falls on it, and the terrace's floor on which it stands.</summary>
public static class GameViewLook
{
    /// <summary>Of the floor's screen, below all that the camera shows, and of the camera, below all other screens.</summary>
    public const float FloorDepth = -20, CameraDepth = -10;

    /// <summary>A long lens from far away, leaning a little: things show their height, and the board stays nearly straight.</summary>
    private const float FieldOfView = 21, Distance = 39.6f, Lean = 7;

    /// <summary>The light comes from the upper left, as everywhere on the terrace.</summary>
    public static readonly Vector3 ToSun = Vector3.Normalize(new(-0.14f, 1, 0.32f));

    private static readonly Vector3 Aim = new(-0.08f, 0, -0.24f);

    public static SceneObject Camera()
    {
        var camera = new Camera
        {
            FieldOfView = FieldOfView, Near = 0.5f, Depth = CameraDepth,
            RaisedLayers = LayerNames.Mask(Layers.RaisedTiles, Layers.GameEndBackgroundFade, Layers.WinAnimation),
        };
        var turn = Angles.FromEuler(90 - Lean, 0, 0);
        return new SceneObject("MainCamera")
        {
            Tag = Engine.Camera.MainTag,
            Transform = { LocalPosition = Aim - (Vector3.Transform(Vector3.UnitZ, turn) * Distance), LocalRotation = turn },
            Components = [camera, new GameAspectRatioHandler { MainCamera = camera, Table = BoardViewLook.Bounds }],
        };
    }

    /// <summary>Its forward axis is the way of the light.</summary>
    public static SceneObject Light() => new("ShadowPlaneLightDirTransform") { Transform = { LocalRotation = Angles.Look(-ToSun, Vector3.UnitY) } };

    public static SceneObject Floor() => new ScreenObject("Floor") { Components = [new ScreenCanvas { Depth = FloorDepth }, new PlasterWall()] };
}
