/*
 * Assembles the doubling cube: a painted box, the view that turns and moves it, and the tip
 * displayer. Rotations undoes the layout in ValueOf, so a number moved to another face needs a new
 * turn as well.
 */
using Engine;

namespace Game;

/// <summary>The doubling cube on the plank between the trays: glazed terracotta, a number on each side.</summary>
public static class DoublingCubeLook
{
    /// <summary>It stands a little in its seat.</summary>
    private const float Size = 1.04f, Height = 0.12f;

    /// <summary>
    /// For example, 8 is painted on the left face, and X8 is the turn that brings the left face up.
    /// </summary>
    private static readonly DoublingCubeRotationMap Rotations = new()
    {
        X2 = new(90, 0, 0), X4 = new(-90, 180, 0), X8 = new(0, -90, -90), X16 = new(0, 90, 90), X32 = new(180, 0, 0), X64AndOthers = default,
    };

    public static SceneObject Build() => new("DoublingCube")
    {
        Transform = { LocalPosition = BoardPlan.InSpace(BoardPlan.TrayMiddle, BoardPlan.Middle, Height) },
        Components =
        [
            new SpaceBox
            {
                Size = new(Size), Radius = 0.16f, EdgeColor = DicePainter.CubeGround, Light = GameViewLook.ToSun,
                Draw = static (face, canvas, size) => DicePainter.PaintCubeFace(canvas, size, ValueOf(face)),
            },
            new DoublingCubeView { RotationMap = Rotations, ShadowPlaneTemplate = DieLook.Shadow },
            new DoubleTipDisplayer(),
        ],
    };

    /// <summary>
    /// The top face falls to the last arm, which is why 64 goes with the zero turn in Rotations.
    /// </summary>
    private static int ValueOf(BoxFace face) => face switch
    {
        BoxFace.Front => 2,
        BoxFace.Back => 4,
        BoxFace.Left => 8,
        BoxFace.Right => 16,
        BoxFace.Bottom => 32,
        _ => 64,
    };
}
