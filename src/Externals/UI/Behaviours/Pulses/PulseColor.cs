using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Takes a graphic, picture or text, from one tint to another and back.</summary>
public class PulseColorGraphic : LoopedEffect
{
    /// <summary>Seconds for each way.</summary>
    public float Duration { get; set; } = 1;

    public SKColor Color1 { get; set; } = SKColors.White;

    public SKColor Color2 { get; set; } = SKColors.Black;

    public Ease Ease { get; set; } = Ease.Linear;

    protected override bool IsComposedAnew => true;

    protected virtual Graphic? Tinted => GetComponent<Graphic>();

    protected override void Compose(Sequence lap)
    {
        if (Tinted is not { } graphic) return;
        graphic.Color = Color1;
        lap.Append(graphic.ColorTo(Color2, Duration).Ease(Ease)).Append(graphic.ColorTo(Color1, Duration).Ease(Ease));
    }
}

/// <summary>The same for the picture of an object that also carries other graphics.</summary>
public sealed class PulseColor : PulseColorGraphic
{
    protected override Graphic? Tinted => GetComponent<Image>();
}
