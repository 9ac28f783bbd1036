using System.Numerics;
using Engine;

namespace Game;

/// <summary>The scene "Game": every feature of the table builds its own part of it.</summary>
public static class GameSceneLook
{
    /// <summary>At which a checker is carried over the board.</summary>
    private const float HandHeight = 0.8f;

    public static IEnumerable<SceneObject> Build()
    {
        var light = GameViewLook.Light();
        return
        [
            new SceneObject("Installers") { Components = [new CommonSceneInstaller(), new GameInstaller { ShadowPlaneLightDirTransform = light.Transform }] },
            GameViewLook.Floor(),
            GameViewLook.Camera(),
            light,
            OpeningCameraLook.Build(),
            DoublingCubeLook.Build(),
            new SceneObject("Checkers") { Components = [CheckerHitLook.Mover(), new GameHeldCheckerController { MovePlane = new(Vector3.UnitY, new Vector3(0, HandHeight, 0)) }] },
            MoveHintsLook.Build(),
            DiceLook.Build(),
            GameEndLook.Build(),
            TableSoundLook.Build(),
            GameHudLook.Build(),
        ];
    }
}
