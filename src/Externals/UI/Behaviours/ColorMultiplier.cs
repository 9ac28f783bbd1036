/*
 * Remembers the colour of each graphic below the object and computes tints from those, not from
 * tinted colours, so changes don't add up. Refresh runs on enabling and in each late update, and
 * repaints only if the multiplier differs from the one last applied. ForceRecalculate makes the
 * next late update restore the colours and read them anew.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Tints everything below an object, and gives the colours back when it is switched off.</summary>
public sealed class ColorMultiplier : Component
{
    private readonly Dictionary<Graphic, SKColor> originalColors = [];
    private SKColor previousMultiplierColor = SKColors.White;
    private bool forceRecalcNextFrame;

    public SKColor MultiplierColor { get; set; } = SKColors.White;

    /// <summary>To be called when graphics came in, or got colours of their own.</summary>
    public void ForceRecalculate() => forceRecalcNextFrame = true;

    protected override void OnEnabled()
    {
        CacheOriginalColors();
        Refresh();
    }

    protected override void OnDisabled() => RestoreOriginalColors();

    protected override void OnLateUpdated()
    {
        if (forceRecalcNextFrame)
        {
            forceRecalcNextFrame = false;
            // Restoring comes first, or tinted colours would be stored as the originals. It also
            // sets the last multiplier to white, so that Refresh tints again.
            RestoreOriginalColors();
            CacheOriginalColors();
        }
        Refresh();
    }

    private void CacheOriginalColors()
    {
        originalColors.Clear();
        foreach (var graphic in SceneObject.GetComponentsInChildren<Graphic>(includeInactive: true)) originalColors[graphic] = graphic.Color;
    }

    private void Refresh()
    {
        if (MultiplierColor != previousMultiplierColor) ApplyMultiplierColor(MultiplierColor);
    }

    private void RestoreOriginalColors() => ApplyMultiplierColor(SKColors.White);

    private void ApplyMultiplierColor(SKColor by)
    {
        previousMultiplierColor = by;
        foreach (var (graphic, color) in originalColors)
        {
            if (graphic.Exists()) graphic.Color = Multiply(color, by);
        }
    }

    private static SKColor Multiply(SKColor a, SKColor b) =>
        new(Multiply(a.Red, b.Red), Multiply(a.Green, b.Green), Multiply(a.Blue, b.Blue), Multiply(a.Alpha, b.Alpha));

    /// <summary>
    /// Rounds to the nearest: 201 by 128 gives 25855 / 255 = 101, not 100. White, 255, leaves a
    /// value unchanged.
    /// </summary>
    private static byte Multiply(byte a, byte b) => (byte)(((a * b) + 127) / 255);
}
