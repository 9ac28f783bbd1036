using Engine;
using Zuvo.Localization;

namespace Externals;

/// <summary>Something on the screen that explains itself when it is pressed.</summary>
public sealed class DisplayTooltipUponTouch : Component, IPointerDown
{
    [Inject] private TooltipManager tooltipManager = null!;

    /// <summary>The name of a text, or the words themselves.</summary>
    public string Text { get; set; } = "Tooltip";

    public void OnPointerDown(PointerEvent e)
    {
        string text = Translator.Instance.HasKey(Text) ? Translator.T(Text) : Text;
        if (text.Length > 0) tooltipManager.DisplayTooltip(e.Position, text);
    }
}
