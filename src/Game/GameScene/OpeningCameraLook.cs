/*
 * Builds the objects for the opening move of the camera. Pose places three of them: the container
 * where the view begins, the target where it ends, and a source for two players. An Animator
 * carries the container to the target, and the two controllers on the root receive the parts they
 * need.
 */
using System.Numerics;
using Engine;

namespace Game;

/// <summary>How the camera comes to the table.</summary>
public static class OpeningCameraLook
{
    private const float Seconds = 1.7f;

    public static SceneObject Build()
    {
        // Starts 12 percent farther away than the final view and leans 34 degrees; at a distance
        // of 39.6 that makes about 44.35.
        var container = Pose("CameraContainer", new(0, 0, 1), GameViewLook.Distance * 1.12f, 34);
        var target = Pose("CameraTargetPosition", GameViewLook.Aim, GameViewLook.Distance, GameViewLook.Lean);
        // The negated lean looks at the same spot from the opposite side.
        var source = Pose("CameraSourcePosition", GameViewLook.Aim, GameViewLook.Distance * 1.1f, -GameViewLook.Lean);
        // Starts inactive, and is handed to the controller that can switch it on.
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
                            // The target is read when the state plays, not when it is built, so
                            // its place under the root counts. Move and turn share duration and
                            // ease, and so arrive together.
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

    /// <summary>
    /// The pose is local, so moving the parent moves the whole view.
    /// </summary>
    private static SceneObject Pose(string name, Vector3 aim, float distance, float lean)
    {
        var (place, turn) = GameViewLook.ViewOf(aim, distance, lean);
        return new SceneObject(name) { Transform = { LocalPosition = place, LocalRotation = turn } };
    }
}
