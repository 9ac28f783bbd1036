using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>One point of a rank. It can stand out from the others by a ring of colour.</summary>
public sealed class PointCheckboxView : StageMark
{
    private readonly Painted glowImage = new() { Draw = DrawGlow, Reach = 4, Enabled = false, TakesPointer = false };
    private readonly PulseFade pulse = new() { Enabled = false };

    /// <param name="glowColor">With one, a tick also pulses.</param>
    public void Set(bool isChecked, SKColor? glowColor = null)
    {
        Checkmark.Alpha = isChecked ? 1 : 0;
        (glowImage.Enabled, glowImage.Color) = (glowColor is not null, glowColor ?? SKColors.White);
        pulse.Enabled = isChecked && glowColor is not null;
    }

    protected override void OnCreated()
    {
        Checkmark.SceneObject.AddComponent(pulse);
        this.Hang(new ScreenObject("Glow") { Fill = new(0), Components = [glowImage] }, below: true);
    }

    private static void DrawGlow(SKCanvas canvas, SKSize size)
    {
        using var ring = Shape.Oval(SKRect.Create(size));
        canvas.Line(ring, 3.5f, SKColors.White);
    }
}
