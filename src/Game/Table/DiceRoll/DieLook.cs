/*
 * Builds the scene objects for thrown dice and holds the measures and turns that go with them.
 * ValueOf says which number is painted on each face of the box, and Rotations holds the turn that
 * brings that same face up, so the two tables must change together. Size, Radius and RestHeight
 * also feed the motion in DieThrow, and FreePlaces uses Size and RestHeight to keep dice clear of
 * checkers.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The usual dice: white, with round edges and blue pips. Opposite faces add to seven.</summary>
public static class DieLook
{
    public const float Size = 1, Radius = 0.14f;

    /// <summary>A die's middle when it rests on the board.</summary>
    public const float RestHeight = (Size / 2) - (BoardViewLook.Thickness / 2);

    /// <summary>
    /// Each entry answers to one arm of ValueOf: 2 is painted on the top face and so needs no turn,
    /// while 5 is on the bottom and needs half a turn about x.
    /// </summary>
    public static readonly DieRotationMap Rotations = new()
    {
        One = new(90, 0, 0), Two = new(0, 0, 0), Three = new(0, 0, -90), Four = new(0, 0, 90), Five = new(180, 0, 0), Six = new(-90, 0, 0),
    };

    public static readonly Template<ShadowPlane> Shadow = new(BuildShadow);

    public static SceneObject Build() => new("Die")
    {
        Components =
        [
            new SpaceBox
            {
                Size = new(Size), Radius = Radius, EdgeColor = DicePainter.DieGround, Light = GameViewLook.ToSun, Shading = 0.3f,
                Draw = static (face, canvas, size) => DicePainter.PaintFace(canvas, size, ValueOf(face)),
            },
        ],
    };

    /// <summary>Special dice have less of an edge, and so more room for what they show.</summary>
    public static SceneObject Build(DieDesign design) => new("Die")
    {
        Components =
        [
            new SpaceBox
            {
                Size = new(Size), Radius = DicePainter.SpecialEdge, EdgeColor = design.Body, Light = GameViewLook.ToSun, Shading = 0.3f,
                Draw = (face, canvas, size) => DicePainter.PaintFace(canvas, size, ValueOf(face), design),
            },
        ],
    };

    /// <summary>
    /// The last arm takes the back face, opposite the 1.
    /// </summary>
    private static int ValueOf(BoxFace face) => face switch
    {
        BoxFace.Front => 1,
        BoxFace.Top => 2,
        BoxFace.Left => 3,
        BoxFace.Right => 4,
        BoxFace.Bottom => 5,
        _ => 6,
    };

    private static SceneObject BuildShadow()
    {
        // Kept in a variable because the same instance has to be both a component of the object
        // and the renderer that ShadowPlane drives.
        var shadow = new SoftShadow { Size = new(0.95f * Size, 0.95f * Size), Radius = 0.3f, Softness = 0.28f, Shade = Theme.Shadow };
        // The quarter turn about x lays the shadow flat. With distance it grows from 1 to 1.5
        // times its size and fades from 0.6 to 0.2, both reached at 6.
        return new SceneObject("DieShadow")
        {
            Transform = { LocalEulerAngles = new(90, 0, 0) },
            Components =
            [
                shadow,
                new ShadowPlane
                {
                    ShadowRenderer = shadow,
                    SizeOverDistance = Curve.Smooth((0, 1), (6, 1.5f)), BlendOverDistance = Curve.Smooth((0, 0.6f), (6, 0.2f)),
                    OffsetFromTargetTransform = new(0, -0.6f, 0),
                },
            ],
        };
    }
}
