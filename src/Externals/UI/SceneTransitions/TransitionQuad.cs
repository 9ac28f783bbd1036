/*
 * Builds a picture and a flat camera as parent and child, so that both go when the returned
 * picture's object is destroyed. Fades then put that object under the kept root and animate the
 * picture's colour or effect.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A sheet that fills the window, before a camera which sees nothing else.</summary>
internal static class TransitionQuad
{
    private const string LayerName = "Transition";
    private const float Height = 10, Depth = 99;

    /// <summary>Behind all scenes, whose cameras may show every layer.</summary>
    private const float FarBehind = -100_000;

    public static SpacePicture Build(string name, Picture? material)
    {
        int layer = LayerNames.Index(LayerName);
        var window = World.Current.Display.Size;
        // Width follows the window's shape: 1920 × 1080 gives 17.8 × 10, just what the camera
        // takes in.
        var quad = new SpacePicture
        {
            Size = new(Height * window.Width / window.Height, Height),
            Picture = material,
            Draw = material is null ? static (canvas, _) => canvas.DrawColor(SKColors.White) : null,
        };
        // The camera stands in the picture's own plane, so its near limit must lie behind it.
        var camera = new Camera { IsFlat = true, Height = Height, Near = -Height, Depth = Depth, Layers = LayerNames.Mask(LayerName) };
        _ = new SceneObject(name)
        {
            Layer = layer,
            Transform = { LocalPosition = new(0, 0, FarBehind) },
            Components = [quad],
            Children = [new SceneObject("SceneTransitionCamera") { Layer = layer, Components = [camera] }],
        };
        return quad;
    }
}
