using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// Tints all images, texts and particles below an object with one colour, and gives them their own back. What is painted in many
/// colours, or written in ink, is seen as through a glass of that colour.
/// </summary>
public static class ColorUtils
{
    /// <summary>Everything takes this colour, each thing with the opacity it had.</summary>
    public static void ColorAllImagesAndParticlesInside(SceneObject instance, SKColor targetColor) =>
        Tint(instance, targetColor, (_, _) => targetColor);

    /// <summary>Everything has its own colour multiplied by this one.</summary>
    public static void ColorAllImagesAndParticlesInsideMultiply(SceneObject instance, SKColor targetColor) =>
        Tint(instance, targetColor, Multiply);

    /// <summary>Nothing happens where no tint is on. What came in after the tint keeps its colours.</summary>
    public static void RevertColorAllImagesAndParticlesInside(SceneObject instance)
    {
        if (instance.GetComponent<ColorUtilsRevertData>() is not { CanRevert: true } data) return;
        data.TargetColorUsed = null;
        foreach (var (graphic, color) in data.OriginalColorByComponent)
        {
            if (graphic.Exists()) graphic.Color = color;
        }
        foreach (var (emitter, colors) in data.OriginalColorByPs)
        {
            if (emitter.Exists()) SetColors(emitter, colors);
        }
    }

    private static void Tint(SceneObject instance, SKColor target, Func<SKColor, SKColor, SKColor> mix)
    {
        var data = instance.GetOrAddComponent<ColorUtilsRevertData>()!;
        if (!data.RequiredColoring(target)) return;
        if (!data.CanRevert)
        {
            data.OriginalColorByComponent.Clear();
            data.OriginalColorByPs.Clear();
        }
        data.TargetColorUsed = target;
        // While another tint is on, only the records know the things' own colours.
        foreach (var graphic in instance.GetComponentsInChildren<Graphic>(includeInactive: true))
        {
            if (!IsPainting(graphic)) continue;
            if (!data.OriginalColorByComponent.TryGetValue(graphic, out var own))
                data.OriginalColorByComponent[graphic] = own = graphic.Color;
            graphic.Color = mix(own, target).WithAlpha(own.Alpha);
        }
        foreach (var emitter in instance.GetComponentsInChildren<ParticleEmitter>(includeInactive: true))
        {
            if (!data.OriginalColorByPs.TryGetValue(emitter, out var own))
                data.OriginalColorByPs[emitter] = own = new(emitter.Color, emitter.ColorOverLife, emitter.ColorBySpeed);
            SetColors(emitter, new(target, Recolor(own.ColorOverLifetime, Mix), Recolor(own.ColorBySpeed, Mix)));
        }

        SKColor Mix(SKColor own) => mix(own, target).WithAlpha(own.Alpha);
    }

    /// <summary>Emitters show their particles by a graphic of their own, which must not tint them once more.</summary>
    private static bool IsPainting(Graphic graphic) => graphic is Image or Label || graphic.GetComponent<ParticleEmitter>() is null;

    private static void SetColors(ParticleEmitter emitter, ColorUtilsRevertData.PsColorData colors)
    {
        (emitter.Color, emitter.ColorOverLife, emitter.ColorBySpeed) = (colors.MainColor, colors.ColorOverLifetime, colors.ColorBySpeed);
        // Those that fly already would show the former colour for the rest of their lives.
        if (emitter.StartsWarm) emitter.Clear();
    }

    private static ParticleColor? Recolor(ParticleColor? color, Func<SKColor, SKColor> mix)
    {
        if (color is not { } own) return null;
        return new ParticleColor(Recolor(own.First, mix), own.Second is null ? null : Recolor(own.Second, mix));
    }

    private static Gradient Recolor(Gradient gradient, Func<SKColor, SKColor> mix) =>
        new([.. gradient.Colors.Select(key => (key.At, mix(key.Color)))]) { Alphas = gradient.Alphas };

    private static SKColor Multiply(SKColor a, SKColor b) =>
        new((byte)(a.Red * b.Red / 255), (byte)(a.Green * b.Green / 255), (byte)(a.Blue * b.Blue / 255));
}
