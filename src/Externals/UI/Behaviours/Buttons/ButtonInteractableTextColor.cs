using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Dims the words of a bare button while it is switched off. The kit's buttons do that themselves.</summary>
public sealed class ButtonInteractableTextColor : Component
{
    private SKColor defaultColor;

    public required Graphic TargetText { get; init; }

    public float Brightness { get; init; } = 0.7f;

    protected override void OnCreated() => defaultColor = TargetText.Color;

    protected override void OnLateUpdated() =>
        TargetText.Color = GetComponent<Button>()!.Interactable ? defaultColor : defaultColor.Mix(SKColors.Black, 1 - Brightness);
}
