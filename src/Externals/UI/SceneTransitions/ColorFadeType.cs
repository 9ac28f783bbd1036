using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>The same as <see cref="CanvasColorFadeType"/> in space, where the cover can be a picture of which the colour tints.</summary>
public class ColorFadeType(float fadeSeconds) : TransitionBase
{
    /// <summary>Plain white unless given.</summary>
    public Picture? Material { get; set; }

    protected SKColor ColorStart { get; set; }

    protected SKColor ColorEnd { get; set; }

    public override void Fade(Action onDone)
    {
        var quad = TransitionQuad.Build("SceneTransition_Color", Material);
        quad.Color = ColorStart;
        Cover(quad.SceneObject);
        DelayFrame(() => WhenSceneIsThere(() =>
            quad.ColorTo(ColorEnd, fadeSeconds).Unscaled().OnComplete(() => TakeAway(onDone))));
    }
}
