/*
 * Builds the scene objects of one checker. The root carries the CheckerView and the trail, while
 * the child "Model" carries the disc, its CheckerModel and the ring. CheckerModel scales its own
 * object, so a raised checker grows together with its ring and the root keeps its scale. The
 * shadow is not in this tree: CheckerView gets a template for it.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>A checker with its shadow, its ring of light and its trail.</summary>
public static class CheckerViewLook
{
    private const float Radius = BoardViewLook.Radius, Thickness = BoardViewLook.Thickness;

    /// <summary>
    /// One template is shared by all checkers.
    /// </summary>
    private static readonly Template<ShadowPlane> Shadow = new(BuildShadow);

    public static SceneObject Build()
    {
        var disc = new SpaceDisc { Radius = Radius, Thickness = Thickness };
        var light = new SpacePicture { Size = new(2 * Radius, 2 * Radius), Reach = 16, Draw = CheckerPainter.PaintRing };
        // Half a thickness up, 0.1, brings the ring from the checker's middle to its upper face.
        // Breathing starts afresh each time the ring is activated.
        var ring = new SceneObject("Ring")
        {
            Transform = { LocalPosition = new(0, Thickness / 2, 0), LocalEulerAngles = new(90, 0, 0) },
            Components = [light, new Breathing { Light = light }],
        };
        // Until a material is set, Dress switches the ring off on enabling; later only a flashing
        // material shows it.
        var model = new CheckerModel { Disc = disc, Ring = ring };
        // Drawn at -10, over the board's wood at -20.
        var trail = new Trail { HeadWidth = 0.9f, HeadColor = SkiaSharp.SKColors.White.Alpha(0.5f), Order = BoardViewLook.LightOrder };
        var turned = new SceneObject("Model")
        {
            Components = [disc, model],
            Children = [ring],
        };
        var trailController = new TrailController { TrailRenderer = trail };
        return new SceneObject("Checker")
        {
            Components =
            [
                new CheckerView { MeshRenderer = model, ModelTransform = turned.Transform, ShadowPlaneTemplate = Shadow, Trail = trailController },
                trailController, trail,
            ],
            Children = [turned],
        };
    }

    private static SceneObject BuildShadow()
    {
        var shadow = new SoftShadow { Size = new(1.9f * Radius, 1.9f * Radius), Radius = Radius, Softness = 0.2f, Shade = Theme.Shadow };
        // With distance the shadow widens and fades: at 3 it has 1.25 times its size and a blend
        // of 0.35, and at 8 it is gone. The blend peaks at 0.2, not at 0.
        return new SceneObject("CheckerShadow")
        {
            Transform = { LocalEulerAngles = new(90, 0, 0) },
            Components =
            [
                shadow,
                new CheckerShadowPlane
                {
                    ShadowRenderer = shadow,
                    SizeOverDistance = Curve.Smooth((0, 1), (3, 1.25f)),
                    BlendOverDistance = Curve.Smooth((0, 0.6f), (0.2f, 0.75f), (1, 0.6f), (3, 0.35f), (8, 0)),
                    OffsetFromTargetTransform = new(0.03f, -0.2f, -0.10f),
                },
            ],
        };
    }
}
