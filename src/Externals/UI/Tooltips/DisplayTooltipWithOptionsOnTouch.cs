using Engine;

namespace Externals;

/// <summary>
/// Something on the screen with which several things can be done: a click asks which. It is a button, so that nothing else moves beneath a click.
/// </summary>
public sealed class DisplayTooltipWithOptionsOnTouch : Button
{
    [Inject] private TooltipWithOptionsManager tooltipManager = null!;
    private Func<IReadOnlyList<OptionButtonItem.OptionData>?>? getOptions;
    private string? localizedPromptText;

    public DisplayTooltipWithOptionsOnTouch() => TakesFocus = false;

    /// <param name="getOptions">Asked at each click for what can be done now.</param>
    /// <param name="localizedPromptText">The question.</param>
    public void Set(Func<IReadOnlyList<OptionButtonItem.OptionData>?> getOptions, string? localizedPromptText = null) =>
        (this.getOptions, this.localizedPromptText) = (getOptions, localizedPromptText);

    public override void OnPointerClick(PointerEvent e)
    {
        if (getOptions is null) throw new InvalidOperationException($"Nobody said what can be done with {Name}.");
        switch (getOptions())
        {
            case null or []:
                break;
            case [{ AllowDirectUseIfThisIsOnlyOption: true } only]:
                only.OnClick?.Invoke();
                break;
            case var options:
                tooltipManager.DisplayTooltip(e.Position, options, localizedPromptText);
                break;
        }
    }
}
