using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Covers the screen bit by bit, in the order in which a pattern is light or dark, and uncovers it in the same way.</summary>
public class MaterialTransitionType(CutOff material, FadeType fadeType, float fadeSeconds) : TransitionBase
{
    /// <summary>Of the cover.</summary>
    public SKColor Color { get; init; } = SKColors.Black;

    /// <summary>The motion is over; the cover, or what is left of it, stays for two more frames.</summary>
    public Action? OnDoneBefore { get; set; }

    public override void Fade(Action onDone)
    {
        var (from, to) = fadeType == FadeType.IN ? (1f, 0f) : (0f, 1f);
        material.Amount = from;
        var quad = TransitionQuad.Build("SceneTransition", material: null);
        quad.Color = Color;
        quad.Effect = material;
        Cover(quad.SceneObject);
        WhenSceneIsThere(() => Tweens.To(material, static m => m.Amount, static (m, amount) => m.Amount = amount, to, fadeSeconds)
            .Ease(Ease.InOutSine).Unscaled().For(quad).OnComplete(() =>
            {
                OnDoneBefore?.Invoke();
                TakeAway(onDone);
            }));
    }
}
