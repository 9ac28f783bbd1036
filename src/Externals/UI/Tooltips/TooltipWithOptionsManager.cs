using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Asks what to do with a thing, right where the player clicked it.</summary>
public sealed class TooltipWithOptionsManager : Component
{
    private readonly List<TooltipWithOptions> tooltips = [];

    /// <param name="screenPosition">Where the player clicked, in pixels from the lower left corner.</param>
    /// <param name="options">From above, in this order.</param>
    /// <param name="promptText">Above the options, ready to be read.</param>
    /// <param name="hideAllTooltips">False leaves those that are there.</param>
    public void DisplayTooltip(
        Vector2 screenPosition, IReadOnlyList<OptionButtonItem.OptionData> options, string? promptText = null, bool hideAllTooltips = true)
    {
        if (hideAllTooltips) HideAllTooltips();
        if (Resources.Load<Template<TooltipWithOptions>>("TooltipWithOptionsCanvas") is not { } template) return;
        var tooltip = template.Create(Transform);
        tooltip.SpawnButtonsAndFadeIn(options, promptText, HideAllTooltips);
        tooltips.Add(tooltip);
        TooltipPlacement.Put(tooltip.TooltipRoot, screenPosition, hasButtons: true);
    }

    /// <summary>Fades them all out.</summary>
    public void HideAllTooltips()
    {
        foreach (var tooltip in tooltips) tooltip.FadeOut(() => tooltip.SceneObject.Destroy());
        tooltips.Clear();
    }

    /// <summary>Takes one away at once.</summary>
    public void Hide(TooltipWithOptions tooltip)
    {
        if (tooltips.Remove(tooltip)) tooltip.SceneObject.Destroy();
    }
}
