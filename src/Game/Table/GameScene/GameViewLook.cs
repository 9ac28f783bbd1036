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
    public const float FieldOfView = 21, Distance = 39.6f, Lean = 7;

    public static readonly Vector3 Aim = new(-0.08f, 0, -0.24f);

    /// <summary>The light comes from the upper left, as everywhere on the terrace.</summary>
    public static readonly Vector3 ToSun = Vector3.Normalize(new(-0.14f, 1, 0.32f));

    public static SceneObject Camera()
    {
        var camera = new Camera
        {
            FieldOfView = FieldOfView, Near = 0.5f, Depth = CameraDepth,
            RaisedLayers = LayerNames.Mask(Layers.RaisedTiles, Layers.GameEndBackgroundFade, Layers.WinAnimation),
        };
        var (place, turn) = ViewOf(Aim, Distance, Lean);
        return new SceneObject("MainCamera")
        {
            Tag = Engine.Camera.MainTag,
            Transform = { LocalPosition = place, LocalRotation = turn },
            Components = [camera, new GameAspectRatioHandler { MainCamera = camera, Table = BoardViewLook.Bounds }],
        };
    }

    /// <summary>Where a camera stands that looks at a place on the table.</summary>
    /// <param name="aim">The place.</param>
    /// <param name="distance">From there, in units.</param>
    /// <param name="lean">Towards the player, in degrees: 0 looks straight down.</param>
    public static (Vector3 Place, Quaternion Turn) ViewOf(Vector3 aim, float distance, float lean)
    {
        var turn = Angles.FromEuler(90 - lean, 0, 0);
        return (aim - (Vector3.Transform(Vector3.UnitZ, turn) * distance), turn);
    }

    /// <summary>Its forward axis is the way of the light.</summary>
    public static SceneObject Light() => new("ShadowPlaneLightDirTransform") { Transform = { LocalRotation = Angles.Look(-ToSun, Vector3.UnitY) } };

    public static SceneObject Floor() => new ScreenObject("Floor") { Components = [new ScreenCanvas { Depth = FloorDepth }, new PlasterWall { TakesPointer = false }] };
}
