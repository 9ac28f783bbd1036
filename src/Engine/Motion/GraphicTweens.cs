/*
 * Makes tweens of a graphic's opacity and colour and of a group's opacity, giving Tweens.To a
 * getter and a setter. Both lambdas are static and receive the target as an argument, so they
 * capture nothing.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Fades and changes of colour.</summary>
public static class GraphicTweens
{
    extension(Graphic graphic)
    {
        public Tween<float> FadeTo(float alpha, float seconds) =>
            Tweens.To(graphic, static g => g.Alpha, static (g, v) => g.Alpha = v, alpha, seconds);

        public Tween<SKColor> ColorTo(SKColor color, float seconds) =>
            Tweens.To(graphic, static g => g.Color, static (g, v) => g.Color = v, color, seconds);
    }

    extension(GroupAlpha group)
    {
        public Tween<float> FadeTo(float alpha, float seconds) =>
            Tweens.To(group, static g => g.Alpha, static (g, v) => g.Alpha = v, alpha, seconds);
    }
}
