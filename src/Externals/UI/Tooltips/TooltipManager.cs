using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Explains things in a few words where the player pressed. The words go by themselves, or with the next press.</summary>
public sealed class TooltipManager : Component
{
    private const float FadeOutTime = 0.4f;

    private readonly List<Tooltip> tooltips = new(10);

    /// <param name="screenPosition">Where the player pressed, in pixels from the lower left corner.</param>
    /// <param name="text">Ready to be read.</param>
    /// <param name="hideAllTooltips">False leaves those that are there.</param>
    public void DisplayTooltip(Vector2 screenPosition, string text, bool hideAllTooltips = true)
    {
        if (hideAllTooltips) HideAllTooltips();
        if (Resources.Load<Template<Tooltip>>("TooltipCanvas") is not { } template) return;
        var tooltip = template.Create(Transform);
        tooltip.Text = text;
        tooltips.Add(tooltip);
        var (min, max) = TooltipPlacement.Put(tooltip.TooltipRoot, screenPosition);
        EngineLog.Info($"Bounds {min} to {max} - {tooltip.Canvas.ScreenFromWorld(min)}");
    }

    public void HideAllTooltips()
    {
        foreach (var tooltip in tooltips) tooltip.SceneObject.Destroy();
        tooltips.Clear();
    }

    protected override void OnUpdated()
    {
        if (tooltips.Count == 0) return;
        bool pointerWentDown = ZuvoInput.GetMouseButtonDown(0);
        for (int i = tooltips.Count - 1; i >= 0; i--)
        {
            var tooltip = tooltips[i];
            // The very press that opened it must not close it.
            bool isDismissed = pointerWentDown && tooltip.TimeLeft < Tooltip.Lifetime;
            tooltip.TimeLeft -= World.Time.Delta;
            if (isDismissed || tooltip.TimeLeft <= 0)
            {
                tooltip.SceneObject.Destroy();
                tooltips.RemoveAt(i);
            }
            else if (tooltip.TimeLeft <= FadeOutTime)
            {
                tooltip.CanvasGroup.Alpha = tooltip.TimeLeft / FadeOutTime;
            }
        }
    }
}
