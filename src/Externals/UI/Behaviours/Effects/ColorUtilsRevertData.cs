using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>What <see cref="ColorUtils"/> needs to give back the colours below an object.</summary>
public sealed class ColorUtilsRevertData : Component
{
    /// <summary>The tint that is on at present.</summary>
    public SKColor? TargetColorUsed { get; internal set; }

    public bool CanRevert => TargetColorUsed is not null;

    internal Dictionary<Graphic, SKColor> OriginalColorByComponent { get; } = [];

    internal Dictionary<ParticleEmitter, PsColorData> OriginalColorByPs { get; } = [];

    public bool RequiredColoring(SKColor targetColor) => TargetColorUsed != targetColor;

    /// <summary>Where particles take their colours from.</summary>
    internal sealed record PsColorData(ParticleColor MainColor, ParticleColor? ColorOverLifetime, ParticleColor? ColorBySpeed);
}
