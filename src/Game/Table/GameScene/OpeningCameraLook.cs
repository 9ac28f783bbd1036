/*
 * Builds the two openings of a game, each with its controller, under one object. Pose sets up the
 * places between which the camera travels, using the same ViewOf as the table's own camera, so
 * both openings end exactly where that camera stands. In the first, the camera hangs on a
 * container that an animation moves; in the second, it is moved itself from source to target.
 */
using System.Numerics;
using Engine;

namespace Game;

/// <summary>How the camera comes to the table.</summary>
public static class OpeningCameraLook
{
    private const float Seconds = 1.7f;

    /// <summary>Of the table when two players sit down at it, in radians.</summary>
    private const float Slant = 0.16f;

    public static SceneObject Build()
    {
        // Starts at 39.6 × 1.12 = about 44.4 units from its aim and leans 34 degrees, against 7 at
        // the end.
        var container = Pose("CameraContainer", new(0, 0, 1), GameViewLook.Distance * 1.12f, 34);
        var target = Pose("CameraTargetPosition", GameViewLook.Aim, GameViewLook.Distance, GameViewLook.Lean);
        // The camera turns before it moves: from here it must look at the same place.
        var source = Pose("CameraSourcePosition", GameViewLook.Aim, GameViewLook.Distance * 1.18f, GameViewLook.Lean);
        // Multiplied on the right, the turn is about the camera's own line of sight: the picture
        // tilts by 0.16 radians, about 9 degrees, and the aim stays in the middle.
        source.Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Slant);
        // Stays switched off until OpeningCameraAnimController.Play activates it, which sets the
        // container moving.
        var animation = new SceneObject("CameraAnimation")
        {
            Active = false,
            Components =
            [
                new Animator
                {
                    States =
                    [
                        new("Open")
                        {
                            // Move and turn are joined and equally long, so the container arrives
                            // in place and level at once.
                            Play = line => line
                                .Append(container.Transform.MoveTo(target.Transform.Position, Seconds).Ease(Ease.InOutSine))
                                .Join(container.Transform.TurnWorldTo(target.Transform.Rotation, Seconds).Ease(Ease.InOutSine)),
                        },
                    ],
                },
            ],
        };
        return new SceneObject("Opening")
        {
            Components =
            [
                new OpeningCameraAnimController { CameraContainer = container.Transform, AnimationSceneObject = animation },
                new PvPOpeningCameraAnimController { CameraSourcePosition = source.Transform, CameraTargetPosition = target.Transform },
            ],
            Children = [container, target, source, animation],
        };
    }

    private static SceneObject Pose(string name, Vector3 aim, float distance, float lean)
    {
        var (place, turn) = GameViewLook.ViewOf(aim, distance, lean);
        return new SceneObject(name) { Transform = { LocalPosition = place, LocalRotation = turn } };
    }
}
